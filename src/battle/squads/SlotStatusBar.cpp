/*
 * Takes a status bar from the battle's bundle for a slot, lays it over the unit's model and drives
 * its gauges until the bar goes back. Set-up runs from Adopt() through placing and BindToSlot() to
 * the gauges; a slot that has a bar already skips this and only has its visibility set. Hiding
 * moves the bar to a far-off place, by which Follow() then knows that it is hidden. The preview
 * leaves the gauge references null and a world boss has its hit points on the HUD, so the gauge
 * methods test their reference before use.
 */
#include "battle/squads/SlotStatusBar.h"

#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/DelayGauge.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/UnitActor.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "core/UtilEffect.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

// In battle the bars lie behind the HUD and all popups; in the preview, over its popup.
constexpr float kBarDepth = 500, kPreviewBarDepth = -9000;

// Goes from the field camera's world to the screen and from there into the interface camera's
// world. The resulting z is thrown away for the given depth, which alone settles what the bar lies
// in front of.
Vector3 Project(Vector3 point, const Camera& field, const Camera& gui, float depth) {
    const Vector3 place = gui.ScreenToWorldPoint(field.WorldToScreenPoint(point));
    return {place.x, place.y, depth};
}

Vector3 GroundUnder(const GameObject& board) {
    const Vector3 place = board.Position();
    return {place.x, 0, place.z};
}

// The prologue's boss has a HUD of its own.
std::string BossGaugePath() {
    return std::string("BattleHUD/") + (Battle::IsTutorialBattle() ? "TutorialBoss" : "WorldBoss") +
           "/BattleUIGroup_T_L/BattleUI_L";
}

// The casts keep this from being an integer division: 30 of 120 gives 0.25 and not 0. The whole
// must not be 0.
float GaugeShare(int32_t part, int32_t whole) {
    return static_cast<float>(part) / static_cast<float>(whole);
}

}  // namespace

// The preview draws its field with a camera inside its own popup, so a point there has to be
// projected through that one.
Vector3 SlotStatusBar::OverField(Vector3 point) const {
    if (slot_.use_type == SquadUse::FOR_BATTLE) return Project(point, *Game::fieldCam, *Game::guiCam, kBarDepth);
    const auto& field = Battlefield::PreviewRoot().Get<Camera>("Popup/Battle Map Camera");
    return Project(point, field, *Game::guiCam, kPreviewBarDepth);
}

// --- Taking and giving back

void SlotStatusBar::SetBattleUI() {
    const bool preview = slot_.use_type == SquadUse::FOR_PREVIEW;
    // The bundle is asked last, so that no bar is taken for a slot that has one already or that
    // lacks a model or a board.
    if (!bsuiObject && slot_.UA() && slot_.GetUnitCampBoard() && Adopt(slot_.Bundle().PickBSUI(slot_.squad_type))) {
        preview ? SetBattleUI_ForPreview() : SetBattleUI_ForBattle();
    }
    // This also runs when the bar was there before, so a repeated call only shows it in the
    // preview or hides it in battle.
    BSUI_visible(preview);
}

// Unlike the usual set-up for battle, this leaves the draw layer, the effect texts and the
// attribute and level marks as they are.
void SlotStatusBar::SetBattleUI_ForWorldBoss() {
    if (!bsuiObject && slot_.UA() && slot_.GetUnitCampBoard() && Adopt(slot_.Bundle().PickBSUI_ForWorldBoss())) {
        MountOnBoard();
        bsuiObject->SetPosition(OverUnit());
        BindToSlot();
        SetStateUIGauge();
    }
    BSUI_visible(false);
}

void SlotStatusBar::SetBattleUI_ForBattle() {
    const int index = slot_.GetSlotCampBoardIndex();
    MountOnBoard();
    bsuiInfo->ChangeDrawLayer(index);
    // The anchor is raised by 5 for index 0 and each further multiple of the column count.
    // Follow() projects this same anchor, so the bar keeps the lift while it moves with the unit.
    if (index % BattleSquad::BATTLE_SQUAD_COLUMN == 0) {
        GameObject& anchor = *slot_.UA()->UI_ANCHOR_TRANS();
        anchor.SetPosition(anchor.Position() + Vector3{0, 5, 0});
    }
    bsuiObject->SetPosition(OverUnit());
    PlaceEffectTexts(Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_BOSS) ? bsuiInfo->initFontYPosBoss
                                                                     : bsuiInfo->initFontYPos);
    ShowAttributeAndLevel();
    BindToSlot();
    SetStateUIGauge();
}

