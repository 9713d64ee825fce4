#include "engine/words/Headed.h"

#include "engine/scene/FieldList.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

const TemplateComponent<Headed> registered("headed");

}  // namespace

void Headed::Fields(FieldList& field) {
    field.Copied(heading);
}

void Headed::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!word.IsText()) word.Refuse();
        heading = word.value;
    }
}

}  // namespace gh
