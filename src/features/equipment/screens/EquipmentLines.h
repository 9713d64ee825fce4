#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "features/equipment/EquipmentOption.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFEquipmentInstance;
class QFJewelInstance;
class QFUnitInstance;

// The lines of which all screens about a piece of equipment are made. EquipmentSheet puts them together.
namespace EquipmentLines {

// "+5" in yellow, or "++2" in green for a piece that has been transcended at its highest level. Empty for a new piece.
std::string Growth(const QFEquipmentInstance& piece);
std::string NameAndGrowth(const QFEquipmentInstance& piece);  // The name in the colour of its rarity.

// The option of a line from 0 to 2, the first raised by the piece's growth.
std::optional<EquipmentOption> OptionOf(const QFEquipmentInstance& piece, int32_t line);
// Its name on one object, its value on the one whose path ends with "_Num" as well. Without an option both are empty.
struct OptionColors {
    Color name, value;

    OptionColors();  // The usual ones.
    OptionColors(Color both) : name(both), value(both) {}
};
void ShowOption(const ScreenPart& screen, std::string_view path, const std::optional<EquipmentOption>& option,
                const OptionColors& colors = {});

// --- A socket: its shape with the jewel in it, and what that gives. It has the icons and the texts that the style
// `.socket` brings. One with a `jewel_icon` alone shows its shape there.

struct SocketLook {
    std::string_view shapeIcon = "empty_icon";
    float shapeSize = 85, jewelSize = 68;
    std::string_view openKey = {};  // What an open socket says; by default, whether it is a magic one.
};
// What stands for an empty socket is a jewel of its shape, without a colour.
std::shared_ptr<QFJewelInstance> ShapeOf(const QFEquipmentInstance& piece, int32_t socket);
std::string SocketInWords(const QFEquipmentInstance& piece, int32_t socket);  // "round socket"
void ShowSocket(const ScreenPart& screen, const QFEquipmentInstance& piece, int32_t socket,
                const SocketLook& look = {});

// --- The options that transcendence and mythology have added, in a list with the rows of `.added-options`

struct AddedOptions {
    const QFUnitInstance* hero = nullptr;  // Those that are of no use to this hero are grey; without one, all.
    bool isRecommended = false;            // The others then shine.
    std::function<Color(int32_t slot)> colorOf = {};  // In place of all that.
};
void ShowAdded(const ScreenPart& screen, std::string_view path, const QFEquipmentInstance& piece,
               const AddedOptions& look);

}  // namespace EquipmentLines
}  // namespace gh
