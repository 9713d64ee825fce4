/*
 * Opens the party screen for a stage or a friendly match, and works it as a player would, with
 * taps on heroes, friends and slots. Choosing the stage comes before opening the popup, and each
 * step runs some frames afterwards, so that the next one finds the screen settled. Parties are
 * read back as lists of hero ids, from the deck on the screen or from the stored parties.
 */
#include "support/PartyScreenTest.h"

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/input/Finger.h"
#include "engine/scene/Template.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/HelperListItemContainer.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"

namespace gh {

void PartyScreenTest::Open(int32_t stageId) {
    const Stage& stage = Choose(stageId);
    PartySelectUIPopupState::OpenPopup(stage.field_name, stage.DungeonCategory(), Repeat::None, false);
    RunFor(1);
}

void PartyScreenTest::OpenFriendlyMatch() {
    Choose(200101);
    // The match is against whoever is being visited, so the visit is set up by hand: the friend,
    // and one hero in the fifth slot of his defence. This has to be done before the popup opens.
    QFSocial::isHome = false;
    QFSocial::visit_user_id = 901;
    QFSocial::instancePartySet().GetPartyByPartyType(Type::Arena_Defence1).partySlotList[4].unit_id = 901001;
    PartySelectUIPopupState::OpenPopup("Friendly match", Type::Arena_Attack, Repeat::None, false);
    RunFor(1);
}

void PartyScreenTest::Close() {
    Tap("PartySelectUI/Close_Button");
    RunFor(1);
}

PartySelectUIPopupState& PartyScreenTest::Screen() {
    return Game::Popup<PartySelectUIPopupState>();
}

PartySet& PartyScreenTest::Parties() {
    return PartyDB::Instance().partySet;
}

PartyDeck& PartyScreenTest::NewDeck(Type party) {
    auto& deck = ContentsManager::Load<Template>("Prefabs/Common/PartyDeck")->Instantiate().Get<PartyDeck>("");
    deck.SetServerParty(party);
    return deck;
}

// Positions count from 1, the deck's own from 0: Slot(2) is the deck's index 1.
GameObject& PartyScreenTest::Slot(int position) {
    return Screen().Deck().GetSlotTransformByIndex(position - 1)->Get("HeroIcon");
}

PartyScreenTest::Ids PartyScreenTest::Members(const Party& party) {
    Ids ids;
    for (const PartySlot& slot : party.partySlotList) ids.push_back(slot.unit_id);
    while (!ids.empty() && ids.back() == 0) ids.pop_back();
    return ids;
}

// While the screen is open, this is the party being edited, which may differ from the stored one.
PartyScreenTest::Ids PartyScreenTest::Formation() {
    return Members(Screen().IsOpen() ? *Screen().Deck().CurrentEditParty() : Parties().partyList.front());
}

void PartyScreenTest::Pick(int64_t heroId) {
    UnitScrollList& list = *Screen().RootObj()->GetComponentInChildren<UnitScrollList>();
    // The list is moved to the hero first, and given time, because the icon is looked up and
    // touched at its place on the screen.
    list.SetPosition(UnitManager::GetUnit(heroId, kAnyOwner).get());
    RunFor(0.5);
    const UnitIcon* icon = list.FindUnitIconByUnitID(heroId);
    if (!icon) throw ArgumentError("the hero is not listed");
    Finger::TapAt(Finger::PointOf(*icon));
    RunFor(0.5);
}

GameObject& PartyScreenTest::FriendRow(int64_t userId) {
    // Inactive rows count as well, so a friend is found even while his row is hidden.
    for (auto* row : Screen().RootObj()->GetComponentsInChildren<HelperListItemContainer>(Inactive::Included)) {
        if (row->Lender().userid == userId) return row->Get("Frame");
    }
    throw ArgumentError("the friend is not listed");
}

void PartyScreenTest::Hold(const GameObject& control, double seconds) {
    // The finger stays down while the frames run, so the control sees one long press, and lifts
    // before the last wait.
    Finger::Press(control);
    RunFor(seconds);
    Finger::Lift();
    RunFor(0.5);
}

}  // namespace gh
