#pragma once

#include <cstdint>

namespace gh {

class ScrollList;
struct NoticeGuideData;

// The banners that tell what has just happened in play, one after another. They wait in a queue while a screen is open
// that they must not disturb.
class NoticeGuideManager {
public:
    static constexpr int guideDisplayLimitCount = 3;  // At once, if the lane has room for them.

    static void CheckNoticeGuide();  // Once a second: collects what has happened, and shows what waits.
    static void MakeWay();           // When they can't be seen any more; they come back.
    static void EnqueueNoticeGuideOnReward(const NoticeGuideData& data);

    // --- Level-up packages
    static void ForcedEnqueueNoticeGuideOnLevelupPackage(int32_t packageType);  // One has just been bought.
    // After a level-up, which may have brought a reward of one.
    static void EnqueueNoticeGuideAndSendPacketOnLevelupPackage();

    // --- The banners that are shown
    static ScrollList* noticeGuideScrollList();  // None without the common scene.
    // The reward of that achievement, or of that place on the guild's board, is being taken elsewhere.
    static void SetEnableRewardButton(int32_t rscId, bool enabled);
};

}  // namespace gh
