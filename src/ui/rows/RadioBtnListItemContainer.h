#pragma once

#include <any>
#include <string_view>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class RadioButton;

// A list row with one radio button.
class RadioBtnListItemContainer : public ListItemContainer {
public:
    // A handler, a group or data that is not given leaves what the button has.
    void Init(std::string_view text, bool selected, InputHandler onTap = {}, GameObject* group = nullptr,
              std::any buttonData = {});
    RadioButton& GetRadioBtn() const;
};

}  // namespace gh
