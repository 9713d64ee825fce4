/*
 * Joins a list of heroes to the party deck on whose object it stands. Show sorts and fills the
 * list, Refresh hooks Mark and OnTap to it, and a tap moves a hero into or out of the deck and
 * then calls changed, where the screen redraws and calls Refresh again. The deck is looked up at
 * each use, while list_ remembers the list last refreshed.
 */
#include "features/parties/DeckHeroes.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/PartyDeck.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"
#include "ui/ScreenPart.h"

namespace gh {

DeckHeroes& DeckHeroes::Of(PartyDeck& deck) {
    return deck.Object().GetOrAddComponent<DeckHeroes>();
}

std::vector<DeckHeroes::Hero> DeckHeroes::Mine() {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    return heroes ? heroes->Values() : std::vector<Hero>();
}

void DeckHeroes::Sort(UnitList& heroes) {
    UnitScrollList::SortUnitList(heroes);
    // Stable, so that both the heroes who can fight and the rest keep the order of the sort.
    std::ranges::stable_partition(heroes.things, [](const Hero& hero) { return hero->canPartyDeck(false); });
}

PartyDeck& DeckHeroes::Deck() const {
    return Object().Get<PartyDeck>("");
}

// The entries of unchanged heroes stay.
void DeckHeroes::Show(UnitScrollList& list, std::vector<Hero> heroes) {
    const auto sorted = UnitList::Of(std::move(heroes));
    Sort(*sorted);
    list.RenewUnitList(sorted);
    Refresh(list);
}

void DeckHeroes::Refresh(UnitScrollList& list) {
    list_ = list;
    Refresh();
}

void DeckHeroes::Refresh() {
    if (!list_) return;
    list_->SetIconInfoTapDelegate({this, &DeckHeroes::OnTap});
    list_->ResetIconInfoFilterDelegate({this, &DeckHeroes::Mark});
}

void DeckHeroes::Mark(UnitIconInfo& entry) const {
    const QFUnitInstance* hero = entry.m_unit.get();
    if (!hero) return;
    Deck().MarkListedHero(entry);
    entry.bBlind = Deck().IsContainUnitID(hero) || !Deck().HasPlaceFor(*hero);
    entry.bSelect = hero->id == chosen;
    if (mark) mark(entry);
}

bool DeckHeroes::Claim(const QFUnitInstance& hero) {
    // Checks a Ref to itself, so an answer that comes after the component is gone does nothing.
    return Deck().ClaimListedHero(hero, [self = Ref(this)] {
        if (self && self->changed) self->changed();
    });
}

void DeckHeroes::OnTap(UnitIconInfo& entry) {
    const Hero hero = entry.m_unit;
    if ((mayChoose && !mayChoose()) || !hero) return;
    if (Deck().IsContainUnitID(hero.get())) {
        if (mayLeave && !mayLeave(*hero)) return;
        Deck().ExcludeMember(*hero);
        chosen = 0;
    } else {
        if (admits ? !admits(*hero) : !Claim(*hero)) return;
        QFSound::PlaySE(ScreenPart::kClick);
        PutIn(*hero);
    }
    if (changed) changed();
}

void DeckHeroes::PutIn(const QFUnitInstance& hero) {
    Deck().IncludeMember(hero, Party::active_member_max_count);
    // The deck may have refused, so membership is read back; a refused hero leaves chosen at 0.
    chosen = Deck().IsContainUnitID(&hero) ? hero.id : 0;
}

}  // namespace gh
