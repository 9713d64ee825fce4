#include "ui/LanguageCode.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "engine/device/Application.h"
#include "engine/text/Format.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Strings.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

constexpr std::array<std::string_view, 8> kSupported = {"ENG", "KOR", "JPN", "ZHO", "CHI", "FRA", "DEU", "THA"};

struct Language {
    std::string_view tag;  // As the device names it; it begins with the two-letter code.
    std::string_view name, iso639_2, gameCode;
};

// The game tells the two scripts of Chinese apart by the two three-letter codes of that language.
constexpr Language kLanguages[] = {
    {"ar", "Arabic", "ara", "ARA"},    {"zh-Hant", "ChineseTraditional", "zho", "ZHO"},
    {"zh", "Chinese", "chi", "CHI"},   {"cs", "Czech", "cze", "CZE"},
    {"da", "Danish", "dan", "DAN"},    {"nl", "Dutch", "dut", "DUT"},
    {"en", "English", "eng", "ENG"},   {"fi", "Finnish", "fin", "FIN"},
    {"fr", "French", "fre", "FRA"},    {"de", "German", "ger", "DEU"},
    {"el", "Greek", "gre", "GRE"},     {"he", "Hebrew", "heb", "HEB"},
    {"hu", "Hungarian", "hun", "HUN"}, {"id", "Indonesian", "ind", "IND"},
    {"it", "Italian", "ita", "ITA"},   {"ja", "Japanese", "jpn", "JPN"},
    {"ko", "Korean", "kor", "KOR"},    {"no", "Norwegian", "nor", "NOR"},
    {"pl", "Polish", "pol", "POL"},    {"pt", "Portuguese", "por", "POR"},
    {"ro", "Romanian", "rum", "RUM"},  {"ru", "Russian", "rus", "RUS"},
    {"es", "Spanish", "spa", "SPA"},   {"sv", "Swedish", "swe", "SWE"},
    {"th", "Thai", "tha", "THA"},      {"tr", "Turkish", "tur", "TUR"},
    {"uk", "Ukrainian", "ukr", "UKR"}, {"vi", "Vietnamese", "vie", "VIE"},
};

Language FindLanguage(const auto& matches) {
    const auto language = std::ranges::find_if(kLanguages, matches);
    return language == std::end(kLanguages) ? Language{} : *language;
}

Language DeviceLanguage() {
    const std::string tag = Application::SystemLanguage() + "-";
    return FindLanguage([&](const Language& language) { return tag.starts_with(std::string(language.tag) + "-"); });
}

std::string TwoLetters(const Language& language) {
    return std::string(language.tag.substr(0, 2));
}

bool ListHolds(std::string_view jsonList, std::string_view code) {
    const JSONObject list = JSONObject::Parse(jsonList);
    for (const JSONRef entry : list) {
        if (Strings::EqualsIgnoreCase(entry.Str(), code)) return true;
    }
    return false;
}

}  // namespace

std::span<const std::string_view> LanguageCode::SupportedLanguage::GetSupportLanCodes() {
    return kSupported;
}

bool LanguageCode::SupportedLanguage::IsSupportLanCode(std::string_view code) {
    return std::ranges::find(kSupported, Strings::ToUpper(code)) != kSupported.end();
}

std::string LanguageCode::GetGameLanguageCode() {
    return std::string(DeviceLanguage().gameCode);
}

std::string LanguageCode::GetSystemLanguageCode(Kind kind) {
    const Language language = DeviceLanguage();
    if (kind == Kind::ISO639_1) return TwoLetters(language);
    return std::string(kind == Kind::FullName ? language.name : language.iso639_2);
}

std::string LanguageCode::ISO639_2_To_ISO639_1(std::string_view code) {
    return TwoLetters(FindLanguage([&](const Language& language) {
        return Strings::EqualsIgnoreCase(code, language.iso639_2) || Strings::EqualsIgnoreCase(code, language.gameCode);
    }));
}

std::string LanguageCode::GetNewLanguageCode(std::string_view storedCode) {
    UserCommonData& preferences = UserDataManager::CommonData();
    const std::string device = GetGameLanguageCode();
    const bool switches = storedCode == GetDefaultLanCode() && SupportedLanguage::IsSupportLanCode(device) &&
                          ListHolds(preferences.new_language_list(), device);
    const std::string language(switches ? device : storedCode);
    if (switches) preferences.currentLanguage.Set(device);
    if (preferences.new_language_list() != "[]") preferences.new_language_list.Set("[]");
    return language;
}

std::string LanguageCode::GetCurrencyValueByShopItem(const Shop& offer) {
    return Format(Game::RSC().currency_code->GetFormatedStringByCode("USD"), offer.currency_amount);
}

}  // namespace gh
