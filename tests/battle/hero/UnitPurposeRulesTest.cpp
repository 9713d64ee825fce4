#include <functional>
#include <limits>
#include <map>
#include <span>

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitPurposeTable.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "player/PlayerInfo.h"
#include "support/AsWritten.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

class UnitPurposeRulesTest : public PlayerTest {
protected:
    using enum Unit::PurposeType;

    // Unless told otherwise: a normal hero with six stars, fully levelled and powered up.
    struct Look {
        Unit::PurposeType purpose = HERO_NORMAL;
        int32_t stars = 6, lv = 30, powerup = 5, breakouts = 0, bless = 0, skillRate = 0;
        bool locked = false, advanced = false, isOtherKind = false, represents = false;
    };

    static std::shared_ptr<QFUnitInstance> MakeHero(int64_t id, const Look& look) {
        Unit row = Game::RSC().unit->dic.At(10001);
        row.unit_rsc_id = 50000 + static_cast<int32_t>(look.purpose) + (look.isOtherKind ? 1000 : 0);
        row.purpose = static_cast<int32_t>(look.purpose);
        row.active_skill_id_list = {112, 164};  // These have enhanced forms.
        Game::RSC().unit->dic.Set(row.unit_rsc_id, row);

        auto hero = std::make_shared<QFUnitInstance>();
        hero->id = id;
        hero->SetRSC_ID(row.unit_rsc_id);
        hero->quality_now = look.stars;
        hero->lv = look.lv;
        hero->max_lv = 30;
        hero->powerup_lv = look.powerup;
        hero->SetBreakout_Cnt(look.breakouts);
        hero->SetBless_Cnt(look.bless);
        hero->SetExtra_Skill1_Rate(look.skillRate);
        hero->SetExtra_Skill2_Rate(look.skillRate);
        hero->isLock = look.locked;
        hero->isAdvanced = look.advanced;
        if (look.represents) PlayerInfo::represent_unit_id = id;
        return hero;
    }

    // The key is that of the toast, without "Common_"; empty when the check passes.
    static void ExpectVerdict(const std::function<bool(bool)>& check, const std::string& key) {
        GameUI::HideToastPopup();
        EXPECT_EQ(check(false), key.empty()) << key;
        EXPECT_EQ(ToastText(), "") << key;
        EXPECT_EQ(check(true), key.empty()) << key;
        const int32_t number = key == "GuideTranscendBlessCondition" ? 10 : 6;
        EXPECT_EQ(ToastText(), key.empty() ? "" : LocalizedText::Get("Common_" + key, number)) << key;
        PlayerInfo::represent_unit_id = 0;
    }
};

TEST_F(UnitPurposeRulesTest, TellsTheFirstReasonAgainstAHero) {
    using H = QFUnitInstance;
    const struct {
        bool (H::*check)(bool) const;
        Look hero;
        std::string key;
    } cases[] = {
        {&H::canLock, {ENHANCE_MONSTER}, ""},
        {&H::canInven, {RUNE_BOSS}, "CannotUnit_DEFAULT_INVEN"},
        {&H::canRepresentUnit, {EVOLUTION_MONSTER}, "CannotUnit_DEFAULT_REPRESENT"},
        {&H::canPartyDeck, {STRENGTHEN_MONSTER}, ""},
        {&H::canPartyDeck, {TRANSCEND_MONSTER}, "CannotUnit_TRANSCEND_MONSTER_PARTY"},
        {&H::canSell, {}, ""},
        {&H::canSell, {HERO_LEGEND}, "CannotUnit_HERO_LEGEND_UNIT_SELL"},
        {&H::canSell, {.breakouts = 1, .locked = true}, "CannotSellBreakOutUnit"},
        {&H::canSell, {.locked = true, .represents = true}, "IsLock_Restrction_UNIT_SELL"},
        {&H::canSell, {.skillRate = 1, .represents = true}, "IsLeader_Restrction_UNIT_SELL"},
        {&H::canSeal, {.skillRate = 1}, "IsEnhancedSkill_Restrction_SEAL_TARGET"},
        {&H::canSeal, {.stars = 5}, "CannotUnit_QualityLow_SEAL_TARGET"},
        {&H::canPowerUp, {SUMMON}, "CannotUnit_DEFAULT_EQUIP_POWERUP_TARGET"},
        {&H::canPowerUp, {}, "IsFullPowerUpUnit"},
        {&H::canMix, {}, "AlreadyQualityMax"},
        {&H::canMixRandom, {.stars = 5, .lv = 29}, "GuideMixCondition"},
        {&H::canTranscend, {.stars = 5}, "GuideTranscendCondition"},
        {&H::canSkillPowerup, {.advanced = true}, "GuideSkillPowerUpIsAdvanced"},
        {&H::canSkillPowerupCancel, {}, "GuideSkillPowerUpIsNotAdvanced"},
        {&H::canSkillPowerupCancel, {.stars = 5}, "GuideSkillPowerUpCancelCondition"},
        {&H::canSkillEnhance, {.purpose = HERO_LEGEND, .breakouts = 4}, "GuideSkillEnhanceCondition3"},
        {&H::canSkillEnhance, {.purpose = HERO_LEGEND, .breakouts = 5}, ""},
    };
    for (const auto& [check, look, key] : cases) {
        const auto hero = MakeHero(1, look);
        ExpectVerdict([&](bool tell) { return (*hero.*check)(tell); }, key);
    }
}

