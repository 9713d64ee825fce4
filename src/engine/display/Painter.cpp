#include "engine/display/Painter.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/animation/ScreenFade.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Area.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Tiled.h"
#include "engine/controls/Toggle.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Screen.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"
#include "engine/text/Utf.h"
#include "engine/view/Camera.h"
#include "engine/view/Font.h"
#include "engine/view/Material.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/TextMesh.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

constexpr Color kPanel = Color::FromBytes(44, 52, 70);
constexpr Color kButton = Color::FromBytes(58, 96, 150);
constexpr Color kWell = Color::FromBytes(18, 22, 32);
constexpr Color kAccent = Color::FromBytes(255, 200, 80);
constexpr Color kOn = Color::FromBytes(90, 200, 120);
constexpr Color kFaint = Color::White().WithAlpha(0.55f);
constexpr float kCornerPixels = 6;
constexpr float kNamePixels = 13;
constexpr int kMeshGlyphSize = 40;  // The size at which labels ask for the glyphs of their meshes.

Rect Shrunk(const Rect& area, float by) {
    return {area.x + by, area.y + by, area.width - 2 * by, area.height - 2 * by};
}

// White is the tint that leaves a picture as it is, so a white sprite without a picture gets the colour of its kind.
Color PanelColor(const Sprite& sprite, Color tint) {
    if (tint.WithAlpha(1) != Color::White()) return tint;
    if (dynamic_cast<const TextField*>(&sprite) || dynamic_cast<const Toggle*>(&sprite)) return kWell * tint;
    if (dynamic_cast<const ProgressBar*>(&sprite)) return kOn * tint;
    return (dynamic_cast<const Control*>(&sprite) ? kButton : kPanel) * tint;
}

// Whether a text below the sprite is shown, which tells better than the name of its picture what it is.
bool HasCaption(const Sprite& sprite) {
    bool found = false;
    sprite.Object().ForEachInChildren<SpriteText>(
        [&](const SpriteText& label) { found |= label.IsShown() && !label.Text().empty(); });
    return found;
}

float ShareOfSlack(int alignment) {
    return static_cast<float>(alignment) / 2;  // Left, centre, right.
}

// The base line of letters of this size in the middle of a line.
float BaseLine(float lineMiddle, float size) {
    return lineMiddle - size * (Font::kAscent - Font::kLineHeight / 2);
}

std::string_view PlayingClip(const Renderer& renderer) {
    if (auto* skeleton = renderer.GetComponent<SkeletonAnimation>(); skeleton && skeleton->Current(0)) {
        return skeleton->Current(0)->Name();
    }
    if (auto* player = renderer.Object().GetComponentInParent<Animation>()) {
        for (const AnimationState& clip : player->States()) {
            if (player->IsPlaying(clip.Name())) return clip.Name();
        }
    }
    return renderer.Object().name;
}

}  // namespace

const Image& Painter::Paint() {
    GatherSight(sight_);
    raster_.Begin(Screen::Width(), Screen::Height());
    const Rect screen = raster_.clip;
    auto next = sight_.begin();
    for (const Camera* camera : Camera::All()) {
        raster_.clip = screen;
        if (camera->clearFlags == CameraClear::SolidColor) {
            raster_.Fill(camera->PixelRect(), camera->backgroundColor.WithAlpha(1));
        }
        for (; next != sight_.end() && next->camera == camera; ++next) PaintOne(*next);
    }
    raster_.clip = screen;
    raster_.Fill(screen, ScreenFade::Veil());
    return raster_.Picture();
}

void Painter::PaintOne(const Seen& seen) {
    raster_.clip = seen.clip;
    if (const auto* sprite = dynamic_cast<const Sprite*>(seen.renderer)) return PaintSprite(seen, *sprite);
    if (const auto* label = dynamic_cast<const SpriteText*>(seen.renderer)) return PaintLabel(seen, *label);
    if (const auto* text = dynamic_cast<const TextMesh*>(seen.renderer)) return PaintTextMesh(seen, *text);
    const auto* shape = dynamic_cast<const MeshRenderer*>(seen.renderer);
    shape && shape->Kind() == RendererKind::Mesh ? PaintMesh(seen, *shape) : PaintMark(seen);
}

