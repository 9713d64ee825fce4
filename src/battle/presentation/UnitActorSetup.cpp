/*
 * MakeSettingType makes a loaded model fit for a screen, a battle, the village or a preview. It
 * checks the parts first, then sees to the collider and the clips, and last applies size, layers,
 * tags and name label according to the row that UseOf gives for the setting. Clips pass through
 * m_normal_clip_objs: LoadAniamtionClip fills the slot of a state, AddStateClip hands the clip to
 * the driver's Animation, and DestoryAsset empties the slots again. SetBcSizeBoss reads the type
 * that MakeSettingType stores, so it has to come afterwards.
 */
#include <algorithm>
#include <span>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "core/UtilScene.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/view/BoxCollider.h"

namespace gh {
namespace {

// With its centre at 35 and a height of 120 the common box reaches from -25 to 95. The boss box,
// 180 high around 50, reaches from -40 to 140 and is no wider.
constexpr Vector3 bcCenter{0, 35, 0}, bcSize{90, 120, 1};
constexpr Vector3 bcCenterBoss{0, 50, 0}, bcSizeBoss{90, 180, 1};
constexpr int32_t bcSizeBossUnit[] = {47244402, 48254402, 49264402};

enum class ModelPlace { Screen, Battle, Village, Preview };

struct ModelUse {
    ModelPlace place;
    UnitActor::MAGNIFICATION_TYPE size;
    std::span<const CHAR_ANI_STATE> states = {};  // Those whose clips it needs; empty for all.
};

// The setting's number is the index into kUses, so the rows must keep the order of ActorSetting.
// MAP is 5 and takes the sixth row. A new setting needs its row at the same place, for nothing
// checks the range.
const ModelUse& UseOf(ActorSetting setting) {
    using enum CHAR_ANI_STATE;
    using enum ModelPlace;
    using Size = UnitActor::MAGNIFICATION_TYPE;
    static constexpr CHAR_ANI_STATE kStanding[] = {CHAR_ANI_IDLE}, kHeld[] = {CHAR_ANI_SELECT_LOOP};
    static constexpr CHAR_ANI_STATE kStrolling[] = {CHAR_ANI_IDLE,      CHAR_ANI_SELECT_DOWN, CHAR_ANI_SELECT_LOOP,
                                                    CHAR_ANI_SELECT_UP, CHAR_ANI_WALK,        CHAR_ANI_B_ATTACK,
                                                    CHAR_ANI_CHEER};
    static constexpr ModelUse kUses[] = {
        {Screen, Size::UI},                          // UI
        {Screen, Size::UI, kStanding},               // UI_IDLE
        {Screen, Size::UI, kHeld},                   // UI_SIMPLE
        {Battle, Size::NORMAL},                      // BATTLE_HERO
        {Battle, Size::NORMAL},                      // BATTLE_ENEMY
        {Village, Size::MAP, kStrolling},            // MAP
        {Preview, Size::NORMAL},                     // PREVIEW_HERO
        {Preview, Size::NORMAL},                     // PREVIEW_ENEMY
        {Screen, Size::COSTUME, kStanding},          // COSTUME_UI
        {Screen, Size::COSTUME_PACKAGE, kStanding},  // COSTUME_UI_PACKAGE
    };
    return kUses[static_cast<int>(setting)];
}

// Two of a part are refused just as none is.
template <class Part>
void RequireOne(const GameObject& model, std::string_view name) {
    if (model.GetComponentsInChildren<Part>().size() != 1) throw InvalidOperationError(std::string(name) + " Not!");
}

// Reuses a child of that name, so a second set-up adds no twin. Position and rotation are reset
// even on a child that was there before, but its scale stays.
GameObject& ChildAtOrigin(GameObject& parent, const char* name) {
    GameObject* found = parent.FindOptional(name);
    GameObject& child = found ? *found : GameObject::Create(name, &parent);
    child.localPosition = {};
    child.localRotation = {};
    return child;
}

std::shared_ptr<AnimationClip> LoadBundledClip(std::string_view bundle, std::string_view name) {
    return ContentsManager::LoadExcepted<AnimationClip>(
        bundle, AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::ANIM));
}

// Works on states, so it must run after the clips have been added. A name the model has no state
// for is passed over.
void LoopRestingClips(Animation& clips) {
    for (const char* name : {"B_stun", "idle", "selectloop", "walk", "cheer"}) {
        if (AnimationState* clip = clips.State(name)) clip->wrapMode = WrapMode::Loop;
    }
}

}  // namespace

