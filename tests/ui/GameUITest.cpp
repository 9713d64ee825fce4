#include "ui/GameUI.h"

#include "engine/controls/Button.h"
#include "engine/input/Finger.h"
#include "engine/io/ScriptedPhone.h"
#include "features/tutorials/GameUITutorial.h"
#include "player/QFGoodsTypeInstance.h"
#include "support/GameTest.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using testing::ElementsAre;
using GameUITest = GameTest;

TEST_F(GameUITest, DelayedActionsRunWhenTheyAreDue) {
    std::string ran;
    bool holds = false;
    const auto note = [&](char name) { return [&ran, name] { ran += name; }; };
    Game::SetTimeScale(2);
    GameUI::DelayedAction(note('a'), -1);
    GameUI::ConditionDelayedAction(note('b'), [] { return true; });
    GameUI::DelayedAction(note('e'), 1);
    GameUI::DelayedAction(note('f'), 1);
    GameUI::ConditionDelayedAction(note('d'), [&] { return holds; });
    GameUI::DelayedFrameAction(note('c'));
    GameUI::DelayedAction({}, 0);
    GameUI::ConditionDelayedAction(note('x'), {});
    EXPECT_EQ(ran, "ab");
    Step();
    EXPECT_EQ(ran, "abc");
    holds = true;
    RunFor(0.4);
    EXPECT_EQ(ran, "abcd");
    RunFor(0.2);
    EXPECT_EQ(ran, "abcdef");
}

TEST_F(GameUITest, AToastStaysItsRealSecondsAtAnySpeed) {
    for (const float scale : {1.f, 3.f}) {
        Game::SetTimeScale(scale);
        GameUI::ToastPopupMessege("Replaced", GameUI::kUntilHidden);
        GameUI::ToastPopupMessegeWithTextID("Common_Yes", 2);
        GameUI::HideInfiniteToastPopup();
        GameUI::StopRoutinesAndUnlock();
        RunFor(3.9);
        EXPECT_EQ(ToastText(), "Yes");
        RunFor(0.4);
        EXPECT_FALSE(GameUI::IsActiveToastPopup());
    }
}

TEST_F(GameUITest, AToastStaysUntilItCanHaveBeenRead) {
    struct {
        const char* text;
        float seconds;
    } constexpr cases[] = {
        {"Saved.", 1.7f},
        {"This opens once you have cleared the fourth stage of Bramble Vale.", 4.5f},
    };
    for (const auto& [text, seconds] : cases) {
        GameUI::ToastPopupMessege(text);
        RunFor(seconds);
        EXPECT_EQ(ToastText(), text);
        RunFor(1);
        EXPECT_EQ(ToastText(), "");
    }
}

TEST_F(GameUITest, AToastStandsStillWithTheGame) {
    GameUI::ToastPopupMessege("Wait");
    RunFor(1);
    Game::SetTimeScale(0);
    RunFor(10);
    EXPECT_EQ(ToastText(), "Wait");
    Game::SetTimeScale(1);
    RunFor(1.3);
    EXPECT_FALSE(GameUI::IsActiveToastPopup());
}

TEST_F(GameUITest, AnEndlessToastStaysUntilItIsHidden) {
    GameUI::ToastPopupMessageFromDynamic("별빛 waits", GameUI::kUntilHidden);
    RunFor(10);
    EXPECT_EQ(ToastText(), "별빛 waits");
    GameUI::HideInfiniteToastPopup();
    EXPECT_EQ(ToastText(), "");
}

TEST_F(GameUITest, AnEndlessToastComesBackAfterAnother) {
    GameUI::ToastPopupMessege("Tap a skill", GameUI::kUntilHidden);
    GameUI::ToastPopupMessege("Not now", 2);
    EXPECT_EQ(ToastText(), "Not now");
    RunFor(5);
    EXPECT_EQ(ToastText(), "Tap a skill");
    GameUI::HideInfiniteToastPopup();
    EXPECT_EQ(ToastText(), "");
}

