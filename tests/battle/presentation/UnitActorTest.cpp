/*
 * Checks the model a unit is drawn with, partly against the sample tables and partly against fixed
 * expectations. The fixture builds a model from an image id and a setting; the tests then look at
 * the actor's size, collider and auras, or drive its animation through the object that GetCA
 * returns. States move on as clips run out, so the test of that lets game time pass between
 * setting a state and reading its successor.
 */
#include "battle/presentation/UnitActor.h"

#include <set>

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/BuffConditionEffects.h"
#include "battle/presentation/HeroMetaInfo.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "data/schema/BuffRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/SkillRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/scene/Template.h"
#include "engine/view/BoxCollider.h"
#include "support/GameTest.h"

namespace gh {
namespace {

class UnitActorTest : public GameTest {
protected:
    using enum CHAR_ANI_STATE;
    static constexpr int32_t kSkeletal = 10003, kMovedByClips = 20102;

    static UnitActor& Model(int32_t imgId, ActorSetting setting = ActorSetting::BATTLE_HERO) {
        return *QFUnitInstance::CreateUnitActor_For_GUI_Costume(imgId, setting, true, true);
    }

    // An id of 0 stands for no effect and passes. Otherwise the id is the asset's name in the
    // folder's bundle: folder "A" and id 12 look for "12" in "Prefabs/BattleEF/A/".
    static bool HasEffect(std::string_view folder, int32_t id) {
        const std::string bundle = Format("Prefabs/BattleEF/{0}/", folder);
        return id == 0 || ContentsManager::LoadExcepted<Template>(bundle, std::to_string(id));
    }
};

TEST_F(UnitActorTest, EverySampleUnitHasAModelOfItsOwnThatCanPlayEverySkill) {
    // A set, because units and costumes may share an image: building one image twice would fail
    // the uniqueness check below. The two ids given here are tried whether or not a row uses them.
    std::set<int32_t> images = {0, 999998};
    for (const auto& [id, unit] : Game::RSC().unit->dic) images.insert(unit.img_id);
    for (const auto& [id, costume] : Game::RSC().costume_info->dic) images.insert(costume.img_id);

    std::set<std::string> looks;
    for (const int32_t image : images) {
        UnitActor& actor = Model(image);
        // insert reports false for a picture seen before, so two images that end up with the same
        // look fail here.
        EXPECT_TRUE(looks.insert(actor.Object().GetComponentInChildren<SkeletonAnimation>()->picture).second) << image;
        // Nothing is expected explicitly: the lookup throws Error for a clip name that leads to no
        // state, which fails the test.
        for (const auto& [id, effect] : Game::RSC().skill_effect->dic)
            actor.GetCA()->SetAniState(actor.GetCA()->GetAniState_WithMatchingAsClipName(*effect.animation));
    }
}

TEST_F(UnitActorTest, EverySampleSkillAndBuffHasItsEffects) {
    for (const auto& [id, row] : Game::RSC().skill_effect->dic) {
        EXPECT_TRUE(HasEffect("A", row.attack_effect_id) && HasEffect("B", row.bolt_effect_id) &&
                    HasEffect("M", row.main_effect_id) && HasEffect("T", row.target_effect_id))
            << id;
    }
    for (const auto& [id, buff] : Game::RSC().buff->dic) {
        // A buff row doesn't hold its effect; the id comes from the row of its pattern.
        const int32_t effect = Game::RSC().pattern->dic.At(buff.pattern_rsc_id).pattern_effect_id;
        EXPECT_TRUE(HasEffect("Buff", effect)) << id;
        // A buff with a condition needs the same id in a second folder; one without passes at
        // once.
        EXPECT_TRUE(!BuffConditionEffects::HaveBuffCondition(buff) || HasEffect("Condition", effect)) << id;
    }
}

TEST_F(UnitActorTest, EachUseHasItsSizeClipsAndCollider) {
    using enum ActorSetting;
    // The size is the scale in x and y, while z stays 1. UI and UI_SIMPLE differ just in their
    // clips, 26 against 1; the enemy and the preview hero differ in the tag and in whether the
    // collider is enabled.
    const struct {
        ActorSetting setting;
        float size;
        int clips;
        const char* tag;
        bool touchable;
        float boxHeight;
    } cases[] = {
        {UI, 2, 26, "", true, 160},
        {UI_SIMPLE, 2, 1, "", true, 160},
        {COSTUME_UI_PACKAGE, 1.3f, 1, "", true, 160},
        {MAP, 1.2f, 7, "tag_WorkingActor", true, 160},
        {BATTLE_ENEMY, 0.72f, 26, "tag_BattleUnit", true, 120},
        {PREVIEW_HERO, 0.72f, 26, "", false, 120},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.setting));
        UnitActor& actor = Model(kSkeletal, c.setting);
        EXPECT_EQ(actor.Object().localScale, (Vector3{c.size, c.size, 1}));
        EXPECT_EQ(actor.GetCA()->GetAnimation()->ClipCount(), c.clips);
        EXPECT_EQ(actor.GetCollider()->Object().tag, c.tag);
        EXPECT_EQ(actor.GetCollider()->Enabled(), c.touchable);
        EXPECT_EQ(actor.Height(), c.boxHeight);
        EXPECT_EQ(actor.FsUI != nullptr, c.setting == MAP);
    }
    // An actor whose object has nothing but a core with its driver must refuse the setting with an
    // Error.
    EXPECT_THROW(Make("Model\n  core ZORCharAnimation").AddComponent<UnitActor>().MakeSettingType(UI), Error);
}

