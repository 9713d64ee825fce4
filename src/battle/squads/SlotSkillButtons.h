#pragma once

namespace gh {

class BattleSquadSlot;
class SkillPanel;

// A unit's two skill buttons on the HUD. Summons have none, and enemies only in the world raid.
class SlotSkillButtons {
public:
    static constexpr int kButtons = 2;

    explicit SlotSkillButtons(BattleSquadSlot& slot) : slot_(slot) {}

    void DiscoverSkillButtons();  // When the unit may use skills: shows how far each has cooled.
    void CoverSkillButtons();     // When it may not: covers both and shows why.
    void ShowCoolTimePassed(int skillIndex);
    void ShowSkillReady(int skillIndex);
    void ShowState();  // Fallen, sealed or free: all that the buttons and the portrait tell.

private:
    SkillPanel* Panel() const;  // None in the preview and for a summon.
    void SetCover(int skillIndex, bool shown) const;

    BattleSquadSlot& slot_;
};

}  // namespace gh
