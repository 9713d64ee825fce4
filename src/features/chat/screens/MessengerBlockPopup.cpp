/*
 * Lists the players whom the current account has blocked, with a button on the row to unblock.
 * OnOpen binds the buttons and calls Show, which fills the list from the block data; Unblock
 * changes that data and calls Show again, so that rows and number follow.
 */
#include "features/chat/screens/MessengerBlockPopup.h"

#include "core/UtilTime.h"
#include "data/GeneralData.h"
#include "engine/text/Format.h"
#include "features/social/BlockUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const TemplateComponent<MessengerBlockPopup> registered("MessengerBlockPopup");

BlockUserDataInfo& BlockedUsers() {
    return *UserDataManager::CurrentUserData()->block_user_data_info;
}

struct BlockUserListItemContainer : ScreenComponent<> {
    // A row is given the user id and looks up the name and time itself, so the id must still be in
    // the block list.
    void Show(int64_t userId) {
        const BlockUser& user = BlockedUsers().m_saveData[userId];
        SetText("UserName", user.NickName);
        SetText("Text_LastVisit", Util::StringFromDateTimeNotSec(user.BlockTime));
    }
};

}  // namespace

void MessengerBlockPopup::OnOpen() {
    Object().SetActive(true);
    BindTap("Close_Button", &MessengerBlockPopup::OnClose);
    Records<BlockUserListItemContainer>("02BlockList").OnTap("Button", [this](int64_t userId) { Unblock(userId); });
    Show();
}

void MessengerBlockPopup::Show() {
    std::vector<int64_t> users;
    for (const auto& entry : BlockedUsers().m_saveData) users.push_back(entry.Key);
    // With 3 players blocked and a limit of 50 this reads 3/50.
    SetText("Text_ListNumber", Format("{0}/{1}", users.size(), GeneralData::GetGeneralData().BlockUserLimitCount));
    Records<BlockUserListItemContainer>("02BlockList").Show(users);
}

void MessengerBlockPopup::Unblock(int64_t userId) {
    // The name is copied first, because the entry that holds it is gone after RemoveBlockUser and
    // the toast still needs it.
    const std::string nickname = BlockedUsers().m_saveData[userId].NickName;
    BlockedUsers().RemoveBlockUser(userId);
    GameUI::ToastPopupMessageFromDynamic(LocalizedText::Get("UserInfoChatPopup_RemovedBlockUserList", nickname));
    Show();
}

}  // namespace gh
