// How a dynamic label places its glyphs and emoticons, and cuts them at the window of a list.

#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <utility>
#include <vector>

#include "core/UtilScene.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Area.h"
#include "engine/text/Utf.h"
#include "features/chat/Emoticon.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using Mark = UIDynamicLabel::AUTOMATA_TEXT_POS;

// In pixels at the default font size.
constexpr float yOffSet = 15;  // From the middle of a line down to its base line.
constexpr float kThaiLineGap = 15;
constexpr float automata_pos_fixed_x = 8, automata_pos_fixed_y = 8, automata_pos_margin_y = -4;
// The share of a Thai mark's cell that is the room of its letter.
constexpr float automata_uv_y = 0.63f;

constexpr float kBoundsMargin = 5;
constexpr float kEmoticonMargin = 5;

enum Corner { kBottomLeft, kBottomRight, kTopRight, kTopLeft, kCorners };

// An upright quad, or its part of the font's texture.
struct Box {
    float left = 0, bottom = 0, right = 0, top = 0;

    template <class Point>
    static Box Of(const std::vector<Point>& points, size_t first) {
        const Point &low = points[first + kBottomLeft], &high = points[first + kTopRight];
        return {low.x, low.y, high.x, high.y};
    }

    template <class Point>
    void WriteTo(std::vector<Point>& points, size_t first) const {
        points[first + kBottomLeft] = {left, bottom};
        points[first + kBottomRight] = {right, bottom};
        points[first + kTopRight] = {right, top};
        points[first + kTopLeft] = {left, top};
    }

    void Move(float x, float y) { *this = {left + x, bottom + y, right + x, top + y}; }
    void KeepUpperPart() { bottom = std::lerp(bottom, top, automata_uv_y); }
    void KeepLowerPart() { top = std::lerp(top, bottom, automata_uv_y); }
};

bool IsAbove(Mark mark) {
    return mark == Mark::TOP_CENTER || mark == Mark::TOP_RIGHT;
}

// The glyph's part of the font's texture; of a mark, without the room of its letter.
Box UpdateUV(const Glyph& glyph, Mark mark) {
    Box uv{glyph.uvBottomLeft.x, glyph.uvBottomLeft.y, glyph.uvTopRight.x, glyph.uvTopRight.y};
    if (IsAbove(mark)) uv.KeepUpperPart();
    if (mark == Mark::BOTTOM_RIGHT) uv.KeepLowerPart();
    return uv;
}

// Brings one edge of the quad to the limit, but no farther than the opposite edge, and its picture with it.
void Cut(Box& quad, Box& uv, float Box::* edge, float Box::* opposite, float limit) {
    const float length = quad.*opposite - quad.*edge;
    const float share = length == 0 ? 1 : Clamp01((limit - quad.*edge) / length);
    quad.*edge = share == 1 ? quad.*opposite : limit;
    uv.*edge = std::lerp(uv.*edge, uv.*opposite, share);
}

// A glyph is small, so one cut is enough; at a corner it is the one at the top or the bottom.
void UpdateClipped(Box& quad, Box& uv, const Rect& window) {
    if (quad.top > window.Max().y) return Cut(quad, uv, &Box::top, &Box::bottom, window.Max().y);
    if (quad.bottom < window.y) return Cut(quad, uv, &Box::bottom, &Box::top, window.y);
    if (quad.left < window.x) return Cut(quad, uv, &Box::left, &Box::right, window.x);
    if (quad.right > window.Max().x) Cut(quad, uv, &Box::right, &Box::left, window.Max().x);
}

}  // namespace

// One pass through the shown text. Every character gets a quad, so that a position in the text is one in the mesh too;
// those of blanks and line breaks stay empty.
class UIDynamicLabel::Layout {
public:
    explicit Layout(UIDynamicLabel& label)
        : label_(label),
          mesh_(label.unclipped_),
          k_(label.FontScaleValue()),
          lineGap_(label.LineSpace + (IsAutoMataText(label.displayTxt) ? kThaiLineGap * k_ : 0)) {}

    void Add(char32_t character) {
        AddEmptyQuad();
        if (character == U'\n') return BreakLine();
        character == U' ' ? AddBlank() : AddGlyph(character);
        ++position_;
    }

    // Later characters may have pushed an emoticon's blank aside; its empty quad tells how far.
    void PlaceEmoticons() const {
        for (const auto& [position, vertex, left] : emoticons_)
            label_.PlaceEmoticon(position, left + mesh_.vertices[vertex]);
    }

private:
    struct EmoticonPlace {
        int position;
        size_t vertex;
        Vector3 left;
    };

