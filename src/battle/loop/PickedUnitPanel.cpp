/*
 * Shows the details of the unit or pet that the player has picked up on the field, and keeps track
 * of which one that is. Picking a unit raises its pose, hides its bar and writes its skills into
 * rows; picking a pet writes its party and relation buffs. Both paths measure the texts to size
 * their frame, then end in Show, which brings in the shared panel and parks the frame of the other
 * kind. Letting go undoes the pose and the bar and hides the panel. The side in skillPresType
 * decides at which edge the panel lies.
 */
#include "battle/loop/PickedUnitPanel.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/HudObjects.h"
#include "battle/loop/SkillInfoBox.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilUI.h"
#include "data/GeneralData.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetBattle.h"
#include "features/pets/QFPetInstance.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// The frame must hold this many skill rows, as UnsetSkillText walks them all. Further skills of a
// unit are not shown.
constexpr int skillPresentationPoolMax = 5;
constexpr float skillPresentationZ = -500;
constexpr float kFirstSkillRowY = -150;
constexpr float kPetLineHeight = 40, kPetHeight = 180, kPetRelationY = -260, kPetRelationHeight = 160;

// Rows are named from 1, so index 0 is Skill_Info_1.
GameObject& SkillRowOf(const GameObject& frame, int index) {
    return frame.Get(Format("Skill_Info_{0}", index + 1));
}

void WriteHeading(const GameObject& frame, std::string_view name, int32_t level) {
    Util::SetUITextByText(&frame, "Text_HeroName", name);
    Util::SetUITextByText(&frame, "Text_HeroLevel", "(" + Hud::LevelText("Lv.", level) + ")");
}

// A name that fits no child switches them all off, which is how UnsetSkillText clears the
// attribute marks.
void ShowOnlyChild(const GameObject* group, std::string_view name) {
    if (!group) return;
    for (GameObject* mark : group->Children()) mark->SetActive(mark->name == name);
}

std::string_view ClassMarkOf(const Unit& row) {
    // A class other than defender or attacker gets the healer's mark.
    if (row.CLASS() == Unit::ClassType::DEFENDER) return "Tanker";
    return row.CLASS() == Unit::ClassType::ATTACKER ? "Dealer" : "Healer";
}

// Answers the height of the lines after the first.
float WritePetBuff(const GameObject& row, std::string_view titleKey, std::string_view text) {
    Util::SetUITextById(&row, "Text_SkillName", titleKey);
    auto& description = row.Get<SpriteText>("Text_SkillInfo");
    description.SetText(text);
    // Measured after the text is set, since the line count depends on it. Three lines answer 80, a
    // single one 0.
    return kPetLineHeight * (description.DisplayLineCount() - 1);
}

// Answers whether that changed anything.
bool TakePose(UnitActor& actor, CHAR_ANI_STATE pose) {
    ZORCharAnimation* driver = actor.GetCA();
    if (!driver || driver->AniState() == pose) return false;
    driver->SetAniState(pose);
    return true;
}

}  // namespace

// --- A unit

void PickedUnitPanel::SetSelected_UA(UnitActor& actor) {
    BattleSquadSlot* slot = battle.queries.GetSlotOfUnitActor(&actor);
    const Unit* row = slot ? slot->UnitRSC() : nullptr;
    // An actor without a slot or a unit row changes nothing, not even the current selection.
    if (!row) return;
    // These bosses can be picked up like other units, but their skills are not written out.
    if (!row->IsWorldBoss() && !row->IsPetBoss() && !row->IsWorldRaidBoss()) SetSkillText(*slot);

    selected_UA = actor;
    selected_BS_Slot = slot;
    selected_PetActor = nullptr;
    slot->bar.BSUI_visible(false);
    // The sound depends on the change of pose, so calling this again for a unit that is already
    // raised does not repeat it.
    if (TakePose(actor, CHAR_ANI_STATE::CHAR_ANI_SELECT_UP))
        QFSound::PlaySE_AC_Given("UI_Character_Catched", false, slot->Audio_src());
}

