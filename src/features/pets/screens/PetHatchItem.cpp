#include "features/pets/screens/PetHatchItem.h"

#include <utility>

#include "app/Game.h"
#include "data/schema/TicketRows.h"
#include "engine/animation/Animation.h"
#include "engine/words/Says.h"
#include "features/events/EventInstance.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/HatchingRequests.h"
#include "features/pets/screens/PetEggHatchForcedPopupState.h"
#include "features/pets/screens/PetHatchSlotAddPopupState.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFPetHatch::HATCH_STATE;

// In the order of the states, with what a tap does for those who don't see the picture.
constexpr struct {
    std::string_view object, tap;
} kStates[] = {{"00_Lock", "One more slot"}, {"01_Empty", ""}, {"02_Hatching", "Finish now"}, {"03_Finish", "Open"}};

}  // namespace

const QFPetHatch* PetHatchItem::Slot() const {
    return Game::petManager().MyHatchDB.GetHatchByIndex(m_hatchIndex);
}

void PetHatchItem::Show(int32_t index) {
    if (std::exchange(m_hatchIndex, index) != index) m_currentHatchState.reset();
    SetUI();
}

void PetHatchItem::SetUI() {
    ShowEventFlag();
    const QFPetHatch* slot = Slot();
    if (!slot) return;
    const auto before = std::exchange(m_currentHatchState, slot->hatch_state);
    for (size_t state = 0; state < std::size(kStates); ++state) {
        const bool isShown = state == static_cast<size_t>(slot->hatch_state);
        SetActive(kStates[state].object, isShown);
        if (isShown) Says::On(Get("FrameButton/FrameButton_normal"), std::string(kStates[state].tap));
    }
    SetActive("FrameButton", slot->hatch_state != STATE_EMPTY);
    if (slot->hatch_state == STATE_FINISHED) ShowEgg("03_Finish", *slot);
    if (slot->hatch_state != STATE_HATCHING) return;

    ShowEgg("02_Hatching", *slot);
    SetText("02_Hatching/02_Time/Time/01_Text_Time", slot->RemainTimeText());
    const bool isPlacedNow = before == STATE_EMPTY;
    SetActive("02_Hatching/particle_once", isPlacedNow);
    if (!isPlacedNow) return;
    auto& clips = Get<Animation>("02_Hatching");
    clips.Play("02_Hatching");
    clips.PlayQueued("03_Loop");
}

void PetHatchItem::ShowEgg(std::string_view state, const QFPetHatch& slot) const {
    const ObjectPart part(Get(state));
    const auto egg = std::make_shared<QFPetTicketInstance>();
    egg->rsc_id = slot.pet_ticket_rsc_id;
    part.SetText("00_Text_Name", RowOf(*egg).field_name);
    auto& icon = part.Get<ItemIcon>("01_EggIcon");
    icon.SetItem(egg);
    icon.SetSize(163, 163);
}

void PetHatchItem::ShowEventFlag() const {
    SetActive("Flag_EVENT", EventInstance::IsEventTime(EventInstance::EventType::GACHA_PET));
}

void PetHatchItem::UpdateItem() {
    ShowEventFlag();
    const QFPetHatch* slot = Slot();
    if (!slot || m_currentHatchState != STATE_HATCHING) return;
    slot->hatch_state == STATE_HATCHING ? SetText("02_Hatching/02_Time/Time/01_Text_Time", slot->RemainTimeText())
                                        : SetUI();
}

void PetHatchItem::OnHatch() const {
    if (!Slot()) return;
    QFSound::PlaySE(kClick);
    if (m_currentHatchState == STATE_FINISHED) QFNetwork::RequestPacket<QFReqPetHatchingComplete>(m_hatchIndex);
    if (m_currentHatchState == STATE_HATCHING) PetEggHatchForcedPopupState::OnOpen(m_hatchIndex);
    if (m_currentHatchState != STATE_LOCK) return;
    // Whichever is tapped, the first locked one is for sale.
    if (Game::petManager().MyHatchDB.GetLockHatchIndex() < 1)
        return GameUI::ToastPopupMessegeWithTextID("PetHatchItem_NotLockHatch");
    PetHatchSlotAddPopupState::OnOpen();
}

}  // namespace gh
