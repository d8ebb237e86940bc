#include "lampwright/ui/framework/CardFace.h"

#include "lampwright/core/CGameManager.h"
#include "lampwright/data/charts/CDataManager.h"

namespace lamp {

DESCRIBE(CardFace, Component, button, bgImage, iconImage, frameImage, gradeImage, levelText, awakenPanel,
         awakenImages)

void ShowPicture(const Ref<Image>& image, AtlasType atlas, const std::string& name) {
    image->picture = CAssetBundleManager::Instance()->GetSprite(atlas, name);
    image->visible = image->picture != nullptr;
}

struct GradeNames {
    static std::string Of(const char* kind, GradeType grade) {
        const int number = static_cast<int>(grade);
        return kind + ToText(number >= 1 && number <= 6 ? number : 1);
    }
    std::string GetGradeBGName(GradeType grade) const { return Of("Ui_Grade_00", grade); }
    std::string GetGradeFrameName(GradeType grade) const { return Of("Ui_GradeUp_00", grade); }
    std::string GetGradeIconName(GradeType grade) const { return Of("Grade_", grade); }
};

void CardFace::ShowThing(GradeType grade, const std::string& icon) {
    const auto names = std::make_shared<GradeNames>();
    ShowPicture(bgImage, AtlasType::UIAtlas, names->GetGradeBGName(grade));
    ShowPicture(frameImage, AtlasType::UIAtlas, names->GetGradeFrameName(grade));
    ShowPicture(gradeImage, AtlasType::UIAtlas, names->GetGradeIconName(grade));
    ShowPicture(iconImage, AtlasType::IconAtlas, icon);
}

void CardFace::ShowPlain() {
    Init();
    levelText->text.clear();
    HideStars();
}

void CardFace::ShowLevel(int level) {
    levelText->text = "Lv." + ToText(level);
}

void CardFace::ShowLevel(int level, int highest) {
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
