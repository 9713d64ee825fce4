#include "features/heroes/screens/UnitInfoPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/reviews/screens/UnitGradeSimplePopupState.h"

namespace gh {
namespace {

const PopupClass<UnitInfoPopupState> registered("Popup_UnitInfoUI");

}  // namespace

// --- Opening

void UnitInfoPopupState::OpenPopup(Hero hero, PopupPosition position, bool hideStats, CloseAction onClose) {
    OpenPopup_Buy(std::move(hero), position, hideStats, std::move(onClose), {});
}

void UnitInfoPopupState::OpenPopupAwakenOpen(Hero hero, PopupPosition position, bool hideStats, CloseAction onClose) {
    Open({std::move(hero), position, hideStats, /*bAwakenSkillOpen=*/true, std::move(onClose), {}});
}

void UnitInfoPopupState::OpenPopup_Buy(Hero hero, PopupPosition position, bool hideStats, CloseAction onClose,
                                       CloseAction onBuy) {
    Open({std::move(hero), position, hideStats, /*bAwakenSkillOpen=*/false, std::move(onClose), std::move(onBuy)});
}

void UnitInfoPopupState::Open(Opening opening) {
    if (opening.m_unit) Game::Push<UnitInfoPopupState>(std::move(opening));
}

void UnitInfoPopupState::Start() {
    cardWatch_.Note(given.m_unit.get());
    PlaceBody(given.m_pos);
    SetUpButtons();
    HeroAccount::ShowHero(*this, given.m_unit);
    UpdateStat();
    ShowSkills();
}

void UnitInfoPopupState::SetUpButtons() {
    for (const std::string_view button : {"Popup/03Button_Ok", "Popup/05Button_Cancel", "Popup/BACK_CLICK"})
        BindTap(button, &UnitInfoPopupState::OnClose);
    BindTap("Popup/04Button_Buy", &UnitInfoPopupState::OnOK);
    const bool isOffer = static_cast<bool>(given.okactionCB);
    SetActive("Popup/03Button_Ok", !isOffer);
    SetActive("Popup/05Button_Cancel", isOffer);
    SetActive("Popup/04Button_Buy", isOffer);
    SetTextById("Popup/04Button_Buy/Text", given.buyKey);

    if (!RootObj()->FindOptional("Popup/Review_Button")) return;
    SetActive("Popup/Review_Button", given.m_unit->CanSimpleReview());
    BindClick("Popup/Review_Button", &UnitInfoPopupState::OnReview);
}

void UnitInfoPopupState::UpdateStat() {
    const auto show = [this](std::string_view path, int32_t value) {
        SetText(path, given.bStatHide ? "???" : std::to_string(value));
    };
    const auto& stats = given.m_unit->ability.midEnvAbility;
    show("Popup/02Text/01Att_Num", stats.ATK_UI());
    show("Popup/02Text/02Def_Num", stats.DEF_UI());
    show("Popup/02Text/03HP_Num", stats.FULL_HP_UI());
}

// --- While it is open

void UnitInfoPopupState::GameLoop() {
    if (!cardWatch_.HasChanged(given.m_unit.get())) return;
    cardWatch_.CatchUp(given.m_unit.get());
    UpdateStat();
}

// The callbacks are copied, since they may open this popup for another hero.
void UnitInfoPopupState::OnOK() {
    if (const CloseAction buy = given.okactionCB) buy();
}

void UnitInfoPopupState::OnClose() {
    RunAndClose(given.closeactionCB);
}

void UnitInfoPopupState::OnReview() {
    UnitGradeSimplePopupState::OnOpen(given.m_unit->rsc_id);
}

}  // namespace gh
