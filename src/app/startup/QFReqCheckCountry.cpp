/*
 * Stores what the server says about country, time zone, opening and review in QFServerManager, and
 * then lets the start-up go on unless the player still has a server to choose.
 */
#include "app/startup/QFReqCheckCountry.h"

#include "app/Game.h"
#include "app/startup/ServerTimeZones.h"
#include "net/QFServerManager.h"
#include "platform/NativeBridgeInterface.h"

namespace gh {
namespace {

// Both must hold, so a review of one version does not affect players who run another.
bool IsThisVersionInReview(JSONRef json) {
    return json["qa_app_active"].Int32() == 1 &&
           json["qa_app_target_version"].Str() == NativeBridgeInterface::getInstance().getAppVersion();
}

}  // namespace

void QFReqCheckCountry::ReceivePacket(JSONRef json, QFNetResult&) {
    QFServerManager::ConvertServerCountryToClientCountry(json["country_code"].Enum<SERVER_COUNTRY_TYPE>());
    if (const JSONRef zone = json["local_timezone"]; !zone.IsNull())
        QFServerManager::LocalServerTimeZoneID = zone.Str();
    QFServerManager::isLimitedOpen = json["interface"].Int32() != 1;
    QFServerManager::isInReview = IsThisVersionInReview(json);

    TellPhoneTheTimeZones();
    QFServerManager::DealWithByLocale();
    // While the server choice is open, its OnConfirm makes this call instead; making it here too
    // would go on before the player has chosen.
    if (!Game::IsStackedSubGameState(Game::SERVER_SELECT_POPUP_STATE)) Game::ActiveUserProcess();
}

}  // namespace gh
