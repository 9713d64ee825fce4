#include "features/growth/screens/AdvancesTutoPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "engine/words/Says.h"
#include "features/growth/GrowthPreview.h"
#include "features/growth/screens/AdvancesSoulRow.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/TextColors.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace advanceguide {

using enum QFGoodsType::Type;

const PopupClass<AdvancesTutoPopupState> registered("Advence/Popup_AdvancesTuto");

constexpr int32_t kSouls = 5;

}  // namespace advanceguide
}  // namespace

void AdvancesTutoPopupState::OnOpen(float delay) {
    if (UserDataManager::CommonData().IsAdvancesUnitTutorial()) return;
    GameUI::DelayedAction(
        [] {
            if (Game::IsStackedSubGameState(StoreHousePopupState::kId)) Game::Push<AdvancesTutoPopupState>();
        },
        delay);
}

void AdvancesTutoPopupState::Start() {
    isLastPage_ = false;
    UserDataManager::CommonData().IsAdvancesUnitTutorial.Set(true);
    SetActive("Step1", true);
    SetActive("Step2", false);
    SetTextById("Button/Text", "Common_Next");
    BindClick("Button", &AdvancesTutoPopupState::CommonNext);
    ShowUnit();
    ShowSouls();
}

// The first of the advanced heroes, and what its first step takes.
void AdvancesTutoPopupState::ShowUnit() const {
    const auto& heroes = Game::RSC().advances_condition->dic;
    if (heroes.begin() == heroes.end()) return;
    const auto& [rscId, steps] = *heroes.begin();
    if (steps.empty()) return;
    Get<UnitIcon>("Step1/Hero").SetUnit(GrowthPreview::Of(rscId, steps.front().initial_quality));
    int32_t place = 1;
    for (const AdvancesConditionInfo& condition : steps.front().condition_list) {
        const std::string slot = Format("Step1/{0}", place++);
        if (!Find(slot)) return;
        const bool isSoul = static_cast<QFGoodsType::Type>(condition.condition_type) == advanceguide::ADVANCES_SOUL;
        const auto type = isSoul ? advanceguide::ADVANCES_SOUL : advanceguide::UNIT_APPOINT;
        GoodsPicture::On(Get(slot + "/Icon")).Show(type, condition.condition_rsc_id);
        SetText(slot + "/Text", Format("{0}0[#FFF3DC]/{1}", kTooLittle, condition.condition_amount));
        Says::On(Get(slot + "/Icon"),
                 Format("{0}, 0/{1}", QFGoodsTypeInstance::GetGoodsName(type, condition.condition_rsc_id),
                        condition.condition_amount));
    }
}

void AdvancesTutoPopupState::ShowSouls() const {
    const auto kinds = AdvancesSoulRow::AllKinds();
    for (int32_t index = 0; index < std::min<int32_t>(advanceguide::kSouls, std::ssize(kinds)); ++index)
        GoodsPicture::On(Get(Format("Step2/{0}/Icon", index + 1))).Show(advanceguide::ADVANCES_SOUL, kinds[index]);
}

void AdvancesTutoPopupState::CommonNext() {
    if (std::exchange(isLastPage_, true)) return Close();
    SetActive("Step1", false);
    SetActive("Step2", true);
    SetTextById("Button/Text", "Common_Confirm");
}

}  // namespace gh
