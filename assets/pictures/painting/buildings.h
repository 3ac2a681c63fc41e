// The buildings of a city, each in six looks that grow with its level. They stand around the middle of their plot,
// about 11 m wide (the castle 26 m), and face the viewer's left.
#pragma once
#include "studio.h"
#include <functional>
#include <string>

// The materials for each look: planks and thatch, then timber frames, then stone, slate and gold.
struct Style {
    Vec3 wall, roof, trim;
    Kind kind;
    bool timber, gold;
};
inline const Vec3 gold = Rgb(0xf0b83c), wood = Rgb(0x8a6038), darkWood = Rgb(0x4f331e), thatch = Rgb(0xc8a050),
                  paleStone = Rgb(0xe0d4b8), stone = Rgb(0xc4b595), iron = Rgb(0x4a5058), rock = Rgb(0x97897a);
// The colours of the North. The game shows them in red to players of the South, see src/ui/controls/Pictures.cpp.
inline const Vec3 blueTiles = Rgb(0x3f6a9e), blueCloth = Rgb(0x2f62b0);

inline Style StyleOf(int look, Vec3 roof) {
    switch (look) {
    case 1:
        return {Rgb(0xa87c4c), thatch, darkWood, Wood, false, false};
    case 2:
        return {Rgb(0xe4d0a6), Mix(thatch, roof, .45f) * .9f, darkWood, Plaster, true, false};
    case 3:
        return {Rgb(0xeadbb8), roof, darkWood, Plaster, true, false};
    case 4:
        return {stone, roof, Rgb(0x6a4a2c), Stone, false, false};
    case 5:
        return {Rgb(0xd8cbab), roof * 1.05f, Rgb(0x7a5a34), Stone, false, false};
    default:
        return {paleStone, roof * 1.1f, gold, Stone, false, true};
    }
}

// Where the game adds animations: smoke, flags, people at work.
struct Mark {
    const char *what;
    Vec3 at;
};
inline std::vector<Mark> marks;

inline void AddMark(const char *what, const Place &p, float x, float z, float y = 0) {
    marks.push_back({what, p(x, y, z)});
}
inline void AddWalk(const char *who, const Place &p, float x0, float x1, float z, float y = 0) { // walks to and fro
    AddMark(who, p, x0, z, y), AddMark(who, p, x1, z, y);
}

inline Place At(const Place &p, float x, float z, float turn = 0, float y = 0) { return {p(x, y, z), p.turn + turn}; }

inline void Rod(Vec3 a, Vec3 b, float r, Vec3 colour, Kind kind = Wood, int sides = 8) {
    const Vec3 d = Unit(b - a), u = Unit(Cross(d, std::abs(d.y) > .9f ? Vec3{1, 0, 0} : Vec3{0, 1, 0})),
               v = Cross(d, u);
    const auto on = [&](int i) {
        return u * (r * std::cos(i * 2 * pi / sides)) + v * (r * std::sin(i * 2 * pi / sides));
    };
    for (int i = 0; i < sides; ++i) {
        Quad(a + on(i), a + on(i + 1), b + on(i + 1), b + on(i), colour, kind);
        Tri(a, a + on(i), a + on(i + 1), colour * 1.25f, kind);
        Tri(b, b + on(i), b + on(i + 1), colour * 1.25f, kind);
    }
}
inline void Drum(const Place &p, float x, float z, float y0, float y1, float r, Vec3 colour, Kind kind,
                 int sides = 14) {
    Rod(p(x, y0, z), p(x, y1, z), r, colour, kind, sides);
}
inline void Cone(const Place &p, float x, float z, float y, float r, float h, Vec3 colour, Kind kind, int sides = 16) {
    for (int i = 0; i < sides; ++i) {
        const float a = i * 2 * pi / sides, b = (i + 1) * 2 * pi / sides;
        Tri(p(x + r * std::cos(a), y, z + r * std::sin(a)), p(x + r * std::cos(b), y, z + r * std::sin(b)),
            p(x, y + h, z), colour, kind);
    }
}

