// What the guild battle's map presents before the player may use it.

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "features/guildbattle/GuildBattleUserDataInfo.h"
#include "features/guildbattle/GuildUtil.h"
#include "features/guildbattle/requests/GuildBattleRequests.h"
#include "features/guildbattle/screens/GuildBattleAttackIntroPopupState.h"
#include "features/guildbattle/screens/GuildBattleAttackWinPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapOpenPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

// The action captures nothing and looks the map up when it runs, as the map may have closed by
// then. Release has to precede AniCheck, which does nothing while isAniCheck is set. This is how
// the next presentation gets its turn after one has held the map.
void GuildBattleMapUIPopupState::GoOnWithCheck() {
    GameUI::DelayedFrameAction([] {
        auto& map = Game::Popup<GuildBattleMapUIPopupState>();
        if (!map.IsOpen()) return;
        map.Release();
        map.AniCheck();
        if (map.IsOpen()) map.SetUI(map.GuildWarMap);
    });
}

// One check at a time. A call that comes while the map is held or a check is running is dropped,
// together with its isUIChange.
void GuildBattleMapUIPopupState::AniCheck(bool isUIChange) {
    if (IsOpen() && !isAniCheck && !aniRoutine.IsRunning()) aniRoutine = StartRoutine(Check(isUIChange));
}

// Goes through the season reward, then the attack map's presentations, and stops at the first that
// takes over. In that case it returns with the map still held; only a check that finds nothing
// more to present reaches Release.
Routine GuildBattleMapUIPopupState::Check(bool isUIChange) {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    // Needed on the attack map as well, because rank_rewarded is read from the own guild's data.
    co_await AwaitData(GUILD_BATTLE_MAP_TYPE::DEFENCE);
    if (battle.guild_my_info.rank_rewarded == 0) {
        Reapply(isUIChange, /*movesBases=*/false);
        co_await TakeSeasonReward();
        // Still set means that the request succeeded and its reply has the screen. A refusal has
        // released the map, and the check goes on.
        if (isAniCheck) co_return;
    }
    if (GuildWarMap == GUILD_BATTLE_MAP_TYPE::ATTACK && battle.guild_my_info.IsKnown()) {
        co_await AwaitData(GUILD_BATTLE_MAP_TYPE::ATTACK);
        if (battle.guild_enemy_info.IsKnown() && PresentAttack(isUIChange)) co_return;
    }
    Reapply(isUIChange, /*movesBases=*/true);
    Release();
    if (!battle.GuildOn(GuildWarMap).IsKnown()) TellUnknown();
}

Routine GuildBattleMapUIPopupState::AwaitData(GUILD_BATTLE_MAP_TYPE map) {
    GuildBattleData& guild = GuildDataManager::guildBattleInfo().GuildOn(map);
    if (guild.IsDataCompleted()) co_return;
    // While this is set, the back key is ignored and IsDataLoading turns other actions away.
    isAniCheck = true;
    if (GuildWarMap == map) SetUI(map);
    co_await AwaitAnswer(guild);
    isAniCheck = false;
}

// What the server refuses to tell stays unknown, and the map goes on without it.
Routine GuildBattleMapUIPopupState::AwaitAnswer(GuildBattleData& guild) const {
    if (!guild.IsKnown()) guild.SendPacketByUnLock();
    SetActive("CommonUI/Loading", !guild.IsKnown());
    // Two ways out: the data is complete, or no request is pending and the packet queue is empty.
    // Without the second, a refused request would keep the map loading forever.
    co_await Until(
        [&guild] { return guild.IsDataCompleted() || (!guild.IsSendPacket() && QFNetwork::PacketQueue.empty()); });
    SetActive("CommonUI/Loading", false);
}

// Its reply opens the reward. After a refusal the map goes on, and asks again when the server promises it again.
Routine GuildBattleMapUIPopupState::TakeSeasonReward() {
    // Marked before the request is sent, so that a later check does not claim the same reward
    // twice.
    GuildDataManager::guildBattleMyInfo().rank_rewarded = 1;
    Hold();
    const QFNetResultPtr request = QFNetwork::RequestPacket<QFReqRankRewardGuild>();
    co_await request->Finished();
    if (!request->isSucces) Release();
}

// Presents at most one thing per call, in the order intro, victory, new area. True means that a
// popup has been pushed and the map is held.
bool GuildBattleMapUIPopupState::PresentAttack(bool isUIChange) {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    GuildBattleUserDataInfo& shown = *UserDataManager::CurrentUserData()->guild_battle_user_data_info;
    const GuildBattleBaseListData& bases = battle.guild_enemy_info.attackStageList;
    const auto present = [&](const auto& open) {
        Reapply(isUIChange, /*movesBases=*/false);
        Hold();
        open();
        return true;
    };

    if (shown.IsFirstBattleIntro()) {
        // Saved before the popup is pushed, so the next check passes on to the following step. The
        // area opening differs: its popup saves the area itself in Start.
        shown.SaveFirstBattleIntro();
        return present([] { Game::Push<GuildBattleAttackIntroPopupState>(); });
    }
    // The flags counted are those lost on the enemy's bases, so reaching the winning number there
    // is the own guild's victory.
    const bool isWon = QFGuild::IsMatched(battle.GuildBattleDetailState(GUILD_BATTLE_MAP_TYPE::ATTACK)) &&
                       bases.GetLoseFlagCount() >= GuildUtil::GetGuildBattleWinFlag();
    if (isWon && shown.IsWinBattleIntro()) {
        shown.SaveWinBattleIntro();
        return present([] { Game::Push<GuildBattleAttackWinPopupState>(); });
    }
    const Area area = bases.GetOpenMap();
    if (!shown.IsOpenMap(static_cast<int32_t>(area))) return false;
    return present([area] {
        // Runs when the announcement ends, so it finds the map again instead of keeping a pointer
        // to one that may have closed.
        const auto unlock = [](Area from, Area to) {
            auto& map = Game::Popup<GuildBattleMapUIPopupState>();
            if (map.IsOpen()) map.StartRoutine(map.baseMapUI.OpenLockBaseAni(from, to));
        };
        Game::Push<GuildBattleMapOpenPopupState>({.openType = area, .openBaseUI = unlock});
    });
}

// The player has changed maps, and sees the other one behind whatever is presented.
void GuildBattleMapUIPopupState::Reapply(bool isUIChange, bool movesBases) {
    // Without a change of maps the right one is already drawn, and moving it would disturb the
    // player's view.
    if (!isUIChange) return;
    SetUI(GuildWarMap);
    commonMapUI.AniPlay(/*isSwitchingAni=*/movesBases);
    baseMapUI.MoveToFirst(/*immediately=*/false);
}

// Undone by Release. The flag and the button are switched together, so setting isAniCheck alone is
// not a full hold.
void GuildBattleMapUIPopupState::Hold() {
    isAniCheck = true;
    SetActive("EmptyButton", true);
}

void GuildBattleMapUIPopupState::Release() {
    isAniCheck = false;
    SetActive("EmptyButton", false);
}

}  // namespace gh
