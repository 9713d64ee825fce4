#pragma once

#include <string_view>

// The names of the drawing layers, for NameToLayer and MaskOf. content/layers.txt gives them their numbers.
namespace gh::GHLayerMaskDef {

struct Village {
    static constexpr std::string_view VILLAGE_HUD = "VILLAGE_HUD";
    static constexpr std::string_view VILLAGE_WORLD = "VILLAGE_WORLD";
};

struct Battle {
    static constexpr std::string_view BATTLE_HUD = "BATTLE_HUD";
    static constexpr std::string_view BATTLE_WORLD = "BATTLE_WORLD";
};

struct UI {
    static constexpr std::string_view COMMON_GUI = "COMMON_GUI";
};

struct Popup {
    static constexpr std::string_view MODELESS = "MODELESS";
    static constexpr std::string_view MODELESS_UI = "MODELESS_UI";
};

}  // namespace gh::GHLayerMaskDef
