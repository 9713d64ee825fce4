#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

#include "standin/player/PlayerRecord.h"

namespace gh {

struct GhRSC;

// The players whom the stand-in game server knows. An owner on the account platform has one on each server, and one
// for each starting point.
class StandInAccounts {
public:
    static constexpr int64_t kFirstUserId = 1001;
    static constexpr std::string_view kNew = "new", kNovice = "novice";  // The second has been taught the basics.

    explicit StandInAccounts(const GhRSC& tables);

    // Takes the accounts of earlier runs from the folder, and writes every change to it. Otherwise they last for the
    // run. A damaged file is set aside with a warning, which is the answer; one that can't be read for now raises a
    // FileError.
    std::string KeepIn(const std::filesystem::path& folder);
    // Logins lead to the accounts that began as content/accounts/NAME.json. Raises an ArgumentError if there is none.
    void ChooseStartingPoint(std::string_view name);

    // --- The player who is logged in

    void LogIn(std::string_view server, int64_t platformUid, int64_t clock);  // A stranger gets a new account.
    const StandIn::PlayerRecord* Current() const;                             // None before the first login.
    int64_t CurrentPlatformUid() const;
    int64_t TimeAt(int64_t clock);                      // The player's, which passes with each call.
    void Store(StandIn::PlayerRecord record);           // On disk first: after a FileError all is as it was.
    StandIn::PlayerRecord Beginner(int64_t now) const;  // The same player as on the first day of a new account.

    // --- The others

    bool Knows(int64_t platformUid) const;                         // on any server
    const StandIn::PlayerRecord* Find(int64_t platformUid) const;  // on that of the last login
    bool IsNameTaken(std::string_view nickname) const;
    // The guest becomes that member, who goes on with the account of `keptUid`, one of the two. Until the phone has
    // heard of it, the guest's logins lead there too, and it may ask again.
    void Promote(int64_t guestUid, int64_t memberUid, int64_t keptUid);

private:
    static constexpr int64_t kNobody = -1;

    struct Account {
        int64_t platform_uid = 0;
        std::string server, start;
        StandIn::PlayerRecord player;
        int64_t last = 0;             // The player's time, when it has last passed.
        int64_t guest_uid = kNobody;  // The guest who has become this member.
        int64_t ahead = 0;            // So many seconds was it ahead of the clock.

        bool IsOf(int64_t uid) const { return uid != kNobody && (platform_uid == uid || guest_uid == uid); }
        void Fields(auto&& f) {
            f("platform_uid", platform_uid), f("server", server), f("start", start), f("player", player);
            f("last", last), f("guest_uid", guest_uid), f("ahead", ahead);
        }
    };

    const Account* Find(int64_t platformUid, std::string_view server, std::string_view start) const;
    bool Load(const std::filesystem::path& file, int64_t userId);  // Not a damaged one.
    void Save(Account account);
    void HandOver(const Account* account, int64_t platformUid, int64_t guestUid);
    std::filesystem::path StartFile(std::string_view name) const;

    const GhRSC& tables_;
    const std::filesystem::path startFolder_;
    std::filesystem::path folder_;
    std::map<int64_t, Account> accounts_;  // by user id
    int64_t nextUserId_ = kFirstUserId;
    std::string start_{kNovice}, server_;
    int64_t current_ = 0;
};

}  // namespace gh