void Painter::PaintSprite(const Seen& seen, const Sprite& sprite) {
    const Rect& area = seen.area;
    const float cutOff = area.height * (1 - Clamp01(sprite.visibleShare));
    raster_.clip = raster_.clip.Intersection({area.x, area.y + cutOff, area.width, area.height - cutOff});

    const Texture* texture = sprite.CurrentTexture().get();
    const Color tint = sprite.color * sprite.CurrentMaterial().color * (texture ? texture->color : Color::White());
    if (const auto* bar = dynamic_cast<const ProgressBar*>(&sprite)) {
        raster_.Fill(area, Color::Gray().WithAlpha(tint.a * 0.3f), kCornerPixels);
        raster_.Fill({area.x, area.y, area.width * bar->FilledShare(), area.height}, PanelColor(sprite, tint),
                     kCornerPixels);
        return;
    }
    if (texture && !texture->pixels.empty()) {
        PaintPicture(seen, sprite, *texture, tint);
    } else {
        // Panels of the same colour lie on each other, so those that are no mere shade or cover get a rim.
        const bool hasRim = tint.a >= 1 && area.width > 4 && area.height > 4 && area.width < Screen::Width();
        const Color color = PanelColor(sprite, tint);
        if (hasRim) raster_.Fill(area, Lerp(color, Color::White(), 0.2f), kCornerPixels);
        raster_.Fill(hasRim ? Shrunk(area, 1) : area, color, hasRim ? kCornerPixels - 1 : 0);
        const bool isBright = color.r + 2 * color.g + color.b > 2.4f;
        if (!sprite.picture.empty() && !HasCaption(sprite)) {
            PaintName(area, sprite.picture, (isBright ? kWell : kFaint) * Color::White().WithAlpha(tint.a));
        }
    }
    if (const auto* control = dynamic_cast<const SpriteControl*>(&sprite)) PaintControlState(seen, *control);
}

void Painter::PaintPicture(const Seen& seen, const Sprite& sprite, const Texture& texture, Color tint) {
    auto* tiled = sprite.GetComponent<Tiled>();
    if (!tiled) return raster_.Blit(seen.area, texture, sprite.frame, tint);
    const Mesh& tiles = tiled->Tiles();
    for (size_t i = 0; i + 4 <= tiles.vertices.size(); i += 4) {
        raster_.Blit(seen.OnScreen(Rect::Spanning(tiles.vertices[i].XY(), tiles.vertices[i + 2].XY())), texture,
                     Rect::Spanning(tiles.uv[i], tiles.uv[i + 2]), tint);
    }
}

void Painter::PaintControlState(const Seen& seen, const SpriteControl& control) {
    const Rect& area = seen.area;
    if (const auto* toggle = dynamic_cast<const Toggle*>(&control)) {
        // A square toggle is a box to tick, a wide one a switch.
        const float side = std::min(area.width, area.height);
        const Rect knob{toggle->IsOn() ? area.Max().x - side : area.x, area.Center().y - side / 2, side, side};
        if (toggle->IsOn() || area.width > side * 1.3f) {
            raster_.Fill(Shrunk(knob, side / 6), toggle->IsOn() ? kOn : Color::Gray(), kCornerPixels);
        }
    } else if (const auto* radio = dynamic_cast<const RadioButton*>(&control)) {
        if (radio->Look() == RadioLook::Chosen) raster_.Outline(area, kAccent, 3);
    } else if (const auto* field = dynamic_cast<const TextField*>(&control); field && field->HasFocus()) {
        raster_.Outline(area, kAccent, 2);
    }
    if (!control.AcceptsInput()) raster_.Fill(area, kWell.WithAlpha(0.65f * control.color.a), kCornerPixels);
    if (UIManager::Instance().Pressed() == &control) {
        raster_.Fill(area, Color::White().WithAlpha(0.2f * control.color.a), kCornerPixels);
    }
}

void Painter::PaintLabel(const Seen& seen, const SpriteText& label) {
    const Rect local = Flat(label.LocalBounds());
    const Vector2 pixelsPerUnit{seen.area.width / local.width, seen.area.height / local.height};
    const float lineHeight = label.BaseLineHeight() * pixelsPerUnit.y;
    const float plainStep = label.WidthOf("n") / label.characterSpacing / Font::Advance(U'n', 1) * pixelsPerUnit.x;
    float middle = seen.area.Max().y - lineHeight / 2;
    for (const SpriteText::Line& line : label.Lines()) {
        // A line that is too long for the label is drawn with smaller letters.
        const float squeeze = line.width > local.width ? local.width / line.width : 1;
        const float size = plainStep * squeeze;
        const float slack = seen.area.width - line.width * squeeze * pixelsPerUnit.x;
        Vector2 pen{seen.area.x + slack * ShareOfSlack(static_cast<int>(label.alignment)), BaseLine(middle, size)};
        for (const SpriteText::Run& run : line.runs) {
            if (label.outlineColor.a > 0) {
                PaintRun(run.text, pen + Vector2{1, -1}, size, label.characterSpacing, label.outlineColor);
            }
            pen.x = PaintRun(run.text, pen, size, label.characterSpacing, run.color);
        }
        middle -= lineHeight * label.lineSpacing;
    }
}

