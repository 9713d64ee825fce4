#include "engine/words/Says.h"

#include <utility>

#include "engine/scene/FieldList.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

const TemplateComponent<Says> registered("says");

}  // namespace

void Says::On(GameObject& object, std::function<std::string()> words) {
    object.GetOrAddComponent<Says>().words_ = std::move(words);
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
