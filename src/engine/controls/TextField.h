#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/controls/SpriteControl.h"

namespace gh {

struct KeyStroke;

enum class KeyboardKind { Default = 0, NumberPad = 4, NamePhonePad = 6 };

// A line that the player types into, shown on the child "Text". A tap gives it the focus (UIManager::SetFocus); its
// change handlers run after each edit. Lengths and places count UTF-16 units.
//
//     Name   field 400x60 maxLength=30 keyboard=numbers
class TextField : public SpriteControl {
public:
    // Gets the text and the caret as an edit would leave them, and answers the text that the field takes.
    using Validator = std::function<std::string(TextField& field, const std::string& text, int& caret)>;

    KeyboardKind keyboard = KeyboardKind::Default;
    int maxLength = 0;  // Of what is typed; 0 for none.
    Vector2 caretSize{2, 24};
    Handlers<TextField&> onFocus;
    Handlers<TextField&> onCommit;  // The field has lost the focus by then.
    Validator validate;

    TextField() : SpriteControl({400, 60}) {}

    const std::string& Text() const override { return text_; }
    void SetText(std::string_view text) override;  // Puts the caret at its end and runs no handler.
    int Caret() const { return caret_; }
    void SetCaret(int place);
    void Submit();  // For a button beside it: the same as the Done key, or the way into an empty field.

    bool HasFocus() const;
    bool AcceptsFocus() const;
    void OnKey(const KeyStroke& stroke);

    bool AnswersTaps() const override { return true; }
    void OnAdded() override;
    void Fields(FieldList& field) override;

protected:
    void OnTapped() override;
    bool ReadWord(const TemplateWord& word) override;

private:
    std::string Typeable(std::string_view text) const;
    void Edit(std::string beforeCaret, std::string_view afterCaret);

    std::string text_;
    int caret_ = 0;
};

}  // namespace gh
