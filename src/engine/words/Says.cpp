#include "engine/words/Says.h"

#include <utility>

#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/TemplateWord.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

const TemplateComponent<Says> registered("says");

}  // namespace

void Says::On(GameObject& object, std::string words) {
    object.GetOrAddComponent<Says>().constant_ = std::move(words);
}

void Says::On(GameObject& object, std::function<std::string()> words) {
    object.GetOrAddComponent<Says>().words_ = std::move(words);
}

std::string Says::InWords() const {
    if (words_) return words_();
    const auto* label = Object().GetComponent<SpriteText>();
    if (!label) return constant_;
    const std::string text = label->PlainText();
    return text.empty() ? "" : Strings::Replace(constant_, "{0}", text);
}

void Says::Fields(FieldList& field) {
    field.Copied(constant_);
}

void Says::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!word.IsText()) word.Refuse();
        constant_ = word.value;
    }
}

}  // namespace gh
