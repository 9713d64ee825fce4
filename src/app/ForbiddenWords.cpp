#include "app/ForbiddenWords.h"

#include <algorithm>
#include <functional>
#include <regex>

#include "app/AssetBundleManager.h"
#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/PerRun.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

// The scripts with two cases that players write in: Latin with its western letters, Greek and Cyrillic.
char32_t ToUpper(char32_t letter) {
    const auto within = [letter](char32_t first, char32_t last) { return letter >= first && letter <= last; };
    const bool isLower = within(U'a', U'z') || within(U'à', U'ö') || within(U'ø', U'þ') || within(U'α', U'ρ') ||
                         within(U'σ', U'ω') || within(U'а', U'я');
    return isLower ? letter - 0x20 : letter;
}

std::u32string UpperLetters(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters += ToUpper(Utf::Take(text));
    return letters;
}

struct Lists {
    ForbiddenWords nicknames, chat;
};

const ForbiddenWords& Loaded(ForbiddenWords& list, std::string_view name) {
    if (list.IsEmpty()) {
        const std::string file = AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::TXT);
        if (const auto text = ContentsManager::LoadExcepted<TextAsset>("Texts/", file)) {
            list = ForbiddenWords(Strings::Lines(text->Text()));
        }
    }
    return list;
}

}  // namespace

const ForbiddenWords& ForbiddenWords::InNicknames() {
    return Loaded(PerRun<Lists>().nicknames, "prohibited_nickname");
}

const ForbiddenWords& ForbiddenWords::InChat() {
    return Loaded(PerRun<Lists>().chat, "prohibited_chat");
}

ForbiddenWords::ForbiddenWords(const std::vector<std::string>& words) {
    for (const std::string& line : words) {
        if (const std::string_view word = Strings::Trim(line); !word.empty()) words_.push_back(UpperLetters(word));
    }
    std::ranges::sort(words_, std::greater(), [](const std::u32string& word) { return word.size(); });
}

bool ForbiddenWords::OccurIn(std::string_view text) const {
    const std::u32string letters = UpperLetters(text);
    return std::ranges::any_of(words_, [&](const auto& word) { return letters.find(word) != letters.npos; });
}

std::string ForbiddenWords::Mask(std::string_view text) const {
    const std::u32string letters = UpperLetters(text);
    std::string masked;
    for (std::u32string_view rest = letters; !rest.empty();) {
        const auto word = std::ranges::find_if(words_, [&](const auto& each) { return rest.starts_with(each); });
        if (word == words_.end()) {
            Utf::Append(masked, Utf::Take(text));
            rest.remove_prefix(1);
        } else {
            masked += "***";
            for (size_t i = 0; i < word->size(); ++i) Utf::Take(text);
            rest.remove_prefix(word->size());
        }
    }
    return masked;
}

std::string ForbiddenWords::MaskOutside(std::string_view text, const std::string& pattern) const {
    if (pattern.empty() || !OccurIn(text)) return Mask(text);
    const std::regex spared(pattern);
    const char* rest = text.data();
    const char* const end = rest + text.size();
    std::string masked;
    for (std::cregex_iterator match(rest, end, spared), last; match != last; ++match) {
        masked += Mask({rest, (*match)[0].first}) + match->str();
        rest = (*match)[0].second;
    }
    return masked + Mask({rest, end});
}

}  // namespace gh
