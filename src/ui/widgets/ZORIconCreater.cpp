/*
 * Keeps an atlas, which is a frame table with its material, for each icon type and puts single
 * frames on game objects. AddZORInfo fills the registry, and an atlas must be there before its
 * icons are asked for. The functions that set a picture all end in SetZORIcon: forced forms first
 * add the components, path forms first look up a child, and array forms go through several types.
 * The creating forms check the id, make an object and then use the forced form on it.
 */
#include "ui/widgets/ZORIconCreater.h"

#include <algorithm>
#include <map>
#include <utility>

#include "app/ContentsManager.h"
#include "core/UtilScene.h"
#include "engine/animation/Animation.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Sprite.h"
#include "ui/GameUI.h"
#include "ui/widgets/AniEvent.h"
#include "ui/widgets/TexturePackerObject.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

using ZORInfo = ZORIconCreater::ZORInfo;
using GLOW_TYPE = ZORIconCreater::GLOW_TYPE;
using Registry = std::map<ZORIconCreater::ZOR_TYPE, ZORInfo>;

// The names are those of the glow object's children, by which CreateGlow finds each light.
constexpr std::pair<GLOW_TYPE, std::string_view> kGlowColours[] = {
    {GLOW_TYPE::WHITE, "WHITE"}, {GLOW_TYPE::GREEN, "GREEN"}, {GLOW_TYPE::BLUE, "BLUE"}, {GLOW_TYPE::ORANGE, "ORANGE"}};

// Either half may be null in the result; AddZORInfo registers only a complete pair.
ZORInfo LoadAtlas(std::string_view folder) {
    using Bundles = AssetBundleManager;
    const auto frames =
        ContentsManager::LoadExcepted<TextAsset>(folder, Bundles::GetBundleObjectName("frame", Bundles::TXT));
    return {
        frames ? ZOR_SMSprite_Connector::MakeZOR(*frames) : nullptr,
        ContentsManager::LoadExcepted<Material>(folder, Bundles::GetBundleObjectName("material", Bundles::MATERIAL))};
}

std::string FrameName(const ZORIconCreater::Id& id) {
    return id.text + ".png";
}

GameObject* ChildAt(const GameObject* parent, std::string_view path) {
    return parent ? parent->Find(path) : nullptr;
}

// Passes null through, so that the forced forms end in the same false as the plain ones.
GameObject* WithIconParts(GameObject* target) {
    if (!target) return nullptr;
    target->GetOrAddComponent<Sprite>();
    target->GetOrAddComponent<ZOR_SMSprite_Connector>();
    return target;
}

}  // namespace

// --- The atlases

// An atlas is small and its bundle is on the device, so no frame is spent on waiting for it.
Routine ZORIconCreater::AddZORInfo(ZOR_TYPE type, std::string folder) {
    // The first atlas of a type stays until ClearZORInfo; a second call for the type loads
    // nothing, even with another folder.
    if (IsValidZOR(type)) co_return;
    if (ZORInfo atlas = LoadAtlas(folder); atlas.isValid()) {
        PerRun<Registry>().emplace(type, std::move(atlas));
    } else {
        Log::Warning("The icons of " + folder + " are missing or broken.");
    }
}

void ZORIconCreater::ClearZORInfo() {
    PerRun<Registry>().clear();
}

// The pointer leads into the registry. Adding other types leaves it valid, as a map does not move
// its entries, but it must not be kept past ClearZORInfo.
const ZORInfo* ZORIconCreater::GetZORInfo(ZOR_TYPE type) {
    const Registry& registry = PerRun<Registry>();
    const auto found = registry.find(type);
    return found == registry.end() ? nullptr : &found->second;
}

const TexturePackerObject* ZORIconCreater::GetZOR(ZOR_TYPE type) {
    const ZORInfo* atlas = GetZORInfo(type);
    return atlas ? atlas->texturePacker.get() : nullptr;
}

std::shared_ptr<Material> ZORIconCreater::GetZORMaterial(ZOR_TYPE type) {
    const ZORInfo* atlas = GetZORInfo(type);
    return atlas ? atlas->material : nullptr;
}

bool ZORIconCreater::IsValidZOR(ZOR_TYPE type) {
    return GetZORInfo(type) != nullptr;
}

bool ZORIconCreater::IsValidId(ZOR_TYPE type, const Id& id) {
    const TexturePackerObject* frames = GetZOR(type);
    return frames && frames->FindFrame(FrameName(id));
}

// --- On an object

bool ZORIconCreater::SetZORIcon(ZOR_TYPE type, GameObject* target, const Id& id, float w, float h, bool bHide) {
    // A missing target, connector or sprite each leaves `sprite` null, so the one test below
    // covers all three.
    auto* connector = target ? target->GetComponent<ZOR_SMSprite_Connector>() : nullptr;
    auto* sprite = connector ? target->GetComponent<Sprite>() : nullptr;
    if (!sprite) return false;
    sprite->hidden = bHide;
    if (!IsValidId(type, id)) return false;

    // The atlas can be dereferenced without a test because IsValidId has just found a frame in it.
    const ZORInfo& atlas = *GetZORInfo(type);
    connector->SetSprite(atlas.texturePacker, FrameName(id), atlas.material, 1);
    // Must follow SetSprite, which gives the sprite the frame's own size: a 128x128 frame asked
    // for at 96x96 is 128x128 until this line.
    sprite->SetSize(w, h);
    return true;
}

bool ZORIconCreater::SetForcedZORIcon(ZOR_TYPE type, GameObject* target, const Id& id, float w, float h, bool bHide) {
    return SetZORIcon(type, WithIconParts(target), id, w, h, bHide);
}

