#include "features/heroes/screens/sheet/GrowthTexts.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "engine/text/Format.h"

namespace gh {

std::string GrowthTexts::Level(const QFUnitInstance& hero) {
    const bool isCatchingUp = hero.Breakout_Cnt() >= 1 && hero.lv != hero.max_lv;
    // One who only stands for a kind has no cap of its own.
    const int32_t cap = hero.max_lv > 0 ? hero.max_lv : GeneralData::GetGeneralData().unit_basic_max_lv;
    return Format(isCatchingUp ? "[#42FF16]{0}/{1}" : "[#FFFF00]{0}/{1}", hero.lv, cap);
}

std::string GrowthTexts::Transcendence(const QFUnitInstance& hero) {
    return Format(hero.Bless_Cnt() < 1 ? "[#E6E6E6]{0}/{1}" : "[#E6E6E6]{0}/{1}[#F556ECFF](+{2})",
                  hero.TotalBreakOutAcitveCount(), hero.TotalBreakOutCount(), hero.Bless_Cnt());
}

}  // namespace gh