    void AddEmptyQuad() {
        first_ = mesh_.vertices.size();
        mesh_.vertices.resize(first_ + kCorners);
        mesh_.uv.resize(first_ + kCorners);
        mesh_.colors.resize(first_ + kCorners, Color::White());
        for (const int corner : {kBottomLeft, kBottomRight, kTopRight, kBottomLeft, kTopRight, kTopLeft}) {
            mesh_.triangles.push_back(static_cast<int>(first_) + corner);
        }
    }

    void AddBlank() {
        pen_.x += spaceMargin * k_;
        blanks_ += spaceMargin * k_;
        if (!label_.emoticonTag.contains(position_)) return;
        emoticons_.push_back({position_, first_, {along_ + kEmoticonMargin + pen_.x, pen_.y, 0}});
        pen_.x += Emoticon::emoticonSize;
    }

    void BreakLine() {
        const float line = k_ * static_cast<float>(label_.fontSize);
        const float step = lineGap_ + (label_.align == TEXT_ALIGN::CENTER ? line / 2 : line);
        if (label_.align != TEXT_ALIGN::TOP) MoveEarlier(0, {0, step, 0});
        if (label_.align != TEXT_ALIGN::BOTTOM) pen_.y -= step;
        pen_.x = along_ = previousWidth_ = 0;
        lineStart_ = first_;
    }

    void AddGlyph(char32_t character) {
        const Mark mark = GetAutoMataTextPos(character);
        const Glyph glyph = Font::GlyphOf(character, defaultfont, label_.fontStyle);
        const float ink = k_ * static_cast<float>(glyph.maxX - glyph.minX);
        const auto height = [this](int pixels) { return k_ * (static_cast<float>(pixels) - yOffSet); };
        Box quad{-ink / 2, height(glyph.minY), ink / 2, height(glyph.maxY)};

        if (mark == Mark::NONE) {
            MakeRoomFor(label_.WidthOf(glyph));
            marksAbove_ = 0;
            letterTop_ = pen_.y + quad.top;
        }
        quad.Move(pen_.x + along_, pen_.y);
        if (mark != Mark::NONE) PutOnLetter(mark, quad);
        quad.WriteTo(mesh_.vertices, first_);
        UpdateUV(glyph, mark).WriteTo(mesh_.uv, first_);
        std::ranges::copy(UpdateColor(glyphCount_++), mesh_.colors.begin() + static_cast<ptrdiff_t>(first_));
        blanks_ = 0;
    }

    // A left-anchored line grows to the right, a right-anchored one to the left, and a centred one both ways.
    void MakeRoomFor(float width) {
        const float step = label_.CharSpacing + (previousWidth_ + width) / 2;
        if (label_.anchor == TEXT_ANCHOR::LEFT) {
            along_ += step;
        } else if (label_.anchor == TEXT_ANCHOR::RIGHT) {
            MoveEarlier(lineStart_, {-step - std::exchange(pen_.x, 0), 0, 0});
        } else if (first_ > 0) {
            const bool beginsLine = lineStart_ > 0 && first_ == lineStart_ + kCorners;
            if (!beginsLine) along_ += (label_.CharSpacing + width - blanks_) / 2;
            MoveEarlier(lineStart_, {-(label_.CharSpacing + previousWidth_ + blanks_) / 2, 0, 0});
        }
        previousWidth_ = width;
    }

    // Marks above a letter stand on each other.
    void PutOnLetter(Mark mark, Box& quad) {
        if (mark != Mark::TOP_CENTER) quad.Move(automata_pos_fixed_x * k_, 0);
        if (!IsAbove(mark)) return quad.KeepLowerPart();
        const float middle = letterTop_ + k_ * (automata_pos_fixed_y * marksAbove_++ + automata_pos_margin_y);
        quad.Move(0, middle - (quad.bottom + quad.top) / 2);
        quad.KeepUpperPart();
    }

    std::array<Color, kCorners> UpdateColor(size_t glyph) const {
        const std::vector<Color>& tagged = label_.colorTag;
        if (!tagged.empty() || !label_.isGradation) {
            // The dots of a cut text may be more than the glyphs that they replace.
            const Color color = tagged.empty() ? label_.textColor : tagged[std::min(glyph, tagged.size() - 1)];
            return {color, color, color, color};
        }
        const Color start = label_.startColor, end = label_.endColor;
        if (label_.gradationAlign == GRADATION_ALIGN::TOP_TO_BOTTOM) return {start, start, end, end};
        return {end, start, start, end};
    }

