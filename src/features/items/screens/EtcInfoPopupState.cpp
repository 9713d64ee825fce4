#include "features/items/screens/EtcInfoPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "data/schema/HeroRows.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/SpriteText.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFUnitTicketFragmentInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

const PopupClass<EtcInfoPopupState> registered("Popup_EtcInfoUI");

constexpr float ETCIconSize = 135, kAmountIconSize = 94.5f;

std::string SummaryOfAmount(QFGoodsType::Type type) {
    using enum QFGoodsType::Type;
    switch (type) {
        case CORE_QUAD: return LocalizedText::Get("ItemSummary_QuadCore");
        case CORE_PENTA: return LocalizedText::Get("ItemSummary_PentaCore");
        case CORE_HEXA: return LocalizedText::Get("ItemSummary_HexaCore");
        case HATCHING_STONE: return LocalizedText::Get("ItemSummary_HatchingStone");
        default: return {};
    }
}

std::string WhatIsBoosted(QFGoodsType::Type booster) {
    using enum QFGoodsType::Type;
    switch (booster) {
        case BOOSTER_EXPERIENCE: return LocalizedText::Get("EtcInfoPopupState_BoostsExperience");
        case BOOSTER_GOLD: return LocalizedText::Get("EtcInfoPopupState_BoostsGold");
        case BOOSTER_EFARMING: return LocalizedText::Get("EtcInfoPopupState_BoostsEquipment");
        case BOOSTER_JFARMING: return LocalizedText::Get("EtcInfoPopupState_BoostsJewels");
        default: return {};
    }
}

}  // namespace

// --- Opening

void EtcInfoPopupState::Open(Subject subject, Opening opening, bool showsTicketMarks) {
    Game::EndSubGameState(kId);
    auto& popup = Game::Popup<EtcInfoPopupState>();
    popup.subject_ = std::move(subject);
    popup.bTicketViewStat = showsTicketMarks;
    Game::Push<EtcInfoPopupState>(std::move(opening));
}

void EtcInfoPopupState::OpenPopup(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy) {
    Open(std::move(item), {Btn_Type::OK, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_NonTicketStat(Item item, PopupPosition position, CloseAction onClose,
                                                CloseAction onBuy) {
    Open(std::move(item), {Btn_Type::OK, position, std::move(onClose), std::move(onBuy)}, false);
}

void EtcInfoPopupState::OpenPopup(const BoostItem& booster, PopupPosition position, CloseAction onClose,
                                  CloseAction onBuy) {
    Open(&booster, {Btn_Type::OK, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_YesNo(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy) {
    Open(std::move(item), {Btn_Type::YesNo, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_YesNo(const UnitFragment& fragment, PopupPosition position, CloseAction onClose,
                                        CloseAction onBuy) {
    Open(&fragment, {Btn_Type::YesNo, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_YesNo(const BoostItem& booster, PopupPosition position, CloseAction onClose,
                                        CloseAction onBuy) {
    Open(&booster, {Btn_Type::YesNo, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_YesNo(QFGoodsType::Type type, int32_t count, PopupPosition position,
                                        CloseAction onClose, CloseAction onBuy) {
    Open(Amount{type, count}, {Btn_Type::YesNo, position, std::move(onClose), std::move(onBuy)});
}

void EtcInfoPopupState::OpenPopup_SummonNo(Item item, PopupPosition position, CloseAction onClose, CloseAction onBuy) {
    Open(std::move(item), {Btn_Type::SummonNo, position, std::move(onClose), std::move(onBuy)},
         Game::Popup<EtcInfoPopupState>().bTicketViewStat);
}

void EtcInfoPopupState::ForgetOpening() {
    GoodsInfoPopupState::ForgetOpening();
    subject_ = {};
}

void EtcInfoPopupState::ObjectInit() {
    subject_ = {};
    bTicketViewStat = true;
}

// --- Its life

void EtcInfoPopupState::Start() {
    GoodsInfoPopupState::Start();
    BindTap("Popup/07Button_Summon", [this] { OnBuy(); });
    SetActive("Popup/07Button_Summon", given.buttons == Btn_Type::SummonNo);
    std::visit([this](const auto& subject) { Show(subject); }, subject_);
}

// --- What it shows

template <class Kind>
bool EtcInfoPopupState::DescribeByRow(const QFElementSO& item) {
    const auto* thing = dynamic_cast<const Kind*>(&item);
    if (const auto* row = thing ? thing->RSC() : nullptr) {
        if constexpr (std::same_as<Kind, QFAdvancesSoulInstance>)
            Describe(row->field_name, {});
        else
            Describe(row->field_name, row->detail);
    }
    return thing != nullptr;
}

void EtcInfoPopupState::Show(const Item& item) {
    if (!item) return;
    if (DescribeByRow<QFUnitTicketFragmentInstance>(*item))
        return ShowGoodsIcon(QFGoodsType::Type::UNIT_TICKET_FRAGMENT, item->rsc_id, ETCIconSize);

    auto& icon = Get<ItemIcon>(kFrame);
    icon.SetItem(item);
    icon.SetSize(ETCIconSize, ETCIconSize);
    icon.SetLayer(RootObj()->layer);
    if (!bTicketViewStat) {
        icon.MarkSummonScrollQuality(false);
        icon.MarkSummonScrollLv(false);
    }
    DescribeByRow<QFUnitTicketInstance>(*item);
    if (DescribeByRow<QFPetTicketInstance>(*item)) Get<SpriteText>(kDescription).color = Color::White();
    DescribeByRow<QFEquipmentTicketInstance>(*item);
    DescribeByRow<QFJewelTicketInstance>(*item);
    DescribeByRow<QFAdvancesSoulTicketInstance>(*item);
    DescribeByRow<QFAdvancesSoulInstance>(*item);
}

void EtcInfoPopupState::Show(const UnitFragment* fragment) {
    ShowGoodsIcon(QFGoodsType::Type::UNIT_FRAGMENT, fragment->unit_fragment_rsc_id, ETCIconSize);
    Describe(fragment->field_name, fragment->detail);
}

void EtcInfoPopupState::Show(const BoostItem* booster) {
    const auto type = static_cast<QFGoodsType::Type>(booster->boost_type);
    const float factor = static_cast<float>(booster->boost_amount) / 10;
    ShowGoodsIcon(type, booster->boost_rsc_id, ETCIconSize);
    Describe(QFGoodsTypeInstance::GetGoodsName(type, booster->boost_rsc_id),
             LocalizedText::Get("EtcInfoPopupState_InappPopup11", factor, booster->boost_time, WhatIsBoosted(type)));
}

void EtcInfoPopupState::Show(Amount goods) {
    const std::string count = goods.count > 1 ? Format(" x{0:N0}", goods.count) : "";
    ShowGoodsIcon(goods.type, 0, kAmountIconSize);
    Describe(QFGoodsTypeInstance::GetGoodsName(goods.type, 0) + count, SummaryOfAmount(goods.type));
}

void EtcInfoPopupState::ShowGoodsIcon(QFGoodsType::Type type, int32_t rscId, float size) {
    GameObject* icon = QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_MIDDLE,
                                                                  rscId, size, size);
    if (!icon) return;
    icon->SetParentKeepLocal(&Get(kFrame));
    icon->localPosition = {0, 0, -1};
}

}  // namespace gh
