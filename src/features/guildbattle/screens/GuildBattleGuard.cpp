/*
 * Decides whether a popup may act. If not, it tells the player why and closes the popup, along
 * with the map when the settings ask for it.
 */
#include "features/guildbattle/screens/GuildBattleGuard.h"

#include "app/Game.h"
#include "features/guild/GuildDataManager.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {

bool GuildBattleGuard::MayGoOn(PopupState& popup, InSettlement settlement) {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    const bool isMember = GuildDataManager::myGuildInfo().userInfo.IsMember();
    const bool isSettled = battle.GuildBattleStateTime() == QFGuild::GUILD_BATTLE_STATE::CALCULATE;
    if (isMember && (!isSettled || settlement == InSettlement::GoesOn)) return true;

    // Membership outweighs settlement: a non-member gets the guild message on any day, and loses
    // the map even under ClosesAlone or GoesOn.
    if (!isMember) battle.Init();
    GameUI::ToastPopupMessegeWithTextID(isMember ? "Common_NotUseCalculate" : "Common_NotGuildMemberNotUseGuildBattle");
    popup.Close();
    if (!isMember || settlement == InSettlement::ClosesAll)
        Game::PopSubGameState(Game::GUILD_BATTLE_MAP_UI_POPUP_STATE, true);
    return false;
}

}  // namespace gh
