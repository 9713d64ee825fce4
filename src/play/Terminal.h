#pragma once

#include <map>
#include <string>
#include <string_view>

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
    using Sections = std::vector<TextView::Section>;

    void Answer(std::string_view line);
    void GoOn();
    void Watch(bool awaitsNews);
    void Hear(const Sections& sections);
    void TellScreen();

    BattleTeller teller_;
    std::map<const GameObject*, std::string> told_;     // Of the screen, when it was last told.
    std::map<const GameObject*, std::string> passing_;  // What has come up since then.
    std::map<const GameObject*, std::string> notices_;  // That are there now.
};

}  // namespace gh
