#pragma once

#include <cstdint>
#include <string_view>

// What the stored preferences keep of the account between runs. Ids are decimal texts.
namespace gh::LoginKeys {

// The last login, which is used again while the platform is down.
inline constexpr std::string_view kLastUid = "last_uid";
inline constexpr std::string_view kLastSessionKey = "last_sessionkey";
inline constexpr std::string_view kLastVid = "last_vid";

inline constexpr std::string_view kGuestUid = "guest_uid";
inline constexpr std::string_view kCandidateUid = "candidate_uid";  // The member account that the guest is joining.
inline constexpr std::string_view kPromotionState = "PRZ_state";    // 1 while only the bind is left of that.

int64_t StoredId(std::string_view key);  // 0 when it is missing or no number.
void StoreId(std::string_view key, int64_t id);

void StoreLastLogin();  // From the player's profile and the device record.

}  // namespace gh::LoginKeys
