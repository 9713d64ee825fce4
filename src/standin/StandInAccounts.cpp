#include "standin/StandInAccounts.h"

#include <algorithm>
#include <utility>

#include "engine/io/Files.h"
#include "engine/text/JSONRecord.h"

namespace gh {

void StandInAccounts::KeepIn(std::filesystem::path file) {
    file_ = std::move(file);
    const JSONObject stored = JSONObject::Parse(Files::ReadText(file_).value_or(""));
    accounts_ = FromJSON<std::vector<Account>>(stored);
}

bool StandInAccounts::Knows(int64_t platformUid) const {
    return std::ranges::count(accounts_, platformUid, &Account::platform_uid) > 0;
}

bool StandInAccounts::IsNameTaken(const std::string& nickname) const {
    return std::ranges::count(accounts_, nickname, &Account::nickname) > 0;
}

const StandInAccounts::Account& StandInAccounts::LogIn(int64_t platformUid) {
    lastLogin_ = platformUid;
    Account* account = Find(platformUid);
    if (!account) account = &accounts_.emplace_back(platformUid, kFirstUserId + std::ssize(accounts_));
    if (account->nickname.empty()) {
        account->nickname = "Wanderer" + std::to_string(account->user_id);
        Save();
    }
    return *account;
}

void StandInAccounts::Rename(std::string nickname) {
    if (Account* account = Find(lastLogin_)) account->nickname = std::move(nickname);
    Save();
}

// The account that is given up stays without an owner, so that its id is never handed out again.
void StandInAccounts::Promote(int64_t guestUid, int64_t memberUid, int64_t keptUid) {
    for (Account& account : accounts_) {
        if (account.platform_uid != guestUid && account.platform_uid != memberUid) continue;
        account.platform_uid = account.platform_uid == keptUid ? memberUid : -1;
    }
    Save();
}

StandInAccounts::Account* StandInAccounts::Find(int64_t platformUid) {
    const auto account = std::ranges::find(accounts_, platformUid, &Account::platform_uid);
    return account == accounts_.end() ? nullptr : &*account;
}

void StandInAccounts::Save() const {
    if (!file_.empty()) Files::WriteText(file_, ToJSON(accounts_).Print());
}

}  // namespace gh
