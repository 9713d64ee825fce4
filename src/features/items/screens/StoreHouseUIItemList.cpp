#include "features/items/screens/StoreHouseUIItemList.h"

#include <algorithm>
#include <array>
#include <optional>

#include "app/Game.h"
#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"
#include "features/growth/screens/AdvancesSoulExchangePopup.h"
#include "features/growth/screens/AdvancesSoulSelectPopup.h"
#include "features/growth/screens/AdvancesUnitSummonPopup.h"
#include "features/items/QFTicketManager.h"
#include "features/items/StoreHouseGoods.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/FragmentUIItemList.h"
#include "features/items/screens/StoreHouseUIItem.h"
#include "features/items/screens/SummonUnitListPopup.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "player/GoodsRows.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Category = StoreHouseUIItemList::Category;
using Panel = StoreHouseUIItemList::ITEM_LIST_TYPE;

const TemplateComponent<StoreHouseUIItemList> registered("StoreHouseUIItemList");

constexpr std::string_view kRows = "StoreHouseListPlacement/GoodsList/02GoodsList", kNotice = "Notice",
                           kKeeper = "BubblePlacement", kSummon = "Popup02_Summon",
                           kChoice = "Popup02_Summon/Popup_SelecUnit",
                           kFragments = "Popup03_FragmentInfo/02FragmentList",
                           kSoulExchange = "Popup05_Advence_Exchange", kAdvancedHero = "Popup06_Advence_Summon",
                           kSoulBoxes = "Popup07_SoulBox_Exchange";
constexpr int32_t kTicketOfChoice = 2;  // A ticket_unit_type.

// Its first row tells what the category is for.
struct CategoryNotice {
    Panel panel;
    std::string_view sign, rowKey, titleKey, textKey;
};

constexpr CategoryNotice kNotices[] = {
    {Panel::NOTICE_SUMMON, "Logo_01Summon", "StoreHouseUIItem_UseScroll", "Common_StoreHouse",
     "StoreHouseUIItemList_StoreHouseDetail"},
    {Panel::NOTICE_FRAGMENT, "Logo_02Fragment", "Common_FragmentList", "Common_FragmentList",
     "StoreHouseUIItemList_FragmentDetail"},
    {Panel::NOTICE_MAGIC_CUBE, "Logo_03MagicCube", "Common_MagicCube", "Common_MagicCube",
     "StoreHouseUIItemList_MagicCubeDetail"},
    {Panel::NOTICE_ADVANCES, "Logo_04Advance", "StoreHouseUIItem_AdvanceMaterialUse", "", ""},
};

const CategoryNotice& NoticeOf(Category category) {
    return kNotices[static_cast<size_t>(category)];
}

struct PanelObject {
    std::string_view path;
    std::array<Panel, 2> shownFor;
};

constexpr PanelObject kPanels[] = {
    {kKeeper, {Panel::NONE, Panel::MAGIC_CUBE}},
    {"Popup01_Info", {Panel::NOTICE_SUMMON, Panel::NOTICE_MAGIC_CUBE}},
    {kSummon, {Panel::SCROLL, Panel::SCROLL}},
    {"Popup03_FragmentInfo", {Panel::NOTICE_FRAGMENT, Panel::NOTICE_FRAGMENT}},
    {kSoulExchange, {Panel::NOTICE_ADVANCES, Panel::NOTICE_ADVANCES}},
    {kAdvancedHero, {Panel::ADVANCES, Panel::ADVANCES}},
    {kSoulBoxes, {Panel::ADVANCES_SOUL_SELECT, Panel::ADVANCES_SOUL_SELECT}},
};

// What can be used now comes before what cannot. None for what the category does not list.
std::optional<int> RankOfScroll(const StoreHouseItem& item) {
    const int32_t owned = StoreHouseGoods::Owned(item);
    if (item.TYPE == ADVANCES_FARMING) return 0;
    if (item.TYPE == UNIT_TICKET_FRAGMENT) return owned >= item.QUANTITY ? 1 : 4;
    if (item.TYPE == UNIT_FRAGMENT || !StoreHouseGoods::Find(item.TYPE)) return std::nullopt;
    if (owned > 0) return 2;
    const bool canChoose = item.TYPE == UNIT_TICKET && QFTicketManager::GetUnitTicketInfo(item.RSC_ID);
    return canChoose ? std::optional(3) : std::nullopt;
}

std::optional<int> RankIn(Category category, const StoreHouseItem& item) {
    const auto onlyIf = [](bool isListed) { return isListed ? std::optional(0) : std::nullopt; };
    switch (category) {
        case Category::Scroll: return RankOfScroll(item);
        case Category::Fragment: return onlyIf(item.TYPE == UNIT_FRAGMENT && StoreHouseGoods::Owned(item) > 0);
        case Category::MagicCube: return onlyIf(item.Equip_Create_Legendary != nullptr);
        case Category::Advance: return onlyIf(item.Advances_Condition_RscId > 0);
    }
    return std::nullopt;
}

