#pragma once
// Points, rectangles, colours and placements in the game's world, where y points up and the screen is 10 units high.
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

constexpr float Pi = 3.14159265f;
constexpr float Radians = Pi / 180; // an angle in degrees times this is the angle in radians

struct Vec2 {
    float X = 0, Y = 0;
    bool operator==(const Vec2&) const = default;
};
constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.X + b.X, a.Y + b.Y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.X - b.X, a.Y - b.Y}; }
constexpr Vec2 operator*(Vec2 a, float k) { return {a.X * k, a.Y * k}; }
constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.X * b.X, a.Y * b.Y}; }
inline float Length(Vec2 v) { return std::hypot(v.X, v.Y); }
constexpr float Mix(float a, float b, float k) { return a + (b - a) * k; }
constexpr Vec2 Mix(Vec2 a, Vec2 b, float k) { return a + (b - a) * k; }

struct Rect { // X, Y: lower left corner
    float X = 0, Y = 0, W = 0, H = 0;
    bool operator==(const Rect&) const = default;
    constexpr Vec2 Centre() const { return {X + W / 2, Y + H / 2}; }
    constexpr bool Contains(Vec2 p) const { return p.X >= X && p.X <= X + W && p.Y >= Y && p.Y <= Y + H; }
};

struct Affine { // turns local coordinates into those of the parent
    float A = 1, B = 0, C = 0, D = 1, X = 0, Y = 0;
    constexpr Vec2 operator()(Vec2 p) const { return {A * p.X + C * p.Y + X, B * p.X + D * p.Y + Y}; }
    constexpr Affine operator*(const Affine& o) const {
        return {A * o.A + C * o.B, B * o.A + D * o.B,     A * o.C + C * o.D,
                B * o.C + D * o.D, A * o.X + C * o.Y + X, B * o.X + D * o.Y + Y};
    }
    float Scale() const { return std::sqrt(std::fabs(A * D - B * C)); }
    Affine Inverse() const {
        float k = 1 / (A * D - B * C);
        return {D * k, -B * k, -C * k, A * k, (C * Y - D * X) * k, (B * X - A * Y) * k};
    }
    static Affine Place(Vec2 at, float degrees, Vec2 scale) {
        float turn = degrees * Radians, cs = std::cos(turn), sn = std::sin(turn);
        return {cs * scale.X, sn * scale.X, -sn * scale.Y, cs * scale.Y, at.X, at.Y};
    }
};

struct Color {
    uint8_t R = 255, G = 255, B = 255, A = 255;
    bool operator==(const Color&) const = default;
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {uint8_t(rgb >> 16), uint8_t(rgb >> 8), uint8_t(rgb), uint8_t(alpha * 255 + 0.5f)};
    }
    constexpr Color Faded(float alpha) const { return {R, G, B, uint8_t(std::clamp(A * alpha, 0.f, 255.f) + 0.5f)}; }
};
constexpr Color operator*(Color a, Color b) {
    auto part = [](int p, int q) { return uint8_t((p * q + 127) / 255); };
    return {part(a.R, b.R), part(a.G, b.G), part(a.B, b.B), part(a.A, b.A)};
}
constexpr Color Mix(Color a, Color b, float k) {
    auto part = [k](int p, int q) { return uint8_t(std::clamp(float(p) + float(q - p) * k, 0.f, 255.f) + 0.5f); };
    return {part(a.R, b.R), part(a.G, b.G), part(a.B, b.B), part(a.A, b.A)};
}

} // namespace engine
