#pragma once

#include "battle/loop/BattleMember.h"

namespace gh {

class BattleSquadSlot;
class GameObject;
struct POINTER_INFO;

// A finger on a skill button. Held for half a real second it opens the skill's text; lifted sooner from a hero's
// button it chooses that skill.
class SkillButtonPress : public BattleMember {
public:
    using BattleMember::BattleMember;

    void OnSkillButtonEvent(const POINTER_INFO& pointer, int column, int skill);
    void OnEnemySkillButtonEvent(const POINTER_INFO& pointer, int column, int skill);
    void OnWorldBossSkillButton(const POINTER_INFO& pointer);
    void UpdateSkillInfo();  // Each frame.

private:
    using View = void (SkillButtonPress::*)();

    void Follow(const POINTER_INFO& pointer, View view, int column, int skill);
    bool HasBeenHeld() const;
    void Tap(BattleSquadSlot* slot, int skill);
    void TapInStandby(BattleSquadSlot* slot, int skill);
    void TapInFight(BattleSquadSlot* slot, int skill);
    void ViewHeroSkill();
    void ViewEnemySKill();
    void ViewWorldBossSkill();
    void UnviewSkill();

    Ref<GameObject> m_targetObj;  // None while nothing is pressed.
    double ini_time = 0;
    View view_ = nullptr;
    int m_hero_index = 0, m_skill_index = 0;
    bool isOnSkillInfo = false;
};

}  // namespace gh
