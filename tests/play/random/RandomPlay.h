#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <set>
#include <string>

#include "FaultyLine.h"
#include "RandomHand.h"
#include "support/StartupTest.h"

namespace gh {

// Fixture for the whole client under a RandomHand. The seed chooses the account, the screen's shape, whether the line
// is faulty, and every step. The steps raise an error as soon as the client logs one, misses a path, keeps the input
// locked or shows something else than words.
class RandomPlay : public StartupTest {
protected:
    explicit RandomPlay(uint32_t seed);

    // Now and then, and at the end, it must find its way back to the bare village. There it may compare, too.
    void Play(int steps);
    // From now on no screen may show the name of the account that has played so far.
    void LogOutAndInAsAnotherAccount();
    // Restarts, and raises an error when the client's models differed from what it reads then.
    void CompareWithFreshLogin();

    const std::string& Circumstances() const { return circumstances_; }
    std::string LastSteps() const;
    const std::set<std::string>& Visited() const { return visited_; }

    bool tellsSteps = false;  // Each one is printed before it is taken, which outlasts a crash.

private:
    void SetUpRun();
    void StartAgain();
    void ChooseAccount();
    void GoHome();
    void LookAround();
    void CheckWords() const;
    void Tell(const std::string& what);

    const uint32_t seed_;
    Dice dice_;
    RandomHand hand_;
    std::optional<FaultyLine> line_;
    uint32_t account_;
    const bool isFaulty_;
    std::string circumstances_, formerName_;

    int steps_ = 0;
    double lastUnlocked_ = 0;
    std::deque<std::string> told_;
    std::set<std::string> visited_;
};

}  // namespace gh
