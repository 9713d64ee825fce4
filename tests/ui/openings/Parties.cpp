#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/pets/screens/PetInfoPopupstate.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "features/stages/DungeonDB.h"

namespace gh {
namespace {

const SampleOpening partySelect(PartySelectUIPopupState::kId, [] {
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetDungeonStage(101));
    PartySelectUIPopupState::OpenPopup("The meadow", DUNGEON_CATEGORY::NORMAL, BattleInfo::AutoRepeatPlayState::None,
                                       false);
});
const SampleOpening petInfo(PetInfoPopupstate::kId, [] { PetInfoPopupstate::OnOpen(30001); });
const SampleOpening petChoice(PetPartySelectPopupState::kId, [] {
    SampleOpening::All().at(PartySelectUIPopupState::kId)();
    Game::Popup<PartySelectUIPopupState>().Deck().OnPetButton();
});

}  // namespace
}  // namespace gh
