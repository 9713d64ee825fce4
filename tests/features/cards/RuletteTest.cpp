/*
 * Spins a wheel of rows and checks where it rests, how long that takes, which sounds it makes and
 * when a skip is accepted. Start gives the wheel its rows and a callback, TimeToRest runs the game
 * until that callback has set hasRested_, and MiddleRow then reads the result.
 */
#include "features/cards/Rulette.h"

#include "../../ui/widgets/WidgetTest.h"
#include "engine/base/Time.h"

namespace gh {
namespace {

struct NumberRow : ScreenComponent<> {
    void Show(const RuletteItemData& entry) { SetText("Text", std::to_string(entry.id)); }
};

class RuletteTest : public WidgetTest {
protected:
    RuletteTest() {
        wheel_ = Show("Wheel  records 300x692\n  Row sprite 290x132\n    Text text").GetOrAddComponent<Rulette>();
    }

    void Start(float seconds) {
        // The reward 7 is not in the pool, so a 7 in the middle can only be the reward.
        const RuletteItemData pool[] = {{1}, {2}, {3}};
        wheel_->SetItemData<NumberRow>(pool, {7}, seconds, "Prefabs/UIEffect/rulettecard_1");
        wheel_->StartRoutine(wheel_->StartRullet([this] { hasRested_ = true; }));
    }
    // Seconds until it rests.
    double TimeToRest() {
        // Counts from this call and not from Start, so time run before it is left out.
        const double start = Time::ExactGameTime();
        EXPECT_TRUE(RunUntil([this] { return hasRested_; }, 20));
        return Time::ExactGameTime() - start;
    }
    static std::string MiddleRow() { return ScreenTexts().at(2); }

    Ref<Rulette> wheel_;
    bool hasRested_ = false;
};

TEST_F(RuletteTest, ComesToRestOnTheReward) {
    Start(6);
    EXPECT_NEAR(TimeToRest(), 7.4, 0.5);
    EXPECT_EQ(MiddleRow(), "7");
    EXPECT_THAT(TakeSounds(), testing::ElementsAre("roulette_loop", "roulette_slow", "roulette_stop"));
}

TEST_F(RuletteTest, ATouchBringsTheRewardCloserOnceItRuns) {
    Start(8.5f);
    EXPECT_FALSE(wheel_->Skip(10)) << "too early";
    RunFor(0.5);
    EXPECT_TRUE(wheel_->Skip(10));
    RunFor(0.5);
    EXPECT_FALSE(wheel_->Skip(10)) << "it slows down";
    // Only 1 second has passed since Start(8.5f), so without the skip far more than 4 would
    // remain.
    EXPECT_LT(TimeToRest(), 4);
    EXPECT_EQ(MiddleRow(), "7");
}

}  // namespace
}  // namespace gh
