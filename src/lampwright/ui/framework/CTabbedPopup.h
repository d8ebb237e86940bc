#pragma once
#include <vector>

#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/MenuButtons.h"
#include "lampwright/ui/framework/UIInGameTitlePanel.h"

namespace lamp {

// Popups that a quest opens at the right place.
class PopupWithTabs {
 public:
    virtual ~PopupWithTabs() = default;
    virtual void OnClickMenuButtons(int tab) = 0;
};

// A full screen with tabs: a header, a row or column of buttons, and one panel for each. It opens on the tab
// that was last shown. Closing it or choosing another tab closes the panel, which then saves.
//
//     <CUIFooPopup like="FullScreen">
//       <UIInGameTitlePanel id="inGameTitlePanel" icon="Gear" localizeKey="Title_Foo"/>
//       <row style="tabs">
//         <UIInGameMenuButton id="menuButtons" localizeKey="Tab_Foo_Bar"/>
//       </row>
//       <CUIFooPopup_BarPanel id="panels" style="tab">...</CUIFooPopup_BarPanel>
//     </CUIFooPopup>
class CTabbedPopup : public CBasicPopup, public PopupWithTabs {
 public:
    std::vector<Ref<UIInGameMenuButton>> menuButtons;
    std::vector<Ref<CUIPanelBase>> panels;  // in the order of their buttons
    int menuIdx = 0;
    Ref<CUIPanelBase> CurOpenedPanel;

    void OnClickMenuButtons(
        int idx) override;  // also called by shortcuts; a locked tab says why and stays shut

    void Created() override;
    void Setup() override;
    void Refresh() override { Setup(); }
    void ShowNewDay() override { Refresh(); }
    void ClosePopup() override;

 protected:
    // What a popup with more to say about its tabs overrides.
    virtual Ref<CUIPanelBase> GetPanel() const;                 // of menuIdx; several buttons may share one
    virtual std::vector<int> GoodsOfTab() const { return {}; }  // counted in the header
    virtual bool HasRedDot(int) const { return false; }
    virtual std::string LockReason(int) const { return ""; }  // empty: open
    virtual void ScrollBack();                                // what tabs share, for another one
    void SetupMenuButtons();                                  // red dots and locks, when one has changed

 private:
    void ShowTab();
};

}  // namespace lamp
