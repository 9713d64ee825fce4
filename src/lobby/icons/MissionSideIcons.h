#pragma once

#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/ISideIcon.h"

namespace gh {

// Base of the icons in the mission collection, each of which leads to a long-running goal.
class MissionSideIcon : public ISideIcon {
public:
    using Kind = VillageSideIconManager::RepresentativeMissionIconState;

    void UpdateState() override;
    void SetNewIcon();  // Of the representative's entry, which shows its mark only while the list is open.

protected:
    explicit MissionSideIcon(Kind kind) : kind_(kind) {}

private:
    void OnTap() override;

    const Kind kind_;
};

class GuideQuestSideIcon : public MissionSideIcon {
public:
    GuideQuestSideIcon() : MissionSideIcon(Kind::GuideQuestIcon) {}
};

class BeLegendSideIcon : public MissionSideIcon {
public:
    BeLegendSideIcon() : MissionSideIcon(Kind::BeLegendIcon) {}
};

class LevelUpRewardSideIcon : public MissionSideIcon {
public:
    LevelUpRewardSideIcon() : MissionSideIcon(Kind::LevelUpRewardIcon) {}
};

class FloraEventSideIcon : public MissionSideIcon {
public:
    FloraEventSideIcon() : MissionSideIcon(Kind::FloraEventIcon) {}
};

// Also counts down the nearest event collection.
class UnitCollectSideIcon : public MissionSideIcon {
public:
    UnitCollectSideIcon() : MissionSideIcon(Kind::UnitCollectionIcon) {}
    void UpdateState() override;

private:
    void UpdateByTimer() override;
};

}  // namespace gh
