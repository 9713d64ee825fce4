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
    enum TOGGLE_TYPE { ENABLE, DISABLE };

    // A new last row from a template of "Prefabs/ListItems/"; none when that is not such a row.
    static Option_ToggleListItem* AppendTo(ScrollList& list, std::string_view templateName);

    void SetUI(bool value, std::string key);
    void UpdateText() const;
    void SetIcon(int number) const;  // Shows the icon that is named after the number.

    // Setting either runs the change handler, also for the same value.
    int ToggleStateNum() const { return toggle().State(); }
    void SetToggleStateNum(int state) { toggle().SetState(state); }
    bool GetValue() const { return ToggleStateNum() == ENABLE; }
    void UpdateValue(bool value) { SetToggleStateNum(value ? ENABLE : DISABLE); }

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
