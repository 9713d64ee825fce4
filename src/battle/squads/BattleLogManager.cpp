/*
 * Plays battle actions from a queue of records, at most one record for each Start. Request puts a
 * record at the back; Update takes the front one, runs its steps through PlayUpdate and, once
 * Release has handed it back to the pool, switches the player off through Skip. The pair interval
 * and loadTime paces the steps: a step sets the pause, and the frame time fills it. The static
 * helpers at the end start and test the damage numbers and buffs that the steps wait for.
 */
#include "battle/squads/BattleLogManager.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleQueries.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "engine/base/Log.h"
#include "engine/display/Sight.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

// The cameras move during an action, and so do the units.
const BeforeSight registered([] {
    const Battle* battle = Battle::Instance();
    const BattleLog* action = battle ? battle->logManager.GetCurLog() : nullptr;
    if (!action || action->use_type == SquadUse::FOR_PREVIEW) return;
    // The bars follow the camera that is showing the field, so an active close-up takes the place
    // of the field camera.
    const bool isCloseUp = Game::directionCam && Game::directionCam->IsActiveAndEnabled();
    const Camera* mapCamera = isCloseUp ? Game::directionCam : Game::fieldCam;
    if (!mapCamera || !Game::guiCam) return;
    for (BattleSquad* squad : {&battle->heroSquad, &battle->enemySquad})
        squad->UpdateBattleUIs(*Game::guiCam, *mapCamera);
});

}  // namespace

// --- Records

std::unique_ptr<BattleLog> BattleLogManager::GetEmptyLog(SquadUse use) {
    auto log = logPool.New();
    // A pooled record may still hold its last action, so it is wiped before the new use is set.
    log->Clear();
    log->use_type = use;
    return log;
}

void BattleLogManager::ReturnLog(std::unique_ptr<BattleLog> log) {
    logPool.Store(std::move(log));
}

void BattleLogManager::Request(std::unique_ptr<BattleLog> log) {
    logQueue.push_back(std::move(log));
}

// --- Playing

void BattleLogManager::Start() {
    interval = loadTime = 0;
    isPlay = true;
    log_set_state = LOG_SET_STATE::LOG_SET_START;
}

void BattleLogManager::Update() {
    if (!isPlay) return;
    switch (log_set_state) {
        case LOG_SET_STATE::LOG_SET_START: TakeNextLog(); break;
        case LOG_SET_STATE::LOG_SET_PLAY: PlayUpdate(); break;
        case LOG_SET_STATE::LOG_SET_END: Skip(); break;
    }
}

// A record that Skip has left unfinished is dropped here.
void BattleLogManager::TakeNextLog() {
    Release();
    // Release leaves LOG_SET_END behind. With an empty queue that state stands, and the next
    // Update stops the player.
    if (logQueue.empty()) return;
    curLog = std::move(logQueue.front());
    logQueue.pop_front();
    log_set_state = LOG_SET_STATE::LOG_SET_PLAY;
}

void BattleLogManager::PlayUpdate() {
    loadTime += Game::avgFrameTime;
    if (interval <= loadTime) {
        // Cleared before the step, so that a pause the step asks for survives. With a pause of 0.2
        // and frames of 0.06, loadTime reads 0.06, 0.12, 0.18 and 0.24, and the next step runs in
        // the fourth frame.
        interval = 0;
        if (!Guarded("BattleLogManager", [this] { RunStep(*curLog); })) Abandon();
        loadTime = 0;
    }
    BSUIUpdate();
}

// A step that has failed would fail again in every frame. The action skips to its end, so that what it has dealt still
// lands and its turn still passes; should the end fail too, the record is just given up.
void BattleLogManager::Abandon() {
    if (!curLog) return;
    if (curLog->playST == PLAY_STATE::FINISH || !curLog->skill) {
        Battlefield::Running().ATB.conBuffSys.Finish();
        return Release();
    }
    curLog->playST = PLAY_STATE::FINISH;
    movement.SendHome(*curLog);
    StartBattleDamageAndBuff();
    StartUpdateBuffs();
}

void BattleLogManager::Release() {
    effects.EndAction();
    casting.StopRepeats();
    // Moving curLog leaves it null, so GetCurLog answers null until TakeNextLog fills it. A
    // reference to the record must not be used after this.
    ReturnLog(std::move(curLog));
    log_set_state = LOG_SET_STATE::LOG_SET_END;
    InitLog();
}

// In the preview only the caster has a bar.
void BattleLogManager::BSUIUpdate() {
    if (!curLog || !curLog->attack_slot || curLog->use_type != SquadUse::FOR_PREVIEW) return;
    curLog->attack_slot->bar.BSUI_visible(true);
}

void BattleLogManager::Skip() {
    isPlay = false;
    interval = loadTime = 0;
    effects.EndAction();
    casting.StopRepeats();
}

void BattleLogManager::WaveSkip() {
    if (curLog) {
        // Without a pause PlayUpdate runs the FINISH step at once. It runs a single time, and Init
        // then drops whatever is still waiting.
        interval = 0;
        curLog->playST = PLAY_STATE::FINISH;
        PlayUpdate();
    }
    Init();
}

void BattleLogManager::Init() {
    awakened.ResetAwakendProc();
    Release();
    logQueue.clear();
    Skip();
}

void BattleLogManager::InitLog() {
    haveRevivalBuffList.clear();
    finalAttackActionList.clear();
}

// --- For the skills and buffs

void BattleLogManager::SetFinalAttackAction(std::function<void()> action) {
    finalAttackActionList.push_back(std::move(action));
}

// An action may add further ones.
void BattleLogManager::DoFinalAttackAction() {
    while (IsHaveFinalAttackAction()) {
        // The list is emptied before the loop, so an action that adds another does not disturb the
        // iteration; the while picks the addition up.
        for (const auto& action : std::exchange(finalAttackActionList, {})) action();
    }
}

void BattleLogManager::StartUpdateBuffs() {
    const Battle& battle = Battlefield::Running();
    for (const BattleSquad* squad : {&battle.heroSquad, &battle.enemySquad}) {
        for (BattleSquadSlot* slot : squad->Living()) slot->buffDish.StartBuffs();
    }
}

void BattleLogManager::StartBattleDamageAndBuff() {
    BattleQueries& field = Battlefield::Running().queries;
    field.SetEnableBattleDamage();
    field.FlushEffectFontAll();
}

bool BattleLogManager::FinishBattleDamageAndBuff() {
    const Battle* battle = Battle::Instance();
    return !battle || (battle->queries.IsStartedBattleDamage() && battle->queries.IsFinishUpdateBuffs());
}

bool BattleLogManager::IsFinishedBattleLog() {
    return FinishBattleDamageAndBuff() && !Battlefield::Running().queries.IsPlayingAnimation();
}

}  // namespace gh
