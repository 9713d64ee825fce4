#include "ui/widgets/QFAnimationController.h"

#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/assets/Resources.h"
#include "engine/base/Time.h"
#include "support/EngineTest.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

class QFAnimationControllerTest : public EngineTest {
protected:
    static QFAnimationController& Controller(const std::string& words) {
        for (const char* name : {"A", "B"}) Resources::Provide(name, AnimationClip::Create(name, 0.5f));
        return Make("Chest QFAnimationController clips=A,B " + words).Get<QFAnimationController>("");
    }
    static char Playing(const Component& controller) {
        const auto* player = controller.GetComponent<Animation>();
        return !player ? '-' : player->IsPlaying("A") ? 'A' : player->IsPlaying("B") ? 'B' : '?';
    }
};

TEST_F(QFAnimationControllerTest, PlaysTheClipsOfAFlowInTurn) {
    const struct {
        std::string flow, played;  // At every half second.
        bool ends;
    } cases[] = {
        {"0-1", "AB--", true},     {"1-x-7-1-0", "BBA-", true}, {"0-1-l", "ABBB", false},
        {"L-0-L-1", "AB--", true}, {"9-L", "----", true},       {"none", "----", false},
    };
    for (const auto& c : cases) {
        QFAnimationController& controller = Controller("useCrossFade flowList=Flow:" + c.flow);
        bool ended = false;
        controller.Play("Flow", [&] { ended = true; });
        std::string played;
        for (int i = 0; i < 4; ++i) {
            RunFor(i == 0 ? 0.25 : 0.5);
            played += Playing(controller);
        }
        EXPECT_EQ(played, c.played) << c.flow;
        EXPECT_EQ(ended, c.ends) << c.flow;
    }
}

TEST_F(QFAnimationControllerTest, ANewFlowDropsTheCallbackOfTheOld) {
    QFAnimationController& controller = Controller("flowList=First:0,Second:1");
    std::string ran;
    controller.Play(0, [&] { ran += "first"; });
    controller.Play(1, [&] { ran += "second"; });
    controller.Play(5, [&] { ran += "unknown"; });
    RunFor(1);
    EXPECT_EQ(ran, "second");
}

TEST_F(QFAnimationControllerTest, RunsInRealTimeAndLeavesNothingBehind) {
    Time::SetTimeScale(0);
    QFAnimationController& controller = Controller(
        "flowList=Flow:0 playOnStart isTimeIndependentAnimation isTimeIndependentParticle isContainsAlphaBlend "
        "particles 1");
    Step();
    EXPECT_TRUE(controller.GetComponent<AniEvent>());
    EXPECT_TRUE(controller.GetComponent<ParticleSystem>()->ignoreTimeScale);
    RunFor(0.6);
    EXPECT_FALSE(controller.IsPlaying());
    EXPECT_FALSE(controller.GetComponent<AniEvent>());
    EXPECT_FALSE(controller.GetComponent<ParticleSystem>()->ignoreTimeScale);
}

}  // namespace
}  // namespace gh
