#include "features/growth/screens/AdvancesUnitNoticePopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/text/Strings.h"
#include "engine/words/Says.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/requests/QFReqUnitAdvancesStepUp.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearReplies.h"
#include "features/items/TakingOff.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<AdvancesUnitNoticePopupState> registered("Advence/Popup_Advence_Notice");

int32_t CostOf(const AdvanceStep& step) {
    const auto* hero = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(step.conditionRscId);
    return hero ? hero->GetAdvancesCondition().gold_amount : 0;
}

// The window has shown them on the screen behind.
std::string UsedUp(const AdvanceStep& step) {
    const auto* hero = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(step.conditionRscId);
    if (!hero) return "";
    std::vector<std::string> things;
    for (const AdvancesConditionInfo& asked : hero->GetAdvancesCondition().condition_list) {
        const auto type = static_cast<QFGoodsType::Type>(asked.condition_type);
        if (type == QFGoodsType::Type::ADVANCES_SOUL)
            things.push_back(QFGoodsTypeInstance::GetCountedName(type, asked.condition_amount, asked.condition_rsc_id));
    }
    if (const auto usedUp = GearReplies::OwnHero(step.unitId)) things.push_back(UsedUpHeroes::NameOf(*usedUp));
    return Strings::Join(things, ", ");
}

}  // namespace

void AdvancesUnitNoticePopupState::Start() {
    const auto* hero = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(given.conditionRscId);
    const int32_t done = hero ? hero->CurrentStep : 0;
    SetTextById("01Level/01Level", "Common_AdvanceLv", done);
    if (hero && done + 1 < hero->GetAdvanceStepMaxCount())
        SetTextById("01Level/02Level", "Common_AdvanceLv", done + 1);
    else
        SetTextById("01Level/02Level", "AdvancesUnitNoticePopupState_GetUnit");
    Get<CurrencyText>("04/Text").SetCost(QFGoodsType::Type::GOLD, CostOf(given));
    Says::On(Get("Text"), "{0} " + UsedUp(given));
    BindClick("03Button_Ok", &AdvancesUnitNoticePopupState::OnConfirm);
}

void AdvancesUnitNoticePopupState::OnConfirm() {
    const AdvanceStep step = given;
    const bool canPay = TakingOff::HasGold(CostOf(step));
    Close();
    if (canPay) StepUp(step);
}

void AdvancesUnitNoticePopupState::StepUp(const AdvanceStep& step) {
    const std::shared_ptr<QFUnitInstance> heroes[] = {GearReplies::OwnHero(step.unitId)};
    if (!heroes[0] || !HeroPubUIPopupState::DestroyUnitExcludeParty(heroes, [step] { StepUp(step); })) return;
    QFNetwork::RequestPacket<QFReqUnitAdvancesStepUp>(step.conditionRscId, step.unitId);
}

}  // namespace gh
