#include "features/jewels/screens/JewelAllUnmountConfirmPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/JewelRemoval.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {

const PopupClass<JewelAllUnmountConfirmPopupState> registered("Popup_TranscendNotice");

}  // namespace

void JewelAllUnmountConfirmPopupState::OpenPopup(const std::shared_ptr<QFEquipmentInstance>& piece,
                                                 std::function<void()> onTakenOut, std::function<void()> onCancel) {
    Game::Push<JewelAllUnmountConfirmPopupState>({piece, std::move(onTakenOut), std::move(onCancel)});
}

void JewelAllUnmountConfirmPopupState::Start() {
    const JewelRemoval removal = JewelRemoval::OfAll(given.piece);
    for (size_t place = 0; place < EquipmentSys::MAX_SOCKET_COUNT; ++place) {
        const std::string path = Format("Popup/Anchor/{0}", place);
        SetActive(path, place < removal.jewels.size());
        if (place < removal.jewels.size()) Get<ItemIcon>(path + "/Icon").SetItem(removal.jewels[place]);
    }
    SetTextById("Popup/Text_Warning", "JewelAllUnmountConfirmPopupState_ConfirmText", removal.Price());
    BindClick("Popup/BT01_Yes", [this] { StartRoutine(TakeOut()); });
    BindClick("Popup/BT01_No", &JewelAllUnmountConfirmPopupState::OnPressBackKey);
}

Routine JewelAllUnmountConfirmPopupState::TakeOut() {
    const JewelRemoval removal = JewelRemoval::OfAll(given.piece);
    if (!removal.IsPossible()) co_return;
    const auto request = removal.Send();
    co_await request->Finished();
    if (request->isSucces) CloseAndRun(given.onTakenOut);
}

}  // namespace gh
