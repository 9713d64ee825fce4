#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/layout/TemplateLayout.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateLines.h"

namespace gh {

// Builds the objects that a template's text describes. The engine's own; the game uses Template::Parse.
class TemplateReader {
public:
    TemplateReader(std::string_view fileName, const Template::Resolver& resolve);

    std::vector<std::unique_ptr<GameObject>> Read(std::string_view text);
    bool FitsDisplay() const { return fitsDisplay_; }  // Whether what it has read depends on the display's shape.

private:
    struct Reference {
        const FieldList::Field* field;
        TemplateWord word;
        Component* component;
    };

    // What a line is indented under.
    struct Scope {
        GameObject& object;  // Its path begins here.
        LayoutBox* box;      // None for a root.
        std::string choice;  // What `*` stands for.
        int depth = 0;
    };

    void ReadLine(const TemplateLine& line, const Scope& scope);
    LayoutBox& ReadObject(const TemplateLine& line, std::string_view path, const Scope& scope);
    LayoutBox& ReadGroup(const TemplateLine& line, const std::string& name, const Scope& scope);
    void ReadCaption(const TemplateLine& line, const Scope& control);
    static void Seat(LayoutBox& box, const TemplateLine& line, LayoutBox& holder);
    static void DropVacantPlaces(LayoutBox& box);

    GameObject& ObjectAt(std::string_view path, GameObject& parent, bool evenIfThere);
    void ReadWords(std::span<const TemplateWord> words, LayoutBox& box);
    bool ReadObjectWord(const TemplateWord& word, LayoutBox& box);
    bool ReadFieldWord(const TemplateWord& word, Component& component);
    void Use(std::string_view path, LayoutBox& box);
    void Count(size_t objects);

    std::string_view fileName_;
    const Template::Resolver& resolve_;
    std::vector<Reference> references_;
    TemplateLayout layout_;
    std::unordered_set<const GameObject*> copies_;  // The objects that `use=` has brought.
    size_t objectCount_ = 0;
    bool fitsDisplay_ = false;
    int line_ = 1;  // The line that a mistake is told with.
};

}  // namespace gh
