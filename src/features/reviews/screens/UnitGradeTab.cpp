#include "features/reviews/screens/UnitGradeTab.h"

#include <memory>

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "data/GeneralData.h"
#include "features/reviews/screens/UnitGradePopupState.h"
#include "features/reviews/screens/UnitGradeSheet.h"
#include "features/reviews/screens/UnitReviewExtendPopupState.h"
#include "features/reviews/screens/UnitReviewItemContainer.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr std::string_view kGrades = "03Grade", kBestMode = "01Hero/Grade", kGrade = "01Hero/Button",
                           kBestReview = "02BestReview/Review", kNoReview = "02BestReview/Empty_Text";

}  // namespace

void UnitGradeTab::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    Get<UnitGradeSheet>(kGrades).onShown = [this] { update(); };
    BindClick(kGrade, &UnitGradeTab::OnUnitGrade);
}

const QFUnitInstance& UnitGradeTab::Hero() const {
    return *static_cast<const UnitReviewExtendPopupState&>(*parentPopup).given.selectedUnit;
}

// The figure comes a little later, and does without a model that is missing.
void UnitGradeTab::open() {
    AbstractTabPanel::open();
    const bool isCollected = GeneralData::GetGeneralData().CollectedRscIDs.contains(Hero().rsc_id);
    CloseFor(kGrade, isCollected ? "" : LocalizedText::Get("UnitGradeTab_NeedToGetUnit"));
    for (const std::string_view part : {kBestMode, kBestReview, kNoReview}) SetActive(part, false);
    Get<UnitGradeSheet>(kGrades).Ask(Hero().rsc_id);
    GameUI::DelayedFrameAction([panel = Ref(*this)] {
        if (panel && panel->parentPopup && panel->Object().ActiveSelf()) panel->CreateUnitModel();
    });
}

void UnitGradeTab::hide() {
    AbstractTabPanel::hide();
    model_.Clear();
}

void UnitGradeTab::CreateUnitModel() {
    model_.Show(Hero().ImgId(), ActorSetting::UI_IDLE, Get("01Hero/04Model"), HeroModel::HeightOf(Hero()));
}

void UnitGradeTab::update() {
    const UnitGradeDataManager& grades = Get<UnitGradeSheet>(kGrades).grade_data_manager;
    SetActive(kBestMode, true);
    Get(kBestMode).GetOrAddComponent<UnitGradeUI>().Show(grades.Best());

    const UnitReviewUserData& review = grades.top_review_data;
    const bool hasReview = review.writer_user_id > 0 && review.isBest;
    SetActive(kNoReview, !hasReview);
    SetActive(kBestReview, hasReview);
    if (hasReview)
        Get(kBestReview)
            .GetOrAddComponent<UnitReviewItemContainer>()
            .Show(std::make_shared<UnitReviewUserData>(review));
}

void UnitGradeTab::OnUnitGrade() const {
    const UnitGradeDataManager& grades = Get<UnitGradeSheet>(kGrades).grade_data_manager;
    UnitGradePopupState::OnOpen({Hero().rsc_id, grades.myUnitGradeList});
}

}  // namespace gh
