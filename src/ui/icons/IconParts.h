#pragma once

#include <string_view>

namespace gh {

class GameObject;

// The small objects of which icons and their lists are made.
namespace IconParts {

inline constexpr float kBaseSize = 132;  // All parts are drawn for an icon of this size, and scaled to any other.

// A copy of the template, from the pool or newly made, at the parent's origin. Raises when there is no such template.
GameObject& Take(std::string_view path, GameObject& parent, bool pooled);
void GiveBack(std::string_view path, GameObject* part, bool pooled);  // One that is not pooled is destroyed.

void Scale(GameObject* part, float x, float y);
void Hide(const GameObject& root, bool bHide);  // All sprites and texts under it, inactive ones too.

}  // namespace IconParts
}  // namespace gh
