#pragma once

#include <functional>

#include "ui/ScreenPart.h"

namespace gh {

class QFRuneInstance;

// One of the three buttons that choose which option of a rune is described. It tells the option's level.
//
//     RuneEffectGroup   .rune-stats
class RuneStatBtn {
public:
    enum class STAT_STATE { POTENTIAL, BLESS, CURSE };

    void Init(GameObject& button, STAT_STATE stat, std::function<void(STAT_STATE)> onChosen);
    void SetUI(STAT_STATE chosen, const QFRuneInstance& rune) const;

    static int32_t LevelOf(const QFRuneInstance& rune, STAT_STATE stat);

private:
    ObjectPart m_btn;
    STAT_STATE m_stat = STAT_STATE::POTENTIAL;
};

}  // namespace gh
