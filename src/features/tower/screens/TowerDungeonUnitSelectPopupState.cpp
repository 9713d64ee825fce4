/*
 * Shows the heroes drawn for the hell mode, one in each place of the slot table, and leads to the
 * question that draws all of them or one anew. OnRefresh and OnSlotChange check whether a draw is
 * possible and then push that question; they change no hero themselves. StartEff plays the show of
 * a draw, and CompletedEffect puts the new heroes on screen at its end. Between the two m_isAni is
 * set, which blocks taps, closing and the running texts.
 */
#include "features/tower/screens/TowerDungeonUnitSelectPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "engine/words/Says.h"
#include "features/heroes/UnitIcon.h"
#include "features/social/RepresentInfo.h"
#include "features/tower/HellModeInfo.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerDungeonUnitResetConfrimPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const PopupClass<TowerDungeonUnitSelectPopupState> registered("TowerDungeon/Popup_TowerDungeon_HeroSelect");

// In seconds: the first effect runs for 1.5 before the heroes change, and the second stays for 1
// after that.
constexpr float m_effDelayTime = 1.5f, m_effCompletedDelayTime = 1;
constexpr std::string_view kStartEffect = "Effect_Start", kEndEffect = "Effect_Completed";

const std::vector<TowerUnitRandomSlot>& Places() {
    return Game::RSC().tower_unit_random_slot->list;
}

std::string PlaceOf(int32_t slotIndex) {
    return Format("04Slot/03Slot/{0}", slotIndex);
}

std::string WhoSuits(int32_t slotIndex) {
    // The index must belong to the slot table, because the row is used without a check. The
    // callers in this code pass indices from that table or the slot that SlotWithoutHero names.
    const TowerUnitRandomSlot& place = *HellModeInfo::GetTowerUnitRandomSlotByIndex(slotIndex);
    // A level below 1 in the table is told as 1.
    return Format("{0}, {1}, {2}, {3}", HellModeInfo::GetUnitClassNameByIndex(slotIndex),
                  HellModeInfo::GetUnitPurposeNameByIndex(slotIndex),
                  LocalizedText::Get("Common_EquipmentGrade", place.quality),
                  LocalizedText::Get("Common_LevelForVorad", std::max(place.level, 1)));
}

void Refuse(std::string_view key) {
    GameUI::ToastPopupMessegeWithTextID(key);
}

}  // namespace

HellModeInfo& TowerDungeonUnitSelectPopupState::Hell() {
    return UserStat::MyStat().tower_info->Hell();
}

void TowerDungeonUnitSelectPopupState::Start() {
    // A new opening starts unlocked, whatever the last one left behind.
    m_isAni = false;
    BindTap("Close_Button", &TowerDungeonUnitSelectPopupState::OnPressBackKey);
    BindTap("05Button", &TowerDungeonUnitSelectPopupState::OnRefresh);
    for (const TowerUnitRandomSlot& place : Places()) {
        const ObjectPart slot(Get(PlaceOf(place.slot_index)));
        // The index is copied into the tap, since the tap comes long after this loop has ended.
        slot.BindTap("", [this, index = place.slot_index] { OnSlotChange(index); });
        // Of the four role marks, 0 to 3, the one equal to the class of the place is lit and the
        // others are put out.
        for (int32_t role = 0; role <= 3; ++role)
            slot.SetActive(Format("Attribute/{0}", role), role == place.class_index);
        slot.SetActive("Star_Legend", place.purpose == static_cast<int32_t>(Unit::PurposeType::HERO_LEGEND));
        slot.SetActive("Star_Myth", place.purpose == static_cast<int32_t>(Unit::PurposeType::HERO_GOD));
    }
    SetUI();
}

void TowerDungeonUnitSelectPopupState::SetUI() {
    for (const TowerUnitRandomSlot& place : Places()) ShowSlot(place.slot_index);
    // Brings the count and the info text up to date at once, together with the heroes.
    GameLoop();
}

void TowerDungeonUnitSelectPopupState::ShowSlot(int32_t slotIndex) const {
    auto& icon = Get<UnitIcon>(PlaceOf(slotIndex) + "/HeroIcon");
    const int32_t kind = Hell().GetUnitRscIdByIndex(slotIndex);
    // An empty place is described by the hero who would suit it; a filled one gets no words of its
    // own here.
    Says::On(Get(PlaceOf(slotIndex)), kind < 1 ? Format("empty: {0}", WhoSuits(slotIndex)) : "");
    // An id below 1 means that no hero is drawn for the place. The icon is then emptied, so that
    // no earlier hero stays in it.
    if (kind < 1) {
        icon.ReleaseObject();
        return icon.Clear();
    }
    // The unit is made from its id alone and is not the player's own hero. The marks for level,
    // card, quality and the like are therefore taken off again.
    icon.SetUnit(RepresentInfo{.unit_rsc_id = kind}.MakeUnit());
    for (const auto mark :
         {UnitIcon::MarkType::Mark_Lv, UnitIcon::MarkType::Mark_Card, UnitIcon::MarkType::Mark_Quality,
          UnitIcon::MarkType::Mark_Powerup, UnitIcon::MarkType::Mark_QualityBless})
        icon.UnSetMark(mark);
}

