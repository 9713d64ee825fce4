#include <numeric>

#include "../random/Lore.h"
#include "../skills/SkillTest.h"
#include "data/RowTexts.h"
#include "engine/base/Random.h"
#include "support/AsWritten.h"
#include "ui/TextTable.h"

namespace gh {
namespace {

// What a unit brings into a fight.
struct Gift {
    std::string name;
    bool isBane = false;
    int32_t buff = 0;
    std::vector<AwakenedSkill> awakened;
};

struct GiftFamily {
    const char* name;
    std::vector<Gift> (*gifts)();
};

// Its number is that of its pattern.
int32_t BuffWith(const Lore::Lasting& lasting) {
    using enum SkillPatternInfo::PATTERN;
    constexpr int32_t kShieldOfPain = 140, kBurn = 205, kFoxRain = 411;
    const int32_t pattern = lasting.pattern;
    const bool stacks = pattern == OBSERVATION || pattern == DIVERSITY || pattern == SHARP;
    return Build::BuffRow({.buff_rsc_id = pattern,
                           .buff_type = lasting.isDebuff,
                           .pattern_rsc_id = pattern,
                           .value = lasting.values.most,
                           .duration = stacks ? 10'000 : 3,
                           .cycle = 1,
                           .invoke_rsc_id = pattern == BLESSING_SHIELD ? kShieldOfPain : kBurn,
                           .awakend_skill_rsc_id_1 = kFoxRain,
                           .stack = stacks,
                           .stack_max = stacks ? 3 : 0})
        .buff_rsc_id;
}

std::vector<Gift> LastingGifts(bool Lore::Lasting::* fits, void (*fill)(Gift&, const Lore::Lasting&)) {
    const TextTable names = TextTable::InLanguage("Texts/pattern_str", "ENG");
    std::vector<Gift> gifts;
    for (const Lore::Lasting& lasting : Lore::LastingPatterns()) {
        if (lasting.*fits) fill(gifts.emplace_back(names.Get(lasting.pattern), lasting.isDebuff), lasting);
    }
    return gifts;
}

std::vector<Gift> AsBuffs() {
    return LastingGifts(&Lore::Lasting::mayBeBuff,
                        [](Gift& gift, const Lore::Lasting& lasting) { gift.buff = BuffWith(lasting); });
}

std::vector<Gift> AsSkills() {
    return LastingGifts(&Lore::Lasting::mayBeAwakened, [](Gift& gift, const Lore::Lasting& lasting) {
        gift.awakened = {{.apply_target = 1050,
                          .apply_value = lasting.isDebuff ? lasting.values.most : 2 * lasting.values.most,
                          .apply_pattern = lasting.pattern}};
    });
}

// It answers with a buff, so that the act at which it fires shows.
Gift Answer(std::string name, Lore::Timing timing, Lore::Condition condition) {
    constexpr int32_t kOneself = 1050, kSpeedUp = 103;
    const auto [first, second] = Lore::CheckValuesOf(condition);
    return {.name = std::move(name),
            .awakened = {{.check_timing = static_cast<int32_t>(timing),
                          .check_value = std::midpoint(first.least, first.most),
                          .check_pattern = static_cast<int32_t>(condition),
                          .apply_target = kOneself,
                          .apply_pattern = ActivePattern::BUFF_APPLY,
                          .buff_rsc_id = kSpeedUp,
                          .buff_prob = 100,
                          .check_value2 = std::midpoint(second.least, second.most)}}};
}

std::vector<Gift> AtTimings() {
    std::vector<Gift> gifts;
    for (const Lore::Timing timing : Lore::TriggeredTimings()) {
        gifts.push_back(Answer(Format("Timing {0}", timing), timing, {}));
        gifts.back().awakened[0].awakend_skill_max_count = 1;  // Some would set themselves off.
    }
    return gifts;
}

std::vector<Gift> UnderConditions() {
    std::vector<Gift> gifts;
    for (const Lore::Condition condition : Lore::Conditions())
        gifts.push_back(Answer(Format("Condition {0}", condition), Lore::Timing::DEFENCE_AFTER, condition));
    return gifts;
}

// What may befall a unit.
struct Act {
    const char* name;
    int32_t target, pattern, value = 0, buff = 0;
    int32_t second = 0;  // The pattern of its second step.
};

// Whatever lasts meets whatever may befall its holder. A line tells for each how that differs from what befalls a unit
// whose buff does nothing; its own buff is "it".
class MeetingsTest : public SkillTest, public testing::WithParamInterface<GiftFamily> {
protected:
    static constexpr int kHelper = 4, kPlain = 8;

