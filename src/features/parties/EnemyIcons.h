#pragma once

#include <memory>
#include <span>

#include "ui/ScreenPart.h"

namespace gh {

class QFUnitInstance;
struct WaveUnit;

// The enemies of a wave where a floor is chosen: nine places, "1" to "9", which face left. A tap tells about an enemy.
//
//     Party   .enemy-icons          Get<EnemyIcons>("Party").Show(wave.tUnitList);
class EnemyIcons : public ScreenComponent<> {
public:
    void Show(std::span<const WaveUnit> enemies);
    void Clear() { Show({}); }

private:
    void ShowEnemy(const WaveUnit& enemy);
    static void OnUnitInfo(const std::shared_ptr<QFUnitInstance>& enemy);
};

}  // namespace gh
