#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

// A guild tab that lists players in one of several orders. Its list is the child "People", and "Button_Arrange" steps
// through the orders.
class GuildPeoplePanel : public GuildRefreshTimePanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;

protected:
    struct Order {
        GuildState::GUILD_MEMBER_SORT_TYPE type;
        std::string_view key;  // Of its name.
    };
    static constexpr std::string_view kPeople = "People";

    virtual std::span<const Order> Orders() const = 0;
    virtual void ShowPeople(GuildState::GUILD_MEMBER_SORT_TYPE order) = 0;
    void SetUI() override;
    void SetUIWait() override;

private:
    void ShowList(bool isLoaded) const;

    size_t order_ = 0;
};

}  // namespace gh
