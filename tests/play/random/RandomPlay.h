#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <set>
#include <string>

#include "FaultyLine.h"
#include "Kill.h"
#include "RandomHand.h"
#include "support/Leftovers.h"
#include "support/StartupTest.h"

namespace gh {

// Fixture for the whole client under a RandomHand. The seed chooses the account, the screen's shape, how good the line
// is, and every step. The steps raise an error as soon as the client logs one, misses a path, keeps the input locked,
// shows something else than words or lets a notice cover what can be tapped; after a lie of the server, only when there
// is no way on. Now and then the client is killed around a deed, and must come back with all that the player had.
class RandomPlay : public StartupTest {
protected:
    explicit RandomPlay(uint32_t seed);

    // Now and then, and at the end, it must find its way back to the bare village. There it may compare, too.
    void Play(int steps);
    // After a fresh login. Nothing may be left of the account that has played so far, and no screen show its name.
    void LogOutAndInAsAnotherAccount();
    // After a fresh login some lessons may begin anew, in any order, as for somebody who has left them unfinished.
    void LeaveLessonsUnfinished();
    // Restarts, and raises an error when the client's models differed from what it reads then.
    void CompareWithFreshLogin();

    const std::string& Circumstances() const { return circumstances_; }
    std::string LastSteps() const;
    const std::set<std::string>& Visited() const { return visited_; }
    int Kills() const { return kills_; }

    bool tellsSteps = false;  // Each one is printed before it is taken, which outlasts a crash.

private:
    void SetUpRun();
    void StartAgain();
    void ChooseAccount();
    void EnterGame();
    void CountDownToKill();
    void GoOnAfterKill();
    void LetTimePass();
    void GoHome();
    void LookAround();
    void CheckWords() const;
    static void CheckNotices();
    void Tell(const std::string& what);

    const uint32_t seed_;
    Dice dice_;
    RandomHand hand_;
    std::optional<FaultyLine> line_;
    uint32_t account_;
    const bool isFaulty_, lies_, timeFlies_;
    std::string circumstances_, formerName_;
    std::optional<Leftovers> leftovers_;  // None before a fresh login.

    int64_t loggedInAt_ = 0;
    bool isAtPlay_ = false;
    std::optional<int> framesToKill_;
    std::optional<Kill> kill_;
    int kills_ = 0;

    int steps_ = 0;
    double lastUnlocked_ = 0;
    std::deque<std::string> told_;
    std::set<std::string> visited_;
};

}  // namespace gh
