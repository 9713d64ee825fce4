/*
 * Measures the single costliest frame, not the total time, of opening a well-filled screen or
 * tapping through its filters. A table names the screens, and two benchmarks are registered for
 * each entry. Both build a Collector, which prepares the player and enters the village; its
 * FrameWatch then runs an action, steps frames and returns the longest stretch in seconds. That
 * number is reported as the iteration's manual time, so closing and preparing don't count.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "app/startup/GameTexts.h"
#include "engine/controls/Control.h"
#include "engine/input/Finger.h"
#include "engine/scene/Frame.h"
#include "engine/words/TextView.h"
#include "features/items/SlotExpandType.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/screens/PostPopupState.h"
#include "lobby/FollowUps.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "support/FullBags.h"
#include "support/PlayerTest.h"
#include "support/Times.h"
#include "ui/PopupState.h"

// The fullest screens of a player with 300 heroes, 400 pieces of equipment, 200 jewels and 100 letters. Each opens, and
// follows a tap that filters or sorts, without a frame of more than 16 ms.
namespace gh {
namespace {

using Shop = ShopUIPopupState;

constexpr int kFramesUntilRest = 30;

// A frame with all that the main thread has done since the one before. The servers have threads of their own.
class FrameWatch {
public:
    FrameWatch() {
        // The hook holds this object's address, so a FrameWatch must not be moved or copied.
        // Collector therefore builds it in place with emplace.
        AddFrameHook(FramePhase::Begin, [this] { Note(); });
    }

    // The first Begin closes the stretch that holds act itself, and each later one closes the
    // frame before it. The last of the 30 frames has no Begin after it, so Note is called once
    // more by hand.
    double CostliestOf(const std::function<void()>& act) {
        last_ = Now();
        costliest_ = 0;
        act();
        for (int frame = 0; frame < kFramesUntilRest; ++frame) StepFrame();
        Note();
        return costliest_;
    }

private:
    static double Now() {
        timespec time{};
        // This clock advances only while the calling thread runs, so sleeping and waiting add
        // nothing.
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
    }
    void Note() {
        const double now = Now();
        costliest_ = std::max(costliest_, now - last_);
        last_ = now;
    }

    double last_ = 0, costliest_ = 0;
};

// In the village, whose pool keeps what was open before.
class Collector : public SeasonedTest {
public:
    Collector() {
        ChangePlayer(FillTheBags);
        LoadGameTexts(LocalizedText::GetLanguageCode());
        PostPopupState::InitMsgDic("ENG");
        UserDataManager::CommonData().IsJewelBatchPowerUpTutorial.Set(true);  // No guide covers the jewels.
        Enter(Game::PLAY_STATE);
        // The watch comes last, once the village is entered.
        watch.emplace();
    }

    // Closes what is open, then lets half a second pass so that the next measurement starts from
    // rest.
    static void CloseAll() {
        Game::ClearSubGameState();
        RunRequests();
        RunFor(0.5);
    }
    double CostliestFrameOfTap(std::string_view name) {
        const Control* control = TextView::FindControl(name);
        if (!control) throw UnreachableError(std::string(name) + " is not on\n" + ScreenText());
        // The control and its point are looked up before the watch starts, so only the tap and the
        // frames after it are measured.
        const Vector2 point = Finger::Look(control->Object()).point.value();
        return watch->CostliestOf([&] { Finger::TapAt(point); });
    }
    using SeasonedTest::RunRequests;

    std::optional<FrameWatch> watch;

private:
    void TestBody() override {}
};

struct Bag {
    const char* name;
    void (*open)();
    // The taps run in this order, each on what the one before left: in "gear" the filter is opened
    // before Health is chosen and applied.
    std::vector<std::string_view> taps;  // That filter or sort.
};

const Bag kBags[] = {
    {"gear",
     [] { FollowUps::OpenHeroHall(SlotExpandType::EquipmentSlot); },
     {"03EquipFilter/Filter_Off/BT_Filter_Off", "Health", "Popup/Button_Apply", "Filter_On/BT_Filter_Quit"}},
    {"storehouse", GameUI::OpenStoreHouseButton, {"Tap_02Fragment", "Tap_03MagicCube", "Tap_04Advance"}},
    {"shop",
     [] { Shop::OpenPopup(Shop::TOP_MENU_TAP_STATE::GACHA, Shop::TOP_MENU_SUBTAP_STATE::HERO); },
     {"Equipment", "Currencies", "Supplies", "Packages"}},
    {"jewels", JewelBatchPowerUpPopupState::OnOpen, {"02Level/List/3", "03Choice/List/CIRCLE"}},
    {"mailbox", [] { PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::ETC); }, {"Button_Arrange"}},
};

void FullBagOpening(benchmark::State& state, const Bag& bag) {
    Collector player;
    for (auto _ : state) {
        state.SetIterationTime(player.watch->CostliestOf(bag.open));
        player.CloseAll();
    }
}

void FullBagChoosing(benchmark::State& state, const Bag& bag) {
    Collector player;
    for (auto _ : state) {
        bag.open();
        // The screen is opened and closed once unmeasured, then opened again, so the taps act on a
        // screen that has been shown before.
        player.CloseAll();
        bag.open();
        player.RunRequests();
        double costliest = 0;
        // The result is the worst frame over the whole series: taps of 4, 11 and 6 ms give 11 ms.
        for (const std::string_view tap : bag.taps) costliest = std::max(costliest, player.CostliestFrameOfTap(tap));
        state.SetIterationTime(costliest);
        player.CloseAll();
    }
}

// Runs as a global is initialised, before main. It must stay below kBags, since globals in one
// file are initialised in order of definition. The names come out as "FullBagOpening/gear" or
// "FullBagChoosing/gear".
const bool registered = [] {
    for (const Bag& bag : kBags) {
        const auto add = [&](std::string_view what, auto measure) {
            return benchmark::RegisterBenchmark(Format("FullBag{0}/{1}", what, bag.name).c_str(), measure, bag)
                ->Unit(benchmark::kMillisecond)
                ->Iterations(Times(10))
                ->UseManualTime();
        };
        add("Opening", FullBagOpening);
        add("Choosing", FullBagChoosing);
    }
    return true;
}();

}  // namespace
}  // namespace gh
