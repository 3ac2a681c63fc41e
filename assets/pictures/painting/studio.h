// A small path tracer for the game's pictures, with parts for buildings and woods. kingdom.cpp shows how to use it.
#pragma once
#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <thread>
#include <vector>

inline constexpr float pi = 3.14159265f;

struct Vec3 {
    float x = 0, y = 0, z = 0;
    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
    float operator[](int i) const { return i == 0 ? x : i == 1 ? y : z; }
};
inline float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Length(Vec3 a) { return std::sqrt(Dot(a, a)); }
inline Vec3 Unit(Vec3 a) { return a * (1 / Length(a)); }
inline float Clamp(float v, float a = 0, float b = 1) { return v < a ? a : v > b ? b : v; }
inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline Vec3 Mix(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
inline float Smooth(float a, float b, float v) {
    v = Clamp((v - a) / (b - a));
    return v * v * (3 - 2 * v);
}
inline Vec3 Rgb(uint32_t c) { // converts an sRGB colour to linear light
    const auto f = [](uint32_t v) { return std::pow(float(v & 255) / 255, 2.2f); };
    return {f(c >> 16), f(c >> 8), f(c)};
}

struct Random {
    uint32_t state;
    float operator()() {
        state = state * 747796405u + 2891336453u;
        uint32_t w = ((state >> ((state >> 28) + 4)) ^ state) * 277803737u;
        return float((w >> 22) ^ w) * 2.3283064e-10f;
    }
    float operator()(float a, float b) { return Mix(a, b, (*this)()); }
};

inline float Hash(int x, int y, int z = 0) {
    uint32_t h = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + uint32_t(z) * 2147483647u;
    h = (h ^ (h >> 13)) * 1274126177u;
    return float((h ^ (h >> 16)) & 0xffffff) / float(0xffffff);
}
inline float Noise(float x, float y) {
    const float fx = std::floor(x), fy = std::floor(y);
    float u = x - fx, v = y - fy;
    u = u * u * (3 - 2 * u), v = v * v * (3 - 2 * v);
    const int i = int(fx), j = int(fy);
    return Mix(Mix(Hash(i, j), Hash(i + 1, j), u), Mix(Hash(i, j + 1), Hash(i + 1, j + 1), u), v);
}
inline float Fbm(float x, float y, int octaves) {
    float sum = 0, weight = .5f;
    for (int i = 0; i < octaves; ++i, weight *= .5f) {
        sum += weight * Noise(x, y);
        const float t = x * 1.6f + y * 1.2f;
        y = y * 1.6f - x * 1.2f + 7.1f, x = t + 3.7f;
    }
    return sum;
}
inline float Ridged(float x, float y, int octaves) {
    float sum = 0, weight = .5f, last = 1;
    for (int i = 0; i < octaves; ++i, weight *= .5f) {
        float n = 1 - std::abs(2 * Noise(x, y) - 1);
        n *= n;
        sum += n * weight * last;
        last = Clamp(n * 1.6f);
        const float t = x * 1.6f + y * 1.2f;
        y = y * 1.6f - x * 1.2f + 7.1f, x = t + 3.7f;
    }
    return sum;
}

// Lengths are in metres; y is up.
enum Kind : uint8_t { Land, Stone, Plaster, Roof, Wood, Leaf, Cloth, Glow, Metal };

struct Triangle {
    Vec3 a, b, c;
    Vec3 colour;
    Kind kind;
};
inline std::vector<Triangle> scene;

inline void Tri(Vec3 a, Vec3 b, Vec3 c, Vec3 colour, Kind kind) { scene.push_back({a, b, c, colour, kind}); }
inline void Quad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3 colour, Kind kind) {
    Tri(a, b, c, colour, kind);
    Tri(a, c, d, colour, kind);
}

