/*
 * Builds small effect trees from text and checks that the play and stop helpers reach the right
 * particles, clips, skeletons and sprites beneath a root. RunFor lets time pass, so the tests can
 * tell an effect that has ended from one that loops. Several cases concern what a helper must
 * leave alone or fall back to.
 */
#include "core/UtilEffect.h"

#include "battle/presentation/BattleEffectHandler.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/PackedSprite.h"
#include "support/EngineTest.h"

namespace gh::Util {
namespace {

using UtilEffectTest = EngineTest;

TEST_F(UtilEffectTest, ParticlesPlayOnceAndNeverWithoutADelay) {
    GameObject& effect = Make(R"(
Effect
  Sparks  particles 0.5 loop
  Smoke   particles 2 delay=0.3
)");
    auto &sparks = effect.Get<ParticleSystem>("Sparks"), &smoke = effect.Get<ParticleSystem>("Smoke");
    PlayTargetScopeEF(effect, false);
    EXPECT_EQ(sparks.startColor, Color::Red());
    // A delay of zero is raised to 0.01, while an existing one is kept.
    EXPECT_EQ(std::pair(sparks.startDelayMultiplier, smoke.startDelayMultiplier), std::pair(0.01f, 0.3f));
    // The duration is that of Sparks, not the longest in the tree.
    EXPECT_EQ(GetEffectDuration(&effect), 0.5f);
    // Sparks was built as a loop, so it has stopped by now only because playing turned the loop
    // off. Smoke, with its delay, runs until about 2.3.
    RunFor(1.5);
    EXPECT_FALSE(sparks.IsPlaying());
    EXPECT_TRUE(smoke.IsPlaying());
    StopTargetScopeEF(effect);
    EXPECT_FALSE(smoke.IsPlaying() || smoke.HasParticles());
}

TEST_F(UtilEffectTest, GroupHidesItsSpritesAtTheEndAndLeavesDrivenClipsAlone) {
    GameObject& effect = Make(R"(
Effect
  Flash   clip flash 0.5 loop default AniEvent
    Glow  sprite rendered=false
  Driven  clip burst 1 default
)");
    // The handler component is what makes the group play pass over this clip.
    effect.Get("Driven").AddComponent<BattleEffectHandler>();
    auto& flash = effect.Get<Animation>("Flash");
    PlayAll_OfChildrenEffectAndViewObject(effect);
    // Playing again must not add the end event a second time, hence the single event expected
    // below.
    PlayAll_OfChildrenEffectAndViewObject(effect);
    EXPECT_EQ(flash.DefaultState()->Clip().Events().size(), 1u);
    EXPECT_TRUE(effect.Get<Sprite>("Flash/Glow").IsShown());
    EXPECT_FALSE(effect.Get<Animation>("Driven").IsPlaying());
    RunFor(1);
    EXPECT_FALSE(flash.IsPlaying() || effect.Get<Sprite>("Flash/Glow").IsShown());

    PlayAll_OfChildrenEffect_ForLoopType(effect);
    // A second is twice the clip's length, so only a loop is still playing.
    RunFor(1);
    EXPECT_TRUE(flash.IsPlaying());
    StopAll_OfChildrenEffect(effect);
    EXPECT_FALSE(flash.IsPlaying());
}

TEST_F(UtilEffectTest, BuffIconReachesInactiveSprites) {
    // Arrow is an inactive object; both helpers must still find its sprite.
    GameObject& icon = Make("Icon clip appear 1 default clip vanish 1\n  Arrow off sprite");
    StopBuffIcon(icon);
    EXPECT_FALSE(icon.Get<Sprite>("Arrow").rendererEnabled);
    PlayBuffIconOff(icon, "vanish");
    EXPECT_TRUE(icon.Get<Sprite>("Arrow").rendererEnabled);
    EXPECT_TRUE(icon.GetComponent<Animation>()->IsPlaying("vanish"));
}

TEST_F(UtilEffectTest, ProjectileChoosesTheVariantOfItsElement) {
    GameObject& bolt = Make(R"(
Bolt                 clip fly1 1 default clip fly3 1
  spr_manager_spine
    Numbered         skeleton arrow1 1 skeleton arrow3 1
    Plain            skeleton arrow 1
)");
    auto& clips = *bolt.GetComponent<Animation>();
    const auto track = [&](std::string name) {
        return bolt.Get<SkeletonAnimation>("spr_manager_spine/" + name).Current(0);
    };
    // Index 2 selects variant 3 when the flag is true. Numbered therefore plays arrow3, and Plain,
    // which has no numbered animation, falls back to arrow; the root's clips stay still.
    PlayAll_OfChildrenEffect_ForBoltType(bolt, true, 2);
    EXPECT_EQ(track("Numbered")->Name() + track("Plain")->Name(), "arrow3arrow");
    EXPECT_FALSE(clips.IsPlaying());

    // With the flag false the index is ignored: variant 1 is used, and the root's clip plays along
    // with the skeletons.
    PlayAll_OfChildrenEffect_ForBoltType(bolt, false, 2);
    EXPECT_EQ(track("Numbered")->Name(), "arrow1");
    EXPECT_TRUE(clips.IsPlaying("fly1"));
    StopAll_OfChildrenEffect_ForBoltType(bolt);
    EXPECT_EQ(track("Plain"), nullptr);

    // Without the spine node the root's own clips take over, still by variant number.
    bolt.Get("spr_manager_spine").DestroyImmediate();
    PlayAll_OfChildrenEffect_ForBoltType(bolt, true, 2);
    EXPECT_TRUE(clips.IsPlaying("fly3"));
}

TEST_F(UtilEffectTest, SpriteFramesRunUntilStopped) {
    GameObject& gauge = Make("Gauge packed\n  Flame packed frames=a,b");
    // The call on the root reaches the packed sprite below it.
    PlaySpriteBaseAnimation(gauge);
    RunFor(1);
    EXPECT_TRUE(gauge.Get<PackedSprite>("Flame").IsAnimating());
    StopSpriteBaseAnimation(gauge);
    EXPECT_FALSE(gauge.Get<PackedSprite>("Flame").IsAnimating());
}

}  // namespace
}  // namespace gh::Util
