#pragma once

#include <functional>
#include <string_view>

#include "battle/squads/SquadTypes.h"
#include "engine/base/Math.h"
#include "ui/ScreenPart.h"

namespace gh {

class BattleSquadSlot;
struct ActiveSkill;

// Traces the battle on its screen: each action with the skill's patterns and buffs, and the state of who acts and of
// whom it hits. It writes while Game::DebugBattleLogOn is set, but not what the skill preview rehearses, and leaves the
// battle's course as it is.
class DebugConsol : public ScreenComponent<> {
public:
    void Init();
    void LogStart();
    void LogEnd();
    void Log(std::string_view text);
    void LogColor(std::string_view text, Color color);
    void PrintUnitState(const BattleSquadSlot& slot);
    void PrintSkillAction(const BattleSquadSlot& slot, const ActiveSkill& skill);

    void Start() override { Init(); }
    void LateUpdate() override;

private:
    static bool IsOpen();
    void AddString(std::string_view text);

    int actionCount = 0;
    bool isInAction_ = false;
    SlotList targets_;  // Of the current action.
};

}  // namespace gh
