/*
 * Turns the server's list into a map by name and keeps the version of the static data file for the
 * game.
 */
#include "data/QFReqGetRscVersion.h"

#include <utility>

#include "app/Game.h"
#include "net/QFNetResult.h"
#include "net/RequestKind.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqGetRscVersion> registered;

}  // namespace

void QFReqGetRscVersion::ReqGetRscVersion(JSONRef json, QFNetResult& netResult) {
    Versions versions;
    for (const JSONRef dataSet : json["version"]) versions[dataSet["name"].Str()] = dataSet["ver"].Int32();
    // Without this entry the old version stays.
    if (const auto file = versions.find("version"); file != versions.end()) Game::RSCVersion = file->second;
    netResult.outputs["versions"] = std::move(versions);
}

}  // namespace gh
