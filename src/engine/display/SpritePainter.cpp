/*
 * Draws one seen sprite into the raster. PaintSprite narrows the clip for a partly visible sprite,
 * then a short-lived painter picks one body: a progress bar, the pixels of a texture, a frame
 * sign, or a plate with a sign or a name. The state of a control goes on top, except for bars.
 * Plates and signs are laid out in the sprite's local units and reach the screen through the
 * plane, while blits and written names use screen rectangles. Colours get the shade of the seen
 * thing as the last step before the raster.
 */
#include "engine/display/SpritePainter.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/Area.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/controls/Tiled.h"
#include "engine/controls/Toggle.h"
#include "engine/device/Screen.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/display/TextPainter.h"
#include "engine/view/Mesh.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

constexpr Color kPanel = Color::FromBytes(44, 52, 70);
constexpr Color kButton = Color::FromBytes(58, 100, 164);
constexpr Color kWell = Color::FromBytes(18, 22, 32);
constexpr Color kAccent = Color::FromBytes(255, 214, 110);
constexpr Color kOn = Color::FromBytes(90, 200, 120);
constexpr float kUsualCorner = 12;

// White takes over the alpha of the colour, so the blend changes the brightness and not the
// opacity.
Color Lighter(Color color, float share) {
    return Lerp(color, Color::White().WithAlpha(color.a), share);
}

Color Darker(Color color, float share) {
    return Lerp(color, Color::Black().WithAlpha(color.a), share);
}

Rect Shrunk(const Rect& area, float by) {
    return {area.x + by, area.y + by, area.width - 2 * by, area.height - 2 * by};
}

// Lit from above.
Brush Raised(Color color, float corner) {
    return {PlateShape::Box, corner, Lighter(color, 0.14f), Darker(color, 0.25f), Lighter(color, 0.35f), 2};
}

class SpritePainter {
public:
    SpritePainter(Raster& raster, const Seen& seen, const Sprite& sprite)
        : raster_(raster),
          seen_(seen),
          sprite_(sprite),
          control_(sprite.As<SpriteControl>()),
          local_(Flat(sprite.LocalBounds())),
          side_(std::min(local_.width, local_.height)) {}

    void Paint() {
        // A bar is finished here: the pixels of its texture, its frame sign and the control state
        // below are passed over.
        if (const auto* bar = sprite_.As<ProgressBar>()) return PaintBar(*bar);
        const Texture* texture = sprite_.CurrentTexture().get();
        if (texture && !texture->pixels.empty()) {
            PaintPixels(*texture);
        } else if (!sprite_.frameSign.empty()) {
            PaintFrame();
        } else {
            PaintPlateAndSign();
        }
        if (control_) PaintControlState();
    }

private:
    // White is the tint that leaves a picture as it is, so a white panel gets the colour of its kind.
    Color PlateColor() const {
        const Texture* texture = sprite_.CurrentTexture().get();
        const Color color = sprite_.color * (texture ? texture->color : Color::White());
        // Alpha is left out of the test, so a white button at half opacity still turns blue, and
        // the product carries its alpha over. A look without a control keeps its white, since
        // there white was chosen.
        if (color.WithAlpha(1) != Color::White() || (sprite_.look && !control_)) return color;
        if (IsWell()) return kWell * color;
        if (sprite_.As<ProgressBar>()) return kOn * color;
        return (control_ ? kButton : kPanel) * color;
    }

    bool IsWell() const { return sprite_.As<TextField>() || sprite_.As<Toggle>(); }

    Brush PlateBrush() const {
        const Color color = PlateColor();
        if (!sprite_.look) return UsualBrush(color);
        const PlateLook& look = *sprite_.look;
        // A ring is an empty shape whose rim carries the colour. With a corner above 0 it becomes
        // the outline of a rounded box.
        if (look.shape == PlateShape::Ring) {
            const PlateShape outline = look.corner > 0 ? PlateShape::Box : look.shape;
            return {outline, look.corner, Color::Clear(), Color::Clear(), color, look.rimWidth};
        }
        // The upper colour already holds the sprite's alpha. The lower colour and the rim come
        // from the look alone, so they have to be faded here.
        const Color fade = Color::White().WithAlpha(sprite_.color.a);
        return {look.shape,      look.corner,  color, look.lowerColor ? *look.lowerColor * fade : color,
                look.rim * fade, look.rimWidth};
    }

    // Panels of one colour lie on each other, so those that are no mere shade, line or backdrop get a rim.
    Brush UsualBrush(Color color) const {
        // What spans the whole screen is a backdrop or a shade and gets the bare colour, with
        // neither corners nor rim.
        if (seen_.area.width >= Screen::Width()) return {.upper = color};
        if (control_ && !IsWell()) return Raised(color, kUsualCorner);
        const bool isSwitch = sprite_.As<Toggle>() && IsWide();
        const Color rim = color.a > 0.9f && side_ > 12 ? Lighter(color, 0.2f) : Color::Clear();
        // A side of 20 gives a corner of 5, and from 48 on it stays at 12. A switch takes its
        // whole side, so that its ends are round.
        return {PlateShape::Box, isSwitch ? side_ : std::min(kUsualCorner, side_ / 4), color, color, rim, 2};
    }

