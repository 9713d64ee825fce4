#include "player/requests/QFReqInitializeUser.h"

#include "app/Game.h"
#include "features/pets/QFPetManager.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"

namespace gh {

void QFReqInitializeUser::ReceivePacket(JSONRef, QFNetResult&) {
    QFSound::StopBGM();
    UserDataManager::DeleteUserDataByNickname(UserDataManager::AccountKey(PlayerInfo::username));
    Game::petManager().MyPetFileData.DeleteFile();
    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/false);
}

}  // namespace gh
