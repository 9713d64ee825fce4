#pragma once

#include <string_view>

namespace gh {

class GameObject;

// Shows the text on the object's dynamic label, or else on its sprite text: an option row may have either.
void SetOptionLabel(const GameObject& label, std::string_view text);

}  // namespace gh