inline void Person(const Place &p, float x, float z, Vec3 coat) {
    Ball(p, {x, .55f, z}, {.26f, .6f, .22f}, 0, coat, Cloth);
    Ball(p, {x, 1.1f, z}, {.32f, .42f, .25f}, 0, coat * 1.1f, Cloth);
    Ball(p, {x, 1.65f, z}, {.2f, .23f, .2f}, 0, Rgb(0xe8b48a), Metal);
    Ball(p, {x, 1.78f, z + .04f}, {.22f, .16f, .22f}, 0, coat * .4f, Metal);
}
inline void Barrel(const Place &p, float x, float z, float y = 0) {
    Drum(p, x, z, y, y + 1.1f, .42f, Rgb(0x9a6a3a), Wood, 10);
    Drum(p, x, z, y + .25f, y + .35f, .45f, iron, Metal, 10);
    Drum(p, x, z, y + .75f, y + .85f, .45f, iron, Metal, 10);
}
inline void Crate(const Place &p, float x, float z, float s, float y = 0, float turn = .2f) {
    const Place c = At(p, x, z, turn, y);
    Box(c, -s, 0, -s, s, 2 * s, s, Rgb(0xb08450), Wood);
    for (const float k : {-1.f, 1.f}) {
        Box(c, k * s - .08f, 0, -s - .05f, k * s + .08f, 2 * s + .05f, s + .05f, Rgb(0x7a5430), Wood);
        Box(c, -s - .05f, s + k * s - .08f, -s - .05f, s + .05f, s + k * s + .08f, s + .05f, Rgb(0x7a5430), Wood);
    }
}
inline void Sacks(const Place &p, float x, float z, Random &r, int count, Vec3 colour = Rgb(0xd0b078)) {
    for (int i = 0; i < count; ++i)
        Ball(p, {x + r(-.8f, .8f), .35f + (i > count / 2 ? .5f : 0), z + r(-.6f, .6f)}, {.5f, .42f, .4f}, r(-.2f, .2f),
             colour * r(.85f, 1.1f), Plaster);
}
inline void Logs(const Place &p, float x, float z, int rows, float length, float turn = 0) {
    const Place l = At(p, x, z, turn);
    for (int y = 0; y < rows; ++y)
        for (int i = 0; i < rows - y; ++i)
            Rod(l(-length, .38f + y * .64f, (i - (rows - y - 1) * .5f) * .76f),
                l(length, .38f + y * .64f, (i - (rows - y - 1) * .5f) * .76f), .38f,
                Rgb(0x8e6238) * (.85f + .3f * Hash(i, y, rows)), Wood);
}
inline void Rocks(const Place &p, float x, float z, Vec3 size, Random &r, Vec3 colour) {
    const float seed = r() * 90;
    constexpr int rings = 9, sides = 15;
    const auto on = [&](int i, int j) {
        j %= sides;
        const float a = i * pi * .56f / rings, b = j * 2 * pi / sides;
        const float q = .72f + .55f * Hash(i ? i : 99, i ? j : 0, int(seed));
        return p(x + size.x * q * std::sin(a) * std::cos(b), size.y * q * std::cos(a),
                 z + size.z * q * std::sin(a) * std::sin(b));
    };
    for (int i = 0; i < rings; ++i)
        for (int j = 0; j < sides; ++j) {
            const float shade = r(.85f, 1.1f);
            Tri(on(i, j), on(i, j + 1), on(i + 1, j + 1), colour * shade, Plaster);
            Tri(on(i, j), on(i + 1, j + 1), on(i + 1, j), colour * shade * .95f, Plaster);
        }
}
// A mountain rock, with steps where it is quarried.
struct Crag {
    Place place;
    Vec3 size;
    float seed;
    float step = 0;
    float operator()(float x, float z) const { // how high it is there
        const float u = x / size.x, v = z / size.z, rough = Fbm(u * 2.2f + seed, v * 2.2f, 4) - .45f;
        const float far = std::hypot(u, v) + .5f * rough, ridge = Ridged(u * .9f + seed * 3, v * .9f + seed, 5);
        const float h = size.y * Smooth(1, .62f, far) * (.5f + .35f * (1 - far) + .75f * ridge);
        if (step <= 0) return h - .05f;
        const float steps = h / step + .3f * (Noise(x * .9f + seed, z * .9f) - .5f), whole = std::floor(steps);
        return step * (whole + Smooth(.86f, 1, steps - whole)) + .12f * rough - .05f;
    }
    void Build(Vec3 colour) const {
        constexpr float cell = .1f;
        const int columns = int(2.6f * size.x / cell), rows = int(2.6f * size.z / cell);
        const auto at = [&](int i, int j) { return Vec3{(j - columns * .5f) * cell, 0, (i - rows * .5f) * cell}; };
        std::vector<Vec3> grid(size_t(rows + 1) * (columns + 1));
        for (int i = 0; i <= rows; ++i)
            for (int j = 0; j <= columns; ++j) {
                const Vec3 q = at(i, j);
                grid[size_t(i) * (columns + 1) + j] = {q.x, (*this)(q.x, q.z), q.z};
            }
        for (int i = 0; i < rows; ++i)
            for (int j = 0; j < columns; ++j) {
                const Vec3 *q = &grid[size_t(i) * (columns + 1) + j];
                const Vec3 &a = q[0], &b = q[1], &c = q[columns + 2], &d = q[columns + 1];
                if (std::max({a.y, b.y, c.y, d.y}) < 0) continue;
                const float grain = Fbm(a.x * 1.4f + seed, (a.z + a.y) * 1.4f, 4),
                            layer = Noise(a.y * 3.1f + grain, seed);
                const auto on = [&](const Vec3 &w) { return place(w.x, w.y, w.z); };
                Quad(on(a), on(b), on(c), on(d), colour * (.62f + .55f * grain + .22f * layer), Plaster);
            }
    }
};
inline void Heap(const Place &p, float x, float z, float size, Vec3 colour, Random &r, Kind kind = Plaster) {
    for (int i = 0; i < 26; ++i) {
        const float a = r() * 6.3f, d = std::sqrt(r()) * size;
        Ball(p, {x + d * std::cos(a), (size - d) * .75f, z + d * std::sin(a)}, Vec3{1, .8f, 1} * (size * r(.2f, .34f)),
             r(), colour * r(.75f, 1.2f), kind);
    }
}
inline void Banner(const Place &p, float x, float y, float z, float w, float h, Vec3 colour, bool side = false) {
    const auto at = [&](float u, float v) { return side ? p(x, y + v, z + u) : p(x + u, y + v, z); };
    Quad(at(-w, 0), at(w, 0), at(w, h), at(-w, h), colour, Metal);
    Tri(at(-w, 0), at(w, 0), at(0, -w * .9f), colour, Metal);
    Quad(at(-w * .3f, h * .3f), at(w * .3f, h * .3f), at(w * .3f, h * .75f), at(-w * .3f, h * .75f), gold, Metal);
}
inline void Pole(const Place &p, float x, float z, float h, Vec3 colour, float size = .8f) {
    Drum(p, x, z, 0, h, .09f, darkWood, Wood, 6);
    Flag(p(x, h, z), size, colour, .15f);
}
inline void Fence(const Place &p, float x0, float z0, float x1, float z1, Vec3 colour = Rgb(0x9a7040)) {
    const float length = std::hypot(x1 - x0, z1 - z0);
    const int posts = std::max(2, int(length / 1.5f) + 1);
    for (int i = 0; i < posts; ++i) {
        const float t = i / (posts - 1.f);
        Drum(p, Mix(x0, x1, t), Mix(z0, z1, t), 0, 1.15f, .11f, colour, Wood, 6);
    }
    for (const float y : {.45f, .9f}) Rod(p(x0, y, z0), p(x1, y, z1), .07f, colour * 1.1f, Wood, 5);
}
inline void Palisade(const Place &p, float x0, float z0, float x1, float z1, float h) {
    const int posts = int(std::hypot(x1 - x0, z1 - z0) / .5f);
    for (int i = 0; i <= posts; ++i) {
        const float t = float(i) / posts, x = Mix(x0, x1, t), z = Mix(z0, z1, t), s = .85f + .3f * Hash(i, posts, 3);
        Drum(p, x, z, 0, h * (.94f + .1f * s), .28f, Rgb(0x8f673c) * s, Wood, 7);
        Cone(p, x, z, h * (.94f + .1f * s), .28f, .55f, Rgb(0xc09a62) * s, Wood, 7);
    }
}
inline void Bush(const Place &p, float x, float z, float size, Random &r, Vec3 colour = Rgb(0x5f8a30)) {
    Tree(p(x, -size * .95f, z), size, colour, r, 420, .16f);
}
inline void SmallTree(const Place &p, float x, float z, float size, Random &r, Vec3 colour = Rgb(0x668f32)) {
    Tree(p(x, 0, z), size, colour, r, 1300, .17f);
}
// The yard around a building: trodden earth, grass or paving that blends into its surroundings.
struct YardShape {
    Place place;
    float w, d;
    Vec3 colour;
    Kind kind;
};
inline std::vector<YardShape> yards; // in the current picture
inline void Yard(const Place &p, float w, float d, Vec3 colour, Kind kind = Plaster) {
    yards.push_back({p, w, d, colour, kind});
}
struct Soil {
    Vec3 colour;
    float cover = 0;
};
inline Soil SoilAt(float x, float z) {
    Soil all;
    for (const auto &[place, w, d, colour, kind] : yards) {
        const float s = std::sin(place.turn), c = std::cos(place.turn), dx = x - place.at.x, dz = z - place.at.z;
        const float u = dx * c - dz * s, v = dx * s + dz * c;
        const auto beyond = [&](float a, float b) {
            return std::hypot(std::max(std::abs(a) - w + 1.2f, 0.f), std::max(std::abs(b) - d + 1.2f, 0.f)) - 1.2f;
        };
        const float grain = Fbm(x * 1.9f + 30, z * 1.9f, 3),
                    off = beyond(u, v) + 2.6f * (Fbm(x * .7f, z * .7f, 3) - .45f);
        Vec3 soil = (kind == Stone ? Rgb(0xb49a6e) : colour) * (.72f + .6f * grain);
        if (kind == Stone) {
            const int row = int(std::floor(v / .9f));
            const float along = u / 1.25f + .5f * (row & 1) + .2f * Hash(row, 5), slab = std::floor(along);
            const float gap =
                std::min({v / .9f - row, row + 1 - v / .9f, (along - slab) * 1.4f, (slab + 1 - along) * 1.4f});
            const bool isLaid = beyond((slab + .5f - .5f * (row & 1)) * 1.25f, (row + .5f) * .9f)
                                < .5f * Hash(int(slab), row, 9) - .35f;
            if (isLaid)
                soil = Mix(soil * .8f, colour * (.84f + .26f * Hash(int(slab), row, 3)) * (.85f + .3f * grain),
                           Smooth(.04f, .1f, gap));
        }
        const float cover = Smooth(1.1f, -.3f, off);
        all = {Mix(all.colour, soil, all.cover > 0 ? cover : 1), std::max(all.cover, cover)};
    }
    return all;
}
inline void Steps(const Place &p, float x, float z, float w, int count, Vec3 colour) {
    for (int i = 0; i < count; ++i) Box(p, x - w, 0, z - .45f * (count - i), x + w, .28f * (i + 1), z, colour, Stone);
}
inline void Door(const Place &p, float x, float z, float w, float h, const Style &s) {
    Box(p, x - w - .22f, 0, z - .14f, x + w + .22f, h + .25f, z, s.trim, Wood);
    Box(p, x - w, 0, z - .2f, x + w, h, z, Rgb(0x5a3a20), Wood);
    Ball(p, {x + w * .6f, h * .5f, z - .24f}, {.09f, .09f, .09f}, 0, gold, Metal);
}
inline void Pane(const Place &p, float x, float y, float z, float w, float h, bool side, const Style &s,
                 bool lit = false) {
    const float e = .13f;
    if (side)
        Box(p, x - .02f, y - e, z - w - e, x + .07f, y + h + e, z + w + e, s.trim, Wood);
    else
        Box(p, x - w - e, y - e, z - .07f, x + w + e, y + h + e, z + .02f, s.trim, Wood);
    const Vec3 glass = lit ? dusk * 2.2f : Rgb(0x35506a);
    const Kind kind = lit ? Glow : Metal;
    if (side)
        Quad(p(x + .09f, y, z - w), p(x + .09f, y, z + w), p(x + .09f, y + h, z + w), p(x + .09f, y + h, z - w), glass,
             kind);
    else
        Quad(p(x - w, y, z - .09f), p(x + w, y, z - .09f), p(x + w, y + h, z - .09f), p(x - w, y + h, z - .09f), glass,
             kind);
}
// A house with its gable to the front; w and d are half its width and depth.
inline void Hall(const Place &p, float w, float d, float h, float rise, const Style &s, Random &r, int floors = 1,
                 bool door = true) {
    Box(p, -w - .15f, -.5f, -d - .15f, w + .15f, .7f, d + .15f, Rgb(0x9d917e), Stone);
    Box(p, -w, .7f, -d, w, h, d, s.wall, s.kind);
    Gable(p, w, d, h, rise, s.roof, s.wall, .55f);
    Box(p, -.16f, h + rise - .12f, -d - .6f, .16f, h + rise + .14f, d + .6f, s.gold ? gold : s.roof * .7f,
        Wood);                          // ridge
    for (const float k : {-1.f, 1.f}) { // boards along the gable
        const Vec3 a = p(k * (w + .58f), h - .42f, -d - .62f), b = p(0, h + rise + .05f, -d - .62f);
        Rod(a, b, .13f, s.gold ? gold : s.trim, Wood, 5);
    }
    if (s.timber) {
        const float e = .07f, t = .13f;
        for (int i = 0; i <= floors; ++i) {
            const float y = Mix(.8f, h - .12f, float(i) / floors);
            Box(p, -w - e, y - t, -d - e, w + e, y + t, d + e, s.trim, Wood);
        }
        const int n = std::max(2, int(w * 1.1f)), m = std::max(2, int(d * 1.1f));
        for (int i = 0; i <= n; ++i)
            Box(p, Mix(-w, w, float(i) / n) - t, .7f, -d - e, Mix(-w, w, float(i) / n) + t, h, -d, s.trim, Wood);
        for (int i = 0; i <= m; ++i)
            Box(p, w, .7f, Mix(-d, d, float(i) / m) - t, w + e, h, Mix(-d, d, float(i) / m) + t, s.trim, Wood);
        Box(p, -t, h, -d - e, t, h + rise * .8f, -d, s.trim, Wood);
    } else if (s.kind == Stone)
        for (const float k : {-1.f, 1.f})
            Box(p, k * w - .28f, 0, -d - .14f, k * w + .28f, h, -d + .4f, s.wall * 1.12f, Stone);
    const float storey = (h - .7f) / floors;
    for (int f = 0; f < floors; ++f) {
        const float y = .7f + f * storey + storey * .36f, wh = storey * .4f;
        const int n = std::max(1, int(w / 1.05f)), m = std::max(1, int(d / 1.05f));
        for (int i = 0; i < n; ++i) {
            const float x = Mix(-w, w, (i + .5f) / n);
            if (door && f == 0 && std::abs(x) < 1.2f) continue;
            Pane(p, x, y, -d, .3f, wh, false, s, r() < .25f);
        }
        for (int i = 0; i < m; ++i) Pane(p, w, y, Mix(-d, d, (i + .5f) / m), .3f, wh, true, s, r() < .25f);
    }
    if (rise > 1.6f) Pane(p, 0, h + rise * .22f, -d - .05f, .26f, rise * .25f, false, s, true);
    if (door) Door(p, 0, -d - .02f, .62f, 2, s);
    if (s.gold) Ball(p, {0, h + rise + .5f, -d - .5f}, {.25f, .45f, .25f}, 0, gold, Metal);
}
inline void Chimney(const Place &p, float x, float z, float top) {
    Box(p, x - .42f, 0, z - .42f, x + .42f, top, z + .42f, Rgb(0x9a7a66), Stone);
    Box(p, x - .55f, top - .35f, z - .55f, x + .55f, top, z + .55f, Rgb(0x86685a), Stone);
    marks.push_back({"smoke", p(x, top, z)});
}
// A slim tower with a roof: the Tower of studio.h with spiral windows and a knob instead of a flag.
inline void Turret(const Place &p, float x, float z, float r, float h, float roof, Vec3 wall, Vec3 tiles,
                   bool gilded = false) {
    Random random{uint32_t(h * 100) + 7};
    Tower(p(x, 0, z), r, h, wall, roof, tiles, random, false, 0);
    for (int i = 0; i < int(h / 2.6f); ++i) { // windows along the spiral stairs
        const Place w{p(x, 0, z), pi + (i % 2 ? .55f : -.35f)};
        const float y = h * .28f + i * (h * .62f / int(h / 2.6f));
        Quad(w(-.34f, y - .14f, r * 1.03f), w(.34f, y - .14f, r * 1.03f), w(.34f, y + 1.24f, r * 1.03f),
             w(-.34f, y + 1.24f, r * 1.03f), wall * .62f, Plaster);
        Window(w, 0, y, r * 1.03f + .05f, .2f, 1.1f, false, random() < .3f);
    }
    if (roof > 0)
        Ball(p, {x, h + 2.5f + roof, z}, Vec3{.24f, .5f, .24f} * (gilded ? 1.2f : .8f), 0, gilded ? gold : iron, Metal);
}
inline void Dome(const Place &p, float x, float y, float z, float r, Vec3 colour) {
    const int sides = 10 + int(r * 10); // more for larger domes, so that they look round
    Ball(p, {x, y, z}, {r, r * .95f, r}, 0, colour, Metal, sides);
    for (int i = 0; r > 3 && i < 16; ++i) // ribs that carry it
        for (int j = 0; j < 10; ++j) {
            const auto on = [&](int step) {
                const float a = i * pi / 8, b = step * pi / 20;
                return p(x + r * std::cos(b) * std::cos(a), y + r * .95f * std::sin(b),
                         z + r * std::cos(b) * std::sin(a));
            };
            Rod(on(j), on(j + 1), .09f, colour * .62f, Metal, 5);
        }
    Rod(p(x, y + r * .9f, z), p(x, y + r * 1.5f, z), .1f, gold, Metal);
    Ball(p, {x, y + r * 1.5f, z}, {.2f, .2f, .2f}, 0, gold, Metal);
}
inline void Awning(const Place &p, float x, float z, float turn, Vec3 colour, Random &r) {
    const Place s = At(p, x, z, turn);
    for (const float a : {-1.3f, 1.3f})
        for (const float b : {-.9f, .9f}) Drum(s, a, b, 0, b < 0 ? 2.1f : 2.7f, .07f, darkWood, Wood, 6);
    for (int i = 0; i < 6; ++i) {
        const float a = -1.5f + i * .5f;
        const Vec3 c = i % 2 ? colour : Rgb(0xf4ead2);
        Quad(s(a, 2.05f, -1.25f), s(a + .5f, 2.05f, -1.25f), s(a + .5f, 2.85f, 1.1f), s(a, 2.85f, 1.1f), c, Metal);
        Quad(s(a, 1.75f, -1.27f), s(a + .5f, 1.75f, -1.27f), s(a + .5f, 2.05f, -1.25f), s(a, 2.05f, -1.25f), c * .9f,
             Metal);
    }
    Box(s, -1.25f, 0, -.95f, 1.25f, .95f, -.1f, wood, Wood);
    static const Vec3 goods[] = {Rgb(0xd8442a), Rgb(0xe8a32c), Rgb(0x7fae3a), Rgb(0xf0d060), Rgb(0x8a4a9a)};
    for (int i = 0; i < 12; ++i)
        Ball(s, {-1.05f + (i % 6) * .42f, 1.05f, i < 6 ? -.7f : -.35f}, {.18f, .16f, .18f}, 0, goods[int(r() * 4.99f)],
             Metal);
}
inline void Fire(const Place &p, float x, float y, float z, float size) {
    for (int i = 0; i < 7; ++i) {
        const float a = i * 2.4f, d = i ? size * .35f : 0;
        Cone(p, x + d * std::cos(a), z + d * std::sin(a), y, size * .4f,
             size * (i ? 1 + .4f * std::sin(i * 5.f) : 1.9f),
             Mix(Vec3{3.2f, .9f, .12f}, Vec3{3.6f, 2.2f, .5f}, i ? .2f : 1), Glow, 7);
    }
}

