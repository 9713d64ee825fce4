/*
 * Keeps the list of players who ask to join the guild and carries each one through the answer.
 * SetRecvUserList rebuilds the list from a reply and decides whether there is news for the player.
 * An accepted applicant moves from RecvUserList to accepted_ with RemoveRecvUserAccept, and from
 * there to the guild's members with AddRecvUserAccept, so the two must be called in that order.
 */
#include "features/guild/GuildRecvInfo.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {

GuildRecvInfo::GuildRecvInfo()
    : GuildRefreshTimeInfo([] { return QFNetwork::RequestPacketByUnLock<QFReqGuildRequestGuildRecvList>(); },
                           &GeneralProtocol::guild_refresh_time_request) {
    Init();
}

void GuildRecvInfo::Init() {
    GuildRefreshTimeInfo::Init();
    RecvUserList.clear();
    accepted_.clear();
    isNew = false;
    // This must come after the base Init, which sets the request state back to NONE and would wipe
    // out the mark.
    RequestPacket();
}

void GuildRecvInfo::SetRecvUserList(JSONRef reply) {
    ReceivePacket();
    const auto former = std::exchange(RecvUserList, {});
    for (const JSONRef block : CommonPacket::Elements(reply["guild_request_recv_list"])) {
        const auto applicant = std::make_shared<GuildRecvUserInfo>();
        applicant->SetJsonToData(block);
        applicant->request_time = CommonPacket::TimeStampOr(block["request_time"], 0);
        RecvUserList.push_back(applicant);
    }
    const auto isUnknown = [&former](const Applicant& applicant) {
        return std::ranges::none_of(former, [&](const Applicant& known) { return known->userid == applicant->userid; });
    };
    const bool isShown = GuildPopupState::IsUpdateUI(GuildPopupState::GUILD_TAB::GUILD_RECRUIT);
    // The mark survives later replies until the list is on screen or empty. If 7 and 8 were known
    // and the reply holds 8 and 9, then 9 sets it.
    isNew = !isShown && !RecvUserList.empty() && (isNew || std::ranges::any_of(RecvUserList, isUnknown));
}

void GuildRecvInfo::SetMemberOrder(GuildState::GUILD_MEMBER_SORT_TYPE order) {
    using enum GuildState::GUILD_MEMBER_SORT_TYPE;
    // The negated key puts the highest value first, and equal keys go by ascending userid. Any
    // order other than the two named here sorts by request_time.
    std::ranges::sort(RecvUserList, {}, [order](const Applicant& applicant) {
        const int64_t key = order == TIME_PRORITY    ? applicant->LastLogin()
                            : order == LEVEL_PRORITY ? applicant->user_level
                                                     : applicant->request_time;
        return std::tuple(-key, applicant->userid);
    });
}

// --- Answering them

GuildRecvInfo::Applicant GuildRecvInfo::Take(std::vector<Applicant>& list, int64_t userId) {
    const auto found = std::ranges::find(list, userId, [](const Applicant& applicant) { return applicant->userid; });
    if (found == list.end()) return nullptr;
    // The pointer is copied before the erase, which destroys the one in the list.
    Applicant applicant = *found;
    list.erase(found);
    return applicant;
}

void GuildRecvInfo::DeleteRecvUser(int64_t userId) {
    Take(RecvUserList, userId);
}

void GuildRecvInfo::RemoveRecvUserAccept(int64_t userId) {
    const Applicant applicant = Take(RecvUserList, userId);
    if (!applicant) return;
    applicant->last_join = applicant->LastLogin();
    accepted_.push_back(applicant);
}

void GuildRecvInfo::AddRecvUserAccept(int64_t userId) {
    const Applicant applicant = Take(accepted_, userId);
    // An ID that was not accepted before, or was already added, changes nothing.
    if (!applicant) return;
    applicant->join_state = GuildState::GUILD_JOIN_STATE::JUNIOR;
    GuildDataManager::myGuildInfo().AddMember(applicant);
}

}  // namespace gh
