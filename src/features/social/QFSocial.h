#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <utility>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/parties/PartySet.h"

namespace gh {

class User;

// The player's friends and the visits to their villages.
class QFSocial {
public:
    static inline bool isHome = true;                    // False while the player is in another player's village.
    static inline bool visit_friendly_match_on = false;  // The visited player accepts friendly matches.

    static PartySet& instancePartySet() { return Instance().visitedParties_; }
    static QFSocial& Instance() { return PerRun<QFSocial>(); }

    void Init() { Pending("QFSocial::Init"); }

    // The friends, in the order of their list.
    int32_t count() const {
        Pending("QFSocial::count");
        return 0;
    }
    User* getByIndex(int32_t idx) const {
        Pending("QFSocial::getByIndex", idx);
        return nullptr;
    }
    User* getByPlatformUID(int64_t platformUid) const {
        Pending("QFSocial::getByPlatformUID", platformUid);
        return nullptr;
    }

    bool bNeedRefreshFriendsThumbnail = false;  // The friends' photos have been asked for.

    // Tells whoever waits for the running request how it ended.
    void networkCallback(bool success) { Pending("QFSocial::networkCallback", success); }

    // The player's friends on the account platform.
    void initRecommendList() { Pending("QFSocial::initRecommendList"); }
    void addRecommendListByPlatform_Uid(std::shared_ptr<User> user) {
        Pending("QFSocial::addRecommendListByPlatform_Uid", user);
    }
    int32_t recommendListByPlatform_UidCount() const {
        Pending("QFSocial::recommendListByPlatform_UidCount");
        return 0;
    }

    // The reward for whoever invited the player.
    std::function<void()> FBRewardCallback;
    void FBReward_Process(std::function<void()> callback) { Pending("QFSocial::FBReward_Process", callback); }
    void FinishFBReward() {
        if (const auto callback = std::exchange(FBRewardCallback, {})) callback();
    }

private:
    PartySet visitedParties_;
};

inline const ResetAtRunEnd kQFSocialReset(QFSocial::isHome, QFSocial::visit_friendly_match_on);

}  // namespace gh
