#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "support/BattleTest.h"
#include "support/Dice.h"

namespace gh {

// A run of the game with one battle in it, which the seed makes up and plays: by itself or by a restless hand, at any
// speed and frame rate, up to the way back to the village. Whatever BattleChecker finds fails the test.
class RandomBattle : public BattleTest {
public:
    using Story = std::vector<std::string>;

    explicit RandomBattle(uint32_t seed);

    Story PlayToTheEnd();  // One line for each action and state, with the frame and everybody's hit points.

private:
    void TestBody() override {}

    void SetUpSides(uint32_t seed);
    void SetUpPlayer();

    void WatchFrame();
    void Tell(const std::string& what);
    bool IsSound();

    bool PlayOn();
    bool GoOnAfterLoss();
    void Fidget();
    void TapSomeSkill();
    void MoveSomeHero();
    void TrySomeSkill();

    Dice dice_;
    Story story_;
    bool playsByHand_ = false, hasContinued_ = false;
    BATTLE_STATE toldState_ = BATTLE_STATE::FINISH;
    int toldActions_ = 0, toldTurns_ = 0;
    double frameSeconds_ = 0, lastProgress_ = 0;
};

}  // namespace gh
