#include "features/guildbattle/screens/GuildBattleDecks.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/exploration/ExploreDB.h"
#include "features/heroes/UnitIconInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/parties/DeckHeroes.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr std::string_view kSizes[] = {"3VS3", "4VS4", "5VS5", "DISPATCH"};

}  // namespace

// --- The decks

std::string GuildBattleDecks::NameOf(size_t index) const {
    return (side_ == Side::ATTACK ? "ATTACK_" : "DEFENCE_") + std::string(kSizes[index]);
}

PartyDeck& GuildBattleDecks::DeckAt(size_t index) const {
    return Get<PartyDeck>(Format("PartyDeck_{0}", kSizes[index]));
}

void GuildBattleDecks::Init(Side side, const std::vector<Party*>& parties, GameObject& tabs) {
    side_ = side;
    parties_ = parties;
    tabs_ = ObjectPart(tabs);
    shown_ = Type::DEFENCE_3VS3;
    chosen_ = 0;
    Borrow(0, {});
    for (size_t index = 0; index < parties_.size(); ++index) {
        PartyDeck& deck = DeckAt(index);
        deck.SetServerParty(PartyDeck::Type{parties_[index]->rsc_id - 1}, parties_[index]);
        deck.SetDelSelectPosition([this](PartySlot& slot, int64_t unitId) { OnSlot(slot, unitId); });
        deck.SetPetPetBtnCallBack([this] { OnPet(); });
    }
    ControlIsEnabled(true);
}

void GuildBattleDecks::End(bool dropsUnsaved) {
    for (size_t index = 0; index < parties_.size(); ++index) {
        if (dropsUnsaved) DeckAt(index).DropUnsaved();
        DeckAt(index).Clear();
    }
    parties_.clear();
}

void GuildBattleDecks::Show(Type type) {
    shown_ = type;
    if (changed) changed();
}

void GuildBattleDecks::SetUI() {
    for (size_t index = 0; index < std::size(kSizes); ++index) {
        const std::string deck = Format("PartyDeck_{0}", kSizes[index]);
        if (Object().FindOptional(deck)) SetActive(deck, index == static_cast<size_t>(shown_));
    }
    ShownDeck().UpdateParty(LimitOf(shown_));
    MarkTabs();
}

void GuildBattleDecks::MarkTabs() const {
    for (size_t index = 0; index < parties_.size(); ++index) {
        const bool isFull = CountOf(Type{static_cast<int32_t>(index)}) >= LimitOf(Type{static_cast<int32_t>(index)});
        const ObjectPart tab(tabs_.Find(Format("Tab_DEFENCE_{0}", kSizes[index])));
        tab.SetActive("PartyFull_on", isFull);
        tab.SetActive("PartyFull_off", !isFull);
    }
}

void GuildBattleDecks::ControlIsEnabled(bool on) const {
    for (size_t index = 0; index < parties_.size(); ++index) DeckAt(index).ControlIsEnabled(on);
}

// The deck has taken the hero out already.
void GuildBattleDecks::OnSlot(PartySlot& slot, int64_t unitId) {
    if (mayChange && !mayChange()) slot.unit_id = unitId;
    if (changed) changed();
}

void GuildBattleDecks::OnPet() const {
    std::vector<Ref<PartyDeck>> decks;
    for (size_t index = 0; index < parties_.size(); ++index) decks.emplace_back(&DeckAt(index));
    PetPartySelectPopupState::OnOpen(std::move(decks), PetPartySelectPopupState::BATTLE_TYPE{static_cast<int>(shown_)});
}

// --- Questions

int32_t GuildBattleDecks::CountOf(Type type) const {
    const auto index = static_cast<size_t>(type);
    return index < parties_.size() ? parties_[index]->MemberCount() : 0;
}

int32_t GuildBattleDecks::DeckUnitCount() const {
    return CountOf(Type::DEFENCE_3VS3) + CountOf(Type::DEFENCE_4VS4) + CountOf(Type::DEFENCE_5VS5);
}

std::string GuildBattleDecks::WhatIsShort() const {
    for (const Type type : {Type::DEFENCE_3VS3, Type::DEFENCE_4VS4, Type::DEFENCE_5VS5}) {
        if (CountOf(type) < LimitOf(type))
            return LocalizedText::Get("Common_NotEnoughtUnit",
                                      LocalizedText::Get("Common_" + NameOf(static_cast<size_t>(type))));
    }
    return {};
}

