#pragma once
#include <string>
#include <vector>

#include "engine/ui/Controls.h"
#include "lampwright/core/CAssetBundleManager.h"
#include "lampwright/data/charts/Rows.h"
#include "lampwright/types/ItemTypes.h"

namespace lamp {

// An image without a picture shows nothing.
void ShowPicture(const Ref<Image>& image, AtlasType atlas, const std::string& name);

// What all cards of a thing have in common: the ground, frame and badge of its grade, its icon, a level and
// the stars of its awakenings.
class CardFace : public Component {
 public:
    Ref<lamp::Button> button;
    Ref<Image> bgImage, iconImage, frameImage, gradeImage;
    Ref<Text> levelText;
    Ref<Rect> awakenPanel;
    std::vector<Ref<Image>> awakenImages;

    const Ref<lamp::Button>& Button() const { return button; }

 protected:
    void ShowThing(GradeType grade, const std::string& icon);
    void ShowPlain();  // no level, no stars
    void ShowLevel(int level);
    void ShowLevel(int level, int highest);  // "Lv.Max" from there on
    void ShowStars(int count);
    void HideStars();

    // The highest level once a thing is fully awakened.
    template <class Row>
    static int LevelCap(const std::vector<const Row*>& rows, int CAwakeningLevelDataBase::*awakening,
                        int CAwakeningLevelDataBase::*highest, int fullyAwakened) {
        for (const Row* row : rows)
            if (row->*awakening == fullyAwakened) return row->*highest;
        return 300;
    }
};

}  // namespace lamp
