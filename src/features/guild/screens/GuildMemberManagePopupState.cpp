#include "features/guild/screens/GuildMemberManagePopupState.h"

#include <string>
#include <string_view>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildLeavePopupState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace managing {

using Deed = GuildState::GUILD_MANAGE_TYPE;

struct Row {
    Deed deed;
    std::string_view button, question;
};

constexpr Row kRows[] = {
    {Deed::LEADER_GIVE, "Popup/Manage/LEADER_GIVE", "GuildMemberManagePopupState_LEADER_GIVE_MSG"},
    {Deed::SENIOR_GIVE, "Popup/Manage/SENIOR_GIVE", "GuildMemberManagePopupState_SENIOR_GIVE_MSG"},
    {Deed::SENIOR_TAKE, "Popup/Manage/SENIOR_TAKE", "GuildMemberManagePopupState_SENIOR_TAKE_MGS"},
    {Deed::MEMBER_TAKE, "Popup/Manage/MEMBER_TAKE", {}},
};

const PopupClass<GuildMemberManagePopupState> registered("Popup_GuildMemberAdministration");

}  // namespace managing
}  // namespace

void GuildMemberManagePopupState::Start() {
    manageType = managing::Deed::NONE;
    SetTextById("Popup/Text_Info", "GuildMemberManagePopupState_Guide", given.member->username);
    for (const managing::Row& row : managing::kRows) {
        Get<RadioButton>(row.button).SetValue(false);
        BindTap(
            row.button,
            [this, deed = row.deed] {
                manageType = deed;
                CloseFor("Popup/Button_Save", "");
            },
            kChoose);
    }
    CloseFor("Popup/Button_Save", LocalizedText::Get("GuildMemberManagePopupState_ChooseFirst"));
    const bool isSenior = given.member->join_state == GuildState::GUILD_JOIN_STATE::SENIOR;
    SetActive("Popup/Manage/SENIOR_GIVE", !isSenior);
    SetActive("Popup/Manage/SENIOR_TAKE", isSenior);
    BindTap("Popup/Button_Cancel", [this] { Close(); }, kChoose);
    BindTap("Popup/Button_Save", [this] { OnApply(); }, kChoose);
}

void GuildMemberManagePopupState::OnApply() {
    using managing::Deed;
    const auto member = given.member;
    const Deed deed = manageType;
    Close();
    if (const int32_t most = Game::RSC().general->guild_limit_senior;
        deed == Deed::SENIOR_GIVE && GuildDataManager::myGuildInfo().SeniorCount() >= most) {
        GameUI::ToastPopupMessege(LocalizedText::Get("GuildMemberManagePopupState_SeniorLimitCount", most));
    } else if (deed == Deed::MEMBER_TAKE) {
        Game::Push<GuildLeavePopupState>({.expelled = member});
    } else {
        const auto row = std::ranges::find(managing::kRows, deed, &managing::Row::deed);
        GameUI::OpenMessageTwoButtonPopupFromDynamic(
            LocalizedText::Get("Common_Notice"), LocalizedText::Get(row->question, member->username),
            LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"), [member, deed] {
                QFNetwork::RequestPacket<QFReqGuildManageMember>(deed, member->userid, member->platform_uid);
            });
    }
}

}  // namespace gh
