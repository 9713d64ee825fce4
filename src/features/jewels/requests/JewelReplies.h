#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "app/Game.h"
#include "engine/text/JSONObject.h"
#include "features/jewels/screens/JewelManagePage.h"
#include "features/jewels/screens/JewelManagePopupState.h"

namespace gh {

class QFJewelInstance;

// The steps that power-up, combination and alchemy share.
namespace JewelReplies {

JSONObject BaseAndMaterials(int64_t baseId, const std::vector<int64_t>& materialIds);
// Removes the materials that the result lists. Answers its base jewel, or none.
std::shared_ptr<QFJewelInstance> UseUpMaterials(JSONRef result);

// The page that waits for the reply; none while its popup is closed.
template <class Page>
Page* WaitingPage(JewelManagePopupState::JEWEL_MANAGE_STATE state) {
    return dynamic_cast<Page*>(Game::Popup<JewelManagePopupState>().GetJewelManagePage(state));
}

}  // namespace JewelReplies

}  // namespace gh