// --- The kinds of buildings

struct CastleColours {
    Vec3 wall, roof, banner, yard;
    bool gold = false;
};
inline void Castle(const Place &p, int look, Random &r, const CastleColours *palette) {
    const Vec3 tiles = palette ? palette->roof : blueTiles, banner = palette ? palette->banner : blueCloth;
    Style s = StyleOf(look, tiles);
    if (palette) s.gold = palette->gold;
    const Vec3 wall = palette ? palette->wall : look < 3 ? stone : s.wall;
    const float w = 9 + look * .55f, d = 7.5f + look * .4f, h = 3.6f + look * .55f;
    Box(p, -w, -.5f, -d, w, .12f, d, palette ? palette->yard : Rgb(0xb9ab90), Stone);
    if (look == 1) {
        Palisade(p, -w, d, w, d, 3.2f), Palisade(p, -w, -d, -w, d, 3.2f), Palisade(p, w, -d, w, d, 3.2f);
    } else
        for (const float k : {-1.f, 1.f}) {
            Box(p, k * w - .8f, 0, -d, k * w + .8f, h, d, wall, Stone);
            Merlons(At(p, k * w, 0, pi / 2), -d, d, h, -.8f, -.3f, wall),
                Merlons(At(p, k * w, 0, pi / 2), -d, d, h, .3f, .8f, wall);
        }
    if (look > 1) Box(p, -w, 0, d - .8f, w, h, d + .8f, wall, Stone), Merlons(p, -w, w, h, d + .3f, d + .8f, wall);
    // the keep
    const float k = 4 + look * .38f, keep = 6 + look * 1.9f;
    if (look == 1)
        Hall(At(p, 0, 1.5f), 4.2f, 4.4f, 5.4f, 3.6f, StyleOf(2, thatch), r, 2);
    else {
        const Place c = At(p, 0, 2);
        Hall(c, k, k * .85f, keep, 3 + look * .35f, {wall, tiles, s.trim, Stone, false, s.gold}, r, 2 + look / 2);
        Hall(At(c, -k - 1.6f, -.6f, pi / 2), 2.6f, 2.4f, keep * .6f, 2.3f, {wall, tiles, s.trim, Stone, false, false},
             r, 2, false);
        Banner(c, -k * .55f, keep * .35f, -k * .85f - .15f, .55f, keep * .42f, banner);
        Banner(c, k * .55f, keep * .35f, -k * .85f - .15f, .55f, keep * .42f, banner);
        Turret(c, k, k * .8f, 1.7f + look * .1f, keep + 4 + look, 4.5f + look * .4f, wall, tiles, s.gold);
        if (look > 2)
            Turret(c, -k, k * .8f, 1.5f + look * .1f, keep + 2 + look * .7f, 4 + look * .4f, wall, tiles, s.gold);
        if (look > 3)
            Turret(c, k, -k * .8f, 1.35f, keep + 1.5f, 4, wall, tiles, s.gold),
                Turret(c, -k, -k * .8f, 1.35f, keep + 1, 4, wall, tiles, s.gold);
        if (look > 4) Turret(c, 0, k * .9f, 2.1f, keep + 8 + look * .6f, 7, wall, tiles, s.gold);
    }
    const float tip = look == 1 ? 8.6f : look < 5 ? keep + 11.2f + look * 1.4f : keep + 17.2f + look * .6f;
    marks.push_back({"flag", p(look == 1 || look > 4 ? 0 : k, tip, look == 1 ? 1.5f : 2 + k * (look < 5 ? .8f : .9f))});
    // the front wall and its gate
    if (look == 1) {
        Palisade(p, -w, -d, -2.2f, -d, 3.2f), Palisade(p, 2.2f, -d, w, -d, 3.2f);
        for (const float k2 : {-1.f, 1.f}) {
            const Place t = At(p, k2 * 2.8f, -d);
            Box(t, -1, 0, -1, 1, 4.6f, 1, Rgb(0x9a7044), Wood);
            Gable(t, 1.2f, 1.2f, 5.6f, 1.6f, thatch, wood, .3f);
            for (const float a : {-.95f, .95f})
                for (const float b : {-.95f, .95f}) Drum(t, a, b, 4.6f, 5.6f, .1f, darkWood, Wood, 5);
        }
    } else {
        for (const float k2 : {-1.f, 1.f}) {
            Box(p, std::min(k2 * 2.f, k2 * w), 0, -d - .8f, std::max(k2 * 2.f, k2 * w), h, -d + .8f, wall, Stone);
            Merlons(p, std::min(k2 * 2.f, k2 * w), std::max(k2 * 2.f, k2 * w), h, -d - .8f, -d - .3f, wall);
            Turret(p, k2 * 2.7f, -d - .3f, 1.35f, h + 2.4f, look > 2 ? 3.2f : 0, wall, tiles, s.gold);
        }
        Box(p, -2, 2.9f, -d - .7f, 2, h + 1, -d + .7f, wall, Stone);
        Box(p, -1.5f, 0, -d - .2f, 1.5f, 3, -d + .2f, Rgb(0x3e2816), Wood);
        Banner(p, 0, 3.1f, -d - .85f, .5f, 1.3f, banner);
    }
    if (look > 1)
        for (const float a : {-1.f, 1.f})
            for (const float b : {-1.f, 1.f})
                Turret(p, a * w, b * d, 1.5f + look * .08f, h + 1.6f + look * .5f, look > 2 ? 3.4f + look * .25f : 0,
                       wall, tiles, s.gold);
    if (look > 3) SmallTree(p, -w + 3, -d + 3, 1.1f, r), SmallTree(p, w - 3, -d + 3, 1.1f, r);
    Person(p, -1, -d - 2.4f, banner), Person(p, 1.2f, -d - 2.2f, banner);
}

// The castle's skins: one of its larger looks in other colours, with decorations.
inline void WinterCastle(const Place &p, int, Random &r) {
    const Vec3 snow = Rgb(0xf2f6fc), ice = Rgb(0xa8d4ec);
    const CastleColours palette{Rgb(0xc6d0dc), Rgb(0xe4ecf6), Rgb(0x2f6aa8), Rgb(0xdfe8f2)};
    Castle(p, 4, r, &palette);
    for (const float k : {-1.f, 1.f}) {
        for (float x = 2.8f; x < 11; x += .55f) // icicles along the front wall
            Cone(p, k * x, -9.95f, 5.8f, .14f, -r(.5f, 1.5f), ice, Metal, 5);
        Heap(p, k * 8.6f, -11.4f, 1.3f, snow, r), Heap(p, k * 4.6f, -11.6f, .8f, snow, r);
        for (const float x : {6.4f, 10.4f}) {
            const Place t = At(p, k * x, -12.2f);
            Drum(t, 0, 0, 0, .8f, .16f, darkWood, Wood, 6);
            for (int i = 0; i < 4; ++i) {
                Cone(t, 0, 0, .6f + i * .75f, 1.15f - i * .24f, 1.3f, Rgb(0x2f5a44), Leaf, 12);
                Cone(t, 0, 0, .95f + i * .75f, .95f - i * .22f, 1, snow, Plaster, 12);
            }
        }
    }
}
inline void SpringCastle(const Place &p, int, Random &r) {
    const CastleColours palette{Rgb(0xeee0c0), Rgb(0x6fa048), Rgb(0xe088a8), Rgb(0x8fae58)};
    Castle(p, 4, r, &palette);
    const Vec3 blossom[] = {Rgb(0xf4a6c0), Rgb(0xfbe0e8), Rgb(0xf0d060)};
    for (const float k : {-1.f, 1.f}) {
        for (float x = 4.6f; x < 11; x += 1.15f) // ivy and flowers climb the wall
            for (int i = 0; i < 16; ++i)
                Ball(p, {k * x + r(-.5f, .5f), r(.2f, 4.6f), -10.15f}, Vec3{.34f, .34f, .22f} * r(.7f, 1.2f), 0,
                     i % 4 ? Rgb(0x5f8f34) * r(.8f, 1.2f) : blossom[i / 4 % 3], Leaf);
        for (const float x : {5.6f, 9.8f}) {
            const Vec3 at = p(k * x, 0, -12.4f);
            Rod(at, at + Vec3{0, 1.9f, 0}, .17f, darkWood);
            for (int i = 0; i < 46; ++i) {
                const float a = r() * 6.3f, b = r(-.6f, 1), c = std::sqrt(1 - b * b);
                Ball({at + Vec3{0, 2.9f, 0}, 0}, Vec3{c * std::cos(a), b, c * std::sin(a)} * 1.15f,
                     Vec3{.42f, .36f, .42f}, 0, blossom[i % 3 == 2 ? 1 : 0] * r(.85f, 1.1f), Leaf);
            }
        }
    }
}
inline void GoldenCastle(const Place &p, int, Random &r) {
    const CastleColours palette{Rgb(0xf0e2bc), Rgb(0xe8aa30), Rgb(0xa8281e), Rgb(0xdccb9c), true};
    Castle(p, 4, r, &palette);
    for (const float k : {-1.f, 1.f}) {
        for (const float x : {4.8f, 7.4f, 10.f}) {
            Drum(p, k * x, -12, 0, .5f, .6f, paleStone, Stone), Drum(p, k * x, -12, .5f, 1.6f, .3f, gold, Metal);
            Ball(p, {k * x, 2.1f, -12}, {.62f, .62f, .62f}, 0, gold * 1.2f, Metal);
        }
    }
}
inline void HauntedCastle(const Place &p, int, Random &r) {
    const CastleColours palette{Rgb(0x7a7088), Rgb(0x43305c), Rgb(0xe07a20), Rgb(0x6e6478)};
    Castle(p, 4, r, &palette);
    for (const float k : {-1.f, 1.f})
        for (const float x : {4.4f, 6.f, 7.9f, 9.9f}) {
            const float s = r(.55f, .95f), z = -11.6f - r(0, 1);
            for (int i = 0; i < 7; ++i) { // a pumpkin and its light
                const float a = i * 2 * pi / 7;
                Ball(p, {k * x + .4f * s * std::cos(a), .75f * s, z + .4f * s * std::sin(a)},
                     Vec3{.55f, .75f, .55f} * s, 0, Rgb(0xe8801c), Plaster);
            }
            Drum(p, k * x, z, 1.35f * s, 1.8f * s, .12f, Rgb(0x4f6a2a), Wood, 6);
            for (const float e : {-.3f, .3f})
                Ball(p, {k * x + e * s, .95f * s, z - .9f * s}, Vec3{.14f, .16f, .08f} * s, 0, {3.2f, 2.1f, .4f}, Glow);
            Ball(p, {k * x, .5f * s, z - .92f * s}, Vec3{.36f, .1f, .08f} * s, 0, {3.2f, 2.1f, .4f}, Glow);
        }
}
inline void RoyalCastle(const Place &p, int, Random &r) {
    const CastleColours palette{Rgb(0xf2ecdf), Rgb(0x6a35a0), Rgb(0x8a2fa6), Rgb(0xe2d8c4), true};
    Castle(p, 4, r, &palette);
    Box(p, -1.1f, 0, -15.2f, 1.1f, .12f, -9.6f, Rgb(0xb02428), Cloth); // the carpet to its gate
    for (const float k : {-1.f, 1.f}) {
        Box(p, k * 1.2f - .1f, 0, -15.2f, k * 1.2f + .1f, .16f, -9.6f, gold, Metal);
        for (const float z : {-11.4f, -14.6f}) Pole(p, k * 2.1f, z, 4.4f, Rgb(0x8a2fa6), .9f);
        for (const float x : {5.2f, 7.6f, 10.f}) Bush(p, k * x, -11.9f, .8f, r, Rgb(0x5f8f3a));
    }
}
inline void DragonCastle(const Place &p, int, Random &r) {
    const CastleColours palette{Rgb(0x6a6064), Rgb(0x9a2a20), Rgb(0xd8a030), Rgb(0x7c6c62)};
    Castle(p, 4, r, &palette);
    // The dragon lies on the front wall, its neck raised and its wings spread.
    const Vec3 scale = Rgb(0x2f7444), belly = Rgb(0xe0c070), skin = Rgb(0xe08a2a);
    const auto body = [&](Vec3 from, Vec3 by, Vec3 to, float thick0, float thick1) {
        for (int i = 0; i <= 30; ++i) {
            const float t = i / 30.f, thick = Mix(thick0, thick1, t);
            const Vec3 at = Mix(Mix(from, by, t), Mix(by, to, t), t);
            Ball({p(at.x, at.y, at.z), p.turn}, {0, 0, 0}, Vec3{thick, thick, thick}, 0, scale * r(.88f, 1.12f), Metal);
            if (i % 4 == 0) Cone({p(at.x, at.y, at.z), 0}, 0, 0, thick * .7f, .2f, .75f, belly, Metal, 5);
        }
    };
    body({8, 7, -9.8f}, {6, 7.6f, -9.8f}, {4, 7.2f, -9.8f}, 1.15f, 1.3f);
    body({4, 7.2f, -9.8f}, {.6f, 7.6f, -10.2f}, {1.6f, 12.6f, -10.6f}, 1.2f, .5f);
    body({8, 7, -9.8f}, {12.6f, 7, -10.4f}, {10.6f, 1.6f, -11.4f}, 1.1f, .18f);
    const Place head = At(p, 1.2f, -10.8f, 0, 12.9f);
    Ball(head, {-.3f, .1f, 0}, {1.15f, .72f, .8f}, 0, scale, Metal),
        Ball(head, {-1.5f, -.15f, -.1f}, {.85f, .42f, .5f}, 0, scale * 1.2f, Metal);
    for (const float e : {-.4f, .4f}) {
        Rod(head(.3f, .5f, e), head(1.5f, 1.3f, e * 1.6f), .13f, belly, Metal, 6);
        Ball(head, {-.8f, .4f, e - .35f}, {.17f, .17f, .17f}, 0, {3.6f, 1.5f, .2f}, Glow);
    }
    for (const float k : {-1.f, 1.f}) {
        const Vec3 root = p(5.6f, 8.2f, -9.2f);
        Vec3 before;
        for (int i = 0; i <= 4; ++i) {
            const float a = (.22f + i * .32f), far = 7.4f - i * .75f;
            const Vec3 tip = p(5.6f + k * far * std::sin(a), 8.2f + far * std::cos(a), -9.2f + .5f * i);
            if (i) { // the skin between two fingers hangs
                const Vec3 middle = Mix(Mix(before, tip, .5f), root, .22f);
                Tri(root, before, middle, skin * (1 - .07f * i), Cloth),
                    Tri(root, middle, tip, skin * (.95f - .07f * i), Cloth);
            }
            Rod(root, tip, .13f, scale, Metal, 5);
            before = tip;
        }
    }
}

