#pragma once

#include <array>
#include <cstdint>

#include "battle/squads/SquadTypes.h"
#include "features/pets/QFPetAnimation.h"

namespace gh {

class BattleSquad;

// The pets that stand beside the two squads. They do not fight: they come and go with their side, cheer for it and fall
// with it. For a side without a pet everything does nothing.
class QFPetBattle {
public:
    using PET_BATTLE_TYPE = SquadSide;
    enum class EFF_TYPE { SUMMON, DEFEAT, CASTING, MAX };

    // --- From the pool to the field and back

    void LoadPet();
    void SetCampPositionByType(PET_BATTLE_TYPE side, Vector3 camp, Vector3 summonPoint);
    void SetPetByType(PET_BATTLE_TYPE side);
    void SummonPetByType(PET_BATTLE_TYPE side);
    void ReturnPetByType(PET_BATTLE_TYPE side);
    void DefeatPet(PET_BATTLE_TYPE side);
    void DestroyPetModelInPool();
    void Clear();

    // --- On the field

    QFPetActor* GetPetActorByType(PET_BATTLE_TYPE side) const { return camps_[side != SquadSide::HERO].actor; }
    void PlayAnimationByType(PET_BATTLE_TYPE side, PET_ANI_STATE state);
    void PlayEffByType(PET_BATTLE_TYPE side, EFF_TYPE effect);
    void PlayCastingEff(PET_BATTLE_TYPE side) { PlayEffByType(side, EFF_TYPE::CASTING); }
    void SetPetDarkColor(PET_BATTLE_TYPE side);
    void SetPetOriginColor();
    static void SelectUpPetInfo(QFPetActor* actor);
    static void SelectDownPetInfo(QFPetActor* actor);

    static int32_t GetPetRelationSkillID(const BattleSquad& squad);  // 0 without one.

private:
    struct Camp {
        Ref<GameObject> camp, summonPoint, effects, pool;
        Ref<QFPetActor> actor;  // Once it was shown.
    };

    Camp& CampOf(PET_BATTLE_TYPE side);
    QFPetActor* SetActorByImgIDByType(PET_BATTLE_TYPE side, int32_t imgId);
    bool Withdraw(PET_BATTLE_TYPE side, std::string_view sound, EFF_TYPE effect);

    std::array<Camp, 2> camps_;
};

}  // namespace gh
