/*
 * Translates the game's server numbers into the constants that the module's start call is given,
 * read by name from a Java class.
 */
#include "platform/plugins/VlmActiveUserPlugin.h"

namespace gh {

AndroidObject VlmActiveUserPlugin::ServerState(int32_t serverState) {
    const AndroidObject states = Android::Class(JavaNames::kServerState);
    switch (serverState) {
        case SANDBOX_SERVER: return states.Field<AndroidObject>("SANDBOX_SERVER");
        case STAGING_SERVER: return states.Field<AndroidObject>("STAGING_SERVER");
        // Serves LIVE_SERVER and unknown numbers alike: a 7 gives the live server.
        default: return states.Field<AndroidObject>("LIVE_SERVER");
    }
}

}  // namespace gh
