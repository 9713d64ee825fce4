/*
 * Wraps what the battle does with HUD objects, so that callers may pass the result of a lookup on
 * without testing it. A null object or an absent component makes a call do nothing, or answer null
 * or false. Groups are hidden by moving them far aside, clips go through the object's Animation,
 * and names and level texts may vary with the region.
 */
#include "battle/loop/HudObjects.h"

#include "core/UtilUI.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/GameObject.h"
#include "net/QFServerManager.h"
#include "ui/AlignCenterObjects.h"
#include "ui/LocalizedText.h"
#include "ui/widgets/AniEvent.h"

namespace gh {

namespace {

Animation* ClipsOf(const GameObject* object) {
    return object ? object->GetComponent<Animation>() : nullptr;
}

}  // namespace

// Null in gives null out, so lookups can be nested.
GameObject* Hud::Find(const GameObject* root, std::string_view path) {
    return root ? root->Find(path) : nullptr;
}

void Hud::SetActive(GameObject* object, bool active) {
    if (object) object->SetActive(active);
}

void Hud::SetActive(const GameObject* root, std::string_view path, bool active) {
    SetActive(Find(root, path), active);
}

void Hud::Move(GameObject* object, Vector3 localPosition) {
    if (object) object->localPosition = localPosition;
}

void Hud::Attach(GameObject* object, GameObject* parent, Vector3 localPosition) {
    if (!object || !parent) return;
    object->SetParentKeepLocal(parent);
    object->localPosition = localPosition;
}

void Hud::SetHeight(Sprite* sprite, float height) {
    if (sprite) sprite->SetSize(sprite->width, height);
}

void Hud::Center(const GameObject* row) {
    if (auto* layout = row ? row->Find<AlignCenterObjects>("") : nullptr)
        layout->UpdatePosition(AlignCenterObjects::HideType::All);
}

std::string Hud::LevelText(std::string_view prefix, int32_t level) {
    return QFServerManager::IsChinaServerAndLanguage() ? LocalizedText::Get("Common_LevelForVorad", level)
                                                       : Format("{0}{1}", prefix, level);
}

void Hud::HideGroup(GameObject* group, bool hide, HorizontalEdge horizontal, VerticalEdge vertical, float z) {
    if (!group) return;
    ScreenPlacement* placement = group->GetComponent<ScreenPlacement>();
    if (!placement) placement = Util::CreateEZScreenPlacement(group->Path(), true, horizontal, vertical);

    // Hiding moves the group 10000 units sideways and leaves it active. Its placement is disabled
    // meanwhile, or it could pull the group back. On showing, x returns to 0 before the placement
    // puts the group at its edge.
    group->localPosition = {hide ? hideVector.x : 0, 0, z};
    if (!placement) return;
    placement->SetEnabled(!hide);
    if (!hide) placement->PlaceWithAllBelow();
}

bool Hud::Play(const GameObject* object, std::string_view clip) {
    Animation* clips = object ? object->Find<Animation>("") : nullptr;
    return clips && (clip.empty() ? clips->Play() : clips->Play(clip));
}

bool Hud::Play(const GameObject* object, std::string_view clip, WrapMode mode) {
    Animation* clips = ClipsOf(object);
    AnimationState* state = !clips ? nullptr : clip.empty() ? clips->DefaultState() : clips->State(clip);
    // The mode is set on the clip's state and not reset here, so it can outlast this one play.
    if (state) state->wrapMode = mode;
    return Play(object, clip);
}

void Hud::Stop(const GameObject* object) {
    if (Animation* clips = ClipsOf(object)) clips->Stop();
}

bool Hud::IsPlaying(const GameObject* object, std::string_view clip) {
    const Animation* clips = ClipsOf(object);
    return clips && (clip.empty() ? clips->IsPlaying() : clips->IsPlaying(clip));
}

void Hud::WhenCompleted(const GameObject* object, std::function<void()> action) {
    // Without an AniEvent the action is dropped, so nothing essential should depend on it alone.
    if (auto* events = object ? object->Find<AniEvent>("") : nullptr) events->SetRoutine(std::move(action));
}

std::string Hud::Regional(std::string_view name) {
    return std::string(name) + (QFServerManager::IsChinaServerAndLanguage() ? "_vorad" : "");
}

void Hud::RestartParticles(const GameObject* object) {
    StopParticles(object);
    if (!object) return;
    // The walk reaches nested systems one by one, hence WithChildren::No. Otherwise a system below
    // another would be started more than once.
    object->ForEachInChildren<ParticleSystem>([](ParticleSystem& particles) { particles.Play(WithChildren::No); });
}

void Hud::StopParticles(const GameObject* object) {
    if (!object) return;
    object->ForEachInChildren<ParticleSystem>([](ParticleSystem& particles) {
        particles.Stop(WithChildren::No);
        // Stopping alone would leave the particles already emitted on screen.
        particles.Clear(WithChildren::No);
    });
}

}  // namespace gh
