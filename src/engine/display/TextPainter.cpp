#include "engine/display/TextPainter.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/Area.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Palette.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/display/Typeface.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "engine/view/Font.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/TextMesh.h"

namespace gh {
namespace {

constexpr int kMeshGlyphSize = 40;  // The size at which labels ask for the glyphs of their meshes.

// By digit. The stars of the blessed are lighter than the others of their rank, and shine.
constexpr struct {
    Color color;
    bool shines = false;
} kStarKinds[] = {
    {Color::FromBytes(150, 255, 235), true}, {Color::FromBytes(255, 208, 56)},
    {Color::FromBytes(255, 120, 48)},        {Color::FromBytes(200, 110, 255)},
    {Color::FromBytes(255, 244, 160), true}, {Color::FromBytes(255, 184, 130), true},
    {Color::FromBytes(232, 184, 255), true}, {Color::FromBytes(255, 70, 96)},
    {Color::FromBytes(255, 160, 176), true}, {Color::FromBytes(60, 210, 235)},
};

// Writes along a base line, in pixels.
struct Pen {
    Raster& raster;
    Vector2 place;
    float size = 0;
    float stretch = 1;  // Widens or squeezes the steps from letter to letter.
    bool bold = false, stars = false, outline = false;

    // The base line of its letters in the middle of a line.
    void MoveTo(float left, float lineMiddle) {
        place = {left, lineMiddle - size * (Font::kAscent - Font::kLineHeight / 2)};
    }

    void Write(std::string_view text, Color color) {
        while (!text.empty()) {
            const char32_t character = Utf::Take(text);
            const float room = Font::Advance(character, size, bold ? FontStyle::Bold : FontStyle::Normal) * stretch;
            Put(character, room, color);
            place.x += room;
        }
    }

    // In the middle of the room that the character has.
    void Put(char32_t character, float room, Color color) {
        const Rect cell = Rect::Around({place.x + room / 2, place.y + size * 0.36f}, {size, size});
        const bool isMarker = character >= 0xFE00 && character <= 0xFE0F;
        const Rect reach = Rect::Around(cell.Center(), cell.Size() * 2);
        if (character <= U' ' || isMarker || reach.Intersection(raster.clip).IsEmpty()) return;

        if (stars && character >= U'0' && character <= U'9') {
            if (!outline) PutStar(character - U'0', cell, color.a);
        } else if (Typeface::Get().IsColored(character)) {
            if (!outline) Sign{character}.Paint(raster, {}, cell, Shade().Faded(color.a));
        } else {
            PutLetter(character, room, color);
        }
    }

    void PutStar(int kind, const Rect& cell, float alpha) {
        const auto [color, shines] = kStarKinds[kind];
        if (shines) {
            raster.Draw({}, Rect::Around(cell.Center(), cell.Size() * 1.5f),
                        {.shape = PlateShape::Glow, .upper = color.WithAlpha(alpha)});
        }
        Sign{U'★'}.Paint(raster, {}, Rect::Around(cell.Center(), cell.Size() * 0.9f), {color.WithAlpha(alpha)});
    }

