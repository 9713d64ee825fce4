/*
 * Prepares a player with chosen tutorials open or done, then plays through a lesson as a user
 * would. Follow calls AnswerNext until the given condition ends; each call waits for a page, an
 * arrow or an error, and reads, touches or confirms it. On the way ReadPage and TapPointer check
 * that the page hides nothing and that the arrow's target can be seen. IsLedOn and Held tell
 * whether a lesson still has a grip on the game.
 */
#include "support/LessonTest.h"

#include <algorithm>
#include <cstdlib>
#include <string>

#include "app/startup/GameTexts.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/QuestRows.h"
#include "engine/controls/Area.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/ScrollView.h"
#include "engine/device/Screen.h"
#include "engine/display/ControlFaces.h"
#include "engine/display/Painter.h"
#include "engine/display/Sight.h"
#include "engine/input/Finger.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/text/Format.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "lobby/PlayState.h"
#include "player/screens/NicknamePopupState.h"
#include "ui/GameUI.h"

namespace gh {

// LESSON_SHAPE=1024x768 chooses another display than the usual one, and 2340x1080+100 one whose left end has a notch.
void LessonTest::ChooseDisplay() {
    int width = 0, height = 0, notch = 0;
    const char* shape = std::getenv("LESSON_SHAPE");
    // sscanf counts what it could read: "1024x768" gives 2 and leaves the notch at 0,
    // "2340x1080+100" gives 3. With less than a width and a height the display stays as it is.
    if (!shape || std::sscanf(shape, "%dx%d+%d", &width, &height, &notch) < 2) return;
    Screen::SetSize(width, height);
    PhoneScript().Answer("GetSafetyArea", Format(R"({{"top":0,"left":{0},"bottom":0,"right":0}})", notch));
}

// Both ways to log in below come through here, so each of them gets the English texts and the
// chosen display.
void LessonTest::ChangePlayer(const std::function<void(StandIn::Player&)>& change) {
    StageTest::ChangePlayer(change);
    LoadGameTexts("ENG");
    ChooseDisplay();
}

// The listed tutorials are the ones left open; all others count as cleared.
void LessonTest::LogInWithout(const std::vector<TutorialType>& cleared) {
    ChangePlayer([&](StandIn::Player& player) {
        player.cleared_tutorials.clear();
        int32_t level = 0;
        for (const auto& [id, row] : player.tables.tutorial->dic) {
            if (std::ranges::count(cleared, TutorialType{id}) == 0)
                player.cleared_tutorials.push_back(id);
            else
                level = std::max(level, row.start_level);
        }
        // The player gets the experience at which the highest start level among the open tutorials
        // begins. Levels count from 1 and the list from 0, so level 5 reads element 4. If no level
        // is asked for, the experience stays.
        if (level > 0) player.exp = player.tables.user_level->list.at(level - 1).exp_floor_this_level;
    });
}

// The reverse of LogInWithout: only the listed tutorials are cleared.
void LessonTest::LogInAsNew(std::initializer_list<TutorialType> cleared) {
    ChangePlayer([=](StandIn::Player& player) {
        player.cleared_tutorials.clear();
        for (const TutorialType type : cleared) player.cleared_tutorials.push_back(static_cast<int32_t>(type));
    });
}

void LessonTest::TakePicture() {
    // Counts on through all tests of the process, so the numbers give the order of the pictures
    // across tests.
    static int count = 0;
    const char* folder = std::getenv("LESSON_PICTURES");
    const std::string test = testing::UnitTest::GetInstance()->current_test_info()->name();
    if (folder) SavePicture(Format("{0}/{1}-{2:00}.png", std::string(folder), test, ++count));
}

void LessonTest::ReadPage(EXPLAIN_STATE page) {
    const auto& popup = Game::Popup<ExplainPopupState>();
    if (!RunUntil([&] { return popup.IsTop() && popup.ExplainState() == page; }, 60))
        throw Error(Format("page {0} is not shown:\n{1}", static_cast<int>(page), ScreenText()));
    if (std::getenv("LESSON_PICTURES")) RunFor(4);  // Until all is typed.
    TakePicture();
    EXPECT_EQ(popup.HiddenArea(), 0) << "hidden by page " << static_cast<int>(page);
    constexpr int kMostTaps = 60;
    // Goes on until the popup shows another page or is no longer on top. The limit turns a page
    // that ignores touches into an error instead of an endless loop.
    for (int taps = 0; popup.IsTop() && popup.ExplainState() == page; ++taps) {
        if (taps > kMostTaps) throw Error(Format("page {0} does not end", static_cast<int>(page)));
        Finger::TapAt(Screen::Size() / 2);
        RunFor(0.2);
    }
}

namespace {

// Whoever follows a lesson sees what it speaks of: the frame holds it, the hand comes from outside, nothing lies on it.
void ExpectTargetInSight(const DungeonGuidePopupState& guide) {
    if (!guide.Target()) return;
    const Rect world = Flat(guide.Get<Sprite>("TargetButton").WorldBounds());
    const auto onScreen = [](Vector2 point) { return Game::guiCam->WorldToScreenPoint({point.x, point.y}).XY(); };
    // The pointer's button in screen coordinates, the same ones in which the areas below are
    // compared.
    const Rect lit = Rect::Spanning(onScreen(world.Min()), onScreen(world.Max()));

    std::vector<Seen> sight;
    GatherSight(sight);
    ControlFaces().Mark(sight);
    // The last word counts as the list is walked: a cover sets the fault, and a bright part of the
    // target that comes after it clears the fault again.
    std::string fault = "is not seen";
    for (const Seen& seen : sight) {
        const GameObject& object = seen.renderer->Object();
        const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer);
        const bool isOutline = sprite && sprite->look && sprite->look->shape == PlateShape::Ring;
        if (object.IsChildOf(*guide.Target()->Parent())) {  // What an unseen button means lies beside it.
            if (seen.area.Intersection(lit).IsEmpty()) continue;
            // Texts need a brighter tint than pictures: at 0.7 a plate passes, but a label looks
            // closed. A dim part does not undo a bright one before it, as it only replaces "is not
            // seen".
            if (seen.shade.tint.r > (seen.Text().empty() ? 0.6f : 0.8f))
                fault.clear();
            else if (fault == "is not seen")
                fault = "looks closed";
        } else if (object.name == "Frame" && object.Parent() == &guide.Get("TargetButton")) {
            EXPECT_TRUE(seen.area.Contains(lit.Min()) && seen.area.Contains(lit.Max())) << "the frame is too small";
        } else if (object.name == "Hand" && object.IsChildOf(guide.Get("TargetButton"))) {
            // The hand may overlap the target, and has to, but its middle must lie outside.
            EXPECT_FALSE(lit.Contains(seen.area.Center())) << "the hand hides it";
            EXPECT_FALSE(lit.Intersection(seen.area).IsEmpty()) << "the hand is elsewhere";
        } else if (sprite && !isOutline && sprite->color.a >= 0.4f && seen.Shown().Contains(lit.Center())) {
            // Only sprites that are at least 40% opaque and cover the target's middle count. Rings
            // do not, being outlines.
            fault = "lies under " + object.Path();
        }
    }
    EXPECT_EQ(fault, "") << guide.Target()->Path();
}

}  // namespace

