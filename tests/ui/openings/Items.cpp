#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/items/SlotExpandType.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const SampleOpening inventoryFull(Game::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP, [] {
    GameUI::OpenInventoryFullMessagePopupWithTextID(SlotExpandType::UnitSlot, "Common_Notice",
                                                    "SlotExpandPopupState_AskAddSlot", "Common_No", "Common_Yes", {});
});

}  // namespace
}  // namespace gh
