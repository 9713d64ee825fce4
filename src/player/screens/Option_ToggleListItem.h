#pragma once

#include <functional>
#include <string>

#include "player/screens/OptionValue.h"
#include "ui/ScreenPart.h"
#include "ui/rows/RecordList.h"

namespace gh {

// A switch in a list of options.
struct OptionSwitch {
    OptionValue value;
    std::string textKey;
    bool on = false;

    bool operator==(const OptionSwitch& other) const { return value == other.value; }
};

// Its row: the text, the switch, and a picture where "Icon" has a child that is named after the value's number.
class Option_ToggleListItem : public ScreenComponent<> {
public:
    using List = RecordList<Option_ToggleListItem, OptionSwitch>;
    using OnChange = std::function<void(const OptionValue& value, bool on)>;

    // The list at the path, which tells of each switch that the player turns. Show it again after a change.
    static List& ListAt(const ScreenPart& screen, std::string_view path, const OnChange& onChange);

    void Show(const OptionSwitch& option) const;
};

}  // namespace gh
