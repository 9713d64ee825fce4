#pragma once

#include <string>

namespace gh {
class QFUnitInstance;
}

// How far a hero has grown, in words that bring their own colours.
namespace gh::GrowthTexts {

std::string Level(const QFUnitInstance& hero);          // "32/40"; green while a transcended hero is below its cap.
std::string Transcendence(const QFUnitInstance& hero);  // "6/7(+2)", with the blessings in the brackets.

}  // namespace gh::GrowthTexts