// Local coordinates of an object: its position in the world and its rotation about the vertical axis.
struct Place {
    Vec3 at;
    float turn = 0;
    Vec3 operator()(float x, float y, float z) const {
        const float s = std::sin(turn), c = std::cos(turn);
        return {at.x + x * c + z * s, at.y + y, at.z - x * s + z * c};
    }
};

inline void Box(const Place &p, float x0, float y0, float z0, float x1, float y1, float z1, Vec3 colour, Kind kind) {
    const Vec3 v[8] = {p(x0, y0, z0), p(x1, y0, z0), p(x1, y0, z1), p(x0, y0, z1),
                       p(x0, y1, z0), p(x1, y1, z0), p(x1, y1, z1), p(x0, y1, z1)};
    for (const auto &f : {std::array{0, 1, 5, 4}, {1, 2, 6, 5}, {2, 3, 7, 6}, {3, 0, 4, 7}, {4, 5, 6, 7}})
        Quad(v[f[0]], v[f[1]], v[f[2]], v[f[3]], colour, kind);
}

inline void Gable(const Place &p, float w, float d, float y, float h, Vec3 roof, Vec3 wall, float over = .6f) {
    const Vec3 a = p(-w - over, y - over * .7f, -d - over), b = p(w + over, y - over * .7f, -d - over);
    const Vec3 c = p(w + over, y - over * .7f, d + over), e = p(-w - over, y - over * .7f, d + over);
    const Vec3 r0 = p(0, y + h, -d - over), r1 = p(0, y + h, d + over);
    Quad(a, r0, r1, e, roof, Roof);
    Quad(b, r0, r1, c, roof, Roof);
    Tri(p(-w, y, -d), p(w, y, -d), p(0, y + h * .96f, -d), wall, Plaster);
    Tri(p(-w, y, d), p(w, y, d), p(0, y + h * .96f, d), wall, Plaster);
}

inline const Vec3 dusk = Rgb(0xffb040);

inline void Window(const Place &p, float x, float y, float z, float w, float h, bool side, bool lit) {
    const Vec3 colour = lit ? dusk * 2.4f : Vec3{.02f, .025f, .04f};
    const Kind kind = lit ? Glow : Metal;
    if (side)
        Quad(p(x, y, z - w), p(x, y, z + w), p(x, y + h, z + w), p(x, y + h, z - w), colour, kind);
    else
        Quad(p(x - w, y, z), p(x + w, y, z), p(x + w, y + h, z), p(x - w, y + h, z), colour, kind);
}

// A timber-framed house. Its stone base extends below the ground, so that it can stand on a slope.
inline void House(Vec3 at, float turn, Random &r, float size = 1) {
    const float w = r(2.2f, 3.2f) * size, d = r(2.8f, 4.4f) * size, h = r(3.4f, 6.2f) * size;
    const Place p{at, turn};
    static const Vec3 roofs[] = {Rgb(0xa34a2a), Rgb(0xb35a30), Rgb(0x8e3e28), Rgb(0x9a5436), Rgb(0x5a6b7c)};
    static const Vec3 walls[] = {Rgb(0xe6d3ae), Rgb(0xd9c49c), Rgb(0xefe0c2), Rgb(0xcbb48c)};
    const Vec3 roof = roofs[int(r() * 4.99f)] * r(.85f, 1.1f), wall = walls[int(r() * 3.99f)];
    const Vec3 beam = Rgb(0x4a2f1c);
    Box(p, -w, -5, -d, w, 1.4f, d, Rgb(0x9a8f7e), Stone);
    Box(p, -w, 1.4f, -d, w, h, d, wall, Plaster);
    Gable(p, w, d, h, w * r(1.15f, 1.5f), roof, wall);
    for (const float s : {-1.f, 1.f}) { // timber frame
        const float e = .06f, t = .16f;
        Box(p, -w - e, h * .55f, s * d - e, w + e, h * .55f + t * 1.4f, s * d + e, beam, Wood);
        for (const float k : {-1.f, -.33f, .33f, 1.f})
            Box(p, k * w - t, 1.4f, s * d - e, k * w + t, h, s * d + e, beam, Wood);
        for (const float k : {-1.f, 0.f, 1.f}) Box(p, s * w - e, 1.4f, k * d - t, s * w + e, h, k * d + t, beam, Wood);
        for (const float k : {-.62f, .62f}) {
            Window(p, k * w, h * .68f, s * (d + .09f), .42f, 1, false, r() < .5f);
            Window(p, s * (w + .09f), h * .68f, k * d * .8f, .42f, 1, true, r() < .5f);
        }
    }
    if (r() < .6f)
        Box(p, w * .35f, h, -d * .5f, w * .35f + .8f, h + w * 1.5f + .6f, -d * .5f + .8f, Rgb(0x8a7768), Stone);
}

