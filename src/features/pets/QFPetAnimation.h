#pragma once

#include "features/pets/QFPetActor.h"

namespace gh {

class SkeletonAnimation;

enum class PET_ANI_STATE {
    PET_ANI_NONE = 0,
    PET_ANI_IDLE = 1,
    PET_ANI_WALK = 2,
    PET_ANI_SELECT_UP = 3,
    PET_ANI_SELECT_LOOP = 4,
    PET_ANI_SELECT_DOWN = 5,
    PET_ANI_CHEER = 6,
    PET_ANI_SUMMON = 7,
    PET_ANI_BATTLE_CHEER = 8,
    MAX = 9,
};

// Plays the animations of a pet's skeleton, and leads from each that ends to the next. Without a skeleton it does
// nothing.
class QFPetAnimation : public Component {
public:
    void Init(PET_ANI_STATE first);

    PET_ANI_STATE AniState() const { return m_aniState; }
    void SetAniState(PET_ANI_STATE state);  // From its beginning. One that the skeleton lacks changes nothing.
    static std::string_view GetAniName(PET_ANI_STATE state);
    static bool GetAniWrapMode(PET_ANI_STATE state);  // Whether it loops.

    SkeletonAnimation* SkeletonAni() const { return m_skeletonAni; }
    void SetFlip(QFPetActor::FLIP_TYPE flip);
    void SetColor(Color color);
    void Suspend() { SetRunning(false); }
    void Resume() { SetRunning(true); }

    void Update() override;

private:
    void SetRunning(bool running);

    PET_ANI_STATE m_aniState = PET_ANI_STATE::PET_ANI_NONE;
    Ref<QFPetActor> m_petActor;
    Ref<SkeletonAnimation> m_skeletonAni;
};

}  // namespace gh
