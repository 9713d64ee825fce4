#pragma once

#include <chrono>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/words/TextView.h"
#include "play/BattleTeller.h"

namespace gh {

// The client without a display: the screen is told in words, and the player answers with numbers and Enter. The game
// stands still while somebody reads and types.
class Terminal {
public:
    Terminal();

    void Play();

private:
    using Clock = std::chrono::steady_clock;
    using Sections = std::vector<TextView::Section>;

    void Tell(std::string_view words);
    void ExcuseServer();
    void Answer(std::string_view line);
    void Watch(const Sections& before, bool awaitsNews);
    void Hear(const Sections& sections);
    void TellPassed();
    void TellScreen();

    const std::shared_ptr<BattleTeller> teller_;
    Clock::time_point answered_ = Clock::now();      // The player, last.
    bool hasTold_ = false;                           // Since then.
    std::string told_;                               // Of the screen in front.
    std::map<const GameObject*, std::string> bars_;  // What was last told of them.
    std::set<std::string> heard_;                    // The lines of all notices.
    std::set<std::string> lines_;                    // That could be read on notices and popups a moment ago,
    std::vector<std::string> passing_;               // and since the last answer.
};

}  // namespace gh
