#include "lobby/FollowUps.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "app/Game.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/SlotExpandType.h"
#include "features/items/StoreHouseItem.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/screens/BlackMarketPopupState.h"
#include "features/shop/screens/PointMarketPopupState.h"
#include "features/stages/screens/buttons/UIPetDungeon.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetResult.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// What can be made now comes first; then materials, the better, and the lower attribute.
auto RankOfFragment(const StoreHouseItem& row) {
    using enum Unit::PurposeType;
    constexpr std::array kMaterials{TRANSCEND_LEGEND_MONSTER, TRANSCEND_MONSTER, ADVANCED_MONSTER, ENHANCE_MONSTER,
                                    EVOLUTION_MONSTER};
    const Unit& hero = *row.UNIT_RSC;
    const bool isShort = UserStat::MyStat().GetFragment(row.TYPE, row.RSC_ID) < row.QUANTITY;
    return std::tuple(isShort, std::ranges::find(kMaterials, hero.Purpose()) - kMaterials.begin(), -hero.quality,
                      hero.attribute);
}

}  // namespace

void FollowUps::AimHeroHall(SlotExpandType full) {
    constexpr std::array<std::pair<int32_t, int32_t>, 5> kTabsByInventory{{{3, 1}, {2, 3}, {2, 4}, {2, 5}, {2, 6}}};
    std::tie(HeroPubUIPopupState::top_tab_index, HeroPubUIPopupState::sub_tab_index) =
        kTabsByInventory.at(static_cast<size_t>(full));
}

void FollowUps::OpenHeroHall(SlotExpandType full) {
    Game::PopSubGameState(Game::HERO_PUB_UI_POPUP_STATE, true);  // One beneath opens anew, on the right tab.
    AimHeroHall(full);
    Game::PushSubGameState(Game::HERO_PUB_UI_POPUP_STATE);
}

void FollowUps::OpenHeroHallAfterSummon() {
    Game::PopSubGameState(Game::UNIT_DETAIL_INFO_STATE, true);
    OpenHeroHall(SlotExpandType::UnitSlot);
}

void FollowUps::OfferHeroHall(SlotExpandType full, std::string_view questionKey, void (*openHall)(SlotExpandType)) {
    GameUI::OpenInventoryFullMessagePopupWithTextID(full, "Common_Notice", questionKey, "Common_No", "Common_Yes",
                                                    [=] { openHall(full); });
}

void FollowUps::LeaveAllScreens() {
    for (const auto party :
         {Game::PARTY_SELECT_UI_POPUP_STATE, Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE,
          Game::RUNE_PARTY_SELECT_POPUP_STATE, Game::SKY_CASTLE_PARTY_SELECT_POPUP_STATE,
          Game::WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE, Game::GUILD_BATTLE_PARTY_SELECT_POPUP_STATE}) {
        if (Game::IsStackedSubGameState(party)) Game::GetSubGSO(party)->OnPressBackKey();
    }
    // A question would close with all other screens.
    if (auto& arena = Game::Popup<ArenaUIPopupState>(); arena.IsOpen()) arena.SaveDefenceThen([] {}, /*mayAsk=*/false);
    Game::ClearSubGameState();
}

void FollowUps::OpenPetDungeon() {
    if (Game::GameState != Game::PLAY_STATE || Game::IsStackedSubGameState(Game::SECRET_DUNGEON_BATTLE_POPUP_STATE))
        return GameUI::ToastPopupMessegeWithTextID("UserInfoChatPopup_CannotUseBattle");
    LeaveAllScreens();
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    GameUI::ConditionDelayedAction(
        [] {
            auto* dungeon = UIDungeon::Of<UIPetDungeon>(DUNGEON_CATEGORY::PET);
            if (dungeon && dungeon->CheckOpenable()) dungeon->Select();
        },
        [] { return Game::TopSubGameState() == Game::WORLD_MAP_UI_POPUP_STATE; });
}

void FollowUps::RefreshStoreHouse(QFNetResult& ticketOpened) {
    if (ticketOpened.isSucces) Game::Popup<StoreHousePopupState>().Refresh();
}

void FollowUps::OpenNewBlackMarket(QFNetResult& goodsListed) {
    using State = BlackMarketPopupState::MarketState;
    BlackMarketPopupState::OpenPopup(goodsListed.isSucces ? State::NewArrived : State::Normal);
    Game::Popup<BlackMarketPopupState>().ListRefresh();  // His introduction may have opened it already.
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::BlackMarket, 0);
}

void FollowUps::OpenNewPointMarket(QFNetResult& goodsListed) {
    using State = PointMarketPopupState::MarketState;
    PointMarketPopupState::OpenPopup(goodsListed.isSucces ? State::NewArrived : State::Normal);
    Game::Popup<PointMarketPopupState>().ListRefresh();
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::PointMarket, 0);
}

bool FollowUps::IsFragmentBefore(const StoreHouseItem& a, const StoreHouseItem& b) {
    const auto isFragment = [](const StoreHouseItem& row) {
        return row.TYPE == QFGoodsType::Type::UNIT_FRAGMENT && row.UNIT_RSC;
    };
    return isFragment(a) && isFragment(b) && RankOfFragment(a) < RankOfFragment(b);
}

bool FollowUps::IsRowBefore(const StoreHouseItem& a, const StoreHouseItem& b) {
    return std::tie(a.sortOrder, a.TYPE, a.RSC_ID) < std::tie(b.sortOrder, b.TYPE, b.RSC_ID);
}

}  // namespace gh
