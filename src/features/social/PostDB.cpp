/*
 * Holds the letters and keeps what depends on their number in step. Both public removals go
 * through RemoveIf, which updates the action point count, the village mark and the observers after
 * the list has shrunk.
 */
#include "features/social/PostDB.h"

#include <algorithm>
#include <tuple>

#include "core/UtilTime.h"
#include "features/social/PostMessage.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "player/UserStat.h"

namespace gh {

PostDB::PostDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdatePostDB)});
}

void PostDB::Init() {
    AbstractDB::Init();
    postList.clear();
}

PostDB::Letter PostDB::Find(int64_t msgid) const {
    const auto found = std::ranges::find(postList, msgid, [](const Letter& letter) { return letter->msgid; });
    return found == postList.end() ? nullptr : *found;
}

int32_t PostDB::CountOf(QFGoodsType::Type type) const {
    return static_cast<int32_t>(std::ranges::count(postList, type, [](const Letter& letter) { return letter->type; }));
}

void PostDB::Sort(bool soonestEndFirst) {
    std::ranges::sort(postList, {}, [soonestEndFirst](const Letter& letter) {
        // The negated id puts newer letters first and breaks ties between equal end times. Letters
        // 5 (ends at 200) and 9 (ends at 300) come as 5, 9 by end time, otherwise as 9, 5.
        return std::tuple(soonestEndFirst ? letter->expire_time : 0, -letter->msgid);
    });
}

void PostDB::RemovePostMessage(int64_t msgid) {
    RemoveIf([msgid](const Letter& letter) { return letter->msgid == msgid; });
}

void PostDB::RemoveExpired() {
    // The time is read once for the whole pass, and a letter that ends exactly now is removed.
    RemoveIf([now = Util::QuickServerTime()](const Letter& letter) { return letter->expire_time <= now; });
}

void PostDB::RemoveIf(auto isGone) {
    if (std::erase_if(postList, isGone) == 0) return;
    UserStat::MyStat().APMsgCount = CountOf(QFGoodsType::Type::ACTION_POINT);
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::PostBox,
                                                            static_cast<int32_t>(postList.size()));
    NotifyViewObserver(SubDB::Base);
}

}  // namespace gh
