// What a screen foretells of a deed is what it tells of the thing afterwards.

#include "engine/text/Strings.h"
#include "play/Walk.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

struct Promise {
    std::string_view choice, foretold;  // A walk from the village, and the label there.
    std::string_view deed, told;
};

constexpr Promise kPromises[] = {
    {"Hero; Tamsin Ashgrove, Fire, Lv.25, +3; Equipment; /01Equipment/1; /04Popup/Button02; /PowerUpStone/ToggleBtn",
     "02Text_Option01_After", "/EquipInfo/03PowerUp_Button; wait 6", "02Text_Option01_Number"},
    {"Hero; Runes; /01Left_SubTab/12; /00PowerUpStone/ToggleBtn; /01ItemList/Rows/13/Slot; /01ItemList/Rows/12/Slot; "
     "/01ItemList/Rows/11/Slot; /01ItemList/Rows/10/Slot; /01ItemList/Rows/9/Slot",
     "EXP_TextNum", "/07CombineAlchemy_Button; wait 12; /Button_Ok", "EXP_TextNum"},
    {"Hero; Jewels; /01Left_SubTab/08; /ItemList/Rows/12/Slot; /ItemList/Rows/12/Slot; /ItemList/Rows/13/Slot; "
     "/ItemList/Rows/14/Slot",
     "Change/Text_After", "/03PowerUp_Button; wait 5", "Change/Text_Now"},
    {"Artifacts; Well Stone", "After/Text", "Raise; Raise; wait 3", "Popup/Text_Info"},
    {"Card Maker; Small card table; /ScrollList/Rows/0/Slot", "ConditionStat_3/Stat_Now", "Put in; OK; wait 2",
     "ConditionStat_3/Stat_Now"},
};

class PromisesTest : public HeroScreensTest {
protected:
    static void Go(std::string_view touches) {
        for (const std::string& touch : Strings::Split(touches, ';')) Walk::Take(touch);
    }
};

TEST_F(PromisesTest, AThingBecomesWhatWasForetold) {
    server.WithPlayer([](StandIn::Player& player) { player.chance = 1; });  // All succeeds.
    for (const auto& [choice, foretold, deed, told] : kPromises) {
        SCOPED_TRACE(choice);
        Go(choice);
        const std::string promise = Words(foretold);
        Go(deed);
        EXPECT_EQ(Words(told), promise);
        Game::ClearSubGameState(true);
    }
}

}  // namespace
}  // namespace gh
