#pragma once

#include <array>
#include <memory>
#include <string_view>

#include "battle/presentation/QFActor.h"
#include "battle/presentation/UnitActorAnis.h"

namespace gh {

class Animation;
class AnimationClip;
class CharTransition;
class FixedSizeUI;
class Renderer;
class QFUnitInstance;
class SkeletonAnimation;
class UnitEffect;
class ZORCharAnimation;
enum class CHAR_ANI_STATE;
struct Unit;

// The use that a model is set up for.
enum class ActorSetting {
    UI,
    UI_IDLE,
    UI_SIMPLE,
    BATTLE_HERO,
    BATTLE_ENEMY,
    MAP,
    PREVIEW_HERO,
    PREVIEW_ENEMY,
    COSTUME_UI,
    COSTUME_UI_PACKAGE,
};

// The model of a hero, an enemy or a summon. It stands on the model's root; content/ui/Models/Figure.ui shows the rest.
class UnitActor : public QFActor {
public:
    using SETTING_TYPE = ActorSetting;
    enum class MAGNIFICATION_TYPE { NORMAL, BOSS, WORLDBOSS, UI, MAP, COSTUME, COSTUME_PACKAGE };
    enum class ANI_TYPE { SUMMON, DIE, GHOST_SUMMON, BLOW_GHOST, CONTINUE_DAMAGE, RETURN };

    std::shared_ptr<QFUnitInstance> base_unit;
    SETTING_TYPE type = SETTING_TYPE::UI;
    Ref<FixedSizeUI> FsUI;  // Its name label in the village.

    const Unit* Row() const;              // Of its unit, or none.
    static bool IsBoss(const Unit* row);  // One of the five kinds that enter and die in their own way.

    // --- Setting up (UnitActorSetup.cpp)

    void MakeSettingType(SETTING_TYPE setting);  // Runs the steps below. Raises for a model that lacks a part.
    void VerifyFormat();
    void VerifyCollider(SETTING_TYPE setting);
    void VerifyAnimations(SETTING_TYPE setting);
    void CreateAnimation();
    void CreateActorByType(SETTING_TYPE setting);
    void LoadAniamtionClip(CHAR_ANI_STATE state);

    bool LoadAnimationClipDirect(CHAR_ANI_STATE state);  // One more state; false when the model has no clip for it.
    void SetAnimationsSoul();
    void SetBcSizeBoss(int32_t rscId);
    void DestoryAsset();

    // --- Playing

    void PlayUnitActorAni(ANI_TYPE animation);
    void PlayUnitActorAni_Immediate(ANI_TYPE animation) { PlayUnitActorAni(animation); }
    void PlayUnitActorAni_ByCoroutine(ANI_TYPE animation);  // After a random moment.
    void PlayCastScale();
    void PlayReturnScale();
    bool IsPlayReturnScale();
    bool IsPlaying(Strings::UnitActorAnis::ANI clip);
    void StopAnimation();

    void Introduce(std::string_view name) const;  // To those who read the screen.

    // --- Its size

    MAGNIFICATION_TYPE GetMagnificationType() const { return mag_type; }
    void SetMagnificationType(MAGNIFICATION_TYPE magnification);
    float GetMagnification() const { return size_magnification; }
    void SetMagnification(float factor) { size_magnification = factor; }  // For the next UpdateMagnification.
    void UpdateMagnification();

    // --- Its parts; all but the anchor may be none

    ZORCharAnimation* GetCA();
    CharTransition* GetCT();
    UnitEffect* GetUT();
    SkeletonAnimation* GetSA() const;
    GameObject* GetST() const;
    Animation* GetAnimation();
    Renderer* GetSkinnedMeshRenderer() const;
    BoxCollider* GetCollider() const { return GetBoxColliderObject(); }
    GameObject* UI_ANCHOR_TRANS();

    static UnitActor* GetUnitActor_AsMasterOfCollider(const GameObject& collider);
    static UnitActor* GetUnitActor_AsCharTransition(const GameObject& core);

    // --- In the village (UnitActorVillage.cpp)

    void CreateUnitInfoUI();
    void SetUnitInfoUI();
    static void RefreshAurora();  // And levels and stars, after heroes have grown or the setting has changed.

    void ResponseByClicked() override;
    GameObject* GetModelingObject() override;
    void UpdateUI(Vector3 position) override;
    void SetActorWalkAsideAction() override;
    bool IsWalking() override;
    std::optional<Vector2> Destination() override;

    // The overlap checks for heroes alone.
    static UnitActor* IsCrashWithOtherCharacter(const UnitActor& origin, UnitActor& other);
    static std::vector<UnitActor*> IsCrashWidthOther(const UnitActor* actor);
    static std::vector<UnitActor*> IsCrashWithOtherCharacterByCharTransition(const GameObject& object);
    static void IsCrashWidthOherCharacterBySelectDown(QFActor* actor);
    static Bounds GetBoundsBySkinnedMeshrenderer(const Renderer& mesh, Vector3 scale);

private:
    void AddStateClip(const std::shared_ptr<AnimationClip>& clip);
    void Play(Strings::UnitActorAnis::ANI clip);
    Strings::UnitActorAnis::ANI ReturnClip() const;
    void PlayEffect(std::string_view path) const;
    void PlaySummon();
    void PlayBossSummon(const Unit& row);
    void PlaySummonClip();
    void PlayDie();
    Routine PlayAfterAMoment(ANI_TYPE animation);

    float size_magnification = 1;
    MAGNIFICATION_TYPE mag_type = MAGNIFICATION_TYPE::NORMAL;
    std::array<std::shared_ptr<AnimationClip>, 32> m_normal_clip_objs;  // By state.

    Ref<GameObject> ui_anchorTransform;
    Ref<ZORCharAnimation> m_CA;
    Ref<CharTransition> m_CT;
    Ref<UnitEffect> m_UE;
    Ref<Animation> uaAnimation;
};

}  // namespace gh
