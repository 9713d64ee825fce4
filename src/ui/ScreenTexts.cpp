#include "ui/ScreenTexts.h"

#include "engine/base/Missing.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Strings.h"
#include "ui/LanguageCode.h"

namespace gh {

void ScreenTexts::Load(std::string_view path, std::string_view languageCode) {
    const std::string english = LanguageCode::GetDefaultLanCode();
    if (!loaded_) loaded_ = english_.LoadFromCSV(path, english);
    own_ = {};
    if (!Strings::EqualsIgnoreCase(languageCode, english)) own_.LoadFromCSV(path, languageCode);
}

std::string ScreenTexts::Get(std::string_view key, std::span<const FormatArg> arguments) const {
    if (!loaded_) return {};
    const bool isTranslated = own_.Contains(key) && !own_.Get(key).empty();
    if (!key.empty() && !Contains(key)) Missing::Note("words", key);
    return (isTranslated ? own_ : english_).GetList(key, arguments);
}

void ScreenTexts::RenewLabels() {
    for (SpriteText* label : GameObject::FindComponentsInScenes<SpriteText>()) label->Translate();
}

}  // namespace gh
