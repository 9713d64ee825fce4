// Game's step between the choice of a server and the account platform: the player's consent to the terms.

#include <utility>

#include "app/Game.h"
#include "engine/text/JSONObject.h"
#include "net/QFServerManager.h"
#include "platform/ActiveUserManager.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"

namespace gh {

void Game::ActiveUserProcess() {
    const JSONObject info = JSONObject::Parse(QFServerManager::GetAdditionalInfoByServer());
    ActiveUserManager::SetServerID(info["server"].Str());
    ActiveUserManager::SetGameLanguage(LanguageCode::ISO639_2_To_ISO639_1(LocalizedText::GetLanguageCode()));
    if (std::exchange(ActiveUserManager::ActiveUserInitialized, true)) {
        ActiveUserManager::UpdateUserAgreeProcess();
    } else {
        ActiveUserManager::StartUserAgreeProcess();
    }
}

}  // namespace gh