void UnitActor::MakeSettingType(SETTING_TYPE setting) {
    VerifyFormat();
    VerifyCollider(setting);
    VerifyAnimations(setting);
    type = setting;

    const ModelPlace place = UseOf(setting).place;
    SetMagnificationType(UseOf(setting).size);
    if (Row()) Introduce(Row()->field_name);
    // A model on a screen keeps the layers, the collider and the CharTransition state it came
    // with.
    if (place == ModelPlace::Screen) return;

    const int layer = place == ModelPlace::Village ? NameToLayer("VILLAGE_WORLD") : Game::battleMapLayer;
    Object().ForEachInChildren<Renderer>([layer](Renderer& part) {
        if (part.Kind() == RendererKind::Mesh) part.Object().layer = layer;
    });
    // It walks the model about, which is wanted in the village alone. VerifyFormat has made sure
    // that it was off until here.
    GetCT()->SetEnabled(place == ModelPlace::Village);

    // Can be followed without a check because VerifyCollider has left a box on the model.
    BoxCollider& collider = *Object().GetComponentInChildren<BoxCollider>();
    collider.SetEnabled(place != ModelPlace::Preview);
    if (place == ModelPlace::Battle) {
        collider.Object().tag = "tag_BattleUnit";
        // The common box is 1 deep, so this scale leaves it a depth of 0.005.
        collider.Object().localScale = {1, 1, 0.005f};
    } else if (place == ModelPlace::Village) {
        collider.Object().tag = "tag_WorkingActor";
        CreateUnitInfoUI();
    }
}

void UnitActor::VerifyFormat() {
    RequireOne<ZORCharAnimation>(Object(), "ZORCharAnimation");
    RequireOne<CharTransition>(Object(), "CharTransition");
    RequireOne<SpriteBatch>(Object(), "SpriteBatch");
    // A model must arrive with its transition off. One set up for the village has it on, so it
    // can't go through MakeSettingType again until that is switched off.
    if (GetCT()->Enabled()) throw InvalidOperationError("");
}

// Whoever fights has the same box. Elsewhere the model's own holds.
void UnitActor::VerifyCollider(SETTING_TYPE setting) {
    GameObject& member =
        ChildAtOrigin(ChildAtOrigin(Object(), "ConstructionCollider"), "ConstructionColliderMember_0*0");
    const bool fights = UseOf(setting).place == ModelPlace::Battle || UseOf(setting).place == ModelPlace::Preview;
    // A model without a box gets the common one even outside a fight, since MakeSettingType later
    // needs one in the village.
    if (member.GetComponent<BoxCollider>() && !fights) return;
    auto& box = member.GetOrAddComponent<BoxCollider>();
    box.SetCenter(bcCenter);
    box.SetSize(bcSize);
}

// VerifyCollider gives every fighter the common box, so the larger one has to be put on after it.
// The same boss in a preview keeps the common box.
void UnitActor::SetBcSizeBoss(int32_t rscId) {
    if (type != SETTING_TYPE::BATTLE_ENEMY || std::ranges::count(bcSizeBossUnit, rscId) == 0) return;
    GetCollider()->SetSize(bcSizeBoss);
    GetCollider()->SetCenter(bcCenterBoss);
}

// --- Clips

void UnitActor::VerifyAnimations(SETTING_TYPE setting) {
    CreateAnimation();
    Animation& clips = GetCA()->CreateAnimation();
    CreateActorByType(setting);
    for (const auto& clip : m_normal_clip_objs) {
        if (!clip) continue;
        // Once is the rule for the clips loaded here. LoopRestingClips then makes the exceptions,
        // on the states that AddStateClip has brought about.
        clip->wrapMode = WrapMode::Once;
        AddStateClip(clip);
    }
    LoopRestingClips(clips);
    UI_ANCHOR_TRANS();
}

void UnitActor::CreateAnimation() {
    // Removed at once, so that the old and the new component don't stand side by side on the
    // model.
    if (Animation* old = GetAnimation()) old->DestroyComponentImmediate();
    uaAnimation = Object().AddComponent<Animation>();
    for (const std::string_view name : Strings::UnitActorAnis::kClipNames)
        uaAnimation->AddClip(LoadBundledClip("UnitActorAnis/", name), name);
}

