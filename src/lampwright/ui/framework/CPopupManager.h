#pragma once
#include <string>
#include <vector>

#include "lampwright/core/Singleton.h"
#include "lampwright/ui/framework/CBasicPopup.h"

namespace lamp {

// Opens, finds and closes popups. Each has the name of its class without the leading C, which is also that of
// its template: who knows the class needs no name. A closed popup is kept for the next time, until the scene
// changes.
class CPopupManager : public Singleton<CPopupManager> {
 public:
    static constexpr const char* POPUP_COMMON = "CommonPopup";
    static constexpr const char* powerSavePopup = "UIInGamePowerSaveModePopup";  // lies over all others

    std::vector<Ref<CBasicPopup>> OpenedPopupList;  // the last one is on top and hears the back key
    std::vector<Ref<CBasicPopup>> ClosedPopupList;

    bool IsOpenPopup() const { return !OpenedPopupList.empty(); }

    template <class T>
    Ref<T> ShowPopup(const Ref<SceneObject>& parent, const std::string& popupName = NameOf<T>()) {
        return Typed<T>(Show(parent, popupName));
    }
    template <class T>
    Ref<T> ShowNoOpenPopup(const Ref<SceneObject>& parent, const std::string& popupName) {
        return Typed<T>(Prepare(parent, popupName));
    }
    Ref<CBasicPopup> ShowPopup(const Ref<CBasicPopup>& popup);
    template <class T>
    static std::string NameOf() {
        return ClassOf<T>().name.substr(1);
    }

    void ClosePopup(const std::string& popupName);
    template <class T>
    void ClosePopup() {
        ClosePopup(NameOf<T>());
    }
    void ClosePopup();
    void ClosePopup(const Ref<CBasicPopup>& popup);
    void CloseAllPopup();
    void OnClickBackButton();
    void ReleaseAllPopup();

    bool isOpened(const std::string& popupName) const;
    template <class T>
    Ref<T> GetPopupByName(const std::string& popupName) const {
        return Typed<T>(Find(ClosedPopupList, popupName));
    }
    template <class T>
    Ref<T> GetOpenedPopupByName(const std::string& popupName = NameOf<T>()) const {
        return Typed<T>(Find(OpenedPopupList, popupName));
    }

 private:
    using PopupList = std::vector<Ref<CBasicPopup>>;

    // A popup of another class under that name is a mistake of the caller's or of the template.
    template <class T>
    static Ref<T> Typed(const Ref<CBasicPopup>& popup) {
        if (!popup) return {};
        const Ref<T> typed = popup.As<T>();
        if (!typed) throw std::logic_error(popup->PopupName + " is no " + ClassOf<T>().name);
        return typed;
    }
    static Ref<CBasicPopup> Find(const PopupList& list, const std::string& popupName);
    Ref<CBasicPopup> Show(const Ref<SceneObject>& parent, const std::string& popupName);
    Ref<CBasicPopup> Prepare(const Ref<SceneObject>& parent, const std::string& popupName);
    Ref<CBasicPopup> Create(const Ref<SceneObject>& parent, const std::string& popupName);
    static void MoveTo(const Ref<SceneObject>& parent, const Ref<CBasicPopup>& popup);
    void Open(const Ref<CBasicPopup>& popup);
};

}  // namespace lamp
