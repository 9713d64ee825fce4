#pragma once

namespace gh {
struct GhRSC;
}

namespace gh::StandIn {

struct PlayerRecord;

// Turns each form that an older version of the server has written into the present one. An old form may go, with its
// example in tests/standin/older/, when nobody can have such a record any more.
void BringUpToDate(PlayerRecord& record, const GhRSC& tables);

}  // namespace gh::StandIn
