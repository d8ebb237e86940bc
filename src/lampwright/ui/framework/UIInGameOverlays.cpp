/*
 * Runs the overlays as short timed pieces: a sequence or a figure's clip plays, and its end hides
 * the object and then calls whoever waited. The fade and the banner each keep one sequence, and a
 * new call takes the ending away from the one before. The effect panel is driven by its figures'
 * OnComplete events, which Started connects, and by level gains from the user's profile. The
 * loading image just turns while its panel is shown.
 */
#include "lampwright/ui/framework/UIInGameOverlays.h"

#include "lampwright/core/CSoundManager.h"
#include "lampwright/data/records/CUserProfileData.h"

namespace lamp {

DESCRIBE(UIInGameFadeInOutPanel, Component, FadeInOutImage)
DESCRIBE(InGameEnterWorldInfoPanel, Component, EnterWorldInfoPanel, WorldNameText, WorldInfoText)
DESCRIBE(UIInGameEffectPanel, Component, canvasRect, bossAppearEffectSG, levelUpEffectSG, transformEffectSG)
DESCRIBE(UIInGameLoadingPanel, Component, loadingImage)

void UIInGameFadeInOutPanel::FadeInOut(Action<> fadeOutAction, Action<> fadeInAction) {
    // The older fade still reaches black and runs what waits for that.
    if (sequence) sequence.OnComplete({});
    // Clear from the start, because the image is already active during the half second of delay.
    // Then come 0.2 s to black, fadeOutAction, 0.2 s back to clear and fadeInAction, about 0.9 s
    // in all.
    FadeInOutImage->colour = {0, 0, 0, 0};
    FadeInOutImage->Object().SetActive(true);
    const Ref<Component> image(FadeInOutImage);
    sequence = Sequence();
    sequence.SetDelay(0.5f)
        .Append(Tween(image, Property::Colour, Colour{0, 0, 0, 1}, 0.2f))
        .Call(std::move(fadeOutAction))
        .Append(Tween(image, Property::Colour, Colour{0, 0, 0, 0}, 0.2f))
        // Hidden first: what follows may begin the next fade.
        .OnComplete({this, [this, fadeInAction = std::move(fadeInAction)] {
                         FadeInOutImage->Object().SetActive(false);
                         fadeInAction();
                     }});
    sequence.Play();
}

void InGameEnterWorldInfoPanel::ShowEnterWorldInfoPanel(const std::string& worldName,
                                                        const std::string& worldInfo, Action<> onComplete) {
    // Takes the ending from an older banner; otherwise it would hide the new one halfway and run
    // the older onComplete.
    if (sequence) sequence.OnComplete({});
    const Ref<SceneObject> banner(&EnterWorldInfoPanel->Object());
    WorldNameText->text = worldName;
    WorldInfoText->text = worldInfo;
    // The last run left the colours transparent, so they are restored before the banner shows. The
    // height begins at 0 for the unfolding.
    EnterWorldInfoPanel->colour = {1, 1, 1, 1};
    WorldNameText->colour = nameColor;
    WorldInfoText->colour = infoColor;
    banner->SetLocalScale({1, 0, 1});
    banner->SetActive(true);
    sequence = Sequence();
    // Unfolds in 0.2 s and stands until the 1 s mark, where the three fades start together; they
    // are inserted at the same position, not appended, so the whole takes about 1.2 s.
    sequence.Append(Tween(banner, Property::ScaleY, 1.f, 0.2f))
        .Insert(1, Tween(Ref<Component>(EnterWorldInfoPanel), Property::Colour, Colour{0, 0, 0, 0}, 0.2f))
        .Insert(1, Tween(Ref<Component>(WorldNameText), Property::Opacity, 0.f, 0.2f))
        .Insert(1, Tween(Ref<Component>(WorldInfoText), Property::Opacity, 0.f, 0.2f))
        .OnComplete({this, [banner, onComplete = std::move(onComplete)] {
                         // Hidden before the callback, so that a banner which the callback opens
                         // is not switched off again.
                         banner->SetActive(false);
                         onComplete();
                     }});
    sequence.Play();
}

// Plays a hidden effect from its beginning; one that is showing goes on as it is.
static bool Begin(UiFigure& effect, const char* clip) {
    // The result tells the caller whether the effect really began, which keeps the level-up sound
    // from being played again over a running effect.
    if (effect.Object().IsActive()) return false;
    effect.Object().SetActive(true);
    effect.Play(clip, false);
    return true;
}

void UIInGameEffectPanel::Started() {
    for (const Ref<UiFigure>& effect : {bossAppearEffectSG, levelUpEffectSG, transformEffectSG})
        effect->Object().SetActive(false);
    bossAppearEffectSG->OnComplete.Add(this, &UIInGameEffectPanel::HandleBossAppearEnd);
    levelUpEffectSG->OnComplete.Add(this, &UIInGameEffectPanel::HandleLevelUpEnd);
    transformEffectSG->OnComplete.Add(this, &UIInGameEffectPanel::HandleTransformEnd);
    // Without a profile there is no subscription, so level gains do not start the fanfare.
    userProfileData = UserProfileData();
    if (userProfileData) userProfileData->OnAddLevel.Add(this, &UIInGameEffectPanel::HandleAddLevel);
}

// A boss that is announced while another still appears takes its place, and what waited for that one is
// dropped: nobody is left waiting for an end that belongs to a fight already over.
void UIInGameEffectPanel::ShowBossAppearEffect(Action<> onComplete) {
    OnBossAppearEffectComplete = {std::move(onComplete)};
    bossAppearEffectSG->Object().SetActive(true);
    bossAppearEffectSG->Play("animation", false);
}

void UIInGameEffectPanel::HandleBossAppearEnd() {
    bossAppearEffectSG->Object().SetActive(false);
    // The list is emptied before its actions run. An action may thus announce the next boss and
    // store a new callback without disturbing this loop or losing that callback.
    for (const Action<>& action : std::exchange(OnBossAppearEffectComplete, {})) action();
}

void UIInGameEffectPanel::HandleAddLevel(int gained) {
    const int level = userProfileData->Level;
    // Compares the tens before and after the gain, so a jump over a tenth level counts too:
    // reaching 21 by 3 levels gives 2 > 1 and plays, reaching 29 by 3 gives 2 > 2 and does not.
    // Passing several tens at once plays it once.
    if (level / 10 > (level - gained) / 10) ShowLevelUpEffectPanel();
}

void UIInGameEffectPanel::ShowLevelUpEffectPanel() {
    if (Begin(*levelUpEffectSG, "animation"))
        CSoundManager::Instance()->PlayEffectSound(EffectSoundPlayType::UI, EffectSoundType::LevelUp);
}

void UIInGameEffectPanel::HandleLevelUpEnd() {
    levelUpEffectSG->Object().SetActive(false);
}

void UIInGameEffectPanel::ShowTransformEffectPanel() {
    Begin(*transformEffectSG, "start");
}

// The fever goes on while a window changes its size.
void UIInGameEffectPanel::LateFrame() {
    // Stretches each axis by itself against 1920 by 1080: a canvas of 2400 by 1080 gives the
    // scales 1.25 and 1.
    const Vector2 size = canvasRect->Size();
    transformEffectSG->Object().SetLocalScale({size.x / 1920, size.y / 1080, 1});
}

// Only starts the closing clip; HandleTransformEnd hides the figure when that clip is over.
void UIInGameEffectPanel::CloseTransformEffectPanel() {
    if (transformEffectSG->Object().IsActive()) transformEffectSG->Play("end", false);
}

// Chains the clips: "start" leads into the looping "animation", which goes on until
// CloseTransformEffectPanel plays "end". The end of another clip changes nothing.
void UIInGameEffectPanel::HandleTransformEnd(const FigureEntry& entry) {
    if (entry.name == "start") transformEffectSG->Play("animation", true);
    if (entry.name == "end") transformEffectSG->Object().SetActive(false);
}

void UIInGameLoadingPanel::LateFrame() {
    // A fixed step for each call, not scaled by time, so the speed follows the frame rate.
    loadingImage->SetRotation(loadingImage->Rotation() + Vector3(0, 0, 3));
}

}  // namespace lamp
