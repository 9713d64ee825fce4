/*
 * Manages the friend list, the friendly match party, the village being visited and the reward
 * steps for Facebook invitations. Friends are stored in two places: UserDB owns the users, and its
 * m_friend_List holds their ids in order. Lookups go from id to user and pass over ids without
 * one; changes must touch both places. Requests to the server or platform return at once and
 * continue through the stored callbacks. Logging out drops those callbacks and the cached party.
 */
#include "features/social/QFSocial.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/social/FBRewardInfo.h"
#include "features/social/PlayerPhoto.h"
#include "features/social/requests/InviteRequests.h"
#include "features/social/requests/QFReqFriendList.h"
#include "net/QFNetwork.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const AtLogout registered([] { QFSocial::Instance().ForgetAccount(); }, QFSocial::isHome,
                          QFSocial::RecommendRefreshTime);

std::vector<int64_t>& FriendIds() {
    return UserDB::Instance().m_friend_List;
}

// The battle asks for its lent hero all the time, so this makes no list.
QFSocial::Friend FirstFriend(const auto& fits) {
    for (const int64_t id : FriendIds()) {
        // An id may have no user in UserDB; it is passed over, not treated as the end of the
        // search.
        if (auto user = UserDB::Instance().GetMyServer(id, false); user && fits(*user)) return user;
    }
    return nullptr;
}

int32_t CountFriends(bool beginners) {
    const int32_t lastBeginnerLevel = Game::RSC().general->friend_beginner_condition_level;
    return static_cast<int32_t>(std::ranges::count_if(QFSocial::Instance().Friends(), [=](const auto& user) {
        // The limit itself still counts as beginner: with a limit of 20, level 20 is a beginner
        // and level 21 is not. Users without a positive id fall in neither group, so both counts
        // together can be less than count().
        return user->userid > 0 && (user->UserLevel() <= lastBeginnerLevel) == beginners;
    }));
}

// Nine heroes and the pet. What the list lacks is empty.
Party SavedFriendlyMatchParty() {
    const JSONObject ids = JSONObject::Parse(UserDataManager::CurrentUserData()->friendly_match_party_json());
    Party party;
    party.InitSlots();
    // Relies on the order that SaveFriendlyMatchParty writes: the unit ids of the slots first,
    // then the pet at index party_slot_max.
    for (int32_t index = 0; PartySlot & slot : party.partySlotList) slot.unit_id = ids[index++].Int64();
    party.pet_id = ids[Party::party_slot_max].Int64();
    return party;
}

}  // namespace

const ResetAtRunEnd QFSocial::reset_(visit_friendly_match_on, visit_user_id, visit_user_level,
                                     instance_RepresentUnitID);

// Parties carry numbers from 1, so idx 0 looks for rsc_id 1. If that party is missing the first
// one is given, and null only if there are none. The pointer leads into the list and is valid only
// until the list changes.
Party* QFSocial::getPartyByIdx(int32_t idx) {
    PartySet::Parties& parties = visitedParties_.partyList;
    const auto party = std::ranges::find(parties, idx + 1, &Party::rsc_id);
    if (party != parties.end()) return &*party;
    return parties.empty() ? nullptr : &parties.front();
}

void QFSocial::ForgetAccount() {
    // The callbacks are dropped without being called, so a late answer cannot run them for the
    // next account. The emptied party is read again from the saved data at its next use.
    CallBack = {};
    FBRewardCallback = {};
    m_friendly_match_party.reset();
    friendly_match_available = FriendType::None;
}

void QFSocial::Init() {
    visitedParties_.InitPartySet();
    visitedParties_.currentType = PartySet::ServerParty::Type::NormalDungeon;
    visitedVillage_.Clear();
    instance_RepresentUnitID = visit_user_id = 0;
    visit_user_level = 0;
    visit_friendly_match_on = false;
}

// --- Asking

void QFSocial::refreshFriends(Answer answered) {
    const auto request = QFNetwork::RequestPacketByUnLock<QFReqFriendList>();
    if (!answered) return;
    // The caller receives the success flag and so has to handle a refusal too.
    request->delSuccessCallback = [answered = std::move(answered)](QFNetResult& result) { answered(result.isSucces); };
}

// The slot is emptied first, since the caller may go on to ask for something else.
void QFSocial::networkCallback(bool isSuccess) {
    // The exchange clears the slot before the call. A new callback set inside it therefore
    // survives, which clearing afterwards would undo.
    if (const Answer waiting = std::exchange(CallBack, {})) waiting(isSuccess);
}

