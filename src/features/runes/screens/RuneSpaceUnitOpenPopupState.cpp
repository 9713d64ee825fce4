#include "features/runes/screens/RuneSpaceUnitOpenPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

const PopupClass<RuneSpaceUnitOpenPopupState> registered("Popup_RuneSpace_confirm");

constexpr size_t kMost = 20;  // Two rows of ten.

}  // namespace

void RuneSpaceUnitOpenPopupState::OnOpen(std::vector<std::shared_ptr<QFUnitInstance>> heroes,
                                         std::function<void()> confirm) {
    Game::Push<RuneSpaceUnitOpenPopupState>({std::move(heroes), std::move(confirm)});
}

void RuneSpaceUnitOpenPopupState::Start() {
    for (size_t place = 0; place < kMost; ++place) {
        const std::string slot = Format("Popup/UnitIcon/{0}", place);
        const bool isFilled = place < given.m_unitList.size();
        SetActive(slot, isFilled);
        if (!isFilled) continue;
        auto& icon = Get<UnitIcon>(slot + "/Icon");
        icon.SetUnit(given.m_unitList[place]);
        icon.MarkUsing(given.m_unitList[place]->IsPartyMember());
    }
    BindClick("Popup/BT01_Yes", [this] { CloseAndRun(given.m_confirm); });
}

}  // namespace gh