void UnitActor::CreateActorByType(SETTING_TYPE setting) {
    const auto states = UseOf(setting).states;
    for (const CHAR_ANI_STATE state : states) LoadAniamtionClip(state);
    // An empty list means that the setting wants all states, and this loop runs for that case
    // alone. CHAR_ANI_MAX must not exceed the 32 slots of m_normal_clip_objs.
    for (int state = 0; states.empty() && state < ZORCharAnimation::CHAR_ANI_MAX; ++state)
        LoadAniamtionClip(static_cast<CHAR_ANI_STATE>(state));

    SkeletonAnimation* skeleton = GetSA();
    // Loading has left the skeleton in whichever state came last, so the preview of a hero is put
    // back to idle.
    if (setting == SETTING_TYPE::PREVIEW_HERO && skeleton && skeleton->HasAnimation("idle"))
        skeleton->SetAnimation(0, "idle", true);
}

// A skeleton is left playing the state that was loaded last. Its clip is an empty one that lasts as long.
void UnitActor::LoadAniamtionClip(CHAR_ANI_STATE state) {
    std::shared_ptr<AnimationClip>& entry = m_normal_clip_objs[static_cast<int>(state)];
    const std::string name(ZORCharAnimation::GetAnimationName(state));
    // A filled slot is kept, so asking twice for a state neither loads its clip again nor disturbs
    // what the skeleton is playing.
    if (entry || name.empty()) return;

    SkeletonAnimation* skeleton = GetSA();
    const TrackEntry* playing = nullptr;
    if (skeleton && skeleton->HasAnimation(name))
        playing = skeleton->SetAnimation(0, name, ZORCharAnimation::SpineWrapMode(state));
    if (skeleton && !skeleton->Skin().empty()) {
        skeleton->ClearSkin();
        skeleton->SetSkin("skin_common");
    }

    ZORCharAnimation& driver = *GetCA();
    // The driver's own clip of that name is used as it is. The slot stays empty, and DestoryAsset
    // therefore has nothing to unload for it.
    if (driver.GetAnimation() && driver.GetAnimation()->HasClip(name)) return;
    const auto bundle = [&] { return "Prefabs/HeroGroup/" + std::to_string(driver.charImageNumber) + "/"; };
    // For a skeleton the clip carries just the time: an animation of 1.2 seconds gives an empty
    // clip of 1.2 seconds, and a state that the skeleton lacks gives one of length 0.
    entry = skeleton ? AnimationClip::Create(name, playing ? playing->Length() : 0)
                     : LoadBundledClip(bundle(), "AnimationClip/Normal/" + name);
}

void UnitActor::AddStateClip(const std::shared_ptr<AnimationClip>& clip) {
    if (GameObject* skeleton = GetST()) Util::SetLayer_ChildrenObjects(*skeleton, NameToLayer("MODELESS"));
    Animation& clips = GetCA()->GetAnimation() ? *GetCA()->GetAnimation() : GetCA()->CreateAnimation();
    if (!clips.HasClip(clip->name)) clips.AddClip(clip);
}

// On a skeleton, loading a new state also switches the running animation to it. The clip keeps the
// wrap mode it came with, as the steps of VerifyAnimations that set it are not run here.
bool UnitActor::LoadAnimationClipDirect(CHAR_ANI_STATE state) {
    LoadAniamtionClip(state);
    const auto& clip = m_normal_clip_objs[static_cast<int>(state)];
    if (clip) AddStateClip(clip);
    return clip != nullptr;
}

void UnitActor::SetAnimationsSoul() {
    if (!GetCA() || !GetSA()) throw NullReferenceError("The soul's model has no skeleton");
    LoopRestingClips(GetCA()->CreateAnimation());
}

void UnitActor::DestoryAsset() {
    for (auto& clip : m_normal_clip_objs) {
        // The slot is emptied as the clip is handed over, so a second call does not unload it
        // twice.
        if (clip) ContentsManager::UnloadAsset(std::exchange(clip, nullptr));
    }
    if (GetAnimation()) uaAnimation->SetEnabled(false);
}

}  // namespace gh
