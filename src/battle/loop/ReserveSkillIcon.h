#pragma once

namespace gh {

class BSUIInfo;
class BattleSquadSlot;
class GameObject;
struct ActiveSkill;

// The icon of a chosen skill above its unit: it appears, waits, and flies off when the skill is cast.
namespace ReserveSkillIcon {

void StartReserveSkillIconUnit(BSUIInfo& statusBar, const ActiveSkill* skill);
void DoReserveSkillIconUnit(BattleSquadSlot* slot);  // Sends one off, and darkens the map.
void StopReserveSkillIconUnit(GameObject* icon);
void StopReserveSkillIconUnitAll(BSUIInfo& statusBar);

}  // namespace ReserveSkillIcon

}  // namespace gh
