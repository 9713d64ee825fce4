#include "features/equipment/screens/UnEquipItemWarningPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentUNMount.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/TakingOff.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const PopupClass<UnEquipItemWarningPopupState> registered;

constexpr float kWearerSize = 200;

}  // namespace

void UnEquipItemWarningPopupState::OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece, int64_t selectedUnitId,
                                          std::function<void(bool)> onTakenOff) {
    if (!piece || !piece->RSC() || piece->parentUnit.expired()) return;
    Game::Push<UnEquipItemWarningPopupState>({piece, selectedUnitId, std::move(onTakenOff)});
}

void UnEquipItemWarningPopupState::Start() {
    BindClick("Popup/Confirm_Button", &UnEquipItemWarningPopupState::OnConfirm);
    SetTextById("Popup/Text_Notice", "Common_UnEquipItemWarningPopupState", given.piece->unMountCost());
    auto& wearer = Get<UnitIcon>("Popup/Frame_HeroIcon/HeroIcon");
    wearer.SetUnit(given.piece->parentUnit.lock());
    wearer.SetSize(kWearerSize, kWearerSize);
}

void UnEquipItemWarningPopupState::OnConfirm() {
    if (!TakingOff::IsPossible(*given.piece)) return Close();
    StartRoutine(TakeOff());
}

Routine UnEquipItemWarningPopupState::TakeOff() {
    const auto wearer = given.piece->parentUnit.lock();
    if (!wearer) co_return Close();
    const auto request =
        QFNetwork::RequestPacket<QFReqEquipmentUNMount>(wearer->id, RowOf(*given.piece).Type(), given.selectedUnitId);
    co_await request->Finished();
    const auto onTakenOff = given.onTakenOff;
    if (!request->isSucces || !onTakenOff) co_return Close();
    CloseAndRun([onTakenOff] { onTakenOff(true); });
}

}  // namespace gh
