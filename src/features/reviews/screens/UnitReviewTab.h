#pragma once

#include <cstdint>
#include <vector>

#include "features/reviews/screens/UnitReviewItemContainer.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// What players have written about a hero: the own review, and below it the best and then the others, page by page.
class UnitReviewTab : public AbstractTabPanel {
public:
    using Review = UnitReviewItemContainer::Review;
    enum class REVIEW_TAB_TYPE : int32_t { Recently = 0, Recommend = 1 };  // The order of the others.

    REVIEW_TAB_TYPE tabType = REVIEW_TAB_TYPE::Recently;

    void init(PopupState& owner) override;
    void open() override;
    void update() override { RefreshList(); }
    void hide() override;

    void RefreshList();  // Begins with the first page anew.
    // Another page, the best first; it is full when it has ten others. There may be no own one.
    void UpdateList(const Review& mine, std::vector<Review> page);

    Review GetUserData(int64_t writerId) const;  // The one that is shown, or none.
    void UpdateItem();                           // One of them has changed.

private:
    int32_t HeroKind() const;
    void AskForPage() const;

    int32_t currentStartPos = 0;  // So many others are shown.
};

}  // namespace gh
