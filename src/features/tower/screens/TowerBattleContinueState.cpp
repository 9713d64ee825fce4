#include "features/tower/screens/TowerBattleContinueState.h"

#include "battle/loop/Battle.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/setup/BattleInfo.h"
#include "core/UtilText.h"
#include "data/schema/DungeonRows.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "player/UserStat.h"

namespace gh {

namespace {
const PopupClass<TowerBattleContinueState> registered("Popup_TowerDungeonReplay");
}

void TowerBattleContinueState::Start() {
    bars = {.goods = false, .frame = true};
    BindClick("Popup867x378/Stop_Button", &TowerBattleContinueState::OnCancel);
    BindClick("Popup867x378/Re_Button", OnReplay);
}

void TowerBattleContinueState::OnCancel() {
    Close();
    if (Battle* battle = Battle::Instance()) battle->BattleEnd();
}

void TowerBattleContinueState::OnReplay() {
    BattleInfo& info = BattleInfo::Instance();
    const Stage& stage = Battle::CurrentStage();
    if (UserStat::MyStat().Energy() < UserStat::MyStat().tower_info->CostOf(stage, info.CurrentTowerFloor))
        return ReplayNeeds::OfferEnergy();
    info.SetStageInfoWithFloor(BattleInfo::CurrentStage, info.CurrentTowerFloor);
    TowerDungeonPartySelectPopupState::OnOpen(
        Util::GetStringByBuilder(BattleInfo::CurrentDungeon->field_name, " ", stage.field_name), true);
}

}  // namespace gh
