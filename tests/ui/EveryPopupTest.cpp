#include <cstdlib>
#include <regex>

#include "SampleOpening.h"
#include "app/GameStateTable.h"
#include "app/PopupTable.h"
#include "app/startup/GameTexts.h"
#include "engine/base/Missing.h"
#include "engine/controls/Control.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/display/TextView.h"
#include "engine/input/Finger.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

using testing::IsEmpty;

// Every popup that has a class is opened in the seasoned player's village, read, and tapped wherever it can be. With
// the environment variable POPUP_PICTURES set to a folder, a picture of each goes there; POPUP_SHAPE=1024x768 chooses
// another display.
class EveryPopupTest : public SeasonedTest, public testing::WithParamInterface<SUB_GAME_STATE> {
protected:
    EveryPopupTest() {
        LoadGameTexts(LocalizedText::GetLanguageCode());
        int width = 0, height = 0;
        const char* shape = std::getenv("POPUP_SHAPE");
        if (shape && std::sscanf(shape, "%dx%d", &width, &height) == 2) Screen::SetSize(width, height);
        EnterVillage();
    }

    static PopupState& Popup() { return *Game::GetSubGSO(GetParam()); }

    static void Open() {
        const auto sample = SampleOpening::All().find(GetParam());
        sample != SampleOpening::All().end() ? sample->second() : Game::PushSubGameState(GetParam());
        RunFor(1);
        ExpectAtRest();
    }

    void CloseAll() {
        Game::ClearSubGameState();
        ExpectAtRest();
        EXPECT_THAT(TakeErrors(), IsEmpty());
        EXPECT_THAT(Missing::Take(), IsEmpty());
        if (Game::GameState == Game::PLAY_STATE && Game::Logout_Seq == Game::LOGOUT_SEQ_NULL) return;
        Restart();
        EnterVillage();
    }

    static std::vector<Control*> ReachableControls() {
        std::vector<Control*> controls = Finger::ReachableControls();
        const GameObject* root = Popup().RootObj();
        std::erase_if(controls, [&](const Control* control) { return !root || !control->Object().IsChildOf(*root); });
        return controls;
    }

    // Only the goods bar may be reached beside a popup.
    static void ExpectNoTouchToPassThrough() {
        for (const Control* control : Finger::ReachableControls()) {
            const GameObject& object = control->Object();
            EXPECT_TRUE(object.IsChildOf(*GameUI::uiModelessPopupUIs()) || object.IsChildOf(*GameUI::uiCommonUI()))
                << object.Path() << " can be tapped through it";
        }
    }

    static void ExpectAtRest() {
        RunRequests();
        EXPECT_TRUE(RunUntil([] { return !GameUI::IsLockedInput(); }, 60)) << "the input stays locked";
    }

    static void ExpectWordsForAllKeys() {
        static const std::regex key("(?!Popup_)[A-Za-z]+_\\w+");
        for (const std::string& text : ScreenTexts())
            EXPECT_FALSE(std::regex_match(text, key)) << text << " has no words";
    }

private:
    static void EnterVillage() {
        // A popup may log out, but what the title does then is not its business.
        GameStateTable::Instance().Put(Game::TITLE_STATE, std::make_unique<GameStateObject>());
        Game::GetGSO(Game::TITLE_STATE)->sceneName.clear();
        Enter(Game::PLAY_STATE);
    }
};

TEST_P(EveryPopupTest, OpensTakesTapsAndCloses) {
    SCOPED_TRACE(Popup().PrefabName());
    Open();
    ASSERT_TRUE(Popup().IsOpen());
    ExpectWordsForAllKeys();
    ExpectNoTouchToPassThrough();
    EXPECT_THAT(TextView::Blemishes(), IsEmpty()) << ScreenText();
    if (const char* folder = std::getenv("POPUP_PICTURES")) {
        SavePicture(std::filesystem::path(folder) / (Popup().RootObj()->name + ".png"));
    }

    // Each tap gets an opening of its own, as it may close the popup or cover the other controls.
    const size_t count = ReachableControls().size();
    CloseAll();
    for (size_t index = 0; index < count; ++index) {
        Open();
        const std::vector<Control*> controls = ReachableControls();
        const GameObject* target = index < controls.size() ? &controls[index]->Object() : nullptr;
        SCOPED_TRACE(target ? "a tap on " + target->Path() : "a later opening with fewer controls");
        if (target) Finger::Tap(*target);
        RunFor(0.5);
        ExpectAtRest();
        ExpectWordsForAllKeys();
        CloseAll();
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryPopupTest, testing::ValuesIn(PopupTable::IdsWithClass()),
                         [](const auto& popup) { return "Id" + std::to_string(static_cast<int>(popup.param)); });

}  // namespace
}  // namespace gh
