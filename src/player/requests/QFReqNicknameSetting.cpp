#include "player/requests/QFReqNicknameSetting.h"

#include "app/Game.h"
#include "lobby/GameUIVillage.h"
#include "net/replies/GoodsState.h"
#include "player/PlayerInfo.h"
#include "player/UserDataManager.h"
#include "player/screens/NicknameSettingRewardPopupState.h"

namespace gh {

void QFReqNicknameSetting::ReceivePacket(JSONRef json, QFNetResult&) {
    Game::PopSubGameState(Game::NICKNAME_POPUP_STATE, /*immediately=*/false);
    const int32_t crystals = json["reward_crystal"].Int32();

    CommonPacket::ReadGoodsState(json);

    PlayerInfo::username = json["nickname"].Str();
    UserDataManager::MoveUserDataByNickname(PlayerInfo::username);
    GameUI::SetUserInfoUI(/*isThumbnailChanged=*/false);
    NicknameSettingRewardPopupState::OpenPopup(QFGoodsType::Type::CRYSTAL, crystals);
}

}  // namespace gh
