/*
 * Builds the requests about hatching slots and applies their replies. Those that act on a slot
 * send its number under one common key; their replies update that slot in MyHatchDB and the
 * player's goods, and then the egg page is redrawn from the new state.
 */
#include "features/pets/requests/HatchingRequests.h"

#include "app/Game.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetHatchingState.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "net/replies/GoodsState.h"

namespace gh {
namespace {

void AddSlot(JSONObject& json, int32_t slot) {
    json.AddField("hatching_index", slot);
}

void ReadSlot(JSONRef json, std::string_view key) {
    // The slot lies under its own key, while the goods are read from the whole reply.
    Game::petManager().MyHatchDB.SetJsonToHatch(json[key]);
    CommonPacket::ReadGoodsState(json);
}

void ShowSlots() {
    Game::Popup<PetManagePopupState>().UpdateUI(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH);
}

}  // namespace

void QFReqPetHatchingState::ReqPetHatchState(JSONRef json, QFNetResult&) {
    Game::petManager().MyHatchDB.SetJsonToData(json, "pet_hatching_list");
}

void QFReqPetHatchingSlotBuy::MakePacket(JSONObject& json, int32_t slot) {
    AddSlot(json, slot);
}

void QFReqPetHatchingSlotBuy::ReceivePacket(JSONRef json, QFNetResult&) {
    // A reply without a slot changes nothing: the goods aren't read either, and the page isn't
    // redrawn.
    if (json["pet_hatching"].IsNull()) return;
    ReadSlot(json, "pet_hatching");
    ShowSlots();
}

void QFReqPetHatchingComplete::MakePacket(JSONObject& json, int32_t slot) {
    AddSlot(json, slot);
}

// The display compares the pet with the stored one, and stores it.
void QFReqPetHatchingComplete::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlot(json, "pet_hatching_state");
    PetGetPopupState::OnOpen(PetGetPopupState::PET_GET_STATE::EGG, json);
    // Comes after ReadSlot(), so the page shows the slot as it is after hatching.
    ShowSlots();
}

void QFReqPetHatchingForcedFinish::MakePacket(JSONObject& json, int32_t slot, QFGoodsType::Type paid) {
    AddSlot(json, slot);
    // The kind of goods that pays is sent as its enum number, so those numbers must agree with the
    // server's.
    json.AddField("forced_complete", static_cast<int32_t>(paid));
}

void QFReqPetHatchingForcedFinish::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlot(json, "pet_hatching_state");
    // Has to follow ReadSlot(): the menu mark asks MyHatchDB for finished eggs and would otherwise
    // be drawn from the old state.
    Game::petManager().SetMarkPet();
    ShowSlots();
}

}  // namespace gh
