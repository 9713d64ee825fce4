#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The banners at the bottom of the screen.
class NoticeGuideManager {
public:
    static void CheckNoticeGuide() { Pending("NoticeGuideManager::CheckNoticeGuide"); }
};

}  // namespace gh
