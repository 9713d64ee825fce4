/*
 * Hands one answer to three readers: two find their fields at its top level, the third gets the
 * nested object and the result to fill.
 */
#include "app/startup/QFReqCombineVersion.h"

#include "app/startup/QFReqCheckAmbrel.h"
#include "data/QFReqGetRscVersion.h"

namespace gh {

void QFReqCombineVersion::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFReqCheckVersion::ReqCheckVersion(json);
    QFReqCheckAmbrel::ReqCheckAmbrel(json);
    QFReqGetRscVersion::ReqGetRscVersion(json["req_get_rsc_version"], netResult);
}

}  // namespace gh
