#include "lampwright/data/charts/CStringManager.h"

#include "engine/base/Device.h"
#include "engine/base/Settings.h"
#include "engine/drawing/Fonts.h"
#include "engine/ui/Text.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/SystemRows.h"
#include "services/StandInPanel.h"

namespace lamp {

DESCRIBE(CStringManager, Component)
DESCRIBE(UILocalizeText, Component)
OPTIONAL_FIELDS(UILocalizeText, localizeText, localizeKey)

constexpr const char* languageSetting = "LanguageType";

// The texts of all who read Chinese are in traditional characters.
static void UseCharactersOf(int language) {
    switch (language) {
        case CStringManager::Chinese:
        case CStringManager::ChineseSimplified:
        case CStringManager::ChineseTraditional:
            return fonts.SetRegion("TC");
        case CStringManager::Japanese:
            return fonts.SetRegion("JP");
        default:
            return fonts.SetRegion("KR");
    }
}

void CStringManager::Init() {
    if (isInitialized) return;
    if (settings.Has(languageSetting)) {
        LanguageType = settings.GetInt(languageSetting);
    } else {
        LanguageType = device.Language();
        settings.SetInt(languageSetting, LanguageType);
        settings.Flush();
    }
    UseCharactersOf(LanguageType);
    StandInPanel::localized = [](const std::string& key) { return Localized(key); };
    OnChangeLanguage.Clear();
    isInitialized = true;
    OnInitialized.RaiseOnce();
}

int CStringManager::GetLanguageType() {
    Init();
    return LanguageType;
}

void CStringManager::ChangeLanguage(int language) {
    Init();
    LanguageType = language;
    UseCharactersOf(language);
    settings.SetInt(languageSetting, language);
    settings.Flush();
    ChangeAllLocalizeText(language);
    OnChangeLanguage.Raise();
}

void CStringManager::ChangeAllLocalizeText(int) {
    Init();
    const auto labels = localizeTextList;
    for (const Ref<UILocalizeText>& label : labels)
        if (label) label->Refresh();
}

void CStringManager::AddUILocalizeText(const Ref<UILocalizeText>& label) {
    Init();
    localizeTextList.push_back(label);
}

void CStringManager::ReleaseLocalizeText(const Ref<UILocalizeText>& label) {
    const auto found = std::find(localizeTextList.begin(), localizeTextList.end(), label);
    if (found != localizeTextList.end()) localizeTextList.erase(found);
}

void CStringManager::Release() {
    localizeTextList.clear();
    OnChangeLanguage.Clear();
}

std::string CStringManager::GetLocalizeText(const std::string& key) {
    return GetLocalizeText(key, GetLanguageType());
}

std::string CStringManager::GetLocalizeText(const std::string& key, int language) {
    Init();
    const CStringData* row = key.empty() ? nullptr : Charts().FindText(key);
    if (!row) return "";
    const auto orEnglish = [row](const std::string& text) { return text.empty() ? row->Eng : text; };
    switch (language) {
        case Chinese:
        case ChineseSimplified:
        case ChineseTraditional:
            return orEnglish(row->CN);
        case Japanese:
            return orEnglish(row->JP);
        case Korean:
            return orEnglish(row->Kr);
        default:
            return row->Eng;
    }
}

std::string CStringManager::GetLocalizeText(const std::string& key, const std::vector<std::string>& values) {
    return GetLocalizeText(key, GetLanguageType(), values);
}

std::string CStringManager::GetLocalizeText(const std::string& key, int language,
                                            const std::vector<std::string>& values) {
    const std::string text = GetLocalizeText(key, language);
    if (values.empty() || values.size() > 7) return text;
    return FormatList(text, {values.begin(), values.end()});
}

void UILocalizeText::Started() {
    if (!localizeText) localizeText = Get<Text>();
    stringManager = &Texts();
    stringManager->AddUILocalizeText(this);
    SetStringToUseLocalizeKey(localizeKey);
}

void UILocalizeText::SetStringToUseLocalizeKey(const std::string& key) {
    localizeKey = key;
    if (stringManager) Refresh();
}

void UILocalizeText::Refresh() {
    if (!localizeKey.empty()) localizeText->text = Localized(localizeKey);
}

void UILocalizeText::Destroyed() {
    if (stringManager) stringManager->ReleaseLocalizeText(this);
}

std::string Localized(const std::string& key) {
    return Texts().GetLocalizeText(key);
}

std::string Localized(const std::string& key, const std::vector<std::string>& values) {
    return Texts().GetLocalizeText(key, values);
}

}  // namespace lamp
