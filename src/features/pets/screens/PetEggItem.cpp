#include "features/pets/screens/PetEggItem.h"

#include "features/items/ItemIcon.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/pets/screens/PetEggInfoPopupState.h"
#include "features/summons/SummonLimit.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

void PetEggItem::Show(const std::shared_ptr<QFPetTicketInstance>& ticket) {
    m_petTicketRscId = ticket->rsc_id;
    auto& icon = Get<ItemIcon>("01_Egg/EggIcon");
    icon.SetItem(ticket);
    icon.SetSize(100, 100);
    constexpr auto kForm = QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT;
    const int32_t owned = QFTicketManager::GetPetTicketbyCount(m_petTicketRscId);
    SetText("01_Egg/Text_Num", QFGoodsTypeInstance::GetGoodsAmountDisplay(kForm, owned));
    SetText("02_Info/Text_Name", RowOf(*ticket).field_name);
    SetText("02_Info/Text", RowOf(*ticket).detail);
    SummonLimit::Show(*this, "02_Info/Text_Limit_vorad", SummonLimit::Action::SUMMON_TICKET_PET, m_petTicketRscId);
}

void PetEggItem::OnEgg() const {
    PetEggInfoPopupState::OnOpen(m_petTicketRscId);
}

}  // namespace gh
