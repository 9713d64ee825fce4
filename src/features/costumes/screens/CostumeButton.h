#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

namespace gh {

class ScreenPart;

// Which of a screen's buttons stands below a costume, and what it says. Without a path none does.
struct CostumeButton {
    std::string_view path, labelKey;
    bool takesTouches = true;
    std::string whyClosed;  // Told when the player taps what cannot be had.

    void ShowAmong(const ScreenPart& screen, std::initializer_list<std::string_view> paths) const;
};

}  // namespace gh
