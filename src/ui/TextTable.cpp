#include "ui/TextTable.h"

#include <algorithm>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Readings.h"
#include "engine/text/Strings.h"
#include "ui/LanguageCode.h"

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
    if (LoadFromText(file->Text(), languageCode)) return true;
    // Some languages may be missing, but each table speaks the one on which all others fall back.
    if (languageCode == LanguageCode::GetDefaultLanCode())
        Log::Error(std::string(path) + ": the first line names no column " + std::string(languageCode));
    return false;
}

bool TextTable::LoadFromText(std::string_view text, std::string_view languageCode) {
    const std::string named = std::string(languageCode).append("\n").append(text);
    auto column = Readings::Of<Column>(named, [&] { return ReadColumn(text, languageCode); });
    if (!column->exists) return false;
    column_ = std::move(column);
    return true;
}

TextTable TextTable::InLanguage(std::string_view path, std::string_view languageCode, bool isExcepted) {
    TextTable table;
    if (!table.LoadFromCSV(path, languageCode, isExcepted))
        table.LoadFromCSV(path, LanguageCode::GetDefaultLanCode(), isExcepted);
    return table;
}

TextTable::Column TextTable::ReadColumn(std::string_view text, std::string_view languageCode) {
    Column read;
    const auto lines = Strings::LinesInPlace(text);
    if (lines.empty()) return read;
    const auto header = Strings::SplitInPlace(lines.front(), '|');
    const auto language = std::find_if(header.begin() + 1, header.end(), [&](std::string_view code) {
        return Strings::EqualsIgnoreCase(code, languageCode);
    });
    if (language == header.end()) return read;
    const size_t column = language - header.begin();
    read.exists = true;

    for (const std::string_view line : std::span(lines).subspan(1)) {
        const auto cells = Strings::SplitInPlace(line, '|');
        if (cells.size() <= column || cells[0].empty()) continue;
        std::string key(cells[0]);
        if (read.texts.try_emplace(key, Strings::Replace(cells[column], "\\n", "\n")).second)
            read.keys.push_back(std::move(key));
    }
    return read;
}

std::string TextTable::GetList(std::string_view key, std::span<const FormatArg> arguments) const {
    const auto entry = column_->texts.find(key);
    if (entry == column_->texts.end()) return std::string(key);
    if (arguments.empty()) return entry->second;
    try {
        return FormatList(entry->second, arguments);
    } catch (const FormatError&) {
        return {};
    }
}

}  // namespace gh
