#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "battle/loop/BattleMember.h"

namespace gh {

class BattleGlobalSkillCoolTime;
class BattleSquad;
class BattleSquadSlot;
class GameObject;
class Sprite;
class SpriteText;

// The skill buttons of one side: a column for each of its first five units, summons aside, with the unit's portrait and
// its first two skills. Whatever is asked for a unit without a column, or of a panel that is not built, is skipped.
class SkillPanel : public BattleMember {
public:
    static constexpr int ATB_SLOT_MAX = 5, kSkillsPerUnit = 2;
    static constexpr float HERO_ICON_SIZE = 67.5f, SKILL_ICON_SIZE = 107, ENEMY_ICON_SIZE = 42,
                           ENEMY_SKILL_ICON_SIZE = 84;

    SkillPanel(Battle& owner, BattleSquad& squad);

    void InitSkillButtons();     // Finds its objects and takes their touches.
    void ClearSkillButtons();    // And lets go of them.
    void Blank();                // No cover, text or sign of any unit.
    void SetSkillButtonIcons();  // Of the units that the squad has now.

    BattleSquadSlot* SlotOf(int column) const;  // None once a summon stands in the unit's place.
    GameObject* SkillIconUITrans() const;
    GameObject* GetFrameTrans(int column) const;

    // --- The objects of one unit
    Sprite* GetCooltime_S_spr(const BattleSquadSlot& slot, int skill) const;  // The cover of the skill's cool time.
    GameObject* GetDebuffIconTrans(const BattleSquadSlot& slot) const;
    GameObject* GetSkillIconFrameTrans(const BattleSquadSlot& slot, int skill) const;  // The button.

    // Covers the share that has yet to pass; but the heroes' all look open while a choice among them starts the fight.
    void ShowCoolTime(BattleSquadSlot& slot, int skill);
    void HideSkillCoolGauge(const BattleSquadSlot& slot, bool hide);  // Both covers, whole.
    void PlaySkillAvailable(const BattleSquadSlot& slot, int skill);
    void ShowSkillTurnText(BattleSquadSlot& slot);
    void HideSkillTurnText(BattleSquadSlot& slot);  // Until it is shown again, however the cool times change.
    void HideBlindIcon(const BattleSquadSlot& slot, bool hide);
    void HideDebuffIcon(const BattleSquadSlot& slot, bool hide);

    // --- The two markers
    void MarkReservedSkill(const BattleSquadSlot& slot, int skill);
    void UnmarkReservedSkill();
    void MarkStartedSkill(const BattleSquadSlot& slot, int skill);
    void UnmarkStartedSkill();

    // --- The side's global cool time
    void ShowLaunch(BattleSquadSlot& slot, int skill);
    void UpdateGlobalCooltimeEffect(BattleGlobalSkillCoolTime& coolTime);
    void ResetGlobalCooltimeEffect();  // It is over: the covers go, and the buttons flash.
    void HideGlobalGaugeAll(bool hide);

private:
    struct SkillButton {
        Ref<GameObject> object, targetScope, available, enhanceMark;
        Ref<SpriteText> turnText;
        Ref<Sprite> cooltime_S, cooltime_G;
    };
    struct Column {
        BattleSquadSlot* slot = nullptr;  // It stays when a summon takes the place of a fallen unit.
        Ref<GameObject> frame, portraitAnchor, debuffIcon, blind;
        std::array<SkillButton, kSkillsPerUnit> buttons;
    };

    bool IsHeroes() const;
    void BindColumn(int index, GameObject& frame);
    std::string InWords(int column, int skill) const;
    void FillColumn(const Column& column, BattleSquadSlot& slot);
    void FillButton(const SkillButton& button, BattleSquadSlot& slot, int skill);
    GameObject* AddPicture(GameObject* picture, GameObject* parent, float z);
    const Column* ColumnOf(const BattleSquadSlot& slot) const;
    const SkillButton* ButtonOf(const BattleSquadSlot& slot, int skill) const;
    void ForEachButtonOfTheLiving(auto visit) const;

    BattleSquad& squad_;
    Ref<GameObject> root_, markerPool_, reservedMarker_, startedMarker_;
    std::array<Column, ATB_SLOT_MAX> columns_;
    std::vector<Ref<GameObject>> pictures_;  // Portraits and icons, made anew whenever the columns are filled.
};

}  // namespace gh
