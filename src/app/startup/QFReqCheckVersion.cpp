/*
 * Sends the application's version and bundle id, and stores the update code and three URLs from
 * the answer in QFNetwork. Both halves are static and shared: QFReqCheckAmbrel and QFReqLogin send
 * the same two fields, while QFReqCombineVersion sends them and also reads this answer out of its
 * own.
 */
#include "app/startup/QFReqCheckVersion.h"

#include "net/QFNetwork.h"
#include "platform/NativeBridgeInterface.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqCheckVersion> registered;

}  // namespace

void QFReqCheckVersion::MakePacket(JSONObject& json) {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    json.AddField("app_version", phone.getAppVersion());
    json.AddField("app_id", phone.getBundleID());
}

void QFReqCheckVersion::ReqCheckVersion(JSONRef json) {
    QFNetwork& network = QFNetwork::Instance();
    network.update_code = json["update_code"].Int32();
    network.latest_version_url = json["latest_version_url"].Str();
    network.CDN_contents_root_url = json["CDN_contents_root_url"].Str();
    network.CDN_rsc_url = json["CDN_rsc_url"].Str();
}

}  // namespace gh
