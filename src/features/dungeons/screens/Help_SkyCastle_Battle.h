#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The page of the help book that shows whom one meets in the sky castle.
class Help_SkyCastle_Battle : public ScreenComponent<> {
public:
    void Awake() override;
    void OnDestroy() override;
};

}  // namespace gh
