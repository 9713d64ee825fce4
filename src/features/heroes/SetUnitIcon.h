#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace gh {

// Shows one fixed hero without any code of the screen:
//
//     Example   SetUnitIcon rsc_id=10001 quality=3 isShowQuality size=100x100
class SetUnitIcon : public Component {
public:
    int32_t rsc_id = 0, lv = 0, quality = 0, powerup_lv = 0;
    bool isShowLevel = false, isShowQuality = false, isShowPowerup = false;
    Vector2 size;

    void SetUnitInfo();

    void Start() override;
    void Fields(FieldList& field) override;
};

}  // namespace gh