    bool IsWide() const { return local_.width > local_.height * 1.3f; }

    void Draw(const Rect& local, Brush brush) {
        // The brush is a copy, so shading it leaves the caller's colours alone. Callers must pass
        // unshaded colours, or the shade would count twice.
        for (Color* color : {&brush.upper, &brush.lower, &brush.rim}) *color = seen_.shade(*color);
        raster_.Draw(seen_.plane, local, brush);
    }

    // In the shape of the plate.
    void Overlay(Color fill, Color rim = Color::Clear()) {
        // Takes only the shape and the corner from the plate, so a highlight follows its outline.
        // The sprite's alpha is applied here, and callers give their colours without it.
        const Brush plate = PlateBrush();
        const Color fade = Color::White().WithAlpha(sprite_.color.a);
        Draw(local_, {plate.shape, plate.corner, fill * fade, fill * fade, rim * fade, 5});
    }

    void PaintPlate() {
        const Brush plate = PlateBrush();
        // The shadow goes first, so that the plate covers its middle. A reach of 6 moves it down
        // by 2, rounds its corner by 3 more and softens its edge over 12 local units, turned into
        // pixels and kept at 1 or more. Its alpha follows the upper colour, which is clear for a
        // ring, so a ring casts no visible shadow.
        if (const float reach = sprite_.look ? sprite_.look->shadow : 0; reach > 0) {
            const Color shadow = Color::Black().WithAlpha(0.5f * plate.upper.a);
            Draw({local_.x, local_.y - reach / 3, local_.width, local_.height},
                 {.shape = plate.shape,
                  .corner = plate.corner + reach / 2,
                  .upper = shadow,
                  .edgePixels = std::max(2 * reach * seen_.plane.PixelsPerUnit().y, 1.f)});
        }
        Draw(local_, plate);
    }

    // A negative width or height mirrors it.
    void PaintSign(Sign sign, float share, const Shade& shade) {
        // The plane is moved to the middle of the sprite and the rectangle laid around zero, so
        // scaling by a negative share mirrors the sign in place instead of throwing it to the
        // other side of the object's origin.
        const Vector2 mirror{sprite_.width < 0 ? -share : share, sprite_.height < 0 ? -share : share};
        sign.Paint(raster_, seen_.plane.Moved(local_.Center()).Scaled(mirror), Rect::Around({}, local_.Size()), shade);
    }

    void PaintPlateAndSign() {
        const Sign sign = Sign::Of(sprite_.picture);
        // With nothing behind it the sign fills the sprite and takes its tint.
        if (sign && !sprite_.look && !control_) return PaintSign(sign, 1, seen_.shade.With(sprite_.color));
        PaintPlate();
        // Here the tint has gone into the plate, so the sign keeps its own colours and takes only
        // the alpha.
        if (sign) return PaintSign(sign, 0.7f, seen_.shade.Faded(sprite_.color.a));
        // A picture that gives no sign is written out by name, unless a caption already says what
        // the sprite is.
        if (!sprite_.picture.empty() && !HasCaption()) {
            PaintName(raster_, seen_.area, sprite_.picture, seen_.shade(Color::White().WithAlpha(sprite_.color.a)));
        }
    }

    // Whether a text below the sprite is shown, which tells better than the name of its picture what it is.
    bool HasCaption() const {
        bool found = false;
        sprite_.Object().ForEachInChildren<SpriteText>(
            [&](const SpriteText& label) { found |= label.IsShown() && !label.Text().empty(); });
        return found;
    }

    void PaintFrame() {
        const bool hasPlate = sprite_.framePlate.a > 0;
        if (hasPlate) Draw(local_, Raised(sprite_.framePlate * sprite_.color, side_ / 8));
        const Sign sign = Sign::Of(sprite_.frameSign);
        // The sign leaves more room at the edge when a plate has to show around it.
        if (sign) PaintSign(sign, hasPlate ? 0.76f : 0.9f, seen_.shade.With(sprite_.color));
    }

    void PaintPixels(const Texture& texture) {
        const Color tint = seen_.shade(sprite_.color * texture.color);
        auto* tiled = sprite_.GetComponent<Tiled>();
        if (!tiled) return raster_.Blit(seen_.area, texture, sprite_.frame, tint);
        const Mesh& tiles = tiled->Tiles();
        // Each tile is four vertices in a row, of which the first and the third are opposite
        // corners. An incomplete group at the end is left out.
        for (size_t i = 0; i + 4 <= tiles.vertices.size(); i += 4) {
            raster_.Blit(seen_.OnScreen(Rect::Spanning(tiles.vertices[i].XY(), tiles.vertices[i + 2].XY())), texture,
                         Rect::Spanning(tiles.uv[i], tiles.uv[i + 2]), tint);
        }
    }