void LessonTest::TapPointer() {
    const auto& guide = Game::Popup<DungeonGuidePopupState>();
    if (!RunUntil([&] { return guide.IsTop(); }, 60)) throw Error("no arrow appears:\n" + ScreenText());
    if (std::getenv("LESSON_PICTURES")) RunFor(1);  // Until nothing moves.
    std::optional<Vector2> hint;                    // Where an empty line on the terminal touches.
    // Ends either way: with a place to touch, or with the guide gone and the hint still empty.
    if (!RunUntil([&] { return !guide.IsTop() || (hint = TextView::HintPoint()); }, 60))
        throw Error("nothing asks for a touch:\n" + ScreenText());
    if (!hint) return;  // It goes on by itself.
    // The picture and the checks come before the touch, which moves the lesson on.
    TakePicture();
    ExpectTargetInSight(guide);
    EXPECT_FALSE(CanTap("ChattingButton")) << "It looks open, and a lesson shuts the chat.";
    Finger::TapAt(*hint);
}

bool LessonTest::IsLedOn() {
    return TutorialManager::IsTutorialPlaying() || TutorialManager::CurrentQuest() ||
           Game::Popup<ExplainPopupState>().IsOpen() || Game::Popup<DungeonGuidePopupState>().IsOpen();
}

