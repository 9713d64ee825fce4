#include "features/equipment/screens/EquipmentDestroyPopupState.h"

#include <utility>
#include <vector>

#include "app/Game.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {
namespace destroy {

const PopupClass<EquipmentDestroyPopupState> registered("Popup_EquipmentDestroy");

struct Words {
    std::string_view title, warning;
};
constexpr Words kWords[] = {
    {"Common_DoingChange", "UnitDestroyPopupState_WarningExp_Equipment_Change"},
    {"Common_DoingChange", "UnitDestroyPopupState_WarningExp_Jewel_Change"},
    {"Common_DoingSell", "EquipmentTreatPopupState_AlertSellEquipmentContainsJewel"},
    {"Common_DoingChange", "RuneDestroyPopupState_Warning_Rune_Change"},
};

std::vector<ItemIcon::Item> LostWith(const ItemIcon::Item& item) {
    std::vector<ItemIcon::Item> lost{item};
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(item.get())) {
        for (const Socket& socket : piece->jewel_socket) {
            if (socket.jewel) lost.push_back(socket.jewel);
        }
    }
    return lost;
}

}  // namespace destroy
}  // namespace

void EquipmentDestroyPopupState::OpenPopup(const std::shared_ptr<QFElementSO>& item, DestroyType type,
                                           std::function<void()> onYes) {
    Game::Push<EquipmentDestroyPopupState>({item, type, std::move(onYes)});
}

bool EquipmentDestroyPopupState::CheckCondition(const QFElementSO* item) {
    const auto* piece = dynamic_cast<const QFEquipmentInstance*>(item);
    return piece && piece->isMountedJewel();
}

void EquipmentDestroyPopupState::Start() {
    const destroy::Words& words = destroy::kWords[static_cast<int>(given.type)];
    SetTextById("Popup/Text_Title", words.title);
    SetTextById("Popup/Text_Warning", words.warning);
    const auto lost = destroy::LostWith(given.item);
    for (size_t place = 0; place <= EquipmentSys::MAX_SOCKET_COUNT; ++place) {
        const std::string path = Format("Popup/Anchor/{0}", place);
        SetActive(path, place < lost.size());
        if (place < lost.size()) Get<ItemIcon>(path + "/Icon").SetItem(lost[place]);
    }
    BindClick("Popup/BT01_Yes", [this] { CloseAndRun(given.onYes); });
}

}  // namespace gh
