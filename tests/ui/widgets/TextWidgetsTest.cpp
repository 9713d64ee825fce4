#include "WidgetTest.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/TextMesh.h"
#include "ui/widgets/AutoScrollText.h"
#include "ui/widgets/AutoScrollTextAntiSync.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/DynamicFont.h"
#include "ui/widgets/DynamicText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using TextWidgetsTest = WidgetTest;

constexpr std::string_view kLongLine = "The gates of the old keep are open";

TEST_F(TextWidgetsTest, ATickerScrollsInALoopAndStandsShortened) {
    auto& ticker = Show("Ticker AutoScrollText viewableSize=150x40").Get<AutoScrollText>("");
    ticker.Play();
    EXPECT_FALSE(ticker.isInitialized());

    ticker.SetText(kLongLine);
    ticker.Play();
    const auto& list = ticker.Get<ScrollList>("");
    RunFor(0.5);
    EXPECT_NEAR(list.ScrollPosition(), 0.5, 0.1);
    EXPECT_THAT(ScreenTexts(), ElementsAre(kLongLine));
    RunFor(0.6);
    EXPECT_LT(list.ScrollPosition(), -0.6);

    ticker.Stop();
    EXPECT_THAT(ScreenTexts(), ElementsAre("The gates ..."));
    ticker.Init();
    ticker.SetText("Open");
    ticker.Stop();
    EXPECT_THAT(ScreenTexts(), ElementsAre("Open"));
}

TEST_F(TextWidgetsTest, ASeamlessTickerEndsAPassWithItsCopyWhereItBegan) {
    auto& ticker = Show("Ticker AutoScrollTextAntiSync viewableSize=150x40").Get<AutoScrollTextAntiSync>("");
    ticker.SetText(kLongLine);
    auto& list = ticker.Get<ScrollList>("");
    const float start = list.Item(0)->Object().Position().x;
    list.SetScrollPosition(ticker.scrollCheckPosition());
    EXPECT_NEAR(list.Item(1)->Object().Position().x, start, 0.01);
    ticker.Stop();
    EXPECT_THAT(ScreenTexts(), ElementsAre(kLongLine));

    ticker.SetText("Open");
    ticker.Stop();
    EXPECT_THAT(ScreenTexts(), ElementsAre("Open"));
}

TEST_F(TextWidgetsTest, APriceIsOneIconAndItsAmountAroundTheOrigin) {
    auto& price = Show("Cost off use=Prefabs/Common/CurrencyText").Get<CurrencyText>("");
    const auto& amount = price.Get<SpriteText>("Text");
    price.SetCostRange(QFGoodsType::Type::CRYSTAL, 100, 300, 80);
    EXPECT_EQ(amount.Text(), "x100 ~ x300");

    price.SetCost(QFGoodsType::Type::GOLD, 1234567, 30);
    price.Object().SetActive(true);
    Step();
    EXPECT_EQ(amount.Text(), "x1,234,567");
    EXPECT_EQ(price.Get("Icons").ChildCount(), 1);
    const Color tooMuch = amount.color;
    price.SetCost(QFGoodsType::Type::GOLD, 0, 30);
    EXPECT_NE(amount.color, tooMuch);
    price.SetCost(QFGoodsType::Type::GOLD, 1234567, 30);
    const float left = price.Get("Icons").localPosition.x - 27 / 2.f;
    EXPECT_NEAR(amount.Object().localPosition.x, left + 27 + 10, 1e-3);
    EXPECT_NEAR(amount.Object().localPosition.x + amount.TotalWidth(), -left, 1e-3);
}

TEST_F(TextWidgetsTest, APricesIconKeepsClearOfItsAmount) {
    auto& price = Show("Cost use=Prefabs/Common/CurrencyText").Get<CurrencyText>("");
    for (const float fontSize : {20.f, 30.f, 36.f, 40.f, 71.f}) {
        price.SetCost(QFGoodsType::Type::GOLD, 5, fontSize);
        const GameObject& icons = price.Get("Icons");
        const float right = icons.localPosition.x + icons.GetComponentInChildren<Sprite>()->width / 2;
        EXPECT_LT(right + 3, price.Get("Text").localPosition.x) << fontSize;
    }
}

TEST_F(TextWidgetsTest, LabelsGetTheSizeOfTheLanguage) {
    const std::pair<std::string, float> cases[] = {
        {"", 43}, {"fontSizeInfo=KOR:30,RUS:31", 43}, {"fontSizeInfo=ENG:30,KOR:31,ENG:32", 32}};
    for (const auto& [words, size] : cases) {
        const auto& label = Show("Label text UITextFontSizeLocalize effectFontList=. " + words).Get<SpriteText>("");
        Step();
        EXPECT_EQ(label.characterSize, size) << words;
    }
}

TEST_F(TextWidgetsTest, PlainTextsBringTheirOwnTextMesh) {
    Show("Downloaded at=0,100 DynamicFont").Get<DynamicFont>("").DynamicText("one");
    auto& shared = Show("Shared DynamicText").Get<DynamicText>("");
    shared.SetDynamicText("two", 0.5f);
    EXPECT_THAT(ScreenTexts(), ElementsAre("one", "two"));
    EXPECT_EQ(shared.Get<TextMesh>("").fontSize, 40);
}

}  // namespace
}  // namespace gh
