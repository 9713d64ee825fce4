/*
 * Lists the friends who stand on one floor, under the floor's name, and takes the player to the
 * village of the one tapped. OpenPopup packs mode, floor and friends into the popup's data, from
 * which SetUIText makes the title and Start the list.
 */
#include "features/tower/screens/TowerNestedFriendListPopupState.h"

#include "app/Game.h"
#include "features/social/VillageVisit.h"
#include "features/social/screens/PlayerCard.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/TowerModeInfo.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

const PopupClass<TowerNestedFriendListPopupState> registered("Popup_TowerDungeonInfo");

std::string NameOfFloor(int32_t mode, int32_t floor) {
    // Indexed by the mode, so the order must follow the values of TOWER_MODE.
    constexpr std::string_view kLastFloors[] = {"TowerNestedFriendListPopupState_TopFloor",
                                                "TowerOfTreasureUIPopupState_BottomOfTower",
                                                "TowerOfTreasureUIPopupState_HellOfTower"};
    const TowerModeInfo* info = UserStat::MyStat().tower_info->GetTowerModeInfoByTowerMode(mode);
    // Floors count from 1, so the last one equals the number of stages: of 50 stages, floor 50
    // gets the special name and 49 its number. Without data on the mode the number is used too.
    return info && floor == std::ssize(info->Stages())
               ? LocalizedText::Get(kLastFloors[mode])
               : LocalizedText::Get("TowerNestedFriendListPopupState_FloorName", floor);
}

}  // namespace

void TowerNestedFriendListPopupState::OpenPopup(int32_t mode, int32_t floor,
                                                std::vector<std::shared_ptr<User>> friends) {
    Game::Push<TowerNestedFriendListPopupState>({mode, floor, std::move(friends)});
}

void TowerNestedFriendListPopupState::SetUIText() {
    SetText("Popup/01Title_Name", NameOfFloor(given.m_difficult, given.m_floor));
}

void TowerNestedFriendListPopupState::Start() {
    BindTap("Popup/02ButtonClose", [this] { Close(); });
    auto& friends = Records<PlayerCard>("Popup/03FriendList");
    // The tap is bound before the rows are shown.
    friends.OnTap("02Button", [](const auto& player) { VillageVisit::Go(player); });
    friends.Show(given.friendList);
}

}  // namespace gh