TEST_F(UnitPurposeRulesTest, TellsTheFirstReasonAgainstAMaterial) {
    using H = QFUnitInstance;
    const struct {
        bool (H::*check)(const H&, bool) const;
        Look target, material;
        std::string key;
    } cases[] = {
        {&H::canPowerUpWith, {.powerup = 0}, {STRENGTHEN_MONSTER}, ""},
        {&H::canPowerUpWith, {}, {}, "IsFullPowerUpUnit"},
        {&H::canPowerUpWith, {.stars = 3, .powerup = 0}, {.stars = 4}, "SelectHeroMoreThanLowerQuality"},
        {&H::canMixWith, {.stars = 5}, {.stars = 5}, ""},
        {&H::canMixWith, {.stars = 5, .lv = 1}, {EVOLUTION_MONSTER}, ""},
        {&H::canMixWith, {.stars = 5, .lv = 1}, {.stars = 5}, "CannotMixWithNormalHero"},
        {&H::canMixWith, {.stars = 5}, {.stars = 4, .lv = 1}, "SelectHeroEqualQuality"},
        {&H::canMixRandomWith, {.stars = 5}, {.stars = 5, .powerup = 4}, "GuideMixCondition"},
        {&H::canTranscendWith, {}, {TRANSCEND_MONSTER}, ""},
        {&H::canTranscendWith, {HERO_LEGEND}, {TRANSCEND_LEGEND_MONSTER}, ""},
        {&H::canTranscendWith, {HERO_GOD}, {TRANSCEND_MONSTER}, "GuideTranscendMaterialCondition_GodHero"},
        {&H::canTranscendWith, {}, {.isOtherKind = true}, "GuideTranscendMaterialCondition"},
        {&H::canTranscendWith, {.breakouts = 5}, {}, "GuideTranscendBlessCondition"},
        {&H::canTranscendWith, {.breakouts = 5}, {.bless = 1}, ""},
        {&H::canTranscendWith, {.breakouts = 5, .bless = 1}, {}, ""},
        {&H::canSkillPowerupWith, {}, {ADVANCED_MONSTER}, ""},
        {&H::canSkillPowerupWith, {}, {.breakouts = 1}, "CannotUseBreakOutUnitForMaterial"},
        {&H::canSkillPowerupCancelWith,
         {.advanced = true},
         {.stars = 5, .locked = true},
         "IsLock_Restrction_SKILL_POWERUP_CANCEL_MATERIAL"},
        {&H::canSkillEnhanceWith, {HERO_LEGEND}, {ENHANCE_MONSTER}, ""},
        {&H::canSkillEnhanceWith, {HERO_GOD}, {ENHANCE_MONSTER}, "CannotUnit_DEFAULT_SKILL_ENHANCE_TARGET"},
        {&H::canSkillEnhanceWith,
         {HERO_GOD},
         {.purpose = HERO_GOD, .isOtherKind = true},
         "GuideSkillEnhanceCondition4"},
    };
    for (const auto& [check, targetLook, materialLook, key] : cases) {
        const auto target = MakeHero(1, targetLook), material = MakeHero(2, materialLook);
        ExpectVerdict([&](bool tell) { return (*target.*check)(*material, tell); }, key);

        material->id = target->id;
        EXPECT_FALSE((*target.*check)(*material, false)) << "its own material: " << key;
    }
}

