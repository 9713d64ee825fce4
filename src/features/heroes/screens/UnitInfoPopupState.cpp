#include "features/heroes/screens/UnitInfoPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/SkillIcon.h"
#include "features/heroes/UnitIcon.h"
#include "features/reviews/screens/UnitGradeSimplePopupState.h"
#include "ui/SidePopup.h"

namespace gh {
namespace {

const PopupClass<UnitInfoPopupState> registered;

constexpr std::string_view kCardPortrait = "Popup/01Icon/UnitFrame";
constexpr SkillRows::Layout kCardSkills{"Popup/02Text/04SkillIcon", "Popup/02Text/05AwakenIcon", 132};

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
    if (!opening.m_unit) return;
    Game::Popup<UnitInfoPopupState>().shown_ = std::move(opening);
    Game::PushSubGameState(kId);
}

void UnitInfoPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    cardWatch_.Note(shown_.m_unit.get());
    SidePopup::Place(Get("Popup"), shown_.m_pos);
    SetUpButtons();
    ShowHero();
    UpdateStat();
    ShowSkills();
    SetControlUILayer_ModelessUI();
}

void UnitInfoPopupState::SetUpButtons() {
    for (const std::string_view button : {"Popup/03Button_Ok", "Popup/05Button_Cancel", "Popup/BACK_CLICK"})
        BindTap(button, &UnitInfoPopupState::OnClose);
    BindTap("Popup/04Button_Buy", &UnitInfoPopupState::OnOK);
    const bool isOffer = static_cast<bool>(shown_.okactionCB);
    SetActive("Popup/03Button_Ok", !isOffer);
    SetActive("Popup/05Button_Cancel", isOffer);
    SetActive("Popup/04Button_Buy", isOffer);

    if (!RootObj()->FindOptional("Popup/Review_Button")) return;
    SetActive("Popup/Review_Button", shown_.m_unit->CanSimpleReview());
    BindClick("Popup/Review_Button", &UnitInfoPopupState::OnReview);
}

void UnitInfoPopupState::ShowHero() {
    UnitIcon& icon = Get<UnitIcon>(kCardPortrait);
    icon.SetUnit(shown_.m_unit);
    icon.SetSize(135, 135);
    icon.MarkPowerupLv(false);
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
    icon.SetLayer(RootObj()->layer);
    SetText("Popup/00Title_Name", shown_.m_unit->GetName());
    SetText("Popup/02Text/04Type", UnitSys::CLASS_NAME(shown_.m_unit->Row()));
}

void UnitInfoPopupState::UpdateStat() {
    const auto show = [this](std::string_view path, int32_t value) {
        SetText(path, shown_.bStatHide ? "???" : std::to_string(value));
    };
    const auto& stats = shown_.m_unit->ability.midEnvAbility;
    show("Popup/02Text/01Att_Num", stats.ATK_UI());
    show("Popup/02Text/02Def_Num", stats.DEF_UI());
    show("Popup/02Text/03HP_Num", stats.FULL_HP_UI());
}

void UnitInfoPopupState::ShowSkills() {
    skillBox_ = SkillBox(Get("Popup/SkillInfoBox"));
    skills_.Bind(*RootObj(), kCardSkills, [this](const SkillRows::Slot& slot, const POINTER_INFO& pointer) {
        skillBox_.OnIconInput(*slot.icon, pointer, *shown_.m_unit);
    });
    skills_.Show(*shown_.m_unit, shown_.bAwakenSkillOpen);
}

// --- While it is open

void UnitInfoPopupState::OnTop() {
    SidePopup::RestoreVillageBarsOver({Game::BLACK_MARKET_POPUP_STATE, Game::WORLD_MAP_UI_POPUP_STATE});
}

void UnitInfoPopupState::GameLoop() {
    PopupState::GameLoop();
    if (!cardWatch_.HasChanged(shown_.m_unit.get())) return;
    cardWatch_.CatchUp(shown_.m_unit.get());
    UpdateStat();
}

// The callbacks are copied, since they may open this popup for another hero.
void UnitInfoPopupState::OnOK() {
    if (const CloseAction buy = shown_.okactionCB) buy();
}

void UnitInfoPopupState::OnClose() {
    if (const CloseAction callback = shown_.closeactionCB) callback();
    Close();
}

void UnitInfoPopupState::OnReview() {
    UnitGradeSimplePopupState::OnOpen(shown_.m_unit->rsc_id);
}

void UnitInfoPopupState::End() {
    if (auto* icon = Find<UnitIcon>(kCardPortrait)) {
        icon->Clear();
        icon->ReleaseObject();
    }
    skills_.Clear();
    PopupState::End();
}

}  // namespace gh
