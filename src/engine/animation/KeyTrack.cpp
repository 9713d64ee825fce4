/*
 * Reads the keys that clips are written with and applies their values to objects. Read splits a
 * word into path and keys, or looks up a preset, and the constructor turns each course into keys
 * with times. Apply then blends the two keys around a moment and hands the result to the
 * property's function. The table of properties ties the two halves together: the reader and the
 * applier of a row must agree on what the four floats mean.
 */
#include "engine/animation/KeyTrack.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/animation/ClipPresets.h"
#include "engine/base/Error.h"
#include "engine/scene/TemplateWord.h"
#include "engine/text/Strings.h"
#include "engine/view/Camera.h"
#include "engine/view/Renderer.h"

namespace gh {

// Pose properties build on the pose that the object has, Real ones overwrite a value, and Switch
// ones jump from key to key without blending.
struct KeyTrack::Property {
    enum class Kind { Pose, Real, Switch };

    std::string_view name;
    Kind kind;
    Value (*read)(std::string_view text);
    void (*apply)(GameObject& object, const Value& value);
};

namespace {

using KeyValue = KeyTrack::Value;

// Marks both a depth and a key time that were not written. Only isnan finds it, since NaN equals
// nothing. Blending with it gives NaN again, so a depth missing from either key stays unsaid in
// between.
constexpr float kUnsaid = std::numeric_limits<float>::quiet_NaN();

KeyValue OneNumber(std::string_view text) {
    float number = 0;
    ReadValue(text, number);
    return {number};
}

// The depth may be left unsaid.
KeyValue PlaceValue(std::string_view text) {
    Vector3 place;
    ReadValue(text, place);
    return {place.x, place.y, ListEntries(text).size() == 3 ? place.z : kUnsaid};
}

KeyValue FactorValue(std::string_view text) {
    // A single number counts for width and height alike: 1.2 means 1.2,1.2.
    return Strings::Contains(text, ",") ? PlaceValue(text) : KeyValue{OneNumber(text)[0], OneNumber(text)[0], kUnsaid};
}

KeyValue ColorValue(std::string_view text) {
    Color color;
    ReadValue(text, color);
    return {color.r, color.g, color.b, color.a};
}

Vector3 AsVector(const KeyValue& value, float unsaidDepth) {
    return {value[0], value[1], std::isnan(value[2]) ? unsaidDepth : value[2]};
}

Color AsColor(const KeyValue& value) {
    return {value[0], value[1], value[2], value[3]};
}

// Multiplies, so that several tracks combine: 1.2 and 0.5 make 0.6.
void GrowBy(GameObject& object, const KeyValue& factor) {
    object.pose.grow = {object.pose.grow.x * factor[0], object.pose.grow.y * factor[1]};
}

void SetMainColor(GameObject& object, const KeyValue& color) {
    if (auto* renderer = object.GetComponent<Renderer>()) renderer->MainColor() = AsColor(color);
}

// Inactive children are included, so they have the right state when they are switched on later.
void SetAllRendered(GameObject& object, const KeyValue& shown) {
    object.ForEachInChildren<Renderer>([&](Renderer& renderer) { renderer.rendererEnabled = shown[0] != 0; },
                                       Inactive::Included);
}

template <float Camera::* kLens>
void SetLens(GameObject& object, const KeyValue& value) {
    if (auto* camera = object.GetComponent<Camera>()) camera->*kLens = value[0];
}

using KeyKind = KeyTrack::Property::Kind;

// A depth left unsaid means 0 for move and turn, whereas at and scale keep the one that the object
// has.
constexpr KeyTrack::Property kKeyProperties[] = {
    {"move", KeyKind::Pose, PlaceValue, [](GameObject& o, const KeyValue& v) { o.pose.move += AsVector(v, 0); }},
    {"grow", KeyKind::Pose, FactorValue, GrowBy},
    {"spin", KeyKind::Pose, OneNumber, [](GameObject& o, const KeyValue& v) { o.pose.spin += v[0]; }},
    {"fade", KeyKind::Pose, OneNumber, [](GameObject& o, const KeyValue& v) { o.pose.tint.a *= v[0]; }},
    {"tint", KeyKind::Pose, ColorValue,
     [](GameObject& o, const KeyValue& v) { o.pose.tint = o.pose.tint * AsColor(v); }},
    {"flash", KeyKind::Pose, OneNumber, [](GameObject& o, const KeyValue& v) { o.pose.flash += v[0]; }},
    {"at", KeyKind::Real, PlaceValue,
     [](GameObject& o, const KeyValue& v) { o.localPosition = AsVector(v, o.localPosition.z); }},
    {"x", KeyKind::Real, OneNumber, [](GameObject& o, const KeyValue& v) { o.localPosition.x = v[0]; }},
    {"y", KeyKind::Real, OneNumber, [](GameObject& o, const KeyValue& v) { o.localPosition.y = v[0]; }},
    {"z", KeyKind::Real, OneNumber, [](GameObject& o, const KeyValue& v) { o.localPosition.z = v[0]; }},
    {"scale", KeyKind::Real, FactorValue,
     [](GameObject& o, const KeyValue& v) { o.localScale = AsVector(v, o.localScale.z); }},
    {"turn", KeyKind::Real, PlaceValue,
     [](GameObject& o, const KeyValue& v) { o.localRotation = Quaternion::Euler(AsVector(v, 0)); }},
    {"color", KeyKind::Real, ColorValue, SetMainColor},
    {"fov", KeyKind::Real, OneNumber, SetLens<&Camera::fieldOfView>},
    {"size", KeyKind::Real, OneNumber, SetLens<&Camera::orthographicSize>},
    {"shown", KeyKind::Switch, OneNumber, SetAllRendered},
    {"active", KeyKind::Switch, OneNumber, [](GameObject& o, const KeyValue& v) { o.SetActive(v[0] != 0); }},
};

// Takes off what stands before the first of the marks, and leaves the mark.
std::string_view TakeBefore(std::string_view& text, std::string_view marks) {
    // Without any mark the whole text is taken and nothing is left.
    const std::string_view taken = text.substr(0, text.find_first_of(marks));
    text.remove_prefix(taken.size());
    return taken;
}

// Seconds of the clip, or per cent of the way between two moments.
float ReadMoment(std::string_view text, float from, float to) {
    // In a period from 0.2 to 0.6, 50% is 0.4. A plain number counts from the start of the clip,
    // not of the period.
    const float moment =
        text.ends_with('%') ? Lerp(from, to, OneNumber(text.substr(0, text.size() - 1))[0] / 100) : OneNumber(text)[0];
    // Written as a negation so that NaN is refused as well.
    if (!(moment >= from && moment <= to)) throw FormatError("@" + std::string(text) + " lies outside its clip");
    return moment;
}

}  // namespace

bool KeyTrack::Read(std::string_view word, float clipLength, std::vector<KeyTrack>& tracks) {
    // Only a colon before the first = ends the path.
    const size_t colon = word.substr(0, word.find('=')).rfind(':');
    const bool hasPath = colon != std::string_view::npos;
    const std::string_view path = hasPath ? word.substr(0, colon) : "";
    std::string_view rest = hasPath ? word.substr(colon + 1) : word;
    Period period{0, clipLength};
    // Keys need the colon even for the player's own object, where the path before it is empty.
    if (hasPath && Strings::Contains(rest, "=")) {
        tracks.push_back(KeyTrack(path, rest, period));
        return true;
    }

    const std::string_view courses = ClipPreset(TakeBefore(rest, "@"));
    const size_t dots = rest.find("..");
    // Not an error yet: the caller goes on to read the word as an event.
    if (courses.empty() || (!rest.empty() && dots == std::string_view::npos)) return false;
    if (!rest.empty()) {
        period = {ReadMoment(rest.substr(1, dots - 1), 0, clipLength),
                  ReadMoment(rest.substr(dots + 2), 0, clipLength)};
    }
    for (const std::string_view course : Strings::Split(courses, ' ')) tracks.push_back(KeyTrack(path, course, period));
    return true;
}

KeyTrack::KeyTrack(std::string_view path, std::string_view course, Period period) : path_(path) {
    const std::string_view name = TakeBefore(course, "=");
    property_ = std::ranges::find(kKeyProperties, name, &Property::name);
    if (property_ == std::end(kKeyProperties))
        throw FormatError("a clip has no keys for \"" + std::string(name) + "\"");

    // Each round begins at the mark before a key: = for the first, then > or ~. In fade=0>1@50%
    // the first round reads 0 without a time, the second 1 at half the period.
    while (!course.empty()) {
        const bool isEased = course.front() == '~';
        course.remove_prefix(1);
        std::string_view key = TakeBefore(course, ">~");
        const Value value = property_->read(TakeBefore(key, "@"));
        keys_.push_back({key.empty() ? kUnsaid : ReadMoment(key.substr(1), period.from, period.to), value, isEased});
    }
    SpreadKeys(period);
    // Equal times pass and make the value jump; ValueAt relies on the order.
    if (!std::ranges::is_sorted(keys_, {}, &Key::time)) throw FormatError("the keys go back in time");
}

// Gives every key a time. An untimed first key gets the start of the period and an untimed last
// one its end; those between are spread evenly between their timed neighbours. A lone key without
// a time sits at the start.
void KeyTrack::SpreadKeys(Period period) {
    if (std::isnan(keys_.front().time)) keys_.front().time = period.from;
    if (std::isnan(keys_.back().time)) keys_.back().time = period.to;
    for (auto key = keys_.begin(); key != keys_.end(); ++key) {
        const auto timed = std::find_if(key, keys_.end(), [](const Key& later) { return !std::isnan(later.time); });
        // The key before has its time by now. With three untimed keys between 0 and 4, the steps
        // are a quarter of 4, a third of the remaining 3 and half of the remaining 2, which gives
        // 1, 2 and 3.
        if (timed != key) key->time = Lerp(key[-1].time, timed->time, 1.f / static_cast<float>(timed - key + 1));
    }
}

bool KeyTrack::SetsPose() const {
    return property_->kind == KeyKind::Pose;
}

// Pose properties add up, so applying a track twice to the same pose doubles its move.
void KeyTrack::Apply(GameObject& object, float time) const {
    property_->apply(object, ValueAt(time));
}

KeyTrack::Value KeyTrack::ValueAt(float time) const {
    // Finds the first key later than the moment. Before the first key its value holds already, and
    // after the last key that one's value stays.
    const auto next = std::ranges::upper_bound(keys_, time, {}, &Key::time);
    if (next == keys_.begin()) return next->value;
    const Key& last = next[-1];
    if (next == keys_.end() || property_->kind == KeyKind::Switch) return last.value;

    // The next key is strictly later than the last one, so this never divides by zero.
    float share = (time - last.time) / (next->time - last.time);
    // Slow at both ends: a quarter of the time gives 0.156 of the way, half gives half.
    if (next->isEased) share = share * share * (3 - 2 * share);
    Value value;
    for (size_t i = 0; i < value.size(); ++i) value[i] = Lerp(last.value[i], next->value[i], share);
    return value;
}

}  // namespace gh
