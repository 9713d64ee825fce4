#pragma once

#include <cstdint>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class AbstractTabPanel;
class QFUnitInstance;
class UnitReviewTab;

struct HeroBoardOpening {
    std::shared_ptr<QFUnitInstance> selectedUnit;
};

// The public board of a kind of hero: how players grade it, and what they have written about it.
class UnitReviewExtendPopupState : public PopupWith<HeroBoardOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_EXTEND_POPUP_STATE;
    enum class UNIT_REVIEW_TAB : int32_t { UNIT_GRADE = 0, UNIT_REVIEW = 1 };

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero);  // While it is open it turns to that hero.

    void Start() override;
    std::string InputHint() const override;

    UnitReviewTab& ReviewTab() const;

private:
    void ShowHero();
    void OnMenuTab(UNIT_REVIEW_TAB tab);
    void ShowTab();
    AbstractTabPanel& PanelOf(UNIT_REVIEW_TAB tab) const;

    UNIT_REVIEW_TAB currentUnitReviewTab = UNIT_REVIEW_TAB::UNIT_GRADE;
};

}  // namespace gh
