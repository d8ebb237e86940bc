/*
 * Draws what cards have in common. ShowThing sets the four pictures from a grade and an icon name,
 * and ShowPlain blanks the level and stars. A card calls these first and then adds a level or
 * stars where the thing has them.
 */
#include "lampwright/ui/framework/CardFace.h"

#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(CardFace, Component, button, bgImage, iconImage, frameImage, gradeImage, levelText, awakenPanel,
         awakenImages)

void ShowPicture(const Ref<Image>& image, AtlasType atlas, const std::string& name) {
    image->picture = CAssetBundleManager::Instance()->GetSprite(atlas, name);
    // Set on each call, so an image that was hidden before comes back as soon as a picture is
    // found.
    image->visible = image->picture != nullptr;
}

void CardFace::ShowThing(GradeType grade, const std::string& icon) {
    ShowPicture(bgImage, AtlasType::UIAtlas, CDataManager::GetGradeBGName(grade));
    ShowPicture(frameImage, AtlasType::UIAtlas, CDataManager::GetGradeFrameName(grade));
    ShowPicture(gradeImage, AtlasType::UIAtlas, CDataManager::GetGradeIconName(grade));
    ShowPicture(iconImage, AtlasType::IconAtlas, icon);
}

void CardFace::ShowPlain() {
    levelText->text.clear();
    HideStars();
}

void CardFace::ShowLevel(int level) {
    levelText->text = "Lv." + ToText(level);
}

void CardFace::ShowLevel(int level, int highest) {
    // With a highest level of 100, 99 reads "Lv.99" and 100 or more "Lv.Max".
    if (level < highest)
        ShowLevel(level);
    else
        levelText->text = "Lv.Max";
}

void CardFace::ShowStars(int count) {
    for (size_t i = 0; i < awakenImages.size(); ++i)
        awakenImages[i]->Object().SetActive(static_cast<int>(i) < count);
    awakenPanel->Object().SetActive(true);
}

void CardFace::HideStars() {
    awakenPanel->Object().SetActive(false);
}

}  // namespace lamp
