#include "features/guild/screens/GuildOptionPopupState.h"

#include "engine/controls/TextField.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildForm.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const PopupClass<GuildOptionPopupState> registered("Popup_GuildOption");

// What differs between the two: nothing, one setting, or several of them.
GuildState::GUILD_MODIFY_TYPE ChangeBetween(const GuildInfo& one, const GuildInfo& other) {
    using enum GuildState::GUILD_MODIFY_TYPE;
    auto change = NONE;
    const auto note = [&change](bool differs, GuildState::GUILD_MODIFY_TYPE type) {
        if (differs) change = change == NONE ? type : ALL;
    };
    note(one.guild_notice != other.guild_notice, NOTICES);
    note(one.guild_introduce != other.guild_introduce, INTRODUCE);
    note(one.member_join_type != other.member_join_type, JOIN_TYPE);
    note(one.guild_mark != other.guild_mark, MARK);
    return change;
}

}  // namespace

GuildForm& GuildOptionPopupState::Form() const {
    return Get("Popup").GetOrAddComponent<GuildForm>();
}

bool GuildOptionPopupState::IsFocusNotice() const {
    return !Get<TextField>("Popup/Introduction/Field").HasFocus();
}

void GuildOptionPopupState::Start() {
    Form().Show(GuildDataManager::myGuildInfo().guildInfo);
    BindTap("Popup/Button_Cancel", [this] { Close(); }, kChoose);
    BindTap("Popup/Button_Save", [this] { OnApply(); }, kChoose);
    BindTap("Popup/Button_Disband", [this] { OnDisband(); }, kChoose);
}

void GuildOptionPopupState::OnApply() {
    GuildForm& form = Form();
    if (!form.TakeText(GuildForm::kNotice) || !form.TakeText(GuildForm::kIntroduction)) return;
    const auto change = ChangeBetween(form.guild, GuildDataManager::myGuildInfo().guildInfo);
    if (change != GuildState::GUILD_MODIFY_TYPE::NONE)
        QFNetwork::RequestPacket<QFReqGuildManageModify>(form.guild, change);
    Close();
}

void GuildOptionPopupState::OnDisband() {
    if (GuildDataManager::myGuildInfo().MemberList.size() > 1)
        return GameUI::ToastPopupMessegeWithTextID("GuildError_FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY");
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Warning", "GuildOptionPopupState_GuildDeleteConfirm",
                                                "Common_Cancel", "Common_Confirm", GameUI::Final([this] {
                                                    if (IsOpen()) Close();
                                                    QFNetwork::RequestPacket<QFReqGuildManageDelete>();
                                                }));
}

std::string GuildOptionPopupState::InputHint() const {
    return LocalizedText::Get(IsFocusNotice() ? "Util_PlaceHolderModifyGuildNotice"
                                              : "Util_PlaceHolderCreateGuildIntroduction");
}

}  // namespace gh
