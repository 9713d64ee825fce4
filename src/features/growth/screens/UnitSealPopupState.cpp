#include "features/growth/screens/UnitSealPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/animation/Animation.h"
#include "net/replies/GoodsLists.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {
namespace sealed {

const PopupClass<UnitSealPopupState> registered("Popup_Seal");

constexpr std::string_view kStage = "Animation", kModel = "Animation/01Seal_Hero_Pos";

}  // namespace sealed
}  // namespace

void UnitSealPopupState::Start() {
    isCompleted_ = false;
    Records<GainedGoods>("Animation/02Fragment_Icon").Show(CommonPacket::AddUpGoods(given.fragments));
    model_.Show(given.hero->ImgId(), ActorSetting::UI_SIMPLE, Get(sealed::kModel), 0, given.hero->Bless_Cnt() > 0);
    model_.Play({CHAR_ANI_STATE::CHAR_ANI_SELECT_LOOP});
    StartRoutine(show_.Play(Get<Animation>(sealed::kStage), "Seal_on", [this] { CompletedAni(); }, "Mix_Jewel"));
}

void UnitSealPopupState::CompletedAni() {
    isCompleted_ = true;
    model_.Clear();
    Get<Animation>(sealed::kStage).Play("Seal_loop");
}

void UnitSealPopupState::OnPressBackKey() {
    isCompleted_ ? Close() : show_.Skip();
}

}  // namespace gh
