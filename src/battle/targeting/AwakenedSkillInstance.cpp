#include "battle/targeting/AwakenedSkillInstance.h"

#include "app/Game.h"
#include "core/UtilTime.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"

namespace gh {

std::shared_ptr<AwakenedSkillInstance> AwakenedSkillInstance::CreateInstance(int32_t rsc_id) {
    auto effect = std::make_shared<AwakenedSkillInstance>();
    effect->rsc_id = rsc_id;
    effect->durationState = DURATION_STATE::FLOW;
    return effect;
}

const AwakenedSkill& AwakenedSkillInstance::LookUpRow() const {
    skill = &Game::RSC().awakened_skill->dic.At(rsc_id);
    return *skill;
}

bool AwakenedSkillInstance::IsSkillEnableTime() const {
    return skillEnableTime <= 0 || skillEnableTime > Util::QuickServerTime();
}

bool AwakenedSkillInstance::IsLimitCount() const {
    const int32_t most = AwakenedSkillRSC().awakend_skill_max_count;
    return most >= 1 && limitCount > most;
}

void AwakenedSkillInstance::Pass() {
    if (++duration == duration_max && valueType == VALUE_TYPE::NORMAL) durationState = DURATION_STATE::FINISH;
}

}  // namespace gh
