/*
 * Sets one font size on a list of labels at Start, chosen by the current language. ReadValue turns
 * text such as KOR:30 into an enum value and a size, GetLanCode turns that value into a language
 * code, and Start compares the code with the current one and falls back to the default size.
 */
#include "ui/widgets/UITextFontSizeLocalize.h"

#include <algorithm>
#include <array>

#include "engine/base/Error.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const TemplateComponent<UITextFontSizeLocalize> registered("UITextFontSizeLocalize");

}  // namespace

void ReadValue(std::string_view text, UITextFontSizeLocalize::FontSizeInfo& info) {
    // In the order of LOCALIZE_FONT_TYPE, because the index found here is cast to it: JPN is at 2
    // and becomes JPN.
    constexpr std::array<std::string_view, 9> kNames = {"ENG", "KOR", "JPN", "ZHO", "CHI", "SPA", "FRA", "DEU", "RUS"};
    const size_t colon = text.find(':');
    const auto name = std::ranges::find(kNames, text.substr(0, colon));
    if (colon == std::string_view::npos || name == kNames.end())
        throw FormatError("a font size is written like KOR:30");
    info.supportLan = static_cast<UITextFontSizeLocalize::LOCALIZE_FONT_TYPE>(name - kNames.begin());
    ReadValue(text.substr(colon + 1), info.fontSize);
}

std::string_view UITextFontSizeLocalize::FontSizeInfo::GetLanCode() const {
    const auto codes = LanguageCode::SupportedLanguage::GetSupportLanCodes();
    const auto place = static_cast<size_t>(supportLan);
    // A place past the end of the supported codes gives an empty code instead of a read outside
    // the list.
    return place < codes.size() ? codes[place] : "";
}

void UITextFontSizeLocalize::Start() {
    int size = defaultFontSize;
    for (const FontSizeInfo& info : fontSizeInfo) {
        if (info.GetLanCode() == LocalizedText::GetLanguageCode()) size = info.fontSize;
    }
    for (SpriteText* label : effectFontList) {
        if (label) label->characterSize = static_cast<float>(size);
    }
}

void UITextFontSizeLocalize::Fields(FieldList& field) {
    field("effectFontList", effectFontList);
    field("fontSizeInfo", fontSizeInfo);
    field("defaultFontSize", defaultFontSize);
}

}  // namespace gh
