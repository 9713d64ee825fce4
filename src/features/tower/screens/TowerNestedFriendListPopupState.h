#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class User;

struct FriendsOnFloor {
    int32_t m_difficult = 0;  // TowerInfoDB::TOWER_MODE
    int32_t m_floor = 0;
    std::vector<std::shared_ptr<User>> friendList;
};

// The friends who stand on a floor of the tower. Their villages can be visited.
class TowerNestedFriendListPopupState : public PopupWith<FriendsOnFloor> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_NESTED_FRIEND_LIST_POPUP_STATE;

    static void OpenPopup(int32_t mode, int32_t floor, std::vector<std::shared_ptr<User>> friends);

    void SetUIText() override;
    void Start() override;
};

}  // namespace gh
