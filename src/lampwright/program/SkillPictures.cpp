/*
 * Makes a picture of each castable skill at the moment when it changes the screen most, and a
 * sheet of them all. For each skill SaveSkillPictures builds the field anew, casts, and lets
 * BrightestMoment step the game and compare pictures with the one taken right after the cast.
 * Hero, monsters and screen are shared by all the casts, so SetField has to undo what the last one
 * left behind. The battle interface is hidden at the start and not shown again.
 */
#include "lampwright/program/SkillPictures.h"

#include <cstdlib>

#include "engine/MainLoop.h"
#include "engine/drawing/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "lampwright/battle/InGameCharacterManager.h"
#include "lampwright/battle/InGameSceneManager.h"
#include "lampwright/battle/Spawner.h"
#include "lampwright/battle/skills/CSkillBase.h"
#include "lampwright/core/CObjectPoolManager.h"
#include "lampwright/data/charts/CDataManager.h"
#include "lampwright/data/charts/CStringManager.h"
#include "lampwright/data/charts/SkillRows.h"
#include "lampwright/data/charts/WorldRows.h"
#include "lampwright/skills/InGameSkillManager.h"
#include "lampwright/ui/framework/UIInGameManager.h"

namespace lamp {

namespace {

Player& Fighter() {
    return *InGameCharacterManager::Instance()->Player;
}

Ref<Text> MakeLabel() {
    const Ref<UIInGameManager> root = UIInGameManager::Instance();
    root->InGameCanvas->visible = false;
    const Ref<SceneObject> object = SceneObject::Create("SkillName", root->MainPopupPanel);
    const Ref<Rect> rect = object->GetOrAdd<Rect>();
    // Both anchors lie in the middle of the lower edge, so the name stands 70 above it at any
    // width of the screen.
    rect->anchorMin = rect->anchorMax = {0.5f, 0};
    rect->anchoredPosition = {0, 70};
    rect->SetSize({1800, 100});
    const Ref<Text> label = object->Add<Text>();
    label->fontSize = 72;
    label->bold = true;
    label->outline = Colour(0, 0, 0);
    return label;
}

// A ring of foes that cannot fall, and the hero in its middle.
void SetField() {
    const Ref<InGameCharacterManager> actors = InGameCharacterManager::Instance();
    Spawner::Instance()->StopAutoSpawn();
    actors->ReleaseAllMonsters();
    const Vector3 middle(Spawner::Instance()->CenterPos());
    Fighter().isInvincible = true;
    Fighter().isAutoSearchTarget = false;
    Fighter().ChangeState(State::Idle);
    Fighter().SetPosition(middle);
    // A copy, so that standing still does not get into the chart that the game reads. Keep takes
    // the copy over, as the monsters are spawned from a pointer to it.
    CMonsterData row = *Charts().GetMonsterData(Charts().GetStageData(1)->Monster_Ids[0]);
    row.Monster_Detection_Type = MonsterDetectionType::Stop;
    const CMonsterData* still = Charts().Keep(std::make_unique<CMonsterData>(std::move(row)));
    for (const Vector2 place :
         {Vector2(2.2f, 0.6f), {-2.4f, 0.9f}, {3.4f, -1.2f}, {-3.2f, -1.4f}, {1.2f, 2.2f}, {4.6f, 0.8f}})
        Spawner::Instance()->SpawnMonster(still, 0, 1e30)->SetPosition(middle + Vector3(place));
    Fighter().TargetMonster = {};
    Fighter().SetActiveFeverMode(false);
    Fighter().FeverTime = 0;
    // A second for the new foes to appear, before a cast takes its first picture.
    mainLoop.Advance(1);
}

// Looks at every fourth pixel of every fourth row, one in 16, which is enough to compare: 1920 x
// 1080 leaves 480 x 270. Darker counts as much as brighter. Both pictures must have the same size.
double Difference(const Pixels& one, const Pixels& other) {
    double sum = 0;
    for (int y = 0; y < one.Height(); y += 4)
        for (int x = 0; x < one.Width(); x += 4)
            for (int part = 0; part < 3; ++part) sum += std::abs(one.At(x, y)[part] - other.At(x, y)[part]);
    return sum;
}

Ref<CSkillBase> Cast(const CSkillData& row) {
    const bool isPartners = row.Skill_Type == SkillType::PartnerSkill;
    const Ref<CSkillBase> work = ObjectPool().GetObject<CSkillBase>(
        ResourceType::Skill, (isPartners ? "PartnerSkill_" : "Skill_") + ToText(row.Data_Id));
    // Without an object for this skill the result is empty; BrightestMoment then takes no step and
    // gives back the picture of the quiet field.
    if (!work) return {};
    const auto entry = std::make_shared<CUserSkillDetailData>(row.Data_Id, 1);
    // Half of his health is gone, so that a skill that heals has something to restore.
    Fighter().curHP = Fighter().CharacterStatus->TotalHp() / 2;
    Fighter().TargetMonster = InGameCharacterManager::Instance()->Monsters.front();
    work->UseSkill(Fighter(), std::make_shared<InGamePassiveSkillData>(&row, entry));
    Fighter().TargetMonster = {};  // he leaves it to the skill
    return work;
}

Pixels BrightestMoment(const Ref<CSkillBase>& work) {
    const Pixels before = screen.TakePicture();
    // Some wait for a blow.
    Fighter().isInvincible = false;
    // The blow is only announced to those who listen. SetField makes him invincible again before
    // the next skill.
    Fighter().OnTakeDamage.Raise(1e30);
    Pixels best = before;
    double most = 0;
    // At most 30 steps of 0.1, three seconds, or until the skill ends by itself. Of equal
    // differences the earliest picture stays.
    for (int step = 0; step < 30 && work && work->Object().IsActive(); ++step) {
        mainLoop.Advance(0.1);
        const Pixels now = screen.TakePicture();
        const double difference = Difference(now, before);
        if (difference <= most) continue;
        most = difference;
        best = now;
    }
    // One that still runs is ended here, so that it does not show in the next skill's picture.
    if (work && work->Object().IsActive()) work->Release();
    return best;
}

}  // namespace

void SaveSkillPictures(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    const Ref<Text> label = MakeLabel();
    InGameSkillManager::Instance()->SetAutoSkill(false);
    std::vector<Pixels> all;
    for (const CSkillData* row : SkillDataList()) {
        if (row->Awakening_Level > 0 || row->Data_Id == DataId::DashSkill) continue;
        if (row->Skill_Type != SkillType::Active && row->HaveStat_Id > 0) continue;
        SetField();
        label->text = Localized(row->TextCode_Name);
        const Pixels picture = BrightestMoment(Cast(*row));
        picture.Save(folder / (ToText(row->Data_Id) + ".png"));
        all.push_back(picture.Stretched(screen.Width() / 3, screen.Height() / 3));
    }
    constexpr int columns = 5;
    // The first picture sets the size of all the cells, so there must be at least one.
    const int width = all.front().Width(), height = all.front().Height(),
              count = static_cast<int>(all.size());
    // Rows are rounded up: 11 pictures in 5 columns make (11 + 4) / 5 = 3 rows. Picture 7 goes to
    // column 2 of row 1, both counted from 0.
    Pixels sheet(width * columns, height * ((count + columns - 1) / columns));
    for (int i = 0; i < count; ++i) sheet.Put(all[i], i % columns * width, i / columns * height);
    sheet.Save(folder / "all.png");
}

}  // namespace lamp
