#include "features/exploration/screens/ExploreRewards.h"

#include <algorithm>
#include <array>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/screens/EtcInfoPopupState.h"
#include "features/items/screens/ThingDetails.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

template <class Ticket>
std::shared_ptr<QFElementSO> TicketOf(int32_t rscId) {
    const auto ticket = std::make_shared<Ticket>();
    ticket->rsc_id = rscId;
    return ticket;
}

template <class Thing>
std::shared_ptr<QFElementSO> Shared(const std::shared_ptr<Thing>& thing) {
    return thing;
}

struct ThingRow {
    QFGoodsType::Type type, ticket;
    std::shared_ptr<QFElementSO> (*promise)(int32_t rscId);
    std::shared_ptr<QFElementSO> (*find)(int64_t id);
};

constexpr ThingRow kThings[] = {
    {UNIT_APPOINT, UNIT_TICKET, TicketOf<QFUnitTicketInstance>,
     [](int64_t id) { return Shared(UnitManager::GetUnit(id, kAnyOwner)); }},
    {EQUIPMENT_APPOINT, EQUIPMENT_TICKET, TicketOf<QFEquipmentTicketInstance>,
     [](int64_t id) { return Shared(EquipmentManager::GetEquipment(id, kAnyOwner)); }},
    {JEWEL_APPOINT, JEWEL_TICKET, TicketOf<QFJewelTicketInstance>,
     [](int64_t id) { return Shared(JewelManager::GetJewel(id, kAnyOwner)); }},
};

const ThingRow* ThingOf(const ExploreRewardItem& reward) {
    const ThingRow* row = std::ranges::find(kThings, reward.RewardType(), &ThingRow::type);
    return row == std::end(kThings) ? nullptr : row;
}

}  // namespace

void PromisedReward::Show(const ExploreRewardItem* reward) {
    const ThingRow* thing = ThingOf(*reward);
    Get<GoodsLine>("").Show(thing ? thing->ticket : reward->RewardType(), reward->reward_amount, reward->reward_rsc_id);
    BindTap("Touch", [thing, rscId = reward->reward_rsc_id] {
        if (thing)
            EtcInfoPopupState::OpenPopup_NonTicketStat(thing->promise(rscId), PopupState::PopupPosition::CENTER, {},
                                                       {});
    });
}

void BroughtReward::Show(const ExploreRewardItem& reward) {
    constexpr int32_t kShinesFromStars = 4;
    const ThingRow* thing = ThingOf(reward);
    thing_ = thing ? thing->find(reward.reward_id) : nullptr;
    const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(thing_);
    SetActive("Hero", hero != nullptr);
    SetActive("Higher_Item_Reward", hero && hero->quality_now >= kShinesFromStars);
    SetActive("Item", thing_ && !hero);
    SetActive("Icon", !thing);
    SetActive("Amount", !thing);
    if (hero)
        Get<UnitIcon>("Hero").SetUnit(hero);
    else if (thing_)
        Get<ItemIcon>("Item").SetItem(thing_);
    else if (!thing)
        Get<GoodsLine>("").Show(reward.RewardType(), reward.reward_amount, reward.reward_rsc_id);
    BindTap("Touch", &BroughtReward::OnTap);
}

void BroughtReward::Clear() {
    thing_ = nullptr;
}

void BroughtReward::OnTap() {
    OpenThingDetails(thing_, [self = Ref(this)] {
        if (!self) return;
        self->thing_ = nullptr;
        self->Get<ItemIcon>("Item").SetBlind(true);
    });
}

}  // namespace gh
