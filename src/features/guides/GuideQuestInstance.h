#pragma once

#include "data/schema/QuestRows.h"
#include "features/guides/IGuideInstance.h"

namespace gh {

// The player's progress in a guide quest.
class GuideQuestInstance : public IGuideInstance {
public:
    const GuideQuest* RSC() const;
    bool Is(GuideQuest::QUEST_TYPE type) const { return RSC()->QuestType() == type; }
    bool IsMilestone() const;  // It counts finished quests, and is shown apart from them.

    void Init() override;
    const std::string& Name() const override { return RSC()->quest_name; }
    int32_t Count() const override { return RSC()->count; }
    std::vector<QFGoodsTypeInstance> Rewards() const override;
    void HaveReward() const override;
    void FollowByType() const override;
};

}  // namespace gh
