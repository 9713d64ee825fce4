#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleQueries.h"
#include "battle/loop/BattleScoreboard.h"
#include "battle/loop/GuildWaveChange.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {

namespace {

constexpr float kRuneTimeUpSeconds = 1.3f;

// Nothing may bring them back.
void WipeOut(BattleSquad& squad) {
    squad.ClearAllAwakenedSkill();
    squad.UnSpellAllBuff();
    squad.KillUnitAll();
}

bool IsOutOfTurns(const Battle& battle) {
    switch (Battle::Kind().turnLimit) {
        case BattleKind::TurnLimit::Heroes: return battle.global_remain_count_for_heroes() < 1;
        case BattleKind::TurnLimit::All: return battle.global_remain_count_for_all() < 1;
        case BattleKind::TurnLimit::None: break;
    }
    return false;
}

void RunOutOfRuneTime(Battle& battle) {
    battle.After(kRuneTimeUpSeconds, [&battle] {
        WipeOut(battle.heroSquad);
        battle.SetState(BATTLE_STATE::LOSE);
    });
    battle.SetState(BATTLE_STATE::TUTORIAL_IDLE);  // Which stands still.
}

bool IsStillFalling(const BattleSquad& squad) {
    return !squad.IsEmptySquad() && squad.IsHPTotalZero() && !squad.IsExterminated();
}

void GoOnAfterWave(Battle& battle) {
    if (battle.IsLastWave())
        battle.SetState(BATTLE_STATE::WIN);
    else if (Battle::Kind().IsGuild())
        battle.guildWaves.LeaveWonWave();
    else
        battle.SetState(BATTLE_STATE::WAVE_MOVE);
}

void WinWave(Battle& battle) {
    // In the prologue the tutorial says how it goes on.
    if (TutorialManager::IsAhead(TutorialType::MaxLevelBattle) || Battle::IsTutorialBattle()) return;

    const std::vector<int32_t>& waveIds = Battle::CurrentStage().waveList;
    if (Battle::Category() == DUNGEON_CATEGORY::WORLD_RAID && battle.WaveIndex() < std::ssize(waveIds))
        Game::worldRaidManager().worldRaidMissionDB.ClearCheck(waveIds[battle.WaveIndex()]);
    GoOnAfterWave(battle);
}

}  // namespace

bool Battle::DecideBattle() {
    if (!logManager.IsFinished()) return false;

    if (std::exchange(hasRaidBossFallen_, false) || heroSquad.IsHPTotalZero()) {
        SetState(BATTLE_STATE::WAVE_END);
    } else if (Category() == DUNGEON_CATEGORY::SKY_CASTLE && enemySquad.IsBossDied()) {
        WipeOut(enemySquad);
        SetState(BATTLE_STATE::ENEMY_DISAPPEARANCE);
    } else if (enemySquad.IsHPTotalZero()) {
        SetState(BATTLE_STATE::ENEMY_DISAPPEARANCE);
    } else if (IsOutOfTurns(*this)) {
        SetState(BATTLE_STATE::LOSE);
    } else if (Category() == DUNGEON_CATEGORY::RUNE && queries.GetRuneBossRemainTurn() < 0) {
        RunOutOfRuneTime(*this);
    } else {
        return false;
    }
    return true;
}

// The blow that has felled it is still playing, and would otherwise go on among the next wave's enemies.
void Battle::EndRaidWave() {
    if (state == BATTLE_STATE::FIGHTING && !std::exchange(hasRaidBossFallen_, true)) scoreboard.ShowBonusScore();
}

void Battle::DecideWaveEnd() {
    if (IsStillFalling(heroSquad) || IsStillFalling(enemySquad)) return;
    const bool enemiesAreGone = BattleQueries::IsGone(enemySquad);

    if (!BattleQueries::IsGone(heroSquad)) {
        // The fall of a scored boss ends the wave, whoever else still stands.
        if (enemiesAreGone || Kind().IsScored()) WinWave(*this);
    } else if (enemiesAreGone && (IsLastWave() || Kind().IsGuild() || Category() == DUNGEON_CATEGORY::PET)) {
        GoOnAfterWave(*this);
    } else {
        SetState(BATTLE_STATE::LOSE);
    }
}

}  // namespace gh
