#pragma once

#include "lobby/icons/ISideIcon.h"

namespace gh {

// Tells which story dungeon is next, and leads there.
class StorySideIcon : public ISideIcon {
public:
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;
    void SetStoryText();
};

}  // namespace gh
