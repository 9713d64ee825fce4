/*
 * Decides who may stand in a party, and fills parties by the same rules. CheckVaildParty judges
 * the party as a whole, CheckRestriction applies the stage's rule hero by hero, and HasPlaceFor
 * joins the separate checks for one candidate. The automatic selections seat one hero at a time
 * and ask for eligibility anew at each slot, because whoever has just been seated changes the
 * answer for the next.
 */
#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "features/exploration/ExploreDB.h"
#include "features/heroes/UnitIconInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

namespace {

const StageRestriction* RestrictionOf(const Stage* stage) {
    // Null stands for no restriction, and CheckRestriction then lets everyone through.
    return stage && stage->restriction != 0 ? Game::RSC().stage_restriction->tDic.Find(stage->restriction) : nullptr;
}

bool IsWithinLimits(int32_t value, int32_t least, int32_t most) {
    // A bound of 0 or less is open: with least 4 and most 0, a 3 fails while 4 and everything
    // above passes.
    return (least <= 0 || value >= least) && (most <= 0 || value <= most);
}

bool HoldsAnother(const Party& party, const QFUnitInstance& hero, const auto& matches) {
    // The hero's own id is skipped, so the test serves both for a candidate and for a member, who
    // would otherwise clash with himself.
    return std::ranges::any_of(party.GetPartyUnitList(),
                               [&](const auto& member) { return member && member->id != hero.id && matches(*member); });
}

bool HasAllowedAttribute(const StageRestriction& rule, const Party& party, const QFUnitInstance& hero) {
    constexpr int32_t kAllDifferent = 6;
    const int32_t attribute = hero.Row().attribute;
    // The value 6 demands that no two members share an attribute: a hero of attribute 2 fails if
    // another member has 2 as well. Other positive values ask for exactly that attribute, and 0 or
    // less for none.
    if (rule.attribute != kAllDifferent) return rule.attribute <= 0 || attribute == rule.attribute;
    return !HoldsAnother(party, hero, [&](const QFUnitInstance& other) { return other.Row().attribute == attribute; });
}

bool HoldsTwin(const Party* party, const QFUnitInstance* hero, bool showMessage,
               bool (*counts)(const QFUnitInstance&)) {
    // Twins share rsc_id but differ in id, and both must pass counts. The lambda follows hero only
    // when it runs, which is after the null checks of the next line.
    const auto isTwin = [&](const QFUnitInstance& other) { return other.rsc_id == hero->rsc_id && counts(other); };
    if (!party || !hero || !counts(*hero) || !HoldsAnother(*party, *hero, isTwin)) return false;
    if (showMessage) GameUI::ToastPopupMessegeWithTextID("Common_GuideHeroOverlap");
    return true;
}

std::string TooManyMyths(const Party& party) {
    // In a PVP dungeon the number shown comes from the arena's data, elsewhere from the party
    // itself.
    const Dungeon* dungeon = BattleInfo::CurrentDungeon;
    if (dungeon && dungeon->DungeonCategory() == DUNGEON_CATEGORY::PVP)
        return LocalizedText::Get("NoticeContents_AlreadyIncluded_MythicHero",
                                  GeneralData::GetGeneralData().arenaInfo.LimitGodUnitCount());
    return LocalizedText::Get("Common_GuideNotDefenceSettingGoidUnit", party.GetMaxGodUnit());
}

void TellRestriction() {
    const StageRestriction* rule = RestrictionOf(BattleInfo::CurrentStage);
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"),
                             Format("{0}\n\n{1} : {2}", LocalizedText::Get("PartyDeck_ConditionLack"),
                                    LocalizedText::Get("PartyDeck_Condition"),
                                    rule ? rule->str_key : LocalizedText::Get("Common_NoRestriction")));
}

// Puts in the eligible hero of the highest rank, if there is one.
void FillWithBest(PartySlot& slot, const auto& isEligible, const auto& rank) {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (!heroes) return;
    const QFUnitInstance* best = nullptr;
    for (const auto& hero : heroes->Values()) {
        // Only a strictly higher rank displaces the best so far. Both rankings end in -id, so
        // heroes equal in all else are decided for the lower id, whatever the order of the store.
        if (isEligible(*hero) && (!best || rank(*hero) > rank(*best))) best = hero.get();
    }
    // With nobody eligible the slot keeps what it holds; otherwise its present hero is replaced.
    if (!best) return;
    // He is withdrawn from his exploration deck first. The slot is filled at once, without waiting
    // for an answer.
    if (best->IsExplore()) ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(best->id, {});
    slot.unit_id = best->id;
}

