#include "features/stages/screens/UIStage.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/heroes/UnitIcon.h"
#include "player/GoodsRows.h"

namespace gh {

void UIStage::SetDungeonBossUnitIcon(int32_t rscId) {
    if (!boss_icon) return;
    const Unit* row = FindGoodsRow(&GhRSC::unit, rscId);
    boss_icon->Object().SetActive(row != nullptr);
    if (!row) return;

    const auto boss = std::make_shared<QFUnitInstance>();
    boss->SetRSC_ID(rscId);
    boss->lv = 1;
    boss->quality_now = row->quality;
    if (row->costume_rsc_id > 0) {
        boss->costume = std::make_shared<QFCostumeInstance>();
        boss->costume->rsc_id = row->costume_rsc_id;
    }
    boss_icon->SetPlainUnit(boss);
    boss_icon->SetSize(150, 150);
    boss_icon->SetLayer(Game::modelessLayer);
    boss_icon->SetInverse(true);
}

}  // namespace gh
