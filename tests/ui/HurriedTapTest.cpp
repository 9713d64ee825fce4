#include "engine/controls/Control.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/secret/screens/SecretDungeonRetryConfirmPopupState.h"
#include "features/shop/screens/ShopPopupState.h"
#include "play/Walk.h"
#include "standin/rules/Friends.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// Where the last touch brings up a button that spends, at the same place.
constexpr std::string_view kWays[] = {
    "Shop; Pets; x300; Buy",
    "Shop; Jewels; x200; Buy",
    "Shop; Packages; drag 100,528 to 100,400; /Rows/7/Buy_Button",
    "Card Maker; Small card table; /ScrollList/Rows/0/Slot; Power up",
    "Adventure; Secret Dungeons; Next; Next; OK; Form your party",
    "Adventure; Bramble Vale; Bramblejaw's Den",
};

class HurriedTapTest : public SeasonedTest {
protected:
    auto Purse() {
        std::remove_cvref_t<decltype(StandIn::Player::purse)> purse;
        server.WithPlayer([&](const StandIn::Player& player) { purse = player.purse; });
        return purse;
    }
};

TEST_F(HurriedTapTest, SpendOnlyWhatTheFirstAskedFor) {
    EnterVillage();
    for (const std::string_view way : kWays) {
        SCOPED_TRACE(way);
        std::vector<std::string> touches = Strings::Split(way, ';');
        const std::string last = std::move(touches.back());
        touches.pop_back();
        for (const std::string& touch : touches) Walk::Take(touch);
        const auto place = TextView::FindPoint(Strings::Trim(last));
        ASSERT_TRUE(place) << ScreenText();
        Finger::TapAt(*place);
        RunFor(0.1);
        const auto purse = Purse();
        for (int tap = 0; tap < 3; ++tap) Finger::TapAt(*place), RunFor(0.2);
        RunFor(2);
        EXPECT_EQ(Purse(), purse);
        Game::ClearSubGameState(true);
    }
}

// The first one beside the popup closes it.
TEST_F(HurriedTapTest, RefusesNobodyWhoStoodBehindAPopup) {
    const auto requests = [this] {
        size_t count = 0;
        server.WithPlayer([&](StandIn::Player& player) {
            const auto& friends = player.Of<StandIn::Friends>();
            count = friends.received.size() + friends.sent.size();
        });
        return count;
    };
    EnterVillage();
    for (const auto& [tab, button] : {std::pair("Requests", "Refuse all"), {"Sent requests", "Take back all"}}) {
        Walk::Take("Friends");
        Walk::Take(tab);
        const auto place = TextView::FindPoint(button);
        ASSERT_TRUE(place) << ScreenText();
        const size_t before = requests();
        Finger::Tap(TextView::FindControl("People/Rows/0/UnitIcon")->Object());
        RunRequests();
        RunFor(2);
        for (int tap = 0; tap < 2; ++tap) Finger::TapAt(*place), RunFor(0.1);
        RunRequests();
        EXPECT_EQ(requests(), before) << button;
        Finger::TapAt(*place), RunFor(1), Finger::TapAt(*place);
        RunRequests();
        EXPECT_LT(requests(), before) << "a calm tap does it";
        Game::ClearSubGameState(true);
    }
}

TEST_F(HurriedTapTest, AnswersNoQuestionThatNobodyCouldRead) {
    bool isDone = false;
    const auto act = [&] { isDone = true; };
    const auto gear = EquipmentManager::GetEquipment(1001, kAnyOwner);
    const std::function<void()> questions[] = {
        [&] { GameUI::OpenMessageTwoButtonPopup("Notice", "For 2,500 crystals?", "No", "OK", act); },
        [&] { Game::Push<ShopPopupState>({.text = "A bell", .buyLabel = "OK", .price = 50, .buy = act}); },
        [&] { SecretDungeonRetryConfirmPopupState::Open({}, 1, act, {}); },
        [&] { Game::Push<UnitDestroyPopupState>({.items = {UnitManager::GetUnit(112, kUserId)}, .onCallBack = act}); },
        [&] { Game::Push<EquipmentDestroyPopupState>({.item = gear, .onYes = act}); },
    };
    for (const auto& ask : questions) {
        ask();
        const auto yes = TextView::FindPoint("OK");
        ASSERT_TRUE(yes) << ScreenText();
        Game::PopSubGameState();
        Finger::TapAt(*yes);
        ask();
        Finger::TapAt(*yes);
        EXPECT_FALSE(isDone);
        RunFor(0.5);
        Finger::TapAt(*yes);
        EXPECT_TRUE(std::exchange(isDone, false));
    }
}

TEST_F(HurriedTapTest, IsOneThatGoesOnAtItsPlaceBeforeTheScreenWasSeen) {
    constexpr Vector2 kPlace{100, 100}, kElsewhere{200, 100};
    const auto isHurried = [=](double rest, Vector2 place, int taps = 1) {
        Finger::TapAt(kPlace);
        GameUI::OpenMessagePopup("Notice", "Here I am.");
        for (; taps > 0; --taps) RunFor(rest), Finger::TapAt(place);
        Game::PopSubGameState();
        return UIManager::Instance().IsHurriedTap();
    };
    EXPECT_FALSE(isHurried(0.2, kPlace, 6)) << "it was seen by now";
    EXPECT_FALSE(isHurried(0.1, kElsewhere));
    EXPECT_FALSE(isHurried(0.35, kPlace));
    EXPECT_TRUE(isHurried(0.1, kPlace));
    EXPECT_TRUE(isHurried(0.2, kPlace, 3));

    GameUI::OpenMessagePopup("Notice", "Here I am.");
    const Vector2 late = *TextView::FindPoint("OK");
    GameObject& button = TextView::FindControl("OK")->Object();
    button.SetActive(false);
    RunFor(2);
    Finger::TapAt(late);
    button.SetActive(true);
    Finger::TapAt(late);
    EXPECT_TRUE(UIManager::Instance().IsHurriedTap()) << "the button has come up by now";

    GameUI::OpenMessagePopup("Notice", "Here I am.");
    GameUI::OpenMessageTwoButtonPopup("Notice", "I lie over it.", "No", "Yes", {});
    RunFor(2);
    Finger::TapAt(kPlace);
    Game::PopSubGameState();
    Finger::TapAt(kPlace);
    EXPECT_TRUE(UIManager::Instance().IsHurriedTap()) << "it has come back";
}

}  // namespace
}  // namespace gh