bool HasRestedForSecretDungeon(int64_t restsUntil) {
    // Rest counts only while the secret dungeon's party screen is on top, and not for its
    // IsZededDungeon case. The first test also ensures that the popup is asked only when it is
    // there.
    return Game::TopSubGameState() != SecretPartySelectPopupState::kId ||
           Game::Popup<SecretPartySelectPopupState>().IsZededDungeon() ||
           restsUntil <= QFNetwork::EstimatedCurrentServerTime();
}

}  // namespace

bool PartyDeck::CheckVaildParty(bool showMessage) const {
    const auto refuse = [&](const std::string& why) {
        if (showMessage) GameUI::ToastPopupMessege(why);
        return false;
    };
    // The checks run in order and the first that fails supplies the message, so the player is told
    // one reason at a time.
    if (EditPartyMemberCount() == 0) return refuse(LocalizedText::Get("Common_AlertMemberCountZero"));
    // A helper alone does not make a party: at least one other hero has to come along.
    if (EditPartyMemberCount() == 1 && Edited().IsExistFriendUnit())
        return refuse(LocalizedText::Get("PartyDeck_NeedMyHeroAtLeastOne"));
    if (!CheckGodUnit()) return refuse(TooManyMyths(Edited()));
    // The stage's restriction can refuse a party only while the party selection popup is on top.
    if (Game::TopSubGameState() != Game::PARTY_SELECT_UI_POPUP_STATE || CheckRestriction()) return true;
    if (showMessage) TellRestriction();
    return false;
}

bool PartyDeck::CheckGodUnit() const {
    return m_editParty && !m_editParty->IsContainGodUnitCountByPartyCondition();
}

bool PartyDeck::IsContainGodUnit() const {
    // Asks whether the limit is reached, counting the helper, whereas CheckGodUnit asks whether it
    // is exceeded. With a limit of 1, a single mythology hero satisfies CheckGodUnit and already
    // makes this true.
    return m_editParty && m_editParty->GodUnitCount(true) >= m_editParty->GetMaxGodUnit();
}

bool PartyDeck::IsContainUnitRSC(const QFUnitInstance* hero, bool showMessage) const {
    // Both twins must be the player's own, so a friend's copy of the same hero does not clash.
    return HoldsTwin(m_editParty, hero, showMessage,
                     [](const QFUnitInstance& one) { return UnitManager::IsExist(one, UserStat::MyStat().Userid); });
}

bool PartyDeck::IsContainUnitRSCGuildBattle(const QFUnitInstance* hero, bool showMessage) const {
    // Here everybody counts, including heroes sent by other members.
    return HoldsTwin(m_editParty, hero, showMessage, [](const QFUnitInstance&) { return true; });
}

bool PartyDeck::CheckRestriction() const {
    return !BattleInfo::CurrentStage || CheckRestriction(*BattleInfo::CurrentStage, Edited());
}

bool PartyDeck::CheckRestriction(const Stage& stage, const Party& party) {
    return std::ranges::all_of(party.partySlotList, [&](const PartySlot& slot) {
        const Hero hero = UnitManager::GetUnit(slot.unit_id, kAnyOwner);
        // An empty slot or an unknown hero breaks no rule.
        return !hero || CheckRestriction(&stage, party, *hero);
    });
}

bool PartyDeck::CheckRestriction(const Stage* stage, const Party& party, const QFUnitInstance& hero) {
    const StageRestriction* rule = RestrictionOf(stage);
    if (!rule) return true;
    // The level tested at the end is the player's and not the hero's, so outside its range all
    // heroes fail alike.
    return IsWithinLimits(hero.quality_now, rule->quality_min, rule->quality_max) &&
           HasAllowedAttribute(*rule, party, hero) &&
           (rule->class_index <= 0 || hero.Row().class_index == rule->class_index) &&
           IsWithinLimits(UserStat::MyStat().Level(), rule->user_level_min, rule->user_level_max);
}

// --- The list beside it

void PartyDeck::MarkListedHero(UnitIconInfo& entry) const {
    const QFUnitInstance& hero = *entry.m_unit;
    const bool defends =
        hero.IsInArenaDefenceParty() || hero.IsInGuildBattleDefenceParty() || hero.IsInGuildBattleSetParty();
    entry.MarkUsing(IsContainUnitID(&hero), hero.IsExplore(), defends);
    entry.bRepresent = UnitManager::IsRepresentUnit(hero.id);
}

