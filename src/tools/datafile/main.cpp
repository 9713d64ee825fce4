// Turns a folder of table files into the client's enciphered static data file, and back.

#include <filesystem>
#include <iostream>
#include <span>

#include "data/schema/GhRSC.h"
#include "data/wire/GhRSCProtocol.h"
#include "data/wire/TextForm.h"
#include "engine/codes/Crc32.h"
#include "engine/codes/Hex.h"
#include "engine/codes/Rijndael.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/text/JSONObject.h"

namespace gh {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kUsage =
    "usage: datafile pack FOLDER FILE [--keys KEYFILE]\n"
    "       datafile unpack FILE FOLDER [--keys KEYFILE]\n";

Bytes Demand(const fs::path& file) {
    auto bytes = Files::Read(file);
    if (!bytes) throw Error(file.string() + ": there is no such file");
    return std::move(*bytes);
}

Rijndael256 Cipher() {
    const fs::path file = Settings::KeyFile();
    const JSONObject keys = JSONObject::Parse(ToText(Demand(file)));
    try {
        return Rijndael256(Hex::Decode(keys["asset_key"].Str()));
    } catch (const Error&) {
        throw Error(file.string() + ": \"asset_key\" must be 32, 48 or 64 hexadecimal digits");
    }
}

TextForm::Files ReadTables(const fs::path& folder) {
    TextForm::Files files;
    if (!fs::is_directory(folder)) return files;
    for (const fs::path& file : fs::directory_iterator(folder)) {
        if (file.extension() == TextForm::kExtension) files[file.filename().string()] = AsText(Demand(file));
    }
    return files;
}

std::unique_ptr<GhRSC> ParseFolder(const fs::path& folder) {
    const TextForm::Files files = ReadTables(folder);
    if (files.empty()) throw Error(folder.string() + ": there are no table files here");
    try {
        return TextForm::Parse(files);
    } catch (const FormatError& mistake) {
        throw Error((folder / "").string() + mistake.what());
    }
}

// Without a version, the data gets one that follows from the tables: other tables, other version.
void Pack(const fs::path& folder, const fs::path& file) {
    const auto root = ParseFolder(folder);
    if (root->version == 0) root->version = static_cast<int32_t>(Crc32(GhRSCProtocol::ToBytes(*root)) % 100'000) + 1;
    Files::Write(file, Cipher().Encrypt(GhRSCProtocol::ToBytes(*root)), Files::Purpose::Share);
}

std::unique_ptr<GhRSC> ReadRoot(const fs::path& file, ByteView plain) {
    try {
        return GhRSCProtocol::FromBytes<GhRSC>(plain);
    } catch (const Error& damage) {
        throw Error(file.string() + ": " + damage.what());
    }
}

void Unpack(const fs::path& file, const fs::path& folder) {
    // Files that are there hold somebody's comments, or would come back as tables with the next packing.
    if (!ReadTables(folder).empty()) throw Error(folder.string() + ": there are table files here already");
    const auto plain = Cipher().Decrypt(Demand(file));
    if (!plain) throw Error(file.string() + ": this is no data file, or it was made with another key");
    const auto root = ReadRoot(file, *plain);
    for (const auto& [name, text] : TextForm::Print(*root))
        Files::WriteText(folder / name, text, Files::Purpose::Share);
    if (GhRSCProtocol::ToBytes(*root) != *plain) {
        std::cerr << file.string() << ": note: the file holds unknown fields or is laid out in another way; "
                  << "packing gives the same tables in other bytes\n";
    }
}

// A misspelt option must not pass: the file would be made with the default key, and nobody would know.
bool HasOnlyKnownOptions(std::span<char*> words) {
    for (size_t at = 0; at < words.size(); ++at) {
        const std::string_view word = words[at];
        const bool namesKeys = word.starts_with("--keys=") || (word == "--keys" && at + 1 < words.size());
        if (word.starts_with("--") && !namesKeys) return false;
    }
    return true;
}

int Run(int argc, char** argv) {
    const std::vector<std::string> arguments = Settings::ReadCommandLine(argc, argv);
    const bool isWellFormed = arguments.size() == 3 && HasOnlyKnownOptions({argv, argv + argc});
    if (isWellFormed && arguments[0] == "pack") {
        Pack(arguments[1], arguments[2]);
    } else if (isWellFormed && arguments[0] == "unpack") {
        Unpack(arguments[1], arguments[2]);
    } else {
        std::cerr << kUsage;
        return 2;
    }
    return 0;
}

}  // namespace
}  // namespace gh

int main(int argc, char** argv) {
    try {
        return gh::Run(argc, argv);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
