/*
 * Shows what a transcendence would change and which hero it uses up, then asks for a yes. The
 * figures come from comparing the target with the precomputed result in the given step, so nothing
 * is changed here. A yes leads to the warning about the material, and only after that does the
 * caller's callback run.
 */
#include "features/growth/screens/TranscendPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

const PopupClass<TranscendPopupState> registered("Popup_Transcend");

}  // namespace

void TranscendPopupState::Start() {
    // The names bind by position, so they must follow the order of the members of Transcendence.
    const auto& [target, material, result, cost, isOver] = given.step;
    Get<UnitIcon>("HeroFrame/HeroFrame01").SetUnit(target);
    const auto show = [this](std::string_view row, bool isShown, int32_t now, int32_t next) {
        SetActive(row, isShown);
        SetText(std::string(row) + "/Now", Format("{0}", now));
        SetText(std::string(row) + "/Next", Format("{0}", next));
    };
    show("02Info/LevelAdd", given.step.AddsLevels(), target->max_lv, result->max_lv);
    show("02Info/BlessAdd", given.step.AddsBlessings(), target->TotalBreakOutCount(), result->TotalBreakOutCount());
    SetActive("02Info/UpgradeInfo", given.step.AddsStats());
    UsedUpHeroes::NameIn(Get("InfoText/Text_Info"), *material);
    BindClick("BT02_YES", &TranscendPopupState::OnYesButton);
}

void TranscendPopupState::OnYesButton() {
    // The popup stays open beneath the warning and closes only in the callback, so turning the
    // warning down leads back to it.
    UnitDestroyPopupState::AskIfNeeded({.items = {given.step.material},
                                        .tType = HeroLoss::DestroyType::Unit_Transcend,
                                        .nValue = given.step.cost,
                                        .onCallBack = [this] { CloseAndRun(given.m_yesCallback); }});
}

}  // namespace gh
