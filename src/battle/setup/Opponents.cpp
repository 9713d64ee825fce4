/*
 * Puts the opponent on the HUD before a battle: names and photos for player and guild battles,
 * portrait and level for a world boss. Each Prepare function finds its opponent in a different
 * store, then fills panels that it looks up by path in the HUD of the current kind of battle. An
 * opponent who cannot be found is passed on as a null profile or a zero id, and the name still
 * comes from BattleInfo. The player battle also gets its draw button here, and the guild chat can
 * be told of an attack.
 */
#include "battle/setup/Opponents.h"

#include "battle/hero/UnitSys.h"
#include "battle/loop/ActiveSkillChoice.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleFinish.h"
#include "battle/loop/BattleMotions.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/HeroRows.h"
#include "features/arena/RankData.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "ui/ScreenPart.h"

namespace gh::Opponents {

namespace {

// The two cards at the top of the screen.
void ShowFaceToFace(const ObjectPart& panel, const SocialInfo* opponent) {
    panel.SetText("UseInfo/ID", PlayerInfo::username);
    panel.SetText("EnemyInfo/ID", BattleInfo::Instance().EnemyName);
    PlayerPhoto::ShowMine(panel.Find("UseInfo"));
    PlayerPhoto::Show(panel.Find("EnemyInfo"), opponent);
}

// Without a server the text on the card is left untouched, which is how an opponent with no record
// is shown.
void Introduce(const ObjectPart& card, std::string_view name, const SocialInfo* profile,
               std::optional<int32_t> server) {
    card.SetText("Text_ID", name);
    PlayerPhoto::Show(card.RootObj(), profile);
    if (server)
        card.SetText("Text_Server",
                     QFServerManager::GetGuildServerNameByGSServerType(static_cast<GS_SEVER_TYPE>(*server)));
}

// Ends the battle as a draw at the player's wish. The HUD is cleared and the hero skills are
// locked first, so that no skill can be started while the battle closes. DRAW is stored before the
// finish is requested, so that it is in place when the request is handled.
void SettleForDraw() {
    Battle* battle = Battle::Instance();
    if (!battle) return;
    battle->display.HideBSUIs(true);
    battle->enemySquad.UnsetBonusMobUIs();
    BattleMotions::ResetDirectCamera();
    battle->ATB.choice.LockHeroSkill(true);
    battle->display.HideSkillBtn(true);
    battle->battleResultState = BATTLE_RESULT_STATE::DRAW;
    battle->finish.RequestBattleFinish();
    battle->hud.HideArenaDrawButton(true);
}

// Finds the enemy guild's base at the position chosen for this attack. The result can be null, and
// both callers test for it.
const GuildBattleBaseData* AttackedBase() {
    const auto position = static_cast<int32_t>(BattleInfo::Instance().CurrentDefGuildPosition);
    return GuildDataManager::guildBattleInfo().guild_enemy_info.attackStageList.GetBaseData(position);
}

void ShowGuildOpponent(const Battle& battle, int64_t platformId) {
    // A platform id of 0 stands for an unknown player and is not looked up; the photo function
    // then gets null.
    ShowFaceToFace(ObjectPart(battle.display.FindInKindHUD("GuildBattleUI/VS")),
                   platformId != 0 ? &AmbrelUserDB::Instance().GetUserInfo(platformId) : nullptr);
}

}  // namespace

void PreparePVP(Battle& battle) {
    const BattleInfo& info = BattleInfo::Instance();
    // The list must outlive the calls below: opponent and profile are plain pointers obtained
    // through its first entry. An empty list leaves both null.
    const auto records = RankData::Instance().GetRankerInfo(info.EnermyServer, info.CurrentPVPUID);
    const User* opponent = records.empty() ? nullptr : records.front().get();
    const SocialInfo* profile = opponent ? opponent->GetSocialInfo() : nullptr;

    const ObjectPart panel(battle.display.FindInKindHUD("TeamBattleUI/VS"));
    ShowFaceToFace(panel, profile);
    Introduce(ObjectPart(battle.display.FindInKindHUD("BattleStart/01UserInfo")), PlayerInfo::username,
              &PlayerInfo::socialInfo, UserDB::MyServerId());
    Introduce(ObjectPart(battle.display.FindInKindHUD("BattleStart/02EnermyInfo")), info.EnemyName, profile,
              opponent ? std::optional(opponent->server_id) : std::nullopt);
    // The tap is bound now, but the button starts out hidden and does nothing until it is shown
    // elsewhere.
    panel.BindTap("Draw", [] { SettleForDraw(); });
    battle.hud.HideArenaDrawButton(true);
}

void PrepareGuild(Battle& battle) {
    const GuildBattleBaseData* base = AttackedBase();
    ShowGuildOpponent(battle, base ? base->user_info.platform_uid : 0);
}

void PrepareVirtualGuild(Battle& battle) {
    // The practice opponent is a guild member and may be unset, which leads to id 0 as well.
    const auto& mate = GuildDataManager::guildBattleInfo().guild_virtual_battle.enemyMemberInfo;
    ShowGuildOpponent(battle, mate ? mate->platform_uid : 0);
}

// The HUD has one portrait for each boss, named by its image.
void PrepareWorldBoss(Battle& battle) {
    const Unit* boss = UnitSys::GetRSC(Battle::CurrentStage().boss);
    if (const GameObject* portraits = battle.display.FindInKindHUD("BattleUIGroup_T_L/BattleUI_L/BossPhoto")) {
        // Every portrait is set, not just the matching one, so that one left on from before goes
        // dark. A boss with image 1203 lights the child named "1203"; without a row for the boss
        // all of them stay hidden.
        for (GameObject* portrait : portraits->Children())
            portrait->SetActive(boss && portrait->name == std::to_string(boss->img_id));
    }
    battle.banners.SetBossInfoText(1);
    battle.banners.ShowBossLevel();
}

void TellGuildOfAttack() {
    const GuildBattleBaseData* base = AttackedBase();
    // The chat is asked for only when there is a base to report, so the single test below covers
    // both a missing base and a missing chat.
    QFChatUI* chat = base ? QFChatUI::Instance() : nullptr;
    if (!chat) return;
    chat->SendGuildBattleNoti_V2("QFChatUI_GuildBattleNotiStartBattle", base->battle_index, PlayerInfo::username,
                                 base->user_info.nickName);
}

}  // namespace gh::Opponents
