#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "support/StageTest.h"

namespace gh {

class UserStat;

// How much a player makes of the game. Each does what the one before does.
enum class Care {
    LogsIn,  // Only claims what is due.
    Fights,  // Summons, and fights as far as the energy goes.
    Grows,   // Makes heroes and gear stronger before, and uses all kinds of dungeons and markets.
};

// A player who begins anew and looks in eight times a day. The battles are really fought, by automatic play.
class Life : public StageTest {
protected:
    Life(Care care, uint32_t fate);  // The fate decides what summons bring.

    void LiveADay();
    void LiveAnEvening();                 // Once a day for an hour, and for the story first.
    void LookIn(int fights = 1'000'000);  // At most so many.

    std::string Tell();                // In a line, what the player has reached and owns.
    void Keep(std::string_view name);  // As a starting point of that name and the day's number, if such are wanted.
    bool HasWon(int32_t stageId);
    int32_t FloorsOf(int32_t dungeonId);  // How many are cleared.

private:
    void Wait(int64_t seconds);
    void Prepare(int fights);  // Claims, summons and grows.

    // What a screen would send. The reply is read by the client; a refusal is counted.
    bool Ask(const std::string& request, const JSONObject& reqdata = JSONObject::Object({}));
    StandIn::PlayerRecord Mine();
    int64_t AmountOf(QFGoodsType::Type goods);

    // --- Battles. Who has lost trains where it went well, until the party has grown.

    struct Floors;  // The dungeons where one is cleared after the other.
    void FightForFloors(const Floors& floors);
    void FightForEvents();
    void FightInArena();
    void FightOnInStory();
    void FightBeside();  // For what opens beside the story.
    bool Fight(int32_t stageId);
    bool FightItOut();  // The battle that has begun.
    void SeeResult();
    Stage& NextOfStory();
    int32_t Power();
    bool HasGrownSinceLoss(int32_t dungeonId);
    int32_t BeginnersToTrain();

    // --- Heroes (LifeHabits.cpp)

    void ClaimWhatIsDue();
    void FormParty(int32_t beginners = 0);  // So many who still learn, in place of the weakest.
    void UseTickets();
    void TakePets();
    void SummonHeroes();
    void BuyAtBlackMarket();
    void RaiseArtifacts();
    void PowerUpHeroes();
    void MixHeroes();
    void MakeRoom();

    // --- Gear (LifeGear.cpp)

    void UseGear();
    void Equip();
    void PowerUpGear();
    void SetJewels();
    void PowerUpJewels();
    void UseRunes();
    void MakeCards();
    void WearCards();
    void GiveUpGear();

    const Care care_;
    int32_t day_ = 0, wins_ = 0, losses_ = 0, fightsLeft_ = 0;
    int32_t stepsBack_ = 1;                       // From the next stage of the story to the one that trains the party.
    std::map<int32_t, int32_t> powerWhenBeaten_;  // By dungeon; the story is 0.
    std::map<std::string, int32_t> refusals_;
};

}  // namespace gh
