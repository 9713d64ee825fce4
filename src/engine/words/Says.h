#pragma once

#include <functional>
#include <span>
#include <string>

#include "engine/scene/Component.h"
#include "engine/words/Told.h"

namespace gh {

// Gives an object its words, in a template or in code, where no component of its own can:
//
//     Button_L    .button .square "◀" says "The emblem before it"
//     Text_Rate   .value says "{0} chance"       # {0} is what the text itself shows.
//     Says::On(button, [this] { return skill_->field_name; });
//
// A blank keeps it silent, where something beside it tells the same; an empty text lets it speak for itself again.
class Says : public Component, public Told {
public:
    static void On(GameObject& object, std::string words);
    static void On(GameObject& object, std::function<std::string()> words);

    std::string InWords() const override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    std::string constant_;
    std::function<std::string()> words_;
};

}  // namespace gh
