#pragma once
#include <string>
#include <vector>

#include "engine/Component.h"
#include "lampwright/types/Regions.h"

namespace lamp {

struct CStringData;
class Text;
class UILocalizeText;

// Texts by key, in the player's language: from the built-in table until the charts are in, then from both.
class CStringManager : public Component, public Languages {
 public:
    int LanguageType = Korean;
    Event<> OnChangeLanguage;
    Event<> OnInitialized;

    bool Initialized() const { return isInitialized; }
    void Init();
    int GetLanguageType();
    void ChangeLanguage(int language);
    void ChangeAllLocalizeText(int language);
    void AddUILocalizeText(const Ref<UILocalizeText>& label);
    void ReleaseLocalizeText(const Ref<UILocalizeText>& label);
    void ReleaseAllLocalizeText() { localizeTextList.clear(); }
    void Release();

    // A key that is not there gives the empty text, a language that lacks it the English one. One to seven
    // values take the places {0} to {6}.
    std::string GetLocalizeText(const std::string& key);
    std::string GetLocalizeText(const std::string& key, int languageType);
    std::string GetLocalizeText(const std::string& key, const std::vector<std::string>& values);
    std::string GetLocalizeText(const std::string& key, int languageType,
                                const std::vector<std::string>& values);

    void Started() override { Init(); }

 private:
    std::vector<Ref<UILocalizeText>> localizeTextList;
    bool isInitialized = false;
};

CStringManager& Texts();

// Shows the text of a key on a fixed label, and again when the language changes. Without a key the label is
// somebody else's to fill.
class UILocalizeText : public Component {
 public:
    Ref<Text> localizeText;
    std::string localizeKey;
    Ref<CStringManager> stringManager;

    const std::string& LocalizeKey() const { return localizeKey; }
    void SetLocalizeKey(const std::string& key) { localizeKey = key; }
    void SetStringToUseLocalizeKey(const std::string& key);
    void Refresh();

    void Started() override;
    void Destroyed() override;
};

// The text of a key in the player's language, from anywhere.
std::string Localized(const std::string& key);
std::string Localized(const std::string& key, const std::vector<std::string>& values);

}  // namespace lamp