inline void Walls(const Place &p, int look, Random &r) {
    const Vec3 wall = look < 3 ? stone : look < 5 ? Rgb(0xd2c4a2) : paleStone;
    const float h = 6.6f + look * .7f, q = 2 + look * .16f, gate = 3 + q * .6f;
    for (const float k : {-1.f, 1.f}) {
        Box(p, std::min(k * gate, k * 9.5f), 0, -1.1f, std::max(k * gate, k * 9.5f), 6, 1.1f, wall, Stone);
        Merlons(p, std::min(k * gate, k * 9.5f), std::max(k * gate, k * 9.5f), 6, -1.3f, -.8f, wall);
        if (look == 1) {
            const Place t = At(p, k * gate, 0);
            Box(t, -2, 0, -2, 2, 7.2f, 2, wall, Stone);
            Merlons(t, -2, 2, 7.2f, -2, -1.5f, wall), Merlons(t, -2, 2, 7.2f, 1.5f, 2, wall);
        } else
            Turret(p, k * gate, -.4f, q, h + 1, look > 2 ? 3.4f + look * .4f : 0, wall, blueTiles, look == 6);
        if (look > 3) Turret(p, k * 9.5f, 0, q * .75f, h - .4f, 3 + look * .3f, wall, blueTiles, look == 6);
        if (look > 2) Banner(p, k * gate, 3.4f, -.4f - q * 1.1f, .5f, 2.2f, blueCloth);
    }
    Box(p, -gate, 4.3f, -1.5f, gate, 6.2f + look * .35f, 1.5f, wall, Stone);
    Merlons(p, -gate + q, gate - q, 6.2f + look * .35f, -1.5f, -1, wall);
    if (look < 3) { // two wings of oak, banded with iron
        const float wide = gate - q * .6f;
        for (int i = 0; i < 10; ++i)
            Box(p, Mix(-wide, wide, i / 10.f), 0, -1.35f, Mix(-wide, wide, (i + .9f) / 10), 4.3f, -1,
                Rgb(0xa87444) * (i % 2 ? 1 : .88f), Plaster);
        for (const float y : {.9f, 3.1f}) Box(p, -wide, y, -1.45f, wide, y + .28f, -1.3f, iron * 1.3f, Metal);
        for (const float s : {-1.f, 1.f}) Ball(p, {s * .5f, 2, -1.5f}, {.16f, .2f, .1f}, 0, gold, Metal);
    } else {
        Box(p, -gate + q * .6f, 0, .2f, gate - q * .6f, 4.3f, .5f, Rgb(0x2a1c12), Wood);
        for (int i = -3; i <= 3; ++i)
            Box(p, i * .55f - .07f, 1.4f, -.9f, i * .55f + .07f, 4.4f, -.75f, look < 4 ? wood : iron, Metal);
    }
    if (look > 4)
        Hall(At(p, 0, .2f, pi / 2, 6), 1.4f, 2.4f, 3 + look * .2f, 2,
             {wall, blueTiles, darkWood, Stone, false, look == 6}, r, 1, false);
    Person(p, -1.6f, -3, blueCloth), Person(p, 1.7f, -3, blueCloth);
    AddWalk("guard", p, -8.4f, -4.6f, 0, 6), AddWalk("guard", p, 4.8f, 8.6f, 0, 6);
}

inline void PrisonCamp(const Place &p, int look, Random &r) {
    const Vec3 dark = Rgb(0x6e6a6c);
    Yard(p, 5.4f, 5, Rgb(0xa58f6c));
    const auto cage = [&](float x, float z) {
        const Place c = At(p, x, z);
        Box(c, -1.2f, 0, -1, 1.2f, .3f, 1, wood, Wood), Box(c, -1.3f, 2.3f, -1.1f, 1.3f, 2.55f, 1.1f, darkWood, Wood);
        for (int i = 0; i <= 6; ++i)
            for (const float b : {-1.f, 1.f}) Drum(c, -1.2f + i * .4f, b, .3f, 2.3f, .06f, iron, Metal, 5);
        for (int i = 0; i <= 5; ++i) Drum(c, 1.2f, -1 + i * .4f, .3f, 2.3f, .06f, iron, Metal, 5);
        Person(c, 0, 0, Rgb(0xb89a6a));
    };
    if (look < 3) {
        Palisade(p, -5.4f, 5, 5.4f, 5, 2.8f), Palisade(p, -5.4f, -4.6f, -5.4f, 5, 2.8f);
        Hall(At(p, 1.8f, 1.8f), 2.4f + look * .3f, 2, 2.8f, 1.8f, StyleOf(look, Rgb(0x5e5348)), r);
    } else {
        const Vec3 wall = dark * (1 + look * .07f);
        Box(p, -5.4f, 0, 4.2f, 5.4f, 3.4f, 5, wall, Stone), Merlons(p, -5.4f, 5.4f, 3.4f, 4.2f, 4.6f, wall);
        Box(p, -5.4f, 0, -4.6f, -4.7f, 3.4f, 5, wall, Stone);
        const float h = 3 + look * .7f;
        Hall(At(p, 1.4f, 1.4f), 3, 2.6f, h, 1.9f, {wall, Rgb(0x4b5560), iron, Stone, false, false}, r,
             look > 4 ? 3 : 2);
        for (int i = -1; i <= 1; ++i)
            Box(At(p, 1.4f, 1.4f), i * 1.7f - .5f, h * .6f, -2.75f, i * 1.7f + .5f, h * .62f, -2.7f, iron, Metal);
        Turret(p, -4.8f, 4.2f, 1.2f, h + 1.4f, look > 3 ? 2.6f : 0, wall, Rgb(0x4b5560));
        if (look > 4) Turret(p, 4.8f, 4.2f, 1.2f, h + 2.4f, 2.8f, wall, Rgb(0x4b5560), look == 6);
    }
    cage(-2.9f, -2.6f);
    if (look > 1) cage(-.1f, -3.2f);
    Fence(p, 2, -4.6f, 5.4f, -4.6f, darkWood);
    Person(p, 2.4f, -2.6f, Rgb(0x7a2420));
}

inline void Storehouse(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0x9a5a30));
    Yard(p, 5.5f, 5, Rgb(0xb59f78));
    const float h = 2.8f + look * .42f;
    Hall(At(p, -1, 1.4f), 3 + look * .12f, 3.2f, h, 2.4f + look * .15f, s, r, look > 3 ? 2 : 1, false);
    const Place f = At(p, -1, 1.4f - 3.2f);
    Box(f, -1.5f, 0, -.16f, 1.5f, 2.4f, 0, Rgb(0x7a4a26), Wood); // a barn door with its cross
    Rod(f(-1.4f, .1f, -.2f), f(1.4f, 2.3f, -.2f), .1f, Rgb(0xd8bc8a), Wood),
        Rod(f(1.4f, .1f, -.2f), f(-1.4f, 2.3f, -.2f), .1f, Rgb(0xd8bc8a), Wood);
    if (look > 2) Hall(At(p, 3.6f, 2.2f, pi / 2), 2, 1.6f, h * .7f, 1.6f, s, r, 1, false);
    if (look > 3) { // a hoist under the gable
        Rod(f(0, h + 1.5f, 0), f(0, h + 1.5f, -1.5f), .13f, darkWood),
            Rod(f(0, h + 1.5f, -1.4f), f(0, h - .6f, -1.4f), .04f, thatch, Wood, 4);
        Crate(f, 0, -1.4f, .4f, h - 1.4f);
    }
    if (look > 4) Turret(p, -4.3f, 3.6f, 1.3f, h + 2, 3, s.wall, s.roof, s.gold);
    for (int i = 0; i < 2 + look / 2; ++i) Crate(p, 3 + (i % 3) * 1.1f - .8f, -1.6f - (i / 3) * 1.3f, .5f, 0, r());
    if (look > 1) Crate(p, 2.9f, -1.7f, .42f, 1);
    AddWalk("porter", p, -3.6f, 1.2f, -4.2f);
    for (int i = 0; i < 1 + look / 2; ++i) Barrel(p, 1.8f + i, -4);
    Sacks(p, -3.6f, -3.2f, r, 3 + look);
    Person(p, -.4f, -3.7f, Rgb(0x6a7a3a));
}