// The preview shows no gauges.
void SlotStatusBar::SetBattleUI_ForPreview() {
    bsuiObject->SetPosition(OverUnit());
    PlaceEffectTexts(bsuiInfo->initFontYPos);
    BindToSlot();
    ClearStateUIGauge();
}

// A null object ends the set-up with both references untouched. They are set together here and
// cleared together in UnsetBattleUI(), so other methods test just one of them.
bool SlotStatusBar::Adopt(GameObject* object) {
    if (!object) return false;
    bsuiInfo = Required(object->GetComponent<BSUIInfo>(), "The BSUIInfo of a status bar");
    bsuiObject = object;
    return true;
}

// A unit with a new bar starts without buffs.
void SlotStatusBar::MountOnBoard() {
    bsuiObject->SetParent(slot_.GetUnitCampBoard());
    if (GameObject* skillIcon = bsuiInfo->SKILL_ICON_TRANS()) {
        // The icon's place is mirrored between the sides: x is -45 for a hero and 45 for an enemy.
        skillIcon->localPosition = {slot_.IsHeroSide() ? -45.f : 45.f, -35, -2};
    }
    slot_.ResetBuffs(true);
    slot_.buffDish.icons.SetBuffIconObjectPath();
}

// The model from UA_UI() must exist, which is why BSUI_visible() tests for it before it calls
// this.
Vector3 SlotStatusBar::OverUnit() const {
    UnitActor& model = Required(slot_.actor.UA_UI(), "The model under a status bar");
    return OverField(model.UI_ANCHOR_TRANS()->Position());
}

// The height is kept in bsuiInfo because Follow() adds it anew whenever it moves the texts. They
// are placed from the ground under the board and not from the model's anchor.
void SlotStatusBar::PlaceEffectTexts(float height) {
    bsuiInfo->EffectFontFixedY = height;
    if (GameObject* texts = bsuiInfo->EFFECT_FONT_POOL()) {
        texts->SetPosition(OverField(GroundUnder(*slot_.GetUnitCampBoard())) + Vector3{0, height, 0});
    }
}

void SlotStatusBar::ShowAttributeAndLevel() {
    const QFUnitInstance& unit = Required(slot_.Unit(), "The unit of a slot");
    if (const GameObject* marks = bsuiObject->Find("Stat_UI/AttrLevel/Attribute")) {
        // The marks are told apart by name: attribute 3 leaves the child "03" visible and hides
        // the sprites of the others.
        const std::string own = "0" + std::to_string(unit.Row().attribute);
        for (const GameObject* mark : marks->Children()) {
            if (auto* sprite = mark->GetComponent<Sprite>()) sprite->hidden = mark->name != own;
        }
    }
    if (const GameObject* label = bsuiObject->Find("Stat_UI/AttrLevel/Lv")) {
        // A summon on the enemy's side shows the level of its slot, while all others show that of
        // their unit.
        const std::string level = std::to_string(slot_.isSummoned && !slot_.IsHeroSide() ? slot_.lv : unit.lv);
        label->ForEachInChildren<SpriteText>([&](SpriteText& text) { text.SetText(level); });
    }
}

void SlotStatusBar::BindToSlot() {
    bsuiInfo->SetEffectFontPos(slot_.GetSlotCampBoardIndex(), &slot_);
    if (QFBattleDamage* display = slot_.BattleDamage()) display->SetSlot(&slot_);
    if (const BattleSquad* squad = slot_.GetBattleSquad()) slot_.UA()->Introduce(squad->NameOf(slot_));
}