    void PutLetter(char32_t character, float room, Color color) {
        Typeface& typeface = Typeface::Get();
        GlyphStyle style{RoundToInt(size), bold, outline};
        const float left = place.x + (room - typeface.Advance(character, style)) / 2;
        style.phase =
            std::clamp(FloorToInt((left - std::floor(left)) * GlyphStyle::kPhases), 0, GlyphStyle::kPhases - 1);
        raster.Letter(typeface.Glyph(character, style), {std::floor(left), place.y}, color);
    }
};

float ShareOfSlack(TextAlignment alignment) {
    return static_cast<float>(alignment) / 2;  // Left, centre, right.
}

Rect UprightArea(const Seen& seen, const Rect& local) {
    const Vector2 scale = seen.plane.PixelsPerUnit();
    return Rect::Around(seen.plane.At(local.Center()), {local.width * scale.x, local.height * scale.y});
}

// The texture coordinates of a glyph's quad tell its character, and how much of it clipping has left.
void PaintGlyphQuad(Raster& raster, const Rect& quad, const Rect& uv, Color color) {
    const char32_t character = Font::CharacterAt(uv.Center());
    const FontStyle style = Font::StyleAt(uv.Center());
    const Glyph glyph = Font::GlyphOf(character, kMeshGlyphSize, style);
    const Rect cell = Rect::Spanning(glyph.uvBottomLeft, glyph.uvTopRight);
    if (quad.IsEmpty() || uv.IsEmpty() || glyph.maxX == glyph.minX || glyph.maxY == glyph.minY) return;

    const Vector2 pixelsPerUv{quad.width / uv.width, quad.height / uv.height};
    const Vector2 scale{cell.width * pixelsPerUv.x / static_cast<float>(glyph.maxX - glyph.minX),
                        cell.height * pixelsPerUv.y / static_cast<float>(glyph.maxY - glyph.minY)};
    const Vector2 place{quad.x - (uv.x - cell.x) * pixelsPerUv.x - glyph.minX * scale.x,
                        quad.y - (uv.y - cell.y) * pixelsPerUv.y - glyph.minY * scale.y};
    raster.clip = raster.clip.Intersection(Rect::Around(quad.Center(), quad.Size() + Vector2{3, 3}));
    Pen pen{.raster = raster, .place = place, .size = kMeshGlyphSize * std::min(scale.x, scale.y)};
    pen.bold = style == FontStyle::Bold;
    pen.Put(character, glyph.advance * scale.x, color);
}

}  // namespace

void PaintLabel(Raster& raster, const Seen& seen, const SpriteText& label) {
    const Rect local = Flat(label.LocalBounds()), area = UprightArea(seen, local);
    const Vector2 pixelsPerUnit = seen.plane.PixelsPerUnit();
    const float letters = label.BaseLineHeight();  // Smaller than they should be when there are too many lines.
    const float lineHeight = letters * pixelsPerUnit.y;
    float middle = area.Max().y - lineHeight / 2;
    if (label.groundColor.a > 0 && local.width > 0) {
        const Rect ground = Rect::Around(local.Center(), local.Size() + Vector2{letters * 0.3f, 0});
        const Color color = label.groundColor.WithAlpha(label.groundColor.a * label.color.a);
        raster.Draw(seen.plane, ground, {.corner = letters * 0.3f, .upper = seen.shade(color)});
    }
    for (const SpriteText::Line& line : label.Lines()) {
        // A line that is too long for the label is drawn with smaller letters.
        const float scale = pixelsPerUnit.x * (line.width > local.width ? local.width / line.width : 1);
        const float size = std::min(letters * scale, lineHeight);
        Pen pen{raster, {}, size, label.characterSpacing * letters * scale / size, label.bold, label.stars};
        pen.MoveTo(area.x + (area.width - line.width * scale) * ShareOfSlack(label.alignment), middle);
        if (label.outlineColor.a > 0) {
            Pen under = pen;
            under.outline = true;
            const Color color = label.outlineColor * seen.shade.Faded(label.color.a).tint;
            for (const SpriteText::Run& run : line.runs) under.Write(run.text, color);
        }
        for (const SpriteText::Run& run : line.runs) pen.Write(run.text, seen.shade(TextColorFor(run.color)));
        middle -= lineHeight * label.lineSpacing;
    }
}

void PaintTextMesh(Raster& raster, const Seen& seen, const TextMesh& text) {
    const Rect area = UprightArea(seen, Flat(text.LocalBounds()));
    const auto lines = Strings::Split(text.text, '\n');
    const float lineHeight = area.height / static_cast<float>(lines.size());
    Pen pen{raster, {}, lineHeight / Font::kLineHeight};
    float middle = area.Max().y - lineHeight / 2;
    for (const std::string_view line : lines) {
        pen.MoveTo(area.x + (area.width - Font::Width(line, pen.size)) * ShareOfSlack(text.alignment), middle);
        pen.Write(line, seen.shade(TextColorFor(text.color)));
        middle -= lineHeight;
    }
}

// Meshes here are flat and made of quads. Those that are no glyphs and have no colour are drawn as dark panels.
void PaintMesh(Raster& raster, const Seen& seen, const MeshRenderer& shape) {
    constexpr Color kBare = Color::FromBytes(44, 52, 70);
    const Mesh& mesh = *shape.mesh;
    const auto boxOf = [](const auto& corners, size_t first) {
        const auto corner = [&](size_t i) { return Vector2{corners[first + i].x, corners[first + i].y}; };
        return Rect::Spanning(corner(0), corner(1)).Union(Rect::Spanning(corner(2), corner(3)));
    };
    for (size_t i = 0; i + 4 <= mesh.vertices.size(); i += 4) {
        const Color own = i < mesh.colors.size() ? mesh.colors[i] : Color::White();
        raster.clip = seen.clip;
        if (mesh.text.empty() || mesh.uv.size() < i + 4) {
            const Color color = seen.shade(own);
            const bool isBare = color.WithAlpha(1) == Color::White();
            raster.Draw(seen.plane, boxOf(mesh.vertices, i), {.upper = isBare ? kBare * color : color});
        } else {
            PaintGlyphQuad(raster, seen.OnScreen(boxOf(mesh.vertices, i)), boxOf(mesh.uv, i),
                           seen.shade(TextColorFor(own)));
        }
    }
}

void PaintName(Raster& raster, const Rect& area, std::string_view name, Color color) {
    constexpr float kLargest = 13, kSmallest = 7;
    Pen pen{raster, {}, std::min({kLargest, area.height - 2, (area.width - 4) / Font::Width(name, 1)})};
    if (!(pen.size >= kSmallest)) return;
    pen.MoveTo(area.Center().x - Font::Width(name, pen.size) / 2, area.Center().y);
    pen.Write(name, color);
}

}  // namespace gh