inline void HouseBuilding(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0xbc4a28));
    Yard(p, 4.9f, 4.7f, look > 3 ? Rgb(0xc0b090) : Rgb(0x86984a), look > 3 ? Stone : Plaster);
    const float h = 2.6f + look * .55f;
    Hall(At(p, -.7f, .8f), 2.3f + look * .1f, 2.8f, h, 2.3f + look * .15f, s, r, look > 2 ? 2 : 1);
    Chimney(p, .9f, 2.2f, h + 3.2f);
    if (look > 1) Hall(At(p, 2.7f, 1.9f, pi / 2), 1.9f, 1.7f, h * .72f, 1.7f, s, r, look > 3 ? 2 : 1, false);
    if (look > 4) Turret(p, -3, 2.6f, 1.25f, h + 1.6f, 3.2f, s.wall, s.roof, s.gold);
    if (look > 3)
        Box(p, -1.9f, h * .5f, -2.9f, .5f, h * .5f + .2f, -1.9f, s.trim, Wood),
            Fence(At(p, 0, 0, 0, h * .5f), -1.9f, -2.85f, .5f, -2.85f, s.trim);
    Fence(p, -4.7f, -4.5f, -1.9f, -4.5f), Fence(p, .4f, -4.5f, 4.7f, -4.5f), Fence(p, 4.7f, -4.5f, 4.7f, 0);
    for (int i = 0; i < 5; ++i) Bush(p, 1.4f + i * .75f, -3.6f, .42f, r, i % 2 ? Rgb(0xd0684a) : Rgb(0x6a9434));
    SmallTree(p, 3.6f, -1.7f, .9f + look * .05f, r);
    if (look > 2) Bush(p, -3.8f, -3.4f, .6f, r);
    Person(p, -2.6f, -3.4f, Rgb(0x3f6aa0));
}

inline void Farm(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0xb8502c));
    Yard(p, 6.2f, 5.4f, Rgb(0x8a6a3e));
    // rows of corn and greens
    const Vec3 corn = Rgb(0xf0bc44), greens = Rgb(0x74a838);
    for (int i = 0; i < 9 + look; ++i)
        for (int j = 0; j < 34; ++j) {
            const float x = -6 + i * .62f, z = -5.1f + j * .2f;
            if (x > 5.9f || (z > -.6f && x > -2.3f)) continue;
            const bool ripe = x < -.6f;
            for (int k = 0; k < 5; ++k) {
                const Vec3 at = p(x + r(-.2f, .2f), .1f, z),
                           top = Vec3{r(-.16f, .16f), ripe ? r(.8f, 1.25f) : r(.35f, .55f), r(-.16f, .16f)};
                const float a = r() * 6;
                const Vec3 side{std::cos(a) * .09f, 0, std::sin(a) * .09f};
                Tri(at - side, at + side, at + top, (ripe ? corn : greens) * r(.75f, 1.15f), Leaf);
            }
        }
    const float h = 2.3f + look * .3f;
    Hall(At(p, 1.2f, 2.6f, .0f), 2 + look * .08f, 2.3f, h, 2.1f, s, r, look > 4 ? 2 : 1);
    if (look > 1) { // the red barn
        Style barn = StyleOf(std::min(look, 3), Rgb(0x7a5a44));
        barn.wall = Rgb(0xa83c28), barn.kind = Wood, barn.timber = false, barn.trim = Rgb(0xf0e4cc);
        Hall(At(p, -3.6f, 3.5f, 0), 1.9f, 1.7f, h * .9f, 1.9f, barn, r, 1);
    }
    if (look > 3) { // a mill
        const Place m = At(p, 4.8f, 3.4f);
        const float top = 4.6f + look * .35f;
        for (int i = 0; i < 12; ++i) {
            const float a = i * pi / 6, b = (i + 1) * pi / 6;
            Quad(m(1.6f * std::cos(a), 0, 1.6f * std::sin(a)), m(1.6f * std::cos(b), 0, 1.6f * std::sin(b)),
                 m(1.1f * std::cos(b), top, 1.1f * std::sin(b)), m(1.1f * std::cos(a), top, 1.1f * std::sin(a)),
                 look > 4 ? paleStone : Rgb(0xe6d6b2), look > 4 ? Stone : Plaster);
        }
        Cone(m, 0, 0, top, 1.5f, 1.7f, s.roof, Roof);
        const Vec3 hub = m(0, top - .4f, -1.45f);
        Rod(m(0, top - .4f, 0), hub, .15f, darkWood);
        for (int i = 0; i < 4; ++i) {
            const float a = i * pi / 2 + .5f;
            const Vec3 u = m(std::cos(a), top - .4f + std::sin(a), -1.45f) - hub,
                       v = m(-std::sin(a), top - .4f + std::cos(a), -1.45f) - hub;
            Rod(hub, hub + u * 3.2f, .07f, darkWood, Wood, 5);
            Quad(hub + u * .7f, hub + u * 3.1f, hub + u * 3.1f + v * .75f, hub + u * .7f + v * .75f, Rgb(0xf4ead4),
                 Cloth);
        }
    }
    Fence(p, -6.2f, -5.4f, 6.2f, -5.4f), Fence(p, 6.2f, -5.4f, 6.2f, 2);
    for (int i = 0; i < 1 + look / 2; ++i)
        Rod(p(3.4f + i * 1.1f, .55f, -.2f - i * .3f), p(3.4f + i * 1.1f, .55f, .7f - i * .3f), .55f, Rgb(0xe8c060),
            Plaster, 12);
    Person(p, 2.6f, -1.5f, Rgb(0x4a7a9a)), AddMark("worker", p, 1.2f, -4);
}

inline void LumberCamp(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0x6f7a3a));
    Yard(p, 5.7f, 5, Rgb(0xa88a5c));
    const float h = 2.4f + look * .32f;
    Hall(At(p, -1.4f, 2), 2.3f + look * .1f, 2.4f, h, 2.1f, s, r, look > 3 ? 2 : 1);
    Logs(p, -3, -3.2f, 2 + (look + 1) / 2, 1.7f, .15f);
    if (look > 1) Logs(p, 3.8f, 3.3f, 2 + look / 2, 1.4f, pi / 2);
    // the saw under its roof
    const Place w = At(p, 2.4f, -1.2f);
    for (const float a : {-1.7f, 1.7f})
        for (const float b : {-1.3f, 1.3f})
            if (look > 2) Drum(w, a, b, 0, 2.6f, .13f, darkWood, Wood, 6);
    if (look > 2) Gable(At(w, 0, .3f, pi / 2), 1, 1.9f, 2.6f, 1.1f, s.roof, s.wall, .3f);
    Box(w, -1.6f, 0, -.9f, 1.6f, .9f, -.3f, wood, Wood);
    Rod(w(-1.3f, 1.15f, -.6f), w(1.5f, 1.15f, -.6f), .3f, Rgb(0x9a6a3a));
    Rod(w(.1f, 1, -.64f), w(.16f, 1, -.64f), .75f, Rgb(0xc8d0d8), Metal, 16);
    for (int i = 0; i < 2 + look; ++i)
        Box(p, .6f, .1f + i * .16f, -4.6f, 4, .22f + i * .16f, -3.6f, Rgb(0xd8ac6c) * r(.85f, 1.1f), Wood);
    for (int i = 0; i < 3; ++i) {
        const float x = -5.1f + i * .2f, z = 1 + i * 1.6f;
        Conifer(p(x, 0, z), 1.25f, Rgb(0x3f6a34), r);
    }
    Drum(p, -.6f, -2, 0, .5f, .4f, Rgb(0xb88a54), Wood);
    if (look > 4) Turret(p, -4.2f, 3.8f, 1, h + 2, 2.6f, s.wall, s.roof, s.gold);
    Person(p, .1f, -2.6f, Rgb(0xa83c28)), AddMark("worker", p, -.4f, -4);
}

inline void Portal(const Place &p, float x, float z, float w, float h, Vec3 beam) {
    Box(p, x - w, 0, z - .1f, x + w, h, z + .3f, {.008f, .007f, .007f}, Metal);
    for (const float k : {-1.f, 1.f})
        Box(p, x + k * w - .25f, 0, z - .5f, x + k * w + .25f, h + .2f, z + .3f, beam, Wood);
    Box(p, x - w - .6f, h, z - .6f, x + w + .6f, h + .5f, z + .3f, beam * 1.1f, Wood);
}
inline void Rails(const Place &p, float x, float z0, float z1) {
    for (float z = z0; z < z1; z += .6f) Box(p, x - .8f, .1f, z, x + .8f, .2f, z + .22f, darkWood, Wood);
    for (const float k : {-.5f, .5f}) Box(p, x + k - .06f, .2f, z0, x + k + .06f, .34f, z1, Rgb(0x9aa2aa), Metal);
}
inline void Cart(const Place &p, float x, float z, Vec3 load, Random &r, Kind kind = Plaster) {
    Box(p, x - .65f, .5f, z - .85f, x + .65f, 1.25f, z + .85f, Rgb(0x6a5240), Wood);
    for (const float a : {-.6f, .6f})
        for (const float b : {-.55f, .55f})
            Rod(p(x + a - .1f, .4f, z + b), p(x + a + .1f, .4f, z + b), .3f, iron, Metal, 10);
    for (int i = 0; i < 9; ++i)
        Ball(p, {x + r(-.45f, .45f), 1.3f, z + r(-.6f, .6f)}, {.28f, .26f, .28f}, r(), load * r(.8f, 1.2f), kind);
}
inline void Mine(const Place &p, int look, Random &r, Vec3 stoneColour, Vec3 ore, Kind oreKind, Vec3 roof) {
    const Style s = StyleOf(look, roof);
    Yard(p, 5.8f, 5, Rgb(0x9c8566));
    const float high = 4.4f + look * .45f;
    const Crag main{At(p, -1.5f, 2.9f), {4.7f, high, 3.7f}, 2}, side{At(p, 3, 3.2f), {3.2f, high * .75f, 2.8f}, 5};
    main.Build(stoneColour), side.Build(stoneColour * .92f);
    Crag{At(p, -4.6f, -.2f), {1.5f, high * .3f, 1.3f}, 8}.Build(stoneColour);
    for (int i = 0; i < 60 + look * 14; ++i) { // veins
        const float x = r(-4, 3.2f), z = r(-3.6f, -.6f), y = main(x, z);
        if (y > .8f && std::abs(Noise(x * .8f + 3, (z + y) * .8f) - .5f) < .1f)
            Ball(main.place, {x, y, z}, Vec3{1, .9f, 1} * r(.14f, .32f), r(), ore * r(.9f, 1.3f), oreKind, 7);
    }
    const Place f = At(p, -1.2f, -1.4f);
    Box(f, -1.5f, 0, 0, 1.5f, 2.8f, 2.5f, stoneColour * .8f, Plaster);
    Portal(f, 0, 0, 1.05f, 2.2f, look > 3 ? s.wall : Rgb(0x8a5e34));
    Rails(p, -1.2f, -5, -1.4f), Cart(p, -1.2f, -3.7f, ore, r, oreKind);
    if (look > 1) Hall(At(p, 3.2f, .2f), 1.6f + look * .08f, 1.5f, 2 + look * .32f, 1.6f, s, r, look > 4 ? 2 : 1);
    if (look > 2) Chimney(p, 4.7f, 1.6f, 4.5f + look * .5f);
    if (look > 3) { // a winding tower above the shaft
        const float y = high + 1.7f;
        for (const float a : {-1.f, 1.f})
            for (const float b : {-1.f, 1.f})
                Rod(p(-1.5f + a * 1.5f, high * .5f, 2 + b * 1.3f), p(-1.5f + a * .5f, y, 2 + b * .4f), .13f, darkWood);
        Rod(p(-1.5f, y, 1.6f), p(-1.5f, y, 1.8f), .95f, s.gold ? gold : iron, Metal, 16);
        Gable(At(p, -1.5f, 2, 0, y + .7f), 1.1f, 1, .3f, .9f, s.roof, s.wall, .2f);
    }
    Heap(p, 1.9f, -3.7f, .9f + look * .08f, ore, r, oreKind), Heap(p, -4, -3.4f, .85f, stoneColour, r);
    Person(p, .5f, -2.8f, Rgb(0x9a6a2c)), AddMark("worker", p, -3.2f, -2.2f);
}
inline void IronMine(const Place &p, int look, Random &r) {
    Mine(p, look, r, Rgb(0x847d7c), Rgb(0x8fb0cc) * 1.1f, Metal, Rgb(0x566a80));
}
inline void GoldMine(const Place &p, int look, Random &r) {
    Mine(p, look, r, Rgb(0xa58a68), Rgb(0xffc62e) * 1.5f, Metal, Rgb(0xb8502c));
}

