#pragma once

#include "features/guides/NoticeGuideData.h"
#include "ui/ScreenPart.h"

namespace gh {

class ScrollList;

// A banner comes, stays for three seconds and goes. Some have a button, which claims a reward or leads to a screen. As
// long as it is leaving it still takes its place.
class NoticeGuideBanner : public ScreenComponent<> {
public:
    // Below those that are shown. Answers whether the lane has room for it.
    static bool ShowNoticeGuide(ScrollList& banners, const NoticeGuideData& data);
    static bool IsClaimed(const NoticeGuideData& data);  // The player has taken on a screen what it offers.

    const NoticeGuideData& Data() const { return data_; }
    // It offers the reward of that achievement, or of that place on the guild's board.
    bool IsAbout(int32_t rscId) const;
    bool IsRead() const { return isRead_; }  // It has been there long enough, and needs no second showing.
    void EnableButton(bool enabled) const;

    void Start() override { StartRoutine(ComeAndGo()); }  // Once the list shows it.

private:
    struct Look;
    static const Look& LookOf(NoticeGuideData::NoticeGuideType type);

    void Fill();
    void ShowReward() const;
    void ShowProgress() const;
    void OnButton();
    void Claim();

    void OffAchievementGuide();
    Routine ComeAndGo();
    Routine Leave();

    NoticeGuideData data_;
    bool isRead_ = false;
    bool isLeaving_ = false;
};

}  // namespace gh
