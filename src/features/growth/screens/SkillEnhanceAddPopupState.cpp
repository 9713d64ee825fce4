/*
 * Sells open points of a skill's chance for gold. The stepper holds the chosen amount, and its
 * callback redraws the amount, the price and the state of the buy button. The question and the
 * request both read the stepper again, so no copy of the amount is kept here. A yes sends the
 * request and takes down this popup and the display without waiting for the reply.
 */
#include "features/growth/screens/SkillEnhanceAddPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/AmountStepper.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace openpoints {

const PopupClass<SkillEnhanceAddPopupState> registered("Popup_SkillSpecialAdd");

constexpr std::string_view kPoints = "Popup/ValueChange", kBuy = "Popup/BT01_Yes";
constexpr float kIconSize = 132;

}  // namespace openpoints
}  // namespace

void SkillEnhanceAddPopupState::Start() {
    const ActiveSkill* skill = given.hero->GetRealActiveSkill(given.order, /*bSetCoolTime=*/true);
    auto& icon = Get("Popup/01Icon").GetOrAddComponent<SkillIcon>();
    icon.SetSkill(skill, given.hero.get());
    icon.SetSize(openpoints::kIconSize, openpoints::kIconSize);
    // The hero may have no active skill at this order. The name is then left blank.
    SetText("Popup/Text_SkillName", skill ? skill->field_name : "");
    SetTextById("Popup/Text_ResultChance", "Common_Activation_Rate2",
                given.hero->enhancedActiveSkill.GetValue(given.order));
    Get<AmountStepper>(openpoints::kPoints).Choose(given.open, [this](int32_t points) { ShowPrice(points); });
    BindClick(openpoints::kBuy, &SkillEnhanceAddPopupState::OnOKButton);
}

int32_t SkillEnhanceAddPopupState::Points() const {
    return Get<AmountStepper>(openpoints::kPoints).Amount();
}

void SkillEnhanceAddPopupState::ShowPrice(int32_t points) const {
    const int32_t price = SkillEnhancement::PriceOf(points);
    // One point is one percent. With 5 points open, a choice of 3 shows "+3%" without the maximum
    // note, and a choice of 5 shows the note as well.
    SetText(std::string(openpoints::kPoints) + "/Amount", Format("+{0}%", points));
    SetActive("Popup/Text_Maximum", points == given.open);
    Get<CurrencyText>(std::string(openpoints::kBuy) + "/CurrencyText").SetCost(QFGoodsType::Type::GOLD, price);
    // Gold equal to the price is enough. The reason is passed only when there is less.
    CloseFor(openpoints::kBuy,
             UserStat::MyStat().Gold() >= price ? "" : LocalizedText::Get("SkillEnhanceAddPopupState_NeedGold"));
}

void SkillEnhanceAddPopupState::OnOKButton() {
    const ActiveSkill* skill = given.hero->GetRealActiveSkill(given.order, /*bSetCoolTime=*/true);
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"),
        LocalizedText::Get("SkillEnhanceAddPopupState_Enhance", SkillEnhancement::PriceOf(Points()),
                           skill ? skill->field_name : "", Points()),
        LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"), [this] { Buy(); });
}

// The reply opens the display anew.
void SkillEnhanceAddPopupState::Buy() {
    // Skills count from 0 here, but the request takes an option number. Order 1 becomes
    // kFirstOption + 1.
    const int32_t option = SkillEnhancement::kFirstOption + given.order;
    // The reply can come after this popup has closed, so the callback captures nothing of it.
    QFNetwork::RequestPacket<QFReqUnitSkillPowerupRevision>(given.hero->id, option, Points())->delSuccessCallback =
        [](QFNetResult& result) {
            if (!result.isSucces) Game::PopSubGameState(HeroPubUIPopupState::kId, false);
        };
    // The display keeps the gain it was opened with, which is out of date once more points are
    // bought.
    Game::PopSubGameState(SkillEnhanceDisplayPopupState::kId, true);
    Close();
}

}  // namespace gh
