#pragma once

#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class RankerInfo;

// The party that another player fields in the arena: five heroes on "Hero01" to "Hero05" below the path, and the pet
// on "Pet_Button/PetUnit". A tap on them tells more, but not how far the pet has grown.
struct OpposingParty {
    std::string_view heroes;
    float heroSize, petSize;

    void Show(const ScreenPart& card, const RankerInfo& opponent) const;
};

}  // namespace gh
