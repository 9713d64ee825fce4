#pragma once

#include <cstdint>

#include "lobby/icons/ISideIcon.h"

namespace gh {

// The side icons that each lead to one feature.

// One whose label "Button/Text_Time" follows a clock.
class CountdownSideIcon : public ISideIcon {
public:
    void UpdateState() override;

protected:
    void ShowTimeLeft(int32_t seconds, std::string_view time);  // Red for the last ten minutes; it stops at the end.
};

class WorldBossSideIcon : public CountdownSideIcon {
    void UpdateByTimer() override;
    void OnTap() override;
};

class WorldRaidSideIcon : public CountdownSideIcon {
    void UpdateByTimer() override;
    void OnTap() override;
};

class GuildBattleSideIcon : public CountdownSideIcon {
public:
    void UpdateState() override;

private:
    void UpdateByTimer() override;
    void OnTap() override;
};

class SecretDungeonSideIcon : public ISideIcon {
public:
    void UpdateState() override;

private:
    void OnTap() override;
};

// For three days of each rule event, a bubble tells the rule.
class ArenaSideIcon : public ISideIcon {
public:
    void Awake() override { ISideIcon::UpdateState(); }  // Once, as the state is renewed every second.
    void UpdateState() override;

private:
    void OnTap() override;
};

class PostBoxSideIcon : public ISideIcon {
public:
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;

private:
    void OnTap() override;
};

class EventSideIcon : public ISideIcon {
public:
    void UpdateState() override;

private:
    void OnTap() override;
};

}  // namespace gh
