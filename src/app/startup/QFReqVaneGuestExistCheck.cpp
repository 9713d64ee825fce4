/*
 * Sends a known guest on to guest authentication, and shows the login display and starts the
 * ordinary one for anybody else.
 */
#include "app/startup/QFReqVaneGuestExistCheck.h"

#include "app/startup/TitleState.h"
#include "platform/VaneManager.h"

namespace gh {

void QFReqVaneGuestExistCheck::ReceivePacket(JSONRef json, QFNetResult&) {
    if (json["guest_exist"].Int32() == 1) return VaneManager::GuestAuth();
    TitleState::ShowLoginDisplay();
    // QFReqLogin reads this flag: once it is cleared, even a guest goes straight on to
    // GAMEINIT_STATE.
    TitleState::isAmbrelLogin = false;
    VaneManager::Auth();
}

}  // namespace gh
