#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "app/Game.h"
#include "engine/text/JSONObject.h"
#include "features/jewels/screens/JewelManagePage.h"
#include "features/jewels/screens/JewelManagePopupState.h"

namespace gh {

class QFEquipmentInstance;
class QFJewelInstance;

// The steps that the requests about jewels share.
namespace JewelReplies {

// --- Mounting and unmounting

// The two lists run in parallel. Sockets count from 1.
void WriteSockets(JSONObject& json, int64_t equipmentId, const std::vector<int32_t>& sockets,
                  const std::vector<int64_t>& jewelIds);

// The piece and the jewels that a reply names, as far as the client knows them.
struct Socketing {
    struct Place {
        int32_t socket;
        std::shared_ptr<QFJewelInstance> jewel;
    };

    std::shared_ptr<QFEquipmentInstance> piece;
    std::vector<Place> places;

    explicit Socketing(JSONRef reply);
    QFJewelInstance* FirstJewel() const;
    void UpdateWearerLog() const;
};

// --- Power-up, combination and alchemy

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
