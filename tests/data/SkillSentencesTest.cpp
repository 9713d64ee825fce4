#include <map>
#include <regex>
#include <set>

#include "app/Game.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/RowTexts.h"
#include "data/schema/BuffRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "engine/text/Strings.h"
#include "support/GameTest.h"

namespace gh {
namespace {

// How sentences call a target, or what a pattern does.
struct Wording {
    std::string_view words;
    int further = 0;          // A number of the rule itself.
    bool tellsAmount = true;  // The help tells how much the wounds take that hurt each turn.
};
using Wordings = std::map<int32_t, Wording>;

// The nearest enemy, the unit itself and those whom the last step has reached need no words.
const Wordings kTargets = {
    {1047, {"allies"}},
    {1054, {"column"}},
    {1111, {"most wounded ally"}},
    {1112, {"two most wounded allies"}},
    {1160, {"a fallen ally"}},
    {1162, {"three fallen allies"}},
    {1210, {"the ally behind"}},
    {1607, {"all other allies"}},
    {2002, {"a row"}},
    {2011, {"a random enemy"}},
    {2012, {"two random enemies"}},
    {2013, {"three random enemies"}},
    {2024, {"the front column"}},
    {2034, {"the rear column"}},
    {2046, {"beside and behind"}},
    {2047, {"enemies"}},
    {2061, {"the strongest attacker"}},
    {2101, {"the least wounded enemy"}},
    {2111, {"the most wounded enemy"}},
    {20013, {"all around"}},
};

const Wordings kPatterns = {
    {101156, {"burning", 50}},
    {101163, {"with 30% health or less", 30}},
    {101165, {"dark", 30}},
    {201102, {"each", 25}},
    {701300, {"attack"}},
    {702300, {"defence"}},
    {703300, {"health"}},
    {704200, {"less damage"}},
    {705300, {"speed"}},
    {706200, {"critical rate"}},
    {708200, {"critical damage"}},
    {710200, {"accuracy"}},
    {711200, {"dodge"}},
    {713200, {"counterattack"}},
    {714200, {"penetration"}},
    {723300, {"heals"}},
    {753000, {"resistance to debuffs"}},
    {801500, {"attack"}},
    {802500, {"defence"}},
    {805500, {"speed"}},
    {810400, {"accuracy"}},
    {817300, {"more damage"}},
    {941000, {"stuns"}},
    {960000, {"debuffs"}},
    {1001100, {"heals"}},
    {1200000, {"stun"}},
    {1300000, {"confuse"}},
    {1400000, {"silence"}},
    {1500000, {"to sleep"}},
    {1600000, {"bleed", 0, false}},
    {1700000, {"poison", 0, false}},
    {1800000, {"on fire", 0, false}},
    {1900000, {"frostbite", 0, false}},
    {2000000, {"bomb"}},
    {2517100, {"back"}},
    {2700000, {"death sentence", 0, false}},
    {3003100, {"shield"}},
    {3500100, {"no damage"}},
    {7203100, {"once"}},
};

// What a sentence must tell of its skill. "A turn" and "a debuff" need no number.
class Truth {
public:
    void Tell(int number) {
        if (number > 1) numbers_.insert(number);
    }
    void Tell(const Wordings& wordings, int32_t id) {
        const auto wording = wordings.find(id);
        if (wording == wordings.end()) return;
        words_.push_back(wording->second.words);
        Tell(wording->second.further);
    }
    void TellEffect(int32_t pattern, int amount) {
        Tell(kPatterns, pattern);
        if (!kPatterns.contains(pattern) || kPatterns.at(pattern).tellsAmount) Tell(amount);
    }
    void TellBuff(int32_t id, int chance) {
        if (id == 0) return;
        const Buff& buff = Game::RSC().buff->dic.At(id);
        EXPECT_TRUE(kPatterns.contains(buff.pattern_rsc_id)) << "no words for " << buff.pattern_rsc_id;
        EXPECT_NE(buff.pattern_rsc_id, SkillPatternInfo::HP_UP) << "nobody's full health changes during a wave";
        TellEffect(buff.pattern_rsc_id, buff.value);
        Tell(buff.duration);
        if (chance < 100) Tell(chance);
    }

    void ExpectIn(const std::string& sentence) const {
        for (const std::string_view words : words_) EXPECT_THAT(Strings::ToLower(sentence), testing::HasSubstr(words));
        static const std::regex kNumber("[0-9]+");
        std::set<int> told;
        for (std::sregex_iterator it(sentence.begin(), sentence.end(), kNumber), end; it != end; ++it)
            told.insert(std::stoi(it->str()));
        EXPECT_EQ(told, numbers_) << sentence;
    }

private:
    std::vector<std::string_view> words_;
    std::set<int> numbers_;
};

class SkillSentencesTest : public GameTest {
protected:
    SkillSentencesTest() { FillRowTexts(Game::RSC(), "ENG"); }

    static void ExpectTold(const ActiveSkill& skill, const std::string& sentence) {
        Truth truth;
        truth.Tell(skill.count);
        for (const ActiveSkillPatternInfo& step : skill.activeSkillPatternInfo) {
            truth.Tell(kTargets, step.target);
            truth.TellEffect(step.pattern, step.value);
        }
        truth.TellBuff(skill.buff1_rsc_id, skill.buff1_prob);
        truth.TellBuff(skill.buff2_rsc_id, skill.buff2_prob);
        truth.ExpectIn(sentence);
    }
};

TEST_F(SkillSentencesTest, OfActiveSkillsTellWhomTheyReachHowMuchHowLongAndHowLikely) {
    for (const auto& [id, skill] : Game::RSC().active_skill->dic) {
        if (!skill.bNormalSkill) ExpectTold(skill, skill.field_comment);
        if (const auto enhanced = EnhancedActiveSkillSys::MakeEnhancedActiveSkill(skill))
            ExpectTold(*enhanced, EnhancedActiveSkillSys::RSC(id)->field_comment);
    }
}

TEST_F(SkillSentencesTest, OfSkillsFromGearAndPetsTellTheirNumbers) {
    constexpr int32_t kFirstOfBosses = 401;
    for (const auto& [id, skill] : Game::RSC().awakened_skill->dic) {
        if (id >= kFirstOfBosses) continue;
        if (skill.apply_pattern == SkillPatternInfo::SKILL_CHANGE_1) {
            ExpectTold(Game::RSC().active_skill->dic.At(skill.apply_value), skill.field_comment);
            continue;
        }
        Truth truth;
        truth.Tell(skill.check_value);
        truth.TellEffect(skill.apply_pattern, skill.apply_value);
        truth.TellBuff(skill.buff_rsc_id, skill.buff_prob);
        truth.ExpectIn(skill.field_comment);
    }
}

}  // namespace
}  // namespace gh
