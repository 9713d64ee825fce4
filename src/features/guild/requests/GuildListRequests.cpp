/*
 * Passes the replies about guilds the player might join on to their holders in GuildDataManager,
 * or, for a search by name, straight to a popup.
 */
#include "features/guild/requests/GuildListRequests.h"

#include <memory>

#include "features/guild/GuildDataManager.h"
#include "features/guild/screens/GuildInfoPopupUI.h"
#include "features/guild/screens/GuildPopupState.h"

namespace gh {

void QFReqGuildRequestUserRecvList::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildDataManager::findGuildInfo().SetRecvInfo(json);
}

void QFReqGuildRecommendList::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildDataManager::recommendGuildInfo().SetRecommendInfo(json);
}

void QFReqGuildManageSearch::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto found = std::make_shared<GuildTotalInfo>();
    found->SetGuildTotalInfo(json);
    // If the player has left the search tab meanwhile, the result is dropped when this returns.
    if (GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::FIND_GUILD))
        GuildInfoPopupUI::Open(GuildInfoPopupUI::FIND, found);
}

}  // namespace gh
