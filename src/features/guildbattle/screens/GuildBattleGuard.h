#pragma once

namespace gh {

class PopupState;

// What a popup of the guild battle asks before it acts. A player who has left the guild is told so and back in the
// village; so is one who looks on while the day is settled.
//
//     if (GuildBattleGuard::MayGoOn(*this)) Close();
namespace GuildBattleGuard {

enum class InSettlement { ClosesAll, ClosesAlone, GoesOn };  // The popup with the map, or without it.

bool MayGoOn(PopupState& popup, InSettlement settlement = InSettlement::ClosesAll);

}  // namespace GuildBattleGuard
}  // namespace gh
