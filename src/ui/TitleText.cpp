#include "ui/TitleText.h"

#include "engine/base/PerRun.h"
#include "ui/ScreenTexts.h"

namespace gh {
namespace {

struct StartUpTexts : ScreenTexts {};

}  // namespace

void TitleText::Init(std::string_view languageCode) {
    PerRun<StartUpTexts>().Load("Texts/title_str", languageCode);
    ScreenTexts::RenewLabels();
}

std::string TitleText::GetList(std::string_view key, std::span<const FormatArg> arguments) {
    return PerRun<StartUpTexts>().Get(key, arguments);
}

bool TitleText::Contains(std::string_view key) {
    return PerRun<StartUpTexts>().Contains(key);
}

}  // namespace gh
