/*
 * Moves a gauge at once and lets a second bar catch up over half a second. SetValueWithDelay
 * records the change and takes the first step, Update takes the others and calls back on arrival,
 * and the component switches itself off when nothing trails.
 */
#include "battle/presentation/DelayGauge.h"

#include <cmath>

#include "engine/base/Time.h"
#include "engine/controls/ProgressBar.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<DelayGauge> registered("DelayGauge");

constexpr float kTrailSeconds = 0.5f;

}  // namespace

void DelayGauge::Fields(FieldList& field) {
    field("gauge", pb);
    field("trail", delay_pb);
}

void DelayGauge::Awake() {
    if (!pb || !delay_pb) throw NullReferenceError(Object().Path() + " needs a gauge and a trail");
    SetValue(0);
}

void DelayGauge::SetValue(float value) {
    pb->value = delay_pb->value = value;
}

void DelayGauge::SetValueWithDelay(float value, std::function<void()> onArrival) {
    // The trail starts from the gauge's last target, even if it had not got there yet; a NaN
    // starts it from 0.
    delay_pb->value = std::isnan(pb->value) ? 0 : pb->value;
    pb->value = value;
    const float change = value - delay_pb->value;
    if (Follow(change)) {
        trails_.push_back({change, std::move(onArrival)});
        SetEnabled(true);
    } else if (onArrival) {
        onArrival();
    }
}

// It has a turn only while something trails. A callback may set the gauge again, or stop it.
void DelayGauge::Update() {
    if (trails_.empty()) return SetEnabled(false);
    for (size_t index = 0; index < trails_.size();) {
        if (Follow(trails_[index].change)) {
            ++index;
            continue;
        }
        const std::function<void()> onArrival = std::move(trails_[index].onArrival);
        // Erased before the call, as the callback may change the list. The index stays, because
        // the next entry has moved into this place.
        trails_.erase(trails_.begin() + static_cast<ptrdiff_t>(index));
        if (onArrival) onArrival();
    }
}

// One frame's step; false once the trailing bar has caught up.
bool DelayGauge::Follow(float change) {
    const bool isBehind = change > 0 ? delay_pb->value < pb->value : delay_pb->value > pb->value;
    // From 1 to 0.5 the change is -0.5, so a frame of 0.1 seconds moves the bar by -0.1. An
    // overshoot snaps to the gauge on the next call.
    delay_pb->value = isBehind ? delay_pb->value + change * Time::DeltaTime() / kTrailSeconds : pb->value;
    return isBehind;
}

void DelayGauge::StopDelay() {
    trails_.clear();
    delay_pb->value = pb->value;
}

void DelayGauge::HideSheldGauge(bool hide) {
    if (Object().name != "Shield_GaugeSet") return;
    Object().ForEachInChildren<Sprite>([hide](Sprite& sprite) { sprite.hidden = hide; }, Inactive::Included);
}

}  // namespace gh
