#pragma once

#include <cstdint>
#include <string>
#include <utility>

namespace gh {

// A player's profile on the account platform.
struct SocialInfo {
    static constexpr int64_t GUEST_START_UID = 90'000'000'000;  // Larger platform ids belong to guests.

    SocialInfo() = default;
    explicit SocialInfo(int64_t platformUserId) : uid(platformUserId) {}

    void init() { *this = {}; }
    void SetWaitAvatar_Url() {
        avatar_url.clear();
        bWaitAvatar_Url = true;
    }
    void SetGuestAvatar_Url() { CompliteWaitAvatar_Url({}); }
    void CompliteWaitAvatar_Url(std::string address) {
        avatar_url = std::move(address);
        bWaitAvatar_Url = false;
    }

    std::string avatar_url;
    int64_t uid = 0;
    std::string id;
    std::string username;
    std::string fid;
    int64_t fb_appScopeID = 0;
    std::string fb_invite_token;
    std::string country_code;
    std::string comment;
    bool bWaitAvatar_Url = false;
};

}  // namespace gh