// Names whatever still keeps the player from moving freely; an empty set means that nothing does.
std::set<std::string> LessonTest::Held() {
    std::set<std::string> held;
    if (GameUI::IsTutorialLock()) held.insert("the screen");
    if (GameUI::TopShopButtonLock) held.insert("the way to the shop");
    if (Game::Popup<DungeonGuidePopupState>().IsOpen()) held.insert("all but what the arrow points at");
    const GameObject* village = PlayState::uiVillageHUD_obj();
    // Outside the village there is no HUD to ask, so the pointer is tested first.
    if (village && !village->Get<ScrollList>("MainHUD/RightSideIconGroup/ScrollList").touchScroll)
        held.insert("the icons at the side");
    GameObject::ForEachInScenes<ScrollView>([&](const ScrollView& list) {
        if (!list.FollowsTouches()) held.insert(list.Object().Path());
    });
    return held;
}

void LessonTest::EnterName(std::string_view name) {
    Tap("01Nickname_User/Text_Field");
    Finger::Type(name);
    Tap("01Nickname_User/Button/Button");
}

// Takes one step and returns the page if it read one. Nothing comes back for an arrow, an error,
// another popup or the end of the lesson.
std::optional<EXPLAIN_STATE> LessonTest::AnswerNext(const std::function<bool()>& isGoingOn) {
    const auto& page = Game::Popup<ExplainPopupState>();
    const auto& pointer = Game::Popup<DungeonGuidePopupState>();
    const bool isAsking =
        RunUntil([&] { return !isGoingOn() || page.IsTop() || pointer.IsTop() || ErrorDialogText(); }, 8);
    // What was seen may have changed during this pause, so everything is asked anew. If it has
    // gone by then, nothing is touched and the next call looks again.
    RunFor(0.5);
    if (!isGoingOn()) return {};
    if (ErrorDialogText()) {
        ConfirmErrorDialog();
    } else if (page.IsTop()) {
        const EXPLAIN_STATE read = page.ExplainState();
        ReadPage(read);
        return read;
    } else if (pointer.IsTop()) {
        TapPointer();
    } else if (!isAsking) {
        // Something else has come between, and wants a touch.
        if (Game::Popup<NicknamePopupState>().IsTop()) return EnterName("Mira"), std::nullopt;
        // An OK button is preferred; without one, a touch in the middle of the screen has to do.
        ScreenText().find(" OK]") != std::string::npos ? Tap("OK") : Finger::TapAt(Screen::Size() / 2);
    }
    return {};
}

LessonTest::Pages LessonTest::Follow(const std::function<bool()>& isGoingOn) {
    constexpr int kMostTaps = 60;
    Pages pages;
    for (int taps = 0; isGoingOn(); ++taps) {
        // Every round counts, also one that found nothing to touch, so a lesson that is stuck ends
        // with the screen's text.
        if (taps > kMostTaps) throw Error("the lesson does not end:\n" + ScreenText());
        if (const auto page = AnswerNext(isGoingOn)) pages.push_back(*page);
    }
    return pages;
}

// The guide has a button of its own above the target, so the two are compared by where a finger
// would touch them, with less than 3 between. A null target is not pointed at.
bool LessonTest::IsPointingAt(const GameObject* target) {
    const auto& guide = Game::Popup<DungeonGuidePopupState>();
    return guide.IsOpen() && target &&
           (Finger::PointOf(guide.Get("TargetButton")) - Finger::PointOf(*target)).Length() < 3;
}

}  // namespace gh
