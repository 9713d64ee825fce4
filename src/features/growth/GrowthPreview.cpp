#include "features/growth/GrowthPreview.h"

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/growth/AdvancesConditionDB.h"

namespace gh::GrowthPreview {

std::shared_ptr<QFUnitInstance> Of(const QFUnitInstance& hero) {
    const auto preview = Of(hero.rsc_id, hero.quality_now);
    preview->lv = hero.lv;
    preview->max_lv = hero.max_lv;
    preview->powerup_lv = hero.powerup_lv;
    preview->isAdvanced = hero.isAdvanced;
    preview->SetBreakout_Cnt(hero.Breakout_Cnt());
    preview->SetBless_Cnt(hero.Bless_Cnt());
    preview->SetBless_Active_Cnt(hero.Bless_Active_Cnt());
    return preview;
}

std::shared_ptr<QFUnitInstance> Of(int32_t rscId, int32_t quality) {
    const auto preview = HeroOfKind(rscId);
    preview->quality_now = quality;
    return preview;
}

std::shared_ptr<QFUnitInstance> OfAdvanced(int32_t rscId) {
    const auto* progress = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(rscId);
    const int32_t promised = progress ? progress->GetAdvancesCondition().initial_quality : 0;
    return promised > 0 ? Of(rscId, promised) : HeroOfKind(rscId);
}

}  // namespace gh::GrowthPreview
