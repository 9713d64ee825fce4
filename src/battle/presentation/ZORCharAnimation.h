#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

class Animation;
class BattleSquadSlot;
class Renderer;
class SkeletonAnimation;
class UnitActor;
enum class WrapMode;
struct AnimationEvent;
struct Unit;

enum class CHAR_ANI_STATE {
    CHAR_ANI_NONE,
    CHAR_ANI_IDLE,
    CHAR_ANI_WALK,
    CHAR_ANI_SELECT_UP,
    CHAR_ANI_SELECT_LOOP,
    CHAR_ANI_SELECT_DOWN,
    CHAR_ANI_CHEER,
    CHAR_ANI_B_SUMMON,
    CHAR_ANI_B_SUMMON2,
    CHAR_ANI_B_DIE,
    CHAR_ANI_B_ATTACK,
    CHAR_ANI_B_DAMAGE,
    CHAR_ANI_B_BUFF,
    CHAR_ANI_B_SKILL,
    CHAR_ANI_B_SKILL2,
    CHAR_ANI_B_SKILL3,
    CHAR_ANI_B_SKILL4,
    CHAR_ANI_B_SKILL5,
    CHAR_ANI_B_GHOST_SUMMON,
    CHAR_ANI_B_STUN,
    CHAR_ANI_B_FINAL_DAMAGE,
    CHAR_ANI_B_BLOW_SOUL,
    CHAR_ANI_B_CONTINUE_DAMAGE,
    CHAR_ANI_B_FINAL_CONTINUE_DAMAGE,
    CHAR_ANI_B_DIE_1,
    CHAR_ANI_B_DIE_2,
    CHAR_ANI_B_DIE_3,
    CHAR_ANI_CHEER_1,
    CHAR_ANI_CHEER_2,
    CHAR_ANI_CHEER_3,
    CHAR_ANI_B_REBIRTH,
    CHAR_ANI_B_DIE_LOOP,
};

enum class ActorFacing { F_LEFT_T_RIGHT = 0, F_RIGHT_T_LEFT = 1 };  // The player's side has the first.

// Drives the clips and the colours of a model, and tells its slot when an entrance or a death has ended. It stands on
// the model's "core". A model with a "core/Spine" is skeletal: its skeleton moves it, and the clips of the core are
// empty. Any other is moved by those clips.
class ZORCharAnimation : public Component {
public:
    using CHAR_ANI_STATE = gh::CHAR_ANI_STATE;
    using FLIP_TYPE = ActorFacing;
    static constexpr int CHAR_ANI_MAX = 32;

    FLIP_TYPE flipType = FLIP_TYPE::F_RIGHT_T_LEFT;
    int32_t charImageNumber = -1;

    // --- Setting up, in this order

    void SetInfo(int32_t imgId, int layer);
    void SetInfo(const Unit& row, int layer);
    void Init();

    void Face(FLIP_TYPE facing);
    void EventStart(GameObject* skeleton);  // Listens to its events, once however often it is called.

    // --- Its parts; each may be none

    UnitActor* GetUA() const;
    Animation* GetAnimation();
    Animation& CreateAnimation();  // In place of the one that it has.
    bool IsSpine() const { return isSpine_; }
    SkeletonAnimation* GetSpineAnimation() const;
    GameObject* GetSprManagerSpine() const;

    // --- Its state

    CHAR_ANI_STATE AniState() const { return aniState; }
    void SetAniState(CHAR_ANI_STATE state);
    void SetAniState_Immediately(CHAR_ANI_STATE state, float fadeTime = 0);  // No tint, and a loop begins at its start.
    void SetStun();
    void UnsetStun();
    bool IsStunning() const { return bStun; }
    bool IsPlayingDamageAnimation() const;
    bool IsFalling() const;

    // --- The clips of the states

    static std::string_view GetAnimationName(CHAR_ANI_STATE state);
    static bool SpineWrapMode(CHAR_ANI_STATE state);                           // Whether its clip loops.
    float GetCurrentAniTime(CHAR_ANI_STATE state);                             // The length of its clip.
    CHAR_ANI_STATE GetAniState_WithMatchingAsClipName(std::string_view clip);  // Raises for a clip of no state.
    bool GetAniWrap(std::string_view clip);  // Takes that clip's state without playing it; answers whether it loops.

    // --- Clips by name. The state rests while one is awaited or loops.

    void PlayAnimation(std::string_view name, float waitTime, float fadeTime, float animationTime);
    void PlayAnimationWithLoop(std::string_view name);
    void StopAnimationWithLoop();

    // --- Its colours (ZORCharAnimationColors.cpp)

    void SetOriginColor();
    void SetDamageColor();
    void SetDamageColorRed();
    void SetDarkColor();
    void SetSpineDarkColor();
    void SetColor(Color color);  // Of every sprite below it.
    void DieOriginColor();       // Makes it ready to fade.
    void DieOriginColorForSoul();
    Routine ResurrectChangeColor();

    void Update() override;
    void OnDestroy() override;
    void Fields(FieldList& field) override;

private:
    // Sprites are neutral at half intensity, a skeleton at white.
    struct Tint {
        Color sprite = Color::Clear(), spine = Color::Clear();
    };

    Routine WaitAndPlayAni(std::string name, float waitTime, float fadeTime, float animationTime);
    void TintForState();
    void PlayStateClip();
    void Paint(const Tint& tint);
    bool Fade(Tint& tint, float step);
    bool DieChangeColor();  // These two answer whether the fade goes on.
    bool DieChangeColorForSoul();

    // One frame of the state (ZORCharAnimationSteps.cpp)
    void SetAni();
    bool IsClipPlaying();
    bool IsFinished();
    void Settle();
    void StepCheer();
    void EndSummon();
    void CutEntranceShort() const;
    void StartDying();
    void StepDeath();
    void ReviveByBuff();
    void EndSoul();
    BattleSquadSlot* Slot() const;

    // What the skeleton tells (ZORCharAnimationEvents.cpp)
    void HandleEvent(const AnimationEvent& event);
    void ChangeBossSkin();

    std::string dash1EventName = "dash1";
    std::string skillobjectEventName = "skill_object";
    std::string petBossLastAttackEventName = "Last_Attack";
    std::string advanceBossSkinChangeEventName = "Boss_SkinChange";
    std::string worldRaidSummonEndName = "WorldRaid_Summon_End";
    std::string worldRaidDieName = "WorldRaid_Die";

    CHAR_ANI_STATE aniState = CHAR_ANI_STATE::CHAR_ANI_NONE;
    bool bInitialized = false;
    bool bRequstWaitAndPlayAni = false;
    bool bStun = false;
    bool isDamageColoring = false;
    bool isSpine_ = false;
    WrapMode prevWrapMode{};
    Tint dieColor, dieColorSoul;

    Ref<Renderer> already_created_sm;  // The batch of its sprites.
    Ref<Animation> zorAnimation;
    Ref<GameObject> spr_manager_spine;
    Ref<SkeletonAnimation> spineAnimation;
};

}  // namespace gh
