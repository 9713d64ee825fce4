/*
 * Works out the stats that lie between a hero's base values and those of the battle. Stats in
 * points run through Points, rates through GearRate or AwakenedRate; each gathers its terms from
 * the hero on every call and ends in a single sum. The result also depends on shared game state:
 * the current dungeon, the game state and the open popups decide whether arena and guild extras
 * count, so one hero can have different numbers on different screens. The variants that take
 * artifact levels leave those extras out.
 */
#include "battle/hero/stats/MiddleAbility.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/buffs/ArenaBuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/stats/RateRule.h"
#include "battle/loop/BattleQueries.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilNumber.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Math.h"
#include "features/cards/QFCardInstance.h"
#include "features/costumes/QFCostumeInstance.h"

namespace gh {
namespace {

using Stat = StatUtil::STAT_OPTION_TYPE;

// A share of the base defence, added to the element's share before rounding down: alone, it gives
// 85 points on a base of 855.
constexpr float kArenaDefenderBonus = 0.1f;

// --- Where the game is

bool IsInBattleOf(DUNGEON_CATEGORY real, DUNGEON_CATEGORY practice) {
    // The current dungeon counts only in the battle state; elsewhere it is treated as absent, and
    // a null dungeon matches no category.
    const Dungeon* dungeon = Game::GameState == Game::BATTLE_STATE ? BattleInfo::CurrentDungeon : nullptr;
    return dungeon && (dungeon->DungeonCategory() == real || dungeon->DungeonCategory() == practice);
}

bool IsArenaBattle() {
    return IsInBattleOf(DUNGEON_CATEGORY::PVP, DUNGEON_CATEGORY::VIRTUAL_PVP);
}

// The screens on which a guild battle is prepared show its stats too.
bool IsAroundGuildBattle() {
    return IsInBattleOf(DUNGEON_CATEGORY::GUILD, DUNGEON_CATEGORY::VIRTUAL_GUILD) ||
           Game::IsStackedSubGameState(Game::GUILD_BATTLE_MAP_UI_POPUP_STATE) ||
           Game::IsStackedSubGameState(Game::GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE);
}

float ArenaFavour(const QFUnitInstance& hero) {
    // The arena check comes first, so the favoured attribute is not read outside arena battles.
    const bool isFavoured = IsArenaBattle() && hero.Row().attribute == BattleInfo::Instance().CurrentPVPAttribute;
    return isFavoured ? ArenaBuffSys::GetAttributeAdvantageValue(hero.Row().Attribute()) : 0;
}

// A hero with no slot on the battlefield does not count as a defender, even during an arena
// battle.
bool DefendsInArena(const QFUnitInstance& hero) {
    const BattleSquadSlot* slot = IsArenaBattle() ? BattleQueries::SearchSlotOnBattlefield(hero.id) : nullptr;
    return slot && !slot->IsHeroSide();
}

// --- What the hero carries

// The last digit of a sum depends on the order of its terms, and the stats differ in where they add the card.
enum class CardComes { AfterEquipment, AfterPets, Last };

struct Carried {
    float equipment = 0, pets = 0, costume = 0, card = 0;
    float jewels = 0;

