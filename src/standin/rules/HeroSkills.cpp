// Heroes whose skills awaken or are enhanced.

#include <algorithm>

#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "standin/rules/Gear.h"
#include "standin/rules/Growth.h"

namespace gh::StandIn {
namespace {
namespace heroskills {

// --- Awakening, and taking that back

void Awaken(StandInExchange& exchange, bool isAwake, int32_t price) {
    const GrowingPair pair(exchange);
    const Unit& row = exchange.tables.unit->dic.At(pair.hero.rsc_id);
    Require(row.advanced_skill_type != 0, Code::FAILURE_UNIT_AWAKEN_NO_HAVE_AWAKEN_SKILL);
    // One check serves both directions, as the hero must be in the opposite state: awakening needs
    // advanced to be false, taking it back needs it to be true. Only the failure code differs.
    Require(pair.hero.advanced != isAwake,
            isAwake ? Code::FAILURE_UNIT_AWAKEN_ALREADY_MAX_COUNT : Code::FAILURE_UNIT_AWAKEN_NOT_AWAKEN_SKILL_STATE);
    Require(pair.material.breakouts == 0, Code::FAILURE_UNIT_NOT_USED_MATERIAL);
    exchange.player.Spend({GOLD, price});
    pair.hero.advanced = isAwake;
    exchange.Answer("awaken_unit", JSONObject::Object({{"awaken", isAwake ? 1 : 0}}));
    exchange.AnswerAll(pair.UseUpMaterial(exchange).Block()).AnswerGoods();
}

const StandInReply awaken("QFReqUnitAwaken", [](StandInExchange& exchange) {
    Awaken(exchange, true, exchange.tables.general->unit_advanced_skill_cost);
});

const StandInReply undoAwakening("QFReqUnitAwakenCancel", [](StandInExchange& exchange) {
    Awaken(exchange, false, exchange.tables.general->unit_advanced_skill_cancel_cost);
});

// --- Enhancing

constexpr int32_t kFirstOption = 100;  // The first active skill; the second one follows.

// What the last enhancement has left to be bought.
struct OpenPoints {
    static constexpr std::string_view kName = "skill_points";

    // The points belong to this hero and this skill alone. The next enhancement, of whichever
    // hero, replaces what was left over.
    int64_t hero = 0;
    int32_t option = 0, points = 0;

    void Fields(auto&& f) { f("hero", hero), f("option", option), f("points", points); }
};

// Hands out a reference, so that callers raise the rate in place. Any option but the first counts
// as the second skill, so the number must be checked before: DrawOption makes only 100 and 101,
// and buying limits the request to them.
int32_t& RateOf(OwnedHero& hero, int32_t option) {
    return option == kFirstOption ? hero.skill1_rate : hero.skill2_rate;
}

// One of the two that can still rise.
int32_t DrawOption(Player& player, OwnedHero& hero) {
    const Unit& row = player.tables.unit->dic.At(hero.rsc_id);
    std::vector<int32_t> options;
    for (const int32_t option : {kFirstOption, kFirstOption + 1}) {
        // Option 100 stands at index 0 of the list, and 101 at index 1.
        const int32_t skill = row.active_skill_id_list.at(option - kFirstOption);
        const bool canRise = RateOf(hero, option) < player.tables.general->skill_enhancement_maximum_value;
        // The skill also needs a row among the enhanced ones. If just one of the two can rise, it
        // is sure to be drawn; if neither can, the request fails.
        if (canRise && player.tables.enhanced_active_skill->dic.Find(skill)) options.push_back(option);
    }
    Require(!options.empty(), Code::FAILURE_UNIT_SKILL_POWERUP_ALREADY_MAX);
    return options[player.Roll(static_cast<int32_t>(options.size()))];
}

void AnswerSkill(StandInExchange& exchange, OwnedHero& hero, const OpenPoints& open) {
    exchange.Answer("powerup_unit", JSONObject::Object({{"extra_option1_type", open.option},
                                                        {"extra_option1_capacity", RateOf(hero, open.option)},
                                                        {"extra_option1_revision", open.points}}));
}

// A draw between two limits. What is missing to the higher one can be bought.
const StandInReply enhance("QFReqUnitSkillPowerup", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GeneralProtocol& general = *exchange.tables.general;
    const GrowingPair pair(exchange, GrowingPair::Material::AnyGrade);
    const auto& heroes = exchange.tables.unit->dic;
    const bool byMonster = heroes.At(pair.material.rsc_id).Purpose() == Unit::PurposeType::ENHANCE_MONSTER;
    const auto element = heroes.At(pair.hero.rsc_id).Attribute();
    // Two kinds of material are accepted: an enhancing monster, or a hero of the same kind. The
    // higher limits need a monster, and a hero who is neither of light nor of dark; the rest get
    // the plain limits.
    const bool isHigh = byMonster && element != Unit::AttributeType::LIGHT && element != Unit::AttributeType::DARK;
    Require(byMonster || pair.hero.rsc_id == pair.material.rsc_id, Code::FAILURE_UNIT_BREAKOUT_NOT_SAME_UNIT);

    const int32_t least = isHigh ? general.skill_enhancement_with_HA_min : general.skill_enhancement_value_min;
    const int32_t most = isHigh ? general.skill_enhancement_with_HA_max : general.skill_enhancement_value_max;
    player.Spend({GOLD, general.skill_enhancement_gold_cost});
    OpenPoints& open = player.Of<OpenPoints>();
    open = {pair.hero.id, DrawOption(player, pair.hero)};
    int32_t& rate = RateOf(pair.hero, open.option);
    // The most that this enhancement can bring, bought points included. With limits of 1 and 5, a
    // maximum of 100 and a rate of 97, room is 3: a draw of 2 raises the rate to 99 and leaves 1
    // point to buy, while a draw of 5 is cut to 3 and leaves none.
    const int32_t room = std::min(most, general.skill_enhancement_maximum_value - rate);
    const int32_t gain = std::min(least + player.Roll(most - least + 1), room);
    rate += gain;
    open.points = room - gain;

    AnswerSkill(exchange, pair.hero, open);
    exchange.Answer("deleted_goods_list", pair.UseUpMaterial(exchange).Block()).AnswerGoods();
});

const StandInReply buyPoints("QFReqUnitSkillPowerupRevision", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OpenPoints& open = player.Of<OpenPoints>();
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const int32_t option = exchange.Number("extra_option_type", kFirstOption, kFirstOption + 1);
    // Only the skill that was enhanced last can be topped up.
    Require(open.hero == hero.id && open.option == option, Code::FAILURE_UNIT_SKILL_POWERUP_ALREADY_MAX);
    // Enhancing leaves the rate and the open points together at or below the maximum, so this
    // upper bound keeps the rate within it too.
    const int32_t points = exchange.Number("revision_rate", 1, open.points);
    PayReduced(player, {GOLD, points * exchange.tables.general->skill_enhancement_revision_gold_cost},
               Artifact::ArtifactType::SkillEnhanceCostReduce);
    RateOf(hero, option) += points;
    // What is not bought now stays open, so the points may be bought in several requests.
    open.points -= points;
    exchange.Answer("unit_id", hero.id);
    AnswerSkill(exchange, hero, open);
    exchange.AnswerGoods();
});

}  // namespace heroskills
}  // namespace
}  // namespace gh::StandIn
