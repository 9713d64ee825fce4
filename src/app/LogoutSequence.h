#pragma once

namespace gh {

// The end of a session, in the steps that the account platform's answers need one by one. Everyone else calls
// Game::LogoutSeq.
namespace LogoutSequence {

void Begin(bool autoLogin, bool platformLogout);

// Closes the popups and empties the managers, caches and stored login keys of the account.
void ForgetAccountData();
// The part of that which a login repeats: the caches of server data and their timers.
void ClearCaches();
// Forgets who the player is and what they own, and leaves the platform's emergency mode.
void ForgetPlayer();
// Forgets the player, drops what waits to be sent and loads the title. Follows the platform's answer to its logout,
// be it good or bad.
void Finish();

}  // namespace LogoutSequence
}  // namespace gh
