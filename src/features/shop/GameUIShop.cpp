#include "features/shop/GameUIShop.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/BattleSpeed.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/items/StoreHouseInfoList.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/PointMarketInfoList.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/shop/screens/PointMarketPopupState.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/FollowUps.h"
#include "lobby/VillageRules.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{
    {"OpenShop_EnergyTap_Button", GameUI::OpenShop_EnergyTap_Button},
    {"OpenShop_GoldTap_Button", GameUI::OpenShop_GoldTap_Button},
    {"OpenShop_MagicStoneTap_Button", GameUI::OpenShop_MagicStoneTap_Button},
    {"OpenShop_BattlePointTap_Button", GameUI::OpenShop_BattlePointTap_Button},
    {"OpenShop_FarmingPointTap_Button", GameUI::OpenShop_FarmingPointTap_Button},
    {"OpenShop_AutoRepeatPointTap_Button", GameUI::OpenShop_AutoRepeatPointTap_Button},
    {"OpenBlackMarketButton", GameUI::OpenBlackMarketButton},
    {"OpenPointMarketButton", GameUI::OpenPointMarketButton},
    {"OpenStoreHouseButton", GameUI::OpenStoreHouseButton}};

using enum QFGoodsType::Type;
using Tab = ShopUIPopupState::TOP_MENU_TAP_STATE;

// --- When the shop stays closed

bool IsAnimationPlaying() {
    return GuildPopupState::IsMissionBingoAniLock() || StoreHousePopupState::storeHouseAni ||
           EquipmentTabPanel::extractionAni;
}

bool IsNoticeInTheWay() {
    constexpr SUB_GAME_STATE kNotices[] = {
        Game::EQUIP_GACHA_DISPLAY_POPUP_STATE,     Game::SUMMON_COLLECTION_REWARD_INFO_POPUP_STATE,
        Game::RANDOMBOX_GACHA_DISPLAY_POPUP_STATE, Game::UNEQUIP_ITEM_WARNING_POPUP_STATE,
        Game::NETWORK_ERROR_ALERT_POPUP_STATE,     Game::DUNGEON_GUIDE_POPUP};
    return Game::IsStackedSubGameState(Game::CONTINUAL_GACHA_RESULT_POPUP_STATE) ||
           std::ranges::count(kNotices, Game::TopSubGameState()) > 0 || TutorialManager::IsTutorialPlaying();
}

// On a tab, at the first offer of those goods.
void OpenAt(Tab tab, QFGoodsType::Type goods = NONE) {
    if (!GameUI::IsOpenShopTap()) return;
    ShopUIPopupState::OpenPopup(tab, ShopUIPopupState::TOP_MENU_SUBTAP_STATE::HERO);
    if (goods != NONE) Game::Popup<ShopUIPopupState>().ScrollTo(goods);
}

}  // namespace

void GameUI::OfferShop(std::string_view questionKey, void (*openShop)()) {
    OpenMessageTwoButtonPopupWithTextID("Common_Notice", questionKey, "Common_No", "Common_Yes", openShop);
}

// --- The way into the shop

bool GameUI::IsOpenShopTap() {
    if (!QFSocial::isHome || QFChatUI::IsWindowOpen() || IsAnimationPlaying() || IsNoticeInTheWay()) return false;
    Game::PopSubGameState(Game::SHOP_UI_POPUP_STATE, true);  // It opens anew on the wanted tab.
    // No shop during a run. The party screen locks the button itself, unless it waits for the player.
    const bool isInRun = Game::GameState == Game::BATTLE_STATE && BattleSpeed::IsRepeating() &&
                         !Game::IsStackedSubGameState(Game::PARTY_SELECT_UI_POPUP_STATE);
    if (isInRun) ToastPopupMessegeWithTextID("GameUI_NoShopInRun");
    if (TopShopButtonLock || isInRun || Game::IsStackedSubGameState(Game::GUILD_BATTLE_MAP_UI_POPUP_STATE))
        return false;
    Game::PopSubGameState(Game::UNIT_REVIEW_GRADE_SIMPLE_POPUP_STATE, false);
    return true;
}

void GameUI::OpenShop_MagicStoneTap_Button() {
    OpenAt(Tab::CURRENCY, CRYSTAL);
}

void GameUI::OpenShop_GoldTap_Button() {
    OpenAt(Tab::CURRENCY);
}

void GameUI::OpenShop_AdvancesFarmingTap_Button() {
    OpenAt(Tab::GACHA);
}

void GameUI::OpenShop_PetEggTab_Button() {
    if (IsOpenShopTap()) ShopUIPopupState::OpenPopup(Tab::GACHA, ShopUIPopupState::TOP_MENU_SUBTAP_STATE::PET);
}

void GameUI::OpenShop_EnergyTap_Button() {
    OpenAt(Tab::ETC);
}

void GameUI::OpenShop_BattlePointTap_Button() {
    OpenAt(Tab::ETC, BATTLE_POINT);
}

void GameUI::OpenShop_FarmingPointTap_Button() {
    OpenAt(Tab::ETC, FARMING_POINT);
}

void GameUI::OpenShop_AutoRepeatPointTap_Button() {
    OpenAt(Tab::ETC, AUTO_PLAY);
}

void GameUI::OpenShop_AutoRepeatPlayPointTap_Button() {
    OpenShop_AutoRepeatPointTap_Button();
}

// --- The markets and the storehouse

// New goods are fetched first.
void GameUI::OpenBlackMarketButton() {
    using State = BlackMarketPopupState::MarketState;
    if (VillageRules::AreBuildingsClosed() ||
        VillageRules::ExplainIfLocked(TutorialType::BlackMarket, EXPLAIN_STATE::READY_BLACK_MARKET))
        return;
    VillageRules::PlayChoose();
    if (!Game::IsUseableSubGameState(BlackMarketPopupState::kId)) return;
    const BalckMarketInfoList& goods = Game::balckMarketInfoList();
    if (goods.NEW())
        QFNetwork::RequestPacket<QFReqMarketBlackMarketList>()->delSuccessCallback = FollowUps::OpenNewBlackMarket;
    else
        BlackMarketPopupState::OpenPopup(goods.IsSoldOut() ? State::SoldOut : State::Normal);
    VillageRules::StartListedTutorial(TutorialType::BlackMarket);
}

void GameUI::OpenPointMarketButton() {
    using State = PointMarketPopupState::MarketState;
    if (VillageRules::AreBuildingsClosed() ||
        VillageRules::ExplainIfLocked(TutorialType::PointMarket, EXPLAIN_STATE::READY_POINT_MARKET))
        return;
    VillageRules::PlayChoose();
    const PointMarketInfoList& goods = Game::pointMarketInfoList();
    if (goods.NEW())
        QFNetwork::RequestPacket<QFReqMarketPointMarketList>()->delSuccessCallback = FollowUps::OpenNewPointMarket;
    else
        PointMarketPopupState::OpenPopup(goods.IsSoldOut() ? State::SoldOut : State::Normal);
    VillageRules::StartListedTutorial(TutorialType::PointMarket);
}

void GameUI::OpenStoreHouseButton() {
    if (VillageRules::AreBuildingsClosed()) return;
    VillageRules::PlayChoose();
    Game::storeHouseInfoList().Gather();
    Game::PushSubGameState(Game::STORE_HOUSE_POPUP_STATE);
}

}  // namespace gh
