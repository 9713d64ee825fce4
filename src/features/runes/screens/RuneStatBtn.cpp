#include "features/runes/screens/RuneStatBtn.h"

#include <string>
#include <utility>

#include "features/runes/QFRuneInstance.h"

namespace gh {

void RuneStatBtn::Init(GameObject& button, STAT_STATE stat, std::function<void(STAT_STATE)> onChosen) {
    m_btn = ObjectPart(button);
    m_stat = stat;
    m_btn.BindClick("Touch", [stat, onChosen = std::move(onChosen)] { onChosen(stat); });
}

void RuneStatBtn::SetUI(STAT_STATE chosen, const QFRuneInstance& rune) const {
    m_btn.SetActive("Mark_Select", chosen == m_stat);
    m_btn.SetText("LevelMark", std::to_string(LevelOf(rune, m_stat)));
}

int32_t RuneStatBtn::LevelOf(const QFRuneInstance& rune, STAT_STATE stat) {
    if (stat == STAT_STATE::POTENTIAL) return rune.PotentialLv();
    return stat == STAT_STATE::BLESS ? rune.blessing_lv : rune.curse_lv;
}

}  // namespace gh