// Each step that must wait ends the call, and its answer begins anew.
void QFSocial::FBReward_Process(std::function<void()> callback) {
    // The first callback is kept until the process finishes. Later calls, such as those that
    // resume after an answer, do not replace it, and without a stored callback there is nothing to
    // do.
    if (!FBRewardCallback) FBRewardCallback = std::move(callback);
    if (!FBRewardCallback) return;
    // A refused request would otherwise leave the callback waiting for good, so it ends the
    // process here.
    const auto finishIfRefused = [](QFNetResult& result) {
        if (!result.isSucces) Instance().FinishFBReward();
    };
    const auto& reward = PlayerInfo::fbRewardInfo;
    // The order matters, as each step needs the one before: the player's own app scope id, the
    // reward state, the last inviter, and then the sending. If the reward has been sent already,
    // the process finishes at once.
    if (PlayerInfo::socialInfo.fb_appScopeID == 0) {
        GameUI::LockInput();
        VaneManager::GetFBAppScopeID();
    } else if (!reward) {
        QFNetwork::RequestPacket<QFReqInteractiveInviteFacebookRewardInfo>()->delSuccessCallback = finishIfRefused;
    } else if (reward->lastest_invited_appscope_id == 0) {
        VaneManager::FBReceivedList();
    } else if (reward->isFBRewardSent) {
        FinishFBReward();
    } else {
        QFNetwork::RequestPacket<QFReqInteractiveInviteFacebookRewardSend>()->delSuccessCallback = finishIfRefused;
    }
}

void QFSocial::FinishFBReward() {
    // Emptied before the call, so that the callback can start the process anew. A second finish
    // finds nothing to call.
    if (const auto callback = std::exchange(FBRewardCallback, {})) callback();
}

// --- The friends

void QFSocial::add(const Friend& user) {
    if (!user) return;
    // The user goes into UserDB under the friend type and the id into the list. The id is appended
    // without a search, so adding a player twice would list the id twice.
    UserDB::Instance().Add(user, User::UserRequestType::Friend);
    FriendIds().push_back(user->userid);
}

void QFSocial::remove(const User* user) {
    if (user) removeByIndex(getIdxByUID(user->userid));
}

void QFSocial::removeByIndex(int32_t idx) {
    if (idx < 0 || idx >= count()) return;
    // The user is looked up before the id is erased, since the index leads to the user only
    // through that id. The id goes even if UserDB has no such user.
    if (const Friend user = getByIndex(idx)) UserDB::Instance().Remove(*user, User::UserRequestType::Friend);
    FriendIds().erase(FriendIds().begin() + idx);
}

void QFSocial::clear() {
    while (count() > 0) removeByIndex(count() - 1);
}

// Leaves out ids without a user, so the result can be shorter than count() and its places must not
// be used as indexes for getByIndex or removeByIndex.
std::vector<QFSocial::Friend> QFSocial::Friends() const {
    std::vector<Friend> friends;
    for (int32_t idx = 0; idx < count(); ++idx) {
        if (Friend user = getByIndex(idx)) friends.push_back(std::move(user));
    }
    return friends;
}

int32_t QFSocial::count() const {
    return static_cast<int32_t>(FriendIds().size());
}

int32_t QFSocial::countNormal() const {
    return CountFriends(false);
}

int32_t QFSocial::countBeginner() const {
    return CountFriends(true);
}

int32_t QFSocial::slotCount() const {
    return UserStat::MyStat().FriendSlotCount;
}

// Null means either an index out of range or an id that UserDB does not know.
QFSocial::Friend QFSocial::getByIndex(int32_t idx) const {
    if (idx < 0 || idx >= count()) return nullptr;
    return UserDB::Instance().GetMyServer(FriendIds()[static_cast<size_t>(idx)], false);
}

int32_t QFSocial::getIdxByUID(int64_t uid) const {
    const auto place = std::ranges::find(FriendIds(), uid);
    // The -1 for a stranger can be passed on to removeByIndex, which ignores it; remove relies on
    // that.
    return place == FriendIds().end() ? -1 : static_cast<int32_t>(place - FriendIds().begin());
}

QFSocial::Friend QFSocial::getByPlatformUID(int64_t pid) const {
    return FirstFriend([pid](const User& user) { return user.platform_uid == pid; });
}

QFSocial::Friend QFSocial::getByUsername(std::string_view name) const {
    return FirstFriend([name](const User& user) { return user.username == name; });
}

std::vector<QFSocial::Friend> QFSocial::GetAllFriendByUID(int64_t uid) const {
    // Looks the user up directly without consulting the friend list, and gives one user or an
    // empty list.
    if (Friend user = UserDB::Instance().GetMyServer(uid, false)) return {user};
    return {};
}

QFSocial::Friend QFSocial::getByUnitID(int64_t unit_id) const {
    // Matches only the hero that represents a friend, not the others that the friend owns.
    return FirstFriend([unit_id](const User& user) { return user.representer.unit_id == unit_id; });
}

std::shared_ptr<QFUnitInstance> QFSocial::getUnitByUnitID(int64_t unit_id) const {
    const Friend owner = getByUnitID(unit_id);
    return owner ? owner->GetUnit() : nullptr;
}

// --- The lists

std::vector<std::shared_ptr<User>> PlayerList::All() const {
    std::vector<std::shared_ptr<User>> users;
    for (const int64_t id : UserDB::Instance().*ids) {
        if (auto user = UserDB::Instance().GetMyServer(id, false)) users.push_back(std::move(user));
    }
    return users;
}

