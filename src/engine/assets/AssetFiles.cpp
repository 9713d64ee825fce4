#include "engine/assets/AssetFiles.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/Error.h"
#include "engine/codes/Crc32.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

constexpr std::string_view kSignature = "GHB1";
constexpr size_t kNumberSize = 4;

void Append(Bytes& to, ByteView bytes) {
    to.insert(to.end(), bytes.begin(), bytes.end());
}

void AppendNumber(Bytes& to, size_t number) {
    if (number > std::numeric_limits<uint32_t>::max()) throw OverflowError("a file is too large for a bundle");
    for (size_t i = 0; i < kNumberSize; ++i) to.push_back(static_cast<uint8_t>(number >> 8 * i));
}

ByteView Take(ByteView& rest, size_t count) {
    if (count > rest.size()) throw FormatError("the bundle is cut short");
    return std::exchange(rest, rest.subspan(count)).first(count);
}

uint32_t TakeNumber(ByteView& rest) {
    const ByteView bytes = Take(rest, kNumberSize);
    return bytes[0] | bytes[1] << 8 | bytes[2] << 16 | uint32_t{bytes[3]} << 24;
}

}  // namespace

std::vector<std::string> DiskFiles::List(std::string_view folder) const {
    std::vector<std::string> names;
    std::error_code noSuchFolder;
    for (const auto& entry : std::filesystem::directory_iterator(root_ / folder, noSuchFolder)) {
        if (entry.is_regular_file()) names.push_back(entry.path().filename());
    }
    std::ranges::sort(names);
    return names;
}

Bytes DiskFiles::Read(std::string_view path) const {
    auto bytes = Files::Read(root_ / path);
    if (!bytes) throw FileError("read", root_ / path, make_error_code(std::errc::no_such_file_or_directory));
    return std::move(*bytes);
}

PackedFiles PackedFiles::OfFolder(const std::filesystem::path& folder, std::string_view pathPrefix) {
    PackedFiles files;
    const DiskFiles disk(folder);
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string path = entry.path().lexically_relative(folder).generic_string();
        if (entry.is_regular_file()) files.Add(std::string(pathPrefix) + path, [=] { return disk.Read(path); });
    }
    return files;
}

PackedFiles PackedFiles::Unpack(ByteView packed) {
    if (AsText(Take(packed, kSignature.size())) != kSignature) throw FormatError("this is no bundle");
    if (const uint32_t checksum = TakeNumber(packed); checksum != Crc32(packed)) {
        throw FormatError("the bundle is damaged");
    }
    PackedFiles files;
    while (!packed.empty()) {
        const ByteView path = Take(packed, TakeNumber(packed));
        const ByteView bytes = Take(packed, TakeNumber(packed));
        files.Add(ToText(path), [copy = Bytes(bytes.begin(), bytes.end())] { return copy; });
    }
    return files;
}

Bytes PackedFiles::Pack() const {
    Bytes body;
    for (const auto& [lowerPath, file] : byLowerPath_) {
        const Bytes bytes = file.read();
        for (const ByteView piece : {AsBytes(file.path), ByteView(bytes)}) {
            AppendNumber(body, piece.size());
            Append(body, piece);
        }
    }
    Bytes packed = ToBytes(kSignature);
    AppendNumber(packed, Crc32(body));
    Append(packed, body);
    return packed;
}

std::vector<std::string> PackedFiles::List(std::string_view folder) const {
    const std::string prefix = Strings::ToLower(folder);
    std::vector<std::string> names;
    for (auto it = byLowerPath_.lower_bound(prefix); it != byLowerPath_.end() && it->first.starts_with(prefix); ++it) {
        std::string name = it->second.path.substr(prefix.size());
        if (!Strings::Contains(name, "/")) names.push_back(std::move(name));
    }
    return names;
}

Bytes PackedFiles::Read(std::string_view path) const {
    return byLowerPath_.at(Strings::ToLower(path)).read();
}

void PackedFiles::Add(std::string path, std::function<Bytes()> read) {
    const auto [place, isNew] = byLowerPath_.try_emplace(Strings::ToLower(path));
    if (!isNew) throw FormatError("the bundle has two files named " + path);
    place->second = {std::move(path), std::move(read)};
}

}  // namespace gh
