#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

struct NoticeGuideData;

// The banners at the bottom of the screen.
class NoticeGuideManager {
public:
    static void CheckNoticeGuide() { Pending("NoticeGuideManager::CheckNoticeGuide"); }
    static void EnqueueNoticeGuideOnReward(const NoticeGuideData& data) {
        Pending("NoticeGuideManager::EnqueueNoticeGuideOnReward", data);
    }
    // Of the banner about that achievement, while it is shown.
    static void SetEnableRewardButton(int32_t achievementRscId, bool enabled) {
        Pending("NoticeGuideManager::SetEnableRewardButton", achievementRscId, enabled);
    }
    static void EnqueueNoticeGuideAndSendPacketOnLevelupPackage() {
        Pending("NoticeGuideManager::EnqueueNoticeGuideAndSendPacketOnLevelupPackage");
    }
    static void ForcedEnqueueNoticeGuideOnLevelupPackage(int32_t packageType) {
        Pending("NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage", packageType);
    }
};

}  // namespace gh