inline void Quarry(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0x7a7f88));
    const Vec3 white = Rgb(0xc2b7a4);
    Yard(p, 5.8f, 5, Rgb(0xc0b090));
    const float high = 3.6f + look * .55f;
    Crag{At(p, -1.8f, 3), {5, high, 3.6f}, 3, .95f}.Build(white),
        Crag{At(p, 3.4f, 3.8f), {3.2f, high * .6f, 2.4f}, 7, .95f}.Build(white * .95f);
    for (int i = 0; i < 4 + look; ++i)
        Box(At(p, -4.6f + (i % 4) * 1.7f, -2.2f - (i / 4) * 1.4f, r(-.2f, .2f)), -.65f, 0, -.5f, .65f, .9f, .5f,
            white * r(.9f, 1.1f), Plaster);
    if (look > 1) Box(At(p, -3.7f, -2.3f, .2f), -.65f, .9f, -.5f, .65f, 1.8f, .5f, white, Plaster);
    // a crane
    const Place c = At(p, 2.2f, -1.2f);
    const float h = 3.4f + look * .45f;
    Rod(c(0, 0, 0), c(0, h, 0), .2f, wood), Rod(c(1.2f, h * .82f, .3f), c(-3, h + .9f, -.6f), .15f, wood),
        Rod(c(0, 0, 0), c(1, h * .7f, 0), .1f, wood);
    Rod(c(-2.9f, h + .85f, -.6f), c(-2.9f, 2.2f, -.6f), .05f, thatch, Wood, 4);
    Box(At(c, -2.9f, -.6f, .4f), -.5f, 1.4f, -.4f, .5f, 2.2f, .4f, white * 1.05f, Plaster);
    if (look > 2) Rod(c(0, 1.6f, -.1f), c(0, 1.6f, -.3f), 1.2f, Rgb(0x9a7040), Wood, 14);
    if (look > 1) Hall(At(p, 4.1f, 2.6f), 1.6f, 1.7f, 2 + look * .3f, 1.6f, s, r, look > 4 ? 2 : 1);
    if (look > 4) Turret(p, -4.8f, 4, 1.1f, 5 + look * .6f, 2.6f, s.wall, s.roof, s.gold);
    Cart(p, 4.3f, -3.4f, white, r);
    Person(p, .3f, -3.7f, Rgb(0x4a6a9a)), Person(p, -2.2f, -.5f, Rgb(0xa8502c));
    AddMark("worker", p, 1.4f, -4.2f), AddMark("worker", p, -1.6f, -4.4f);
}

inline void Barracks(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, blueTiles);
    Yard(p, 5.8f, 5, look > 3 ? Rgb(0xbdae90) : Rgb(0xb0966a), look > 3 ? Stone : Plaster);
    const float h = 2.8f + look * .42f;
    Hall(At(p, 0, 2.5f, pi / 2), 2.1f, 4.4f, h, 2.1f + look * .1f, s, r, look > 3 ? 2 : 1, false);
    const Place f = At(p, -1.2f, .5f);
    Hall(At(f, 0, .2f), 1.4f, 1, h * .92f, 1.6f, s, r);
    Banner(p, 1.2f, h * .3f, .2f, .42f, h * .5f, blueCloth), Banner(p, 3, h * .3f, .2f, .42f, h * .5f, blueCloth);
    if (look > 2)
        Turret(p, -4.5f, 3.2f, 1.35f, h + 1.2f, look > 3 ? 2.8f : 0, s.kind == Stone ? s.wall : stone, s.roof, s.gold);
    if (look > 4) Turret(p, 4.6f, 3.2f, 1.35f, h + 2, 3, s.wall, s.roof, s.gold);
    for (int i = 0; i < 2 + look / 3; ++i) { // straw men to fight with
        const float x = 1 + i * 1.5f, z = -3.2f;
        Drum(p, x, z, 0, 1.9f, .08f, darkWood, Wood, 5),
            Rod(p(x - .65f, 1.35f, z), p(x + .65f, 1.35f, z), .08f, darkWood, Wood, 5);
        Ball(p, {x, 1.15f, z}, {.35f, .5f, .3f}, 0, thatch, Plaster),
            Ball(p, {x, 1.9f, z}, {.22f, .25f, .22f}, 0, thatch, Plaster);
    }
    for (int i = 0; i < 6; ++i)
        Rod(p(-4.7f + i * .35f, 0, -3.4f), p(-4.6f + i * .35f, 2.3f, -2.9f), .06f, wood, Wood, 5),
            Cone(p, -4.6f + i * .35f, -2.9f, 2.3f, .12f, .5f, Rgb(0xd0d8e0), Metal, 5);
    Box(p, -5, 1.1f, -3.2f, -2.6f, 1.25f, -3, darkWood, Wood);
    Pole(p, 5, -4.2f, 5, blueCloth);
    for (int i = 0; i < 3 + look / 2; ++i)
        Person(p, -1.8f + i * .85f, -2 - (i % 2) * .7f, i % 2 ? blueCloth : Rgb(0x7c8894));
    AddMark("soldier", p, 2.1f, -3.7f), AddMark("soldier", p, 3.7f, -3.5f);
}

inline void Academy(const Place &p, int look, Random &r, Vec3 roof) {
    const Style s = StyleOf(look, roof);
    Yard(p, 5.6f, 5, look > 2 ? Rgb(0xc8bb9e) : Rgb(0x8a9a50), look > 2 ? Stone : Plaster);
    const float h = 3.1f + look * .5f;
    Hall(At(p, -.4f, 1.9f, pi / 2), 2.4f, 3.8f, h, 2.2f, s, r, look > 1 ? 2 : 1, false);
    Hall(At(p, -.4f, .6f), 1.9f, 1.7f, h * 1.06f, 2.1f, s, r, 2);
    if (look > 3)
        for (const float x : {-2.1f, -1.2f, .4f, 1.3f}) Drum(p, x, -1.8f, 0, h, .22f, paleStone, Plaster);
    if (look > 3)
        Box(p, -2.5f, h - .1f, -2.1f, 1.7f, h + .45f, -.9f, paleStone, Plaster),
            Steps(p, -.4f, -2.1f, 2.3f, 3, paleStone);
    const Vec3 wall = s.kind == Stone ? s.wall : stone;
    if (look > 1) { // the observatory
        const float y = h + 1.4f + look * .5f;
        Drum(p, 3.7f, 2.4f, 0, y, 1.6f, wall, Stone, 18),
            Drum(p, 3.7f, 2.4f, y - .2f, y + .2f, 1.8f, wall * 1.1f, Stone, 18);
        Dome(p, 3.7f, y + .1f, 2.4f, 1.55f, look > 5 ? gold * 1.1f : look > 3 ? Rgb(0x58a894) : roof);
        if (look > 2) Rod(p(3.6f, y + .9f, 1.3f), p(3.2f, y + 2.1f, -.3f), .24f, gold, Metal);
        AddMark("star", p, 3.6f, 2, y + 2.3f);
    }
    if (look > 4) Turret(p, -4, 3, 1.2f, h + 3, 3.6f, wall, roof, s.gold);
    SmallTree(p, 3.9f, -2.3f, 1, r), Bush(p, -4.2f, -2.4f, .7f, r), Bush(p, 2.2f, -3.8f, .5f, r);
    Box(p, -4, 0, -4.3f, -2.6f, .6f, -3.8f, wood, Wood);
    Person(p, -1.6f, -3.6f, Rgb(0x2f4a8a)), Person(p, .6f, -3.9f, Rgb(0x7a3a8a)),
        AddWalk("porter", p, -3.4f, 3.4f, -5.3f);
}
inline void University(const Place &p, int look, Random &r) { Academy(p, look, r, Rgb(0x3c6a46)); }

inline void Hospital(const Place &p, int look, Random &r) {
    const Vec3 green = Rgb(0x3f9a78);
    Style s = StyleOf(look, green);
    if (look > 1) s.wall = Mix(s.wall, Rgb(0xf8f2e4), .6f);
    Yard(p, 5.4f, 4.9f, look > 3 ? Rgb(0xd2c8b0) : Rgb(0x8ca050), look > 3 ? Stone : Plaster);
    const float h = 2.8f + look * .48f;
    Hall(At(p, .3f, 2.2f, pi / 2), 2.2f, 4, h, 2, s, r, look > 2 ? 2 : 1, false);
    Hall(At(p, -1.6f, .7f), 1.8f, 1.8f, h, 2, s, r, look > 2 ? 2 : 1);
    // its sign: a green leafed cross on white
    const Place c = At(p, -1.6f, -1.3f, 0, h + .1f);
    Rod(c(0, .45f, .05f), c(0, .45f, -.1f), .82f, Rgb(0xf8f4ea), Metal, 18);
    Box(c, -.17f, -.1f, -.2f, .17f, 1, -.12f, green * 1.1f, Metal),
        Box(c, -.55f, .28f, -.2f, .55f, .62f, -.12f, green * 1.1f, Metal);
    if (look > 3)
        Drum(p, 2.4f, 2.2f, h, h + 2.6f, 1.1f, s.wall, Stone),
            Dome(p, 2.4f, h + 2.6f, 2.2f, 1.2f, look > 5 ? gold : green);
    if (look > 4) Turret(p, -4.2f, 3.2f, 1.1f, h + 1.8f, 3, s.wall, green, s.gold);
    for (int i = 0; i < 1 + look / 2; ++i) { // beds in the sun
        const Place b = At(p, 1.6f + i * 1.3f, -2.6f);
        Box(b, -.4f, .3f, -.9f, .4f, .55f, .9f, Rgb(0xf4efe2), Metal),
            Box(b, -.42f, .5f, -.9f, .42f, .62f, .3f, green, Metal), Box(b, -.45f, 0, .9f, .45f, 1, 1, wood, Wood);
    }
    for (int i = 0; i < 6; ++i) Bush(p, -4.6f + i * .6f, -4.1f, .36f, r, i % 2 ? Rgb(0x9a7ac8) : Rgb(0x6a9a3a));
    SmallTree(p, 4.5f, -.4f, .9f, r);
    Person(p, .4f, -2.2f, Rgb(0xf2ecdc)), AddWalk("porter", p, -2.6f, 4.4f, -4.5f);
}

