#pragma once

#include <string_view>

namespace gh {

// What the buttons of the developers' menus do.
struct CheatDoor {
    std::string_view label;
    std::string_view meaning;  // In a few words, below the label.
    void (*open)();            // Opens a popup, switches something or sends a request.
    bool (*isOn)() = nullptr;  // Of a switch.

    static const CheatDoor* Behind(std::string_view label);  // None for a button that does nothing.
};

}  // namespace gh
