#include "net/QFSecManager.h"

#include <tuple>

#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

const ResetAtRunEnd resetQFSecManager(QFSecManager::aes_key, QFSecManager::FILES_KEY, QFSecManager::FILES_IV);

}  // namespace

void QFSecManager::LoadKey() {
    const auto path = Settings::KeyFile();
    const auto text = Files::ReadText(path);
    if (!text) throw Error(Format("the key file {0} is missing", path.string()));

    const JSONObject keys = JSONObject::Parse(*text);
    const auto key = [&](std::string_view name) {
        std::string value = keys[name].Str();
        if (value.empty()) throw FormatError(Format("the key file {0} lacks \"{1}\"", path.string(), name));
        return value;
    };
    std::tie(aes_key, FILES_KEY, FILES_IV) = std::tuple{key("aes"), key("asset_key"), key("asset_iv")};
}

}  // namespace gh
