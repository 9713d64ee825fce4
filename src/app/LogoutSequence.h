#pragma once

namespace gh {

// The end of a session. Everyone but the account platform's answers calls Game::LogoutSeq.
namespace LogoutSequence {

void Begin(bool autoLogin, bool platformLogout);

// Closes the popups and empties the managers, caches and stored login keys of the account.
void ForgetAccountData();
// The part of that which a login repeats: the caches of server data and their timers.
void ClearCaches();
// Forgets the player, drops what waits to be sent and loads the title. Follows the platform's answer to its logout,
// be it good or bad.
void Finish();

}  // namespace LogoutSequence
}  // namespace gh
