#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "features/chat/ChatType.h"
#include "features/social/User.h"
#include "net/QFNetwork.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class PlayerCard;
class SocialPopupState;

// Base of the tabs of the friends screen: a list of players, with what can be done about each.
class PeopleTabPanel : public AbstractTabPanel {
public:
    using Player = std::shared_ptr<User>;
    using Players = std::vector<Player>;

    void open() override;
    void update() override;
    void UpdateFriendDB() override { update(); }
    void UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) override;

protected:
    virtual Players Listed() const = 0;  // In their order.
    virtual void Decorate(PlayerCard& /*card*/, const Player& /*player*/) const {}

    // For a button on the cards.
    void OnTap(std::string_view button, std::function<void(const Player&)> action) const;
    void AwaitList(QFNetResult& request);                // Until it is answered, an empty list says that it is loading.
    void CloseWhenEmpty(std::string_view button) const;  // One that does something about all requests.
    // The answer is for this tab, so it comes only while the screen is open.
    template <class Request>
    void Ask(int64_t userId, std::function<void(bool isSuccess)> answered) {
        QFNetwork::RequestPacket<Request>(userId)->SetCallback(
            *this, [answered = std::move(answered)](QFNetResult& result) { answered(result.isSucces); });
    }
    // Why there is no place for one more friend, or nothing. Strong friends have places of their own, and only one who
    // was searched must also fit among all.
    static std::string WhyNoPlaceFor(User& player, bool wasSearched = false);
    static void NotifyInChat(const User& player, ChatType type);
    SocialPopupState& Popup() const;

private:
    bool isLoading_ = false;
};

}  // namespace gh
