#include "ui/widgets/TouchBox.h"

#include <set>

#include "WidgetTest.h"
#include "ui/widgets/PrizeBox.h"

namespace gh {
namespace {

Routine Present(TouchBox* box, std::string* told) {
    co_await box->Opened(2);
    *told = "open";
    co_await box->Touched();
    *told = "over";
}

TEST_F(WidgetTest, ATreasureBoxOpensAtTheFirstTouchThatFindsItWaiting) {
    auto& box = Show("Frame .touch-box").Get<TouchBox>("");
    std::string told;
    box.StartRoutine(Present(&box, &told));
    const auto touch = [&told] {
        Finger::TapAt({10, 10});
        RunFor(0.6);
        return told;
    };
    EXPECT_EQ(touch(), "");
    RunFor(0.5);
    EXPECT_TRUE(box.Get("Box/Icon_Box2").ActiveInHierarchy());
    EXPECT_FALSE(box.Get("Box/Icon_Box1").ActiveInHierarchy());
    EXPECT_EQ(touch(), "open");
    EXPECT_FALSE(box.Get("Box").ActiveInHierarchy());
    EXPECT_EQ(touch(), "open");
    RunFor(0.5);
    EXPECT_EQ(touch(), "over");
}

TEST_F(WidgetTest, ATreasureBoxTellsAllThatWasInIt) {
    constexpr int kGoods = 23;
    auto& box = Show("Prizes .prize-box").Get<PrizeBox>("");
    std::vector<QFGoodsTypeInstance> goods;
    for (int amount = 1; amount <= kGoods; ++amount) goods.emplace_back(QFGoodsType::Type::GOLD, amount);
    box.StartRoutine(box.Reveal(goods));
    std::set<std::string> told;
    for (int step = 0; step < 2 * kGoods; ++step) {
        RunFor(0.2);
        for (const std::string& text : ScreenTexts()) told.insert(text);
    }
    EXPECT_EQ(std::ssize(told), kGoods);
}

}  // namespace
}  // namespace gh
