/*
 * Hangs auras and a skill picture on a hero's model and steers them during play. Set loads them by
 * the ids in the hero's meta data, seats them on their anchors or bones and leaves the auras
 * hidden, so it must run before the other methods have anything to work on. Showing, layer,
 * direction and size then act on the auras_ array, where an empty entry is passed over. The skill
 * picture goes its own way: SetASEPosition brings it to a place and plays it, and ResetASEPosition
 * returns it to the rest recorded at set-up.
 */
#include "battle/presentation/UnitEffect.h"

#include "app/ContentsManager.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/HeroMetaInfo.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "core/UtilScene.h"
#include "engine/animation/BoneFollower.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Template.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const TemplateComponent<UnitEffectSoringLayer> registered("UnitEffectSoringLayer");

constexpr float directionDepth = 3, directionDepthForBladeDummy = 20;

std::shared_ptr<Template> LoadModelPart(std::string_view bundle, std::string_view name) {
    return ContentsManager::LoadExcepted<Template>(
        bundle, AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::PREFAB));
}

// "model/core/hand/sword" is "hand/sword".
std::string_view BelowCore(std::string_view path) {
    // Each round cuts one part and its slash. A path without a slash is cut down to nothing, and
    // on an empty path the sum wraps round to 0, so nothing is cut too far.
    for (int part = 0; part < 2; ++part) path.remove_prefix(std::min(path.find('/'), path.size() - 1) + 1);
    return path;
}

// A first seat. SetDirection later replaces the position.
void SeatAura(GameObject* object) {
    if (!object) return;
    object->localPosition = {0, 1, 0};
    object->localRotation = {};
    object->localScale = Vector3::One();
}

}  // namespace

void UnitEffect::Set(const HeroMetaInfo& meta, std::string_view bundlePath) {
    const bool isSkeletal = meta.ef_spine_id == 1;
    // Bones count for a skeletal model alone. Elsewhere the effects just hang on their anchors.
    const auto bone = [isSkeletal](std::string_view name) { return isSkeletal ? name : ""; };
    Attach(Bless, meta.ef_bless_id, meta.ef_bless_anchor, bone("Particle_body"));
    Attach(Body, meta.ef_body_id, meta.ef_body_anchor, bone("Particle_body"));
    Attach(AdvanceBoss, meta.ef_advanceboss_body_id, meta.ef_advanceboss_body_anchor, bone("Particle_body"));
    Attach(Weapon1, meta.ef_weapon_1_id, meta.ef_weapon_1_anchor, bone("Particle_weapon"));
    Attach(Weapon2, meta.ef_weapon_2_id, meta.ef_weapon_2_anchor, bone("Particle_weapon2"));

    // The rest is recorded during this step, so it is done once. A second round could take a
    // picture in mid-skill for one at rest.
    if (!skillEffectObject) SetUpSkillObject(isSkeletal, bundlePath);
    if (!bladeDummyObject) bladeDummyObject = Object().FindOptional("blade_dummy");
    // Without its bone the dummy would stay behind while the skeleton moves, so it is hidden.
    if (bladeDummyObject && isSkeletal && !FollowBone(*bladeDummyObject, "blade_dummy"))
        bladeDummyObject->SetActive(false);
}

void UnitEffect::Attach(AuraKind kind, int32_t id, std::string_view anchorPath, std::string_view bone) {
    // An id of 0 or a missing anchor path means that the hero has no such aura.
    if (id == 0 || anchorPath.empty()) return;
    const auto model = LoadModelPart("Prefabs/HeroEffect/", std::to_string(id));
    GameObject* anchor = Object().FindOptional(BelowCore(anchorPath));
    if (!model || !anchor) return;

    Aura& aura = auras_[kind];
    aura.object = model->Instantiate(anchor);
    // Hides the anchor and not the aura, so that a later Show can't bring back an aura that has no
    // bone to follow.
    if (!bone.empty() && !FollowBone(*aura.object, bone)) anchor->SetActive(false);
    // Bless and AdvanceBoss get no particle, so SetDirection shifts their parts as one piece.
    if (kind != Bless && kind != AdvanceBoss) aura.particle = aura.object->FindOptional("particle");
    SeatAura(aura.object);
    SeatAura(aura.particle);
    Show(kind, false);
}

void UnitEffect::SetUpSkillObject(bool isSkeletal, std::string_view bundlePath) {
    skillEffectObject = Object().FindOptional("skill_object");
    if (!skillEffectObject) return;

    // Without a skeleton there is no picture to load. The object found on the model is then moved
    // about by itself.
    const auto picture = isSkeletal ? LoadModelPart(bundlePath, "skill_object") : nullptr;
    if (picture && picture->Root().FindOptional("spr_manager_spine")) {
        skillEffectObject_sub = picture->Instantiate(skillEffectObject);
        skillObjectSA = skillEffectObject_sub->Find<SkeletonAnimation>("spr_manager_spine");
        skillEffectObject->SetPosition({0, 10000, 0});
    }
    // Recorded after the move out of sight, so that this is where ResetASEPosition puts a skeletal
    // picture. Taken earlier, the rest would be the place where the model had it.
    skillEffectRest_ = {skillEffectObject->localPosition, skillEffectObject->localScale,
                        skillEffectObject->localRotation};
}

