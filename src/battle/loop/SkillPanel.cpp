/*
 * Binds the skill columns of one squad to their HUD objects, and draws portraits, skill icons,
 * cool time covers and markers on them. InitSkillButtons has to run first, as it finds the objects
 * and connects the input; SetSkillButtonIcons then gives slots to the columns and makes the
 * pictures. Later calls name a slot and a skill number, which ColumnOf and ButtonOf turn into a
 * column or button, or into null if there is none. Both sides share this code, and IsHeroes picks
 * the root, the sizes and the input handler.
 */
#include "battle/loop/SkillPanel.h"

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/HudObjects.h"
#include "battle/loop/SkillInfoBox.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/words/Aside.h"
#include "engine/words/Headed.h"
#include "engine/words/Says.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {

namespace {

struct IconSizes {
    float portrait, skill, scope;
};
constexpr IconSizes kHeroIconSizes{SkillPanel::HERO_ICON_SIZE, SkillPanel::SKILL_ICON_SIZE, 45};
constexpr IconSizes kEnemyIconSizes{SkillPanel::ENEMY_ICON_SIZE, SkillPanel::ENEMY_SKILL_ICON_SIZE, 30};

constexpr Vector3 skillReservedPos{0, 0, -5}, skillStartPos{0, 0, -6};

void HideSprite(Sprite* sprite, bool hide) {
    if (sprite) sprite->hidden = hide;
}

void HideSpriteOf(const GameObject* object, bool hide) {
    HideSprite(object ? object->GetComponent<Sprite>() : nullptr, hide);
}

// The share is written even when the cover is hidden, so an old value doesn't come back when
// something else unhides it. A share of 1 covers the whole icon.
void SetCover(Sprite* cover, bool shown, float share = 1) {
    HideSprite(cover, !shown);
    if (cover) cover->visibleShare = share;
}

// Without a button the marker stays where it was, so a caller that wants it gone must park it
// first.
void PutMarker(GameObject* marker, GameObject* button, Vector3 place) {
    if (!button) return;
    Hud::Attach(marker, button, place);
    Hud::RestartParticles(marker);
}

void ParkMarker(GameObject* marker, GameObject* pool) {
    Hud::Attach(marker, pool);
    Hud::StopParticles(marker);
}

}  // namespace

SkillPanel::SkillPanel(Battle& owner, BattleSquad& squad) : BattleMember(owner), squad_(squad) {}

bool SkillPanel::IsHeroes() const {
    return squad_.type == SquadSide::HERO;
}

// --- Building

void SkillPanel::InitSkillButtons() {
    // The two sides hang in different HUDs. If the root isn't found the columns stay unbound, and
    // ColumnOf gives null for every slot.
    root_ = IsHeroes() ? battle.display.FindInCommonHUD("BattleSkillIconUI")
                       : battle.display.FindInKindHUD("BattleUIGroup_T_L/BattleUI_L/BattleSkillIconUI");
    if (!root_) return;
    for (int index = 0; index < ATB_SLOT_MAX; ++index) {
        // Frames are numbered from 1: column 0 is SkillIconFrame_001. A missing frame leaves its
        // column empty without shifting the others.
        if (GameObject* frame = root_->Find(Format("SkillIconFrame_00{0}", index + 1))) BindColumn(index, *frame);
    }

    // When a guild battle builds the panel again, the markers may lie on buttons.
    markerPool_ = root_->Find("SelectUIPool");
    if (!reservedMarker_) reservedMarker_ = Hud::Find(markerPool_, "SkillReserved");
    if (!startedMarker_) startedMarker_ = Hud::Find(markerPool_, "SkillStart");
}