    // Float sums are not associative: 16777216 + 1 + 1 stays 16777216, while 1 + 1 + 16777216
    // gives 16777218. Keep each caller's order when changing the terms, or its results can shift.
    float WithoutJewels(CardComes order = CardComes::Last) const {
        if (order == CardComes::AfterEquipment) return equipment + card + pets + costume;
        if (order == CardComes::AfterPets) return equipment + pets + card + costume;
        return equipment + pets + costume + card;
    }
};

// The options of one type on all that the hero wears.
Carried WornOptions(const QFUnitInstance& hero, Stat stat) {
    // The cast needs both enums to give the same number to the same option.
    const auto option = static_cast<EquipmentOption::OPTION_FUNCTION_TYPE>(stat);
    // Pets are not worn and stay 0 here; CarriedFlat fills them in. A missing costume or card adds
    // nothing.
    return {
        .equipment = hero.GetTotalEquipedOptVal(option),
        .costume = hero.costume ? hero.costume->CostumeAddStat(&hero, stat) : 0,
        .card = hero.equiped_card ? hero.equiped_card->GetTotalCardOptVal(option) : 0,
        .jewels = hero.GetTotalJewelOptVal(option),
    };
}

Carried CarriedFlat(const QFUnitInstance& hero, Stat stat) {
    Carried carried = WornOptions(hero, stat);
    carried.pets = hero.GetPetParty(stat) + hero.GetPetOwn(stat);
    return carried;
}

// Each source's percentage of the base is rounded down by itself.
Carried CarriedPoints(const QFUnitInstance& hero, Stat stat, int32_t base) {
    // The flat options come first, then the points that the matching percent options yield. Pets
    // have no percent part.
    Carried carried = CarriedFlat(hero, stat);
    const Carried percent = WornOptions(hero, StatUtil::PercentOptionOf(stat));
    // The percentages act on the base, not on the running total. With a base of 1005, equipment
    // and card at 10 percent each give 100 points apiece, 200 together, where a single 20 percent
    // would give 201.
    carried.equipment += StatUtil::PercentOf(base, percent.equipment);
    carried.card += StatUtil::PercentOf(base, percent.card);
    carried.jewels += StatUtil::PercentOf(base, percent.jewels);
    carried.costume += percent.costume;  // A costume answers in points already.
    // Only attack has these extra points, and they join the terms for equipment and card so that
    // the order of the sum still holds.
    if (stat == Stat::ATTACK_PLUS) {
        carried.equipment += hero.GetAdditionalATKByEquipmentAttribute();
        carried.card += hero.GetAdditionalATKByCardAttribute();
    }
    return carried;
}

// Asks with the hero and not with a slot, so this needs no battlefield.
float AlwaysOn(const QFUnitInstance& hero, const PatternSum& sum) {
    return sum(PatternSys::CALL_TYPE::AWAKENED_BASE, &hero);
}

// --- The stats in points

struct PointStat {
    // Read from the hero's base tier, which is also what every percentage in Points refers to.
    int32_t (BaseAbility::*base)() const;
    Stat option;
    // References, so the sums must outlive the entries below that name them.
    const PatternSum &up, &down;
};

const PointStat kAttack{&BaseAbility::ATK, Stat::ATTACK_PLUS, PatternSys::GetPatternValue_Atk,
                        PatternSys::GetPatternValue_Atk_Down};
// Takes the percentage patterns, since Calculator reads awakening as a percentage of the base.
// Patterns that add points of defence enter only in the final tier.
const PointStat kDefence{&BaseAbility::DEF, Stat::DEFENCE_PLUS, PatternSys::GetPatternValue_Def_Mul,
                         PatternSys::GetPatternValue_Def_Down_Mul};
const PointStat kHitPoints{&BaseAbility::FULL_HP, Stat::HP_PLUS, PatternSys::GetPatternValue_Hp,
                           PatternSys::GetPatternValue_Hp_Down};
const PointStat kSpeed{&BaseAbility::ATB_SPEED, Stat::SPEED_PLUS, PatternSys::GetPatternValue_Speed,
                       PatternSys::GetPatternValue_Speed_Down};

int32_t Points(const QFUnitInstance& hero, const PointStat& stat, float arena, float artifact,
               CardComes order = CardComes::Last) {
    const int32_t base = (hero.ability.baseAbility.*stat.base)();
    const float up = AlwaysOn(hero, stat.up);
    // Rises and falls merge into one percentage of the base: 20 and -10 make 10. The final tier
    // instead lets falls act on the raised attack, hit points and speed.
    const float awakening = up + AlwaysOn(hero, stat.down);
    const Carried carried = CarriedPoints(hero, stat.option, base);
    return MiddleAbility::Calculator(base, awakening, carried.WithoutJewels(order), carried.jewels, arena, artifact);
}

// --- The rates

float GearRate(const QFUnitInstance& hero, const RateRule& rule, const ArtifactInfo* levels = nullptr,
               CardComes order = CardComes::Last) {
    const float base = (hero.ability.baseAbility.*rule.base)();
    // A rule may lack patterns or an artifact, and then that term is 0.
    const float awakening = rule.patterns ? AlwaysOn(hero, *rule.patterns) : 0;
    // Rates have no percent options on top: what the gear gives is added as it is.
    const Carried carried = CarriedFlat(hero, rule.option);
    // The levels reach only the artifact term, so they make no difference to a rule without one.
    const float artifact = rule.artifact ? (hero.*rule.artifact)(levels) : 0;
    return MiddleAbility::Calculator_Artifact(base, awakening, carried.WithoutJewels(order), carried.jewels, artifact,
                                              2);
}

float AwakenedRate(const QFUnitInstance& hero, const PatternSum& sum, int32_t digits = 2) {
    return Util::Round(AlwaysOn(hero, sum), digits);
}

}  // namespace

// Every share is of the base and is rounded down by itself, so the bonuses never compound. With a
// base of 1005, awakening 15, equipment 200, jewels 50, arena 0.1 and artifact 0.05, the sum is
// 1005 + 150 + 200 + 50 + 100 + 50 = 1555.
int32_t MiddleAbility::Calculator(int32_t abil, float awakening, float equipment, float jewel,
                                  float pvp_attribute_advantage, float artifact_advantage) {
    const auto base = static_cast<float>(abil);
    const float sum =
        base + std::floor(awakening / 100 * base) + equipment + jewel + std::floor(base * pvp_attribute_advantage);
    // The last addition is in double, so a large float sum does not swallow the artifact's points.
    return FloorToInt(double{sum} + std::floor(base * artifact_advantage));
}

// All terms are percentages and are simply added, with one rounding at the end. Limits are left to
// the callers.
float MiddleAbility::Calculator_Artifact(float abil, float awakening, float equipment, float jewel,
                                         float artifact_advantage, int32_t digit) {
    return Util::Round(abil + awakening + equipment + jewel + artifact_advantage, digit);
}

int32_t MiddleAbility::ATK() const {
    return Points(unit, kAttack, ArenaFavour(unit), unit.GetArtifactEffect_Status(), CardComes::AfterEquipment);
}

// The same terms as ATK with the card added last, so the two can differ only by float rounding.
int32_t MiddleAbility::ATK_UI() const {
    return Points(unit, kAttack, ArenaFavour(unit), unit.GetArtifactEffect_Status());
}

int32_t MiddleAbility::DEF() const {
    // In the arena a defender of the favoured element gets both shares, added up and rounded down
    // once.
    const float arena = ArenaFavour(unit) + (DefendsInArena(unit) ? kArenaDefenderBonus : 0);
    return Points(unit, kDefence, arena, unit.GetArtifactEffect_Status());
}

int32_t MiddleAbility::FULL_HP() const {
    // Joins the usual artifact share, and both are rounded down as one.
    const float forGuild = IsAroundGuildBattle() ? unit.GetArtifactEffect_Hp_GuildBattle() : 0;
    return Points(unit, kHitPoints, ArenaFavour(unit), unit.GetArtifactEffect_HP() + forGuild);
}

// The arena's favour does not touch speed, and artifacts raise it only around guild battles.
int32_t MiddleAbility::ATB_SPEED() const {
    return Points(unit, kSpeed, 0, IsAroundGuildBattle() ? unit.GetArtifactEffect_Atb_SpeedRate_GuildBattle() : 0);
}

std::string MiddleAbility::ATK_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    // The arena's share is fixed at 0, so the text stays the same during an arena battle. The card
    // takes the same place as in ATK.
    return std::to_string(
        Points(unit, kAttack, 0, unit.GetArtifactEffect_Status(param_userArtifact), CardComes::AfterEquipment));
}

