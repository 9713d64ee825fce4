#include "../SampleOpening.h"
#include "app/Game.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "player/requests/QFReqBlockAccountInfo.h"
#include "player/screens/AccountChangePopupState.h"
#include "player/screens/LevelUpPopupState.h"
#include "player/screens/NicknameSettingRewardPopupState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const SampleOpening levelUp(Game::LEVEL_UP_POPUP_STATE, [] {
    UserStat::MyStat().SetLevel(10);
    LevelUpPopupState::OpenPopup({});
});

const SampleOpening nickname(Game::NICKNAME_POPUP_STATE, GameUI::OpenNicknamePopup);

const SampleOpening nicknameReward(Game::NICKNAME_REWARD_POPUP,
                                   [] { NicknameSettingRewardPopupState::OpenPopup(QFGoodsType::Type::CRYSTAL, 300); });

const SampleOpening accountChange(Game::ACCOUNT_CHANGE_POPUP_STATE, [] {
    AccountChangePopupState::OpenPopup({4, 25000, 350, 6}, {60, 2147483647, 12800, 214}, false);
});

const SampleOpening blocked(Game::BLOCK_ACCOUNT_INFO_POPUP_STATE,
                            [] { QFNetwork::RequestPacket<QFReqBlockAccountInfo>(); });

}  // namespace
}  // namespace gh
