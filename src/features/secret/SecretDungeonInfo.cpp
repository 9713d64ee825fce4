/*
 * Keeps the state of one dungeon and its participants, and derives from it whether the player may
 * attack or collect a reward. SetByJson comes first, as it creates myInfo and sets the boss's full
 * hit points, which ReadParticipant hands on to each record. RankByDamage then sorts the
 * participants and gives out the ranks. Subclasses change the attack limits through the virtual
 * methods.
 */
#include "features/secret/SecretDungeonInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/secret/SecretBoss.h"
#include "features/social/User.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "platform/DeviceInfo.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {

void SecretDungeonInfo::SetByJson(JSONRef record) {
    if (!myInfo) myInfo = SecretDungeonUserInfo::OfPlayer();
    // Each missing field falls back to the present value, so a partial record updates only what it
    // holds.
    stage_id = record["secret_stage_id"].Int64Or(stage_id);
    owner_id = record["user_id"].Int64Or(owner_id);
    boss_rsc_id = record["unit_rsc_id"].Int32Or(boss_rsc_id);
    boss_max_hp = record["hp_max"].Int64Or(boss_max_hp);
    boss_hp = record["hp_now"].Int64Or(boss_hp);
    boss_damaged = record["hp_damaged"].Int64Or(boss_damaged);
    if (const JSONRef time = record["date_close_time"]; !time.IsNull())
        close_time = Util::StringToTimeStamp(time.Str());
    if (const JSONRef time = record["date_reward_limit"]; !time.IsNull())
        reward_limit_time = Util::StringToTimeStamp(time.Str());
    if (const JSONRef heroes = record["mission_hero"]; !heroes.IsNull()) {
        // A list that is sent replaces the former one as a whole, even when it is empty.
        mission_unit_rsc_id_list.clear();
        for (const JSONRef hero : CommonPacket::Elements(heroes))
            mission_unit_rsc_id_list.push_back(hero["unit_rsc_id"].Int32());
    }
}

// One that closes at this very second is still open.
bool SecretDungeonInfo::IsExpired() const {
    return close_time < QFNetwork::EstimatedCurrentServerTime();
}

bool SecretDungeonInfo::IsEnterable() const {
    // The check of myInfo must stand before AttacksLeft, which uses it unchecked.
    return !IsExpired() && !IsCleared() && myInfo && AttacksLeft() > 0;
}

int32_t SecretDungeonInfo::MostAttacks() const {
    return Game::RSC().general->secret_dungeon_limit_max;
}

int32_t SecretDungeonInfo::AttacksLeft() const {
    // Stays at 0 even if the count exceeds a limit that has been lowered.
    return std::max(MostAttacks() - myInfo->AttackCount(), 0);
}

// Closing at 1000 with a limit of 2000, the reward can be had from 1001 to 1999, and only by a
// player who did damage.
bool SecretDungeonInfo::IsRewardable() const {
    return IsExpired() && QFNetwork::EstimatedCurrentServerTime() < reward_limit_time && myInfo &&
           !myInfo->Rewarded() && myInfo->Damage() > 0;
}

bool SecretDungeonInfo::IsMine() const {
    return owner_id == UserStat::MyStat().Userid;
}

const SecretDungeonTurn* SecretDungeonInfo::NextTurn() const {
    // Attempts count from 1, so after 2 attacks this looks up the row of attempt 3.
    return SecretBoss::Turn(boss_rsc_id, myInfo->AttackCount() + 1);
}

// Compares the user id alone; where players of several servers meet, the server has to be compared
// too.
SecretDungeonInfo::Participant SecretDungeonInfo::GetByID(int64_t userId) const {
    const auto found = std::ranges::find_if(
        userInfoList, [=](const Participant& info) { return info->Attacker() && info->Attacker()->userid == userId; });
    return found == userInfoList.end() ? nullptr : *found;
}

SecretDungeonInfo::Participant SecretDungeonInfo::ReadParticipant(JSONRef record, const Participant& known) {
    const Participant info = known ? known : userInfoList.emplace_back(std::make_shared<SecretDungeonUserInfo>());
    info->SetByJson(record, boss_max_hp);
    return info;
}

void SecretDungeonInfo::SortByDamage() {
    // The stable sort keeps participants with equal damage in their former order.
    std::ranges::stable_sort(userInfoList, std::greater(), [](const Participant& info) { return info->Damage(); });
}

void SecretDungeonInfo::RankByDamage() {
    SortByDamage();
    if (myInfo) myInfo->SetRank(0);  // Until found among them: a former list may have ranked who has not attacked.
    int32_t place = 0, rank = 1;
    int64_t former = 0;
    for (const Participant& info : userInfoList) {
        ++place;
        // The rank moves only when the damage drops, and then jumps to the place: 900, 500, 500,
        // 100 give 1, 2, 2, 4. The first keeps rank 1, since its damage is not below the initial
        // 0.
        if (info->Damage() < former) rank = place;
        former = info->Damage();
        info->SetRank(rank);
        // myInfo may be another object than the player's entry in the list, so the rank is copied
        // to it.
        if (info->IsPlayer()) myInfo->SetRank(rank);
    }
}

// The platform knows no profiles beyond a certain id.
void SecretDungeonInfo::AskForProfiles() const {
    constexpr int64_t kLastKnownId = 90'000'000'000;
    if (VaneManager::IsEmergencyMode) return;
    std::vector<int64_t> platformIds;
    for (const Participant& info : userInfoList) {
        if (info->Attacker() && info->Attacker()->platform_uid <= kLastKnownId)
            platformIds.push_back(info->Attacker()->platform_uid);
    }
    const bool isGuest = PlayerInfo::isGuestPlay;
    // Guests are identified by their guest id and device id; for others both are 0.
    VaneManager::Users(platformIds, isGuest ? PlayerInfo::guest_uid : 0, isGuest ? DeviceInfo::vid : 0);
}

}  // namespace gh
