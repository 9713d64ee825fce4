#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// The banners at the bottom of the screen.
class NoticeGuideManager {
public:
    static void CheckNoticeGuide() { Pending("NoticeGuideManager::CheckNoticeGuide"); }
    static void EnqueueNoticeGuideAndSendPacketOnLevelupPackage() {
        Pending("NoticeGuideManager::EnqueueNoticeGuideAndSendPacketOnLevelupPackage");
    }
    static void ForcedEnqueueNoticeGuideOnLevelupPackage(int32_t packageType) {
        Pending("NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage", packageType);
    }
};

}  // namespace gh
