#pragma once

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/StartRequest.h"
#include "data/schema/DungeonRows.h"
#include "support/PlayerTest.h"

namespace gh {

// Fixture for a real battle: a logged-in player's party on a sample stage, paid for and judged by the stand-in server.
//
//     Win(101);
//     ShowWholeResult();
//     ExpectSameAfterLogin();
class StageTest : public PlayerTest {
public:  // The static steps also serve a test of the whole client.
    explicit StageTest(std::string_view startingPoint = "novice");

    // --- Into the battle
    // Makes the stage the current one, as a party screen would; outside the story the story's party goes there.
    Stage& Choose(int32_t stageId);
    static void Begin(StartRequest request = StartRequest::OfCurrentStage());  // Only sends for the chosen stage.
    static void AwaitBattle();
    void StartStage(int32_t stageId);  // All three.

    // --- In it
    static Battle& TheBattle();
    static void RunTo(BATTLE_STATE state, double realSeconds = 300);  // Raises when it does not come.
    static void PlayByItself();
    static void WinByForce();   // Each wave falls as soon as it fights; up to JUDGE.
    static void LoseByForce();  // Up to LOSE; in the story the continue is then offered.
    void Win(int32_t stageId);  // From the start to JUDGE, really fought.

    // --- Out of it
    static void ShowWholeResult();  // From JUDGE until the result stands still.
    static void AwaitVillage();
    JSONObject LastSent(std::string_view api) const;  // The data of the last request of that name.
};

}  // namespace gh
