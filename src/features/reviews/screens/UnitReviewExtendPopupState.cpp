#include "features/reviews/screens/UnitReviewExtendPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/RadioButton.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/screens/UnitGradeTab.h"
#include "features/reviews/screens/UnitReviewTab.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using Tab = UnitReviewExtendPopupState::UNIT_REVIEW_TAB;

const PopupClass<UnitReviewExtendPopupState> registered("Popup_ReviewExtend", kFullScreen);

constexpr std::string_view kGradeButton = "01TapMenu/Tab_GRADE", kReviewButton = "01TapMenu/Tab_REVIEW";

// The material for other heroes fights nowhere.
bool CanBeGraded(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    const auto purpose = hero.Row().Purpose();
    return purpose != TRANSCEND_MONSTER && purpose != ADVANCED_MONSTER && purpose != TRANSCEND_LEGEND_MONSTER &&
           purpose != ENHANCE_MONSTER && purpose != EVOLUTION_MONSTER;
}

}  // namespace

void UnitReviewExtendPopupState::OnOpen(const std::shared_ptr<QFUnitInstance>& hero) {
    if (!hero) return;
    if (!Game::IsStackedSubGameState(kId)) {
        Game::Push<UnitReviewExtendPopupState>({hero});
        return;
    }
    auto& board = Game::Popup<UnitReviewExtendPopupState>();
    board.given.selectedUnit = hero;
    board.ShowHero();
}

void UnitReviewExtendPopupState::Start() {
    bars = {.frame = true, .titleKey = "UnitReviewExtendPopupState_Title"};
    for (const auto tab : {Tab::UNIT_GRADE, Tab::UNIT_REVIEW}) PanelOf(tab).init(*this);
    BindClick(kGradeButton, [this] { OnMenuTab(UNIT_REVIEW_TAB::UNIT_GRADE); });
    BindClick(kReviewButton, [this] { OnMenuTab(UNIT_REVIEW_TAB::UNIT_REVIEW); });
    ShowHero();
}

AbstractTabPanel& UnitReviewExtendPopupState::PanelOf(UNIT_REVIEW_TAB tab) const {
    return tab == UNIT_REVIEW_TAB::UNIT_GRADE ? AbstractTabPanel::On<UnitGradeTab>(Get("04Grade")) : ReviewTab();
}

UnitReviewTab& UnitReviewExtendPopupState::ReviewTab() const {
    return Get("03Review").GetOrAddComponent<UnitReviewTab>();
}

void UnitReviewExtendPopupState::ShowHero() {
    const QFUnitInstance& hero = *given.selectedUnit;
    SetText("02HeroProfile/Text_HeroName", hero.Row().field_name);
    SetText("02HeroProfile/Text_Star",
            UnitIcon::QualityStr(*UnitManager::FromCatalogue(hero.Row()), /*isBlessEffectOff=*/false));
    auto& icon = Get<UnitIcon>("02HeroProfile/HeroIcon");
    icon.SetPlainUnit(given.selectedUnit);
    icon.MarkUnitQuality(false);

    const bool canBeGraded = CanBeGraded(hero);
    CloseFor(kGradeButton, canBeGraded ? "" : LocalizedText::Get("UnitReviewExtendPopupState_SpecialUnitNotGrade"));
    currentUnitReviewTab = canBeGraded ? UNIT_REVIEW_TAB::UNIT_GRADE : UNIT_REVIEW_TAB::UNIT_REVIEW;
    ShowTab();
}

// What a tab shows is asked for each time.
void UnitReviewExtendPopupState::OnMenuTab(UNIT_REVIEW_TAB tab) {
    if (tab == currentUnitReviewTab) return;
    currentUnitReviewTab = tab;
    ShowTab();
}

void UnitReviewExtendPopupState::ShowTab() {
    const bool isGrade = currentUnitReviewTab == UNIT_REVIEW_TAB::UNIT_GRADE;
    Get<RadioButton>(isGrade ? kGradeButton : kReviewButton).SetValue(true);
    PanelOf(isGrade ? UNIT_REVIEW_TAB::UNIT_REVIEW : UNIT_REVIEW_TAB::UNIT_GRADE).hide();
    PanelOf(currentUnitReviewTab).open();
}

std::string UnitReviewExtendPopupState::InputHint() const {
    const int32_t limit = Game::RSC().general->limit_byte_review;
    return LocalizedText::Get("Util_PlaceHolderUnitReview", limit / kBytesPerCharacter);
}

}  // namespace gh
