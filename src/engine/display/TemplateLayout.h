#pragma once

#include <unordered_map>

namespace gh {

class GameObject;
struct TemplateWord;

// Gives a place to the objects of a template that name none, so that nothing lies on top of anything else. It runs
// once, when the template is read; content/ui/README.md tells its rules and words.
class TemplateLayout {
public:
    // Takes `row`, `column`, `stack`, `grid=`, `gap=`, `pad=` and `behind`; answers whether the word was one of these.
    bool ReadWord(const TemplateWord& word, const GameObject& object);
    void NotePlaced(const GameObject& object);
    // The object took over another template, whose objects have their places already.
    void NoteUse(const GameObject& object);

    void Apply(GameObject& root);

    enum class Arrangement { Flow, Row, Column, Grid, Stack };

    struct Hints {
        Arrangement arrangement = Arrangement::Flow;
        int columns = 0;
        float gap = 16, pad = 24;
        bool placed = false, behind = false, used = false;
    };

private:
    std::unordered_map<const GameObject*, Hints> hints_;
};

}  // namespace gh
