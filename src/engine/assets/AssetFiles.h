#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/codes/Bytes.h"

namespace gh {

// Where an AssetLibrary finds its files. A folder is empty or ends in "/".
class AssetFiles {
public:
    virtual ~AssetFiles() = default;

    virtual std::vector<std::string> List(std::string_view folder) const = 0;  // The files' own names, sorted.
    virtual Bytes Read(std::string_view path) const = 0;                       // Of a listed file.
};

class DiskFiles final : public AssetFiles {
public:
    explicit DiskFiles(std::filesystem::path root) : root_(std::move(root)) {}

    std::vector<std::string> List(std::string_view folder) const override;
    Bytes Read(std::string_view path) const override;

private:
    std::filesystem::path root_;
};

// The files of a bundle, whose paths match in any case of letters. Packed, they are
//
//     "GHB1", the CRC-32 of all that follows, and for each file: the length of its path, the path, its size, its bytes
//
// with each number in four bytes, the lowest first.
class PackedFiles final : public AssetFiles {
public:
    static PackedFiles OfFolder(const std::filesystem::path& folder, std::string_view pathPrefix);
    static PackedFiles Unpack(ByteView packed);  // Raises a FormatError.
    Bytes Pack() const;

    std::vector<std::string> List(std::string_view folder) const override;
    Bytes Read(std::string_view path) const override;

private:
    struct File {
        std::string path;
        std::function<Bytes()> read;
    };

    void Add(std::string path, std::function<Bytes()> read);

    std::map<std::string, File> byLowerPath_;
};

}  // namespace gh
