// Between the battles of a run, heroes who can learn no more make room for those who can.

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "features/parties/screens/PartySelectUIAutomaticPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using Candidates = std::vector<PartyDeck::Hero>;

const UserData::AutomaticChangeSlotInfo& ChangeSettings() {
    return UserDataManager::CurrentUserData()->automaticChangeSlotInfo;
}

bool IsAtHighestLevel(const QFUnitInstance& hero) {
    return hero.lv == hero.max_lv;
}

// The settings count slots from 1 and the deck from 0: deck index 0 asks for GetFixSlot(1).
// Despite that name, the slots collected here are the ones whose heroes may be exchanged.
std::vector<PartySlot*> ChangeSlots(const PartyDeck& deck) {
    std::vector<PartySlot*> slots;
    for (int32_t index = 0; index < Party::party_slot_max; ++index) {
        if (ChangeSettings().GetFixSlot(index + 1)) slots.push_back(deck.GetPartySlotByIndex(index));
    }
    return slots;
}

Candidates MakeAutomaticChangeAbleUnitList(const Party& party) {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    Candidates candidates = heroes ? heroes->Values() : Candidates{};
    // Leaves out heroes who are exploring, whose quality is not selected, who are at their highest
    // level, or who are in the party already.
    std::erase_if(candidates, [&](const auto& hero) {
        return hero->IsExplore() || !ChangeSettings().GetSelectQuality(hero->quality_now) || IsAtHighestLevel(*hero) ||
               party.IsExist(hero->id);
    });
    // The minus sign turns an order around: qualities 2 and 5 sort as 2, 5 with OrderType set, and
    // as -5, -2 without it, so the 5 comes first. Among equals the higher level goes first, and
    // then the lower id, which makes the order the same each time.
    std::ranges::sort(candidates, {}, [fewStarsFirst = ChangeSettings().OrderType](const auto& hero) {
        return std::tuple(fewStarsFirst ? hero->quality_now : -hero->quality_now, -hero->lv, hero->id);
    });
    return candidates;
}

void TryToPlace(const PartyDeck& deck, PartySlot& slot, const QFUnitInstance& hero) {
    if (deck.IsContainUnitRSC(&hero, false) || !hero.canPartyDeck(false)) return;
    // CheckVaildParty judges the party as a whole, so the hero is put in on trial and taken out
    // again if it fails. The slot must be empty on entry, because a refusal leaves 0 in it.
    slot.unit_id = hero.id;
    if (!deck.CheckVaildParty(false)) slot.unit_id = 0;
}

}  // namespace

void PartySelectUIPopupState::ComputeAutomaticChangeSlot() {
    PartyDeck& deck = Deck();
    if (!deck.CurrentEditParty() || partyType != Type::NormalDungeon || !ChangeSettings().On) return;
    const Candidates candidates = MakeAutomaticChangeAbleUnitList(*deck.CurrentEditParty());
    const std::vector<PartySlot*> slots = ChangeSlots(deck);

    // All finished heroes leave before anyone is placed, so isFull counts the places that they
    // free.
    for (PartySlot* slot : slots) {
        if (const auto hero = slot->GetUnit(); hero && IsAtHighestLevel(*hero)) deck.ExcludeMember(slot);
    }
    const auto isFull = [&] { return deck.IsFullParty(Party::active_member_max_count); };
    auto next = candidates.begin();  // One who is refused for a slot is not tried for the next.
    // With candidates A, B and C and two empty slots, A refused and B placed in the first, the
    // second begins at C. A slot that is still occupied uses up nobody.
    for (PartySlot* slot : slots) {
        while (!isFull() && !slot->IsExistUnit() && next != candidates.end()) TryToPlace(deck, *slot, **next++);
    }
    UpdatePopup();

    // None of the exchangeable slots holds a hero although the party has room. With no such slots
    // none_of is true as well, so a party that is not full then counts too. The run ends unless
    // the settings let it go on.
    const bool nobodyLearns = !isFull() && std::ranges::none_of(slots, &PartySlot::IsExistUnit);
    if (nobodyLearns && !ChangeSettings().PlayCantChangeUnit) EndRepeat();
}

void PartySelectUIPopupState::UpdateAutomatic() const {
    const ObjectPart button(Get("PartySelectUI/03Left/08Automatic/Automatic_Button"));
    button.SetActive("PartyFull_on", ChangeSettings().On);
    button.SetActive("PartyFull_off", !ChangeSettings().On);
}

// The new setting takes effect at once; when it is off, ComputeAutomaticChangeSlot returns without
// touching the party.
void PartySelectUIPopupState::OnAutomaticChangeSwitched() {
    UpdateAutomatic();
    ComputeAutomaticChangeSlot();
}

void PartySelectUIPopupState::OnAutomaticChangeSlot() {
    Game::Push<PartySelectUIAutomaticPopupState>();
}

}  // namespace gh
