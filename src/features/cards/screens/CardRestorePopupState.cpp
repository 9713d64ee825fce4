#include "features/cards/screens/CardRestorePopupState.h"

#include <algorithm>
#include <string>
#include <string_view>

#include "app/Game.h"
#include "data/schema/CardRows.h"
#include "data/schema/GeneralRows.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/requests/QFReqCardRepair.h"
#include "features/items/ItemIcon.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

const PopupClass<CardRestorePopupState> registered("Card/Popup_CardRestore");

// One of the two ways to pay.
struct Way {
    std::string_view button, countText, countKey, noneLeftKey, cannotKey, shortKey;
    QFGoodsType::Type goods;
};
constexpr Way kCores{"Popup/Confirm_CardCore",
                     "Popup/Text_Caution1",
                     "CardRestorePopupState_CardCoreCount",
                     "CardRestorePopupState_CardCoreCountLimit",
                     "CardRestorePopupState_NotRepairCore",
                     "CardRestorePopupState_NotHaveCardCore",
                     QFGoodsType::Type::CARD_CORE},
    kKit{"Popup/Confirm_CardRepairKit",
         "Popup/Text_Caution2",
         "CardRestorePopupState_RestoreKitCount",
         "CardRestorePopupState_RestoreKitCountLimit",
         "CardRestorePopupState_NotRepairRepairKit",
         "CardRestorePopupState_NotHaveRestoreKit",
         QFGoodsType::Type::CARD_RESTOR_KIT};

void Show(const ScreenPart& screen, const Way& way, int32_t left, int32_t price, int32_t owned) {
    left = std::max(left, 0);
    screen.SetTextById(way.countText, left > 0 ? way.countKey : way.noneLeftKey, left);
    screen.Get<CurrencyText>(std::string(way.button) + "/CurrencyText").SetCost(way.goods, price);
    screen.CloseFor(way.button, left == 0       ? LocalizedText::Get(way.cannotKey)
                                : owned < price ? LocalizedText::Get(way.shortKey)
                                                : "");
}

// As it will be: ready to be put on.
std::shared_ptr<QFCardInstance> Restored(const QFCardInstance& card) {
    auto restored = std::make_shared<QFCardInstance>();
    restored->Copy(card);
    restored->DateWorkStart = restored->DateWorkFinish = 0;
    return restored;
}

int32_t WorkDays(int32_t rarity) {
    constexpr int32_t kDay = 86'400;
    const CardRarityInfo* row = FindGoodsRow(&GhRSC::card_rarity_info, rarity);
    return row ? row->card_work_time / kDay : 0;
}

}  // namespace

void CardRestorePopupState::OnOpen(int64_t cardId) {
    Game::Push<CardRestorePopupState>({cardId});
}

void CardRestorePopupState::Start() {
    BindClick(kCores.button, [this] { Restore(RESTORE_TYPE::CARD_CORE); });
    BindClick(kKit.button, [this] { Restore(RESTORE_TYPE::KIT); });

    const UserStat& stat = UserStat::MyStat();
    const auto& general = *Game::RSC().general;
    const auto card = CardManager::GetCard(given.m_cardId, stat.Userid);
    Show(*this, kCores, general.card_repair_fragment_max - card->RepairFragment, card->CardRepairCardCorePrice(),
         stat.CardCore());
    Show(*this, kKit, general.card_repair_kit_max - card->RepairKit, QFCardInstance::CardRepairRepairKitPrice(),
         stat.CardRepair());
    Get<ItemIcon>("Popup/Card_Before").SetItem(card);
    Get<ItemIcon>("Popup/Card_After").SetItem(Restored(*card));
    SetTextById("Popup/Text_Notice", "CardRestorePopupState_Summary", WorkDays(card->Rarity));
}

void CardRestorePopupState::Restore(RESTORE_TYPE type) {
    QFNetwork::RequestPacket<QFReqCardRepair>(given.m_cardId, static_cast<int32_t>(type));
    Close();
}

}  // namespace gh
