#include "core/UtilUI.h"

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/controls/ListItemContainer.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Strings.h"
#include "engine/view/Material.h"
#include "features/chat/QFChatUI.h"
#include "ui/LocalizedText.h"
#include "ui/PopupState.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh::Util {
namespace {

// A copy of a material carries the name of its source within its own.
bool IsPaintedLike(const Sprite& sprite, const SpriteBatch& batch) {
    const auto isOrCopies = [&own = sprite.CurrentMaterial()](const Material* source) {
        return source && (source == &own || (!source->name.empty() && Strings::Contains(own.name, source->name)));
    };
    return batch.SharedMaterial() && (isOrCopies(batch.SharedMaterial().get()) || isOrCopies(&batch.CurrentMaterial()));
}

}  // namespace

std::string GetPlaceHolderByPopupState() {
    if (QFChatUI::IsWindowOpen()) return QFChatUI::Instance()->InputHint();
    const PopupState* top = Game::SubGameStateOBJECT();
    return top ? top->InputHint() : LocalizedText::Get("Util_PlaceHolderDefault");
}

void SetUITextByText(SpriteText* label, std::string_view text) {
    if (label) label->SetText(text);
}

void SetUITextByText(const GameObject* root, std::string_view path, std::string_view text) {
    SetUITextByText(GetFindObject<SpriteText>(root, path), text);
}

void SetDynamicTextByText(UIDynamicLabel* label, std::string_view text) {
    if (label) label->SetText(text);
}

void SetUITextByIdList(SpriteText* label, std::string_view key, std::span<const FormatArg> arguments) {
    if (!label) return;
    const std::string text = LocalizedText::GetList(key, arguments);
    label->localizedTextKey = key;
    label->SetText(text);
}

void SetUITextByIdList(const GameObject* root, std::string_view path, std::string_view key,
                       std::span<const FormatArg> arguments) {
    SetUITextByIdList(GetFindObject<SpriteText>(root, path), key, arguments);
}

void HideAllChildren_Of_SpriteAndText(const GameObject& parentObj, bool bHide) {
    parentObj.ForEachInChildren<Graphic>([bHide](Graphic& graphic) { graphic.hidden = bHide; });
}

void SetLayer_UI_Stuff(const GameObject& stuffOBJ, int layer) {
    const auto move = [layer](Component& part) { part.Object().layer = layer; };
    stuffOBJ.ForEachInChildren<Graphic>(move);
    stuffOBJ.ForEachInChildren<UIDynamicLabel>(move);
}

void RemoveChildAll_SM_EZGUI_Element_AtItemContainer(ListItemContainer& itemCon, const GameObject& go) {
    for (Graphic* graphic : go.GetComponentsInChildren<Graphic>()) itemCon.Release(graphic->Object());
}

void RegisterInSpriteManager(SpriteBatch& manager, const GameObject& parent, int32_t drawLayerOffset) {
    parent.ForEachInChildren<Sprite>([&](Sprite& sprite) {
        if (sprite.IsManaged() || !IsPaintedLike(sprite, manager)) return;
        sprite.drawLayer += drawLayerOffset;
        manager.Add(sprite);
    });
    manager.Sort();
}

void UnHideChildAll_Sprite_Text(const GameObject& obj) {
    obj.ForEachInChildren<Graphic>([](Graphic& graphic) { graphic.hidden = false; }, Inactive::Included);
}

void UnClipChildAll_Sprite_Text(const GameObject& obj) {
    obj.ForEachInChildren<Graphic>([](Graphic& graphic) { graphic.Unclip(); }, Inactive::Included);
}

void SetEnableUIObjects(const GameObject& rootTrans, bool isEnable) {
    for (Control* control : rootTrans.GetComponentsInChildren<Control>(Inactive::Included)) {
        control->SetControlIsEnabled(isEnable);
    }
}

POINTER_INFO CreatePointInfo(PointerEvent event, Control* target) {
    return {.event = event, .target = target};
}

ScreenPlacement* CreateEZScreenPlacement(std::string_view name, bool ignorZ, HorizontalEdge horizontal,
                                         VerticalEdge vertical) {
    GameObject* object = GameObject::FindInScenes(name);
    if (!object) return nullptr;
    if (auto* existing = object->GetComponent<ScreenPlacement>()) return existing;
    auto& placement = object->AddComponent<ScreenPlacement>();
    placement.ignoreDepth = ignorZ;
    placement.camera = Game::guiCam;
    placement.horizontal = horizontal;
    placement.vertical = vertical;
    return &placement;
}

}  // namespace gh::Util