inline void Watchtower(const Place &p, int look, Random &r) {
    const Vec3 wall = look < 3 ? stone : look < 5 ? Rgb(0xd2c4a2) : paleStone;
    Yard(p, 3.9f, 3.9f, Rgb(0xb5a684), look > 2 ? Stone : Plaster);
    const float h = 7.2f + look * 1.05f;
    if (look == 1) {
        for (const float a : {-1.f, 1.f})
            for (const float b : {-1.f, 1.f})
                Rod(p(a * 1.9f, 0, .6f + b * 1.9f), p(a * 1.3f, h, .6f + b * 1.3f), .17f, wood);
        for (int i = 0; i < 3; ++i)
            for (const float a : {-1.f, 1.f})
                Rod(p(-1.7f, .6f + i * 2.1f, .6f + a * 1.7f), p(1.6f, 2.6f + i * 2.1f, .6f + a * 1.6f), .09f, darkWood,
                    Wood, 5),
                    Rod(p(a * 1.7f, .6f + i * 2.1f, 2.2f), p(a * 1.6f, 2.6f + i * 2.1f, -1), .09f, darkWood, Wood, 5);
        Box(p, -1.8f, h - 2, -1.2f, 1.8f, h - 1.75f, 2.4f, wood, Wood);
        Fence(At(p, 0, 0, 0, h - 1.8f), -1.8f, -1.2f, 1.8f, -1.2f),
            Fence(At(p, 0, 0, 0, h - 1.8f), 1.8f, -1.2f, 1.8f, 2.4f);
        Cone(p, 0, .6f, h, 2.6f, 2, thatch, Roof);
        Person(At(p, 0, 0, 0, h - 1.75f), .2f, .2f, blueCloth);
    } else {
        const float q = 1.75f + look * .1f;
        Turret(p, 0, .6f, q, h, 0, wall, blueTiles);
        if (look > 4) Drum(p, 0, .6f, 0, h * .35f, q * 1.35f, wall * .95f, Stone, 18);
        // the beacon under its roof
        Drum(p, 0, .6f, h + .8f, h + 1.4f, .8f, iron, Metal), Fire(p, 0, h + 1.3f, .6f, .8f);
        if (look > 2) {
            for (int i = 0; i < 8; ++i)
                Drum(p, q * .95f * std::cos(i * pi / 4), .6f + q * .95f * std::sin(i * pi / 4), h + .8f, h + 3.6f, .13f,
                     look > 4 ? wall : darkWood, Wood, 6);
            Cone(p, 0, .6f, h + 3.5f, q * 1.3f, 2 + look * .3f, blueTiles, Roof),
                Ball(p, {0, h + 5.6f + look * .3f, .6f}, {.2f, .4f, .2f}, 0, look == 6 ? gold : iron, Metal);
        }
        Banner(p, 0, h * .45f, .45f - q * 1.08f, .5f, h * .26f, blueCloth);
    }
    if (look > 1)
        Hall(At(p, 2.5f, 1.5f, pi / 2), 1.3f, 1.2f, 2 + look * .15f, 1.3f, StyleOf(look, blueTiles), r, 1, false);
    Crate(p, -2.6f, -1.8f, .5f), Barrel(p, -1.4f, -2.6f), Person(p, 1.2f, -2.6f, blueCloth);
    if (look > 1) AddMark("fire", p, 0, .6f, h + 2.1f);
    AddMark("alarm", p, 0, .6f, h + 2.1f);
}

inline void Marketplace(const Place &p, int look, Random &r) {
    const Style s = StyleOf(look, Rgb(0xc87a28));
    static const Vec3 cloths[] = {Rgb(0xd03a28), Rgb(0x2f78b8), Rgb(0xe8a020), Rgb(0x4a9a48), Rgb(0x8a4aa0)};
    Yard(p, 5.9f, 5.2f, look > 2 ? Rgb(0xc8b898) : Rgb(0xb59a70), look > 2 ? Stone : Plaster);
    const float h = 3 + look * .38f;
    if (look > 1) { // the hall with its arcade
        const Place m = At(p, .2f, 3, pi / 2);
        Hall(m, 1.9f, 2.4f + look * .35f, h, 2, s, r, look > 3 ? 2 : 1, false);
        if (look > 3) Turret(p, .2f, 3, 1.1f, h + 2.6f, 2.6f + look * .2f, s.wall, s.roof, s.gold);
    }
    Awning(p, -3.9f, .1f, -.1f, cloths[0], r), Awning(p, 3.4f, -.5f, .1f, cloths[1], r);
    Awning(p, -1.9f, -3.2f, 0, cloths[2], r);
    if (look < 2) Awning(p, -.2f, 3, 0, cloths[3], r);
    if (look > 2) Awning(p, 2.4f, -3.6f, .1f, cloths[3], r);
    if (look > 4) Awning(p, 5, 2.6f, .2f, cloths[4], r), Awning(p, -4.8f, 3.4f, 0, cloths[1], r);
    if (look > 2) { // a fountain
        Drum(p, -.2f, -.4f, 0, .6f, 1.1f, paleStone, Plaster, 18),
            Drum(p, -.2f, -.4f, .55f, .62f, .9f, Rgb(0x66b4d8), Metal, 18);
        Drum(p, -.2f, -.4f, 0, 1.6f, .2f, paleStone, Plaster),
            Ball(p, {-.2f, 1.7f, -.4f}, {.35f, .3f, .35f}, 0, look > 4 ? gold : paleStone, Metal);
    }
    Barrel(p, 4.9f, -2.4f), Crate(p, -4.8f, -2.4f, .42f), Sacks(p, .5f, -4.3f, r, 4);
    for (int i = 0; i < 3 + look / 2; ++i) Person(p, -.9f + i * .95f, -1.9f + (i % 2) * .6f, cloths[i % 5] * .8f);
    AddWalk("porter", p, -3.6f, 4.2f, -5.5f);
}

inline void Embassy(const Place &p, int look, Random &r) {
    const Vec3 teal = Rgb(0x2a8a92);
    const Style s = StyleOf(look, teal);
    Yard(p, 5.5f, 5, look > 2 ? Rgb(0xd0c4a8) : Rgb(0x8a9c4c), look > 2 ? Stone : Plaster);
    const float h = 3 + look * .5f;
    Hall(At(p, 0, 1.9f, pi / 2), 2.5f, 3.6f, h, 2, s, r, 2, false);
    Hall(At(p, 0, .3f), 1.7f, 1.6f, h * .96f, 1.7f, s, r, 2);
    for (const float k : {-1.f, 1.f}) {
        if (look > 2) Hall(At(p, k * 3.7f, 1.6f), 1.5f, 2, h * .86f, 2, s, r, 2, false);
        if (look > 3) Turret(p, k * 3.7f, -.5f, .95f, h + .8f, 2.6f, s.wall, teal, s.gold);
    }
    if (look > 4) Drum(p, 0, 2, h, h + 3, 1.4f, s.wall, Stone), Dome(p, 0, h + 3, 2, 1.5f, s.gold ? gold : teal);
    Steps(p, 0, -1.3f, 1.5f, 2, paleStone);
    static const Vec3 nations[] = {Rgb(0xd03828), Rgb(0xf0b030), Rgb(0x3068b8),
                                   Rgb(0x3f9a50), Rgb(0x8a3f9a), Rgb(0xe87a28)};
    for (int i = 0; i < 3 + (look + 1) / 2; ++i)
        Pole(p, -4.7f + i * 1.65f, -4, 3.9f + (i % 2) * .3f, nations[i % 6], .52f);
    Bush(p, -3.2f, -2.5f, .6f, r), Bush(p, 3.2f, -2.5f, .6f, r), Bush(p, 4.4f, -2.3f, .5f, r);
    Person(p, -.9f, -2.9f, teal), Person(p, .5f, -3, Rgb(0xc89a30)), AddWalk("guard", p, -4.2f, 4.2f, -5.2f);
}

inline void HallOfWar(const Place &p, int look, Random &r) {
    const Vec3 plum = Rgb(0x6a3462);
    const Style s = StyleOf(look, plum);
    Yard(p, 5.6f, 5, Rgb(0xa89a84), look > 2 ? Stone : Plaster);
    const float h = 3 + look * .42f, rise = 3.6f + look * .3f;
    Hall(At(p, 0, 1.5f), 3 + look * .1f, 3.4f, h, rise, s, r, look > 3 ? 2 : 1);
    const Place f = At(p, 0, 1.5f - 3.4f, 0, h + rise * .26f);
    // a shield before two swords
    for (const float k : {-1.f, 1.f})
        Rod(f(k * -1.5f, -1.1f, -.3f), f(k * 1.2f, 1.5f, -.3f), .13f, Rgb(0xe4ecf2), Metal, 5),
            Rod(f(k * -1.3f, -.5f, -.32f), f(k * -.7f, -1.1f, -.32f), .1f, gold, Metal, 5);
    Rod(f(0, .1f, -.3f), f(0, .1f, -.5f), .85f, blueCloth, Metal, 18),
        Rod(f(0, .1f, -.5f), f(0, .1f, -.62f), .3f, gold, Metal, 12);
    for (const float k : {-1.f, 1.f}) {
        if (look > 1) Hall(At(p, k * 4, 2.2f, pi / 2), 1.7f, 1.3f, h * .8f, 1.6f, s, r, 1, false);
        if (look > 3) Turret(p, k * 3.7f, -1.2f, 1.05f, h + 1.4f, 2.8f, s.wall, plum, s.gold);
        Drum(p, k * 2.1f, -3.7f, 0, 1.3f, .16f, iron, Metal), Drum(p, k * 2.1f, -3.7f, 1.2f, 1.55f, .5f, iron, Metal),
            Fire(p, k * 2.1f, 1.5f, -3.7f, .5f), AddMark("fire", p, k * 2.1f, -3.7f, 2);
        Pole(p, k * 4.8f, -3.8f, 4.6f, blueCloth, .7f);
    }
    if (look > 4) Turret(p, 0, 4, 1.5f, h + rise + 2, 4, s.wall, plum, s.gold);
    Steps(p, 0, -2, 1.6f, 2, stone);
    Person(p, -.8f, -4, Rgb(0x7c8894)), Person(p, .6f, -3.8f, blueCloth);
}

// --- Other buildings on a tile

