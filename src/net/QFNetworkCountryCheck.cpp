#include "app/Game.h"
#include "app/startup/QFReqCheckCountry.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {

Routine QFNetwork::CheckSecurityCoroutine() {
    const auto check = RequestPacket<QFReqCheckCountry>();
    co_await check->Finished();
    if (!check->isSucces) {
        QFServerManager::CountryCode = COUNTRY_TYPE::GLOBALZ;
        QFServerManager::DealWithByLocale();
        Game::ActiveUserProcess();
        co_return;
    }
    co_await Until([] { return !IsExistNetErrorAlertPopup(); });
    co_await Until([] { return !Game::IsStackedSubGameState(Game::SERVER_SELECT_POPUP_STATE); });
    checkSecurityRoutine = nullptr;
}

}  // namespace gh
