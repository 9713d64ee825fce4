/*
 * Passes the three zone ids to the phone; QFReqCheckCountry and QFReqLogin call it after storing
 * the local zone from their answers.
 */
#include "app/startup/ServerTimeZones.h"

#include "net/QFServerManager.h"
#include "platform/NativeBridgeInterface.h"

namespace gh {

void TellPhoneTheTimeZones() {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    phone.setLocalServerTimeZone(QFServerManager::LocalServerTimeZoneID);
    phone.setServerTimeZone(QFServerManager::ServerTimeZoneID);
    phone.setUtcServerTimeZone("UTC");
}

}  // namespace gh
