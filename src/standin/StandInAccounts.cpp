#include "standin/StandInAccounts.h"

#include <algorithm>
#include <ranges>
#include <regex>
#include <utility>

#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "engine/text/JSONRecord.h"
#include "standin/player/Player.h"
#include "standin/player/ServerClock.h"
#include "standin/player/StartingPoint.h"
#include "standin/rules/OlderRecords.h"
#include "standin/rules/SecretDungeons.h"

namespace gh {
namespace {

// Whatever ends by itself lasts for that much longer.
void Prolong(StandIn::Player& player, int64_t seconds) {
    for (StandIn::Letter& letter : player.Of<StandIn::Mailbox>().letters) letter.expires += seconds;
    for (auto& [type, booster] : player.boosters) booster.finish += seconds;
    for (StandIn::OwnedCard& card : player.cards) {
        if (card.work_start != 0) card.work_finish += seconds;
    }
    // What the player has fought for waits all that time, also on the first day.
    auto& dungeons = player.Of<StandIn::SecretDungeons>();
    for (auto* stages : {&dungeons.stages, &dungeons.events}) {
        for (StandIn::SecretStage& stage : *stages) {
            if (stage.IsUnpaid()) stage.away += seconds + StandIn::kDay;
        }
    }
}

}  // namespace

StandInAccounts::StandInAccounts(const GhRSC& tables)
    : tables_(tables), startFolder_(Folders::Get().content / "accounts") {}

// --- The files

// The id of a file that was set aside is never handed out again, so nothing overwrites it.
std::string StandInAccounts::KeepIn(const std::filesystem::path& folder) {
    folder_ = folder;
    std::filesystem::create_directories(folder);
    const std::regex accountFile(R"((\d{1,15})\.(json|damaged))");
    const std::vector<std::filesystem::path> files(std::filesystem::directory_iterator(folder), {});
    std::string warning;
    for (const auto& file : files) {
        const std::string name = file.filename().string();
        std::smatch parts;
        if (!std::regex_match(name, parts, accountFile)) continue;
        const int64_t userId = std::stoll(parts[1]);
        nextUserId_ = std::max(nextUserId_, userId + 1);
        if (parts[2] == "damaged" || Load(file, userId)) continue;
        const auto aside = std::filesystem::path(file).replace_extension("damaged");
        std::filesystem::rename(file, aside);
        warning = Format("A player's record is damaged. It is set aside as file://{0}.", aside.string());
        Log::Warning(warning);
    }
    return warning;
}

// What can't be read for now may be whole: that raises a FileError.
bool StandInAccounts::Load(const std::filesystem::path& file, int64_t userId) {
    auto account = FromJSON<Account>(JSONObject::Parse(Files::ReadText(file).value_or("")));
    if (account.player.user_id != userId) return false;
    StandIn::BringUpToDate(account.player, tables_);
    accounts_[userId] = std::move(account);
    return true;
}

void StandInAccounts::Save(Account account) {
    const int64_t userId = account.player.user_id;
    if (!folder_.empty()) Files::WriteText(folder_ / Format("{0}.json", userId), ToJSON(account).Print());
    accounts_[userId] = std::move(account);
}

std::filesystem::path StandInAccounts::StartFile(std::string_view name) const {
    return startFolder_ / Format("{0}.json", name);
}

void StandInAccounts::ChooseStartingPoint(std::string_view name) {
    if (name.find('/') != name.npos || !Files::Exists(StartFile(name)))
        throw ArgumentError(Format("There is no account \"{0}\" in {1}.", name, startFolder_.string()));
    start_ = name;
}

// --- The player who is logged in

void StandInAccounts::LogIn(std::string_view server, int64_t platformUid, int64_t clock) {
    server_ = server;
    if (!Find(platformUid)) {
        Save({platformUid, server_, start_, StandIn::ReadStartingPoint(StartFile(start_), nextUserId_, tables_, clock),
              clock});
        ++nextUserId_;
    }
    current_ = Find(platformUid)->user_id;
}

// The clock is the phone's, and may be wrong. So the player's time never goes back: until the clock has caught up, it
// goes on by no more than a week at once. And a leap ahead, which need not be an absence, ends nothing that has more
// than a day left.
int64_t StandInAccounts::TimeAt(int64_t clock) {
    using StandIn::kDay;
    if (folder_.empty() || current_ == 0) return clock;
    Account& account = accounts_.at(current_);
    if (account.last == 0) account.last = clock;  // Older records do not tell.
    const int64_t passed = std::clamp<int64_t>(clock + account.ahead - account.last, 0, 7 * kDay);
    const int64_t now = clock >= account.last ? clock : account.last + passed;
    if (const int64_t leap = now - account.last - kDay; leap > 0) {
        StandIn::Player player(account.player, tables_, now);
        Prolong(player, leap);
        account.player = std::move(player).Finish();
    }
    account.ahead = now - clock;
    return account.last = now;
}

const StandIn::PlayerRecord* StandInAccounts::Current() const {
    return current_ == 0 ? nullptr : &accounts_.at(current_).player;
}

int64_t StandInAccounts::CurrentPlatformUid() const {
    return accounts_.at(current_).platform_uid;
}

void StandInAccounts::Store(StandIn::PlayerRecord record) {
    const Account& account = accounts_.at(current_);
    if (record != account.player)
        Save({account.platform_uid, account.server, account.start, std::move(record), account.last, account.guest_uid,
              account.ahead});
}

StandIn::PlayerRecord StandInAccounts::Beginner(int64_t now) const {
    return StandIn::ReadStartingPoint(StartFile(kNew), current_, tables_, now);
}

// --- The others

bool StandInAccounts::Knows(int64_t platformUid) const {
    return std::ranges::any_of(accounts_, [&](const auto& entry) { return entry.second.IsOf(platformUid); });
}

const StandInAccounts::Account* StandInAccounts::Find(int64_t platformUid, std::string_view server,
                                                      std::string_view start) const {
    for (const auto& [userId, account] : accounts_) {
        if (account.IsOf(platformUid) && account.server == server && account.start == start) return &account;
    }
    return nullptr;
}

const StandIn::PlayerRecord* StandInAccounts::Find(int64_t platformUid) const {
    const Account* account = Find(platformUid, server_, start_);
    return account ? &account->player : nullptr;
}

bool StandInAccounts::IsNameTaken(std::string_view nickname) const {
    return std::ranges::any_of(accounts_, [&](const auto& entry) {
        return entry.second.server == server_ && entry.second.player.nickname == nickname;
    });
}

// The account that is given up stays without an owner, so that its id is never handed out again.
void StandInAccounts::Promote(int64_t guestUid, int64_t memberUid, int64_t keptUid) {
    const Account* kept = Find(keptUid, server_, start_);
    const Account* other = Find(keptUid == guestUid ? memberUid : guestUid, server_, start_);
    if (other != kept) HandOver(other, kNobody, kNobody);
    HandOver(kept, memberUid, guestUid);
    for (const auto& [userId, account] : accounts_) {
        if (account.platform_uid == guestUid && !Find(memberUid, account.server, account.start))
            HandOver(&account, memberUid, guestUid);
    }
}

void StandInAccounts::HandOver(const Account* account, int64_t platformUid, int64_t guestUid) {
    if (account)
        Save({platformUid, account->server, account->start, account->player, account->last, guestUid, account->ahead});
}

}  // namespace gh
