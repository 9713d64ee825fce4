#include "../SampleOpening.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"

namespace gh {
namespace {

const SampleOpening partySelect(PartySelectUIPopupState::kId, [] {
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetDungeonStage(101));
    PartySelectUIPopupState::OpenPopup("The meadow", DUNGEON_CATEGORY::NORMAL, BattleInfo::AutoRepeatPlayState::None,
                                       false);
});

}  // namespace
}  // namespace gh