GameObject* UnitEffect::Skeleton() const {
    // The skeleton is looked for beside "core", under their common parent.
    return Object().Parent() ? Object().Parent()->FindOptional("spr_manager_spine") : nullptr;
}

// False only when the model has a skeleton without that bone.
bool UnitEffect::FollowBone(GameObject& object, std::string_view bone) const {
    // A follower that is already there is taken as it is, and its bone is not compared.
    if (object.GetComponent<BoneFollower>()) return true;
    auto& follower = object.AddComponent<BoneFollower>();
    auto* skeleton = Skeleton() ? Skeleton()->GetComponent<SkeletonAnimation>() : nullptr;
    return !skeleton || follower.Follow(skeleton, bone);
}

// --- The auras

void UnitEffect::Show(AuraKind kind, bool shown) {
    if (GameObject* aura = auras_[kind].object) aura->SetActive(shown);
}

void UnitEffect::SetAuraShow(bool body, bool weapon, bool bless) {
    Show(Body, body);
    Show(Weapon1, weapon);
    Show(Weapon2, weapon);
    Show(Bless, bless);
}

void UnitEffect::ShowAurasOf(const QFUnitInstance& hero) {
    const bool isBlessOff =
        UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::BLESS_EFFECT_STOP_HERO);
    // The player's switch holds back the blessing alone. Body and weapon auras follow the hero.
    SetAuraShow(hero.CanAuraBody(), hero.CanAuraWeapon(), hero.CanAuraBless() && !isBlessOff);
}

void UnitEffect::SetAdvanceBossAuraShow(bool show) {
    Show(AdvanceBoss, show);
}

void UnitEffect::SetEffect(int layer, ActorFacing facing, float magnification) {
    SetLayer(layer);
    SetDirection(facing);
    SetMagnification(magnification);
}

void UnitEffect::SetLayer(int layer) {
    // HeroAuras takes the entries before AdvanceBoss, so that kind must stay behind the other four
    // in AuraKind.
    for (const Aura& aura : HeroAuras()) {
        if (aura.object) Util::SetLayer_ChildrenObjects(*aura.object, layer);
    }
    // The skill object changes layer just on a model with a skeleton.
    if (skillEffectObject && Skeleton()) Util::SetLayer_ChildrenObjects(*skillEffectObject, layer);
}

void UnitEffect::SetDirection(ActorFacing facing) {
    // Facing from left to right puts an aura at 3, its particle at 20 and the blade dummy at -20.
    // The other way round the signs are swapped.
    const float side = facing == ActorFacing::F_LEFT_T_RIGHT ? 1 : -1;
    for (const Aura& aura : HeroAuras()) {
        if (aura.object) aura.object->localPosition = {0, side * directionDepth, 0};
        if (aura.particle) aura.particle->localPosition = {0, side * directionDepthForBladeDummy, 0};
    }
    if (bladeDummyObject) bladeDummyObject->localPosition = {0, 0, -side * directionDepthForBladeDummy};
}

void UnitEffect::SetMagnification(float factor) {
    for (const Aura& aura : HeroAuras()) {
        if (aura.object) MagnifyEffect(*aura.object, factor);
    }
}

// Multiplies what is there, so calls add up: 1.5 given twice makes 2.25. To undo a factor, pass
// its inverse.
void UnitEffect::MagnifyEffect(const GameObject& effect, float factor) {
    effect.ForEachInChildren<ParticleSystem>([factor](ParticleSystem& particles) {
        particles.startSizeMultiplier *= factor;
        particles.startSpeedMultiplier *= factor;
    });
}

// --- The picture of a skill

void UnitEffect::SetASEPosition(Vector3 position, std::string_view animation, SquadSide side) {
    if (!skillEffectObject) return;
    skillEffectObject->SetPosition(position);
    // The sub-object exists whenever this skeleton does, so the next line needs no check of its
    // own.
    if (!skillObjectSA) return;
    skillEffectObject_sub->localPosition = {0, 0, side == SquadSide::HERO ? 1.f : -1.f};
    // If the skeleton lacks the animation, the picture is still moved and keeps what it was
    // playing.
    if (skillObjectSA->HasAnimation(animation)) skillObjectSA->SetAnimation(0, animation, false);
}

void UnitEffect::ResetASEPosition() {
    if (!skillEffectObject) return;
    // These are local values, so the resting place moves along with the model.
    skillEffectObject->localPosition = skillEffectRest_.position;
    skillEffectObject->localScale = skillEffectRest_.scale;
    skillEffectObject->localRotation = skillEffectRest_.rotation;
}

void UnitEffect::PlayEffect(const GameObject& effect) {
    effect.ForEachInChildren<ParticleSystem>([](ParticleSystem& particles) {
        // Stopping and clearing first makes an effect that is still running begin anew, without
        // leftover particles. Children are left out of each call because the walk reaches them one
        // by one.
        particles.Stop(WithChildren::No);
        particles.Clear(WithChildren::No);
        particles.Play(WithChildren::No);
    });
}

void UnitEffectSoringLayer::Fields(FieldList& field) {
    field("targetLayer", targetLayer);
    field("attackerLayer", attackerLayer);
    field("attackOtherLayer", attackOtherLayer);
}

}  // namespace gh