std::string MiddleAbility::DEF_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    return std::to_string(Points(unit, kDefence, 0, unit.GetArtifactEffect_Status(param_userArtifact)));
}

std::string MiddleAbility::FULL_HP_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    return std::to_string(Points(unit, kHitPoints, 0, unit.GetArtifactEffect_HP(param_userArtifact)));
}

// The levels go unused: artifacts act on speed only through the guild battle bonus, which these
// variants leave out.
std::string MiddleAbility::ATB_SPEED_USER_ARTIFACT_UI(const ArtifactInfo*) const {
    return std::to_string(Points(unit, kSpeed, 0, 0));
}

float MiddleAbility::ACCURACY_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    // Rate adds the card last for the same rule, so the two can differ when a sum lies on the edge
    // of rounding.
    return GearRate(unit, RateRule::kAccuracy, param_userArtifact, CardComes::AfterPets);
}

float MiddleAbility::DODGE_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    return GearRate(unit, RateRule::kDodge, param_userArtifact);
}

float MiddleAbility::PENETRATE_RATE_USER_ARTIFACT_UI(const ArtifactInfo* param_userArtifact) const {
    return GearRate(unit, RateRule::kPenetration, param_userArtifact, CardComes::AfterPets);
}

// The base decides the path. A rule without one must have patterns, as they are dereferenced
// unchecked; FinalAbility::Rate needs them for every rule it gets.
float MiddleAbility::Rate(const RateRule& rule) const {
    return rule.base ? GearRate(unit, rule) : AwakenedRate(unit, *rule.patterns);
}

