#pragma once

#include <string_view>

namespace gh {

class QFNetResult;
class StoreHouseItem;
enum class SlotExpandType;

// What the buttons of the shop, the markets and the storehouse do once a dialog is confirmed or a reply has come.
namespace FollowUps {

// --- A full inventory leads to the tab of the hero hall on which room is made.
void AimHeroHall(SlotExpandType full);  // For whenever it opens next.
void OpenHeroHall(SlotExpandType full);
void OpenHeroHallAfterSummon();  // For heroes. A hero's details beneath the shop are closed first.
// Tells that it is full, and asks whether to go there.
void OfferHeroHall(SlotExpandType full, std::string_view questionKey, void (*openHall)(SlotExpandType) = OpenHeroHall);

// Closes all screens for a shortcut. A party is saved as when its own screen is closed.
void LeaveAllScreens();

// --- Pet points are won in a dungeon of the world map.
void OpenPetDungeon();

// --- Replies
void RefreshStoreHouse(QFNetResult& ticketOpened);
void OpenNewBlackMarket(QFNetResult& goodsListed);
void OpenNewPointMarket(QFNetResult& goodsListed);

// --- The storehouse's order: whether the first comes before the second
bool IsFragmentBefore(const StoreHouseItem& a, const StoreHouseItem& b);
bool IsRowBefore(const StoreHouseItem& a, const StoreHouseItem& b);

}  // namespace FollowUps

}  // namespace gh
