#include "features/social/UserDB.h"

namespace gh {

UserDB::UserDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB), .updateMaxTimer = 3600});  // FriendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RecommendList)});            // RecommendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RequestRecvList),
              .bUpdateImmediately = true});                                         // RequestRecvList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RequestSendList)});  // RequestSendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB)});                  // FriendListChatSync
}

}  // namespace gh
