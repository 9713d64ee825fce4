/*
 * Fills the jewel places of a popup from the list it was opened with, and runs the caller's
 * callback once the yes button is clicked. Both OpenPopup overloads end in one push, which moves
 * the jewels and the callback into the new state, where Start reads them from `given`.
 */
#include "features/jewels/screens/MagicSocketPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/equipment/EquipmentSys.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"

namespace gh {
namespace {
namespace magicsocket {

const PopupClass<MagicSocketPopupState> registered("Popup_MagicSocket");

constexpr float kJewelSize = 100, kSocketSize = 140;

}  // namespace magicsocket
}  // namespace

void MagicSocketPopupState::OpenPopup(const std::shared_ptr<QFJewelInstance>& jewel, std::function<void()> onConfirm) {
    OpenPopup(std::vector{jewel}, std::move(onConfirm));
}

void MagicSocketPopupState::OpenPopup(std::vector<std::shared_ptr<QFJewelInstance>> jewels,
                                      std::function<void()> onConfirm) {
    Game::Push<MagicSocketPopupState>({std::move(jewels), std::move(onConfirm)});
}

void MagicSocketPopupState::Start() {
    // The layout counts places from 1 and the list from 0, so jewel 0 goes to JewelIcon_1. Places
    // past the end of the list are switched off and skipped before the list is indexed.
    for (size_t place = 0; place < EquipmentSys::MAX_SOCKET_COUNT; ++place) {
        const std::string path = Format("Popup867x378/JewelIcon_{0}", place + 1);
        SetActive(path, place < given.jewels.size());
        if (place >= given.jewels.size()) continue;
        const auto show = [&](std::string_view icon, const std::shared_ptr<QFJewelInstance>& jewel, float size) {
            auto& shown = Get<ItemIcon>(path + std::string(icon));
            shown.SetItem(jewel);
            shown.SetSize(size, size);
            // Compared by pointer, so the level mark is asked for the listed jewel itself and not
            // for another object of its shape.
            shown.MarkJewelLv(jewel == given.jewels[place]);
        };
        show("/empty", QFJewelInstance::OfShape(given.jewels[place]->Shape()), magicsocket::kSocketSize);
        show("/jewel", given.jewels[place], magicsocket::kJewelSize);
    }
    BindClick("Popup867x378/BT01_Yes", [this] { CloseAndRun(given.onConfirm); });
}

}  // namespace gh
