#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Ref.h"

namespace gh {

class Button;
class SpriteText;

// One row of the options screen: a title, a button and a value, any of which it may lack. Its button knows its address.
class OptionMenu {
public:
    using OnButton = std::function<void()>;

    OptionMenu(SpriteText* title, Button* button, SpriteText* value, OnButton onButton);
    OptionMenu(const OptionMenu&) = delete;
    OptionMenu& operator=(const OptionMenu&) = delete;
    ~OptionMenu();

    // A key that is not localised is the text itself. An empty one is ignored.
    void SetTextKey(std::string_view key, bool isLocalised = true);
    void SetValuekey(std::string_view key, bool isLocalised = true);
    void UpdateText() const;

private:
    void OnButtonClick() const;

    Ref<SpriteText> title;
    Ref<Button> button;
    Ref<SpriteText> value;
    std::string titleKey, valueKey;
    bool isLocaliseTitleKey = true, isLocalizeValueKey = true;
    OnButton onButton;
};

}  // namespace gh
