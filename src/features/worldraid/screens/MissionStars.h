#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/words/Told.h"
#include "ui/ScreenPart.h"

namespace gh {

// A star for each mission of the world raid, lit once it is fulfilled. The style `.mission-stars` brings them.
//
//     Stars   .mission-stars        Get<MissionStars>("Stars").Show([&](int32_t wave) { return states[wave] > 0; });
class MissionStars : public ScreenComponent<>, public Told {
public:
    void Show(const std::function<bool(int32_t wave)>& isFulfilled) const;

    std::string InWords() const override;
};

}  // namespace gh
