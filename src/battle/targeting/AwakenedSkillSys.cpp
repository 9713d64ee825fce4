#include "battle/targeting/AwakenedSkillSys.h"

#include "data/schema/SkillRows.h"
#include "player/GoodsRows.h"

namespace gh {

const AwakenedSkill* AwakenedSkillSys::GetRSC(int32_t rscId) {
    return FindGoodsRow(&GhRSC::awakened_skill, rscId);
}

}  // namespace gh
