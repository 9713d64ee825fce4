/*
 * Counts the frames for which a particle effect reports that it is playing, and checks how orders
 * given to a parent effect reach its children. Playing and having particles are separate states: a
 * stopped effect may still show what it has already emitted.
 */
#include "engine/animation/ParticleSystem.h"

#include "support/EngineTest.h"

namespace gh {
namespace {

using ParticleSystemTest = EngineTest;

TEST_F(ParticleSystemTest, PlaysForItsDelayAndDuration) {
    // At 60 frames a second, 0.25 s of delay and 0.5 s of duration make 45 frames, and double
    // speed halves 30 to 15. A loop has no end, so its 99 is the cap of the counting loop.
    const std::pair<std::string, int> cases[] = {
        {"0.5", 0},
        {"0.5 auto", 30},
        {"0.5 auto delay=0.25", 45},
        {"0.5 auto simulationSpeed=2", 15},
        {"0.5 auto loop", 99},
    };
    for (const auto& [words, expected] : cases) {
        const auto& effect = *Make("Effect particles " + words).GetComponent<ParticleSystem>();
        int frames = 0;
        for (; frames < 99 && effect.IsPlaying(); ++frames) Step();
        EXPECT_EQ(frames, expected) << words;
    }
}

TEST_F(ParticleSystemTest, OrdersReachTheChildrenUnlessToldNotTo) {
    GameObject& effect = Make("Effect particles 1\n  Smoke particles 1");
    auto &top = *effect.GetComponent<ParticleSystem>(), &smoke = effect.Get<ParticleSystem>("Smoke");
    top.Play();
    Step();
    top.Stop(WithChildren::No);
    EXPECT_TRUE(smoke.IsPlaying());
    EXPECT_FALSE(top.IsPlaying());
    EXPECT_TRUE(top.HasParticles());

    // Clear reaches Smoke as well, since it is not told otherwise. Neither effect is auto, so
    // switching the object off and on does not start them again.
    top.Clear();
    EXPECT_FALSE(top.HasParticles() || smoke.HasParticles());
    effect.SetActive(false);
    effect.SetActive(true);
    EXPECT_FALSE(smoke.IsPlaying());
}

}  // namespace
}  // namespace gh
