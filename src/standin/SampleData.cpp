#include "standin/SampleData.h"

#include <utility>

#include "core/FileUtil.h"
#include "core/Security.h"
#include "data/schema/GhRSC.h"
#include "data/wire/GhRSCProtocol.h"
#include "engine/base/Error.h"
#include "engine/base/Folders.h"
#include "net/QFSecManager.h"

namespace gh {

const SampleData& SampleData::Get() {
    static std::unique_ptr<const SampleData> last;  // The build does not change while a process runs; a key may.
    if (QFSecManager::FILES_KEY.empty()) QFSecManager::LoadKey();
    const std::string &key = QFSecManager::FILES_KEY, &iv = QFSecManager::FILES_IV;
    if (!last || last->key_ != key || last->iv_ != iv) last.reset(new SampleData(key, iv));
    return *last;
}

SampleData::SampleData(std::string key, std::string iv) : key_(std::move(key)), iv_(std::move(iv)) {
    const auto path = Folders::Get().built / "GhRSC.dat";
    file_ = FileUtil::readFile(path);
    auto plain = Security::DecryptBytes(file_, key_, iv_);
    if (!plain) throw Error(path.string() + " is damaged, or was packed with other keys");
    plain_ = std::move(*plain);
    tables_ = CopyOfTables();
}

int32_t SampleData::Version() const {
    return tables_->version;
}

std::unique_ptr<GhRSC> SampleData::CopyOfTables() const {
    return GhRSCProtocol::FromBytes<GhRSC>(plain_);
}

}  // namespace gh