void PickedUnitPanel::UnsetSelected_UA() {
    UnsetSkillText();
    // The actor may be gone by now. The pose and the bar are then left alone, but the selection is
    // still cleared.
    if (selected_UA) {
        TakePose(*selected_UA, CHAR_ANI_STATE::CHAR_ANI_SELECT_DOWN);
        selected_UA->Object().localPosition = {};
        selected_BS_Slot->bar.BSUI_visible(true);
    }
    selected_UA = nullptr;
    selected_BS_Slot = nullptr;
}

void PickedUnitPanel::SetSkillText(BattleSquadSlot& slot) {
    QFUnitInstance& unit = *slot.Unit();
    Sprite& frameSprite = *battle.hud.pickedUnitInfoFrame;
    GameObject& frame = frameSprite.Object();
    // Clears all rows first, since this unit may have fewer skills than the last one. It also
    // hides the panel, which Show brings back at the end.
    UnsetSkillText();
    WriteHeading(frame, unit.Row().field_name, unit.lv);

    const GeneralData& general = GeneralData::GetGeneralData();
    float height =
        frame.Get<SpriteText>("Text_HeroName").BaseLineHeight() * general.height_scale_for_skill_detail() * 2;
    int rows = 0;
    // The row number advances only for a skill that is written, so a skipped one leaves no gap: if
    // the second skill has no id, the third lands in Skill_Info_2.
    for (int index = 0; index < std::min(unit.RealActiveSkillCount(), skillPresentationPoolMax); ++index) {
        const ActiveSkill* skill = unit.GetRealActiveSkill(index, true);
        if (!skill || skill->active_skill_rsc_id == 0) continue;
        GameObject& row = SkillRowOf(frame, rows++);
        // height is the running total of the heading and the rows above. With a heading of 80, a
        // first row of 100 and position_per_item at 0, the rows lie at -230 and -330.
        row.localPosition.y = kFirstSkillRowY - height + general.position_per_item();
        height += FillSkillRow(row, *skill, unit, slot.GetSkillCooltime(index).GetSkillCoolTime());
    }
    Hud::SetHeight(&frameSprite, height);

    ShowOnlyChild(frame.Find("Type"), ClassMarkOf(unit.Row()));
    // The marks are named by the attribute with a zero in front, so attribute 3 shows the child
    // 03.
    ShowOnlyChild(frame.Find("Attribute"), Format("0{0}", unit.Row().attribute));
    Show(slot.IsHeroSide() ? SkillPresentationType::HERO : SkillPresentationType::ENEMY,
         *battle.hud.pickedPetInfoFrame);
}

// Answers its height.
float PickedUnitPanel::FillSkillRow(const GameObject& row, const ActiveSkill& skill, QFUnitInstance& unit,
                                    int32_t coolTime) {
    // Filled before anything is measured, as the height below depends on the number of lines in
    // the description.
    battle.skillInfo.Fill(row, skill, &unit, coolTime, 2);
    const bool isEnhanced = unit.GetEnhanceSkillRate(skill.active_skill_rsc_id, true) >= 1;
    // A mark is taken from the pool only for an enhanced skill. The pool may have none to give,
    // and the row then goes without.
    if (GameObject* mark = isEnhanced ? battle.bundle.PopSkillEnhancedMark_FromPool() : nullptr) {
        Hud::Attach(mark, row.Find("Mark_Enhance"));
        mark->localScale = Vector3::One();
        SkillInfoBox::SetSkillEnhancedIcon(*mark, unit, skill);
    }

    // The description counts as at least two lines, so a row with a one-line text is as high as
    // one with two.
    const auto& description = row.Get<SpriteText>("Text_SkillInfo");
    return row.Get<SpriteText>("Text_SkillTime").BaseLineHeight() +
           row.Get<SpriteText>("Text_SkillName").BaseLineHeight() +
           description.BaseLineHeight() * std::max(description.DisplayLineCount(), 2) *
               GeneralData::GetGeneralData().height_scale_for_skill_detail();
}

void PickedUnitPanel::UnsetSkillText() {
    const Sprite* frame = battle.hud.pickedUnitInfoFrame;
    if (!frame) return;
    for (int index = 0; index < skillPresentationPoolMax; ++index) {
        const GameObject& row = SkillRowOf(frame->Object(), index);
        battle.skillInfo.ReturnIcons(row);
        for (const char* text : {"Text_SkillInfo", "Text_SkillName", "Text_SkillTime"})
            Util::SetUITextByText(&row, text, "");
    }
    ShowOnlyChild(frame->Find("Attribute"), "");
    HideSkillPresentation(true);
}