int64_t GuildBattleDecks::GetDispatchUserId() const {
    const auto borrower =
        std::ranges::find_if(parties_, [](const Party* party) { return party->dispatch_user_id > 0; });
    return borrower == parties_.end() ? 0 : (*borrower)->dispatch_user_id;
}

// --- The list of heroes

void GuildBattleDecks::Borrow(int64_t userId, std::vector<int64_t> unitIds) {
    lender_ = userId;
    lent_ = std::move(unitIds);
}

void GuildBattleDecks::ShowHeroes(UnitScrollList& list) {
    const auto heroes = UnitList::Of(DeckHeroes::Mine());
    DeckHeroes::Sort(*heroes);
    std::vector<Hero> lent;
    for (const int64_t id : lent_) {
        if (const Hero hero = UnitManager::GetUnit(id, lender_)) lent.push_back(hero);
    }
    heroes->things.insert(heroes->things.begin(), lent.begin(), lent.end());
    list.RenewUnitList(heroes);
    list.SetIconInfoTapDelegate({this, &GuildBattleDecks::OnHero});
    list.ResetIconInfoFilterDelegate({this, &GuildBattleDecks::Mark});
}

bool GuildBattleDecks::IsLent(const QFUnitInstance& hero) const {
    return std::ranges::count(lent_, hero.id) > 0;
}

bool GuildBattleDecks::Holds(const QFUnitInstance& hero) const {
    return std::ranges::any_of(parties_, [&](const Party* party) { return party->IsExist(hero.id); });
}

void GuildBattleDecks::Mark(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    const QFUnitInstance& hero = *entry.m_unit;
    const bool isIn = Holds(hero);
    const bool defends = hero.IsInArenaDefenceParty() || (side_ == Side::DEFENCE && hero.IsInGuildBattleDefenceParty());
    entry.MarkUsing(isIn, hero.IsExplore(), defends || isIn);
    if (IsLent(hero)) entry.MarkUsing(false, false, false);
    entry.bFriend = IsLent(hero);
    entry.bBlind = isIn || IsElsewhere(hero) || !hero.canPartyDeck(false) || !WhyNot(hero).empty();
    entry.bSelect = hero.id == chosen_;
    entry.bSelect2 = isIn;
    entry.bRepresent = UnitManager::IsRepresentUnit(hero.id);
}

void GuildBattleDecks::OnHero(UnitIconInfo& entry) {
    QFSound::PlaySE(kClick);
    const Hero hero = entry.m_unit;
    if (!hero || IsElsewhere(*hero) || !hero->canPartyDeck(true) || (mayChange && !mayChange())) return;
    if (!TakeOut(*hero)) {
        if (const std::string reason = WhyNot(*hero); !reason.empty()) return GameUI::ToastPopupMessege(reason);
        if (hero->IsExplore()) ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(hero->id, {});
        ShownDeck().IncludeMember(*hero, LimitOf(shown_), IsLent(*hero) ? lender_ : 0);
    }
    chosen_ = hero->id;
    if (changed) changed();
}

bool GuildBattleDecks::TakeOut(const QFUnitInstance& hero) {
    bool wasIn = false;
    for (size_t index = 0; index < parties_.size(); ++index) {
        if (!parties_[index]->IsExist(hero.id)) continue;
        DeckAt(index).ExcludeMember(hero);
        wasIn = true;
        GameUI::ToastPopupMessege(
            LocalizedText::Get("Common_GuideExcludeSettingUnidID", LocalizedText::Get("Common_" + NameOf(index))));
    }
    return wasIn;
}

std::string GuildBattleDecks::WhyNot(const QFUnitInstance& hero) const {
    if (hero.Purpose() == Unit::PurposeType::HERO_GOD && ShownDeck().IsContainGodUnit())
        return LocalizedText::Get("Common_GuideNotDefenceSettingGoidUnit",
                                  ShownDeck().CurrentEditParty()->GetMaxGodUnit());
    for (size_t index = 0; index < parties_.size(); ++index) {
        if (DeckAt(index).IsContainUnitRSCGuildBattle(&hero, false))
            return LocalizedText::Get(side_ == Side::ATTACK ? "Common_GuideNotAttackSettingUnidRSC"
                                                            : "Common_GuideNotDefenceSettingUnidRSC");
    }
    return {};
}

}  // namespace gh
