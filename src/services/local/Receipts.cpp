#include "services/local/LocalBackend.h"
#include "services/local/Store.h"

namespace lamp {

// No real store is near: those that stand in for one begin their receipts with that.
static BackendAnswer Check(const LocalBackend::Context& context) {
    if (!context.Text("receipt").starts_with("stand-in ")) Refuse("400", "no store has issued it");
    return BackendAnswer::Done();
}

void AddReceiptOperations(OperationTable& table) {
    using enum LocalBackend::Use;
    table["CheckReceipt"] = table["CheckOneStoreReceipt"] = {Check, Reads};
}

}  // namespace lamp