void SlotStatusBar::SetStateUIGauge() {
    // For a world boss only the hit points are looked up, on the HUD. Its action speed and shield
    // references are not set, so the methods for those gauges pass it over.
    if (slot_.IsUnit(&Unit::IsWorldBoss)) {
        const GameObject& group = Required(Battlefield::Running().Root(), "The battle's scene").Get(BossGaugePath());
        hpDelayGauge = group.Get<DelayGauge>("HP_GaugeSet");
        hpTextForWorldBoss = group.Get<SpriteText>("Text_HP");
        return;
    }
    hpDelayGauge = bsuiObject->Get<DelayGauge>("Stat_UI/HP_GaugeSet");
    spDelayGauge = bsuiObject->Get<DelayGauge>("Stat_UI/SP_GaugeSet");
    spGaugeFilledObject = bsuiObject->Get("Stat_UI/SP_GaugeSet/SP_Gauge_filled");
    sdDelayGauge = bsuiObject->Get<DelayGauge>("Stat_UI/Shield_GaugeSet");
    StopActionSpeedGaugeAni();  // The bar's last unit may have left it glowing.
    // The shield gauge stays hidden until ShowShield() finds a shield to show.
    ShieldGaugeOff();
}

void SlotStatusBar::UnsetBattleUI() {
    if (!bsuiObject) return;
    slot_.buffDish.icons.ReturnAll();
    slot_.counters.UnsetBonusMobUI();
    // The flag is lowered before StopTrailing(), which would otherwise finish a spent shield and
    // remove its buff while the bar is being given back. The gauges are stopped before their
    // references are cleared, as they could not be reached afterwards.
    shieldRunsOut_ = false;
    StopTrailing();
    ClearStateUIGauge();
    bsuiInfo = nullptr;
    // The exchange empties bsuiObject before the bundle receives the bar, so the slot has let go
    // of it by then and a second call returns at the top.
    slot_.Bundle().ReturnBSUI(*std::exchange(bsuiObject, nullptr), slot_.squad_type);
}

void SlotStatusBar::ClearStateUIGauge() {
    hpDelayGauge = spDelayGauge = sdDelayGauge = nullptr;
    spGaugeFilledObject = nullptr;
    hpTextForWorldBoss = nullptr;
}

// --- Showing

void SlotStatusBar::BSUI_visible(bool visible, bool forced) {
    if (!bsuiObject) return;
    StopTrailing();
    // Being forced overrides only the test for death. Without a model there is nothing to place
    // the bar over, and it is hidden all the same.
    if (visible && (forced || !slot_.IsDiedUnit()) && slot_.actor.UA_UI()) {
        // The parts are moved apart from the bar itself, so an earlier call may have left them at
        // the hidden place.
        HideExceptDamageFontInBSUI(false);
        bsuiObject->SetPosition(OverUnit());
    } else {
        // This must be the local position, because Follow() compares that one to tell whether the
        // bar is hidden.
        bsuiObject->localPosition = hideBSUIPosition;
    }
}

// The damage texts are not in the list and so stay with the bar. Parts that are shown again go to
// the places written here, so a change to the bar's layout has to be made here too.
void SlotStatusBar::HideExceptDamageFontInBSUI(bool hide) {
    if (!bsuiInfo) return;
    const std::pair<GameObject*, Vector3> parts[] = {
        {bsuiInfo->BUFF_ICON_TRANS(), {-32, 50, -0.1000977f}},
        {bsuiInfo->SKILL_CAST_TRANS(), {20, -36, -4}},
        {bsuiInfo->STAT_UI_TRANS(), {20, 10, 0}},
        {bsuiInfo->COUNTER_ROOT(), {20, -36, 0}},
    };
    for (const auto& [part, place] : parts) {
        if (part) part->localPosition = hide ? hideBSUIPosition : place;
    }
}

void SlotStatusBar::Follow(const Camera& guiCamera, const Camera& mapCamera) {
    UnitActor* model = slot_.UA();
    // A hidden bar must not be moved, or it would come back into view.
    if (!model || !bsuiObject || bsuiObject->localPosition == hideBSUIPosition) return;
    if (hpDelayGauge) hpDelayGauge->StopDelay();
    if (spDelayGauge) spDelayGauge->StopDelay();

    bsuiObject->SetPosition(Project(model->UI_ANCHOR_TRANS()->Position(), mapCamera, guiCamera, kBarDepth));
    GameObject* texts = bsuiInfo->EFFECT_FONT_POOL();
    if (const GameObject* board = texts ? slot_.GetUnitCampBoard() : nullptr) {
        const Vector3 ground = Project(GroundUnder(*board), mapCamera, guiCamera, kBarDepth);
        texts->SetPosition(ground + Vector3{0, bsuiInfo->EffectFontFixedY, 0});
    }
}

