#pragma once

#include <cstdint>
#include <memory>

#include "battle/presentation/QFActor.h"

namespace gh {

class AudioSource;
class FixedSizeUI;
class QFPetActorTransition;
class QFPetAnimation;
class QFPetEffect;
class QFPetGeneralAni;
class QFPetInstance;
enum class PET_ANI_STATE;

// The model of a pet, on a screen, in the village or beside a squad. It stands on the model's root;
// content/ui/Models/Pet.ui shows the rest. What the model lacks is left out without a word.
class QFPetActor : public QFActor {
public:
    enum class FLIP_TYPE : int32_t { F_LEFT_T_RIGHT, F_RIGHT_T_LEFT };  // It faces right, or left.
    enum class PET_SETTING_TYPE : int32_t { UI, VILLAGE, BATTLE_MY, BATTLE_ENEMY, SUMMON };
    enum class ACTOR_TRANSITION_STATE {
        IDLE,
        WALK,
        ACTION,
        OTHER,
        LAST_ACTION,
        FINISH_LAST_ACTION,  // These two are never kept: they end in IDLE with fresh waits.
        FINISH_LAST_OTHER,
        FORCED_WALK,
        DEFEAT,
        RETURN,
    };

    // Once, right after it is added. An actor for a battle is left suspended.
    void MakeSetting(FLIP_TYPE flip, PET_SETTING_TYPE settingType, std::shared_ptr<QFPetInstance> pet);
    static float GetMagnification(PET_SETTING_TYPE settingType);

    std::shared_ptr<QFPetInstance> PetInstance() const { return m_petInstance; }
    FixedSizeUI* PetInfoUI() const { return m_petInfoUI; }                          // Only in the village,
    QFPetActorTransition* GetActorTransition() const { return m_actorTransition; }  // as is this.
    AudioSource* Audio() const { return m_audioSource; }  // None when the model brought its own.

    // --- What it does

    ACTOR_TRANSITION_STATE GetActorState() const { return m_actorState; }
    void SetActorState(ACTOR_TRANSITION_STATE state);
    void PlayAction(ACTOR_TRANSITION_STATE state);  // Only its animation.
    void PlayAnimationByAniState(PET_ANI_STATE state);
    void SetPosition(float x, float y);  // Of a village pet.
    void Suspend() { SetRunning(false); }
    void Resume() { SetRunning(true); }

    // --- How it looks

    void TurnLeft() { SetFlipType(FLIP_TYPE::F_RIGHT_T_LEFT); }
    void TurnRight() { SetFlipType(FLIP_TYPE::F_LEFT_T_RIGHT); }
    void SetFlipType(FLIP_TYPE flip);
    void SetPetColor(Color color);
    void PlayEff(bool on);
    void SetPetInfoUpdate();

    // --- Under the finger

    void SelectUp();
    void SelectDown();

    void ResponseByClicked() override;
    GameObject* GetModelingObject() override { return nullptr; }
    void UpdateUI(Vector3 position) override;
    void SetActorWalkAsideAction() override;
    bool IsWalking() override;
    std::optional<Vector2> Destination() override;

    void Update() override;
    void OnDestroy() override;

private:
    void SetEffect();
    void SetMagnification();
    void SetPetInfo();
    void SetBoxColliderTag(std::string_view tag);
    void SetLayer(std::string_view layerName);
    void SetRunning(bool running);
    void React(PET_ANI_STATE animation);

    std::shared_ptr<QFPetInstance> m_petInstance;
    PET_SETTING_TYPE m_petSetting = PET_SETTING_TYPE::UI;
    ACTOR_TRANSITION_STATE m_actorState = ACTOR_TRANSITION_STATE::IDLE;
    Ref<QFPetAnimation> m_petAni;
    Ref<QFPetGeneralAni> m_generalAni;
    Ref<QFPetEffect> m_petEffect;
    Ref<QFPetActorTransition> m_actorTransition;
    Ref<FixedSizeUI> m_petInfoUI;  // The village destroys it with the actor.
    Ref<AudioSource> m_audioSource;
};

}  // namespace gh
