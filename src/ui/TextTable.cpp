#include "ui/TextTable.h"

#include <algorithm>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

constexpr std::string_view kBundle = "Texts/";

std::shared_ptr<TextAsset> LoadFile(std::string_view path, bool fromBundle) {
    if (!fromBundle) return ContentsManager::Load<TextAsset>(path);
    if (path.starts_with(kBundle)) path.remove_prefix(kBundle.size());
    return ContentsManager::LoadExcepted<TextAsset>(
        kBundle, AssetBundleManager::GetBundleObjectName(path, AssetBundleManager::TXT));
}

}  // namespace

bool TextTable::LoadFromCSV(std::string_view path, std::string_view languageCode, bool isExcepted) {
    if (path.empty() || languageCode.empty()) return false;
    const auto file = LoadFile(path, isExcepted);
    if (!file) return false;
    ContentsManager::UnloadAsset(file);
    return LoadFromText(file->Text(), languageCode);
}

bool TextTable::LoadFromText(std::string_view text, std::string_view languageCode) {
    const std::vector<std::string> lines = Strings::Lines(text);
    if (lines.empty()) return false;
    const std::vector<std::string> header = Strings::Split(lines.front(), '|');
    const auto language = std::find_if(header.begin() + 1, header.end(), [&](const std::string& code) {
        return Strings::EqualsIgnoreCase(code, languageCode);
    });
    if (language == header.end()) return false;
    const size_t column = language - header.begin();

    texts_.clear();
    keys_.clear();
    for (const std::string& line : std::span(lines).subspan(1)) {
        const std::vector<std::string> cells = Strings::Split(line, '|');
        if (cells.size() <= column || cells[0].empty()) continue;
        if (texts_.try_emplace(cells[0], Strings::Replace(cells[column], "\\n", "\n")).second) {
            keys_.push_back(cells[0]);
        }
    }
    return true;
}

std::string TextTable::GetList(std::string_view key, std::span<const FormatArg> arguments) const {
    const auto entry = texts_.find(key);
    if (entry == texts_.end()) return std::string(key);
    if (arguments.empty()) return entry->second;
    try {
        return FormatList(entry->second, arguments);
    } catch (const FormatError&) {
        return {};
    }
}

}  // namespace gh
