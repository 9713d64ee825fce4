#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Math.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

class QFElementSO;
class QFEquipmentInstance;

// What each kind of item shows on its icon.
namespace ItemLooks {

struct Picture {
    ZORIconCreater::ZOR_TYPE atlas;
    int32_t imgId;
    Vector2 size;
    bool glows = false;
};

struct Range {
    int32_t least, most;
};

inline constexpr float JewelScale = 0.75f, ticketScale = 0.75f, RuneScale = 1;  // Shares of the icon's size.
inline constexpr Vector2 kCardSize{116, 138};

std::optional<Picture> PictureOf(const QFElementSO& item);  // None for what is no item.
std::string NameOf(const QFElementSO& item);                // Empty for that.
bool HasHologram(const QFEquipmentInstance& piece);

// What a ticket promises, if it does: the stars of a hero or of equipment, the level of a jewel.
std::optional<Range> StarsOfTicket(const QFElementSO* item);
std::optional<Range> LevelsOfTicket(const QFElementSO* item);

}  // namespace ItemLooks
}  // namespace gh
