#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/PerRun.h"
#include "features/parties/PartySet.h"
#include "features/social/UserDB.h"
#include "lobby/VillageUnitManager.h"

namespace gh {

class QFUnitInstance;

// One of UserDB's lists, with the kind under which it keeps the records.
struct PlayerList {
    std::vector<int64_t> UserDB::* ids;
    User::UserRequestType type;

    std::vector<std::shared_ptr<User>> All() const;
    int32_t Count() const { return static_cast<int32_t>((UserDB::Instance().*ids).size()); }
    void Add(const std::shared_ptr<User>& user) const;
    void Remove(const User& user) const;
    void Clear() const;
};

// The player's friends and the visits to their villages. The lists themselves lie in UserDB.
class QFSocial {
public:
    using Friend = std::shared_ptr<User>;

    static QFSocial& Instance() { return PerRun<QFSocial>(); }

    // --- The visit

    static inline bool isHome = true;                    // False while the player is in another player's village.
    static inline bool visit_friendly_match_on = false;  // The visited player accepts friendly matches.
    static inline int64_t visit_user_id = 0;
    enum class FriendType { None, Friend, GuildMember };
    FriendType friendly_match_available = FriendType::None;  // What the visited player is to this one.
    static inline int32_t visit_user_level = 0;
    static inline int64_t instance_RepresentUnitID = 0;
    static PartySet& instancePartySet() { return Instance().visitedParties_; }
    Party* getPartyByIdx(int32_t idx);  // The visited player's party of the id idx + 1, or else the first.
    static VillageUnitManager& visit_village_unit() { return Instance().visitedVillage_; }

    void Init();  // Forgets the visited player; isHome stays.
    void ForgetAccount();

    // --- Waiting for the account platform, which answers one question at a time

    using Answer = std::function<void(bool isSuccess)>;
    Answer CallBack;
    void networkCallback(bool isSuccess);

    static void refreshFriends(Answer answered = {});

    // --- The friends, in the order of their list. A look-up that finds nobody gives none.

    void add(const Friend& user);
    void remove(const User* user);
    void removeByIndex(int32_t idx);
    void clear();

    std::vector<Friend> Friends() const;
    int32_t count() const;
    int32_t countNormal() const;
    int32_t countBeginner() const;
    int32_t slotCount() const;

    Friend getByIndex(int32_t idx) const;
    int32_t getIdxByUID(int64_t uid) const;  // -1 for none.
    Friend getByUID(int64_t uid) const { return getByIndex(getIdxByUID(uid)); }
    Friend getByPlatformUID(int64_t pid) const;
    Friend getByUsername(std::string_view name) const;
    std::vector<Friend> GetAllFriendByUID(int64_t uid) const;  // That player's record, friend or not.

    bool bNeedRefreshFriendsThumbnail = true;  // The friends' photos have been asked for.
    static void AskForMissingPhotos();
    static void AskWhoIsInTheChat();  // Once the chat is connected.

    // --- The heroes that friends lend: their representatives

    Friend getByUnitID(int64_t unit_id) const;
    std::shared_ptr<QFUnitInstance> getUnitByUnitID(int64_t unit_id) const;
    static bool IsFriendUnit(int64_t unit_id) { return Instance().getUnitByUnitID(unit_id) != nullptr; }
    static int64_t GetRealFriendUnit(int64_t unit_id) { return IsFriendUnit(unit_id) ? unit_id : 0; }

    // --- Friends who are new since the player last looked at the list

    void copyToPrevFriends();
    void compareToPrevFriends();
    void clearPrevFriends();
    void newFriendClear();
    bool containPrevFriends(const User& user) const;
    bool containNewFriends(const User& user) const;
    int32_t newFriendCount() const;

    // --- Who has asked the player, whom the player has asked, and whom the player might ask

    static PlayerList ReceivedList() { return {&UserDB::m_friend_ReceiveList, User::UserRequestType::Friend_Receive}; }
    static PlayerList InvitedList() { return {&UserDB::m_friend_InvitedList, User::UserRequestType::Friend_Invite}; }
    static PlayerList RecommendList() {
        return {&UserDB::m_friend_RecommendList, User::UserRequestType::Friend_Recommend};
    }
    std::string_view WhyNotAsk(int64_t userId) const;  // A text key, or none for somebody who can be asked.
    static inline int64_t RecommendRefreshTime = 0;    // When the last recommendations were asked for.

    // --- The reward for whoever invited the player

    std::function<void()> FBRewardCallback;
    // Names the inviter to the server, once, and then runs the callback. The answers on the way call it without one.
    void FBReward_Process(std::function<void()> callback);
    void FinishFBReward();

    // --- The party for friendly matches, which the account's preferences keep

    static Party& Friendly_match_party();
    static void SaveFriendlyMatchParty();  // Not an empty one.

private:
    static const ResetAtRunEnd reset_;

    std::optional<Party> m_friendly_match_party;
    PartySet visitedParties_;
    VillageUnitManager visitedVillage_;
};

}  // namespace gh
