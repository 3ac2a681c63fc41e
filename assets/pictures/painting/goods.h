// Shared parts for the pictures of goods: metals, coins, cast emblems, and the table at the end of each source file. A
// short function sculpts an object; rows of the table give its colours, metals and emblems.
#pragma once
#include "emblem.h"
#include "sculpt.h"
#include <functional>

inline Material Polished(uint32_t colour, float rough = .26f) { return {Rgb(colour), .92f, rough, 0, true}; }
inline Material Enamel(uint32_t colour) { return {Rgb(colour), .07f, .16f, .1f}; }
inline Material Woven(uint32_t colour) { return {Rgb(colour), .03f, .6f, .25f}; }
inline Material Gem(uint32_t colour) { return {Rgb(colour), .22f, .08f, .6f, false, Rgb(colour) * .14f}; }
inline Material Light(uint32_t colour, float strength = .8f) {
    return {Rgb(colour), .05f, .3f, .5f, false, Rgb(colour) * strength};
}

inline const Material gold{Rgb(0xffb41c), .42f, .22f, .12f, false, {.05f, .022f, 0}}, silver{Rgb(0xb4c4d6), .45f, .16f},
    iron{Rgb(0x4a6a94), .5f, .18f},
    bronze = Polished(0xd88a4a, .3f), black = Polished(0x4a4e5c, .3f), leather{Rgb(0x9a5a30), .06f, .4f},
    darkLeather{Rgb(0x5c3420), .06f, .4f}, oak{Rgb(0x9a5a2a), .05f, .45f}, walnut{Rgb(0x86502a), .08f, .35f},
    parchment{Rgb(0xf2dcae), .03f, .6f, .3f}, ivory{Rgb(0xf6ecd8), .08f, .3f, .3f}, ink{Rgb(0x2a1810), .03f, .7f},
    glass{Rgb(0xbfe4f4), .12f, .04f, .8f, false, {.02f, .05f, .07f}};

// --- Shapes

// An emblem cast in relief, facing -z; thick is its thickness.
inline float Cast(Vec3 p, const Emblem &emblem, float size, float thick, float round = .06f) {
    const float flat = emblem(p.x / size, p.y / size) * size;
    const float bulge = thick * (.55f + .45f * Smooth(0, .16f * size, -flat));
    return SmoothMax(flat, std::abs(p.z) - bulge, round) * .85f;
}
inline float Ring(Vec3 p, Vec3 at, float radius, float r) { // around z
    const Vec3 q = p - at;
    return std::hypot(std::hypot(q.x, q.y) - radius, q.z) - r;
}
inline float Disc(Vec3 p, Vec3 at, float radius, float half, float round) { // along z
    const Vec3 q = p - at;
    return Cylinder({q.x, q.z, q.y}, {}, radius, half, round);
}
inline float Brilliant(Vec3 p, Vec3 at, float r) { // a cut stone
    const Vec3 q = Mirrored(p - at);
    const float a = std::abs(q.y), b = std::abs(q.z);
    return std::max({(q.x + a + b) * .577f - r * .78f, (q.x * .9f + a * .44f) - r * .86f,
                     (a * .9f + q.x * .44f) - r * .86f, b - r * .6f});
}
inline float Coin(Vec3 q) { // around y, with a notched rim and a sunk face
    const float r = std::hypot(q.x, q.z), notch = r > .38f ? .01f * std::sin(std::atan2(q.x, q.z) * 20) : 0;
    const float d = std::max(Cylinder(q, {}, .42f, .085f, .03f) + notch, -Cylinder(q, {0, .1f, 0}, .33f, .075f, .012f));
    if (d > .1f) return d;
    static const Emblem crown("crown");
    return std::min(d, std::max(std::abs(q.y - .05f) - .045f, crown(q.x / .29f, q.z / .29f) * .29f));
}
// A heap of coins with a few jewels.
inline Surface Heap(Vec3 p, const Material &metal, const Material &jewel) {
    Surface c;
    c.Add(std::max(Ellipsoid(p, {0, -.62f, 0}, {.9f, .95f, .7f}), -.62f - p.y) * .8f, metal);
    constexpr int coins = 46;
    for (int i = 0; i < coins; ++i) {
        const float a = i * 2.4f, q = std::sqrt((i + .5f) / coins);
        const Vec3 at{.95f * q * std::cos(a), -.58f + .98f * std::sqrt(std::max(0.f, 1 - q * q)),
                      .75f * q * std::sin(a)};
        if (Length(p - at) - .3f > c.d) continue;
        const Vec3 o =
            Pitch(Roll(p - at, -.95f * at.x + .5f * (Hash(i, 1) - .5f)), .95f * at.z + .5f * (Hash(i, 2) - .5f));
        c.Add(Coin(o * 1.65f) / 1.65f, metal);
    }
    for (const Vec3 &at : {Vec3{-.3f, .18f, -.5f}, Vec3{.42f, -.12f, -.55f}, Vec3{.08f, .5f, -.15f}})
        c.Add(Brilliant(Roll(p - at, at.x), {}, .16f), jewel);
    return c;
}

// --- Pictures

struct Good {
    std::string name;
    std::function<Surface(Vec3)> figure;
    Vec3 middle{};
    float half = 1, above = .2f; // see Render
};

// A figure with a precomputed grid of distances for points far from it, where rays make most of their steps.
class CachedFigure {
  public:
    CachedFigure(const Good &good)
        : figure_(good.figure)
        , low_(good.middle - Vec3{1, 1, 1} * (good.half * 1.25f))
        , cell_(good.half * 2.5f / side) {
        far_.resize(size_t(side) * side * side);
        const auto at = [&](int i) {
            return figure_(low_ + Vec3{i % side + .5f, i / side % side + .5f, i / side / side + .5f} * cell_).d
                   - cell_ * .87f;
        };
        far_[0] = at(0);
        EachRow(side, [&](int z) {
            for (int i = z * side * side; i < (z + 1) * side * side; ++i) far_[size_t(i)] = at(i);
        });
    }
    Surface operator()(Vec3 p) const {
        const Vec3 q = (p - low_) * (1 / cell_);
        if (q.x >= 0 && q.y >= 0 && q.z >= 0 && q.x < side && q.y < side && q.z < side) {
            const float far = far_[(size_t(q.z) * side + size_t(q.y)) * side + size_t(q.x)];
            if (far > cell_ * 2) return {far};
        }
        return figure_(p);
    }

  private:
    static constexpr int side = 56;
    const std::function<Surface(Vec3)> &figure_;
    Vec3 low_;
    float cell_;
    std::vector<float> far_;
};

// Renders the goods named in the program's arguments, or all: FOLDER SIZE SAMPLES [NAME…]. Without any, lists them.
inline int Paint(int count, char **words, const std::vector<Good> &goods) {
    for (const Good &good : goods) {
        if (count < 4) {
            std::puts(good.name.c_str());
            continue;
        }
        bool wanted = count == 4;
        for (int i = 4; i < count; ++i) wanted |= words[i] == good.name;
        if (wanted) Render(words, good.name.c_str(), CachedFigure(good), good.middle, good.half, good.above);
    }
    return 0;
}
