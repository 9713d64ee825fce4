#pragma once

#include "engine/words/Phrase.h"

namespace gh {

using Lines = std::vector<Phrases>;

// What is read together: a popup, the village, a notice.
struct Part {
    const GameObject* object = nullptr;
    std::string heading = {};              // words/Headed.h
    bool isAside = false, passes = false;  // words/Aside.h
    Lines lines;
};

// The phrases as people read a screen: what stands aside first and what lies on top last; in each part line by line,
// and what lies on one plate without a break. Plates of one size, as the cards of a list, have a line each.
std::vector<Part> InReadingOrder(Phrases phrases, std::span<const Seen> sight);

}  // namespace gh
