#pragma once

#include <array>
#include <string_view>

#include "battle/squads/SquadTypes.h"
#include "engine/scene/Component.h"

namespace gh {

class QFUnitInstance;
class SkeletonAnimation;
struct HeroMetaInfo;
enum class ActorFacing;

// The auras of a model, and the picture of its active skills. It stands on the model's "core". What the model lacks is
// left out without a word.
class UnitEffect : public Component {
public:
    void Set(const HeroMetaInfo& meta, std::string_view bundlePath);  // All auras begin hidden.

    // --- The auras

    void SetAuraShow(bool body, bool weapon, bool bless);
    void ShowAurasOf(const QFUnitInstance& hero);  // Those that it has earned and the player has not switched off.
    void SetAdvanceBossAuraShow(bool show);

    // These leave the advance boss's aura alone.
    void SetEffect(int layer, ActorFacing facing, float magnification);
    void SetLayer(int layer);
    void SetDirection(ActorFacing facing);
    void SetMagnification(float factor);  // Of those that are shown; each call multiplies again.

    // --- The picture of a skill, which waits out of sight

    void SetASEPosition(Vector3 position, std::string_view animation, SquadSide side);
    void ResetASEPosition();

    static void PlayEffect(const GameObject& effect);
    static void MagnifyEffect(const GameObject& effect, float factor);

private:
    enum AuraKind { Bless, Body, Weapon1, Weapon2, AdvanceBoss, kAuraKinds };

    struct Aura {
        Ref<GameObject> object, particle;
    };

    struct Placement {
        Vector3 position, scale;
        Quaternion rotation;
    };

    void Attach(AuraKind kind, int32_t id, std::string_view anchorPath, std::string_view bone);
    void SetUpSkillObject(bool isSkeletal, std::string_view bundlePath);
    bool FollowBone(GameObject& object, std::string_view bone) const;
    void Show(AuraKind kind, bool shown);
    std::span<Aura> HeroAuras() { return std::span(auras_).first(AdvanceBoss); }
    GameObject* Skeleton() const;

    std::array<Aura, kAuraKinds> auras_;
    Ref<GameObject> skillEffectObject, skillEffectObject_sub, bladeDummyObject;
    Ref<SkeletonAnimation> skillObjectSA;
    Placement skillEffectRest_;
};

// How an effect is to be ordered among those whom it involves. Only content knows of it.
class UnitEffectSoringLayer : public Component {
public:
    int32_t targetLayer = 0, attackerLayer = 0, attackOtherLayer = 0;

    void Fields(FieldList& field) override;
};

}  // namespace gh
