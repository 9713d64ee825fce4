#include "ui/LocalizedText.h"

#include "engine/base/PerRun.h"
#include "engine/text/Strings.h"
#include "ui/LanguageCode.h"
#include "ui/ScreenTexts.h"

namespace gh {
namespace {

struct MainTexts : ScreenTexts {
    std::string languageCode = LanguageCode::GetDefaultLanCode();
};

}  // namespace

void LocalizedText::Init(std::string_view languageCode) {
    const bool supported = LanguageCode::SupportedLanguage::IsSupportLanCode(languageCode);
    PerRun<MainTexts>().languageCode = supported ? Strings::ToUpper(languageCode) : LanguageCode::GetDefaultLanCode();
    InitLanguageChange(GetLanguageCode());
    ScreenTexts::RenewLabels();
}

void LocalizedText::InitLanguageChange(std::string_view languageCode) {
    PerRun<MainTexts>().Load("Texts/UI_str", languageCode);
}

const std::string& LocalizedText::GetLanguageCode() {
    return PerRun<MainTexts>().languageCode;
}

std::string LocalizedText::GetList(std::string_view key, std::span<const FormatArg> arguments) {
    return PerRun<MainTexts>().Get(key, arguments);
}

bool LocalizedText::Contains(std::string_view key) {
    return PerRun<MainTexts>().Contains(key);
}

}  // namespace gh
