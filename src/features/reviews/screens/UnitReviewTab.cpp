#include "features/reviews/screens/UnitReviewTab.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "features/reviews/screens/UnitMyReviewContainer.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "net/QFNetwork.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {
namespace reviewtab {

constexpr std::string_view kOwn = "My", kReviews = "ScrollList", kLoading = "Loading";
constexpr int32_t kFullPage = 10;

}  // namespace reviewtab

// A review, or in place of none the button for the next page.
struct ReviewRow : ScreenComponent<> {
    void Show(const UnitReviewTab::Review& review) {
        SetActive("Review", review != nullptr);
        SetActive("Button", !review);
        if (review) Get("Review").GetOrAddComponent<UnitReviewItemContainer>().Show(review);
    }
};

}  // namespace

void UnitReviewTab::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    tabType = REVIEW_TAB_TYPE::Recently;
    Get<SortDropDown>("Recently").SetUp(static_cast<int>(tabType), [this](int order) {
        tabType = REVIEW_TAB_TYPE{order};
        RefreshList();
    });
    Records<ReviewRow>(reviewtab::kReviews).OnTap("Button", [this](const Review&) { AskForPage(); });
}

void UnitReviewTab::open() {
    AbstractTabPanel::open();
    RefreshList();
}

void UnitReviewTab::hide() {
    AbstractTabPanel::hide();
    currentStartPos = 0;
    Records<ReviewRow>(reviewtab::kReviews).Show({});
}

int32_t UnitReviewTab::HeroKind() const {
    return static_cast<const UnitReviewExtendPopupState&>(*parentPopup).given.selectedUnit->rsc_id;
}

void UnitReviewTab::RefreshList() {
    currentStartPos = 0;
    SetActive(reviewtab::kLoading, true);
    for (const std::string_view part : {reviewtab::kOwn, reviewtab::kReviews}) SetActive(part, false);
    AskForPage();
}

void UnitReviewTab::AskForPage() const {
    QFNetwork::RequestPacket<QFReqBoardUnitReviewList>(HeroKind(), currentStartPos, currentStartPos);
}

void UnitReviewTab::UpdateList(const Review& mine, std::vector<Review> page) {
    const bool isFirst = currentStartPos == 0;
    const auto others = static_cast<int32_t>(std::ranges::count(page, false, &UnitReviewUserData::isBest));
    SetActive(reviewtab::kLoading, false);
    for (const std::string_view part : {reviewtab::kOwn, reviewtab::kReviews}) SetActive(part, true);
    auto& list = Records<ReviewRow>(reviewtab::kReviews);
    std::vector<Review> shown;
    if (isFirst) {
        Get(reviewtab::kOwn).GetOrAddComponent<UnitMyReviewContainer>().Show(HeroKind(), mine);
    } else {
        // A review that has been written since the last page moves all others on.
        std::erase_if(page,
                      [&](const Review& review) { return review->isBest || GetUserData(review->writer_user_id); });
        shown = list.All();
        std::erase(shown, nullptr);
    }
    shown.insert(shown.end(), page.begin(), page.end());
    if (others == reviewtab::kFullPage) shown.push_back(nullptr);
    currentStartPos += others;
    list.Show(std::move(shown));
}

UnitReviewTab::Review UnitReviewTab::GetUserData(int64_t writerId) const {
    const auto& shown = Records<ReviewRow>(reviewtab::kReviews).All();
    const auto found = std::ranges::find_if(
        shown, [writerId](const Review& review) { return review && review->writer_user_id == writerId; });
    return found == shown.end() ? nullptr : *found;
}

void UnitReviewTab::UpdateItem() {
    Records<ReviewRow>(reviewtab::kReviews).Refresh();
}

}  // namespace gh
