/*
 * Joins a picture, a touch area and an optional caption. Reading and setting text go through
 * Label, and SetText falls back on CaptionChild, which makes what is missing. ReadWord hands text
 * words to the caption, uses the touch size itself and leaves the rest to Sprite.
 */
#include "engine/controls/SpriteControl.h"

#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

constexpr std::string_view kCaption = "Text";

}  // namespace

SpriteControl::SpriteControl(Vector2 defaultSize) {
    width = defaultSize.x;
    height = defaultSize.y;
}

SpriteText* SpriteControl::Label() const {
    if (auto* own = GetComponent<SpriteText>()) return own;
    if (auto* caption = Object().FindOptional<SpriteText>(kCaption)) return caption;
    return Object().GetComponentInChildren<SpriteText>(Inactive::Included);
}

const std::string& SpriteControl::Text() const {
    // Static, because the caller gets a reference that must outlive this call.
    static const std::string none;
    const SpriteText* label = Label();
    return label ? label->Text() : none;
}

void SpriteControl::SetText(std::string_view text) {
    SpriteText* label = Label();
    (label ? *label : CaptionChild()).SetText(text);
}

SpriteText& SpriteControl::CaptionChild() {
    // A child that exists without a text is reused and only gets the component.
    GameObject* child = Object().FindOptional(kCaption);
    if (!child) {
        child = &GameObject::Create(std::string(kCaption), &Object());
        child->layer = Object().layer;
    }
    return child->GetOrAddComponent<SpriteText>();
}

void SpriteControl::OnAdded() {
    if (!Collider()) Object().AddComponent<BoxCollider>().Follow(*this);
}

void SpriteControl::Fields(FieldList& field) {
    Sprite::Fields(field);
    ControlFields(field);
}

bool SpriteControl::ReadWord(const TemplateWord& word) {
    if (SpriteText::IsTextWord(word)) {
        // Goes to the child "Text" even when Label would find another text first.
        CaptionChild().ReadWords({&word, 1});
    } else if (word.key == "touch") {
        Vector2 size;
        ReadValue(word.value, size);
        // Resizes the collider that is already there instead of adding a second one.
        Object().GetOrAddComponent<BoxCollider>().SetSize({size.x, size.y, 0});
    } else {
        return Sprite::ReadWord(word);
    }
    return true;
}

}  // namespace gh
