/*
 * Lets a developer pick a kind of ticket, then a ticket of that kind and a number, and asks the
 * server to send them. Start fills the list of kinds and picks UNIT. SelectType rebuilds the list
 * of tickets from the game's tables, while a tap on a ticket only stores and marks it. The kind is
 * kept nowhere but in the selection of the first list and the ticket in m_ticetRscId; OnMake joins
 * both with the stepper's count.
 */
#include "cheat/screens/CheatTicketPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "cheat/CheatStepper.h"
#include "cheat/requests/CheatRequests.h"
#include "data/schema/CardRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TicketRows.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const PopupClass<CheatTicketPopupState> registered("Cheat/Popup_CheatTicket");

using TicketType = CheatTicketPopupState::TICKET_TYPE;
using Ids = std::vector<int32_t>;

// The table is a template argument, so each instance is a plain function that fits
// TicketKind::list. Rows are read when it is called, not when kTicketKinds is built at compile
// time.
template <auto table>
Ids IdsOf() {
    Ids ids;
    const auto& rows = *(Game::RSC().*table);
    const auto collect = [&](const auto& dic) {
        for (const auto& [id, row] : dic) ids.push_back(id);
    };
    // Some tables keep their rows in dic and others, such as card_instant, in tDic. The choice
    // falls at compile time, because the other branch would name a member the table lacks.
    if constexpr (requires { rows.dic; })
        collect(rows.dic);
    else
        collect(rows.tDic);
    return ids;
}

struct TicketKind {
    TicketType type;
    std::string_view name;
    QFGoodsType::Type goods;
    Ids (*list)();
};

constexpr TicketKind kTicketKinds[] = {
    {TicketType::UNIT, "UNIT", QFGoodsType::Type::UNIT_TICKET, IdsOf<&GhRSC::ticket_unit>},
    {TicketType::EQUIPMENT, "EQUIPMENT", QFGoodsType::Type::EQUIPMENT_TICKET, IdsOf<&GhRSC::ticket_equipment>},
    {TicketType::JEWEL, "JEWEL", QFGoodsType::Type::JEWEL_TICKET, IdsOf<&GhRSC::ticket_jewel>},
    {TicketType::RUNE, "RUNE", QFGoodsType::Type::RUNE_TICKET, IdsOf<&GhRSC::ticket_rune>},
    {TicketType::CARD, "CARD", QFGoodsType::Type::CARD_INSTANT, IdsOf<&GhRSC::card_instant>},
};

// The result of find is dereferenced unchecked, so each TICKET_TYPE needs its row in kTicketKinds.
const TicketKind& KindOf(TicketType type) {
    return *std::ranges::find(kTicketKinds, type, &TicketKind::type);
}

struct Ticket {
    QFGoodsType::Type goods{};
    int32_t rscId = 0;

    // Goods and id both count, so equal ids of two kinds are still different tickets.
    bool operator==(const Ticket&) const = default;
};

struct CheatTicketTypeItem : ScreenComponent<> {
    void Show(TicketType type) { SetText("Reward/ItemObj/Make/Name", KindOf(type).name); }
};

struct CheatTicketRscItem : ScreenComponent<> {
    void Show(const Ticket& ticket) {
        GoodsPicture::On(Get("Reward/ItemObj")).Show(ticket.goods, ticket.rscId);
        SetText("Reward/ItemObj/Name", QFGoodsTypeInstance::GetGoodsName(ticket.goods, ticket.rscId));
        SetText("Reward/ItemObj/RSC", std::to_string(ticket.rscId));
    }
};

constexpr std::string_view kTypes = "Popup/TicketType/Canvas/Background/Mask/ScrollList",
                           kTickets = "Popup/Ticket/Canvas/Background/Mask/ScrollList";

}  // namespace

CheatStepper& CheatTicketPopupState::Count() const {
    return Get("Popup/MakeInfo/Count").GetOrAddComponent<CheatStepper>();
}

QFGoodsType::Type CheatTicketPopupState::GetGoodsType() const {
    const auto type = Records<CheatTicketTypeItem>(kTypes).Selected();
    return type ? KindOf(*type).goods : QFGoodsType::Type::NONE;
}

void CheatTicketPopupState::Start() {
    auto& types = Records<CheatTicketTypeItem>(kTypes);
    types.OnTap("Reward/ItemObj/Make", [this](TicketType type) {
        // Cleared before SelectType, which would otherwise look for the old id in the new list.
        // Start calls SelectType without clearing, which is how a choice outlives the closing of
        // the popup.
        m_ticetRscId = 0;
        SelectType(type);
    });
    Records<CheatTicketRscItem>(kTickets).OnTap("Reward/ItemObj/Make", [this](const Ticket& ticket) {
        m_ticetRscId = ticket.rscId;
        Records<CheatTicketRscItem>(kTickets).Select(ticket);
    });
    Count().Init(0);
    BindClick("Popup/MakeInfo/Init", [this] { Count().Set(0); });
    BindClick("Popup/MakeInfo/Make", &CheatTicketPopupState::OnMake);

    std::vector<TicketType> all;
    for (const TicketKind& kind : kTicketKinds) all.push_back(kind.type);
    types.Show(std::move(all));
    SelectType(TicketType::UNIT);
}

void CheatTicketPopupState::SelectType(TICKET_TYPE type) {
    Records<CheatTicketTypeItem>(kTypes).Select(type);
    std::vector<Ticket> tickets;
    for (const int32_t id : KindOf(type).list()) tickets.push_back({KindOf(type).goods, id});
    const Ticket chosen{KindOf(type).goods, m_ticetRscId};
    if (std::ranges::count(tickets, chosen) == 0) m_ticetRscId = 0;  // It was of another kind.
    auto& list = Records<CheatTicketRscItem>(kTickets);
    list.Show(tickets);
    list.Select(chosen);
    // An empty table has no front to scroll to.
    if (!tickets.empty()) list.ScrollTo(tickets.front());
}

void CheatTicketPopupState::OnMake() const {
    // Zero means "none" for both values. The count is back at 0 after each Start, so it has to be
    // set at every opening, even when the ticket is remembered.
    if (m_ticetRscId == 0 || Count().Value() == 0) return GameUI::ToastPopupMessege("Choose a ticket and how many.");
    QFNetwork::RequestPacket<QFReqCheatSendMessage>(static_cast<int32_t>(GetGoodsType()), m_ticetRscId,
                                                    Count().Value());
}

}  // namespace gh
