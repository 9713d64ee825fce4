/*
 * Shows one island of the map: its five stages, its lock and the difficulty on view. Init must
 * come first, as it stores the area number by which SetUI finds the data. SetUI hands each stage
 * its data for the chosen difficulty, and the difficulty button changes that choice and calls
 * SetUI again.
 */
#include "features/dungeons/screens/SkyCastleAreaUI.h"

#include "data/schema/DungeonRows.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/screens/SkyCastleStageUI.h"
#include "ui/GameUI.h"

namespace gh {

void SkyCastleAreaUI::Init(int32_t area) {
    area_num = area;
    m_difficulty = DifficultyState::None;
    for (int32_t number = 1; number <= kStages; ++number) GetStageUI(number).Init(number, area);
    SetTextById("Map_UI/Text_Title", Format("SkyCastleMapUI_area{0}", area));
    BindTap("Map_UI/Button_Difficulty", &SkyCastleAreaUI::OnDifficultyButton, kChoose);
}

SkyCastleStageUI& SkyCastleAreaUI::GetStageUI(int32_t number) const {
    // The component is added on the first call and found again on later ones, so the stages need
    // no list of their own.
    return Get(Format("Map_Base/BasePosition{0}", number)).GetOrAddComponent<SkyCastleStageUI>();
}

SkyCastleStageUI* SkyCastleAreaUI::CurrentStageUI() const {
    for (int32_t number = 1; number <= kStages; ++number) {
        SkyCastleStageUI& stage = GetStageUI(number);
        // A stage without data ends the search; later stages are not tried. This is also the case
        // before SetUI has handed out data.
        if (!stage.Stage()) return nullptr;
        if (!stage.Stage()->ClearStage) return &stage;
    }
    return nullptr;
}

void SkyCastleAreaUI::SetUI() {
    SkyCastleData& castle = SkyCastleDB::Instance().data;
    const SkyCastleArea* area = castle.GetArea(area_num);
    if (!area) return;
    SetActive("Map_Unlock/Frame", !castle.IsOpen(area_num) || area->State == SkyCastleArea::AreaState::Closed);
    // Taken from the player's progress the first time. Later calls keep the difficulty chosen with
    // the button.
    if (m_difficulty == DifficultyState::None) m_difficulty = DifficultyState{area->CurrentDungeonLv()};
    SetDifficultyText();
    for (int32_t number = 1; number <= kStages; ++number)
        GetStageUI(number).SetUI(area->GetStage(static_cast<int32_t>(m_difficulty), number));
}

void SkyCastleAreaUI::SetDifficultyText() const {
    constexpr std::string_view kNames[] = {"Common_Beginner", "Common_Intermediate", "Common_Advanced"};
    const auto level = static_cast<size_t>(m_difficulty);
    // None is 0 and has no name, so the text stays as it was. Normal is 1 and takes the name at
    // index 0.
    if (level < 1 || level > std::size(kNames)) return;
    SetTextById("Map_UI/Button_Difficulty/Text", kNames[level - 1]);
}

// Through the levels that are reached.
void SkyCastleAreaUI::OnDifficultyButton() {
    const SkyCastleArea* area = SkyCastleDB::Instance().data.GetArea(area_num);
    if (!area) return;
    const int32_t reached = area->CurrentDungeonLv(), shown = static_cast<int32_t>(m_difficulty);
    if (reached == 1) return GameUI::ToastPopupMessegeWithTextID("SkyCastle_PopupState_LevelNotice");
    // Goes up to the level reached and then back to 1: with level 3 reached, 1, 2, 3, 1.
    m_difficulty = DifficultyState{shown < reached ? shown + 1 : 1};
    SetUI();
}

}  // namespace gh
