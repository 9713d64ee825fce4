#pragma once

#include <any>
#include <string>
#include <string_view>

#include "engine/controls/ListItemContainer.h"
#include "engine/controls/Toggle.h"

namespace gh {

// A list row with a text, a switch and perhaps an icon.
class Option_ToggleListItem : public ListItemContainer {
public:
    // A new last row from a template of "Prefabs/ListItems/"; none when that is not such a row.
    static Option_ToggleListItem* AppendTo(ScrollList& list, std::string_view templateName);

    void SetUI(bool value, std::string key);
    void UpdateText() const;
    void SetIcon(int number) const;  // Shows the icon that is named after the number.

    bool GetValue() const { return toggle().IsOn(); }
    void UpdateValue(bool value) { toggle().SetOn(value); }  // Runs the change handler, also for the same value.

    void AddData(std::any value);
    template <class T>
    const T& GetData() const {
        return toggle().Data<T>();
    }

    void SetValueChangeDelegate(ChangeHandler handler);
    void SetInputDelegateCustom(InputHandler onTap);  // It sees the value before the tap.

private:
    static constexpr std::string_view toggleName = "OptionToggle_ListItem", iconName = "Icon";

    Toggle& toggle() const { return Get<Toggle>(toggleName); }

    std::string textKey;
};

}  // namespace gh
