/*
 * Connects the switches of a list to one shared handler and draws each row from its OptionSwitch.
 * The handler only reports the new state, so the caller has to update its own record.
 */
#include "player/screens/Option_ToggleListItem.h"

#include "engine/controls/Toggle.h"

namespace gh {
namespace {

constexpr std::string_view toggleName = "OptionToggle_ListItem", iconName = "Icon";

}  // namespace

Option_ToggleListItem::List& Option_ToggleListItem::ListAt(const ScreenPart& screen, std::string_view path,
                                                           const OnChange& onChange) {
    auto& list = screen.Records<Option_ToggleListItem>(path);
    // The callback and the value are copied into the handler, because it runs long after the
    // references given here have ended.
    list.Decorate([onChange](Option_ToggleListItem& row, const OptionSwitch& option) {
        row.Get<Toggle>(toggleName).onChange.Set([onChange, value = option.value](Control& toggle) {
            onChange(value, toggle.As<Toggle>().IsOn());
        });
    });
    return list;
}

void Option_ToggleListItem::Show(const OptionSwitch& option) const {
    SetTextById("OptionToggle_ListItem/Text_Option", option.textKey);
    Get<Toggle>(toggleName).ShowOn(option.on);
    const GameObject* icons = Object().FindOptional(iconName);
    if (!icons) return;
    const std::string picture = std::to_string(option.value.number);
    // For number 3 only the child named "3" is active; without such a child no picture shows.
    for (GameObject* icon : icons->Children()) icon->SetActive(icon->name == picture);
}

}  // namespace gh
