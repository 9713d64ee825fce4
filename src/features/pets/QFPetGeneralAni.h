#pragma once

#include "engine/scene/Component.h"

namespace gh {

class Animation;

// Plays the clips that a pet's whole model shares with the heroes.
class QFPetGeneralAni : public Component {
public:
    enum class GENERAL_ANI_TYPE { SUMMON, MAX };

    void Init();  // It stands still until it is resumed.
    void PlayActionByType(GENERAL_ANI_TYPE type);
    static std::string_view GetAniNameByType(GENERAL_ANI_TYPE type);
    void Suspend();
    void Resume();

private:
    Animation& Ani();
};

}  // namespace gh
