#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/words/TextView.h"

namespace gh {

class Battle;

// Tells what is new on the screen.
class ScreenTeller {
public:
    using Sections = std::vector<TextView::Section>;

    void Hear(const TextView::Reading& screen);  // A few times a second, so that nothing passes untold.
    std::string News();                          // Since this was asked last.
    void Forget();                               // All is news again, but for what a dialog covers.

    static bool IsAnswer(const TextView::Section& section);  // A toast, which is soon gone.

private:
    struct Passing {
        const GameObject* popup = nullptr;
        std::string line;
        bool isAnswer = false;
    };

    std::string WhatHasPassed(const TextView::Reading& screen);
    std::string NewsAside(const TextView::Reading& screen);
    std::string NewsInFront(const Sections& front) const;

    const GameObject* popup_ = nullptr;        // That was told last, and
    Ref<const GameObject> lasting_;            // (the same, as another may come to lie where it was destroyed)
    std::string told_;                         // what was last told of it, a line between two breaks.
    std::string former_;                       // The same of the popup before, which a dialog may have covered.
    Ref<const Battle> battle_;                 // Each one's result is news, also where it says the same.
    std::map<std::string, std::string> bars_;  // What stands aside, such as the goods, by its letters.
    std::map<const GameObject*, std::vector<std::string>> asides_;  // What was last there.
    std::set<std::string> heard_;                                   // The lines of all notices.
    std::set<std::string> lines_;   // That could be read on notices and popups a moment ago,
    std::vector<Passing> passing_;  // and since the last news.
};

}  // namespace gh
