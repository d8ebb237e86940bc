/*
 * Looks up the answer's error code among the known file faults and puts the body's "file" value
 * into the localized text; SaveQueue takes an empty result to mean that its failure count decides.
 */
#include "lampwright/data/records/FileFaultText.h"

#include "engine/base/Strings.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

std::string FileFaultText(const BackendAnswer& answer) {
    static const std::map<std::string_view, const char*> texts{
        {diskIsFull, "Msg_DiskFull"},         {diskFails, "Msg_DiskFails"},
        {fileIsReadOnly, "Msg_FileReadOnly"}, {fileIsLocked, "Msg_FileLocked"},
        {fileIsDamaged, "Msg_FileDamaged"},   {fileIsNewer, "Msg_FileNewer"}};
    const auto found = texts.find(answer.errorCode);
    return found == texts.end() ? "" : Format(Localized(found->second), answer.body.value("file", ""));
}

}  // namespace lamp