    void MoveEarlier(size_t from, Vector3 by) {
        for (Vector3& vertex : std::span(mesh_.vertices).subspan(from, first_ - from)) vertex += by;
    }

    UIDynamicLabel& label_;
    Mesh& mesh_;
    const float k_, lineGap_;

    size_t first_ = 0, lineStart_ = 0;  // Vertices: of this character, and of the last line break.
    int position_ = 0;                  // Blanks and glyphs so far.
    size_t glyphCount_ = 0;
    Vector2 pen_;       // Moved by blanks, emoticons and line breaks.
    float along_ = 0;   // From the pen to the middle of the last letter.
    float blanks_ = 0;  // Their width since the last glyph.
    float previousWidth_ = 0, letterTop_ = 0;
    float marksAbove_ = 0;
    std::vector<EmoticonPlace> emoticons_;
};

void UIDynamicLabel::SetMeshInfo() {
    RemoveOldEmoticons();
    unclipped_.Clear();
    unclipped_.text = displayTxt;
    Layout layout(*this);
    for (std::string_view rest = displayTxt; !rest.empty();) layout.Add(Utf::Take(rest));
    layout.PlaceEmoticons();
    unclipped_.RecalculateNormals();

    unclippedTL = unclippedBR = {};
    for (size_t first = 0; first < unclipped_.vertices.size(); first += kCorners) {
        const Box quad = Box::Of(unclipped_.vertices, first);
        unclippedTL = {std::min(unclippedTL.x, quad.left - kBoundsMargin),
                       std::max(unclippedTL.y, quad.top + kBoundsMargin)};
        unclippedBR = {std::max(unclippedBR.x, quad.right), std::min(unclippedBR.y, quad.bottom)};
    }
    *mesh = unclipped_;
    SetClipping(std::nullopt);
}

// --- Emoticons. Each is a child that is named after its position, and stays for as long as the texts have it there.

void UIDynamicLabel::RemoveOldEmoticons() {
    std::erase_if(placedEmoticons_, [this](const auto& placed) {
        const auto wanted = emoticonTag.find(placed.first);
        if (wanted != emoticonTag.end() && wanted->second == placed.second) return false;
        if (GameObject* picture = Object().FindOptional(std::to_string(placed.first))) picture->DestroyImmediate();
        return true;
    });
    std::erase(emoAni, nullptr);
}

void UIDynamicLabel::PlaceEmoticon(int position, Vector3 left) {
    if (Object().FindOptional(std::to_string(position))) return;
    const std::string& code = emoticonTag.at(position);
    GameObject* picture = Emoticon::ReplaceTextToEmoticonByDynamic(position, Object(), code, left);
    if (!picture) return;
    Util::SetLayer_ChildrenObjects(*picture, Object().layer);
    placedEmoticons_[position] = code;
    if (auto* animation = picture->FindOptional<Animation>("emoticon")) emoAni.emplace_back(animation);
}

// --- Clipping

void UIDynamicLabel::UpdateClipping(const Rect& world) {
    if (displayTxt.empty()) return;
    ClipRect = world;
    SetClipping(RectFromWorld(Object(), world));
}

void UIDynamicLabel::UnClip() {
    SetClipping(std::nullopt);
}

// Runs in every frame in which its list moves, so it neither lays out nor allocates.
void UIDynamicLabel::SetClipping(const std::optional<Rect>& localClipRect) {
    std::optional<Rect> drawn;
    for (size_t first = 0; first < unclipped_.vertices.size(); first += kCorners) {
        Box quad = Box::Of(unclipped_.vertices, first), uv = Box::Of(unclipped_.uv, first);
        if (localClipRect) UpdateClipped(quad, uv, *localClipRect);
        quad.WriteTo(mesh->vertices, first);
        uv.WriteTo(mesh->uv, first);

        const Rect area = Rect::Spanning({quad.left, quad.bottom}, {quad.right, quad.top});
        if (!area.IsEmpty()) drawn = drawn ? drawn->Union(area) : area;
    }
    const Rect area = drawn.value_or(Rect{});
    drawn_ = {{area.Center().x, area.Center().y, 0}, {area.width, area.height, 0}};
}

Bounds UIDynamicLabel::UnclippedBounds() const {
    return {(unclippedTL + unclippedBR) / 2, {unclippedBR.x - unclippedTL.x, GetHeight(), 0}};
}

}  // namespace gh
