/*
 * Plays the opening scenes on one figure and then puts a yes-or-no question. PlayPrologue starts a
 * scene, and from there the figure leads: its start event sets the line of text, its end event
 * brings up the next button, the answers or a waiting loop. The refusal reads the figure's current
 * entry to learn how far the question has gone. Yes calls OnYes and leaves the popup open, so
 * whoever set OnYes has to close it.
 */
#include "lampwright/ui/title/CUIProloguePopup.h"

#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/charts/CStringManager.h"

namespace lamp {

DESCRIBE(CUIProloguePopup, CBasicPopup, SG, lineText, nextButton, skipButton, yesButton, noButton)

void CUIProloguePopup::Created() {
    nextButton->Object().SetActive(false);
    nextButton->onClick.Add(this, &CUIProloguePopup::OnClickNextButton);
    skipButton->onClick.Add(this, &CUIProloguePopup::OnClickSkipButton);
    yesButton->onClick.Add(this, &CUIProloguePopup::OnClickYesButton);
    noButton->onClick.Add(this, &CUIProloguePopup::OnClickNoButton);
    yesButton->interactable = noButton->interactable = false;
    ShowAnswers(false);
    SG->OnStart.Add(this, &CUIProloguePopup::HandleStart);
    SG->OnComplete.Add(this, &CUIProloguePopup::HandleComplete);
    WireClosing();
}

// Nobody is asked before the last scene has played.
void CUIProloguePopup::ShowAnswers(bool on) {
    for (const Ref<Button>& button : {yesButton, noButton}) button->Object().SetActive(on);
}

void CUIProloguePopup::Started() {
    PlayPrologue(0);
    const int language = Texts().GetLanguageType();
    SG->SetSkin(language == CStringManager::Korean       ? "KOR"
                : language == CStringManager::Indonesian ? "ID"
                : language == CStringManager::Japanese   ? "JP"
                                                         : "ENG");
    SG->ResetSlots();
    CSoundManager::Instance()->PlayBgm(BGMType::CutScene);
}

// The step is an index into animNames and is not checked here, so callers keep it from 0 to 3. At
// step 3 the skip button goes, since 3 < 4 - 1 is false.
void CUIProloguePopup::PlayPrologue(int step) {
    prologueStepIdx = step;
    nextButton->Object().SetActive(false);
    skipButton->Object().SetActive(step < static_cast<int>(animNames.size()) - 1);
    Play(animNames[step], false);
}

void CUIProloguePopup::Play(const char* scene, bool loop) {
    SG->Play(scene, loop);
}

// Each scene has its line; what loops after one keeps it.
void CUIProloguePopup::HandleStart(const FigureEntry& entry) {
    static const std::map<std::string, const char*> lines{
        {"SCENE1", "Prologue_1"}, {"SCENE2", "Prologue_2"},    {"SCENE3", "Prologue_3"},
        {"SCENE4", "Prologue_4"}, {"SCENE4_NO", "Prologue_5"}, {"SCENE6_NO", "Prologue_6"}};
    if (const auto line = lines.find(entry.name); line != lines.end())
        lineText->text = Localized(line->second);
    if (entry.name == "SCENE4") CSoundManager::Instance()->PlayBgm(BGMType::CutScene_Fire);
}

void CUIProloguePopup::HandleComplete(const FigureEntry& entry) {
    // A loop has no end to act on; what leads further are the scenes played once.
    if (entry.isLooping) return;
    if (entry.name == "SCENE1" || entry.name == "SCENE2" || entry.name == "SCENE3") {
        nextButton->Object().SetActive(true);
    } else if (entry.name == "SCENE4") {
        yesButton->interactable = noButton->interactable = true;
        ShowAnswers(true);
        Play("SCENE4_ING", true);
    } else if (entry.name == "SCENE4_NO") {
        // After the first refusal the question stands again, this time over SCENE5_ING.
        noButton->interactable = true;
        Play("SCENE5_ING", true);
    } else if (entry.name == "SCENE6_NO") {
        Play("SCENE6_ING", true);
    }
}

void CUIProloguePopup::OnClickNextButton() {
    if (prologueStepIdx + 1 < static_cast<int>(animNames.size())) PlayPrologue(prologueStepIdx + 1);
}

void CUIProloguePopup::OnClickSkipButton() {
    // Skipping leads to the last scene, not past it: the question still has to be answered.
    PlayPrologue(static_cast<int>(animNames.size()) - 1);
}

void CUIProloguePopup::OnClickYesButton() {
    yesButton->interactable = noButton->interactable = false;
    OnYes();
}

void CUIProloguePopup::OnClickNoButton() {
    const EntryRef playing = SG->Current();
    if (!playing) return;
    // The loop on screen tells which refusal this is: SCENE4_ING the first, SCENE5_ING the second.
    // During other scenes the click does nothing.
    const bool isFirst = playing->name == "SCENE4_ING", isSecond = playing->name == "SCENE5_ING";
    if (!isFirst && !isSecond) return;
    noButton->interactable = false;
    noButton->Object().SetActive(isFirst);  // a third refusal is none
    Play(isFirst ? "SCENE4_NO" : "SCENE6_NO", false);
}

void CUIProloguePopup::ClosePopup() {
    OnClose.Take()();
    OnYes = {};
    CBasicPopup::ClosePopup();
}

}  // namespace lamp
