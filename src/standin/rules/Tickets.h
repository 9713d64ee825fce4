#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

namespace gh::StandIn {

// For the kinds of hero tickets that let the player choose.
struct TicketTargets {
    static constexpr std::string_view kName = "ticket_targets";

    struct Target {
        int32_t hero = 0;     // The chosen one, or 0.
        int32_t changes = 0;  // Since the last one came. Each next choice costs more.
        std::vector<int32_t> summoned;

        void Fields(auto&& f) { f("hero", hero), f("changes", changes), f("summoned", summoned); }
    };
    std::map<int32_t, Target> of;  // By the ticket's row.

    void Fields(auto&& f) { f("of", of); }
};

}  // namespace gh::StandIn