inline void Flag(Vec3 top, float size, Vec3 colour, float turn = .3f) {
    const Place p{top, turn};
    Box(p, -.07f * size, -3 * size, -.07f * size, .07f * size, .3f * size, .07f * size, Rgb(0x3a2a1c), Wood);
    Vec3 last0, last1;
    for (int i = 0; i <= 8; ++i) {
        const float t = i / 8.f, wave = std::sin(t * 7 + top.x) * .28f * t * size;
        const Vec3 a = p(t * 3 * size, -t * t * .3f * size, wave),
                   b = p(t * 3 * size, -1.5f * size + t * .35f * size, wave);
        if (i) Quad(last0, a, b, last1, colour, Cloth);
        last0 = a, last1 = b;
    }
}

inline void Merlons(const Place &p, float x0, float x1, float y, float z0, float z1, Vec3 colour) {
    const int count = std::max(1, int((x1 - x0) / 1.7f));
    for (int i = 0; i < count; ++i) {
        const float a = Mix(x0, x1, (i + .2f) / count), b = Mix(x0, x1, (i + .8f) / count);
        Box(p, a, y, z0, b, y + 1.1f, z1, colour, Stone);
    }
}

inline void Tower(Vec3 base, float r, float h, Vec3 colour, float roof, Vec3 roofColour, Random &random,
                  bool flag = true, int windows = 7) {
    const int sides = 18;
    const auto at = [&](float radius, float y, float i) {
        return Vec3{base.x + radius * std::cos(i * 2 * pi / sides), base.y + y,
                    base.z + radius * std::sin(i * 2 * pi / sides)};
    };
    for (int i = 0; i < sides; ++i) {
        Quad(at(r * 1.08f, -8, i), at(r * 1.08f, -8, i + 1), at(r, h * .4f, i + 1), at(r, h * .4f, i), colour, Stone);
        Quad(at(r, h * .4f, i), at(r, h * .4f, i + 1), at(r, h, i + 1), at(r, h, i), colour, Stone);
        const float o = r * 1.22f;
        Quad(at(r, h - r * .3f, i), at(r, h - r * .3f, i + 1), at(o, h, i + 1), at(o, h, i), colour * .9f, Stone);
        Quad(at(o, h, i), at(o, h, i + 1), at(o, h + 1, i + 1), at(o, h + 1, i), colour, Stone);
        Tri(at(o, h + .9f, i), at(o, h + .9f, i + 1), {base.x, base.y + h + .9f, base.z}, colour, Stone);
        if (i % 2 == 0) {
            const Vec3 a = at(o, h + 1, i), b = at(o, h + 1, i + 1), c = at(o * .84f, h + 1, i + 1),
                       d = at(o * .84f, h + 1, i);
            const Vec3 up{0, 1, 0};
            Quad(a, b, b + up, a + up, colour, Stone);
            Quad(d, c, c + up, d + up, colour, Stone);
            Quad(a, d, d + up, a + up, colour, Stone);
            Quad(b, c, c + up, b + up, colour, Stone);
            Quad(a + up, b + up, c + up, d + up, colour, Stone);
        }
        if (roof > 0) {
            const float q = r * 1.02f;
            Quad(at(q * .8f, h + .8f, i), at(q * .8f, h + .8f, i + 1), at(q * .8f, h + 2.6f, i + 1),
                 at(q * .8f, h + 2.6f, i), colour, Stone);
            Quad(at(q * 1.12f, h + 2.3f, i), at(q * 1.12f, h + 2.3f, i + 1),
                 at(q * .55f, h + 2.3f + roof * .42f, i + 1), at(q * .55f, h + 2.3f + roof * .42f, i), roofColour,
                 Roof);
            Tri(at(q * .55f, h + 2.3f + roof * .42f, i), at(q * .55f, h + 2.3f + roof * .42f, i + 1),
                {base.x, base.y + h + 2.3f + roof, base.z}, roofColour, Roof);
        }
    }
    for (int i = 0; i < windows; ++i) { // facing the viewer
        const float turn = pi + random(-1.2f, 1.2f);
        const Place p{base, turn};
        Window(p, 0, h * random(.35f, .86f), r + .12f, .3f, 1.3f, false, random() < .6f);
    }
    if (flag) Flag({base.x, base.y + h + 2.3f + roof + 3, base.z}, 1.25f, Rgb(0xb0201c), .35f);
}

