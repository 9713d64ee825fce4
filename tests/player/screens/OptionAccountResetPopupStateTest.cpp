/*
 * Opens the account reset popup with a scripted random draw, types into its field and checks when
 * the reset action runs. The draw has to be scripted before the opening, because the popup takes
 * its number there. Most checks end with the count of open popups, which tells whether the popup
 * has closed itself.
 */
#include "player/screens/OptionAccountResetPopupState.h"

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"
#include "engine/controls/TextField.h"
#include "engine/input/Finger.h"
#include "support/GameTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

class OptionAccountResetPopupStateTest : public GameTest {
protected:
    static void Open(int number, std::function<void()> onOk) {
        Random::Script({static_cast<double>(number)});
        OptionAccountResetPopupState::OpOpen(std::move(onOk));
        Step();
    }

    static void Confirm(std::string_view typed) {
        Tap("Text_Field");
        Finger::Type(typed);
        Tap("OK");
    }

    static std::string Number() { return PopupText("BoxTextReset_Number/TextReset_Number"); }
};

TEST_F(OptionAccountResetPopupStateTest, OnlyTheShownNumberResetsTheAccount) {
    // Blanks around the number, a plus sign and a leading zero are accepted, so the value counts
    // and not the spelling. 4294979641 is 2^32 + 12345 and would match if it wrapped round at 32
    // bits.
    const std::pair<std::string_view, bool> cases[] = {
        {"12345", true},   {" 12345 ", true}, {"+12345", true},  {"012345", true},      {"", false},
        {"123 45", false}, {"12345a", false}, {"-12345", false}, {"4294979641", false}, {"12346", false},
    };
    for (const auto& [typed, accepted] : cases) {
        SCOPED_TRACE(typed);
        int resets = 0;
        Open(12345, [&] { ++resets; });
        Confirm(typed);
        if (!accepted) {
            EXPECT_EQ(PopupText("Popup/Text_Title"), "Wrong number");
            Tap("OK");
            // A wrong try keeps the number but empties the field.
            EXPECT_EQ(Number(), "12345");
            EXPECT_EQ(Game::Popup<OptionAccountResetPopupState>().Get<TextField>("Text_Field").Text(), "");
            Tap("Cancel");
        }
        EXPECT_EQ(resets, accepted ? 1 : 0);
        EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    }
}

TEST_F(OptionAccountResetPopupStateTest, EachOpeningDrawsFiveDigitsAndTellsTheWaitInWholeHours) {
    // One second short of 24 hours, so rounding up would show 24.
    Game::RSC().general->reset_account_refresh_term = 86399;
    // Both draws lie outside the five-digit range and end up at its limits.
    for (const auto& [draw, shown] : {std::pair{0, "10000"}, {1'000'000, "99998"}}) {
        // Without an action to call, the right number must still close the popup.
        Open(draw, {});
        EXPECT_EQ(Number(), shown);
        EXPECT_THAT(PopupText("Text_SubTitle"), HasSubstr("23 hours"));
        Confirm(shown);
        EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    }
}

TEST_F(OptionAccountResetPopupStateTest, ADialogOfTheActionStaysOpen) {
    Open(12345, [] { GameUI::OpenMessagePopup("Notice", "Not now."); });
    Confirm("12345");
    EXPECT_EQ(TopPopup(), Game::MESSAGE_POPUP);
    // The one popup left is the message, so the reset popup has removed itself and not whatever
    // lay on top.
    EXPECT_EQ(Game::CountSubGameStateStack(), 1);
}

}  // namespace
}  // namespace gh
