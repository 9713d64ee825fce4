/*
 * Sets text, anchor and size on a TextMesh of its object. The setters and Awake go through
 * SetUpTextMesh, which prepares the mesh at the first call, so they can come in any order.
 */
#include "ui/widgets/DynamicText.h"

#include "engine/controls/UIManager.h"
#include "engine/view/TextMesh.h"

namespace gh {
namespace {

const TemplateComponent<DynamicText> registered("DynamicText");

}  // namespace

void DynamicText::SetAnchor(Anchor anchor, TextAlignment alignment) {
    TextMesh& text = SetUpTextMesh();
    text.anchor = anchor;
    text.alignment = alignment;
}

void DynamicText::SetDynamicText(std::string_view text) {
    SetUpTextMesh().text = text;
}

void DynamicText::SetDynamicText(std::string_view text, float characterSize) {
    SetUpTextMesh().characterSize = characterSize;
    SetDynamicText(text);
}

TextMesh& DynamicText::SetUpTextMesh() {
    // Font and fontSize are given once; a later change of the shared font does not reach this
    // text.
    if (tm) return *tm;
    tm = Object().GetOrAddComponent<TextMesh>();
    tm->font = UIManager::Instance().sharedFont;
    if (tm->font) tm->SetSharedMaterial(tm->font->material);
    tm->fontSize = fontSize;
    return *tm;
}

}  // namespace gh
