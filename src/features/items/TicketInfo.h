#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace gh {

// What the player has chosen for a hero ticket that lets them choose.
struct TicketInfo {
    int32_t ticket_rsc_id = 0;
    std::vector<int32_t> ticket_select_rsc_id;   // The chosen heroes.
    std::vector<int32_t> summon_rsc_ids;         // Those that have come already.
    std::vector<int32_t> summon_target_rsc_ids;  // All that can be chosen.
    int32_t target_change_count = 0;
    bool ticket_target_success = false;  // The chosen hero has come, and the player has not been told yet.

    static std::string GetNoticeText();
    static constexpr int32_t GetNoticeImgId() { return 40340; }
};

}  // namespace gh
