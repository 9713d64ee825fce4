#include "features/chat/ChatUserInfo.h"

#include "features/social/BlockUserDataInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

bool ChatUserInfo::IsPlayer() const {
    return userid == UserStat::MyStat().Userid;
}

bool ChatUserInfo::IsBlocked() const {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    return account && account->block_user_data_info->IsBlockUser(userid);
}

}  // namespace gh