// --- A pet

void PickedUnitPanel::SetSelectUp_PetActor(QFPetActor* actor) {
    if (!actor) return;
    battle.petBattleInfo.SelectUpPetInfo(actor);
    selected_PetActor = actor;
    if (const auto& pet = actor->PetInstance()) {
        // A pet counts as ours when its id is that of our party's pet. This decides both the edge
        // of the panel and whose units set the relation level.
        const bool isOurs = battle.BattleParty().pet_id == pet->id;
        SetPetSkillText(*pet, isOurs ? SkillPresentationType::HERO : SkillPresentationType::ENEMY);
    }
}

void PickedUnitPanel::SetSelectDown_PetActor() {
    // The member is emptied before the pet is let go. The panel is hidden even if no pet was
    // picked.
    if (QFPetActor* actor = std::exchange(selected_PetActor, nullptr)) battle.petBattleInfo.SelectDownPetInfo(actor);
    HideSkillPresentation(true);
}

void PickedUnitPanel::SetPetSkillText(const QFPetInstance& pet, SkillPresentationType side) {
    Sprite& frameSprite = *battle.hud.pickedPetInfoFrame;
    GameObject& frame = frameSprite.Object();
    WriteHeading(frame, pet.ColorName(), pet.LV());
    const float partyLines = WritePetBuff(SkillRowOf(frame, 0), "Common_PetPartyBuff", pet.PartySkillBuffText());
    // With three lines of party buff, partyLines is 80: the frame starts at 260 and the relation
    // row moves down to -340. A relation text of two lines then adds 40 + 160, which makes 460.
    float height = partyLines + kPetHeight;

    const int32_t level = side == SkillPresentationType::HERO
                              ? pet.GetRelationSkillLvByUnitList(battle.BattleParty().GetPartyUnitList())
                              : pet.GetRelationSkillLvByBattleSquad(&battle.enemySquad);
    GameObject& relation = SkillRowOf(frame, 1);
    // Level 0 means that the relation has no effect, so its row is switched off and adds no
    // height.
    relation.SetActive(level >= 1);
    if (level >= 1) {
        relation.localPosition.y = kPetRelationY - partyLines;
        height += WritePetBuff(relation, "Common_PetRelationBuff", pet.RelationSkillBuffTextBySkillLevel(level)) +
                  kPetRelationHeight;
    }
    Hud::SetHeight(&frameSprite, height);
    Show(side, *battle.hud.pickedUnitInfoFrame);
}

// --- The panel

void PickedUnitPanel::Show(SkillPresentationType side, Sprite& otherFrame) {
    // The side is set first because HideSkillPresentation reads it. That call brings both frames
    // into view, so the other one can be parked only afterwards.
    skillPresType = side;
    battle.skillInfo.StopSkillInfo();
    HideSkillPresentation(false);
    otherFrame.Object().localPosition = Hud::hideVector;
}

// It lies over the other side's camp.
void PickedUnitPanel::HideSkillPresentation(bool bHide) {
    GameObject* panel = battle.display.FindInCommonHUD("SkillPresentation");
    const bool isHero = skillPresType == SkillPresentationType::HERO;
    const HorizontalEdge edge = isHero ? HorizontalEdge::Right : HorizontalEdge::Left;
    // The edge is changed before HideGroup, which places the panel by it. HideGroup's own edge
    // argument counts only when it has to create a placement.
    if (auto* placement = panel ? panel->GetComponent<ScreenPlacement>() : nullptr) placement->horizontal = edge;
    Hud::HideGroup(panel, bHide, edge, VerticalEdge::Top, skillPresentationZ);
    if (bHide) return;

    // The frames are set inwards from the edge by half a width plus 40. A width of 400 gives 240,
    // taken to the left for a hero at the right edge and to the right for an enemy. The pet's
    // frame uses the unit frame's width too.
    const float inset = battle.hud.pickedUnitInfoFrame->width / 2 + 40;
    for (const Ref<Sprite>& frame : {battle.hud.pickedUnitInfoFrame, battle.hud.pickedPetInfoFrame})
        frame->Object().localPosition = {isHero ? -inset : inset, -100, 0};
}

}  // namespace gh