bool ZORIconCreater::SetZORIconByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                      float w, float h, bool bHide) {
    return SetZORIcon(type, ChildAt(parent, path), id, w, h, bHide);
}

bool ZORIconCreater::SetForcedZORIconPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                          float w, float h, bool bHide) {
    return SetForcedZORIcon(type, ChildAt(parent, path), id, w, h, bHide);
}

bool ZORIconCreater::SetZORArrayIcon(Types types, GameObject* target, const Id& id, float w, float h, bool bHide) {
    // Stops at the first type whose atlas has the id, so when two atlases share a name the order
    // of the types decides.
    return std::ranges::any_of(types, [&](ZOR_TYPE type) { return SetZORIcon(type, target, id, w, h, bHide); });
}

bool ZORIconCreater::SetForcedZORArrayIcon(Types types, GameObject* target, const Id& id, float w, float h,
                                           bool bHide) {
    return SetZORArrayIcon(types, WithIconParts(target), id, w, h, bHide);
}

// --- On a new object

GameObject* ZORIconCreater::ZORIconCreate(ZOR_TYPE type, GameObject* parent, float w, float h, int layer, const Id& id,
                                          bool bHide) {
    // Checked before the object is made, so that an unknown id leaves no empty object under the
    // parent.
    if (!IsValidId(type, id)) return nullptr;
    GameObject& icon = GameObject::Create(id.text, parent);
    icon.layer = layer;
    SetForcedZORIcon(type, &icon, id, w, h, bHide);
    return &icon;
}

GameObject* ZORIconCreater::ZORArrayIconCreate(Types types, GameObject* parent, float w, float h, int layer,
                                               const Id& id, bool bHide) {
    if (!std::ranges::all_of(types, IsValidZOR)) return nullptr;
    for (const ZOR_TYPE type : types) {
        if (GameObject* icon = ZORIconCreate(type, parent, w, h, layer, id, bHide)) return icon;
    }
    return nullptr;
}

// --- With clips

bool ZORIconCreater::SetZORIconAni(GameObject* target, Clips clips) {
    auto* animation = target ? target->GetComponent<Animation>() : nullptr;
    // Both components must already be on the target; nothing is added for it here, unlike in
    // ZORIconCreateAni.
    if (!animation || !target->GetComponent<AniEvent>() || clips.empty()) return false;
    for (const auto& clip : clips) {
        // Null entries are passed over, and a clip whose name is already known is not added, so
        // calling this again for a reused icon does not pile up clips.
        if (clip && !animation->HasClip(clip->name)) animation->AddClip(clip);
    }
    animation->playAutomatically = false;
    return true;
}

bool ZORIconCreater::SetZORIconAniByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path, const Id& id,
                                         float w, float h, Clips clips, bool bHide) {
    GameObject* target = ChildAt(parent, path);
    // The clips are added only after the icon is set. False can therefore also mean that the
    // picture has changed but the target could not take the clips.
    return SetZORIcon(type, target, id, w, h, bHide) && SetZORIconAni(target, clips);
}

bool ZORIconCreater::SetForcedZORIconAniByPath(ZOR_TYPE type, const GameObject* parent, std::string_view path,
                                               const Id& id, float w, float h, Clips clips, bool bHide) {
    GameObject* target = ChildAt(parent, path);
    return SetForcedZORIcon(type, target, id, w, h, bHide) && SetZORIconAni(target, clips);
}

GameObject* ZORIconCreater::ZORIconCreateAni(ZOR_TYPE type, GameObject* parent, float w, float h, int layer,
                                             const Id& id, Clips clips, bool bHide) {
    // SetZORIconAni refuses an empty list, so that case is caught before an object exists.
    GameObject* icon = clips.empty() ? nullptr : ZORIconCreate(type, parent, w, h, layer, id, bHide);
    if (!icon) return nullptr;
    // Both components have to be there before SetZORIconAni, which otherwise returns without
    // adding a clip.
    icon->AddComponent<AniEvent>();
    icon->AddComponent<Animation>();
    SetZORIconAni(icon, clips);
    return icon;
}

GameObject* ZORIconCreater::ZORArrayIconCreateAni(Types types, GameObject* parent, float w, float h, int layer,
                                                  const Id& id, Clips clips, bool bHide) {
    // Types without an atlas are simply passed over here, whereas ZORArrayIconCreate gives up if
    // one of them lacks it.
    for (const ZOR_TYPE type : types) {
        if (GameObject* icon = ZORIconCreateAni(type, parent, w, h, layer, id, clips, bHide)) return icon;
    }
    return nullptr;
}

void ZORIconCreater::CreateGlow(GLOW_TYPE glowType, GameObject* target) {
    if (!target) return;
    // A glow from an earlier call is used again, so a change of colour does not stack a second one
    // on the target.
    GameObject* own = target->FindOptional("glow");
    GameObject& glow = own ? *own : GameUI::CreateItemGlow();
    glow.name = "glow";
    glow.SetParentKeepLocal(target);
    glow.localPosition = {0, 0, 0.01f};
    // Takes the target's layer for the glow's children too, so this has to be repeated for a glow
    // that is used again after the target changed layers.
    Util::SetLayer_ChildrenObjects(glow, target->layer);
    for (const auto& [colour, name] : kGlowColours) {
        // Lights one child and darkens the rest: GREEN switches GREEN on and WHITE, BLUE and
        // ORANGE off. A value outside the table, such as 0, switches them all off.
        if (GameObject* light = glow.FindOptional(name)) light->SetActive(colour == glowType);
    }
}

}  // namespace gh
