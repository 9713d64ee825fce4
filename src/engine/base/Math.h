#pragma once

#include <optional>

namespace gh {

// Single-precision geometry. x runs to the right, y upwards, z away from the viewer; angles are in degrees.

struct Vector2 {
    float x = 0, y = 0;

    bool operator==(const Vector2&) const = default;
    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    float Length() const;
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    static constexpr Vector3 One() { return {1, 1, 1}; }

    bool operator==(const Vector3&) const = default;
    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr Vector2 XY() const { return {x, y}; }
    constexpr Vector3 Scaled(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vector3 Unscaled(Vector3 scale) const;  // An axis of scale 0 gives 0.
    float Length() const;
    Vector3 Normalized() const;  // Zero stays zero.
};

float Dot(Vector3 a, Vector3 b);
Vector3 Cross(Vector3 a, Vector3 b);
float Distance(Vector3 a, Vector3 b);
Vector3 MoveTowards(Vector3 from, Vector3 goal, float step);  // Never passes the goal.

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    static Quaternion Euler(Vector3 degrees);  // Turns about z, then x, then y.
    static Quaternion LookRotation(Vector3 forward, Vector3 up = {0, 1, 0});

    bool operator==(const Quaternion&) const = default;
    Quaternion operator*(const Quaternion& first) const;
    Vector3 operator*(Vector3 point) const;
    Quaternion Inverse() const { return {-x, -y, -z, w}; }
    Vector3 EulerAngles() const;  // Each from 0 to below 360.
};

// Channels run from 0 to 1, but are kept as they are set: fades count alpha down past 0.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Gray() { return {0.5f, 0.5f, 0.5f, 1}; }
    static constexpr Color Red() { return {1, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    static constexpr Color FromBytes(int r, int g, int b, int a = 255) {
        return {r / 255.f, g / 255.f, b / 255.f, a / 255.f};
    }

    bool operator==(const Color&) const = default;
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// A rectangle by its corner with the least x and y.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static Rect Spanning(Vector2 corner, Vector2 opposite);
    static Rect Around(Vector2 center, Vector2 size);

    bool operator==(const Rect&) const = default;
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Size() const { return {width, height}; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool IsEmpty() const { return !(width > 0 && height > 0); }
    bool Contains(Vector2 point) const;
    Rect Intersection(const Rect& other) const;  // Empty when they only touch or lie apart.
    Rect Union(const Rect& other) const;
};

// A box along the axes.
struct Bounds {
    Vector3 center, size;

    Vector3 Min() const { return center - size / 2; }
    Vector3 Max() const { return center + size / 2; }
    bool Intersects(const Bounds& other) const;  // Boxes that touch overlap.
    void Encapsulate(Vector3 point);
};

struct Ray {
    Vector3 origin, direction;

    Vector3 PointAt(float distance) const { return origin + direction * distance; }
    // How far along the ray the plane lies; none when it is parallel to the ray or behind its origin.
    std::optional<float> DistanceToPlane(Vector3 normal, Vector3 pointOnPlane) const;
};

float Clamp01(float value);

// The share is clamped to 0 .. 1.
float Lerp(float from, float to, float share);
Vector3 Lerp(Vector3 from, Vector3 to, float share);
Color Lerp(Color from, Color to, float share);

// Whole numbers from reals. What does not fit gives the nearest that does, and no number gives 0.
int TruncateToInt(double value);
int FloorToInt(double value);
int CeilToInt(double value);
int RoundToInt(double value);  // Halves go to the even neighbour.

}  // namespace gh