// Written down for all whom a player can own, each in the states that the rules ask for.
TEST_F(UnitPurposeRulesTest, TellsWhatEachKindOfHeroMayDoAndServeFor) {
    using H = QFUnitInstance;
    const std::pair<std::string_view, Unit::PurposeType> kinds[] = {{"normal", HERO_NORMAL},
                                                                    {"legend", HERO_LEGEND},
                                                                    {"god", HERO_GOD},
                                                                    {"transcend", TRANSCEND_MONSTER},
                                                                    {"advanced", ADVANCED_MONSTER},
                                                                    {"transcend-legend", TRANSCEND_LEGEND_MONSTER},
                                                                    {"strengthen", STRENGTHEN_MONSTER},
                                                                    {"enhance", ENHANCE_MONSTER},
                                                                    {"evolution", EVOLUTION_MONSTER}};
    const std::pair<std::string_view, Look> states[] = {{"grown", {}},
                                                        {"locked", {.locked = true}},
                                                        {"awakened", {.advanced = true}},
                                                        {"transcended", {.breakouts = 5}},
                                                        {"5*", {.stars = 5}},
                                                        {"5*locked", {.stars = 5, .locked = true}},
                                                        {"young", {.stars = 3, .lv = 1, .powerup = 0}}};
    const std::pair<std::string_view, std::function<bool(const H&, bool)>> deeds[] = {
        {"is kept", &H::canInven},
        {"is locked", &H::canLock},
        {"represents", &H::canRepresentUnit},
        {"joins a party", &H::canPartyDeck},
        {"explores", [](const H& hero, bool tell) { return hero.canExplore(/*iconBlind=*/false, tell); }},
        {"is sealed", &H::canSeal},
        {"is sold", &H::canSell},
        {"powers up", &H::canPowerUp},
        {"mixes", &H::canMix},
        {"mixes by chance", &H::canMixRandom},
        {"transcends", &H::canTranscend},
        {"awakens a skill", &H::canSkillPowerup},
        {"undoes that", &H::canSkillPowerupCancel}};
    const struct {
        std::string_view name;
        std::function<bool(const H&, const H&, bool)> check;
        Look target, material;
    } uses[] = {{"to power up", &H::canPowerUpWith, {.powerup = 0}, {}},
                {"to mix", &H::canMixWith, {.stars = 5}, {.stars = 5}},
                {"to mix by chance", &H::canMixRandomWith, {.stars = 5}, {.stars = 5}},
                {"to transcend", &H::canTranscendWith, {}, {}},
                {"to awaken a skill", &H::canSkillPowerupWith, {}, {}},
                {"to undo that", &H::canSkillPowerupCancelWith, {.advanced = true}, {}},
                {"to enhance a skill", &H::canSkillEnhanceWith, {}, {}}};

    std::map<std::string, std::string> lines;
    for (const auto& [kind, purpose] : kinds) {
        std::map<std::string, std::string> answers;  // And the states in which they are given.
        const auto ask = [&](std::string_view deed, std::string_view state, const auto& check) {
            GameUI::HideToastPopup();
            const std::string answer = check() ? "yes" : ToastText();
            answers[Format("{0}: {1}", deed, answer)].append(" ").append(state);
        };
        for (auto [state, look] : states) {
            look.purpose = purpose;
            const auto hero = MakeHero(1, look);
            for (const auto& [deed, check] : deeds) ask(deed, state, [&] { return check(*hero, true); });
        }
        for (auto [use, check, targetLook, materialLook] : uses) {
            materialLook.purpose = purpose;
            for (const auto& [targetKind, targetPurpose] : std::span(kinds).first(3)) {
                targetLook.purpose = targetPurpose;
                const auto target = MakeHero(1, targetLook), material = MakeHero(2, materialLook);
                ask(use, targetKind, [&] { return check(*target, *material, true); });
                material->isLock = true;
                ask(use, "locked", [&] { return check(*target, *material, true); });
            }
        }
        for (const auto& [answer, when] : answers) lines[answer + " |" + when + " |"].append(" ").append(kind);
    }
    std::string text;
    for (const auto& [answer, who] : lines) text += answer + who + "\n";
    ExpectAsWritten(text);
}

TEST_F(UnitPurposeRulesTest, EveryRefusalOfAPurposeHasWords) {
    for (auto number = 0; number <= static_cast<int>(UnitAction::SEAL_TARGET); ++number) {
        const auto action = static_cast<UnitAction>(number);
        if (action == UnitAction::EQUIP_ITEM || action == UnitAction::COLLECTION) continue;  // These are silent.
        for (int purpose = 0; purpose <= static_cast<int>(EVOLUTION_MONSTER); ++purpose) {
            if (UnitPurposeTable::Accepts(action, static_cast<Unit::PurposeType>(purpose))) continue;
            const std::string key = UnitPurposeTable::RefusalKey(action, static_cast<Unit::PurposeType>(purpose));
            EXPECT_NE(LocalizedText::Get(key), key);
        }
    }
}

TEST_F(UnitPurposeRulesTest, ThePriceGrowsWithTheHeroAndNeverOverflows) {
    const auto ask = [](int32_t a, int32_t b, int32_t c, int32_t d) {
        auto& general = *Game::RSC().general;
        general.selling_price_unit_a = a, general.selling_price_unit_b = b;
        general.selling_price_unit_c = c, general.selling_price_unit_d = d;
    };
    ask(150, 1000, 110, 105);
    EXPECT_EQ(MakeHero(1, {.stars = 1, .lv = 1, .powerup = 0})->sellPrice(), 10);
    EXPECT_EQ(MakeHero(1, {.stars = 3, .lv = 10, .powerup = 2})->sellPrice(), 39);
    ask(10000, 200, 110, 110);
    EXPECT_EQ(MakeHero(1, {})->sellPrice(), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(MakeHero(1, {.purpose = STRENGTHEN_MONSTER, .stars = 1, .lv = 1, .powerup = 0})->sellPrice(), 500);
}

}  // namespace
}  // namespace gh
