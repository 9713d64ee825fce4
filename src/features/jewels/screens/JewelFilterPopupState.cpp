#include "features/jewels/screens/JewelFilterPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<JewelFilterPopupState> registered("Popup_EquipmentFilter");

constexpr ItemFilterEnum kAbsent[] = {ItemFilterEnum::HEALLING_OVER_TURN};

}  // namespace

JewelFilterPopupState::JewelFilterPopupState()
    : ItemFilterPopupState([]() -> const Kind& {
          static constexpr Kind kind{"JewelFilterPopupState_Title", "JewelFilterPopupState_Choose",
                                     "JewelFilterPopupState_DoesntExistMatchedJewel", kAbsent, 1};
          return kind;
      }()) {}

void JewelFilterPopupState::OpenPopup() {
    Game::PushSubGameState(kId);
}

std::vector<ItemFilterEnum>& JewelFilterPopupState::AppliedFilter() const {
    return JewelTabPanel::tFilterList;
}

GearTabPanel* JewelFilterPopupState::Tab() const {
    return ShownSubTab<JewelTabPanel>();
}

bool JewelFilterPopupState::HasMatch() const {
    const auto* jewels = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    return jewels && std::ranges::any_of(jewels->Values(), [this](const auto& jewel) {
               return !jewel->IsMounted() && JewelTabPanel::HaveFilterOptionListInJewel(tFilterList, jewel.get()) > 0;
           });
}

}  // namespace gh