bool PartyDeck::HasPlaceFor(const QFUnitInstance& hero) const {
    // Compares with >= because the candidate is not in yet: with a limit of 1 and one such hero
    // present, a second is refused.
    const bool isMythTooMany =
        hero.Purpose() == Unit::PurposeType::HERO_GOD && Edited().GodUnitCount(false) >= Edited().GetMaxGodUnit();
    const bool isOnPartyScreen = Game::TopSubGameState() == Game::PARTY_SELECT_UI_POPUP_STATE;
    return !isMythTooMany && !IsContainUnitRSC(&hero, false) && hero.canPartyDeck(false) &&
           (!isOnPartyScreen || CheckRestriction(BattleInfo::CurrentStage, Edited(), hero));
}

bool PartyDeck::AcceptsListedHero(const QFUnitInstance& hero) const {
    // A twin is reported first, and canPartyDeck is then not asked. The mythology limit and the
    // stage's rule are left to IncludeMember, which checks them once the hero is seated.
    return !IsContainUnitRSC(&hero, true) && hero.canPartyDeck(true);
}

bool PartyDeck::ClaimListedHero(const QFUnitInstance& hero, Action leftExplorations) const {
    if (!AcceptsListedHero(hero)) return false;
    // The callback is passed on only for a hero in an exploration deck. For others it is dropped,
    // so the caller has to act on the returned value too.
    if (hero.IsExplore())
        ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnit(hero.id, std::move(leftExplorations));
    return true;
}

// --- Filling

bool PartyDeck::MayBeFilledIn(const QFUnitInstance& hero) const {
    // Automatic filling seats a mythology hero only if there is none yet, even where the party's
    // limit would allow more.
    const bool isSecondMyth = hero.Purpose() == Unit::PurposeType::HERO_GOD && Edited().GodUnitCount(false) > 0;
    return !isSecondMyth && !IsContainUnitID(&hero) && HasPlaceFor(hero);
}

void PartyDeck::AutoSelectionForRuneDungeon() {
    using enum Unit::ClassType;
    // Each class has its fixed slot index, and the slots are filled in this order, so the defender
    // is chosen first.
    constexpr std::pair<Unit::ClassType, int32_t> kSlotOfClass[] = {{DEFENDER, 0}, {ATTACKER, 6}, {SUPPORTER, 3}};
    const auto rank = [](const QFUnitInstance& hero) {
        // Tuples compare from left to right: battle power decides, and each later entry matters
        // only when all before it are equal.
        return std::tuple(hero.UncryptedBattlePowerValue, hero.lv, hero.powerup_lv, hero.Purpose(), hero.quality_now,
                          -hero.id);
    };
    for (const auto& [role, index] : kSlotOfClass) {
        const auto isEligible = [&](const QFUnitInstance& hero) {
            return MayBeFilledIn(hero) && Unit::ClassType{hero.Row().class_index} == role && !hero.IsUsedRuneDungeon;
        };
        FillWithBest(Edited().partySlotList.at(index), isEligible, rank);
    }
}

void PartyDeck::AutoSelectionForSecretDungeon() {
    const auto isEligible = [&](const QFUnitInstance& hero) {
        return MayBeFilledIn(hero) && HasRestedForSecretDungeon(hero.secretDungeonCooltime);
    };
    const auto rank = [](const QFUnitInstance& hero) {
        // Being a mission hero counts only between heroes of equal battle power.
        return std::tuple(hero.UncryptedBattlePowerValue, hero.IsSecretDungeonMissionHero, hero.quality_now,
                          hero.Purpose(), hero.lv, -hero.id);
    };
    // Fills the indices 0 to 4, as many as may be active, and leaves the other four slots alone.
    for (int32_t index = 0; index < Party::active_member_max_count; ++index)
        FillWithBest(Edited().partySlotList.at(index), isEligible, rank);

    QFPetDB::Pets pets = Game::petManager().MyPetDB.GetOwnPetInstanceArray();
    std::erase_if(pets, [](const auto& pet) { return !HasRestedForSecretDungeon(pet->secretDungeonCooltime); });
    // Between pets of equal power the lower rsc_id wins.
    const auto petRank = [](const auto& pet) { return std::pair(pet->UncryptedBattlePowerValue, -pet->rsc_id); };
    // SetPetId would send the pet away if it were already chosen, so the id is set directly. If no
    // pet has rested, the present one stays.
    if (!pets.empty()) SetFocedPetId(std::ranges::max(pets, {}, petRank)->id);
}

}  // namespace gh
