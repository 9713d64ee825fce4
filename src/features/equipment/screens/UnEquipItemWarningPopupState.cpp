#include "features/equipment/screens/UnEquipItemWarningPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/TakingOff.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<UnEquipItemWarningPopupState> registered("AutoEquip/Popup_UnEquipItemWarning");

constexpr float kWearerSize = 200;

}  // namespace

void UnEquipItemWarningPopupState::OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece, int64_t selectedUnitId,
                                          std::function<void(bool)> onTakenOff) {
    if (!piece || !piece->RSC() || piece->parentUnit.expired()) return;
    Game::Push<UnEquipItemWarningPopupState>({piece, selectedUnitId, std::move(onTakenOff)});
}

void UnEquipItemWarningPopupState::Start() {
    BindClick("Popup/Confirm_Button", &UnEquipItemWarningPopupState::OnConfirm);
    SetText("Popup/Text_Notice",
            LocalizedText::Get("Common_UnEquipItemWarningPopupState", given.piece->unMountCost()) +
                (ReplacesAnother() ? "\n" + LocalizedText::Get("UnEquipItemWarningPopupState_Replaces") : ""));
    auto& wearer = Get<UnitIcon>("Popup/Frame_HeroIcon/HeroIcon");
    wearer.SetUnit(given.piece->parentUnit.lock());
    wearer.SetSize(kWearerSize, kWearerSize);
}

// Told before the gold is paid, not only when the piece is put on.
bool UnEquipItemWarningPopupState::ReplacesAnother() const {
    const auto hero = UnitManager::GetUnit(given.selectedUnitId, UserStat::MyStat().Userid);
    return given.onTakenOff && hero && hero->GetEquipment(RowOf(*given.piece).Type());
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