inline void BlackMarket(const Place &p, int, Random &r) {
    const Vec3 night = Rgb(0x54306a);
    Yard(p, 4.8f, 4.4f, Rgb(0x8f7a60));
    Drum(p, 0, 1, 0, 2.4f, 3, night, Cloth, 16), Cone(p, 0, 1, 2.3f, 3.5f, 3.6f, Rgb(0x7a4694), Metal, 16);
    for (int i = 0; i < 16; i += 2) {
        const float a = i * pi / 8, b = (i + 1) * pi / 8;
        Tri(p(3.52f * std::cos(a), 2.32f, 1 + 3.52f * std::sin(a)),
            p(3.52f * std::cos(b), 2.32f, 1 + 3.52f * std::sin(b)), p(0, 5.98f, 1), Rgb(0xe0a838), Metal);
    }
    Box(p, -.8f, 0, -2.15f, .8f, 2, -1.9f, {.02f, .012f, .03f}, Metal);
    Flag(p(0, 7, 1), .7f, Rgb(0xe0a838));
    for (const float k : {-1.f, 1.f})
        Pole(p, k * 1.5f, -2.7f, 2.6f, night, .01f),
            Ball(p, {k * 1.5f, 2.5f, -2.7f}, {.28f, .34f, .28f}, 0, dusk * 3, Glow);
    Awning(p, 3.2f, -2.6f, .2f, night * 1.4f, r), Crate(p, -3.2f, -2, .55f), Crate(p, -2.3f, -3, .42f),
        Barrel(p, -3.9f, -.6f);
    Person(p, .2f, -3.3f, Rgb(0x2a2038));
}
inline void VipShop(const Place &p, int, Random &r) {
    Style s = StyleOf(6, Rgb(0x8a2f9a));
    Yard(p, 4.9f, 4.4f, Rgb(0xd8ccb0), Stone);
    Hall(At(p, 0, 1.2f), 2.8f, 2.6f, 4.4f, 2.6f, s, r, 2);
    for (const float k : {-1.f, 1.f})
        Turret(p, k * 3, -.9f, .95f, 4.6f, 2.6f, s.wall, s.roof, true), Bush(p, k * 2, -3, .5f, r);
    const Place f = At(p, 0, -1.55f, 0, 5.1f); // a crown
    Box(f, -.8f, 0, -.2f, .8f, .4f, 0, gold * 1.2f, Metal);
    for (int i = -2; i <= 2; ++i) Cone(f, i * .38f, -.1f, .35f, .2f, i % 2 ? .6f : .95f, gold * 1.2f, Metal, 6);
    Steps(p, 0, -1.6f, 1.3f, 2, Rgb(0xa8281e)), Person(p, .9f, -3.2f, Rgb(0x8a2f9a));
}
inline void Scaffold(const Place &p, int, Random &r) {
    const Vec3 pale = Rgb(0xc89a5c);
    const auto side = [&](const Place &q, float w) {
        for (float x = -w; x <= w + .01f; x += w * .5f)
            for (const float z : {0.f, 1.1f}) Rod(q(x, 0, z), q(x, 7.6f, z), .11f, pale, Wood, 6);
        for (const float y : {2.1f, 4.3f, 6.5f}) {
            Box(q, -w - .2f, y, -.1f, w + .2f, y + .14f, 1.2f, Rgb(0xb08048) * r(.9f, 1.1f), Wood);
            Rod(q(-w, y + .95f, 0), q(w, y + .95f, 0), .06f, pale, Wood, 5);
        }
        for (int i = 0; i < 3; ++i)
            Rod(q((i % 2 ? w : -w) * .98f, .2f + i * 2.2f, -.05f), q(0, 2.1f + i * 2.2f, -.05f), .07f, darkWood, Wood,
                5);
    };
    side(At(p, 0, -4.4f), 4.4f), side(At(p, 4.6f, 0, -pi / 2), 3.9f);
    for (int i = 0; i < 9; ++i)
        Rod(p(-2.9f, .3f + i * .46f, -4.8f + i * .05f), p(-2.2f, .3f + i * .46f, -4.8f + i * .05f), .05f, pale, Wood,
            5); // a ladder
    for (const float k : {-2.9f, -2.2f}) Rod(p(k, 0, -4.9f), p(k, 4.6f, -4.4f), .07f, pale, Wood, 5);
    AddMark("worker", p, .6f, -3.9f, 2.2f), AddMark("worker", p, -1.9f, -3.9f, 4.4f),
        AddMark("worker", p, -3.4f, -6.2f);
    // the crane on top
    Rod(p(3.6f, 6.6f, -3.4f), p(3.6f, 9.2f, -3.4f), .13f, wood),
        Rod(p(4.2f, 8.5f, -3.2f), p(1.2f, 9.8f, -4.6f), .11f, wood);
    Rod(p(1.3f, 9.7f, -4.6f), p(1.3f, 1, -5.4f), .04f, thatch, Wood, 4);
    AddMark("load", p, 1.3f, -5.4f, 1);
    Heap(p, -4.6f, -4.6f, .7f, Rgb(0xd8ccb4), r), Logs(p, 2.2f, -5.9f, 2, 1.3f);
}
inline void Stakes(const Place &p, float w, float d) {
    for (const float a : {-1.f, 1.f})
        for (const float b : {-1.f, 1.f})
            Drum(p, a * w, b * d, 0, 1.1f, .13f, Rgb(0xa87a44), Wood, 6),
                Ball(p, {a * w, 1.15f, b * d}, {.2f, .2f, .2f}, 0, Rgb(0xd84a30), Metal);
    for (const float a : {-1.f, 1.f})
        Rod(p(a * w, .85f, -d), p(a * w, .85f, d), .05f, Rgb(0xf0dfb0), Wood, 4),
            Rod(p(-w, .85f, a * d), p(w, .85f, a * d), .05f, Rgb(0xf0dfb0), Wood, 4);
}
inline void Sign(const Place &p, float x, float z) { // a board with a hammer
    Drum(p, x, z, 0, 1.8f, .12f, darkWood, Wood, 6);
    Box(p, x - 1, 1.3f, z - .2f, x + 1, 2.7f, z - .05f, Rgb(0xc8965a), Wood);
    Rod(p(x - .4f, 1.5f, z - .26f), p(x + .25f, 2.3f, z - .26f), .09f, Rgb(0x6a4424), Wood, 5);
    Rod(p(x - .1f, 2.5f, z - .28f), p(x + .55f, 2.05f, z - .28f), .2f, Rgb(0xe8eef2), Metal, 6);
}
inline void UrbanPlot(const Place &p, int, Random &r) {
    Stakes(p, 4.2f, 4), Sign(p, -1.4f, -1), Heap(p, 2.3f, 1.8f, .7f, Rgb(0xd0c2a4), r),
        Logs(p, 1.4f, -2.2f, 2, 1.1f, .3f);
}
inline void RuralPlot(const Place &p, int, Random &r) {
    Stakes(p, 4.6f, 4), Sign(p, -1.4f, -1), Heap(p, 2.6f, 1.6f, .6f, Rgb(0x8a6a44), r);
    for (int i = 0; i < 6; ++i) Bush(p, r(-4, 4), r(-3, 3.4f), r(.16f, .3f), r, Rgb(0x86a03c));
}

// --- Animated figures

inline void Waving(const Place &p, int look, Vec3 colour) {
    Rod(p(0, 0, 0), p(0, 4.2f, 0), .12f, darkWood, Wood, 6), Ball(p, {0, 4.3f, 0}, {.2f, .2f, .2f}, 0, gold, Metal);
    Vec3 last0, last1;
    for (int i = 0; i <= 14; ++i) {
        const float t = i / 14.f, wave = std::sin(t * 7 - look * pi / 4) * t;
        const Vec3 a = p(t * 3.6f, 4.1f - .25f * t + .12f * wave, -.5f * wave),
                   b = p(t * 3.6f, 2 - .1f * t + .16f * wave, -.5f * wave);
        const Vec3 dark = colour * (1 - .35f * std::cos(t * 7 - look * pi / 4) * t);
        if (i) Quad(last0, a, b, last1, dark, Cloth);
        last0 = a, last1 = b;
    }
}
inline void Limb(const Place &p, Vec3 a, Vec3 b, float r0, float r1, Vec3 colour, Kind kind = Metal) {
    constexpr int parts = 7;
    for (int i = 0; i <= parts; ++i) {
        const float t = i / float(parts), r = Mix(r0, r1, t);
        Ball(p, Mix(a, b, t), {r, r, r}, 0, colour, kind);
    }
}
inline void Horse(const Place &p, Vec3 coat, float step) { // looks along z
    const Vec3 mane = coat * .35f;
    const auto part = [&](Vec3 at, Vec3 radius) { Ball(p, at, radius, 0, coat, Metal); };
    part({0, 1.3f, -.05f}, {.38f, .4f, .74f}), part({0, 1.36f, .55f}, {.35f, .42f, .38f}),
        part({0, 1.38f, -.6f}, {.39f, .42f, .42f});
    Limb(p, {0, 1.5f, .68f}, {0, 2.08f, 1.12f}, .33f, .2f, coat),
        Limb(p, {0, 2.14f, 1.16f}, {0, 1.8f, 1.62f}, .2f, .12f, coat);
    Limb(p, {0, 1.8f, .52f}, {0, 2.32f, 1.f}, .1f, .1f, mane),
        Limb(p, {0, 1.55f, -.95f}, {0, .75f, -1.2f}, .13f, .07f, mane);
    for (int i = 0; i < 4; ++i) {
        const float s = i % 2 ? 1 : -1, f = i < 2 ? .58f : -.62f, swing = .42f * std::sin(step + i * 1.9f);
        Limb(p, {s * .22f, 1.15f, f}, {s * .22f, .14f, f + swing}, .18f, .09f, coat * .88f);
        Ball(p, {s * .09f, 2.36f, 1.1f}, {.05f, .13f, .05f}, 0, coat, Metal, 6); // its ears
    }
}
inline void Wagon(const Place &q, int look, Random &r) { // eight directions
    const Place p{q.at, (look - 1) * pi / 4};
    const Vec3 coat = Rgb(0x7a5030);
    Horse(At(p, 0, 2), coat, 0);
    Box(p, -.8f, .7f, -2.1f, .8f, 1.15f, .5f, wood, Wood);
    for (const float a : {-.85f, .85f})
        for (const float b : {-1.5f, 0.f}) Rod(p(a - .08f, .5f, b), p(a + .08f, .5f, b), .5f, darkWood, Wood, 12);
    for (int i = 0; i < 9; ++i)
        Ball(p, {r(-.5f, .5f), 1.35f, r(-1.8f, -.2f)}, {.36f, .32f, .36f}, 0, Rgb(0xe0c078) * r(.8f, 1.1f), Plaster);
    Person(At(p, 0, 0, 0, .8f), 0, .3f, Rgb(0x3f6aa0));
}

// A person who swings a tool or a sword.
inline void Swinging(const Place &p, int look, Vec3 coat, Vec3 head, float length, Vec3 blade) {
    Person(p, 0, 0, coat), Ball(p, {0, 1.84f, 0}, {.25f, .16f, .25f}, 0, head, Metal);
    static constexpr float swing[] = {.1f, .8f, 1.5f, 1.9f, 2.f, 1.1f};
    const float a = swing[look - 1];
    const Vec3 hand = p(-.35f - .25f * std::sin(a), 1.25f + .35f * std::cos(a), -.3f);
    const Vec3 end = hand + (p(-std::sin(a), std::cos(a), -.2f) - p(0, 0, 0)) * length;
    Rod(p(-.1f, 1.3f, -.15f), hand, .12f, coat * 1.1f, Cloth, 6), Rod(hand, end, .07f, blade, Metal, 6);
    if (length < 1) Ball({end, p.turn}, {0, 0, 0}, {.24f, .17f, .17f}, 0, iron * 1.6f, Metal);
}

inline void Walking(const Place &p, int look, Vec3 coat, bool armed) { // to the left and to the right
    const float k = look == 1 ? -1.f : 1.f;
    Person(p, 0, 0, coat);
    Ball(p, {k * .2f, .25f, 0}, {.16f, .3f, .2f}, 0, coat * .6f, Cloth);
    if (armed)
        Rod(p(k * .4f, 0, -.2f), p(k * .4f, 2.9f, -.2f), .06f, wood, Wood, 5),
            Cone(p, k * .4f, -.2f, 2.9f, .13f, .5f, Rgb(0xe8eef2), Metal, 5),
            Ball(p, {0, 1.84f, 0}, {.26f, .18f, .26f}, 0, iron * 2, Metal);
    else
        Ball(p, {-k * .3f, 1.45f, .1f}, {.45f, .5f, .42f}, 0, Rgb(0xd8b878), Plaster);
}

struct BuildingKind {
    const char *name;
    std::function<void(const Place &, int, Random &)> build;
    int looks;
    float turn = .5f;
    bool shadow = true;
};
inline const std::vector<BuildingKind> buildingKinds{
    {"castle", [](const Place &p, int look, Random &r) { Castle(p, look, r, nullptr); }, 6, .34f},
    {"castle_winter", WinterCastle, 1, .34f},
    {"castle_spring", SpringCastle, 1, .34f},
    {"castle_golden", GoldenCastle, 1, .34f},
    {"castle_halloween", HauntedCastle, 1, .34f},
    {"castle_royal", RoyalCastle, 1, .34f},
    {"castle_dragon", DragonCastle, 1, .34f},
    {"walls", Walls, 6, 0},
    {"prison_camp", PrisonCamp, 6},
    {"storehouse", Storehouse, 6},
    {"house", HouseBuilding, 6},
    {"farm", Farm, 6},
    {"lumber_camp", LumberCamp, 6},
    {"iron_mine", IronMine, 6},
    {"quarry", Quarry, 6},
    {"barracks", Barracks, 6},
    {"university", University, 6},
    {"hospital", Hospital, 6},
    {"watchtower", Watchtower, 6},
    {"marketplace", Marketplace, 6},
    {"gold_mine", GoldMine, 6},
    {"embassy", Embassy, 6},
    {"hall_of_war", HallOfWar, 6},
    {"black_market", BlackMarket, 1},
    {"vip_shop", VipShop, 1},
    {"scaffold", Scaffold, 1},
    {"plot_urban", UrbanPlot, 1},
    {"plot_rural", RuralPlot, 1},
    {"cart", Wagon, 8, 0},
    {"worker", [](const Place &p, int look, Random &) { Swinging(p, look, Rgb(0x3f86c4), Rgb(0xe8d8a0), .85f, wood); },
     6},
    {"soldier", [](const Place &p, int look, Random &) { Swinging(p, look, blueCloth, iron * 2, 1.3f, Rgb(0xe8eef2)); },
     6},
    {"porter", [](const Place &p, int look, Random &) { Walking(p, look, Rgb(0x3f6aa0), false); }, 2},
    {"guard", [](const Place &p, int look, Random &) { Walking(p, look, blueCloth, true); }, 2},
    {"load", [](const Place &p, int, Random &) { Crate(p, 0, 0, .5f); }, 1, .5f, false},
    {"flag", [](const Place &p, int look, Random &) { Waving(p, look, blueCloth); }, 8, .25f, false}};
