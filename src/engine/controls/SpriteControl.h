#pragma once

#include <string>
#include <string_view>

#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"

namespace gh {

class SpriteText;

// A control that shows a picture. Its touch area follows its size until that is given one of its own (`touch=240x90`).
// A quoted text or `key=` in its template line becomes a label on the child "Text".
class SpriteControl : public Sprite, public Control {
public:
    using Component::Object;

    SpriteText* Label() const;  // On its object, on the child "Text", or else the first below it.
    virtual const std::string& Text() const;
    virtual void SetText(std::string_view text);  // Makes a label when there is none.

    Component& AsComponent() override { return *this; }
    bool LetsTouchesThrough() const override { return hidden; }
    std::optional<Rect> TouchableArea() const override { return VisibleArea(); }
    void OnAdded() override;
    void Fields(FieldList& field) override;

protected:
    explicit SpriteControl(Vector2 defaultSize);

    SpriteText& CaptionChild();
    bool ReadWord(const TemplateWord& word) override;
};

}  // namespace gh
