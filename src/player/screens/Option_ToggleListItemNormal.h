#pragma once

#include <string>

#include "engine/controls/Control.h"
#include "player/screens/OptionValue.h"

namespace gh {

class Toggle;
struct Rect;

struct OptionChoice {
    OptionValue value;
    std::string text, subText;

    bool operator==(const OptionChoice& other) const { return value == other.value; }
};

// One choice of a grid: the toggle on its object, with a text and a smaller one below it.
class Option_ToggleListItemNormal : public Component {
public:
    void Show(const OptionChoice& choice);
    void SetUIText(bool value, std::string text, std::string subText);
    void UpdateText(std::string text, std::string subText);
    void UpdateText() const;
    void UpdateCliping(const Rect& world) const;  // Cuts the text, if that is a dynamic label.

    bool GetValue() const;
    void UpdateValue(bool value);  // Runs no handler.

    void AddData(OptionValue value);
    const OptionValue& GetData() const;

    void SetInputDelegate(ChangeHandler handler);
    void Destroy();  // Unbinds the handler; the object stays.

private:
    Toggle& toggle() const;

    std::string textValue, subTextValue;
};

}  // namespace gh
