#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "data/InstancesByOwner.h"
#include "features/arena/RankerInfo.h"
#include "features/chat/CommonChat.h"
#include "features/guild/GuildInfo.h"
#include "features/social/RepresentInfo.h"

namespace gh {

class CostumeDB;
class JSONObject;
class JSONRef;
class QFUnitInstance;
struct SocialInfo;

// Another player, as lists, rankings and the chat show that player. Times are seconds since 1970: 0 when unset, -1
// when the server's text was no date.
class User {
public:
    // The lists for which UserDB holds records.
    enum class UserRequestType : int32_t {
        Friend,
        Friend_Recommend,
        Friend_Invite,
        Friend_Request,
        Friend_Receive,
        PVP_Rank,
        PVP_Rank_Friend,
        PVP_Match,
        Max
    };

    int32_t server_id = 0;
    int64_t userid = 0;
    int64_t platform_uid = 0;  // At the account platform; 0 for none.
    std::string username;
    int64_t last_help = 0;  // When the player has last borrowed this one's hero.
    RepresentInfo representer;
    int32_t user_level = 0, user_exp = 0;
    int32_t chat_group_num = 0;  // 0 while this one is not in the chat.
    GuildInfo guildInfo;
    RankerInfo rankerInfo;
    std::vector<UserRequestType> requestList;

    User() { guildInfo.Init(); }
    bool IsSameAs(const User& other) const { return userid == other.userid && server_id == other.server_id; }

    void InitDefualtInfo();    // Forgets what every user block tells anew.
    void Init();               // Also the guild, the rank and the lists.
    void Update(User& other);  // Takes a newer record's values, and joins its lists.
    void AddRequestType(UserRequestType type);

    // --- Asking

    int32_t UserLevel();  // Brings user_level into the range of levels.
    int64_t LastLogin() const;
    void SetLastLoginInfo(int64_t lastLogin, int64_t lastLoginCheck);
    bool IsGiftReceive() const;         // Whether a gift may be sent to this one today.
    SocialInfo* GetSocialInfo() const;  // None without a platform uid.
    std::string Avatar_Url() const;

    // --- The representative hero; none for a player without one

    std::shared_ptr<QFUnitInstance> MakeRepresentUnit() const;  // A new one, without gear.
    std::shared_ptr<QFUnitInstance> GetUnit() const;            // From the hero store, which gets it if need be.

    // --- User blocks

    void SetByJSON(JSONRef json);
    void SetByChat(const CommonChat::UserData& data);
    JSONObject GetJSON() const;

    // --- What this player owns, into the stores. Each names the ones before it, so they are read in this order.

    void SetJewelsByJSON(JSONRef list) const;
    void SetEquipmentsByJSON(JSONRef list) const;
    void SetRunesByJSON(JSONRef list) const;
    void SetCardsByJSON(JSONRef list) const;
    void SetGearByJSON(JSONRef json) const;    // A reply's lists of all these, and of costumes.
    void SetHeroesByJSON(JSONRef json) const;  // With all that they wear.
    void SetUnitByJson(JSONRef json, bool updateRepresenter);

    // The heroes of a reply and what they wear, apart from the stores: they are only to be looked at, and may be the
    // player's own. Of the gear's key, {0} is the kind.
    static InstanceDic<QFUnitInstance> ReadHeroesApart(JSONRef json, std::string_view heroesKey,
                                                       std::string_view gearKey, const CostumeDB* costumes = nullptr);

private:
    void ReadStanding(JSONRef json);

    int64_t last_login = 0, last_login_check = 0;
    int64_t last_gift_time = 0;
};

}  // namespace gh
