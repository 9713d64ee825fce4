#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "features/tutorials/ExplainState.h"
#include "features/tutorials/TutorialType.h"
#include "support/StageTest.h"

namespace gh {

// Fixture for the lessons: a player to whom they are given, in the village or in a battle, and who follows them.
//
//     LogInWithout({TutorialType::JewelDungeon});
//     EnterVillage();
//     TapPointer();
//     ReadPage(EXPLAIN_STATE::TUTO_JEWEL_DUNGEON_MENU);
//     ExpectSameAfterLogin();
class LessonTest : public StageTest {
public:
    using enum TutorialType;
    using enum EXPLAIN_STATE;
    using Pages = std::vector<EXPLAIN_STATE>;

protected:
    explicit LessonTest(std::string_view startingPoint = "seasoned") : StageTest(startingPoint) {}

    void ChangePlayer(const std::function<void(StandIn::Player&)>& change);  // Who then logs in and reads all texts.
    // Everything else has been taught. The player is at the level of these: those above it have outgrown them.
    void LogInWithout(const std::vector<TutorialType>& cleared);
    void LogInAsNew(std::initializer_list<TutorialType> cleared);  // Nothing else has.
    static void EnterVillage() { Enter(Game::PLAY_STATE); }

public:  // The static steps also serve a test of the whole client.
    // Follows the lessons until they leave the player alone, or that condition no longer holds. Answers with the pages
    // that they have shown.
    static Pages Follow(const std::function<bool()>& isGoingOn = IsLedOn);
    // Does what they ask for next: a page, if it was one.
    static std::optional<EXPLAIN_STATE> AnswerNext(const std::function<bool()>& isGoingOn = IsLedOn);
    static bool IsLedOn();
    static std::set<std::string> Held();  // What the player can't use for now, beside the pages.

    // --- The player. The first two wait for what the lesson is to show next.
    static void ReadPage(EXPLAIN_STATE page);  // To its end.
    static void TapPointer();
    static void EnterName(std::string_view name);
    static bool IsPointingAt(const GameObject* target);

    // LESSON_PICTURES=FOLDER scripts/test features/tutorials 'Name*' takes one of each page and arrow, and
    // LESSON_SHAPE=1024x768 another display, or 2340x1080+100 one with a notch.
    static void TakePicture();

private:
    static void ChooseDisplay();
};

}  // namespace gh
