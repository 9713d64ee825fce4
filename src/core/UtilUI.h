#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/Format.h"

namespace gh {
class GameObject;
class SpriteText;
class UIDynamicLabel;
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

// --- The same with inactive objects
void UnHideChildAll_Sprite_Text(const GameObject& obj);
void UnClipChildAll_Sprite_Text(const GameObject& obj);
void SetEnableUIObjects(const GameObject& rootTrans, bool isEnable);  // All controls.

}  // namespace gh::Util
