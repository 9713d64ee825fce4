#include "features/parties/screens/PartyPositionTabPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "features/social/QFSocial.h"
#include "ui/QFSound.h"

namespace gh {

void PartyPositionTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    partyDeck = Get<PartyDeck>("PartyDeck");
}

void PartyPositionTabPanel::open() {
    AbstractTabPanel::open();
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    partyDeck->SetServerParty(PartyDeck::Type::NormalDungeon);
    partyDeck->SetDelSelectPosition([this](PartySlot&, int64_t) { update(); });
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateList(0);
    hall.ResetDefaultTabAndFilterDelegate();
    update();
}

void PartyPositionTabPanel::update() {
    partyDeck->UpdateParty(Party::active_member_max_count);
    ClearFilter();
}

void PartyPositionTabPanel::hide() {
    if (QFSocial::isHome) partyDeck->SendPartySetting();
    AbstractTabPanel::hide();
}

void PartyPositionTabPanel::destroy() {
    m_selectedUnit = 0;
    partyDeck->Clear();
    partyDeck->ReleasePoolObject();
    partyDeck = nullptr;
    AbstractTabPanel::destroy();
}

// --- The hall's list

UnitScrollList* PartyPositionTabPanel::UnitList() const {
    return Game::Popup<HeroPubUIPopupState>().UnitList();
}

void PartyPositionTabPanel::ClearFilter() {
    UnitScrollList* list = UnitList();
    if (!list) return;
    list->SetIconInfoTapDelegate({this, &PartyPositionTabPanel::PartyDefaultTapDelegate});
    list->ResetIconInfoFilterDelegate({this, &PartyPositionTabPanel::PartyDefaultFilterUnitList});
}

void PartyPositionTabPanel::PartyDefaultTapDelegate(UnitIconInfo& entry) {
    const auto hero = entry.m_unit;
    if (!hero) return;
    if (partyDeck->IsContainUnitID(hero.get())) {
        partyDeck->ExcludeMember(*hero);
        m_selectedUnit = 0;
    } else if (!Admit(*hero)) {
        return;
    }
    update();
}

bool PartyPositionTabPanel::Admit(const QFUnitInstance& hero) {
    const auto redraw = [panel = Ref(this)] {
        if (panel && panel->partyDeck) panel->update();
    };
    if (!partyDeck->ClaimListedHero(hero, redraw)) return false;
    m_selectedUnit = hero.id;
    partyDeck->IncludeMember(hero, Party::active_member_max_count);
    QFSound::PlaySE(kClick);
    std::erase_if(UnitDB::Instance().newUnitSet, [&](const auto& fresh) { return fresh.get() == &hero; });
    return true;
}

void PartyPositionTabPanel::PartyDefaultFilterUnitList(UnitIconInfo& entry) {
    const QFUnitInstance* hero = entry.m_unit.get();
    if (!hero || !partyDeck) return;
    partyDeck->MarkListedHero(entry);
    entry.bBlind = !partyDeck->IsContainUnitID(hero) && !hero->canPartyDeck(false);
    entry.bSelect = hero->id == m_selectedUnit;
    entry.bLock = !entry.bBlind && hero->isLock;
    entry.bNew = !hero->IsPartyMember() && !hero->IsExplore() &&
                 std::ranges::count(UnitDB::Instance().newUnitSet, entry.m_unit) > 0;
}

}  // namespace gh