inline void Wall(Vec3 a, Vec3 b, float h, Vec3 colour) {
    const float length = std::hypot(b.x - a.x, b.z - a.z);
    const int parts = std::max(1, int(length / 6));
    for (int i = 0; i < parts; ++i) {
        const Place p{Mix(a, b, (i + .5f) / parts), -std::atan2(b.z - a.z, b.x - a.x)};
        const float w = length / parts / 2 + .05f;
        Box(p, -w, -8, -1.1f, w, h, 1.1f, colour, Stone);
        Box(p, -w, h - .5f, -1.35f, w, h, 1.35f, colour * .95f, Stone);
        Merlons(p, -w, w, h, -1.35f, -.85f, colour);
        Merlons(p, -w, w, h, .85f, 1.35f, colour);
    }
}

inline void Conifer(Vec3 base, float size, Vec3 colour, Random &r) {
    Box({base, 0}, -.12f * size, -.5f, -.12f * size, .12f * size, size, .12f * size, Rgb(0x3b2818), Wood);
    const int layers = 5, sides = 9;
    for (int l = 0; l < layers; ++l) {
        const float y = size * (.35f + l * .52f), radius = size * (1.02f - l * .17f), top = y + size * 1.05f;
        const float spin = r() * 6;
        Vec3 last, first;
        for (int i = 0; i <= sides; ++i) {
            const float a = spin + i * 2 * pi / sides, q = radius * r(.72f, 1.12f);
            Vec3 p{base.x + q * std::cos(a), base.y + y - r() * .2f * size, base.z + q * std::sin(a)};
            if (i == 0) first = p;
            if (i == sides) p = first;
            if (i) Tri(last, p, {base.x, base.y + top, base.z}, colour * r(.8f, 1.15f), Leaf);
            last = p;
        }
    }
}