// The first draw of a day is free. What a draw changes shows with its heroes.
void TowerDungeonUnitSelectPopupState::GameLoop() {
    // While a draw is shown the texts stand still. Otherwise the new count would appear before the
    // new heroes do.
    if (m_isAni) return;
    const int32_t most = Game::RSC().general->tower_hell_limit_reset_count;
    SetTextById("Text_number", "TowerDungeonUnitSelectPopupState_ResetCount",
                std::min(Hell().ResetCountAllAndSingle(), most), most);
    // Before the first draw of all heroes the plain info stands here. After it, the text counts
    // down to midnight in the server's local time.
    if (Hell().ResetCountAll() < 1) return SetTextById("02Info/Text_info", "TowerDungeonUnitSelectPopupState_Info");
    const int32_t left = Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone());
    SetTextById("02Info/Text_info", "TowerDungeonUnitSelectPopupState_RemainFree",
                Util::TimeStampToFullyTimeString(left));
}

// --- Drawing anew

void TowerDungeonUnitSelectPopupState::OnRefresh() {
    if (m_isAni) return;
    QFSound::PlaySE(kClick);
    // The refusals go from the general to the particular, and the first that applies is told: the
    // limit of draws, then a place without a hero, then no place with another hero to draw.
    if (!Hell().IsReset()) return Refuse("TowerDungeonUnitSelectPopupState_ResetMaxWarning");
    if (!HellModeInfo::IsResetUnitCondition())
        return GameUI::ToastPopupMessege(LocalizedText::Get("TowerDungeonUnitSelectPopupState_ResetConditionFail",
                                                            WhoSuits(HellModeInfo::SlotWithoutHero())));
    const auto hasOther = [](const auto& place) { return Hell().IsResetUnitSingleCondition(place.slot_index); };
    // One place that can still change is enough to go on.
    if (std::ranges::none_of(Places(), hasOther)) return Refuse("TowerDungeonUnitSelectPopupState_NoOthersToDraw");
    // Pushed without a slot, so m_index keeps its default of 0, which means all.
    Game::Push<TowerDungeonUnitResetConfrimPopupState>();
}

void TowerDungeonUnitSelectPopupState::OnSlotChange(int32_t slotIndex) {
    if (m_isAni) return;
    QFSound::PlaySE(kClick);
    // An empty place answers with the click sound alone, before any refusal is considered.
    if (Hell().GetUnitRscIdByIndex(slotIndex) < 1) return;
    if (!Hell().IsReset()) return Refuse("TowerDungeonUnitSelectPopupState_ResetMaxWarning");
    // A single hero can be exchanged once IsChallengeUnitSettting holds; until then the player is
    // told to draw all first.
    if (!Hell().IsChallengeUnitSettting()) return Refuse("TowerDungeonUnitSelectPopupState_BeforeResetAllWarning");
    if (!Hell().IsResetUnitSingleCondition(slotIndex))
        return Refuse("TowerDungeonUnitSelectPopupState_NotEnoughtResetSingle");
    Game::Push<TowerDungeonUnitResetConfrimPopupState>({.m_index = slotIndex});
}

// --- The show of a draw

void TowerDungeonUnitSelectPopupState::ShowEffect(int32_t slotIndex, std::string_view effect, bool isShown) const {
    // The effect for all heroes lies on the common parent 04Slot, that of one hero under its own
    // place.
    SetActive(Format("{0}/{1}", slotIndex == 0 ? "04Slot" : PlaceOf(slotIndex), effect), isShown);
}

void TowerDungeonUnitSelectPopupState::StartEff(int32_t slotIndex) {
    // Set before the delay begins, so that no tap can start a second draw during the effect.
    m_isAni = true;
    ShowEffect(slotIndex, kStartEffect, true);
    QFSound::PlaySE(slotIndex == 0 ? "reset_hero_start02" : "reset_hero_start01");
    GameUI::DelayedAction(
        [this, slotIndex] {
            // The popup may have been closed during the delay. The heroes are then left alone.
            if (IsOpen()) CompletedEffect(slotIndex);
        },
        m_effDelayTime);
}

void TowerDungeonUnitSelectPopupState::CompletedEffect(int32_t slotIndex) {
    ShowEffect(slotIndex, kStartEffect, false);
    ShowEffect(slotIndex, kEndEffect, true);
    QFSound::PlaySE(slotIndex == 0 ? "reset_hero_result02" : "reset_hero_result01");
    // Must come before SetUI: GameLoop, which SetUI calls, returns early while the flag is set,
    // and the count would stay old.
    m_isAni = false;
    SetUI();
    GameUI::DelayedAction(
        [this, slotIndex] {
            // This effect fades out with the lock already lifted, so the player can tap again
            // meanwhile.
            if (IsOpen()) ShowEffect(slotIndex, kEndEffect, false);
        },
        m_effCompletedDelayTime);
}

// --- Closing

void TowerDungeonUnitSelectPopupState::OnPressBackKey() {
    // The close button is bound to this too, so neither way closes the popup during a draw.
    if (!m_isAni) Close();
}

void TowerDungeonUnitSelectPopupState::End() {
    m_isAni = false;
}

}  // namespace gh
