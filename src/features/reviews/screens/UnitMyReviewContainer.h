#pragma once

#include <cstdint>

#include "features/reviews/screens/UnitReviewItemContainer.h"

namespace gh {

// The player's own review of a hero: where it is written, and then shown, changed and deleted. The board is told anew
// after each of these.
class UnitMyReviewContainer : public ScreenComponent<> {
public:
    using Review = UnitReviewItemContainer::Review;

    void Show(int32_t unitRscId, const Review& mine);  // None as long as nothing is written.

private:
    void ShowEmpty();
    void OnCommitWrite();

    void ShowWritten();
    void ShowField(bool isChanging);
    void OnModify();
    void OnCommitModify();
    void OnDelete() const;
    void OnTabChangeUnitReveal() const;

    bool HasHero() const;

    int32_t unit_rsc_id = 0;
    Review userData;
    bool isChanging_ = false;
};

}  // namespace gh