    void PaintBar(const ProgressBar& bar) {
        if (const Sign sign = Sign::Of(sprite_.picture)) return PaintSignBar(sign, bar);
        const Color color = PlateColor();
        const Brush fill = sprite_.look ? PlateBrush() : Brush{.corner = side_ / 2, .upper = color};
        // The trough is as long as the whole bar and lies under the filled part. A bare bar goes
        // without it.
        if (!bar.bare) Draw(local_, {.corner = fill.corner, .upper = kWell.WithAlpha(0.75f * color.a)});
        const Rect filled{local_.x, local_.y, local_.width * bar.FilledShare(), local_.height};
        Draw(filled, fill);
        // A strip of light along the filled part. On a bar of 200 by 20 that is half full, it runs
        // from 5 to 95 and from 12.4 to 17.4 in height.
        Draw({filled.x + side_ / 4, filled.y + side_ * 0.62f, filled.width - side_ / 2, side_ / 4},
             {.corner = side_, .upper = Color::White().WithAlpha(0.3f * color.a)});
    }

    // As many signs side by side as fit, such as the five stars of a grade.
    void PaintSignBar(Sign sign, const ProgressBar& bar) {
        // A bar of 200 by 40 gets five signs, each 40 wide. One that is higher than wide still
        // gets one.
        const int count = std::max(1, static_cast<int>(std::round(local_.width / local_.height)));
        const float width = local_.width / static_cast<float>(count);
        const auto paint = [&](Color color) {
            for (int i = 0; i < count; ++i) {
                const Rect place{local_.x + width * static_cast<float>(i), local_.y, width, local_.height};
                sign.Paint(raster_, seen_.plane, place, seen_.shade.With(color));
            }
        };
        if (!bar.bare) paint(kWell.WithAlpha(0.75f * sprite_.color.a));
        const Rect filled{local_.x, local_.y, local_.width * bar.FilledShare(), local_.height};
        // The full row is painted again in colour and cut at the filled width, so half of five
        // stars is two and a half. The raster keeps the narrowed clip, so this must stay the last
        // thing drawn for the sprite.
        raster_.clip = raster_.clip.Intersection(seen_.OnScreen(filled));
        paint(sprite_.color);
    }

    // A square toggle is a box to tick, a wide one a switch.
    void PaintToggle(const Toggle& toggle) {
        const Color fade = Color::White().WithAlpha(sprite_.color.a);
        if (!IsWide()) {
            // When it is off, the empty plate is all there is to see.
            if (toggle.IsOn()) PaintSign({U'✓'}, 0.66f, seen_.shade.With(kOn * fade));
            return;
        }
        if (toggle.IsOn()) Overlay(Darker(kOn, 0.25f));
        // On a switch of 80 by 40 that is on, the knob's square starts at 40. Shrinking it by 5 on
        // each side leaves a circle of 30.
        const Rect knob{toggle.IsOn() ? local_.Max().x - side_ : local_.x, local_.y, side_, side_};
        const Color color = (toggle.IsOn() ? Color::White() : Color::Gray()) * fade;
        Draw(Shrunk(knob, side_ / 8), {PlateShape::Ellipse, 0, color, Darker(color, 0.2f)});
    }

    void PaintControlState() {
        const auto* toggle = sprite_.As<Toggle>();
        // A toggle that looks chosen has neither tick nor knob and shows that it is on by the
        // highlight below.
        if (toggle && !toggle->looksChosen) PaintToggle(*toggle);
        const auto* radio = sprite_.As<RadioButton>();
        const auto* field = sprite_.As<TextField>();
        // The conditions share one overlay, so it is not laid twice when several hold.
        if ((radio && radio->Look() == RadioLook::Chosen) || (field && field->HasFocus()) ||
            (toggle && toggle->looksChosen && toggle->IsOn())) {
            Overlay(kAccent.WithAlpha(0.12f), kAccent);
        }
    }

    Raster& raster_;
    const Seen& seen_;
    const Sprite& sprite_;
    const SpriteControl* control_;
    // Must stand before side_, which is worked out from it: members are initialised in the order
    // of their declaration.
    Rect local_;
    float side_;  // The shorter one.
};

}  // namespace

void PaintSprite(Raster& raster, const Seen& seen, const Sprite& sprite) {
    if (sprite.visibleShare < 1) {
        const Rect& area = seen.area;
        // Counted from the bottom, so the upper part stays visible: at a height of 200 and a share
        // of 0.25 the lowest 150 are cut off. The picture is clipped and not squeezed.
        const float cutOff = area.height * (1 - Clamp01(sprite.visibleShare));
        raster.clip = raster.clip.Intersection({area.x, area.y + cutOff, area.width, area.height - cutOff});
    }
    SpritePainter(raster, seen, sprite).Paint();
}

}  // namespace gh
