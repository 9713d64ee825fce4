#include "../SampleOpening.h"
#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/dungeons/screens/EquipmentDungeonSpecialPopupState.h"
#include "features/dungeons/screens/EventDungeonPopupState.h"
#include "features/dungeons/screens/EventDungeonSelectPopupState.h"
#include "features/dungeons/screens/EventOpenDungeonPopupState.h"
#include "features/dungeons/screens/MythologyFarmingPointLimitPopupState.h"
#include "features/dungeons/screens/RunePartySelectPopupState.h"
#include "features/dungeons/screens/SkyCastleBattleProgressPopupState.h"
#include "features/dungeons/screens/SkyCastleNotices.h"
#include "features/dungeons/screens/SkyCastlePartySelectPopupState.h"
#include "features/stages/FeatureScreen.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

template <DUNGEON_CATEGORY category>
void OpenFloors() {
    FeatureScreen::Of(category).Open();
}

const SampleOpening runesFloors(Game::RUNE_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::RUNE>);
const SampleOpening petsFloors(Game::PET_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::PET>);
const SampleOpening soulsFloors(Game::UNIT_ADVANCE_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::ADVANCE>);
const SampleOpening equipmentFloors(Game::EQUIPMENT_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::EQUIPMENT>);
const SampleOpening jewelsFloors(Game::JEWEL_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::JEWEL>);
const SampleOpening eventsFloors(EventDungeonSelectPopupState::kId, OpenFloors<DUNGEON_CATEGORY::EVENT>);
const SampleOpening mythsFloors(EquipmentDungeonSpecialPopupState::kId, [] {
    Game::Push<EquipmentDungeonSpecialPopupState>();
    QFNetwork::RequestPacket<QFReqFarmingMythologyEquipmentState>();
});
const SampleOpening eventFloors(EventDungeonPopupState::kId, [] {
    BattleInfo::CurrentEventDungeonType = BattleInfo::EventDungeonType::Gold;
    QFNetwork::RequestPacket<QFReqFarmingEventState>()->delSuccessCallback = [](QFNetResult&) {
        Game::Push<EventDungeonPopupState>();
    };
});
const SampleOpening eventNotice(EventOpenDungeonPopupState::kId, [] { EventOpenDungeonPopupState::OpenPopup({}); });
const SampleOpening pointNotice(MythologyFarmingPointLimitPopupState::kId,
                                [] { MythologyFarmingPointLimitPopupState::OnOpen({}, {}); });
const SampleOpening runeParty(RunePartySelectPopupState::kId, [] {
    Stage* floor = DungeonDB::Instance().dungeonSet.GetDungeonStage(140102);
    BattleInfo::Instance().SetStageInfoWithFloor(floor, 2);
    RunePartySelectPopupState::OpenPopup(floor);
});

// --- The sky castle
const SampleOpening skyParty(SkyCastlePartySelectPopupState::kId, [] {
    SkyCastlePartySelectPopupState::OpenPopup(DungeonDB::Instance().dungeonSet.GetDungeonStage(180101));
});
const SampleOpening skyLevel(SkyCastleDifficultyNoticePopupState::kId,
                             [] { SkyCastleDifficultyNoticePopupState::Open(2, {}); });
const SampleOpening skyProgress(SkyCastleBattleProgressPopupState::kId,
                                [] { SkyCastleBattleProgressPopupState::OpenPopup(3, {}); });

}  // namespace
}  // namespace gh
