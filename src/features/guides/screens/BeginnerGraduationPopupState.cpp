#include "features/guides/screens/BeginnerGraduationPopupState.h"

#include <utility>
#include <vector>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/RewardRows.h"
#include "features/chat/QFChatUI.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendTransition.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<BeginnerGraduationPopupState> registered("Popup_Graduation");

// Keys of the table "friend_gift".
enum class GIFT_STATE {
    BEGINNER_GIFT_BY_USER = 1,
    USER_GIFT_TO_BEGINNER,
    BEGINNER_GRADUATION,
    BEGGINER_GRADUATION_TO_USER
};

void TellFriends() {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    std::vector<int64_t> grown;
    for (const auto& other : QFSocial::Instance().Friends()) {
        if (other->platform_uid != 0 && other->UserLevel() > Game::RSC().general->friend_beginner_condition_level)
            grown.push_back(other->platform_uid);
    }
    if (!grown.empty()) chat->SendSocialNotify_V2(grown, ChatType::FriendGraduation_V2);
}

}  // namespace

bool BeginnerGraduationPopupState::IsReward() {
    const UserStat& player = UserStat::MyStat();
    return player.IsBeginnerGradutionGift && player.Level() >= Game::RSC().general->friend_common_condition_level;
}

void BeginnerGraduationPopupState::OnOpen() {
    if (!IsReward()) return;
    QFNetwork::RequestPacket<QFReqFriendList>()->delSuccessCallback = [](const QFNetResult& result) {
        result.isSucces ? Graduate() : Game::Popup<BeginnerGraduationPopupState>().GoOn();
    };
}

// The reply opens this popup.
void BeginnerGraduationPopupState::Graduate() {
    TellFriends();
    QFNetwork::RequestPacket<QFReqFriendTransition>()->delSuccessCallback = [](const QFNetResult& result) {
        if (!result.isSucces) Game::Popup<BeginnerGraduationPopupState>().GoOn();
    };
}

void BeginnerGraduationPopupState::GoOn() {
    const auto action = std::exchange(m_callbackAction, {});
    if (action && Game::GameState == Game::BATTLE_STATE) action();
}

void BeginnerGraduationPopupState::Start() {
    SetTextById("Popup/Text_SubTitle", "BeginnerGraduationPopupState_SubTitle",
                Game::RSC().general->friend_common_condition_level);
    const auto* gifts = FindGoodsRow(&GhRSC::friend_gift, static_cast<int32_t>(GIFT_STATE::BEGINNER_GRADUATION));
    SetActive("Popup/Reward_1", gifts && !gifts->empty());
    if (!gifts || gifts->empty()) return;
    const FriendGiftInfo& gift = gifts->front();
    Get<GainedGoods>("Popup/Reward_1").Show({static_cast<QFGoodsType::Type>(gift.type), gift.amount, gift.rsc_id});
}

void BeginnerGraduationPopupState::End() {
    GoOn();
}

}  // namespace gh
