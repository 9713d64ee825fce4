#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "features/equipment/screens/EquipmentLines.h"
#include "ui/ScreenPart.h"

namespace gh {

// Tells all about a piece of equipment: its name, its options, and its sockets with their jewels. A mythology piece has
// a switch that shows the added options in place of the sockets. The frame's title is "00Title_Name".
//
//     Popup            .info               EquipmentSheet::On(Get("Popup")).Show(piece, {.hero = wearer});
//       00Title_Name   .title
//       ()             .gear-sheet
class EquipmentSheet : public ScreenComponent<> {
public:
    using Piece = std::shared_ptr<QFEquipmentInstance>;

    struct Look {
        std::shared_ptr<QFUnitInstance> hero;  // Who judges the added options.
        bool hasGrowth = false;                // The name tells how far the piece has grown.
        bool opensAdded = false;               // The added options are shown first.
        float iconSize = 135;
        std::function<EquipmentLines::OptionColors(int32_t line)> optionColors;
        std::function<Color(int32_t slot)> addedColor;
    };

    static EquipmentSheet& On(GameObject& frame) { return frame.GetOrAddComponent<EquipmentSheet>(); }

    void Show(const Piece& piece, Look look);
    void Show(const Piece& piece) { Show(piece, {}); }
    const Piece& Shown() const { return piece_; }
    void Clear();  // When its screen lives on without it.

private:
    void ShowAdded(bool shown);

    Piece piece_;
    Look look_;
};

}  // namespace gh