void SkillPanel::BindColumn(int index, GameObject& frame) {
    Column& column = columns_[index];
    column.frame = frame;
    column.portraitAnchor = frame.Find("01HeroIcon");
    column.debuffIcon = frame.Find("02DebuffIcon");
    // Made once per column, so that binding the panel again doesn't stack a second blind. It lies
    // at z -0.2 and the portrait at -0.1, which keeps the two at different depths.
    if (column.portraitAnchor && !column.blind) {
        const float size = (IsHeroes() ? kHeroIconSizes : kEnemyIconSizes).portrait;
        column.blind = QFUnitInstance::CreateHeroIconBlindSprite(size, size, Game::battleUILayer);
        Hud::Attach(column.blind, column.portraitAnchor, {0, 0, -0.2f});
    }

    const auto onInput =
        IsHeroes() ? &SkillButtonPress::OnSkillButtonEvent : &SkillButtonPress::OnEnemySkillButtonEvent;
    SkillButtonPress* press = &battle.ATB.press;
    for (int skill = 0; skill < kSkillsPerUnit; ++skill) {
        GameObject* object = frame.FindOptional(Format("03SkillIcon/0{0}", skill + 1));
        // The button keeps its null pointers, which later calls have to test for.
        if (!object) continue;
        column.buttons[skill] = {.object = object,
                                 .targetScope = object->Find("targetScope"),
                                 .available = object->Find("SkillAvailable"),
                                 .enhanceMark = object->FindOptional("Mark_Enhance"),
                                 .turnText = object->Find<SpriteText>("SkillTurn"),
                                 .cooltime_S = object->Find<Sprite>("Cooltime_S"),
                                 .cooltime_G = object->Find<Sprite>("Cooltime_G")};
        // Column and skill are captured by value, because the handler outlives this loop.
        if (Control* control = Control::On(*object))
            control->onInput.Set(press, [=](const POINTER_INFO& pointer) { (press->*onInput)(pointer, index, skill); });
        // The Ref is tested when the words are asked for, so the callback gives an empty text if
        // the panel is gone by then.
        Says::On(*object, [panel = Ref(*this), index, skill] { return panel ? panel->InWords(index, skill) : ""; });
    }
}

std::string SkillPanel::InWords(int column, int skill) const {
    BattleSquadSlot* slot = SlotOf(column);
    const ActiveSkill* row = SelectedActiveSkillInfo{slot, skill}.skill();
    if (!row || !slot->IsLivingUnit()) return {};
    std::string words = row->field_name;
    const SkillCoolTime& rest = slot->GetSkillCooltime(skill);
    // Builds up one phrase: a skill with 3 left, under a seal called Silence, reads as its name
    // followed by ", in 3 (silence)".
    if (rest.IsFlowing()) words += Format(", in {0}", rest.RemainCooltime());
    if (const BuffInstance* seal = slot->buffDish.GetBuff(slot->buffDish.GetActiveSkillSealedType()))
        words += Format(" ({0})", Strings::ToLower(seal->Name()));
    return words;
}

void SkillPanel::ClearSkillButtons() {
    // The handlers go first, because the columns emptied below hold the pointers that lead to the
    // buttons. pictures_ isn't touched here; the next SetSkillButtonIcons destroys what it lists.
    for (const Column& column : columns_) {
        for (const SkillButton& button : column.buttons) {
            if (Control* control = button.object ? Control::On(*button.object) : nullptr) control->onInput.Clear();
        }
    }
    columns_ = {};
    root_ = markerPool_ = reservedMarker_ = startedMarker_ = nullptr;
}

void SkillPanel::Blank() {
    for (const Column& column : columns_) {
        HideSpriteOf(column.debuffIcon, true);
        HideSpriteOf(column.blind, true);
        for (const SkillButton& button : column.buttons) {
            HideSprite(button.cooltime_S, true);
            HideSprite(button.cooltime_G, true);
            if (button.turnText) button.turnText->SetText("");
        }
    }
}

