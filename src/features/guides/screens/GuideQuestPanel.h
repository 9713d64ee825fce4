#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class GuideQuestInstance;

// The rewards for many finished guide quests. Two of them are heroes, who can be looked at.
class GuideQuestPanel : public ScreenComponent<> {
public:
    void update();

private:
    void ShowMilestone(const ScreenPart& slot, const GuideQuestInstance& quest) const;
};

}  // namespace gh
