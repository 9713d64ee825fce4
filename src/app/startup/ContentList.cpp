#include "app/startup/ContentList.h"

#include "app/startup/Download.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "net/PacketSecurity.h"

namespace gh {
namespace {

std::string Print(const FileStamp& stamp) {
    return Format("{0}|{1:X8}", stamp.size, stamp.crc);
}

std::optional<FileStamp> ParseStamp(std::string_view text) {
    const std::vector<std::string> cells = Strings::Split(text, '|');
    if (cells.size() != 2) return std::nullopt;
    const auto size = TryParseNumber<int64_t>(cells[0]);
    const auto crc = TryParseHex(cells[1]);
    if (!size || !crc || *size < 0 || *size > ContentList::kLargestBundle) return std::nullopt;
    return FileStamp{*size, *crc};
}

// What stands before and behind the first separator.
std::pair<std::string_view, std::string_view> CutAt(char separator, std::string_view text) {
    const size_t at = text.find(separator);
    return {text.substr(0, at), at == text.npos ? std::string_view() : text.substr(at + 1)};
}

}  // namespace

std::optional<ContentList> ContentList::Decipher(ByteView enciphered, std::string_view key) {
    const auto text = PacketSecurity::Decrypt(AsText(enciphered), key);
    if (!text) return std::nullopt;
    const auto [head, lines] = CutAt('\n', *text);
    if (ParseStamp(head) != FileStamp::Of(AsBytes(lines))) return std::nullopt;

    ContentList list;
    for (const std::string& line : Strings::Lines(lines)) {
        const auto [name, stampText] = CutAt('|', line);
        const auto stamp = ParseStamp(stampText);
        if (!stamp || !IsPlainFileName(name)) return std::nullopt;
        list.files.Add(name, *stamp);
    }
    return list.files.Count() > 0 ? std::optional(std::move(list)) : std::nullopt;
}

Bytes ContentList::Encipher(std::string_view key) const {
    std::string lines;
    for (const auto& file : files) lines += Format("{0}|{1}\n", file.Key, Print(file.Value));
    return ToBytes(PacketSecurity::Encrypt(Print(FileStamp::Of(AsBytes(lines))) + "\n" + lines, key));
}

}  // namespace gh
