#pragma once

#include <cstdint>

#include "standin/player/PlayerRecord.h"

// The server's clock is the phone's, which may be days ahead until somebody sets it right.
namespace gh::StandIn {

// Whether nothing was gained, paid or learnt between the two.
bool HasOnlyWaited(PlayerRecord before, PlayerRecord after);

// What a record from days ahead would be, had the clock been right. What time alone has changed from `before` to
// `waited` is undone. What the player has done since then has happened so many seconds earlier; no moment that was
// written down there lies before `firstAhead`.
PlayerRecord SetRight(const PlayerRecord& record, const PlayerRecord& before, const PlayerRecord& waited,
                      int64_t firstAhead, int64_t ahead);

}  // namespace gh::StandIn