// A tree whose leaves grow on separate boughs, so that light and sky shine through.
inline void Tree(Vec3 base, float size, Vec3 colour, Random &r, int leaves, float leaf) {
    const Place p{base, r() * 6};
    const Vec3 bark = Rgb(0x3a281a);
    const int boughs = leaves > 4000 ? 150 : leaves > 300 ? 16 : 7;
    const float crown = boughs > 20 ? .17f : boughs > 7 ? .42f : .55f;
    Box(p, -.09f * size, -1, -.09f * size, .09f * size, size * 1.5f, .09f * size, bark, Wood);
    struct Bough {
        Vec3 at;
        float r, shade;
    };
    std::vector<Bough> all;
    for (int i = 0; i < boughs; ++i) {
        const float a = r() * 2 * pi, y = r(), wide = std::sqrt(std::sin(Clamp(.12f + y * .86f) * pi)) * size;
        const float d = wide * std::sqrt(r()) * .95f;
        const Vec3 at = p(std::cos(a) * d, size * (.95f + 1.75f * y), std::sin(a) * d);
        all.push_back({at, size * crown * r(.6f, 1.15f), r(.7f, 1.2f)});
        if (boughs > 20) { // its branch
            const Vec3 from = p(0, size * r(.8f, 1.5f), 0), side{.03f * size, 0, .03f * size};
            Tri(from - side, from + side, at, bark, Wood);
        }
    }
    for (int i = 0; i < leaves; ++i) {
        const Bough &b = all[size_t(r() * (boughs - .01f))];
        const Vec3 n = Unit({r(-1, 1), r(-.6f, 1), r(-1, 1)});
        const Vec3 at = b.at + n * Vec3{1.15f, .8f, 1.15f} * (b.r * std::pow(r(), .35f));
        const Vec3 u = Unit(Cross(n, {r(-1, 1), r(-1, 1), r(-1, 1)})), v = Unit(Cross(n, u) + n * r(-.6f, .6f));
        const float s = leaf * r(.6f, 1.3f);
        Tri(at - u * s, at + u * s, at + v * (s * 1.7f), colour * (b.shade * r(.75f, 1.2f)), Leaf);
    }
}

// An ellipsoid, tilted by lean.
inline void Ball(const Place &p, Vec3 at, Vec3 radius, float lean, Vec3 colour, Kind kind, int sides = 10) {
    const int rings = sides * 7 / 10;
    const auto on = [&](int i, int j) {
        const float a = i * pi / rings, b = j * 2 * pi / sides;
        const float x = radius.x * std::sin(a) * std::cos(b), y = radius.y * std::cos(a),
                    z = radius.z * std::sin(a) * std::sin(b);
        return p(at.x + x, at.y + y * std::cos(lean) - z * std::sin(lean),
                 at.z + y * std::sin(lean) + z * std::cos(lean));
    };
    for (int i = 0; i < rings; ++i)
        for (int j = 0; j < sides; ++j) Quad(on(i, j), on(i, j + 1), on(i + 1, j + 1), on(i + 1, j), colour, kind);
}

// Points on the ground, and paths through them.
struct Point {
    float x, z;
};
using Path = std::vector<Point>;
inline Path Curve(const Path &p) {
    Path all;
    for (size_t i = 0; i + 1 < p.size(); ++i) {
        const Point a = p[i ? i - 1 : 0], b = p[i], c = p[i + 1], d = p[std::min(i + 2, p.size() - 1)];
        for (int s = 0; s < 24; ++s) {
            const float t = s / 24.f;
            const auto f = [&](float q, float r, float u, float v) {
                return .5f
                       * (2 * r + (u - q) * t + (2 * q - 5 * r + 4 * u - v) * t * t
                          + (3 * r - q - 3 * u + v) * t * t * t);
            };
            all.push_back({f(a.x, b.x, c.x, d.x), f(a.z, b.z, c.z, d.z)});
        }
    }
    all.push_back(p.back());
    return all;
}
inline float Measure(const Path &path, float x, float z) {
    float best = 1e18f;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const float dx = path[i + 1].x - path[i].x, dz = path[i + 1].z - path[i].z;
        const float t = Clamp(((x - path[i].x) * dx + (z - path[i].z) * dz) / (dx * dx + dz * dz + 1e-6f));
        const float ex = path[i].x + dx * t - x, ez = path[i].z + dz * t - z;
        best = std::min(best, ex * ex + ez * ez);
    }
    return std::sqrt(best);
}

