/*
 * Writes the score and the remaining turns into the HUD of the current kind of battle. Prepare
 * fills both displays and leaves the turn animations at rest. ShowScoreAni then adds points to the
 * score that the battle itself holds, and ShowBonusScore goes through it before it shows the bonus
 * banner. ShowLeftCount redraws the turns and changes to animated texts when few are left. No
 * number is kept here: each call reads the battle again.
 */
#include "battle/loop/BattleScoreboard.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/HudObjects.h"
#include "core/UtilUI.h"
#include "engine/animation/AnimationClip.h"
#include "engine/controls/SpriteText.h"
#include "ui/GameUI.h"
#include "ui/widgets/IgnoreTimeAni.h"

namespace gh {

namespace {

constexpr std::string_view kScorePath = "03ScoreUIGroup/Score", kClearBonusPath = "03ScoreUIGroup/ClearBonus";
constexpr int32_t kUrgentTurns = 20, kUrgentRuneTurns = 10;

// Negative counts are shown as zero, so -3 becomes "0".
std::string CountText(int32_t count) {
    return std::to_string(std::max(count, 0));
}

void WriteTurns(const GameObject* turns, int32_t count) {
    for (const char* text : {"Text_num", "Text_num_count", "Text_numAni"})
        Util::SetUITextByText(turns, text, CountText(count));
}

// Readies the banner for its next showing: both texts return to one fixed green before the object
// is hidden.
void PutBonusAway(GameObject* bonus) {
    if (!bonus) return;
    for (const char* name : {"Text_ClearText", "Text_ClearNum"}) {
        if (auto* text = bonus->Find<SpriteText>(name)) text->color = Color::FromBytes(42, 255, 0);
    }
    bonus->SetActive(false);
}

bool IsRuneBattle() {
    return Battle::Category() == DUNGEON_CATEGORY::RUNE;
}

}  // namespace

void BattleScoreboard::Prepare() {
    // This asks only for IsScored, so a tutorial can show a score to which IsScoring lets no
    // points be added.
    if (battle.Kind().IsScored()) {
        WriteScore();
        PutBonusAway(battle.display.FindInKindHUD(kClearBonusPath));
    }

    GameObject* turns = FindTurns();
    if (!turns) return;
    WriteTurns(turns, TurnsLeft());
    // Rune battles skip the bonus text; elsewhere it is filled while its renderer is off.
    if (auto* bonus = IsRuneBattle() ? nullptr : turns->Find<SpriteText>("Text_BonusNum")) {
        bonus->rendererEnabled = false;
        bonus->SetText(CountText(battle.global_bonus_turn_limit));
    }
    if (battle.Kind().IsScored()) Util::SetUITextById(turns, "Text_Turn", "Battle_WorldBossRemainTurnText");
    Hud::Stop(turns);
    Hud::SetActive(turns, "Text_num_count", false);
    Hud::SetActive(turns, "Text_numAni", false);
}

// --- The score

bool BattleScoreboard::IsScoring() const {
    return battle.Kind().IsScored() && !battle.IsTutorialBattle();
}

GameObject* BattleScoreboard::WriteScore() {
    GameObject* score = battle.display.FindInKindHUD(kScorePath);
    for (const char* text : {"02Text_Score", "03Text_ScoreAni"})
        Util::SetUITextByText(score, text, CountText(battle.BossScore()));
    return score;
}

void BattleScoreboard::ShowScoreAni(int64_t points) {
    if (!IsScoring()) return;
    battle.SetBossScore(battle.BossScore() + points);
    Hud::Play(WriteScore(), "ScoreAni_Score", WrapMode::Once);
}

void BattleScoreboard::ShowBonusScore() {
    if (!IsScoring()) return;
    // The bonus belongs to the wave just cleared, so it has to be worked out before EnterWaveMove
    // raises wave_num.
    const int32_t points = BattleQueries::ClearBonus(battle.global_remain_count_for_heroes(), battle.wave_num);
    ShowScoreAni(points);

    const Ref<GameObject> bonus = battle.display.FindInKindHUD(kClearBonusPath);
    if (!bonus) return;
    Util::SetUITextById(bonus, "Text_ClearText", "Battle_ClearBonusTextForWorldBoss");
    Util::SetUITextByText(bonus, "Text_ClearNum", "+ " + CountText(points));
    bonus->SetActive(true);
    Hud::Center(bonus);
    if (auto* realTime = bonus->GetComponent<IgnoreTimeAni>()) realTime->SetEnabled(true);
    Hud::Play(bonus, "ScoreAni_ClearBonusScore", WrapMode::Once);
    // The banner goes once its animation has stopped. That happens later, so PutBonusAway checks
    // the object again.
    GameUI::ConditionDelayedAction([bonus] { PutBonusAway(bonus); }, [bonus] { return !Hud::IsPlaying(bonus); });
}

// --- The turns

GameObject* BattleScoreboard::FindTurns() const {
    if (battle.Kind().IsGuild()) return battle.display.FindInKindHUD("05Turn/Turn");
    return battle.Kind().IsScored() || IsRuneBattle() ? battle.display.FindInKindHUD("05Turn") : nullptr;
}

int32_t BattleScoreboard::TurnsLeft() const {
    return battle.Kind().IsScored() ? battle.global_remain_count_for_heroes() : battle.global_remain_count_for_all();
}

// The last turns are counted down in red.
void BattleScoreboard::ShowLeftCount() {
    GameObject* turns = FindTurns();
    if (!turns) return;
    Hud::SetActive(turns, "back", true);
    const int32_t left = IsRuneBattle() ? battle.queries.GetRuneBossRemainTurn() : TurnsLeft();
    // A rune battle whose time is up gives a negative count, and the last number then stays on
    // display.
    if (left < 0) return;

    // The limit itself is already urgent: outside rune battles 21 turns show Text_num, while 20
    // show Text_num_count and play the red animation. In rune battles the change comes at 10.
    const bool isUrgent = left <= (IsRuneBattle() ? kUrgentRuneTurns : kUrgentTurns);
    Hud::SetActive(turns, "Text_num", !isUrgent);
    Hud::SetActive(turns, "Text_num_count", isUrgent);
    WriteTurns(turns, left);
    if (!isUrgent) return;
    Hud::SetActive(turns, "Text_numAni", true);
    Hud::Play(turns, "ScoreAni_Score_red", WrapMode::Once);
}

}  // namespace gh
