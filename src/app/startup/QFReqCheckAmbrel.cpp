/*
 * Copies two emergency flags from the server's answer into VaneManager; QFReqCombineVersion uses
 * the same static reader for its own answer.
 */
#include "app/startup/QFReqCheckAmbrel.h"

#include "net/RequestKind.h"
#include "platform/VaneManager.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqCheckAmbrel> registered;

// The flag may come as a boolean or a number: true and 1 both count as on.
bool IsOn(JSONRef flag) {
    return flag.Bool() || flag.Int32() != 0;
}

}  // namespace

void QFReqCheckAmbrel::ReqCheckAmbrel(JSONRef json) {
    VaneManager::IsEmergencyMode = IsOn(json["emergency_enable"]);
    VaneManager::IsEmergencyLoginTry = IsOn(json["emergency_login_try"]);
}

}  // namespace gh
