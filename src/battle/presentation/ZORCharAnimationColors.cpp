/*
 * Paints a model in pairs of colours, one for its sprite batch and one for its skeleton, and fades
 * it in or out through their alpha. DieOriginColor and DieOriginColorForSoul load a full tint, and
 * each later call of the matching fade step lowers it a little until the step answers false.
 * ResurrectChangeColor is a routine of its own that raises the alpha frame by frame.
 */
#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"

namespace gh {
namespace {

constexpr Color m_originColor{0.5f, 0.5f, 0.5f, 0.5f}, m_SpineOriginColor{1, 1, 1, 1};
constexpr Color m_damageColor{1, 1, 1, 0.5f}, m_SpineDamageColor{1, 1, 1, 1};
constexpr Color m_damageColorRed{0.5f, 0, 0, 0.5f}, m_SpineDamageColorRed{1, 0, 0, 1};
constexpr Color m_darkColor{0.25f, 0.25f, 0.25f, 0.5f}, m_SpineDarkColor{0.25f, 0.25f, 0.25f, 1};
constexpr Color m_resurrectOriginColor{0.5f, 0.5f, 0.5f, 0}, m_resurrectSpineOriginColor{1, 1, 1, 0.3f};

// What one frame at time scale 1 does to the alpha, however long the frame is.
constexpr float dieTime = 0.02f, dieTimeSoul = 0.035f, resurrectTime = 0.015f;

}  // namespace

void ZORCharAnimation::Paint(const Tint& tint) {
    if (already_created_sm) already_created_sm->MainColor() = tint.sprite;
    if (spineAnimation) spineAnimation->color = tint.spine;
}

void ZORCharAnimation::SetOriginColor() {
    // A model without a sprite batch is left as it is, its skeleton included.
    if (already_created_sm) Paint({m_originColor, m_SpineOriginColor});
}

void ZORCharAnimation::SetDamageColor() {
    Paint({m_damageColor, m_SpineDamageColor});
}

void ZORCharAnimation::SetDamageColorRed() {
    Paint({m_damageColorRed, m_SpineDamageColorRed});
}

void ZORCharAnimation::SetDarkColor() {
    if (already_created_sm) already_created_sm->MainColor() = m_darkColor;
}

void ZORCharAnimation::SetSpineDarkColor() {
    if (spineAnimation) spineAnimation->color = m_SpineDarkColor;
}

void ZORCharAnimation::SetColor(Color color) {
    Object().ForEachInChildren<Sprite>([color](Sprite& sprite) { sprite.color = color; }, Inactive::Included);
}

// --- Fading away

void ZORCharAnimation::DieOriginColor() {
    // The stored tint must be loaded before each fade: one left below 0 by an earlier fade would
    // end the next at once.
    Paint(dieColor = {m_originColor, m_SpineOriginColor});
}

void ZORCharAnimation::DieOriginColorForSoul() {
    Paint(dieColorSoul = {m_originColor, m_SpineOriginColor});
}

// It is over when either alpha has gone below 0; so a skeleton is still half there at the end.
bool ZORCharAnimation::Fade(Tint& tint, float step) {
    if (already_created_sm) {
        if (tint.sprite.a < 0) return false;
        // A soul's sprite goes from 0.5 by 0.035 a frame: after 15 frames it is at -0.025 and the
        // 16th call answers false, with the skeleton at 0.475. At time scale 0 the fade stands
        // still.
        tint.sprite.a -= step * Time::TimeScale();
    }
    if (isSpine_) {
        if (tint.spine.a < 0) return false;
        tint.spine.a -= step * Time::TimeScale();
    }
    Paint(tint);
    // With nothing to fade the answer is false at once, so a death does not wait for it.
    return already_created_sm || isSpine_;
}

bool ZORCharAnimation::DieChangeColor() {
    return Fade(dieColor, dieTime);
}

bool ZORCharAnimation::DieChangeColorForSoul() {
    return Fade(dieColorSoul, dieTimeSoul);
}

Routine ZORCharAnimation::ResurrectChangeColor() {
    co_await NextFrame();
    const Ref<Renderer> body = isSpine_ ? spineAnimation.get() : already_created_sm.get();
    if (!body) co_return;

    Color color = isSpine_ ? m_resurrectSpineOriginColor : m_resurrectOriginColor;
    const float whole = isSpine_ ? m_SpineOriginColor.a : m_originColor.a;
    // A skeleton rises from 0.3 to 1 by 0.015, which takes 47 frames at time scale 1. If the
    // battle goes away first, the loop ends and the full alpha is set below.
    while (color.a < whole && Battle::Instance()) {
        color.a = std::min(color.a + resurrectTime * Time::TimeScale(), whole);
        body->MainColor() = color;
        co_await NextFrame();
    }
    body->MainColor() = color.WithAlpha(whole);
    co_await NextFrame();
}

}  // namespace gh