TEST_F(GameUITest, APictureOfGoodsTellsWhatTheyAreWhenItIsTapped) {
    using enum QFGoodsType::Type;
    GameObject& picture = Make("Picture layer=COMMON_GUI sprite 90x70");
    GameUI::ItemSimpleSummaryByImg(&picture, GOLD, 0);
    GameUI::ItemSimpleSummaryByImg(&picture, DIAMOND, 0, true);
    EXPECT_EQ(picture.ChildCount(), 1);
    EXPECT_EQ(picture.Get<Button>("summaryBtn").Size(), (Vector2{90, 70}));

    Tap("summaryBtn");
    EXPECT_EQ(ToastText(), QFGoodsTypeInstance::GetItemSummary(DIAMOND, 0, true));
    EXPECT_THAT(TakeSounds(), ElementsAre("UI_Button_Click"));
}

TEST_F(GameUITest, APictureThatAnOpenPopupFillsLaterTakesTheTapWhereItIsDrawn) {
    GameObject& picture = Make("Picture layer=MODELESS at=0,0,-50 sprite 90x70 anchor=upper-left");
    GameUI::OpenMessagePopup("Title", "Text");
    picture.SetParentKeepLocal(Game::SubGameStateOBJECT()->RootObj());
    GameUI::ItemSimpleSummaryByImg(&picture, QFGoodsType::Type::GOLD, 0);
    EXPECT_TRUE(CanTap("summaryBtn"));
    EXPECT_EQ(picture.Get<Button>("summaryBtn").LocalBounds().center, (Vector3{45, -35, 0}));
}

TEST_F(GameUITest, OneUnlockEndsAnyNumberOfLocks) {
    GameUI::OpenMessagePopup("Title", "Text");
    GameUI::LockInput();
    Game::Suspend();
    EXPECT_FALSE(CanTap("OK"));
    Game::Resume();
    EXPECT_TRUE(CanTap("OK"));
    GameUI::TutorialLock();
    EXPECT_FALSE(CanTap("OK"));
}

TEST_F(GameUITest, TheDelayIndicatorStandsInFrontOfPopups) {
    GameUI::OpenMessagePopup("Title", "Text");
    GameUI::PlayNetDelayIndicator();
    EXPECT_TRUE(GameUI::IsPlayingNetDelayIndicator());
    EXPECT_THAT(ScreenTexts(), testing::Contains("Waiting for the server..."));
    GameUI::StopNetDelayIndicator();
    EXPECT_FALSE(GameUI::IsPlayingNetDelayIndicator());
}

TEST_F(GameUITest, AControlCallsAnOperationByItsNameUntilItIsCleared) {
    for (const std::string kind : {"button", "radio"}) {
        GameObject& object = Make("Control layer=COMMON_GUI " + kind);
        GameUI::SetMethodUIControls(object.GetComponent<Control>(), "QFWebViewClosed");
        for (const bool bound : {true, false}) {
            GameUI::TutorialLock();
            object.localPosition.z = -9000;  // In front of the tutorial's cover.
            Finger::Tap(object);
            EXPECT_EQ(GameUI::IsTutorialLock(), !bound) << kind;
            GameUI::ClearMethodUIControls(object.GetComponent<Control>());
        }
        object.DestroyImmediate();
    }
}

TEST_F(GameUITest, PopupsKeepClearOfANotchAndAPooledOneShrinksOnce) {
    PhoneScript().Answer("GetSafetyArea", R"({"top":0,"left":60,"bottom":0,"right":0})");
    GameObject::Create("PopupPool");
    for (int opening = 0; opening < 2; ++opening) {
        GameUI::OpenMessagePopup("Title", "Text");
        PopupState& popup = *Game::SubGameStateOBJECT();
        popup.isRootObjFromPopupPool = true;
        EXPECT_FLOAT_EQ(popup.RootObj()->localScale.x, 0.96f);
        EXPECT_FLOAT_EQ(popup.RootObj()->localPosition.x, 40);
        popup.Close();
    }
}

TEST_F(GameUITest, NamesMayHoldAnyScriptButNoPictographs) {
    for (const char* name : {"", "Mira 7", "Übel", "별빛", "星の子", "ดาว"})
        EXPECT_FALSE(GameUI::IsContainUnsupportedCharacterEx(name)) << name;
    for (const char* name : {"a😀", "☀", "a\tb", "\u202Eabc", "\xFF"})
        EXPECT_TRUE(GameUI::IsContainUnsupportedCharacterEx(name)) << name;
}

}  // namespace
}  // namespace gh
