#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

#include "standin/player/Player.h"
#include "support/NetTest.h"

namespace gh {

// Fixture for whatever needs the player's heroes, gear and goods: the client has logged in and has read all that the
// server tells, without the title and its downloads. Today's rewards are claimed. No game state is current. It takes
// any player of content/accounts/ by name; the README there lists what they own.
//
//     ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::GOLD, 500}); });
//     Tap("Buy");
//     ExpectSameAfterLogin();
class PlayerTest : public NetTest {
protected:
    // If they are open, the village shows their board.
    enum class DailyRewards { Claimed, Open };

    explicit PlayerTest(std::string_view startingPoint = "novice", DailyRewards today = DailyRewards::Claimed);
    ~PlayerTest() override { running_ = nullptr; }

    static void EnterVillage();  // With the texts of the rows, as after the title.
    // Ends the run, and logs the same player in again. The date stays.
    void Restart();
    // Changes the server's record, and restarts so that the client knows.
    void ChangePlayer(const std::function<void(StandIn::Player&)>& change);

    // Only what looks final may use up a hero, or what heroes wear.
    static void TapAndSettle(std::string_view captionOrPath, double seconds = 0.5);
    static bool LooksFinal(const GameObject& control);  // Red, as the style `.danger` is.
    static std::set<int64_t> ThingsOwned();             // Heroes and what they wear, as the server knows them.

    // The server's reply, past the client, whose error dialogs would hold the queue.
    JSONObject Ask(std::string_view api, const JSONObject& reqdata);
    // The next reply to that request, with the player's goods as they are.
    void Script(std::string_view api, std::string_view reply);

    // The client's models (support/ClientModel.h) equal what a fresh login reads. It restarts, so it ends a test.
    void ExpectSameAfterLogin();
    std::string DifferencesAfterLogin();

private:
    void LogIn();
    void AskForTheRest();
    void AskForArena();

    static inline PlayerTest* running_ = nullptr;
    DailyRewards today_;
};

class SeasonedTest : public PlayerTest {
protected:
    SeasonedTest() : PlayerTest("seasoned") {}
};

}  // namespace gh