void Painter::PaintTextMesh(const Seen& seen, const TextMesh& text) {
    const auto lines = Strings::Split(text.text, '\n');
    const float lineHeight = seen.area.height / static_cast<float>(lines.size()), size = lineHeight / Font::kLineHeight;
    float middle = seen.area.Max().y - lineHeight / 2;
    for (const std::string_view line : lines) {
        const float slack = seen.area.width - Font::Width(line, size);
        const float left = seen.area.x + slack * ShareOfSlack(static_cast<int>(text.alignment));
        PaintRun(line, {left, BaseLine(middle, size)}, size, 1, text.color);
        middle -= lineHeight;
    }
}

// Meshes here are flat and made of quads. The texture coordinates of a glyph's quad tell its character, and how much of
// it clipping has left.
void Painter::PaintMesh(const Seen& seen, const MeshRenderer& shape) {
    const Mesh& mesh = *shape.mesh;
    const auto boxOf = [](const auto& corners, size_t first) {
        const auto corner = [&](size_t i) { return Vector2{corners[first + i].x, corners[first + i].y}; };
        return Rect::Spanning(corner(0), corner(1)).Union(Rect::Spanning(corner(2), corner(3)));
    };
    for (size_t i = 0; i + 4 <= mesh.vertices.size(); i += 4) {
        const Rect quad = seen.OnScreen(boxOf(mesh.vertices, i));
        const Color color = (i < mesh.colors.size() ? mesh.colors[i] : Color::White()) * shape.CurrentMaterial().color;
        raster_.clip = seen.clip;
        if (mesh.text.empty() || mesh.uv.size() < i + 4) {
            raster_.Fill(quad, color.WithAlpha(1) == Color::White() ? kPanel * color : color);
            continue;
        }
        const Rect uv = boxOf(mesh.uv, i);
        const char32_t character = Font::CharacterAt(uv.Center());
        const Glyph glyph = Font::GlyphOf(character, kMeshGlyphSize);
        const Rect cell = Rect::Spanning(glyph.uvBottomLeft, glyph.uvTopRight);
        if (quad.IsEmpty() || uv.IsEmpty() || glyph.maxX == glyph.minX || glyph.maxY == glyph.minY) continue;

        const Vector2 pixelsPerUv{quad.width / uv.width, quad.height / uv.height};
        const Vector2 scale{cell.width * pixelsPerUv.x / static_cast<float>(glyph.maxX - glyph.minX),
                            cell.height * pixelsPerUv.y / static_cast<float>(glyph.maxY - glyph.minY)};
        const Vector2 pen{quad.x - (uv.x - cell.x) * pixelsPerUv.x - glyph.minX * scale.x,
                          quad.y - (uv.y - cell.y) * pixelsPerUv.y - glyph.minY * scale.y};
        raster_.clip = seen.clip.Intersection(Shrunk(quad, -1.5f));
        raster_.Letter(character, pen, glyph.advance * scale.x, kMeshGlyphSize * std::min(scale.x, scale.y), color);
    }
}

void Painter::PaintMark(const Seen& seen) {
    const auto* skeleton = dynamic_cast<const SkeletonAnimation*>(seen.renderer);
    const bool isEffect = seen.renderer->Kind() == RendererKind::Particles;
    const Color color = (skeleton   ? skeleton->color
                         : isEffect ? kAccent
                                    : Color::White()) *
                        seen.renderer->CurrentMaterial().color;
    raster_.Fill(seen.area, color.WithAlpha(color.a * 0.2f), isEffect ? seen.area.width : kCornerPixels);
    PaintName(Rect::Around(seen.area.Center(), {std::max(seen.area.width, 120.f), seen.area.height}),
              PlayingClip(*seen.renderer), color);
}

// Small and in the middle; left out where it could not be read.
void Painter::PaintName(const Rect& area, std::string_view name, Color color) {
    const float size = std::min({kNamePixels, area.height - 2, (area.width - 4) / Font::Width(name, 1)});
    if (size < 7) return;
    PaintRun(name, {area.Center().x - Font::Width(name, size) / 2, BaseLine(area.Center().y, size)}, size, 1, color);
}

float Painter::PaintRun(std::string_view text, Vector2 pen, float size, float stretch, Color color) {
    while (!text.empty()) {
        const char32_t character = Utf::Take(text);
        const float room = Font::Advance(character, size) * stretch;
        if (character > U' ') raster_.Letter(character, pen, room, size, color);
        pen.x += room;
    }
    return pen.x;
}

void SavePicture(const std::filesystem::path& file) {
    Files::Write(file, Png::Encode(Painter().Paint()), Files::Access::Usual);
}

}  // namespace gh
