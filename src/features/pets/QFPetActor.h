#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

class QFPetInstance;

// The model of a pet.
class QFPetActor : public Component {
public:
    enum class FLIP_TYPE : int32_t { F_LEFT_T_RIGHT, F_RIGHT_T_LEFT };
    enum class PET_SETTING_TYPE : int32_t { UI, VILLAGE, BATTLE_MY, BATTLE_ENEMY, SUMMON };

    void MakeSetting(FLIP_TYPE flip, PET_SETTING_TYPE settingType, std::shared_ptr<QFPetInstance> pet) {
        Pending("QFPetActor::MakeSetting", flip, settingType, pet);
    }
};

}  // namespace gh