void SkillPanel::SetSkillButtonIcons() {
    // The exchange empties the list before the old pictures are destroyed, so the list is ready
    // for the new ones and holds no dead entries.
    for (GameObject* picture : std::exchange(pictures_, {})) {
        if (picture) picture->DestroyImmediate();
    }
    // Every column lets go of its slot first, or a squad that has shrunk would leave old units in
    // the last columns.
    for (Column& column : columns_) column.slot = nullptr;
    int taken = 0;
    for (BattleSquadSlot* slot : squad_.Occupied()) {
        // Columns are filled without gaps. If the second of three occupied slots is summoned, the
        // first goes to column 0 and the third to column 1. Units beyond ATB_SLOT_MAX get no
        // column.
        if (!slot->isSummoned && taken < ATB_SLOT_MAX) columns_[taken++].slot = slot;
    }
    for (const Column& column : columns_) {
        // The marks are switched off for all columns, since FillButton only ever switches them on.
        for (const SkillButton& button : column.buttons) Hud::SetActive(button.enhanceMark, false);
        if (column.slot && column.slot->Unit() && column.portraitAnchor) FillColumn(column, *column.slot);
    }
}

// Whatever goes through here is listed in pictures_ and destroyed at the next fill, so an object
// that must outlast a fill, such as the blind, is attached directly instead.
GameObject* SkillPanel::AddPicture(GameObject* picture, GameObject* parent, float z) {
    Hud::Attach(picture, parent, {0, 0, z});
    return pictures_.emplace_back(picture);
}

void SkillPanel::FillColumn(const Column& column, BattleSquadSlot& slot) {
    column.frame->GetOrAddComponent<Headed>().heading =
        squad_.NameOf(slot) + (IsHeroes() ? "" : "'s skills, to hold and read");
    if (!IsHeroes()) column.frame->GetOrAddComponent<Aside>();
    const float size = (IsHeroes() ? kHeroIconSizes : kEnemyIconSizes).portrait;
    AddPicture(QFUnitInstance::CreateSimpleSpriteCostumeImg(slot.Unit()->ImgId(), size, size, Game::battleUILayer),
               column.portraitAnchor, -0.1f);
    for (int skill = 0; skill < kSkillsPerUnit; ++skill) FillButton(column.buttons[skill], slot, skill);
    // Comes after the buttons are filled, so the state is shown on a finished column.
    slot.buttons.ShowState();
}

void SkillPanel::FillButton(const SkillButton& button, BattleSquadSlot& slot, int skill) {
    QFUnitInstance& unit = *slot.Unit();
    const ActiveSkill* row = unit.GetRealActiveSkill(skill, true);
    // A unit with fewer skills than buttons leaves the rest without pictures.
    if (!row || !button.object) return;
    const IconSizes& sizes = IsHeroes() ? kHeroIconSizes : kEnemyIconSizes;

    const int layer = Game::battleUILayer;
    AddPicture(ActiveSkillSys::CreateIconByZOR(row->icon_id, sizes.skill, sizes.skill, layer), button.object, -1);
    // The rate counts gear, so a skill enhanced by gear alone gets its mark too.
    if (button.enhanceMark && unit.GetEnhanceSkillRate(row->active_skill_rsc_id, true) >= 1) {
        button.enhanceMark->SetActive(true);
        SkillInfoBox::SetSkillEnhancedIcon(*button.enhanceMark, unit, *row);
    }

    // The player's setting governs the heroes' range icons; the enemies' are shown whatever it
    // says.
    if (IsHeroes() && !UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::DISPLAY_SKILL_RANGE))
        return;
    const GameObject* scope =
        AddPicture(ActiveSkillSys::CreateScopeIconByID(row->ui_target_id, sizes.scope, sizes.scope, layer),
                   button.targetScope, -1);
    SpriteBatch* batch = battle.bundle.battleTargetScopeIcon;
    // Hero range icons join the shared batch, if there is one. Enemy icons are left out of it.
    if (Sprite* sprite = scope && batch && IsHeroes() ? scope->GetComponent<Sprite>() : nullptr) batch->Add(*sprite);
}

