#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/display/TemplateLayout.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateLines.h"

namespace gh {

// Builds the objects that a template's text describes. The engine's own; the game uses Template::Parse.
class TemplateReader {
public:
    TemplateReader(std::string_view fileName, const Template::Resolver& resolve);

    std::vector<std::unique_ptr<GameObject>> Read(std::string_view text);

private:
    struct Reference {
        const FieldList::Field* field;
        const TemplateWord* word;
        Component* component;
    };

    void ReadLine(const TemplateLine& line, GameObject& parent);
    GameObject& ObjectAt(std::string_view path, GameObject& parent, bool evenIfThere);
    void ReadWords(std::span<const TemplateWord> words, GameObject& object);
    bool ReadObjectWord(const TemplateWord& word, GameObject& object);
    bool ReadFieldWord(const TemplateWord& word, Component& component);
    void Use(std::string_view path, GameObject& object);
    void Count(size_t objects);

    std::string_view fileName_;
    const Template::Resolver& resolve_;
    std::vector<Reference> references_;
    TemplateLayout layout_;
    size_t objectCount_ = 0;
    int line_ = 1;  // The line that a mistake is told with.
};

}  // namespace gh