    // In this order: each finds what the earlier ones have left.
    static constexpr Act kActs[] = {
        {"hit", kAllEnemies, kPlainHit, 100},
        {"boon", kAllAllies, ActivePattern::BUFF_APPLY, 0, kAttackUp},
        {"bane", kAllEnemies, ActivePattern::DBUFF_APPLY, 0, kDefenceDown},
        {"poison", kAllEnemies, ActivePattern::DBUFF_APPLY, 0, kPoison},
        {"stun", kAllEnemies, ActivePattern::DBUFF_APPLY, 0, kStun},
        {"hit again", kAllEnemies, kPlainHit, 100},
        {"heal", kAllAllies, ActivePattern::CURE_PERCENT_HP, 10},
        {"cleansing", kAllAllies, ActivePattern::UNSPELL_ALL_DEBUFF},
        {"dispel", kAllEnemies, ActivePattern::UNSPELL_ALL_BUFF},
    };
    // Each would be the end. They come in different ways, and every guard must know all of them.
    static constexpr int32_t kVenom = 900'003, kStar = 900'004;
    static constexpr Act kDeaths[] = {
        {"death", kAllEnemies, kPlainHit, 100'000},
        {"death by venom", kAllEnemies, ActivePattern::DBUFF_APPLY_MUST, 0, kVenom},
        {"death by a star", kAllEnemies, ActivePattern::DBUFF_APPLY_MUST, 0, kStar,
         ActivePattern::DO_BIRTH_DEATH_OF_STAR},
    };

    MeetingsTest() {
        Lore::CompletePatternTable();
        FillRowTexts(Game::RSC(), "ENG");
        tellsTexts = true;
        Build::PatternRow(kNothing, Pattern::PATTERN_TYPE::PROTECT).pattern_effect_id = 1;
        Build::Bane(SkillPatternInfo::BLEED, 3, 100'000, {.buff_rsc_id = kVenom});
        Build::Bane(SkillPatternInfo::DEATH_OF_STAR, 1, 100, {.buff_rsc_id = kStar});
    }

    // Takes as many of them as one side can hold.
    void Meet(std::span<const Gift>& gifts) {
        const bool areBanes = gifts.front().isBane;
        const int32_t nothing =
            Build::BuffRow({.buff_type = areBanes, .pattern_rsc_id = kNothing, .duration = 3}).buff_rsc_id;
        skill_ = &Build::ActiveRow({.active_skill_rsc_id = kSkill,
                                    .effect_rsc_id = 2,
                                    .icon_id = 101,
                                    .activeSkillPatternInfo = {{kAllEnemies, kPlainHit, 100, 100}},
                                    .buff1_prob = 100});
        // A unit has room for its boon, and something to lose to its bane.
        const Unit row{.critical = areBanes ? 100.f : 0, .active_skill_id_list = {kSkill}, .critical_bonus = 50};
        Fighters enemies(BattleSquad::BATTLE_SQUAD_TOTAL, {.hp = 10'000, .atk = 1000, .def = 200, .row = row});
        holders_ = {{kPlain, gifts.front().buff ? nothing : 0, ""}};
        for (int place = 0; place < kPlain && !gifts.empty() && gifts.front().isBane == areBanes; ++place) {
            if (place == kHelper) continue;
            enemies[place].awakened = gifts.front().awakened;
            holders_.push_back({place, gifts.front().buff, gifts.front().name});
            gifts = gifts.subspan(1);
        }
        Unit attacker = row;
        attacker.critical = 100;
        FightFast({{.hp = 1'000'000, .atk = 1000, .def = 200, .row = attacker}}, enemies);

        TellOfAll("laid", LayBuffs());
        for (const Act& act : kActs) Befall(act);
        Events again = LayBuffs();
        std::ranges::copy(Turn(Enemy(kHelper)), std::back_inserter(again));  // Some tick for the first time.
        TellOfAll("laid again", again);
        TellOfEach("turn", [this](const Holder& holder) { return ActionOf(holder, false); });
        Prepare({"skill", kFrontEnemy, ActivePattern::HIT_PERCENT, 100});
        TellOfEach("skill", [this](const Holder& holder) { return ActionOf(holder, true); });
        for (const Act& death : kDeaths) {
            Recover();
            Befall(death);
        }
        for (const Holder& holder : holders_ | std::views::drop(1)) told += holder.line + "\n";
        // The loading has foreseen only the buffs of the fighters' skills.
        for (const std::string& error : TakeErrors()) EXPECT_THAT(error, testing::StartsWith("BUFF EF not have"));
    }

    std::string told;

private:
    struct Holder {
        int place;
        int32_t buff;
        std::string line;
    };
    static constexpr int32_t kSkill = 900'001, kNothing = 900'002;

    Events LayBuffs() {
        for (const Holder& holder : holders_) {
            BuffDish& dish = Enemy(holder.place).buffDish;
            if (!holder.buff) continue;
            dish.SpellDirect({.buff_rsc_id = holder.buff, .attacker_atk = 1000, .attacker_slot = &Enemy(kHelper)});
            dish.StartUpdateBuffs();
        }
        return Settle();
    }

    void Recover() {
        for (const Holder& holder : holders_) {
            BattleSquadSlot& slot = Enemy(holder.place);
            if (!slot.IsLivingUnit()) slot.Rebirth(100, false);
            slot.SetHP_DIR(slot.MAX_HP());
            slot.buffDish.SpellDirect({.buff_rsc_id = kSpeedUp});  // A star feeds on buffs.
            slot.buffDish.StartUpdateBuffs();
        }
        LayBuffs();
    }

    void Prepare(const Act& act) {
        skill_->activeSkillPatternInfo = {{act.target, act.pattern, act.value, 100}};
        if (act.second) skill_->activeSkillPatternInfo.push_back({act.target, act.second, 0, 100});
        skill_->buff1_rsc_id = act.buff;
        Random::Seed(kLuckySeed);
    }

    void Befall(const Act& act) {
        Prepare(act);
        TellOfAll(act.name, Cast(act.target == kAllEnemies ? Hero(0) : Enemy(kHelper)));
    }

    Events ActionOf(const Holder& holder, bool isSkill) {
        BattleSquadSlot& slot = Enemy(holder.place);
        if (!slot.IsLivingUnit()) return {};
        return isSkill ? Cast(slot) : Turn(slot);
    }

    void TellOfAll(const char* act, const Events& events) {
        TellOfEach(act, [&](const Holder& holder) {
            Events own;
            std::ranges::copy_if(events, std::back_inserter(own),
                                 [&](const std::string& event) { return event.starts_with(NameOf(holder)); });
            return own;
        });
    }

    void TellOfEach(const char* act, const std::function<Events(const Holder&)>& happen) {
        std::string usual;
        for (Holder& holder : holders_) {
            Random::Seed(kLuckySeed);
            const std::string fate = ToldBy(holder, happen(holder));
            if (&holder == &holders_[0]) usual = fate;
            if (fate != usual) holder.line += Format("; {0}: {1}", act, fate.empty() ? "nothing" : fate);
        }
    }

    static std::string NameOf(const Holder& holder) { return BattleChecker::NameOf(Enemy(holder.place)) + " "; }

    static std::string ToldBy(const Holder& holder, const Events& events) {
        const std::string told = Strings::Replace(Strings::Join(events, ", "), NameOf(holder), "");
        return holder.buff ? Strings::Replace(told, std::to_string(holder.buff), "it") : told;
    }

    static constexpr uint32_t kLuckySeed = 512;  // Its first rolls are all below half.
    ActiveSkill* skill_ = nullptr;
    std::vector<Holder> holders_;
};

TEST_P(MeetingsTest, ChangeWhatBefallsTheHolder) {
    const std::vector<Gift> gifts = GetParam().gifts();
    for (std::span<const Gift> left = gifts; !left.empty();) Meet(left);
    ExpectAsWritten(told);
}

INSTANTIATE_TEST_SUITE_P(, MeetingsTest,
                         testing::Values(GiftFamily{"Buffs", AsBuffs}, GiftFamily{"Skills", AsSkills},
                                         GiftFamily{"Timings", AtTimings}, GiftFamily{"Conditions", UnderConditions}),
                         [](const auto& family) { return family.param.name; });

}  // namespace
}  // namespace gh