void PlayerList::Add(const std::shared_ptr<User>& user) const {
    // Registers the user under the type of this list, the same one that Remove later gives up.
    UserDB::Instance().Add(user, type);
    (UserDB::Instance().*ids).push_back(user->userid);
}

void PlayerList::Remove(const User& user) const {
    // UserDB lets go of the user only if the id was really in this list, so removing a stranger
    // changes nothing.
    if (std::erase(UserDB::Instance().*ids, user.userid) > 0) UserDB::Instance().Remove(user, type);
}

void PlayerList::Clear() const {
    // All() returns a list of its own, so Remove can erase ids while this loop runs. Ids without a
    // user are not in it and are left for the final clear.
    for (const auto& user : All()) Remove(*user);
    (UserDB::Instance().*ids).clear();
}

// Gives the text key of the reason, or an empty text if the player may be asked. Friendship is
// checked first, then requests sent, then requests received.
std::string_view QFSocial::WhyNotAsk(int64_t userId) const {
    const UserDB& players = UserDB::Instance();
    if (getIdxByUID(userId) >= 0) return "Common_CannotSearchAlreadyFriend";
    if (std::ranges::count(players.m_friend_InvitedList, userId) > 0) return "Common_AlreadyAskedFriend";
    return std::ranges::count(players.m_friend_ReceiveList, userId) > 0 ? "Common_AlreadyAskedByFriend" : "";
}

// --- The party for friendly matches

Party& QFSocial::Friendly_match_party() {
    std::optional<Party>& party = Instance().m_friendly_match_party;
    // Read from the saved data at first use and kept, so edits through the reference last until
    // logout even when they are not saved.
    if (!party) party = SavedFriendlyMatchParty();
    return *party;
}

void QFSocial::SaveFriendlyMatchParty() {
    const std::optional<Party>& party = Instance().m_friendly_match_party;
    // A party that was never loaded cannot have changed. One without members is not written, so
    // the last saved party stays, and an equal one needs no write.
    if (!party || party->MemberCount() == 0 || party->IsEqualParty(SavedFriendlyMatchParty())) return;
    auto ids = JSONObject::Array();
    for (const PartySlot& slot : party->partySlotList) ids.Add(slot.unit_id);
    ids.Add(party->pet_id);
    UserDataManager::CurrentUserData()->friendly_match_party_json.Set(ids.Print());
}

// --- New friends

void QFSocial::copyToPrevFriends() {
    // The snapshot has to be taken before the friend list is refreshed, as compareToPrevFriends
    // finds new friends by their absence from it.
    UserDB::Instance().m_friend_PrevList = FriendIds();
}

void QFSocial::compareToPrevFriends() {
    for (const Friend& user : Friends()) {
        // With 1 and 2 in the snapshot and 1, 2 and 3 as friends now, only 3 is added. The second
        // test keeps a repeated comparison from listing 3 again.
        if (!containPrevFriends(*user) && !containNewFriends(*user))
            UserDB::Instance().m_friend_NewList.push_back(user->userid);
    }
}

void QFSocial::clearPrevFriends() {
    // After this a comparison would take every friend for new, so a fresh snapshot must come
    // first.
    UserDB::Instance().m_friend_PrevList.clear();
}

void QFSocial::newFriendClear() {
    UserDB::Instance().m_friend_NewList.clear();
}

bool QFSocial::containPrevFriends(const User& user) const {
    return std::ranges::count(UserDB::Instance().m_friend_PrevList, user.userid) > 0;
}

bool QFSocial::containNewFriends(const User& user) const {
    return std::ranges::count(UserDB::Instance().m_friend_NewList, user.userid) > 0;
}

int32_t QFSocial::newFriendCount() const {
    return static_cast<int32_t>(UserDB::Instance().m_friend_NewList.size());
}

// The platform clears the flag once it has answered.
void QFSocial::AskForMissingPhotos() {
    std::vector<int64_t> platformIds;
    for (const auto& user : Instance().Friends()) {
        if (user->Avatar_Url().empty()) platformIds.push_back(user->platform_uid);
    }
    bool& isAsking = Instance().bNeedRefreshFriendsThumbnail;
    // Set before asking, so that an answer arriving during the call is not overwritten. If nobody
    // can be asked no answer will come, and the flag is taken back below.
    isAsking = true;
    if (!PlayerPhoto::AskFor(std::move(platformIds))) isAsking = false;
}

void QFSocial::AskWhoIsInTheChat() {
    const QFMessenger* messenger = QFMessenger::IfMade();
    // Without a connection the sub-DB is only marked as needing an update, and no friend's chat
    // group is touched.
    if (!messenger || !messenger->IsConnected())
        return UserDB::Instance().SetNeedUpdate(UserDB::SubDB::FriendListChatSync);
    std::vector<int64_t> platformIds;
    for (const auto& user : Instance().Friends()) {
        if (user->platform_uid == 0) continue;
        // Cleared before asking, so that a number from an earlier answer does not linger for a
        // friend who has left the chat.
        user->chat_group_num = 0;
        platformIds.push_back(user->platform_uid);
    }
    messenger->Window().SendUserInfoList(platformIds, {});
}

}  // namespace gh
