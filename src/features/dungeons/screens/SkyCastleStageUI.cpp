#include "features/dungeons/screens/SkyCastleStageUI.h"

#include "data/schema/DungeonRows.h"
#include "engine/words/Says.h"
#include "features/dungeons/SkyCastleDB.h"
#include "features/dungeons/screens/SkyCastlePartySelectPopupState.h"
#include "features/stages/screens/UIDungeonClearReward.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

constexpr std::string_view kSkyReward = "base/DungeonClearRewardPreview";

}  // namespace

void SkyCastleStageUI::Init(int32_t number, int32_t area) {
    stage_num = number;
    parent_area_num = area;
    SetText("base/Number", std::to_string(number));
    Says::On(Get("base"), Format("Stage {0}", number));
    BindClick("base/Object_Button", &SkyCastleStageUI::OnStageButton);
    ShowReward(false);
}

SkyCastleStageUI::StageState SkyCastleStageUI::FindState() const {
    SkyCastleData& castle = SkyCastleDB::Instance().data;
    if (!castle.IsOpen(parent_area_num)) return StageState::Close;
    if (!m_stage) return StageState::Lock;
    if (m_stage->ClearStage) return StageState::Clear;
    const SkyCastleArea* area = castle.GetArea(parent_area_num);
    return area && area->CurrentStage() == m_stage ? StageState::Open : StageState::Lock;
}

void SkyCastleStageUI::SetUI(gh::Stage* stage) {
    constexpr std::string_view kSigns[] = {"Loading", "Lock", "Open", "Clear", "StageClosed"};
    m_stage = stage;
    m_state = FindState();
    for (size_t state = 0; state < std::size(kSigns); ++state)
        SetActive(Format("base/{0}", kSigns[state]), state == static_cast<size_t>(m_state));
    ShowReward(AlwaysShowsReward());
}

bool SkyCastleStageUI::AlwaysShowsReward() const {
    return m_stage && (m_state == StageState::Open || m_stage->DungeonClearStage());
}

bool SkyCastleStageUI::IsRewardOpen() const {
    return Get<UIDungeonClearReward>(kSkyReward).IsOpen();
}

void SkyCastleStageUI::ShowReward(bool isShown) {
    auto& reward = Get<UIDungeonClearReward>(kSkyReward);
    reward.OnClose();
    if (isShown && m_stage) reward.OnOpen(m_stage->dungeon_id, m_stage->stage_id, m_stage->ClearStage);
}

void SkyCastleStageUI::OnStageButton() const {
    if (m_state == StageState::Close)
        return GameUI::ToastPopupMessegeWithTextID(Format("SkyCastle_PopupState_Area{0}Notice", parent_area_num));
    if (m_state == StageState::Open || m_state == StageState::Clear) SkyCastlePartySelectPopupState::OpenPopup(m_stage);
}

}  // namespace gh
