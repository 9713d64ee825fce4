#pragma once

#include <string_view>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"

namespace gh {

class ResultPanel;

// The buttons under the results outside the story: exit and replay, or under auto-repeat a countdown and its stop.
class ResultButtonBar : public Referable {
public:
    static constexpr std::string_view kBar = "08Button";
    static constexpr std::string_view kManualGroup = "08Button/01Button", kCountdownGroup = "08Button/03Button";
    static constexpr std::string_view kExit = "08Button/01Button/Button_Exit";
    static constexpr std::string_view kReplay = "08Button/02Button/Button_Replay";
    static constexpr std::string_view kStop = "08Button/03Button/Button_Exit";

    explicit ResultButtonBar(const ResultPanel& panel) : panel_(panel) {}

    void ResultButtonControlIsEnabled(bool enabled) const;
    void ShowCountdownGroup(bool show) const;  // In place of the manual one.
    void ShadeReplayWithoutTries() const;

    void StartCountdown();  // Auto-repeat becomes Active.
    void StopCountdown();
    void StopAutoRepeatBattle();
    void StopAutoRepeatBattleUI();

private:
    Routine waitThreeSec();

    const ResultPanel& panel_;
    RoutineHandle countdown_;
};

}  // namespace gh