TEST_F(UnitActorTest, AStateLeadsOnWhenItsClipHasEnded) {
    // What follows depends on the state that ended and on the stun: an attack leads to idle, a
    // skill under stun to the stun, the final damage to death. Cheering stays as it is.
    const struct {
        CHAR_ANI_STATE state;
        bool stunned;
        CHAR_ANI_STATE next;
    } cases[] = {
        {CHAR_ANI_B_ATTACK, false, CHAR_ANI_IDLE},           {CHAR_ANI_B_SKILL5, true, CHAR_ANI_B_STUN},
        {CHAR_ANI_B_CONTINUE_DAMAGE, true, CHAR_ANI_B_STUN}, {CHAR_ANI_B_SUMMON, false, CHAR_ANI_IDLE},
        {CHAR_ANI_B_FINAL_DAMAGE, false, CHAR_ANI_B_DIE},    {CHAR_ANI_CHEER, false, CHAR_ANI_CHEER},
    };
    for (const int32_t image : {kSkeletal, kMovedByClips}) {
        for (const auto& c : cases) {
            SCOPED_TRACE(Format("{0}, state {1}", image, c.state));
            ZORCharAnimation& driver = *Model(image).GetCA();
            // The stun comes first so that the state under test is the last one set.
            if (c.stunned) driver.SetStun();
            driver.SetAniState(c.state);
            // The two checks lie on either side of the clip's end: the state must still hold after
            // five steps and have moved on after the longer run. A sample clip that outlasts both
            // would break the test.
            Step(5);
            EXPECT_EQ(driver.AniState(), c.state);
            RunFor(2);
            EXPECT_EQ(driver.AniState(), c.next);
        }
    }
}

TEST_F(UnitActorTest, ASharedClipStandsForItsFirstState) {
    ZORCharAnimation& driver = *Model(kSkeletal).GetCA();
    EXPECT_EQ(driver.GetAniState_WithMatchingAsClipName("B_damage"), CHAR_ANI_B_DAMAGE);
    EXPECT_EQ(driver.GetAniState_WithMatchingAsClipName("idle"), CHAR_ANI_IDLE);
    EXPECT_THROW(driver.GetAniState_WithMatchingAsClipName("attack"), Error);

    // Unlike the lookup above, playing an unknown clip doesn't throw; it tells the player by a
    // toast.
    driver.PlayAnimationWithLoop("dance");
    EXPECT_EQ(ToastText(), "Cannot find dance animation!");
}

TEST_F(UnitActorTest, TheTintOfAHitLastsUntilTheNextStateThatIsNone) {
    UnitActor& actor = Model(kSkeletal);
    actor.GetCA()->SetAniState(CHAR_ANI_B_FINAL_CONTINUE_DAMAGE);
    // NONE must leave the red tint alone; the idle state after it brings back white.
    actor.GetCA()->SetAniState(CHAR_ANI_NONE);
    EXPECT_EQ(actor.GetSA()->color, Color::Red());
    actor.GetCA()->SetAniState(CHAR_ANI_IDLE);
    EXPECT_EQ(actor.GetSA()->color, Color::White());
}

TEST_F(UnitActorTest, OnlyShownAurasGrowAndOneWithoutItsPlaceIsLeftOut) {
    UnitActor& actor = Model(20001);
    UnitEffect& auras = actor.Get("core").AddComponent<UnitEffect>();
    // Three auras have an anchor, but this model has no place for the halo, so two particle
    // systems are expected: first the body's, then the weapon's.
    auras.Set(HeroMetaInfo(JSONObject::Parse(R"({"ef_spine_id": 1,
        "ef_body_id": 1, "ef_body_anchor": "model/core/body", "ef_bless_id": 3, "ef_bless_anchor": "model/core/halo",
        "ef_weapon_1_id": 2, "ef_weapon_1_anchor": "model/core/weapon"})")),
              "Prefabs/HeroGroup/20001/");
    const auto all = actor.Object().GetComponentsInChildren<ParticleSystem>(Inactive::Included);
    ASSERT_EQ(all.size(), 2u);
    // Sizes are noted before SetEffect, as the check below is for twice the prefab's own size.
    const float body = all[0]->startSizeMultiplier, weapon = all[1]->startSizeMultiplier;

    // Chosen before SetEffect, which then scales and plays the body's aura and leaves the hidden
    // weapon's as it was.
    auras.SetAuraShow(true, false, true);
    auras.SetEffect(Game::battleMapLayer, ActorFacing::F_RIGHT_T_LEFT, 2);
    EXPECT_TRUE(all[0]->IsPlaying());
    EXPECT_EQ(all[0]->Object().localPosition, (Vector3{0, -20, 0}));
    EXPECT_EQ(all[0]->startSizeMultiplier, 2 * body);
    EXPECT_FALSE(all[1]->IsPlaying());
    EXPECT_EQ(all[1]->startSizeMultiplier, weapon);
}

}  // namespace
}  // namespace gh