// A path with a precomputed map of the distances to it.
struct Way {
    struct Area {
        int cell, west, south, columns, rows;
    };
    Path path;
    Area area;
    std::vector<float> map;
    Way(const Area &near, const Path &points) : path(Curve(points)), area(near), map(size_t(near.columns) * near.rows) {
        const auto &[cell, west, south, columns, rows] = area;
        for (int i = 0; i < rows; ++i)
            for (int j = 0; j < columns; ++j) map[i * columns + j] = Measure(path, west + j * cell, south + i * cell);
    }
    float operator()(float x, float z) const {
        const auto &[cell, west, south, columns, rows] = area;
        const float u = (x - west) / cell, v = (z - south) / cell;
        const int j = int(u), i = int(v);
        if (u < 0 || v < 0 || j >= columns - 1 || i >= rows - 1) return Measure(path, x, z);
        const float *m = &map[i * columns + j], a = u - j, b = v - i;
        return Mix(Mix(m[0], m[1], a), Mix(m[columns], m[columns + 1], a), b);
    }
};

// The colour of a surface at a point, with details such as bricks, tiles and grain.
inline Vec3 Texture(const Triangle &t, Vec3 p, Vec3 n) {
    const float grain = Fbm((p.x + p.y * .37f) * 1.7f, (p.z - p.y * .61f) * 1.7f, 3);
    switch (t.kind) {
    case Stone: {
        const float along = std::abs(n.x) > std::abs(n.z) ? p.z : p.x;
        const float row = p.y / .62f, brick = along / 1.15f + .5f * (int(std::floor(row)) & 1);
        const float gap = std::min({row - std::floor(row), (brick - std::floor(brick)) * 1.8f});
        const float shade = .86f + .24f * Hash(int(std::floor(row)), int(std::floor(brick)), 3);
        return t.colour * shade * (gap < .12f ? .72f : 1) * (.8f + .4f * Fbm(p.x / 3, (p.y + p.z) / 3, 4));
    }
    case Roof: {
        const float row = p.y / .42f + .12f * grain;
        return t.colour * (.72f + .36f * (row - std::floor(row))) * (.78f + .44f * grain);
    }
    case Plaster:
        return t.colour * (.86f + .28f * grain);
    case Wood:
        return t.colour * (.75f + .5f * grain);
    default:
        return t.colour;
    }
}

struct Node {
    Vec3 low, high;
    uint32_t first, count; // count 0: an inner node, its children at first and first + 1
};
inline std::vector<Node> tree;

// Builds the tree of bounding boxes for Trace. Call SplitNode(0, 0, scene.size()) with one node in the tree.
inline void SplitNode(uint32_t index, uint32_t first, uint32_t count) {
    Vec3 low{1e30f, 1e30f, 1e30f}, high = low * -1, cl = low, ch = high;
    const auto grow = [](Vec3 &l, Vec3 &h, Vec3 p) {
        l = {std::min(l.x, p.x), std::min(l.y, p.y), std::min(l.z, p.z)};
        h = {std::max(h.x, p.x), std::max(h.y, p.y), std::max(h.z, p.z)};
    };
    for (uint32_t i = first; i < first + count; ++i) {
        const Triangle &t = scene[i];
        grow(low, high, t.a), grow(low, high, t.b), grow(low, high, t.c);
        grow(cl, ch, t.a + t.b + t.c);
    }
    tree[index] = {low, high, first, count};
    if (count <= 4) return;
    const Vec3 size = ch - cl;
    const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
    if (size[axis] <= 0) return;
    // Find the cheapest split between sixteen bins.
    constexpr int bins = 16;
    struct Bin {
        Vec3 l{1e30f, 1e30f, 1e30f}, h{-1e30f, -1e30f, -1e30f};
        uint32_t n = 0;
    } bin[bins];
    const auto where = [&](const Triangle &t) {
        return std::min(bins - 1, int(bins * ((t.a + t.b + t.c)[axis] - cl[axis]) / size[axis]));
    };
    for (uint32_t i = first; i < first + count; ++i) {
        const Triangle &t = scene[i];
        Bin &b = bin[where(t)];
        grow(b.l, b.h, t.a), grow(b.l, b.h, t.b), grow(b.l, b.h, t.c), ++b.n;
    }
    const auto area = [](const Bin &b) {
        const Vec3 d = b.h - b.l;
        return b.n ? d.x * d.y + d.y * d.z + d.z * d.x : 0;
    };
    const auto join = [&](Bin a, const Bin &b) {
        if (b.n) grow(a.l, a.h, b.l), grow(a.l, a.h, b.h), a.n += b.n;
        return a;
    };
    float right[bins];
    Bin sum;
    for (int i = bins - 1; i > 0; --i) sum = join(sum, bin[i]), right[i] = area(sum) * sum.n;
    sum = {};
    float best = 1e30f;
    int cut = 1;
    for (int i = 1; i < bins; ++i) {
        sum = join(sum, bin[i - 1]);
        if (const float cost = area(sum) * sum.n + right[i]; cost < best) best = cost, cut = i;
    }
    const auto middle = std::partition(scene.begin() + first, scene.begin() + first + count,
                                       [&](const Triangle &t) { return where(t) < cut; });
    const uint32_t left = uint32_t(middle - scene.begin()) - first;
    if (!left || left == count) return;
    const uint32_t child = uint32_t(tree.size());
    tree.resize(child + 2);
    tree[index].first = child, tree[index].count = 0;
    SplitNode(child, first, left);
    SplitNode(child + 1, first + left, count - left);
}

