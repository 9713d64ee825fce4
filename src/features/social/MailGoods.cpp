/*
 * Turns the goods taken from the mailbox into one toast, chat notices and pet popups. Tell walks
 * the entries, picks a row of kReceipts by goods type, settles the amount that row asks for and
 * lets TextOf build the text. The first text becomes the toast, and later ones are only counted. A
 * type without a row uses a general receipt, so new goods need a row only when their wording, name
 * or amount differs.
 */
#include "features/social/MailGoods.h"

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/QFCardInstantInstance.h"
#include "features/chat/QFChatUI.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/QFEquipmentPowerupTicketInstance.h"
#include "features/equipment/QFEquipmentTranscendStoneInstance.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/runes/QFRuneInstance.h"
#include "features/social/PostMessage.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using Entry = QFGoodsTypeInstance;
using enum QFGoodsType::Type;

// --- The names of goods. Without one nothing is told.

template <class Thing, auto name>
std::string NameOf(const Entry& entry) {
    // The cast gives null for a missing element as well as for one of another class. Both lead to
    // an empty name, which TextOf replaces with the name key or, without a key, with no text.
    const auto* thing = dynamic_cast<const Thing*>(entry.GoodsElement.get());
    return thing ? std::string(std::invoke(name, *thing)) : "";
}

// Serves the classes whose name is read from their data row instead of from a method of their own.
constexpr auto kNameInRow = [](const auto& thing) { return RowOf(thing).field_name; };

template <class Thing>
constexpr auto kRowNameOf = NameOf<Thing, kNameInRow>;

std::string TicketName(const Entry& entry) {
    // The name is looked up by the rsc_id of the element, not by the entry's GoodsRSCID. Without
    // an element the empty result makes TextOf use the key of the row.
    return entry.GoodsElement ? QFGoodsTypeInstance::GetGoodsName(entry.GoodsType, entry.GoodsElement->rsc_id) : "";
}

std::string KindName(const Entry& entry) {
    return QFGoodsTypeInstance::GetGoodsName(entry.GoodsType, entry.GoodsRSCID);
}

std::string FragmentName(const Entry& entry) {
    return LocalizedText::Get(Format("QFReqMessageReceive_UnitTicketFragment_{0}", entry.GoodsRSCID));
}

// --- What the toast tells, by type of goods

enum class Amount { Sum, OfLetter, OfEntry };

// One row of the table below. The amount is the sum over all entries of the type, the quantity of
// the letter, or that of the single entry. Only OfEntry rows are told entry by entry; the other
// two are told once per type.
struct Receipt {
    QFGoodsType::Type type;
    std::string_view text;  // With the name, if there is one, and the amount.
    std::string_view nameKey = {};
    Amount amount = Amount::Sum;
    std::string (*name)(const Entry& entry) = nullptr;  // Before the key.
};

constexpr std::string_view kMessage = "QFReqMessageReceive_AcquireMessage",
                           kTicket = "QFReqMessageReceive_AcquireTicket", kHero = "QFReqMessageReceive_AcquireHero",
                           kItem = "QFReqMessageReceive_AcquireItem";

// clang-format off
constexpr Receipt kReceipts[] = {
    {GOLD,               "QFReqMessageReceive_AcquireGold"},
    {COSTUME_POINT,      kMessage, "Common_CostumeTicket"},
    {AUTO_PLAY,          kMessage, "Common_Autoplay"},
    {GACHA_EVENT_LEGEND, kMessage, "Common_EventLegendGachaTicket"},
    {GACHA_EVENT_PET,    kMessage, "Common_EventPetGachaTicket"},
    {CARD_CORE,          kMessage, "Common_CardCore"},

    {RUNE_TICKET,          kTicket, "Common_SummonTicketRune",         Amount::OfLetter, TicketName},
    {UNIT_TICKET,          kTicket, "Common_SummonTicketUnit",         Amount::OfLetter, TicketName},
    {EQUIPMENT_TICKET,     kTicket, "Common_SummonTicketEquipment",    Amount::OfLetter, TicketName},
    {JEWEL_TICKET,         kTicket, "Common_SummonTicketJewel",        Amount::OfLetter, TicketName},
    {ADVANCES_SOUL_TICKET, kTicket, "Common_SummonTicketAdvancesSoul", Amount::OfLetter, TicketName},
    {PET_TICKET, "QFReqMessageReceive_AcquirePetTicket", "Common_SummonTicketPet", Amount::OfLetter, TicketName},

    {UNIT_FRAGMENT,        kMessage, "QFReqMessageReceive_UnitFragment", Amount::OfEntry, KindName},
    {UNIT_TICKET_FRAGMENT, "QFReqMessageReceive_AcquireTicketFragment", {}, Amount::OfEntry, FragmentName},
    {POWERUP_STONE_BREAKOUT, kMessage, {}, Amount::OfEntry,
        NameOf<QFEquipmentTranscendStoneInstance, &QFEquipmentTranscendStoneInstance::GetName>},
    {EQUIPMENT_POWERUP_TICKET, kMessage, {}, Amount::OfEntry,
        NameOf<QFEquipmentPowerupTicketInstance, &QFEquipmentPowerupTicketInstance::GetName>},
    {ADVANCES_SOUL,     kMessage, {}, Amount::Sum,     kRowNameOf<QFAdvancesSoulInstance>},
    {ADVANCES_SOUL_BOX, kMessage, {}, Amount::OfEntry, kRowNameOf<QFAdvancesSoulBoxInstance>},
    {CARD_INSTANT,      kMessage, {}, Amount::OfEntry, NameOf<QFCardInstantInstance, &QFCardInstantInstance::GetName>},

    {UNIT_APPOINT,            kHero, {}, Amount::OfEntry, kRowNameOf<QFUnitInstance>},
    {UNIT_APPOINT_FIXED,      kHero, {}, Amount::OfEntry, kRowNameOf<QFUnitInstance>},
    {EQUIPMENT_APPOINT,       kItem, {}, Amount::OfEntry, NameOf<QFEquipmentInstance, &QFEquipmentInstance::GetName>},
    {EQUIPMENT_APPOINT_FIXED, kItem, {}, Amount::OfEntry, NameOf<QFEquipmentInstance, &QFEquipmentInstance::GetName>},
    {JEWEL_APPOINT,           kItem, {}, Amount::OfEntry, kRowNameOf<QFJewelInstance>},
    {JEWEL_APPOINT_FIXED,     kItem, {}, Amount::OfEntry, kRowNameOf<QFJewelInstance>},
    {RUNE_FIXED, "QFReqMessageReceive_AcquireRune", {}, Amount::OfEntry, kRowNameOf<QFRuneInstance>},
    {CARD_FIXED, "QFReqMessageReceive_AcquireCard", {}, Amount::OfEntry, NameOf<QFCardInstance, &QFCardInstance::Name>},
    {COSTUME_APPOINT, "QFReqMessageReceive_AcquireCostume", {}, Amount::OfEntry,
        NameOf<QFCostumeInstance, &QFCostumeInstance::CostumeName>},
};
// clang-format on

