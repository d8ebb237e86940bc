#pragma once
#include "lampwright/ui/framework/CBasicPopup.h"
#include "lampwright/ui/framework/FollowingScreen.h"

namespace lamp {

// A tab whose actions change what the player owns. They queue their columns and set hasChangedData; all of a
// held button goes to the backend in one write, a while after the last release or when the tab is left.
class SavingPanel : public FollowingScreen<CUIPanelBase> {
 public:
    void ClosePanel() override;

 protected:
    explicit SavingPanel(const char* timer) : timer(timer) {}

    void SaveInGameData(float delayTime);  // each call puts it off again; 0: now
    virtual void Save();                   // what is due then; a tab with a log of its own adds it

 private:
    const char* timer;  // several screens may share one
};

}  // namespace lamp