// --- The gauges

void SlotStatusBar::ShowHP(bool trailing) {
    if (!hpDelayGauge) return;
    trailing ? hpDelayGauge->SetValueWithDelay(slot_.RemainHPRate()) : hpDelayGauge->SetValue(slot_.RemainHPRate());
    // The number changes at once, even while the gauge still trails behind.
    if (hpTextForWorldBoss) hpTextForWorldBoss->SetText(std::to_string(slot_.HP()));
}

void SlotStatusBar::ShowShield() {
    if (!sdDelayGauge) return;
    if (slot_.SHIELD() == 0) return ShieldGaugeOff();
    ShieldGaugeOn();
    sdDelayGauge->SetValue(GaugeShare(slot_.SHIELD(), slot_.SHIELD_MAX()));
}

// Lowers a gauge that is already on show and never raises one, which is left to ShowShield(). With
// 30 left of 120 it trails to 0.25. With nothing left it trails to 0 first, and EndSpentShield()
// hides it afterwards.
void SlotStatusBar::ShowShieldTrailing() {
    if (!sdDelayGauge) return;
    const int32_t most = slot_.SHIELD_MAX();
    if (most == 0) return ShieldGaugeOff();
    if (!sdDelayGauge->Object().ActiveInHierarchy()) return;
    if (slot_.SHIELD() > 0) return sdDelayGauge->SetValueWithDelay(GaugeShare(slot_.SHIELD(), most));

    // The flag goes up before the delay starts, so that EndSpentShield() finds it however soon the
    // callback comes. The callback holds a Ref to the slot and tests it, as the slot may be gone
    // by the time the gauge has run down.
    shieldRunsOut_ = true;
    sdDelayGauge->SetValueWithDelay(0, [slot = Ref(slot_)] {
        if (slot) slot->bar.EndSpentShield();
    });
}

// A new shield may have been raised while the gauge ran down.
void SlotStatusBar::EndSpentShield() {
    // The exchange lowers the flag whatever the outcome, so of the callback and StopTrailing()
    // only the first to arrive ends the shield.
    if (!std::exchange(shieldRunsOut_, false) || slot_.SHIELD() > 0) return;
    ShieldGaugeOff();
    slot_.buffDish.RemoveShieldBuff();
}

void SlotStatusBar::StopTrailing() {
    for (DelayGauge* gauge : {hpDelayGauge.get(), spDelayGauge.get(), sdDelayGauge.get()}) {
        if (gauge) gauge->StopDelay();
    }
    // A spent shield whose gauge was cut short is finished here, so its buff does not depend on
    // the delay running to its end. With the flag down this does nothing.
    EndSpentShield();
}

void SlotStatusBar::ShowActionSpeed() {
    if (spDelayGauge) spDelayGauge->SetValue(GaugeShare(slot_.ADDED_ACTION_SPEED(), BattleATB::ACTION_SPEED_MAX));
}

void SlotStatusBar::ShieldGaugeOn() {
    // The argument says whether to hide, so false shows the gauge.
    if (sdDelayGauge) sdDelayGauge->HideSheldGauge(false);
}

void SlotStatusBar::ShieldGaugeOff() {
    if (sdDelayGauge) sdDelayGauge->HideSheldGauge(true);
}

void SlotStatusBar::StartActionSpeedGaugeAni() {
    if (spGaugeFilledObject) Util::PlaySpriteBaseAnimation(*spGaugeFilledObject);
}

void SlotStatusBar::StopActionSpeedGaugeAni() {
    if (spGaugeFilledObject) Util::StopSpriteBaseAnimation(*spGaugeFilledObject);
}

void SlotStatusBar::BossGaugeAni() {
    const GameObject* root = Battlefield::Running().Root();
    // This goes through the HUD and not through the slot's own gauges, so it works from the bar of
    // any slot. Without a scene, or an Animation on the boss's group, nothing plays.
    if (auto* shake = root ? root->Find<Animation>(BossGaugePath()) : nullptr) shake->Play("BattleUIGroup_T_L");
}

}  // namespace gh
