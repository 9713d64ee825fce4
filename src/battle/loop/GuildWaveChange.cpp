/*
 * Carries a guild battle from one wave to the next through the battle's states. A won wave is
 * judged and its field cleared, both squads are sent off and released, the next decks are loaded
 * in a coroutine, and the new wave opens with its banner. The request for that wave goes out as
 * early as the judging and waits in opening_ until the wave is opened. A friendly battle skips
 * both the judging and the request. Steps that come after a wait set their state through
 * EnterUnlessJudged.
 */
#include "battle/loop/GuildWaveChange.h"

#include <utility>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleJudge.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMap.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/BattleWaves.h"
#include "battle/loop/BoardPicking.h"
#include "battle/loop/GuildWaveResult.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilUI.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/input/Input.h"
#include "features/guildbattle/requests/GuildBattleFightRequests.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

void GuildWaveChange::BeginFirstWave() {
    // Raised here for the first wave and in LoadNextWave for the later ones, so neither may run
    // twice for the same wave.
    ++battle.wave_num;
    battle.lineup.SeatHeroes(true);
    battle.display.HideBSUIs(true);
    battle.boards.HideHeroCampBoards(true);
    battle.banners.HideBossWarning(false);
    BattleDisplay::HideSkillGuide();
    battle.SetState(BATTLE_STATE::REWARD_WAVE_OPEN_BONUS);
}

// --- Leaving a wave

void GuildWaveChange::LeaveWonWave() {
    // A friendly battle does at once what JudgeWave and AwaitTap otherwise spread over the judging
    // state, but announces no result and sends no request.
    if (battle.Kind().IsFriendly()) {
        QuietField();
        SweepField();
        SendSquadsOff();
    } else {
        battle.result.winner = static_cast<int32_t>(BATTLE_RESULT_STATE::WIN);
        battle.SetState(BATTLE_STATE::WAVE_JUDGE);
    }
}

void GuildWaveChange::OnVirtualGuildBattleSkip(const POINTER_INFO& pointer) {
    if (!pointer.IsTap()) return;
    // A skip during the standby first turns it into a fight, so that the test below can pass. In
    // other states the tap does nothing.
    if (battle.state == BATTLE_STATE::WAVE_MOVE_STANDBY) battle.SetState(BATTLE_STATE::FIGHTING);
    if (battle.state != BATTLE_STATE::FIGHTING) return;
    battle.enemySquad.KillUnitAll();
    battle.logManager.WaveSkip();
    GameUI::ToastPopupMessegeWithTextID("Battle_NextGuildWave");
}

void GuildWaveChange::JudgeWave() {
    QuietField();
    QFSound::StopBGM();
    const bool won = battle.judge.Verdict() == BATTLE_RESULT_STATE::WIN;
    battle.judge.AnnounceGuildResult();
    // A lost wave stops here, with no request sent and the buffs left in place. After a win
    // wave_num is still that of the won wave, hence the + 1 below: winning wave 1 asks for wave 2.
    if (!won) return;
    // At once, for it tells the server of the win, and the player may leave the game here.
    opening_ = QFNetwork::RequestPacket<QFReqBattleGuildWaveOpen>(battle.wave_num + 1);
    SweepField();
    battle.motions.SetSquadMotionCheer(battle.heroSquad, 0.5f);
}

void GuildWaveChange::AwaitTap() {
    // A release during the win clip is ignored, so a tap does not cut the clip short.
    if (Input::PrimaryWentUp() && !battle.guildResult.IsPlaying(BATTLE_RESULT_STATE::WIN)) SendSquadsOff();
}

void GuildWaveChange::QuietField() {
    battle.display.HideBSUIs(true);
    battle.boards.HideHeroCampBoards(true);
    // The player's own speed comes back in MoveOn.
    battle.speed.SetGameSpeed(BattleSpeed::kNormal);
    BattleDisplay::EndSkillGuide();
}

void GuildWaveChange::SweepField() {
    battle.waves.GroggyBuff_Remove();
    battle.waves.RemoveBuffDebuff(battle.heroSquad);
    battle.waves.RemoveBuffDebuff(battle.enemySquad);
}

void GuildWaveChange::SendSquadsOff() {
    battle.judge.HideBattleResultAni(true);
    battle.guildResult.HideBattleResultAniForGuildBattle(true);
    battle.banners.HideBossWarning(false);  // Of the next round, once that result is out of the way.
    battle.display.HideSkillBtn(true);
    battle.lineup.ReturnSquad(battle.heroSquad);
    battle.lineup.ReturnSquad(battle.enemySquad);
    battle.SetState(BATTLE_STATE::RESOURCE_RELEASE_IN_WAVE_MOVE);
}

// --- Loading the next

