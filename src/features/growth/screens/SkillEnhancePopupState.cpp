/*
 * Asks for a last yes before one hero is used up to enhance two skills of another, with the
 * chances and the gold price in view. It sends nothing itself: the caller's callback does the
 * work. Target and material must both be set, since Start dereferences them.
 */
#include "features/growth/screens/SkillEnhancePopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/items/TakingOff.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace enhance {

const PopupClass<SkillEnhancePopupState> registered("Popup_SkillSpecial");

constexpr float kIconSize = 132;

// The price shown and the gold checked on the button both come from here, so they agree.
int32_t Price() {
    return Game::RSC().general->skill_enhancement_gold_cost;
}

}  // namespace enhance
}  // namespace

void SkillEnhancePopupState::Start() {
    ShowSkill(0);
    ShowSkill(1);
    Get<CurrencyText>("Popup/Currency/Text_Buy").SetCost(QFGoodsType::Type::GOLD, enhance::Price());
    UsedUpHeroes::NameIn(Get("Popup/Text_Product"), *given.m_materialUnit);
    BindClick("Popup/BT01_Yes", &SkillEnhancePopupState::OnEnhanceButton);
}

void SkillEnhancePopupState::ShowSkill(int32_t order) const {
    const QFUnitInstance& hero = *given.m_targetUnit;
    // Order counts from 0 and the objects from 1, so order 0 fills "Popup/SkillUp_1".
    const ObjectPart skill(Get(Format("Popup/SkillUp_{0}", order + 1)));
    auto& icon = skill.Get("EmptySkillFrame").GetOrAddComponent<SkillIcon>();
    icon.SetSkill(hero.GetRealActiveSkill(order, /*bSetCoolTime=*/true), &hero);
    icon.SetSize(enhance::kIconSize, enhance::kIconSize);
    skill.SetText("Text_num", SkillEnhancement::ChanceText(hero, given.m_materialUnit.get(), order));
}

void SkillEnhancePopupState::OnEnhanceButton() {
    // If the gold check fails, the popup stays open and the callback does not run.
    if (TakingOff::HasGold(enhance::Price())) CloseAndRun(given.m_onCallback);
}

}  // namespace gh
