/*
 * Joins the party deck of this panel to the hero list that belongs to the hall popup. init finds
 * the deck and binds the list's rules to it, open loads the normal dungeon party, and each change
 * leads to update, which redraws both. hide sends the party, and destroy gives the deck up.
 */
#include "features/parties/screens/PartyPositionTabPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/social/QFSocial.h"

namespace gh {

void PartyPositionTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    partyDeck = Get<PartyDeck>("PartyDeck");
    // Needs partyDeck, so it follows the lookup; the rules hold references to that deck.
    BindHeroes();
}

void PartyPositionTabPanel::open() {
    AbstractTabPanel::open();
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    partyDeck->SetServerParty(PartyDeck::Type::NormalDungeon);
    partyDeck->SetDelSelectPosition([this](PartySlot&, int64_t) { update(); });
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateList();
    hall.ResetDefaultTabAndFilterDelegate();
    update();
}

void PartyPositionTabPanel::update() {
    partyDeck->UpdateParty(Party::active_member_max_count);
    // Without a list in the hall only the deck is redrawn.
    if (UnitScrollList* heroes = UnitList()) DeckHeroes::Of(*partyDeck).Refresh(*heroes);
}

void PartyPositionTabPanel::hide() {
    // Nothing is sent while the player visits someone else.
    if (QFSocial::isHome) partyDeck->SendPartySetting();
    AbstractTabPanel::hide();
}

void PartyPositionTabPanel::destroy() {
    partyDeck->Clear();
    partyDeck->ReleasePoolObject();
    partyDeck = nullptr;
    AbstractTabPanel::destroy();
}

// --- The hall's list

UnitScrollList* PartyPositionTabPanel::UnitList() const {
    return Game::Popup<HeroPubUIPopupState>().UnitList();
}

void PartyPositionTabPanel::BindHeroes() {
    DeckHeroes& heroes = DeckHeroes::Of(*partyDeck);
    // bLock reads the new bBlind, so that line comes first. A hero in the deck is never blind
    // here, and can therefore show the lock.
    heroes.mark = [&deck = *partyDeck](UnitIconInfo& entry) {
        const QFUnitInstance& hero = *entry.m_unit;
        entry.bBlind = entry.bBlind && !deck.IsContainUnitID(&hero);
        entry.bLock = !entry.bBlind && hero.isLock;
        entry.bNew = !hero.IsPartyMember() && !hero.IsExplore() &&
                     std::ranges::count(UnitDB::Instance().newUnitSet, entry.m_unit) > 0;
    };
    heroes.admits = [&heroes](const QFUnitInstance& hero) {
        // Claim goes first, so a refused hero keeps the mark of a new one. An admitted hero loses
        // it, which the next redraw shows through bNew.
        if (!heroes.Claim(hero)) return false;
        std::erase_if(UnitDB::Instance().newUnitSet, [&](const auto& fresh) { return fresh.get() == &hero; });
        return true;
    };
    heroes.changed = [panel = Ref(this)] {
        // Both are tested because the panel can be gone, or still exist after destroy has emptied
        // partyDeck.
        if (panel && panel->partyDeck) panel->update();
    };
}

}  // namespace gh