// --- Look-ups

BattleSquadSlot* SkillPanel::SlotOf(int column) const {
    // A column outside the array throws through at(). The unit is tested at each look-up, because
    // the column keeps its slot after the fill while the unit in it may go.
    BattleSquadSlot* slot = columns_.at(column).slot;
    return slot && slot->IsExistUnit() && !slot->isSummoned ? slot : nullptr;
}

GameObject* SkillPanel::SkillIconUITrans() const {
    return root_;
}

GameObject* SkillPanel::GetFrameTrans(int column) const {
    // Unlike SlotOf, gives the frame whether or not a unit stands in the column.
    return columns_.at(column).frame;
}

const SkillPanel::Column* SkillPanel::ColumnOf(const BattleSquadSlot& slot) const {
    if (!root_) return nullptr;
    for (int index = 0; index < ATB_SLOT_MAX; ++index) {
        // The comparison goes through SlotOf, so a summoned unit or a slot without a unit has no
        // column, and the signs meant for it are dropped.
        if (SlotOf(index) == &slot) return &columns_[index];
    }
    return nullptr;
}

const SkillPanel::SkillButton* SkillPanel::ButtonOf(const BattleSquadSlot& slot, int skill) const {
    const Column* column = ColumnOf(slot);
    // A skill number outside the range, such as -1, gives null. A button that is found may still
    // have null objects inside.
    return column && skill >= 0 && skill < kSkillsPerUnit ? &column->buttons[skill] : nullptr;
}

// Dead units are left out, so their buttons neither sparkle nor follow the side's gauge.
void SkillPanel::ForEachButtonOfTheLiving(auto visit) const {
    for (int index = 0; index < ATB_SLOT_MAX; ++index) {
        const BattleSquadSlot* slot = SlotOf(index);
        if (slot && slot->IsLivingUnit()) std::ranges::for_each(columns_[index].buttons, visit);
    }
}

Sprite* SkillPanel::GetCooltime_S_spr(const BattleSquadSlot& slot, int skill) const {
    const SkillButton* button = ButtonOf(slot, skill);
    return button ? button->cooltime_S.get() : nullptr;
}

GameObject* SkillPanel::GetDebuffIconTrans(const BattleSquadSlot& slot) const {
    const Column* column = ColumnOf(slot);
    return column ? column->debuffIcon.get() : nullptr;
}

GameObject* SkillPanel::GetSkillIconFrameTrans(const BattleSquadSlot& slot, int skill) const {
    const SkillButton* button = ButtonOf(slot, skill);
    return button ? button->object.get() : nullptr;
}

// --- One unit's signs

void SkillPanel::ShowCoolTime(BattleSquadSlot& slot, int skill) {
    const SkillCoolTime& coolTime = slot.GetSkillCooltime(skill);
    // In standby a hero's skill is what starts the wave, so its button stays uncovered even if its
    // cool time is flowing.
    const bool startsFight = IsHeroes() && battle.state == BATTLE_STATE::WAVE_MOVE_STANDBY;
    const bool covers = coolTime.IsFlowing() && !startsFight;
    // The cover shrinks as the cool time runs: at a val of 0.25 it still hides 0.75 of the icon.
    SetCover(GetCooltime_S_spr(slot, skill), covers, covers ? 1 - coolTime.val() : 1);
}

void SkillPanel::HideSkillCoolGauge(const BattleSquadSlot& slot, bool hide) {
    // Showing means a full cover on each of the unit's buttons, whatever its cool time;
    // ShowCoolTime sets the true share.
    for (int skill = 0; skill < kSkillsPerUnit; ++skill) SetCover(GetCooltime_S_spr(slot, skill), !hide);
}

void SkillPanel::PlaySkillAvailable(const BattleSquadSlot& slot, int skill) {
    if (const SkillButton* button = ButtonOf(slot, skill)) Hud::RestartParticles(button->available);
}