struct Hit {
    float t = 1e30f;
    const Triangle *triangle = nullptr;
};

// The nearest triangle that the ray hits; with any, the first one found.
inline Hit Trace(Vec3 from, Vec3 dir, float far, bool any) {
    Hit hit{far, nullptr};
    const Vec3 inv{1 / dir.x, 1 / dir.y, 1 / dir.z};
    const auto enter = [&](const Node &n) {
        const float x0 = (n.low.x - from.x) * inv.x, x1 = (n.high.x - from.x) * inv.x;
        const float y0 = (n.low.y - from.y) * inv.y, y1 = (n.high.y - from.y) * inv.y;
        const float z0 = (n.low.z - from.z) * inv.z, z1 = (n.high.z - from.z) * inv.z;
        const float a = std::max({std::min(x0, x1), std::min(y0, y1), std::min(z0, z1), 0.f});
        const float b = std::min({std::max(x0, x1), std::max(y0, y1), std::max(z0, z1), hit.t});
        return a <= b ? a : 1e30f;
    };
    uint32_t stack[96];
    int top = 0;
    stack[top++] = 0;
    while (top) {
        const Node &n = tree[stack[--top]];
        if (n.count) {
            for (uint32_t i = n.first; i < n.first + n.count; ++i) {
                const Triangle &t = scene[i];
                const Vec3 e1 = t.b - t.a, e2 = t.c - t.a, p = Cross(dir, e2);
                const float det = Dot(e1, p);
                if (std::abs(det) < 1e-12f) continue;
                const float f = 1 / det;
                const Vec3 s = from - t.a;
                const float u = f * Dot(s, p);
                if (u < 0 || u > 1) continue;
                const Vec3 q = Cross(s, e1);
                const float v = f * Dot(dir, q);
                if (v < 0 || u + v > 1) continue;
                const float d = f * Dot(e2, q);
                if (d > 1e-3f && d < hit.t) {
                    hit = {d, &t};
                    if (any) return hit;
                }
            }
            continue;
        }
        const float a = enter(tree[n.first]), b = enter(tree[n.first + 1]);
        if (a < b) {
            if (b < 1e29f) stack[top++] = n.first + 1;
            stack[top++] = n.first;
        } else {
            if (a < 1e29f) stack[top++] = n.first;
            if (b < 1e29f) stack[top++] = n.first + 1;
        }
    }
    return hit;
}

// Calls draw(row) for every row, on all processors but one.
template<class Draw> void EachRow(int rows, Draw draw) {
    std::atomic<int> next = 0;
    std::vector<std::thread> workers;
    for (unsigned i = 1; i < std::max(2u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (int row; (row = next++) < rows;) draw(row);
        });
    for (std::thread &worker : workers) worker.join();
}
