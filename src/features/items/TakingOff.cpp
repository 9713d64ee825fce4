/*
 * Checks gold and free slots before gear comes off, and tells the player what is lacking. The
 * checks are joined so that the first to fail skips the other, and only one message appears. Their
 * order therefore decides which message that is.
 */
#include "features/items/TakingOff.h"

#include <string_view>

#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/shop/GameUIShop.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh::TakingOff {
namespace {

constexpr float kAfterTheDialog = 0.2f;  // Seconds.

// The key is kept as a view until the delayed message opens, so it must point to text that lives
// on, such as a literal.
bool HasRoom(bool isFull, std::string_view noticeKey) {
    if (isFull) {
        GameUI::DelayedAction([noticeKey] { GameUI::OpenMessagePopupWithTextID("Common_Warning", noticeKey); },
                              kAfterTheDialog);
    }
    return !isFull;
}

bool HasRoomForJewels(int32_t count) {
    return HasRoom(JewelManager::IsSlotFullByCount(count), "AchievementPopupState_JewelSlotIsFull");
}

}  // namespace

bool HasGold(int64_t price) {
    if (UserStat::MyStat().Gold() >= price) return true;
    GameUI::DelayedAction([] { GameUI::OfferShop("Common_GuideNeedGold", GameUI::OpenShop_GoldTap_Button); },
                          kAfterTheDialog);
    return false;
}

bool IsPossible(const QFEquipmentInstance& piece) {
    // A cost in anything but gold is not checked here.
    return (piece.unMountAssetType() != QFGoodsType::Type::GOLD || HasGold(piece.unMountCost())) &&
           HasRoom(EquipmentManager::IsSlotFull(), "Common_InventorySlotIsFull");
}

bool IsPossible(const QFJewelInstance& jewel) {
    return HasGold(jewel.unmountPrice()) && HasRoomForJewels(1);
}

bool IsPossible(const std::vector<std::shared_ptr<QFJewelInstance>>& jewels) {
    int64_t price = 0;
    // Prices are summed first: with 250 gold, three jewels at 100 each would pass one by one but
    // fail together.
    for (const auto& jewel : jewels) price += jewel->unmountPrice();
    return HasRoomForJewels(static_cast<int32_t>(jewels.size())) && HasGold(price);
}

bool IsPossible(const QFRuneInstance& rune) {
    return HasGold(rune.unMountPrice()) && HasRoom(RuneManager::IsSlotFull(), "Common_InventorySlotIsFull");
}

}  // namespace gh::TakingOff