void OfferFarmingPoints(int32_t shopId) {
    const auto& offers = Game::RSC().shop->list;
    const auto offer = std::ranges::find(offers, shopId, &Shop::id);
    AdvancesFarmingPointSalePopupState::OnOpen(offer == offers.end() ? nullptr : &*offer);
}

std::vector<StoreHouseItem> ItemsIn(Category category) {
    std::vector<StoreHouseItem> items;
    std::ranges::copy_if(Game::storeHouseInfoList().itemList, std::back_inserter(items),
                         [category](const StoreHouseItem& item) { return RankIn(category, item).has_value(); });
    std::ranges::stable_sort(items, {}, [category](const StoreHouseItem& item) { return *RankIn(category, item); });
    return items;
}

// Why the item would bring nothing now, as a text key.
std::string_view WhyNoSummon(const StoreHouseItem& item) {
    if (StoreHouseGoods::RepeatCount(item) > 0) return "";
    if (SummonLimit::IsReached(StoreHouseGoods::Find(item.TYPE)->limit, StoreHouseGoods::LimitedId(item)))
        return "Common_SummonLimited_ForVorad";
    return item.TYPE == UNIT_TICKET_FRAGMENT ? "StoreHouseUIItemList_FragmentLimit" : "SummonUnitListPopup_NeedTicket";
}

}  // namespace

// --- The list

StoreHouseUIItemList::List& StoreHouseUIItemList::Rows() const {
    return Records<StoreHouseUIItem>(kRows);
}

const StoreHouseItem* StoreHouseUIItemList::Selected() const {
    const auto& selected = Rows().Selected();
    return selected ? &*selected : nullptr;
}

void StoreHouseUIItemList::Open() {
    Rows().OnTap("", [this](const StoreHouseItem& item) { OnSelectStoreHouse(item); });
    BindClick(kNotice, &StoreHouseUIItemList::OnNotice);
    for (const std::string_view button : {"Popup01_Info/03Button_Ok", "Popup03_FragmentInfo/03Button_Cancel"})
        BindClick(button, [this] { Popup_Show(Panel::NONE); });
    BindClick("Popup02_Summon/04Button_Cancel", &StoreHouseUIItemList::OnCancel);
    BindTap("Popup02_Summon/03Button_Buy", [this] { OnSummon(/*isRepeated=*/false); });
    BindTap("Popup02_Summon/06Button_Summon", [this] { OnSummon(/*isRepeated=*/true); });
    Refresh();
}

void StoreHouseUIItemList::Refresh(Category category) {
    tCategory = category;
    ShowNotice();
    Popup_Show(Panel::NONE);
    Rows().Show(ItemsIn(category));
}

bool StoreHouseUIItemList::IsSummmonScroll() const {
    return std::ranges::any_of(Game::storeHouseInfoList().itemList, [](const StoreHouseItem& item) {
        const bool isScroll = item.TYPE == UNIT_TICKET || item.TYPE == UNIT_TICKET_FRAGMENT;
        return isScroll && StoreHouseGoods::Owned(item) >= std::max(item.QUANTITY, 1);
    });
}

bool StoreHouseUIItemList::IsEmpty() const {
    return Rows().All().empty();
}

// --- The first row, and the panel that it opens

void StoreHouseUIItemList::ShowNotice() const {
    const CategoryNotice& notice = NoticeOf(tCategory);
    for (const CategoryNotice& other : kNotices) {
        const bool isShown = &other == &notice;
        SetActive(std::string(kNotice) + "/" + std::string(other.sign), isShown);
        SetActive("Popup01_Info/01Icon/" + std::string(other.sign), isShown);
    }
    SetTextById("Notice/Text_Title", notice.rowKey);
    if (notice.titleKey.empty()) return;
    SetTextById("Popup01_Info/00Title_Name", notice.titleKey);
    SetTextById("Popup01_Info/02Text/02Info", notice.textKey);
}

void StoreHouseUIItemList::OnNotice() {
    const Panel panel = NoticeOf(tCategory).panel;
    Popup_Show(shown_ == panel ? Panel::NONE : panel);
    Rows().Select(std::nullopt);
    if (shown_ == Panel::NOTICE_FRAGMENT) Get<FragmentUIItemList>(kFragments).SetItemList();
}

void StoreHouseUIItemList::Popup_Show(ITEM_LIST_TYPE type) {
    shown_ = type;
    for (const auto& [path, types] : kPanels) SetActive(path, std::ranges::count(types, type) > 0);
    if (type != Panel::SCROLL) Get<SummonUnitListPopup>(kChoice).Hide();
    if (type == Panel::NONE) Rows().Select(std::nullopt);
    if (type == Panel::NOTICE_ADVANCES) Get<AdvancesSoulExchangePopup>(kSoulExchange).OnOpen();
    if (type == Panel::ADVANCES)
        Get<AdvancesUnitSummonPopup>(kAdvancedHero).OnOpen(Selected()->Advances_Condition_RscId);
    if (type == Panel::ADVANCES_SOUL_SELECT) Get<AdvancesSoulSelectPopup>(kSoulBoxes).OnOpen();
}

