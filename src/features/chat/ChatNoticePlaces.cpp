// Where notices of the chat may float over the game.

#include <algorithm>

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/LinkSideIcons.h"

namespace gh {
namespace {

// Popups that do not fill the screen, but whose upper part the notices would cover.
constexpr SUB_GAME_STATE kCovered[] = {Game::BATTLE_CONTINUE,
                                       Game::BATTLE_PAUSE_POPUP,
                                       Game::BATTLE_PAUSE_POPUP_FOR_BATTLELOG,
                                       Game::PARTY_SELECT_UI_POPUP_STATE,
                                       Game::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE,
                                       Game::EXPLORE_LIST_POPUP_STATE,
                                       Game::BLACK_MARKET_POPUP_STATE,
                                       Game::ARTIFACT_INFO_POPUP_STATE,
                                       Game::STORE_HOUSE_POPUP_STATE,
                                       Game::POINT_MARKET_POPUP_STATE,
                                       Game::OPTION_POPUP_STATE,
                                       Game::HELP_POPUP_STATE,
                                       Game::GUIDE_QUEST_REWARD_POPUP_STATE,
                                       Game::BELEGEND_HELP_POPUP_STATE,
                                       Game::BELEGEND_POPUP_STATE,
                                       Game::BELEGEND_RESET_POPUP_STATE,
                                       Game::CLASS_UP_UI_POPUP_STATE,
                                       Game::HERO_PUB_UI_POPUP_STATE,
                                       Game::ONE_YEAR_ANNIVERSARY_EVENT_PREMIUM_POPUP_STATE,
                                       Game::EQUIPMENT_SELL_AND_EXTRACTION_EXTEND_POPUP_STATE,
                                       Game::GAME_GUIDE_POPUP_STATE,
                                       Game::COMBINE_ATTENDANCE_POPUP_STATE};

bool LeavesRoom(const PopupState& popup) {
    const SUB_GAME_STATE id = popup.sub_game_state;
    if (id == Game::GUILD_BATTLE_MAP_UI_POPUP_STATE)
        return !static_cast<const GuildBattleMapUIPopupState&>(popup).IsBaseMapPartyActive();
    if (popup.IsFullScreen() && id != Game::WORLD_MAP_UI_POPUP_STATE) return false;
    return std::ranges::find(kCovered, id) == std::end(kCovered) && !dynamic_cast<const PackageInfoPopupState*>(&popup);
}

}  // namespace

bool QFChatUI::TakesNotices() {
    return Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
}

bool QFChatUI::IsChatPopupUI() const {
    if (!TakesNotices()) return false;
    if (Game::GameState == Game::PLAY_STATE) {
        const auto* gameCenter = VillageSideIconManager::Instance().IconOf<GameCenterIcon>(IconType::GameCenter);
        if (gameCenter && gameCenter->IsOpen()) return false;
    }
    const int popups = Game::CountSubGameStateStack();
    return popups == 0 || (popups == 1 && LeavesRoom(*Game::SubGameStateOBJECT()));
}

}  // namespace gh
