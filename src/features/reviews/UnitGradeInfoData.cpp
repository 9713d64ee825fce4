#include "features/reviews/UnitGradeInfoData.h"

#include <cmath>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "ui/LocalizedText.h"

namespace gh {

// 435 is 4.4, and a half goes to the even digit: 425 is 4.2.
void UnitGradeInfoData::AsHundredths::Read(JSONRef json) const {
    field = std::nearbyint(static_cast<float>(json.Int32()) / 100 * 10) / 10;
}

std::string UnitGradeInfoData::NameOf(int32_t battleMode) {
    return LocalizedText::Get(Format("Common_DungeonCategoryName_{0}", battleMode));
}

std::shared_ptr<QFUnitInstance> UnitGradeInfoData::GetUnitInstance() const {
    auto hero = UnitManager::FromCatalogue(Game::RSC().unit->dic.At(unit_rsc_id));
    hero->lv = hero->max_lv = GeneralData::GetGeneralData().unit_max_lv;
    return hero;
}

}  // namespace gh