void SkillPanel::ShowSkillTurnText(BattleSquadSlot& slot) {
    for (int skill = 0; skill < kSkillsPerUnit; ++skill) {
        if (const SkillButton* button = ButtonOf(slot, skill))
            slot.GetSkillCooltime(skill).SetSkillIcon(button->turnText);
    }
}

void SkillPanel::HideSkillTurnText(BattleSquadSlot& slot) {
    for (int skill = 0; skill < kSkillsPerUnit; ++skill) {
        const SkillButton* button = ButtonOf(slot, skill);
        if (!button) continue;
        // The cool time is handed null before the text is emptied, so its last number doesn't stay
        // on the button.
        slot.GetSkillCooltime(skill).SetSkillIcon(nullptr);
        if (button->turnText) button->turnText->SetText("");
    }
}

void SkillPanel::HideBlindIcon(const BattleSquadSlot& slot, bool hide) {
    if (const Column* column = ColumnOf(slot)) HideSpriteOf(column->blind, hide);
}

void SkillPanel::HideDebuffIcon(const BattleSquadSlot& slot, bool hide) {
    HideSpriteOf(GetDebuffIconTrans(slot), hide);
}

void SkillPanel::MarkReservedSkill(const BattleSquadSlot& slot, int skill) {
    PutMarker(reservedMarker_, GetSkillIconFrameTrans(slot, skill), skillReservedPos);
}

void SkillPanel::UnmarkReservedSkill() {
    ParkMarker(reservedMarker_, markerPool_);
}

void SkillPanel::MarkStartedSkill(const BattleSquadSlot& slot, int skill) {
    PutMarker(startedMarker_, GetSkillIconFrameTrans(slot, skill), skillStartPos);
}

void SkillPanel::UnmarkStartedSkill() {
    ParkMarker(startedMarker_, markerPool_);
}

// --- The side's global cool time

void SkillPanel::ShowLaunch(BattleSquadSlot& slot, int skill) {
    // Covers the launched skill at once, without waiting for the next ShowCoolTime.
    SetCover(GetCooltime_S_spr(slot, skill), true);
    // Parked before it is placed again: if the slot has no button, MarkStartedSkill does nothing,
    // and the marker would otherwise stay on the previous skill.
    UnmarkStartedSkill();
    MarkStartedSkill(slot, skill);
    UnmarkReservedSkill();
    // Uncovers nothing: false means that the side's gauges appear, on every column.
    HideGlobalGaugeAll(false);
}

void SkillPanel::UpdateGlobalCooltimeEffect(BattleGlobalSkillCoolTime& coolTime) {
    if (!root_) return;
    if (coolTime.IsFlowing()) {
        // At a val of 0.3 the gauge still covers 0.7 of each living unit's buttons. The share is
        // worked out once, in the capture.
        ForEachButtonOfTheLiving([left = 1 - coolTime.val()](const SkillButton& button) {
            if (button.cooltime_G) button.cooltime_G->visibleShare = left;
        });
    } else if (coolTime.State() == BattleGlobalSkillCoolTime::COOLTIME_STATE::FINISH) {
        ResetGlobalCooltimeEffect();
        // Has to follow the effect at once, since a state left at FINISH would start the particles
        // again on each call.
        coolTime.Reset();
    }
}

void SkillPanel::ResetGlobalCooltimeEffect() {
    if (Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE)) return;
    ForEachButtonOfTheLiving([](const SkillButton& button) { Hud::RestartParticles(button.available); });
    // Goes over all columns and not just the living, because ShowLaunch showed the gauges on all
    // of them and a unit may have died since.
    HideGlobalGaugeAll(true);
}

void SkillPanel::HideGlobalGaugeAll(bool hide) {
    for (const Column& column : columns_) {
        for (const SkillButton& button : column.buttons) HideSprite(button.cooltime_G, hide);
    }
}

}  // namespace gh
