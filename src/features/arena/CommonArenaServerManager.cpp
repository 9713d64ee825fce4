/*
 * Gathers questions about players and sends them in rounds, so that many screens can ask without a
 * request for each player. The Add methods fill one shared set of waiting lists, and
 * UpdateSendRoutine starts a round when something waits and none is running. A round asks for the
 * ranks first, then the names, then the parties, and waits for each request to finish before the
 * next. Entries are taken out of the lists before they are sent, so what is added meanwhile is
 * kept.
 */
#include "features/arena/CommonArenaServerManager.h"

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "app/GameStateObject.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqCommonPVPRankInfo.h"
#include "features/arena/requests/QFReqOpenPVPUserInfo.h"
#include "features/social/UserDB.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {
namespace {

using UsersByServer = std::map<int32_t, std::vector<int64_t>>;

struct ArenaQuestions {
    std::vector<std::pair<int32_t, int64_t>> ranks;
    UsersByServer names, parties;
    RoutineHandle sending;
};

ArenaQuestions& Questions() {
    return PerRun<ArenaQuestions>();
}

// The lists live as long as the run, so without this the questions of one account would still wait
// under the next.
const AtLogout registered([] { Questions() = {}; });

bool IsVillageLoading() {
    return Game::GameState == Game::PLAY_STATE &&
           Game::GetGSO(Game::PLAY_STATE)->State() == GameStateObject::GS_State::LOADING;
}

void AddOnce(auto& list, const auto& entry) {
    if (std::ranges::count(list, entry) == 0) list.push_back(entry);
}

// Counts players, not requests: two on server 1 and one on server 2 give 3, though two requests
// fetch them.
int32_t CountOf(const UsersByServer& users) {
    size_t count = 0;
    for (const auto& [server, ids] : users) count += ids.size();
    return static_cast<int32_t>(count);
}

// Tells the screens that nothing more is to come.
void NothingToAsk(RankData::SubDB about) {
    // Observers of UserInfo are handed a server id and user ids, so the notice must carry both,
    // here 0 and an empty list.
    if (about == RankData::SubDB::UserInfo)
        RankData::Instance().NotifyViewObserver(about, {0, std::vector<int64_t>()});
    else
        RankData::Instance().NotifyViewObserver(about);
}

// Servers for which somebody is added meanwhile have their turn in the same round if they stand behind the current one.
Routine AskServers(UsersByServer ArenaQuestions::* users, bool withParties) {
    UsersByServer& waiting = Questions().*users;
    if (waiting.empty()) NothingToAsk(RankData::SubDB::UserInfo);
    for (auto next = waiting.begin(); next != waiting.end();) {
        const int32_t server = next->first;
        // Taken out before the wait: a player added for this server during the request starts a
        // new entry instead of changing the list being sent.
        const std::vector<int64_t> ids = std::move(next->second);
        waiting.erase(next);
        const SERVER_TYPE address = QFServerManager::ConvertServerTypeToClientType(GS_SEVER_TYPE{server});
        co_await QFNetwork::RequestPacketByUnLockServerId<QFReqOpenPVPUserInfo>(address, ids, withParties)->Finished();
        // The map may have changed during the wait, so the place is found anew by key. If server 3
        // was just asked and 2, 3 and 4 were added, 4 comes next, while 2 and 3 wait for the next
        // round. If a logout has emptied the map, the loop ends.
        next = waiting.upper_bound(server);
    }
}

}  // namespace

void CommonArenaServerManager::AddRequestRankerInfoToCommonServer(const User& user) {
    AddOnce(Questions().ranks, std::pair(user.server_id, user.userid));
}

void CommonArenaServerManager::AddRequestGuildRankInfoToCommonServer(int32_t serverId, int64_t userId) {
    // The 0 is replaced before the comparison, so a player added once with 0 and once with the
    // real id still counts as one.
    AddOnce(Questions().ranks, std::pair(serverId == 0 ? UserDB::MyServerId() : serverId, userId));
}

void CommonArenaServerManager::AddRequestUserInfoToLocalServer(const User& user) {
    // The entry is created together with its first id, so an empty map means that nobody waits.
    AddOnce(Questions().names[user.server_id], user.userid);
}

void CommonArenaServerManager::AddRequestPartyInfoToLocalServer(const User& user) {
    AddOnce(Questions().parties[user.server_id], user.userid);
}

int32_t CommonArenaServerManager::UserInfoLocalServerPacketCount() {
    return CountOf(Questions().names);
}

int32_t CommonArenaServerManager::PartyInfoLocalServerPacketCount() {
    return CountOf(Questions().parties);
}

void CommonArenaServerManager::UpdateSendRoutine() {
    ArenaQuestions& questions = Questions();
    if (questions.sending.IsRunning() || IsVillageLoading()) return;
    // Without this check a round would start on each idle tick and tell the observers again that
    // nothing is to come.
    if (questions.ranks.empty() && questions.names.empty() && questions.parties.empty()) return;
    questions.sending = QFNetwork::Instance().StartRoutine(SendPacket());
}

Routine CommonArenaServerManager::SendPacket() {
    // The whole list is swapped for an empty one, and ranks added during the request go out with
    // the next round.
    if (const auto ranks = std::exchange(Questions().ranks, {}); !ranks.empty()) {
        const SERVER_TYPE common = QFServerManager::GetCurrentGuildServer();
        co_await QFNetwork::RequestPacketByUnLockServerId<QFReqCommonPVPRankInfo>(common, ranks)->Finished();
    } else {
        NothingToAsk(RankData::SubDB::RankInfo);
    }
    co_await AskServers(&ArenaQuestions::names, /*withParties=*/false);
    co_await AskServers(&ArenaQuestions::parties, /*withParties=*/true);
}

}  // namespace gh
