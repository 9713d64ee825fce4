#pragma once

namespace gh {

// BattleBundle::EF_CATEGORY: the attack, the bolt, the main effect, the effect on a target, and a buff's.
enum class EffectCategory { A = 0, B = 1, M = 2, T = 3, BUFF = 4 };

}  // namespace gh