float MiddleAbility::INCREASE_ATTRIBUTE() const {
    // The rule names neither patterns nor an artifact, so only the base, worn gear and pets count.
    // The temporary lives until the call returns.
    return GearRate(unit, {.option = Stat::INCREASE_ATTRIBUTE_RATE, .base = &BaseAbility::INCREASE_ATTRIBUTE});
}

float MiddleAbility::REDUCE_ATTRIBUTE() const {
    return GearRate(unit, {.option = Stat::REDUCE_ATTRIBUTE_RATE, .base = &BaseAbility::REDUCE_ATTRIBUTE});
}

float MiddleAbility::REINFORCE_ATTRIBUTE() const {
    return GearRate(unit, {.option = Stat::PROPERTI_INCREASE_RATE, .base = &BaseAbility::REINFORCE_ATTRIBUTE});
}

float MiddleAbility::REDUCE_PENETRATE_RATE() const {
    return GearRate(unit, {.option = Stat::PENETRATE_REDUCE_RATE, .base = &BaseAbility::REDUCE_PENETRATE_RATE});
}

float MiddleAbility::TURN_HEAL() const {
    return GearRate(unit, {.option = Stat::TURN_TO_HEAL_PLUS, .base = &BaseAbility::TURN_HEAL});
}

float MiddleAbility::DEBUFF_RESISTANCE() const {
    // The cap comes after the rounding, and there is no lower limit.
    return std::min(100.f, GearRate(unit, {.patterns = &PatternSys::GetPatternValue_Debuff_Resistance,
                                           .option = Stat::DEBUFF_REDUCE_RATE,
                                           .base = &BaseAbility::DEBUFF_RESISTANCE}));
}

float MiddleAbility::Buff_DURATION_RATE_UP() const {
    return AwakenedRate(unit, PatternSys::GetPatternValue_Buff_Duration_Rate);
}

float MiddleAbility::SKILL_COOLTIME_UP_IMMUNE_RATE() const {
    return AwakenedRate(unit, PatternSys::GetPatternValue_SkillCoolTimeUp_Immune_Rate);
}

float MiddleAbility::DAMAGE_REDUCE_RATE() const {
    // A percentage kept to four digits; FinalAbility adds it to the slot's sums and divides by 100
    // there.
    return AwakenedRate(unit, PatternSys::GetPatternValue_Damage_Reduce_Rate, 4);
}

}  // namespace gh
