#include "engine/base/Math.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace gh {
namespace {

constexpr double kRadiansPerDegree = std::numbers::pi / 180;

Quaternion AboutAxis(Vector3 axis, float degrees) {
    if (degrees == 0) return {};
    const double half = degrees * kRadiansPerDegree / 2;
    const Vector3 v = axis * static_cast<float>(std::sin(half));
    return {v.x, v.y, v.z, static_cast<float>(std::cos(half))};
}

float ToDegrees(double radians) {
    const auto degrees = static_cast<float>(std::fmod(radians / kRadiansPerDegree + 360, 360));
    return degrees < 360 ? degrees : 0;
}

}  // namespace

float Vector2::Length() const {
    return std::sqrt(x * x + y * y);
}

Vector3 Vector3::Unscaled(Vector3 scale) const {
    const auto divide = [](float value, float by) { return by == 0 ? 0 : value / by; };
    return {divide(x, scale.x), divide(y, scale.y), divide(z, scale.z)};
}

float Vector3::Length() const {
    return std::sqrt(Dot(*this, *this));
}

Vector3 Vector3::Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vector3{};
}

float Dot(Vector3 a, Vector3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

float Distance(Vector3 a, Vector3 b) {
    return (a - b).Length();
}

Vector3 MoveTowards(Vector3 from, Vector3 goal, float step) {
    const float distance = Distance(from, goal);
    return distance <= step || distance == 0 ? goal : from + (goal - from) / distance * step;
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AboutAxis({0, 1, 0}, degrees.y) * AboutAxis({1, 0, 0}, degrees.x) * AboutAxis({0, 0, 1}, degrees.z);
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 f = forward.Normalized();
    if (f == Vector3{}) return {};
    const Quaternion aimed =
        Euler({ToDegrees(-std::asin(std::clamp(f.y, -1.f, 1.f))), ToDegrees(std::atan2(f.x, f.z))});
    const Vector3 localUp = aimed.Inverse() * up;
    if (localUp.XY().Length() < 1e-5f) return aimed;
    return aimed * AboutAxis({0, 0, 1}, ToDegrees(std::atan2(-localUp.x, localUp.y)));
}

Quaternion Quaternion::operator*(const Quaternion& q) const {
    return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
            w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
}

Vector3 Quaternion::operator*(Vector3 point) const {
    if (x == 0 && y == 0 && z == 0) return point;
    const Vector3 axis{x, y, z};
    const Vector3 twice = Cross(axis, point) * 2;
    return point + twice * w + Cross(axis, twice);
}

Vector3 Quaternion::EulerAngles() const {
    const double sinX = std::clamp(2.0 * (w * x - y * z), -1.0, 1.0);
    // Looking straight up or down, the turns about y and z are the same turn.
    if (std::abs(sinX) > 0.999999) {
        return {sinX > 0 ? 90.f : 270.f, ToDegrees(std::atan2(2.0 * (w * y - x * z), 1 - 2.0 * (y * y + z * z))), 0};
    }
    return {ToDegrees(std::asin(sinX)), ToDegrees(std::atan2(2.0 * (x * z + w * y), 1 - 2.0 * (x * x + y * y))),
            ToDegrees(std::atan2(2.0 * (x * y + w * z), 1 - 2.0 * (x * x + z * z)))};
}

Rect Rect::Spanning(Vector2 a, Vector2 b) {
    return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
}

Rect Rect::Around(Vector2 center, Vector2 size) {
    return Spanning(center - size / 2, center + size / 2);
}

bool Rect::Contains(Vector2 point) const {
    return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
}

Rect Rect::Intersection(const Rect& other) const {
    const float left = std::max(x, other.x), bottom = std::max(y, other.y);
    return {left, bottom, std::max(0.f, std::min(Max().x, other.Max().x) - left),
            std::max(0.f, std::min(Max().y, other.Max().y) - bottom)};
}

Rect Rect::Union(const Rect& other) const {
    return Spanning({std::min(x, other.x), std::min(y, other.y)},
                    {std::max(Max().x, other.Max().x), std::max(Max().y, other.Max().y)});
}

bool Bounds::Intersects(const Bounds& other) const {
    const Vector3 apart = center - other.center, reach = (size + other.size) / 2;
    return std::abs(apart.x) <= reach.x && std::abs(apart.y) <= reach.y && std::abs(apart.z) <= reach.z;
}

void Bounds::Encapsulate(Vector3 point) {
    const Vector3 low{std::min(Min().x, point.x), std::min(Min().y, point.y), std::min(Min().z, point.z)};
    const Vector3 high{std::max(Max().x, point.x), std::max(Max().y, point.y), std::max(Max().z, point.z)};
    *this = {(low + high) / 2, high - low};
}

std::optional<float> Ray::DistanceToPlane(Vector3 normal, Vector3 pointOnPlane) const {
    const float approach = Dot(direction, normal);
    if (std::abs(approach) < 1e-6f) return std::nullopt;
    const float distance = Dot(pointOnPlane - origin, normal) / approach;
    return distance >= 0 ? std::optional(distance) : std::nullopt;
}

float Clamp01(float value) {
    return std::clamp(value, 0.f, 1.f);
}

float Lerp(float from, float to, float share) {
    return std::lerp(from, to, Clamp01(share));
}

Vector3 Lerp(Vector3 from, Vector3 to, float share) {
    return {Lerp(from.x, to.x, share), Lerp(from.y, to.y, share), Lerp(from.z, to.z, share)};
}

Color Lerp(Color from, Color to, float share) {
    return {Lerp(from.r, to.r, share), Lerp(from.g, to.g, share), Lerp(from.b, to.b, share), Lerp(from.a, to.a, share)};
}

int TruncateToInt(double value) {
    using Limits = std::numeric_limits<int>;
    return std::isnan(value) ? 0 : static_cast<int>(std::clamp<double>(value, Limits::min(), Limits::max()));
}

int FloorToInt(double value) {
    return TruncateToInt(std::floor(value));
}

int CeilToInt(double value) {
    return TruncateToInt(std::ceil(value));
}

int RoundToInt(double value) {
    return TruncateToInt(std::nearbyint(value));
}

}  // namespace gh
