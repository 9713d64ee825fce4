#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

namespace gh {

// The players whom the stand-in game server knows, by their id on the account platform. A record of StandInState.
class StandInAccounts {
public:
    static constexpr int64_t kFirstUserId = 1001;

    struct Account {
        int64_t platform_uid = 0;
        int64_t user_id = 0;
        std::string nickname;

        template <class F>
        void Fields(F&& f) {
            f("platform_uid", platform_uid);
            f("user_id", user_id);
            f("nickname", nickname);
        }
    };

    // Takes the accounts of earlier runs from the file, and writes every change to it. Otherwise they last for the run.
    void KeepIn(std::filesystem::path file);

    bool Knows(int64_t platformUid) const;
    bool IsNameTaken(const std::string& nickname) const;
    // A stranger gets a new account. One without a nickname is given one, since its tutorials count as finished.
    const Account& LogIn(int64_t platformUid);
    void Rename(std::string nickname);  // The player who logged in last.
    // The guest becomes that member, who goes on with the account of `keptUid`, one of the two.
    void Promote(int64_t guestUid, int64_t memberUid, int64_t keptUid);

private:
    Account* Find(int64_t platformUid);
    void Save() const;

    std::filesystem::path file_;
    std::vector<Account> accounts_;
    int64_t lastLogin_ = 0;
};

}  // namespace gh
