#include "features/tower/TowerStars.h"

#include <algorithm>

#include "engine/words/Says.h"
#include "features/tower/TowerModeInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

void ShowTowerStars(GameObject& grade, int32_t clearState) {
    const ObjectPart stars(grade);
    grade.SetActive(true);
    Says::On(grade, Format("{0} of {1} stars", std::max(clearState, 0), TowerClearInfo::m_maxClearCount));
    for (int32_t star = 1; star <= TowerClearInfo::m_maxClearCount; ++star) {
        stars.SetActive(Format("star_{0}", star), star <= clearState);
        stars.SetActive(Format("star_Empty{0}", star), star > clearState);
    }
}

}  // namespace gh
