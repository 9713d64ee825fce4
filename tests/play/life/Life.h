#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>

#include "support/StageTest.h"

namespace gh {

class UserStat;

// A player who begins anew and looks in eight times a day: claims what is due, fights as far as the energy goes, and,
// if the growth screens are used, makes the party stronger before. The battles are really fought, by automatic play.
class Life : public StageTest {
protected:
    Life(bool usesGrowth, uint32_t fate);  // The fate decides what summons bring.

    void LiveADay();
    void LookIn(int fights = 1'000'000);  // At most so many.

    std::string Tell();                              // In a line, what the player has reached and owns.
    void Keep(const std::filesystem::path& folder);  // As the starting point "dayN".
    bool HasWon(int32_t stageId);
    int32_t FloorsOf(int32_t dungeonId);  // How many are cleared.

private:
    // What a screen would send. The reply is read by the client; a refusal is counted.
    bool Ask(const std::string& request, const JSONObject& reqdata = JSONObject::Object({}));
    StandIn::PlayerRecord Mine();

    // --- Battles. Who has lost trains where it went well, until the party has grown.

    void FightForFloors(int32_t dungeonId, int32_t (UserStat::*points)() const, bool onlyNew);
    void FightOnInStory();
    bool Fight(int32_t stageId);
    Stage& NextOfStory();
    int32_t Power();
    bool HasGrownSinceLoss(int32_t dungeonId);
    int32_t BeginnersToTrain();

    // --- Habits (LifeHabits.cpp)

    void ClaimWhatIsDue();
    void FormParty(int32_t beginners = 0);  // So many who still learn, in place of the weakest.
    void UseTickets();
    void SummonHeroes();
    void BuyAtBlackMarket();
    void Equip();
    void PowerUpGear();
    void PowerUpHeroes();
    void MixHeroes();
    void MakeRoom();

    const bool usesGrowth_;
    int32_t day_ = 0, wins_ = 0, losses_ = 0, fightsLeft_ = 0;
    int32_t stepsBack_ = 1;                       // From the next stage of the story to the one that trains the party.
    std::map<int32_t, int32_t> powerWhenBeaten_;  // By dungeon; the story is 0.
    std::map<std::string, int32_t> refusals_;
};

}  // namespace gh