void StoreHouseUIItemList::ClosePopup() {
    Popup_Show(shown_ == Panel::NOTICE_ADVANCES && Selected() ? Panel::ADVANCES : Panel::NONE);
}

void StoreHouseUIItemList::ShowAdvancedHero(int32_t rscId) {
    const auto& items = Rows().All();
    const auto item = std::ranges::find(items, rscId, &StoreHouseItem::Advances_Condition_RscId);
    if (item == items.end()) return;
    Rows().Select(*item);
    Popup_Show(Panel::ADVANCES);
}

bool StoreHouseUIItemList::IsAdvancedHeroShown(int32_t rscId) const {
    return shown_ == Panel::ADVANCES && Selected() && Selected()->Advances_Condition_RscId == rscId;
}

void StoreHouseUIItemList::PopupUpdateByItemListType(ITEM_LIST_TYPE type) const {
    if (shown_ != type) return;
    if (type == Panel::SCROLL) Get<SummonUnitListPopup>(kChoice).SetUI();
    if (type == Panel::NOTICE_ADVANCES) Get<AdvancesSoulExchangePopup>(kSoulExchange).SetUI();
    if (type == Panel::ADVANCES) Get<AdvancesUnitSummonPopup>(kAdvancedHero).SetUI();
}

// --- The other rows

void StoreHouseUIItemList::OnSelectStoreHouse(const StoreHouseItem& item) {
    if (Selected() && *Selected() == item) return Popup_Show(Panel::NONE);
    Popup_Show(Panel::NONE);
    if (item.Equip_Create_Legendary) return ProduceEquipment(item);
    if (item.TYPE == UNIT_FRAGMENT) return OfferHero(item);
    if (item.TYPE == ADVANCES_FARMING) return OfferFarmingPoints(item.RSC_ID);

    Rows().Select(item);
    if (item.TYPE == ADVANCES_SOUL_BOX) return Popup_Show(Panel::ADVANCES_SOUL_SELECT);
    if (item.Advances_Condition_RscId > 0) return Popup_Show(Panel::ADVANCES);
    Popup_Show(Panel::SCROLL);
    Popup_Set_Summon(item);
}

void StoreHouseUIItemList::Popup_Set_Summon(const StoreHouseItem& item) const {
    const ObjectPart panel(Get(kSummon));
    const TicketUnit* scroll = item.TYPE == UNIT_TICKET ? FindGoodsRow(&GhRSC::ticket_unit, item.RSC_ID) : nullptr;
    const bool isOfChoice = scroll && scroll->ticket_unit_type == kTicketOfChoice;
    panel.SetText("00Title_Name", QFGoodsTypeInstance::GetGoodsName(item.TYPE, item.RSC_ID));
    panel.SetText("01Icon/Text_Info", StoreHouseGoods::DetailOf(item));
    panel.SetTextById("02Text/01Option", item.TYPE == UNIT_TICKET_FRAGMENT ? "StoreHousePopupState_UseScrollFragment"
                                         : item.TYPE == RUNE_TICKET        ? "StoreHousePopupState_UseRuneScroll"
                                                                           : "StoreHousePopupState_UseScroll");
    StoreHouseUIItem::ShowPicture(panel.Get("01Icon"), item);

    const std::string_view reason = WhyNoSummon(item);
    panel.CloseFor("03Button_Buy", reason.empty() ? "" : LocalizedText::Get(reason));
    const int32_t series = StoreHouseGoods::RepeatCount(item);
    panel.SetActive("06Button_Summon", !isOfChoice && series > 1);  // For a single one the other button is enough.
    panel.SetTextById("06Button_Summon/Text", "Common_GachaRepeat", series);
    const auto tellPrice = [&](std::string_view caption, int32_t count) {
        CurrencyText::TellOn(panel.Get(caption), item.TYPE, count * std::max(item.QUANTITY, 1), item.RSC_ID);
    };
    tellPrice("03Button_Buy/Text", 1);
    tellPrice("06Button_Summon/Text", series);
    panel.SetActive("01Icon", !isOfChoice);
    panel.SetActive("02Text", !isOfChoice);
    panel.SetActive("Popup_SelecUnit", isOfChoice);
    if (isOfChoice) panel.Get<SummonUnitListPopup>("Popup_SelecUnit").UpdateUI(item.RSC_ID);
}

void StoreHouseUIItemList::OnCancel() {
    ClassUpUIPopupState::oneMore.ticketFragmentID = ClassUpUIPopupState::oneMore.itemID = 0;
    Popup_Show(Panel::NONE);
}

}  // namespace gh
