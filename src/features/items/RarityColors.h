#pragma once

#include "engine/base/Math.h"

// The colours in which the names of gear tell its rarity.
namespace gh::RarityColor {

inline constexpr Color kNormal = Color::FromBytes(215, 215, 205);
inline constexpr Color kHigh = Color::FromBytes(140, 220, 25);
inline constexpr Color kRare = Color::FromBytes(130, 165, 255);
inline constexpr Color kLegend = Color::FromBytes(237, 124, 27);
inline constexpr Color kGod = Color::FromBytes(221, 124, 255);

}  // namespace gh::RarityColor
