#include "features/social/requests/PlayerBlocks.h"

#include "features/arena/CommonArenaServerManager.h"
#include "features/social/QFSocial.h"
#include "net/replies/Reading.h"

namespace gh {

bool PlayerBlocks::HasNickname(JSONRef entry) {
    const JSONRef nickname = entry["nickname"];
    return nickname && (nickname.IsNull() || !nickname.Str().empty());
}

std::shared_ptr<User> PlayerBlocks::Read(JSONRef entry) {
    auto user = UserDB::Instance().GetMyServer(entry["user_id"].Int64(), false);
    if (!user) user = std::make_shared<User>();
    user->SetByJSON(entry);
    user->server_id = UserDB::MyServerId();
    return user;
}

void PlayerBlocks::AskForRank(User& user) {
    CommonArenaServerManager::AddRequestRankerInfoToCommonServer(user);
}

bool PlayerBlocks::ReadList(JSONRef entries, const PlayerList& list) {
    if (entries.IsNull()) return false;
    bool hasFriends = false;
    list.Clear();
    for (const JSONRef entry : CommonPacket::Elements(entries)) {
        if (!HasNickname(entry)) continue;
        if (QFSocial::Instance().getByUID(entry["user_id"].Int64())) {
            hasFriends = true;
            continue;
        }
        const auto user = Read(entry);
        AskForRank(*user);
        list.Add(user);
    }
    return hasFriends;
}

}  // namespace gh
