#include "support/DiskCopy.h"

#include "engine/base/Folders.h"

namespace gh {
namespace {

void CopyFolder(const std::filesystem::path& from, const std::filesystem::path& to) {
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
}

}  // namespace

DiskCopy::DiskCopy() {
    CopyFolder(Folders::Get().data, folder_.Path());
}

void DiskCopy::PutBack() const {
    const std::filesystem::path& data = Folders::Get().data;
    for (const auto& entry : std::filesystem::directory_iterator(data)) std::filesystem::remove_all(entry);
    CopyFolder(folder_.Path(), data);
}

}  // namespace gh
