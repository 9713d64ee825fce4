#pragma once

#include <span>

namespace gh {

class BattleSquad;
class GameObject;

// Arrows over the skill buttons, for a new player who has let ready skills lie for a while.
class BattleSkillGuide {
public:
    static void UseSkillGuideUI(bool use);
    static bool IsUseSkillGuideUI();
    static void SetATBInfo(std::span<GameObject* const> anchors, float delay, BattleSquad& heroSquad, float baseTime);
    static void SetSkillGuide();
    static void UnsetSkillGuide();

    static void Hide(bool hide);
    static bool IsHide();
    static void Refresh();
    static void ChangeSpeed();

    static void StartTime();
    static void StopTime();
    static bool IsStart();
    static void Update();
};

}  // namespace gh
