#include "features/jewels/screens/JewelBatchPowerUpResultPopupState.h"

#include <algorithm>
#include <memory>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "features/jewels/JewelBatchInfoManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelBatchInfoListItemContainer.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<JewelBatchPowerUpResultPopupState> registered("Popup_JewelUIBatchResult");

using Step = QFReqJewelPowerup::ReqJewelPowerUpInfo;

bool IsFinal(const Step& step, const std::vector<Step>& steps) {
    const bool isUsedUp = std::ranges::any_of(steps, [&step](const Step& other) {
        return std::ranges::count(other.jewel_id_material, step.jewe_id_base) > 0;
    });
    return !isUsedUp && std::none_of(steps.begin() + (&step - steps.data()) + 1, steps.end(),
                                     [&step](const Step& later) { return later.jewe_id_base == step.jewe_id_base; });
}

std::vector<JewelBatchInfoManager::Copy> MadeBy(const std::vector<Step>& steps) {
    std::vector<JewelBatchInfoManager::Copy> made;
    for (const Step& step : steps) {
        const auto owned = JewelManager::GetJewel(step.jewe_id_base, kAnyOwner);
        if (!owned || !IsFinal(step, steps)) continue;
        auto jewel = std::make_shared<QFJewelInstance>();
        jewel->id = owned->id;
        jewel->rsc_id = owned->rsc_id;
        jewel->powerup_lv = step.jewel_powerup_level;
        jewel->extend_skill_group_id = step.jewel_powerup_skill;
        made.push_back(std::move(jewel));
    }
    return made;
}

}  // namespace

void JewelBatchPowerUpResultPopupState::OnOpen(const std::vector<QFReqJewelPowerup::ReqJewelPowerUpInfo>& results) {
    Game::Push<JewelBatchPowerUpResultPopupState>({results});
}

void JewelBatchPowerUpResultPopupState::Start() {
    SetActive("Popup", false);
    Records<JewelBatchInfoListItemContainer>("Popup/ScrollList")
        .Show(JewelBatchInfoManager::CountByKind(MadeBy(given.steps)));
    BindClick("Popup/02Btn", &JewelBatchPowerUpResultPopupState::OnConfirmBtn);
    isAni = true;
    StartRoutine(show_.Play(Get<Animation>("Animation"), "JewelBatch_on", [this] { ShowResults(); }, "Mix_Jewel"));
}

void JewelBatchPowerUpResultPopupState::ShowResults() {
    isAni = false;
    SetActive("Animation", false);
    SetActive("Popup", true);
}

void JewelBatchPowerUpResultPopupState::OnConfirmBtn() {
    if (!isAni) Close();
}

void JewelBatchPowerUpResultPopupState::End() {
    const auto steps = given.steps;
    QFReqJewelPowerup::CheckJewelPowerup(steps);
    if (Game::IsStackedSubGameState(JewelBatchPowerUpPopupState::kId))
        Game::Popup<JewelBatchPowerUpPopupState>().RefreshInventory();
}

}  // namespace gh
