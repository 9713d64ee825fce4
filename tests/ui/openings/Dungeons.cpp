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
#include "features/stages/FeatureScreen.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

template <DUNGEON_CATEGORY category>
void OpenFloors() {
    FeatureScreen::Of(category).Open();
}

const SampleOpening runes(Game::RUNE_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::RUNE>);
const SampleOpening pets(Game::PET_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::PET>);
const SampleOpening souls(Game::UNIT_ADVANCE_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::ADVANCE>);
const SampleOpening equipment(Game::EQUIPMENT_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::EQUIPMENT>);
const SampleOpening jewels(Game::JEWEL_DUNGEON_POPUP_STATE, OpenFloors<DUNGEON_CATEGORY::JEWEL>);
const SampleOpening events(EventDungeonSelectPopupState::kId, OpenFloors<DUNGEON_CATEGORY::EVENT>);
const SampleOpening myths(EquipmentDungeonSpecialPopupState::kId, [] {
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

}  // namespace
}  // namespace gh
