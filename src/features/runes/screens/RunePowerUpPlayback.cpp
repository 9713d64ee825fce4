// What the rune power-up screen plays once the server has raised the rune: level by level the gauge fills, and each
// level tells what it has brought. The rune in the slot follows, while the player's own is up to date already.

#include <algorithm>
#include <string>
#include <utility>

#include "data/schema/QuestRows.h"
#include "engine/animation/Animation.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"

namespace gh {
namespace {

constexpr int kSteps = 70;  // Of a filling gauge.
constexpr float kStepSeconds = 0.01f, kLevelSeconds = 0.5f, kLastSeconds = 0.8f;
constexpr std::string_view kRisen = "RunePowerUp/01Left/05Success", kLines = "RunePowerUp/04Text";
constexpr Color kPlain = Color::FromBytes(255, 241, 255);

void ReportQuality(int32_t quality) {
    using enum Achievement::PURPOSE_TYPE;
    constexpr Achievement::PURPOSE_TYPE kFromRare[] = {GET_RUNE_RARITY, GET_RUNE_LEGEND, GET_RUNE_GOD};
    if (quality >= 2 && quality <= 4) AchievementManager::DoAchievement(kFromRare[quality - 2], 0);
}

}  // namespace

void RunePowerUpPopupState::StartPowerUpAniAndEffect(const Rune& before, std::vector<RunePowerUpInfo> levels) {
    SetAni(true);
    m_isPlaying = true;
    StartRoutine(Play(before, std::move(levels)));
}

Routine RunePowerUpPopupState::Play(Rune shown, std::vector<RunePowerUpInfo> levels) {
    const Rune rune = RuneManager::GetRune(shown->id, UserStat::MyStat().Userid);
    const int32_t blessings = rune->blessing_lv - shown->blessing_lv, curses = rune->curse_lv - shown->curse_lv;
    const bool hasRisen = std::ranges::any_of(levels, &RunePowerUpInfo::qualityUp);
    m_targetRuneId = rune->id;
    m_plan.target = shown;
    UseUpMaterials();
    PlayEffect("Rune_combine_2_start");
    QFSound::PlaySE("UI_popup_rune_upgrade_start");

    for (size_t index = 0; index < levels.size(); ++index) {
        const auto reached = static_cast<int32_t>(RunePowerUpPlan::ExperienceOf(levels[index].powerUpLv));
        co_await FillGauge(shown->powerup_lv, shown->powerup_exp, reached);
        shown->powerup_exp = reached;
        ReachLevel(*shown, levels[index], index + 1 == levels.size());
        co_await Seconds(kLevelSeconds);
    }
    co_await FillGauge(shown->powerup_lv, shown->powerup_exp, rune->powerup_exp);
    co_await Seconds(kLastSeconds);

    QFChatUI* chat = hasRisen && rune->IsNotifyChat() ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendNotify(rune, QFChatUI::GotType::RunePowerUp);
    levels.empty() ? CommonRunePowerUpEffClose() : ShowResult(rune, blessings, curses, hasRisen);
}

Routine RunePowerUpPopupState::FillGauge(int32_t level, int32_t from, int32_t to) {
    for (int step = 1; from < to && step <= kSteps; ++step) {
        ShowGauge(level, from + static_cast<double>(to - from) * step / kSteps, kPlain);
        co_await Seconds(kStepSeconds);
    }
}

void RunePowerUpPopupState::UseUpMaterials() {
    const size_t count = std::exchange(m_plan.materials, {}).size();
    ShowSlots();
    ShowCost();
    SetButton();
    SetScrollList();
    for (size_t place = 1; place <= count; ++place) PlayEffect("Rune_combine", place);
}

void RunePowerUpPopupState::ReachLevel(QFRuneInstance& rune, const RunePowerUpInfo& reached, bool isLast) {
    using enum QFRuneInstance::RUNE_OPTION;
    ClearEffects();
    SetActive(kRisen, false);
    rune.powerup_lv = reached.powerUpLv;
    if (reached.qualityUp) RaiseQuality(rune, reached.newRscId);
    ShowGauge(rune.powerup_lv, rune.powerup_exp, kPlain);
    ShowSlots();
    if (reached.optionType == BLESSING || reached.optionType == CURSE) {
        const bool isBlessing = reached.optionType == BLESSING;
        ++(isBlessing ? rune.blessing_lv : rune.curse_lv);
        PlayEffect(isBlessing ? "Rune_combine_4_bless" : "Rune_combine_5_curse");
        QFSound::PlaySE(isBlessing ? "UI_popup_rune_upgrade_bless" : "UI_popup_rune_upgrade_curse");
    }
    if (isLast)
        SetInfoText();
    else
        Tell(RunePowerUpPlan::OptionChance(rune, m_blessStoneCheck), RunePowerUpPlan::QualityChance(rune));
    Get<Animation>(kLines).Play("Artifact_Upgrade");
}

void RunePowerUpPopupState::RaiseQuality(QFRuneInstance& rune, int32_t newRscId) {
    if (newRscId > 0) rune.rsc_id = newRscId;
    rune.quality = std::min(rune.quality + 1, 4);
    ReportQuality(rune.quality);
    PlayEffect("Rune_combine_3_complete");
    SetActive(kRisen, true);
    Get<Animation>(kRisen).Play("ToastPopup_on");
}

void RunePowerUpPopupState::ShowResult(const Rune& rune, int32_t blessings, int32_t curses, bool hasRisen) {
    using enum RuneInfoSimplePopupState::STAT_STATE;
    const std::string blessed =
        blessings > 0 ? LocalizedText::Get("RunePowerUpPopupState_ResultBlessUp", rune->blessing_lv, blessings) : "";
    const std::string cursed =
        curses > 0 ? LocalizedText::Get("RunePowerUpPopupState_ResultCurseUp", rune->curse_lv, curses) : "";
    if (blessings > 0 || curses > 0) Tell(blessed.empty() ? cursed : blessed, blessed.empty() ? "" : cursed);
    Get<Animation>(kLines).Play("Artifact_Upgrade");
    QFSound::PlaySE("UI_popup_rune_upgrade_success");
    RuneInfoSimplePopupState::OnOpen(*RootObj(), "Popup_RuneInfoUI_Short", m_runeInfoPopup,
                                     {.rune = rune,
                                      .stat = hasRisen        ? POTENTIAL
                                              : blessings > 0 ? BLESS
                                              : curses > 0    ? CURSE
                                                              : POTENTIAL,
                                      .onClose = [this](const Rune&) { CommonRunePowerUpEffClose(); }});
}

// The player's rune takes the place of the one that was played.
void RunePowerUpPopupState::CommonRunePowerUpEffClose() {
    m_isPlaying = false;
    SetAni(false);
    ClearEffects();
    SetActive(kRisen, false);
    SetTargetRune(RuneManager::GetRune(m_targetRuneId, UserStat::MyStat().Userid));
}

// --- Effects

void RunePowerUpPopupState::PlayEffect(std::string_view name, size_t place) {
    GameObject& slot = Get(Format("RunePowerUp/01Left/02Material/{0}", place));
    m_effects.push_back(PlayScreenEffect(slot, Format("Prefabs/UIEffect/{0}", name), -20));
}

void RunePowerUpPopupState::ClearEffects() {
    for (GameObject* effect : std::exchange(m_effects, {})) {
        if (effect) effect->Destroy();
    }
}

}  // namespace gh
