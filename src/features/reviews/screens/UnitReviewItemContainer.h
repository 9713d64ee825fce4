#pragma once

#include <memory>

#include "features/reviews/UnitReviewUserData.h"
#include "ui/ScreenPart.h"

namespace gh {

// What a player has written about a hero, on a `.review`. It can be recommended, and the writer's own hero looked at
// unless that is kept private.
class UnitReviewItemContainer : public ScreenComponent<> {
public:
    using Review = std::shared_ptr<UnitReviewUserData>;

    void Show(const Review& review);

private:
    static void OnReviewRecommendButton(const UnitReviewUserData& review);
};

}  // namespace gh
