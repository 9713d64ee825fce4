/*
 * Measures a block of text for its bounds and reads its template words; a quoted text sets the
 * string, and other words go to the material.
 */
#include "engine/view/TextMesh.h"

#include <algorithm>

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<TextMesh> registered("textmesh");

}  // namespace

Bounds TextMesh::LocalBounds() const {
    // The font size in world units, so the block comes out in world units as well.
    const float size = fontSize * characterSize;
    Vector3 block;
    // Runs once more when begin equals the length, so a closing line break counts as an empty
    // line: "a\n" is two lines high. An empty text has no lines.
    for (size_t begin = 0; !text.empty() && begin <= text.size();) {
        // Without a further line break find gives npos, which min turns into the end of the text.
        const size_t end = std::min(text.find('\n', begin), text.size());
        block.x = std::max(block.x, Font::Width(std::string_view(text).substr(begin, end - begin), size, fontStyle));
        block.y += size * Font::kLineHeight;
        begin = end + 1;
    }
    // The object's origin is at the anchor, so the centre of the block lies the opposite way from
    // it.
    const Vector2 center = -AnchorPoint(anchor, block.XY());
    return {{center.x, center.y}, block};
}

void TextMesh::Fields(FieldList& field) {
    Renderer::Fields(field);
    field.Copied(text);
    field.Copied(font);
    field("fontSize", fontSize);
    field("characterSize", characterSize);
    // The words follow the order of FontStyle.
    field("style", fontStyle, {"normal", "bold", "italic", "bold-italic"});
    field("anchor", anchor, kAnchorWords);
    field("alignment", alignment, {"left", "center", "right"});
    field("color", color);
}

void TextMesh::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (word.IsText()) {
            text = word.value;
        } else if (!ReadMaterialWord(word)) {
            word.Refuse();
        }
    }
}

}  // namespace gh