const Receipt& ReceiptOf(QFGoodsType::Type type) {
    // Static, because the function returns a reference to it. Its type plays no part in the
    // search; it names the goods by their kind and sums them.
    static constexpr Receipt kAnyOther{NONE, kMessage, {}, Amount::Sum, KindName};
    const Receipt* receipt = std::ranges::find(kReceipts, type, &Receipt::type);
    return receipt == std::end(kReceipts) ? kAnyOther : *receipt;
}

std::string TextOf(const Entry& entry, const Receipt& receipt, int32_t amount) {
    // A row with neither name nor key, such as the one for gold, has a text whose only argument is
    // the amount. The texts of the other rows take the name first and then the amount.
    if (!receipt.name && receipt.nameKey.empty()) return LocalizedText::Get(receipt.text, amount);
    std::string name = receipt.name ? receipt.name(entry) : "";
    // The key stands in when there is no name function or when that function found nothing.
    if (name.empty() && !receipt.nameKey.empty()) name = LocalizedText::Get(receipt.nameKey);
    return name.empty() ? "" : LocalizedText::Get(receipt.text, name, amount);
}

void AnnounceInChat(const Entry& entry) {
    // Goods other than equipment fail the cast and end here. For equipment the piece itself
    // decides whether the chat hears of it.
    const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(entry.GoodsElement);
    if (!piece || !piece->IsNotifyChat()) return;
    if (QFChatUI* chat = QFChatUI::Instance()) chat->SendNotify(piece, QFChatUI::GotType::Ticket);
}

}  // namespace

int32_t MailGoods::Sum(QFGoodsType::Type type) const {
    int32_t sum = 0;
    for (const Entry& entry : entries) {
        // Saturating, so that a very large total stops at the limit of int32_t instead of
        // overflowing.
        if (entry.GoodsType == type) sum = SaturatingAdd(sum, entry.GoodsQty);
    }
    return sum;
}

// An entry passes through pets, amount, text and chat in that order. An entry that is skipped for
// its type or for an empty text is neither announced in the chat nor counted in the toast.
void MailGoods::Tell(const PostMessage& letter) const {
    std::string line;
    int32_t others = 0;
    std::set<QFGoodsType::Type> told;
    std::map<int64_t, std::shared_ptr<QFPetInstance>> pets;  // All copies of one make it grow, and are shown at once.
    for (const Entry& entry : entries) {
        // Collected before any skip below, so a pet is shown even if its entry adds nothing to the
        // toast. With several copies of one id the last one is kept.
        if (const auto pet = std::dynamic_pointer_cast<QFPetInstance>(entry.GoodsElement)) pets[pet->id] = pet;

        const Receipt& receipt = ReceiptOf(entry.GoodsType);
        // The first entry of a summed type speaks for all: gold entries of 100, 200 and 50 give
        // one text with 350, and the second and third stop here. OfEntry rows do not touch the
        // set.
        if (receipt.amount != Amount::OfEntry && !told.insert(entry.GoodsType).second) continue;
        const int32_t amount = receipt.amount == Amount::Sum        ? Sum(entry.GoodsType)
                               : receipt.amount == Amount::OfLetter ? letter.qty
                                                                    : entry.GoodsQty;
        const std::string text = TextOf(entry, receipt, amount);
        if (text.empty()) continue;
        AnnounceInChat(entry);
        if (line.empty())
            line = text;
        else
            ++others;
    }
    // With three texts the toast holds the first one and says that 2 more came. With a single text
    // it stays as it is.
    if (others > 0) line = LocalizedText::Get("QFReqMessageReceive_AndMore", line, others);
    if (!line.empty()) GameUI::ToastPopupMessege(line);
    for (const auto& [id, pet] : pets) PetGetPopupState::OnOpen(PetGetPopupState::PET_GET_STATE::MAIL, pet);
}

}  // namespace gh
