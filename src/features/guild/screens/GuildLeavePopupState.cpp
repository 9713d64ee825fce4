#include "features/guild/screens/GuildLeavePopupState.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace leaving {

const PopupClass<GuildLeavePopupState> registered("Popup_GuildLeave");

const GeneralProtocol& General() {
    return *Game::RSC().general;
}

std::string QuestionAbout(const GuildMember& expelled, int32_t days) {
    const bool isDefender =
        GuildDataManager::guildBattleInfo().guild_my_info.defenceStageList.IsDefenceUserByUserId(expelled.userid);
    return isDefender ? LocalizedText::Get("GuildMemberManagePopupState_MEMBER_TAKE_MSG_BaseUser", expelled.username)
                      : LocalizedText::Get("GuildMemberManagePopupState_MEMBER_TAKE_MSG", expelled.username, days);
}

}  // namespace leaving
}  // namespace

int32_t GuildLeavePopupState::Price() {
    const GeneralProtocol& general = leaving::General();
    return UserStat::MyStat().Level() > general.guild_leave_free_user_level ? general.guild_leave_cost : 0;
}

void GuildLeavePopupState::Start() {
    constexpr int32_t kDay = 86400;
    const int32_t days = leaving::General().guild_rejoin_limit_time / kDay;
    SetText("Popup/Text_Notice", given.expelled
                                     ? leaving::QuestionAbout(*given.expelled, days)
                                     : LocalizedText::Get("GuildInfoPanel_WithdrawConfirm",
                                                          leaving::General().guild_leave_free_user_level, days));
    const int32_t price = given.expelled ? 0 : Price();
    SetActive("Popup/Gpoint", price > 0);
    Get<CurrencyText>("Popup/Gpoint/Price").SetCost(QFGoodsType::Type::GUILD_POINT, price);
    BindTap("Popup/Cancel_Button", [this] { Close(); }, kChoose);
    BindTap("Popup/Confirm_Button", [this] { OnConfirm(); }, kChoose);
}

void GuildLeavePopupState::OnConfirm() {
    using enum GuildState::GUILD_MANAGE_TYPE;
    if (const auto& member = given.expelled)
        QFNetwork::RequestPacket<QFReqGuildManageMember>(MEMBER_TAKE, member->userid, member->platform_uid);
    else if (UserStat::MyStat().GuildPoint() < Price())
        GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreGuildPoint");
    else
        QFNetwork::RequestPacket<QFReqGuildMemberWithdraw>();
    Close();
}

}  // namespace gh
