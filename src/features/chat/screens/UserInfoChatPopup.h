#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "features/arena/RankerInfo.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/screens/ThingChatPopup.h"

namespace gh {

// The player who has written a touched line, or of whom it tells: with the hero, the standing in the arena and the
// guild, and with what can be done about that player.
class UserInfoChatPopup : public InfoChatPopup {
public:
    using ChatUserInfo = gh::ChatUserInfo;

    Color ArenaNoneGroupColor{0.67058825f, 0.6039216f, 0.43529412f, 1};
    Color ArenaGroupColor{0.9411765f, 0.9411765f, 0.007843138f, 1};

    bool OpenFor(const ChatSubject& subject) override;
    void OpenPopup(std::shared_ptr<ChatUserInfo> user);
    void OnClose() override;

private:
    void InitPopup();
    void ShowFriendButton() const;
    void ShowStanding(std::string_view week, RankerInfo::ArenaGrade grade) const;
    void ShowGuild();

    void OnRequestFriend();
    void OnVisitFriend();
    void OnBlockFriend();
    void OnRequestGuild();

    std::shared_ptr<ChatUserInfo> m_user_info;  // None while it is closed.
};

}  // namespace gh
