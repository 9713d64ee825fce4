#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/controls/POINTER_INFO.h"
#include "engine/text/Format.h"

namespace gh {
class Control;
class GameObject;
class ListItemContainer;
class ScreenPlacement;
class SpriteBatch;
class SpriteText;
class UIDynamicLabel;
enum class HorizontalEdge;
enum class VerticalEdge;
}  // namespace gh

// Labels, sprites and controls. A label that is absent is skipped. "Under" takes in the object itself.
namespace gh::Util {

// --- Texts
void SetUITextByText(SpriteText* label, std::string_view text);
void SetUITextByText(const GameObject* root, std::string_view path, std::string_view text);
void SetDynamicTextByText(UIDynamicLabel* label, std::string_view text);

// Shows the words of a text key, filled in with the arguments, and notes the key on the label.
void SetUITextByIdList(SpriteText* label, std::string_view key, std::span<const FormatArg> arguments);
void SetUITextByIdList(const GameObject* root, std::string_view path, std::string_view key,
                       std::span<const FormatArg> arguments);
template <class... Arguments>
void SetUITextById(SpriteText* label, std::string_view key, const Arguments&... arguments) {
    SetUITextByIdList(label, key, std::array<FormatArg, sizeof...(Arguments)>{arguments...});
}
template <class... Arguments>
void SetUITextById(const GameObject* root, std::string_view path, std::string_view key, const Arguments&... arguments) {
    SetUITextByIdList(root, path, key, std::array<FormatArg, sizeof...(Arguments)>{arguments...});
}

// What the keyboard's empty input line says on the present screen.
std::string GetPlaceHolderByPopupState();

// --- The sprites and sprite texts on active objects under an object
void HideAllChildren_Of_SpriteAndText(const GameObject& parentObj, bool bHide);
void SetLayer_UI_Stuff(const GameObject& stuffOBJ, int layer);  // Dynamic labels too.
// The row no longer clips them with itself.
void RemoveChildAll_SM_EZGUI_Element_AtItemContainer(ListItemContainer& itemCon, const GameObject& go);
// Hands those sprites to the batch that are painted with its material.
void RegisterInSpriteManager(SpriteBatch& manager, const GameObject& parent, int32_t drawLayerOffset = 0);

// --- The same with inactive objects
void UnHideChildAll_Sprite_Text(const GameObject& obj);
void UnClipChildAll_Sprite_Text(const GameObject& obj);
void SetEnableUIObjects(const GameObject& rootTrans, bool isEnable);  // All controls.

// --- Controls
// An event with which code calls a control's handler itself.
POINTER_INFO CreatePointInfo(PointerEvent event, Control* target = nullptr);
// Pins the named scene object to an edge of the UI camera's screen, unless it is pinned already. None when there is no
// such object.
ScreenPlacement* CreateEZScreenPlacement(std::string_view name, bool ignorZ, HorizontalEdge horizontal,
                                         VerticalEdge vertical);

}  // namespace gh::Util
