#include "engine/controls/TextField.h"

#include <algorithm>

#include "engine/controls/SpriteText.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Input.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"

namespace gh {
namespace {

const TemplateComponent<TextField> registered("field");

int LengthOf(std::string_view text) {
    return static_cast<int>(Utf::Length(text));
}

std::string_view WithoutLast(std::string_view text) {
    std::string_view rest = text, last;
    while (!rest.empty()) {
        last = rest;
        Utf::Take(rest);
    }
    return text.substr(0, text.size() - last.size());
}

}  // namespace

void TextField::SetText(std::string_view text) {
    text_ = Utf::Repair(text);
    caret_ = LengthOf(text_);
    SpriteText& caption = CaptionChild();
    caption.isCode = true;  // What is typed stands as it was typed.
    caption.SetText(text_);
}

void TextField::SetCaret(int place) {
    caret_ = LengthOf(Utf::Left(text_, std::max(place, 0)));
}

void TextField::Submit() {
    if (Strings::Trim(text_).empty()) return UIManager::Instance().SetFocus(this);
    onCommit.Call(*this, *this);
}

bool TextField::HasFocus() const {
    return UIManager::Instance().Focus() == this;
}

bool TextField::AcceptsFocus() const {
    return controlIsEnabled() && Object().ActiveInHierarchy();
}

void TextField::OnTapped() {
    UIManager::Instance().SetFocus(this);
}

void TextField::OnKey(const KeyStroke& stroke) {
    const std::string before = Utf::Left(text_, caret_);
    std::string_view after = std::string_view(text_).substr(before.size());
    switch (stroke.key) {
        case KeyStroke::Key::None: break;
        case KeyStroke::Key::Text:
            if (const std::string typed = Typeable(stroke.text); !typed.empty()) Edit(before + typed, after);
            break;
        case KeyStroke::Key::Erase:
            if (!before.empty()) Edit(std::string(WithoutLast(before)), after);
            break;
        case KeyStroke::Key::Left: caret_ = LengthOf(WithoutLast(before)); break;
        case KeyStroke::Key::Right:
            if (!after.empty()) Utf::Take(after);
            caret_ = LengthOf(text_) - LengthOf(after);
            break;
        case KeyStroke::Key::Done:
        case KeyStroke::Key::Cancel:
            UIManager::Instance().SetFocus(nullptr);
            if (stroke.key == KeyStroke::Key::Done) onCommit.Call(*this, *this);
            break;
    }
}

// What the keyboard has keys for and the field has room for.
std::string TextField::Typeable(std::string_view text) const {
    std::string typeable;
    while (!text.empty()) {
        const char32_t character = Utf::Take(text);
        const bool hasKey = keyboard == KeyboardKind::NumberPad ? character >= '0' && character <= '9'
                                                                : character >= ' ' && character != 0x7F;
        if (hasKey) Utf::Append(typeable, character);
    }
    const int room = std::max(maxLength - LengthOf(text_), 0);
    if (maxLength <= 0 || LengthOf(typeable) <= room) return typeable;
    if (const auto& tell = UIManager::Instance().tellFull) tell(maxLength);
    return Utf::Left(typeable, room);
}

void TextField::Edit(std::string beforeCaret, std::string_view afterCaret) {
    int caret = LengthOf(beforeCaret);
    std::string text = std::move(beforeCaret.append(afterCaret));
    if (const Validator check = validate) text = check(*this, text, caret);
    if (IsDestroyed()) return;
    SetText(text);
    SetCaret(caret);
    NotifyChange();
}

void TextField::OnAdded() {
    SpriteControl::OnAdded();
    CaptionChild();
}

void TextField::Fields(FieldList& field) {
    SpriteControl::Fields(field);
    field("maxLength", maxLength);
    field("caretSize", caretSize);
    field.Copied(keyboard);
    field.Copied(text_);
    field.Copied(caret_);
}

bool TextField::ReadWord(const TemplateWord& word) {
    if (word.IsText()) {
        SetText(word.value);
    } else if (word.key == "keyboard" && word.value == "numbers") {
        keyboard = KeyboardKind::NumberPad;
    } else if (word.key == "keyboard" && word.value == "names") {
        keyboard = KeyboardKind::NamePhonePad;
    } else {
        return SpriteControl::ReadWord(word);
    }
    return true;
}

}  // namespace gh