void GuildWaveChange::ReleaseWave() {
    constexpr float kLeavingSeconds = 2, kLoadingStarts = 2.5f;
    HideWaveLoadingProgressForGuild(false, false);
    // The old units stay for 2 seconds after the squads were sent off, and loading starts half a
    // second after their release. Keep this order: if loading came first, ReleaseSquads and
    // ClearSummonUnit could fall on the units of the next deck.
    battle.After(kLeavingSeconds, [this] {
        battle.ATB.heroPanel.UnmarkStartedSkill();
        battle.ATB.Reset(false);
        battle.lineup.ReleaseSquads();
        UnitManager::ClearSummonUnit();  // Their models have gone, and the next deck brings its own.
    });
    battle.After(kLoadingStarts, [this] { EnterUnlessJudged(BATTLE_STATE::CHAR_LOAD_IN_WAVE_MOVE); });
}

void GuildWaveChange::LoadNextWave() {
    ++battle.wave_num;
    battle.result.winner = 0;
    // Emptied before the next wave's units are listed and loaded, so that none of the last deck is
    // carried over.
    battle.BattleParty().Clear();
    BattleInfo::Instance().MakeBattleDungeonUnitListForGuildBattle(battle.WaveIndex());
    Game::Instance()->StartRoutine(CharLoadingInWaveMovingCoroutine());
}

Routine GuildWaveChange::CharLoadingInWaveMovingCoroutine() {
    const auto isLoaded = [this] { return charLoadingCoroutineLock; };
    // Lowered before a load starts, not after, so that a loader that is done at once is not
    // missed. It is lowered again between the two loads, or the flag raised by the first would let
    // the wait for the characters pass immediately.
    charLoadingCoroutineLock = false;
    battle.bundle.ReloadEffectAndUIs();
    co_await Until(isLoaded);
    charLoadingCoroutineLock = false;
    battle.CharLoad();
    co_await Until(isLoaded);

    HideWaveLoadingProgressForGuild(false, true);
    co_await NextFrame();
    battle.lineup.SeatHeroes(false);
    HideWaveLoadingProgressForGuild(true, false);
    co_await NextFrame();
    EnterUnlessJudged(BATTLE_STATE::WAVE_MOVE_FOR_GUILD_BATTLE);
}

// When the indicator is shown, progress chooses the clip: false plays the one that turns it on,
// true the one that turns it off. Whatever was running is stopped first, and hiding starts no
// clip.
void GuildWaveChange::HideWaveLoadingProgressForGuild(bool bHide, bool progress) {
    GameObject* indicator = battle.display.FindInKindHUD("Loading");
    Util::SetUITextById(indicator, "Icon/Text", "Battle_GuildBattleLoading");
    Hud::Stop(indicator);
    Hud::HideGroup(indicator, bHide, HorizontalEdge::Center, VerticalEdge::Center);
    if (!bHide) Hud::Play(indicator, progress ? "Guild_Loading_off" : "Guild_Loading_on");
}

// --- Entering it

void GuildWaveChange::MoveOn() {
    // Ends the normal speed that QuietField imposed when the last wave was left.
    battle.speed.RestorePlayerSpeed();
    QFSound::StopBGM();
    QFSound::PlayBGM("5.MASTER_GLIMMERHOLD_Battle");
    battle.map.MapScrollForGuildBattle();
}

void GuildWaveChange::OpenWave() {
    battle.map.GuildBattleMapSetting();
    Game::Instance()->StartRoutine(RequestBattleWaveOpenCoroutine());
}

Routine GuildWaveChange::RequestBattleWaveOpenCoroutine() {
    if (!battle.Kind().IsFriendly()) {
        // Taken out of opening_, so that a reply serves one wave only. If none is pending, the
        // request goes out now with wave_num itself, which LoadNextWave has already raised: after
        // wave 1 both paths ask for 2.
        QFNetResultPtr opening = std::exchange(opening_, {});
        if (!opening) opening = QFNetwork::RequestPacket<QFReqBattleGuildWaveOpen>(battle.wave_num);
        co_await opening->Finished();
    }
    co_await CheatGuildBattleWaveOpenCoroutine();
}

Routine GuildWaveChange::CheatGuildBattleWaveOpenCoroutine() {
    battle.display.HideBattlePresentation_ByBattleType(false);
    battle.banners.BattlePresentation();
    // The enemies' state has to wait for the banner, which is hidden again before the skill
    // buttons return.
    co_await Until([this] { return !battle.banners.IsPlayingBattlePresentationAni(); });
    battle.display.HideBattlePresentation_ByBattleType(true);
    battle.display.HideSkillBtn(false);
    EnterUnlessJudged(BATTLE_STATE::ENEMY_APPEARANCE);
}

// The server may end a guild battle while a wave is being loaded.
void GuildWaveChange::EnterUnlessJudged(BATTLE_STATE next) {
    // The battle may have ended during a wait, and setting the next state then would pull it back
    // into the wave. The late step is dropped instead.
    if (battle.state != BATTLE_STATE::JUDGE && battle.state != BATTLE_STATE::FINISH) battle.SetState(next);
}

}  // namespace gh
