// The player's city, seen from above at an angle: the land with the town's walls, roads and river, and a picture of
// each building with its shadow. city.py builds and runs this and finishes the pictures.
#include "afternoon.h"
#include "square.h"
#include <cstdio>
#include <cstdlib>

namespace {

// The picture's size in logical pixels; unit is their number per metre.
constexpr float unit = 6.5f, wide = 1200, high = 1400, topEdge = 107;

constexpr Point keep{0, 34};
constexpr Point gate{0, -49};
constexpr float south = 83, north = 40, side = 78; // distances of the wall from the castle

constexpr Way::Area around{1, -104, -190, 208, 400};
const Way river(around, {{-125, -52},
                         {-100, -64},
                         {-74, -74},
                         {-44, -85},
                         {-12, -90},
                         {20, -87},
                         {48, -93},
                         {72, -110},
                         {98, -122},
                         {125, -126}});
const Way brook(around, {{104, 128}, {92, 104}, {90, 78}, {95, 50}, {92, 20}, {96, -8}, {102, -40}, {130, -60}});
const std::vector<Way> roads{
    Way(around, {{0, 6},
                 {0, -20},
                 {0, -46},
                 {1, -60},
                 {6, -74},
                 {7, -88},
                 {5, -102},
                 {0, -118},
                 {4, -140},
                 {-4, -160},
                 {-2, -190}}),
    Way(around,
        {{1, -56}, {24, -52}, {44, -42}, {62, -28}, {72, -12}, {84, 6}, {82, 32}, {76, 60}, {58, 78}, {20, 92}}),
    Way(around, {{1, -56}, {-24, -52}, {-44, -42}, {-62, -28}, {-74, -10}, {-84, 8}, {-84, 34}, {-76, 62}, {-60, 74}}),
    Way(around, {{2, -118}, {-24, -118}, {-50, -110}, {-72, -102}, {-104, -96}}),
    Way(around, {{2, -124}, {26, -124}, {48, -128}, {72, -140}, {104, -146}})};

// The positions of the 53 tiles. Their order must not change, since the servers store buildings by tile number.
std::vector<Point> Plots() {
    std::vector<Point> all{keep, gate, {-58, 92}};
    const auto ring = [&](float radius, float squeeze, std::initializer_list<float> angles) {
        for (const float angle : angles)
            for (const float side : {-1.f, 1.f}) {
                const float a = angle * pi / 180;
                all.push_back({side * radius * squeeze * std::sin(a), keep.z - radius * std::cos(a)});
            }
    };
    ring(28, 1, {25, 62, 100}), ring(46, 1, {15, 39, 63, 87}), ring(63, .98f, {11, 28, 45, 62, 79});
    for (const Point p : std::initializer_list<Point>{
             {-19, -66}, {20, -66},   {-38, -62}, {40, -60},   {-57, -49}, {60, -46},   {60, -70},
             {-78, -38}, {80, -34},   {80, -58},  {-17, -106}, {24, -107}, {-37, -103}, {44, -112},
             {-58, -95}, {-17, -133}, {19, -149}, {-38, -129}, {43, -146}, {-60, -122}, {-80, -112},
             {66, -128}, {80, -91},   {38, 104},  {64, 97},    {-34, 104}})
        all.push_back(p);
    return all;
}
const std::vector<Point> plots = Plots();
constexpr Point shops[] = {{21, -126}, {-22, 64}}; // the black market and the shop for guests of honour
constexpr Point square{1, -3.4f};                  // where the streets cross before the castle

// The distance of a point outside the town wall.
float Outside(float x, float z) {
    const float dx = x / side, dz = (z - keep.z) / (z < keep.z ? south : north);
    const float r = std::sqrt(dx * dx + dz * dz);
    return (r - 1) * (std::abs(dz) > std::abs(dx) ? (z < keep.z ? south : north) : side);
}

float Rough(float x, float z) {
    const float d = std::hypot(x - keep.x, z - keep.z);
    float h = 1.2f + 2.4f * (Fbm(x / 34 + 5, z / 34, 4) - .45f);
    h += 8.5f * (1 - Smooth(.5f, 12, Outside(x, z) + 3 * (Fbm(x / 6, z / 6, 3) - .45f))) + 6 * (1 - Smooth(14, 62, d));
    h += Smooth(104, 175, z + .12f * std::abs(x)) * 75 * std::pow(Ridged(x / 62 + 1.7f, z / 62 + .4f, 6), 1.1f);
    return h;
}
float Level(size_t i) { return i == 1 ? 8.6f : Rough(plots[i].x, plots[i].z); }

// The distance of a point outside the square yard of a plot.
float YardAt(size_t i, float x, float z) {
    const Point q = i < plots.size() ? plots[i] : shops[i - plots.size()];
    const float turn = i ? .5f : .34f, s = std::sin(turn), c = std::cos(turn), dx = x - q.x, dz = z - q.z;
    const float w = i ? 7 : 15.2f, d = i ? 6.2f : 13, round = i ? 1.6f : 3;
    const float u = std::max(std::abs(dx * c - dz * s) - w + round, 0.f),
                v = std::max(std::abs(dx * s + dz * c) - d + round, 0.f);
    return std::hypot(u, v) - round;
}
float Height(float x, float z) {
    float h = Rough(x, z);
    const auto flatten = [&](Point p, float level, float r) {
        const float d = std::hypot(x - p.x, z - p.z);
        if (d < r + 4) h = Mix(level, h, Smooth(r, r + 3.5f, d));
    };
    static const std::vector<float> levels = [] {
        std::vector<float> all;
        for (size_t i = 0; i < plots.size(); ++i) all.push_back(Level(i));
        return all;
    }();
    for (size_t i = 0; i < plots.size(); ++i) flatten(plots[i], levels[i], i == 0 ? 16.5f : i == 1 ? 6 : 7.6f);
    for (const Point &s : shops) flatten(s, Rough(s.x, s.z), 6.5f);
    float bank = river(x, z) + 1.6f * (Fbm(x / 7, z / 7, 3) - .5f);
    if (bank < 10.5f) // yards stay dry
        for (size_t i = 0; i < plots.size(); ++i) bank = std::max(bank, 10.5f - 3 * std::max(YardAt(i, x, z), 0.f));
    h = Mix(-2.4f, h, Smooth(5.5f, 10.5f, bank));
    return Mix(-2.2f, h, Smooth(2.2f, 5.5f, brook(x, z) + 1.2f * (Fbm(x / 5, z / 5, 3) - .5f)));
}
Vec3 Ground(float x, float z) { return {x, Height(x, z), z}; }
float RoadAt(float x, float z) {
    float d = 1e9f;
    for (const Way &road : roads) d = std::min(d, road(x, z));
    return d;
}
float StreetAt(float x, float z) { // the streets between the rings of plots
    const float d = std::hypot(x - keep.x, z - keep.z), south = std::atan2(std::abs(x), keep.z - z) * 180 / pi;
    const float arcs = south < 104 ? std::min({std::abs(d - 37.2f), std::abs(d - 55.2f), std::abs(d - 19.4f)}) : 99;
    return std::min(arcs, Outside(x, z) < 0 && z < keep.z - 15 ? std::abs(x) - .6f : 99);
}
float PlotAt(float x, float z) {
    float d = 1e9f;
    for (size_t i = 0; i < plots.size(); ++i)
        d = std::min(d, std::hypot(x - plots[i].x, z - plots[i].z) - (i == 0 ? 10.f : 0.f));
    for (const Point &s : shops) d = std::min(d, std::hypot(x - s.x, z - s.z));
    return d;
}

constexpr float step = .55f;
constexpr int columns = int(204 / step), rows = int(380 / step);
std::vector<Vec3> grid(size_t(rows) * columns);
float Bed(float x, float z) { // the height of the river's bed, interpolated from the grid
    const float u = (x + 102) / step, v = (z + 186) / step;
    const int j = int(Clamp(u, 0, columns - 2)), i = int(Clamp(v, 0, rows - 2));
    const Vec3 *p = &grid[size_t(i) * columns + j];
    return Mix(Mix(p[0].y, p[1].y, u - j), Mix(p[columns].y, p[columns + 1].y, u - j), v - i);
}

void BuildLand() {
    EachRow(rows, [&](int i) {
        for (int j = 0; j < columns; ++j) grid[size_t(i) * columns + j] = Ground(-102 + j * step, -186 + i * step);
    });
    for (int i = 0; i + 1 < rows; ++i)
        for (int j = 0; j + 1 < columns; ++j) {
            const Vec3 *p = &grid[size_t(i) * columns + j];
            Quad(p[0], p[1], p[columns + 1], p[columns], {}, Land);
        }
}

void BuildWall(Vec3 tiles) {
    const Vec3 pale = Rgb(0xd2c3a0);
    constexpr int corners = 22;
    std::vector<Point> ring;
    for (int i = 0; i < corners; ++i) {
        const float a = (i + .5f) * 2 * pi / corners, q = std::cos(a) > 0 ? south : north;
        ring.push_back({-side * std::sin(a), keep.z - q * std::cos(a)});
    }
    ring[0] = {-9.5f, gate.z}, ring[corners - 1] = {9.5f, gate.z};
    for (int i = 0; i < corners; ++i) {
        const Point a = ring[i], b = ring[(i + 1) % corners];
        if (i + 1 < corners) Wall(Ground(a.x, a.z), Ground(b.x, b.z), 5.6f, pale);
        if (i && i + 1 < corners) Turret({Ground(a.x, a.z), 0}, 0, 0, 2.3f, 8.2f, i % 2 ? 4.8f : 0, pale, tiles);
    }
}

void BuildBridge(float x, float z, float turn, float length, float width, float rise) {
    const Vec3 stone = Rgb(0xcabb98);
    const Place p{{x, 0, z}, turn};
    constexpr int parts = 60;
    for (int i = 0; i < parts; ++i) {
        const float z0 = length * (i / float(parts) - .5f), z1 = length * ((i + 1) / float(parts) - .5f),
                    t = (z0 + z1) / length;
        const float y = 1.1f + rise * (1 - t * t), u = std::fmod(std::abs(t) * 1.5f + .5f, 1.f) * 2 - 1;
        const float arch = std::abs(u) < .84f ? std::sqrt(1 - u * u / .7056f) * (y - .9f) - .4f : -3;
        Box(p, -width, arch, z0, width, y, z1, stone, Stone);
        for (const float s : {-1.f, 1.f})
            Box(p, s * width - .3f, y - .3f, z0, s * width + .3f, y + .95f, z1, stone * 1.08f, Stone);
    }
    for (const float t : {-1.f, -.33f, .33f, 1.f})
        for (const float s : {-1.f, 1.f})
            Box(p, s * (width + .2f) - .6f, -3, t * length / 2 - .6f, s * (width + .2f) + .6f,
                2.6f + rise * (1 - t * t), t * length / 2 + .6f, stone * 1.1f, Stone);
}

void BuildLife(Random &r) {
    // Small houses and gardens fill the town behind the plots.
    const auto free = [&](float x, float z, float plot) {
        return PlotAt(x, z) > plot && StreetAt(x, z) > 2.8f && RoadAt(x, z) > 3.2f && river(x, z) > 11
               && brook(x, z) > 6;
    };
    std::vector<Point> taken;
    for (int i = 0; i < 9000; ++i) {
        const float x = r(-74, 74), z = r(-40, 72);
        if (Outside(x, z) > -6 || StreetAt(x, z) < 4.6f || !free(x, z, 11.3f)) continue;
        if (std::any_of(taken.begin(), taken.end(), [&](Point t) { return std::hypot(t.x - x, t.z - z) < 5.4f; }))
            continue;
        taken.push_back({x, z});
        House(Ground(x, z), .5f + (r() < .5f ? pi / 2 : 0), r, r(.55f, .68f));
    }
    const Vec3 greens[] = {Rgb(0x5f8a2e), Rgb(0x74992f), Rgb(0x4f7c2c), Rgb(0x8a9c34)};
    const Vec3 autumn[] = {Rgb(0xd08a2c), Rgb(0xc0602a), Rgb(0xd8a83a)};
    for (int i = 0; i < 2600; ++i) { // trees along streets and in gardens
        const float x = r(-76, 76), z = r(-44, 74);
        if (Outside(x, z) > -3.5f || !free(x, z, 8.6f)) continue;
        if (std::any_of(taken.begin(), taken.end(), [&](Point t) { return std::hypot(t.x - x, t.z - z) < 3.4f; }))
            continue;
        taken.push_back({x, z});
        Tree(Ground(x, z), r(.75f, 1.15f), r() < .82f ? greens[int(r() * 3.99f)] : autumn[int(r() * 2.99f)], r, 520,
             .2f);
    }
    for (int i = 0; i < 60000; ++i) { // the woods
        const float x = r(-101, 101), z = r(-180, 176);
        const bool edge = std::abs(x) > 86 || z > 112 || z < -152;
        if (Outside(x, z) < 4.5f || !free(x, z, edge ? 9.4f : 10.4f)) continue;
        const float cover = Fbm(x / 19 + 9, z / 19, 3);
        if (cover < (edge ? .36f : .5f)) continue;
        const bool pine = Noise(x / 16, z / 16 + 50) < .5f;
        const float space = pine ? 2.5f : 3.3f;
        if (std::any_of(taken.begin(), taken.end(),
                        [&](Point t) { return std::abs(t.x - x) < space && std::hypot(t.x - x, t.z - z) < space; }))
            continue;
        const Vec3 at = Ground(x, z);
        if (at.y < .2f || at.y > 34) continue;
        taken.push_back({x, z});
        if (pine)
            Conifer(at, r(1.5f, 2.3f), Mix(Rgb(0x3f6a32), Rgb(0x2f5634), r()), r);
        else
            Tree(at, r(1.3f, 2),
                 Noise(x / 12 + 70, z / 12) < .62f ? greens[int(r() * 3.99f)] : autumn[int(r() * 2.99f)], r, 620, .27f);
    }
    for (int i = 0; i < 26000; ++i) { // grass, flowers and stones
        const float x = r(-100, 100), z = r(-178, 120);
        if (PlotAt(x, z) < 8 || RoadAt(x, z) < 2.6f || StreetAt(x, z) < 2.2f || river(x, z) < 8 || brook(x, z) < 4)
            continue;
        const Vec3 at = Ground(x, z);
        if (i % 90 == 0) {
            Rocks({at, 0}, 0, 0, Vec3{r(.5f, 1.2f), r(.4f, 1), r(.5f, 1)}, r, Rgb(0xa89c8a));
            continue;
        }
        const Vec3 colour = i % 9 == 0 && Noise(x / 8, z / 8) > .55f ? (i % 2 ? Rgb(0xf4e8c0) : Rgb(0xe88a5a))
                                                                     : Mix(Rgb(0x6a8a30), Rgb(0xa0a444), r());
        for (int k = 0; k < 5; ++k) {
            const float a = r() * 6;
            const Vec3 side{std::cos(a) * .09f, 0, std::sin(a) * .09f}, foot = at + Vec3{r(-.3f, .3f), 0, r(-.3f, .3f)};
            Tri(foot - side, foot + side, foot + Vec3{r(-.2f, .2f), r(.35f, .7f), r(-.2f, .2f)}, colour, Leaf);
        }
    }
    // People and carts on the roads, boats and a jetty on the river.
    const Vec3 coats[] = {Rgb(0xa8302a), Rgb(0x2f5a9a), Rgb(0xc89030), Rgb(0x4a8a4a), Rgb(0xe8dcc0)};
    for (const Way &road : roads)
        for (size_t i = 4; i + 4 < road.path.size(); i += 7) {
            const Point a = road.path[i];
            if (r() < .45f || PlotAt(a.x, a.z) < 8 || river(a.x, a.z) < 12) continue;
            const Place p{Ground(a.x, a.z), r() * 6};
            for (int k = 0; k < 1 + int(r() * 2.5f); ++k)
                Person(p, r(-1.2f, 1.2f), r(-1.2f, 1.2f), coats[int(r() * 4.99f)]);
        }
    for (const Point at : {Point{-52, -82}, {-30, -88.5f}, {38, -90}, {66, -105}}) {
        const Place b{{at.x, -.9f, at.z}, r(1, 2)};
        Ball(b, {0, 0, 0}, {.95f, .7f, 2.5f}, 0, Rgb(0x8a5a34), Wood),
            Ball(b, {0, .5f, 0}, {.65f, .35f, 2}, 0, Rgb(0x4a3020), Wood);
        Rod(b(0, 0, .3f), b(0, 4.4f, .3f), .08f, darkWood);
        Tri(b(.1f, 4.3f, .3f), b(.1f, .9f, .4f), b(.5f, 1, -2.1f), Rgb(0xf4ead4), Cloth);
        Person(b, 0, 1.2f, Rgb(0xa8302a));
    }
    for (const Point at : {Point{-42, -78}, {30, -81}}) {
        const Place j{{at.x, -.3f, at.z}, .2f};
        Box(j, -1, 0, -6, 1, .2f, 4, Rgb(0xa87c4c), Wood);
        for (float z = -6; z < 4; z += 2)
            for (const float s : {-1.f, 1.f}) Drum(j, s, z, -2, .7f, .16f, darkWood, Wood, 6);
        Barrel(j, .4f, 2, .2f), Crate(j, -.4f, .4f, .35f, .2f);
    }
}

bool alone; // renders a single building on open ground instead of the land
bool shadows;
constexpr float water = -.75f;

bool isNorth; // the northern city has snow between its roads
const Vec3 snow = Rgb(0xeef3fa);
float SnowAt(Vec3 p, float up) {
    return Smooth(.42f, .54f, Fbm(p.x / 6 + 3, p.z / 6, 4) + .1f * Fbm(p.x * 1.3f, p.z * 1.3f, 3))
           * Smooth(.3f, .75f, up);
}

Vec3 LandColour(Vec3 p, Vec3 &n) {
    const float grain = Fbm(p.x * 1.7f, p.z * 1.7f, 3), speckle = Fbm(p.x * 4.1f + 9, p.z * 4.1f, 3);
    const float patch = Fbm(p.x / 17, p.z / 17, 4);
    Vec3 c = Mix(Rgb(0x4a7430), Rgb(0x76923a), Smooth(.3f, .62f, patch));
    c = Mix(c, Rgb(0xa89a4c), Smooth(.52f, .8f, Fbm(p.x / 8 + 40, p.z / 8, 4)) * .5f);
    const float wild = Outside(p.x, p.z);
    if (wild > 14 && p.z < 112) { // a patchwork of fields
        const float u = (p.x * .88f + p.z * .48f) / 21, v = (p.z * .88f - p.x * .48f) / 15;
        const int i = int(std::floor(u)), j = int(std::floor(v + .5f * (i & 1)));
        const float w = v + .5f * (i & 1), h = Hash(i, j, 5);
        const float edge = std::min({(u - i) * 21, (1 - u + i) * 21, (w - j) * 15, (1 - w + j) * 15});
        if (h < .62f) {
            const float along = h < .3f ? (u - i) * 21 : (w - j) * 15;
            const Vec3 crop = h < .16f   ? Rgb(0xcfa544)
                              : h < .3f  ? Rgb(0x6f9a3c)
                              : h < .42f ? Rgb(0x8c6a42)
                              : h < .52f ? Rgb(0x93a848)
                                         : Rgb(0xb9a04c);
            c = Mix(c, crop * (.84f + .2f * std::sin(along * 6.2f)),
                    Smooth(.5f, 1.1f, edge) * Smooth(14, 17, wild) * .9f);
        }
    }
    c = c * (.78f + .44f * speckle);
    const float out = wild;
    const float wobble = (grain - .45f) * 1.8f;
    const Vec3 earth = Mix(Rgb(0xb89562), Rgb(0xcdb07c), grain);
    const auto stones = [&](float size) { // cobbles
        float best = 9, second = 9, shade = 0;
        const float u = p.x / size, v = p.z / size;
        for (int j = -1; j <= 1; ++j)
            for (int i = -1; i <= 1; ++i) {
                const int a = int(std::floor(u)) + i, b = int(std::floor(v)) + j;
                const float d = std::hypot(u - a - .2f - .6f * Hash(a, b), v - b - .2f - .6f * Hash(a, b, 7));
                if (d < best)
                    second = best, best = d, shade = Hash(a, b, 3);
                else
                    second = std::min(second, d);
            }
        return Mix(Rgb(0x82755f), Mix(Rgb(0x9b8f79), Rgb(0xaea28a), shade), Smooth(.04f, .16f, second - best));
    };
    if (out < 0) {
        const float street = StreetAt(p.x, p.z) + wobble * .35f;
        if (street < 2.6f) c = Mix(stones(.62f) * Vec3{.9f, .84f, .76f}, c, Smooth(1.9f, 2.4f, street));
    }
    const float road = RoadAt(p.x, p.z);
    if (road < 5 && !(out < 0 && p.z > -47)) {
        const float ruts = .9f + .12f * std::abs(std::sin(road * 2.3f));
        c = Mix(earth * ruts, c, Smooth(1.7f, 2.9f, road + wobble));
    }
    for (size_t i = 0; i <= plots.size() + 1; ++i) {
        const Point q = i < plots.size() ? plots[i] : shops[i - plots.size()];
        if (i == 1 || std::abs(p.x - q.x) + std::abs(p.z - q.z) > (i ? 16 : 36)) continue;
        const float d = YardAt(i, p.x, p.z);
        if (d > 3) continue;
        const bool town = i == 0 || (i > 2 && i < 27) || i == plots.size() + 1;
        if (town) {
            c = Mix(stones(1.05f), c, Smooth(-.1f, .1f, d));
            if (std::abs(d + .1f) < .4f) c = Rgb(0xbfb296) * (.8f + .25f * grain) * (std::abs(d + .1f) > .3f ? .7f : 1);
        } else
            c = Mix(earth * .95f, c, Smooth(-.7f, .9f, d + wobble * 1.1f));
    }
    const float bank = std::min(river(p.x, p.z) - 5.5f, brook(p.x, p.z) - 2);
    if (bank < 5) c = Mix(Mix(Rgb(0xc2ab7a), Rgb(0xe0cc9a), speckle), c, Smooth(-.1f, .9f, p.y + wobble * .4f));
    const Vec3 rocky = Mix(Rgb(0x8a7c6c), Rgb(0xb8a894), grain) * (.8f + .4f * speckle);
    c = Mix(c, rocky, Smooth(.78f, .6f, n.y + (grain - .5f) * .4f) * Smooth(1, 3, out) * Smooth(1.8f, 3.4f, road));
    if (isNorth) {
        c = Mix(c, Rgb(0x7c8c78), .35f);
        const float ways = Smooth(1.9f, 3.4f, std::min(road, out < 0 ? StreetAt(p.x, p.z) : 9.f) + wobble)
                           * Smooth(7, 8.6f, PlotAt(p.x, p.z) + wobble);
        // Darker than walls and roofs, which should catch the eye first.
        c = Mix(c, Rgb(0xb9c6d6) * (.94f + .08f * speckle), SnowAt(p, n.y) * ways * Smooth(-.2f, 1.2f, p.y));
    }
    if (p.z > 110) c = Mix(c, Rgb(0xf0f3fa), Smooth(30, 42, p.y + 8 * (speckle - .5f)) * Smooth(.35f, .6f, n.y));
    const float e = .3f;
    n = Unit(n
             + Vec3{speckle - Fbm((p.x + e) * 4.1f + 9, p.z * 4.1f, 3), 0,
                    speckle - Fbm(p.x * 4.1f + 9, (p.z + e) * 4.1f, 3)}
                   * .7f);
    return c;
}

Seen Light(Vec3 from, Vec3 dir, Random &r, int depth) {
    const Hit hit = Trace(from, dir, 1e30f, false);
    const float level = alone ? 0 : water;
    const float floor = dir.y < 0 && from.y > level ? (level - from.y) / dir.y : 1e30f;
    Vec3 n{0, 1, 0}, colour, p;
    Kind kind = Land;
    bool open = false;
    if (floor < hit.t) {
        p = from + dir * floor;
        if (!alone) { // the river
            const float a = Fbm(p.x * .9f, p.z * 1.7f, 3), e = .08f;
            n = Unit({(a - Fbm((p.x + e) * .9f, p.z * 1.7f, 3)) * 1.5f, 1,
                      (a - Fbm(p.x * .9f, (p.z + e) * 1.7f, 3)) * 1.5f});
            const float deep =
                Smooth(0, 5.4f,
                       std::max(7.6f - river(p.x, p.z), 4.4f - brook(p.x, p.z)) + 2 * (Fbm(p.x / 9, p.z / 5, 3) - .5f));
            colour = Mix(Rgb(0x86b8a2), Rgb(0x1f5f7c), deep) * (.82f + .36f * a);
            colour = Mix(colour, Rgb(0xf0f6ee), .3f * Smooth(.67f, .76f, Fbm(p.x / 3.4f + 7, p.z * 1.1f, 4)));
            const float foam = Smooth(.12f, 0, std::abs(Bed(p.x, p.z) - water + .1f * a));
            colour = Mix(colour, Rgb(0xeaf6f4), foam * .75f);
            Vec3 mirror = dir - n * (2 * Dot(dir, n));
            mirror.y = std::max(mirror.y, .05f);
            if (depth == 0 && r() < .22f) return {Light(p + Vec3{0, .02f, 0}, Unit(mirror), r, 1).light};
        } else {
            colour = Rgb(0xa39a62), open = depth == 0;
        }
    } else if (!hit.triangle)
        return {Sky(dir)};
    else {
        const Triangle &t = *hit.triangle;
        p = from + dir * hit.t, kind = t.kind;
        if (kind == Glow) return {t.colour};
        n = Unit(Cross(t.b - t.a, t.c - t.a));
        if (Dot(n, dir) > 0) n = n * -1;
        if (kind == Land && depth == 0) { // smooth, where the mesh has edges
            const float e = .7f;
            n = Unit({Bed(p.x - e, p.z) - Bed(p.x + e, p.z), 2 * e, Bed(p.x, p.z - e) - Bed(p.x, p.z + e)});
        }
        colour = kind != Land ? Texture(t, p, n)
                 : depth == 0 ? LandColour(p, n)
                              : Rgb(Outside(p.x, p.z) < 0 ? 0xb0a17e
                                    : isNorth             ? 0xa8b4ac
                                                          : 0x6c8638);
        // The rest of a snowy roof is blue in the North: red patches would distract from the buildings.
        if (isNorth && kind == Roof)
            colour = Mix(blueTiles, Rgb(0xbccadb),
                         .88f * Smooth(.27f, .36f, Fbm(p.x / 2 + 3, p.z / 2, 4)) * Smooth(.3f, .6f, n.y));
        else if (isNorth && kind != Land && n.y > .3f)
            colour = Mix(colour, snow, .85f * SnowAt(p * 2.3f, n.y));
    }
    const auto lightFrom = [&r, depth](Vec3 start, Vec3 way) { return Light(start, way, r, depth + 1).light; };
    if (open) {
        const Soil yard = SoilAt(p.x, p.z);
        const float shade = shadows ? Shadow(p, r) * (1 - yard.cover) : 0;
        if (yard.cover <= 0) return {{}, 0, shade};
        return {Reflect(p, n, yard.colour, kind, r, depth, lightFrom) * yard.cover, yard.cover, shade};
    }
    return {Reflect(p, n, colour, kind, r, depth, lightFrom)};
}

void WritePlaces(std::ostream &out) {
    const auto at = [](Point p, float level) {
        return ' ' + std::to_string(int(wide / 2 + p.x * unit + .5f)) + ' '
               + std::to_string(int((topEdge - Dot({p.x, level, p.z}, up)) * unit + .5f));
    };
    for (size_t i = 0; i < plots.size(); ++i) out << "place " << i << at(plots[i], Level(i)) << '\n';
    for (const int i : {0, 1})
        out << "place " << (i ? "vip_shop" : "black_market") << at(shops[i], Rough(shops[i].x, shops[i].z)) << '\n';
    out << "place square" << at(square, Height(square.x, square.z)) << '\n';
    for (const Way &road : roads) {
        out << "road";
        for (size_t i = 0; i < road.path.size(); i += 8) {
            const Point p = road.path[i];
            const bool isOnSquare = std::abs(p.x) < 8 && p.z > square.z - 6; // carts turn before it
            if (isOnSquare) continue;
            if (p.z > 34) break;             // the town's wall hides the rest of it
            const float t = (p.z + 88) / 12; // the bridge
            out << at(p, river(p.x, p.z) < 13 ? std::max(1.1f, 1.1f + 2 * (1 - t * t)) : Height(p.x, p.z));
        }
        out << '\n';
    }
    Random r{5};
    for (int i = 0; i < 48;) {
        const Point p{r(-90, 90), r(-126, -64)};
        if (river(p.x, p.z) < 6 && std::abs(p.x - 7) > 6) out << "glint" << at(p, water) << '\n', ++i;
    }
}

// The area that a building's picture covers around the middle of its plot, and its enlargement.
struct Frame {
    float left, top, right, bottom, size;
};
Frame FrameOf(const BuildingKind &sort) {
    const std::string name = sort.name;
    if (name.starts_with("castle")) return {23, 50, 40, 17, 1.2f};
    if (name == "walls") return {14, 21, 24, 8, 1};
    if (name == "cart" || name.starts_with("flag")) return {5, 5, 6, 4, 1};
    if (name == "worker" || name == "soldier" || name == "load" || name == "porter" || name == "guard")
        return {3.4f, 5, 5, 2, 1.5f};
    return {11, 22, 21, 9, 1.16f};
}

} // namespace

int main(int count, char **words) {
    if (count < 4) return std::puts("city FOLDER SCALE SAMPLES [NAME…]"), 2;
    const std::string folder = std::string(words[1]) + "/";
    const float scale = unit * std::strtof(words[2], nullptr);
    const int samples = std::atoi(words[3]);
    const auto wanted = [&](const std::string &name) {
        return count == 4
               || std::any_of(words + 4, words + count, [&](const char *word) { return name.starts_with(word); });
    };

    std::ofstream places(folder + "places");
    WritePlaces(places);
    std::ofstream frames(folder + "frames"); // where the middle of the plot lies in each picture
    std::vector<BuildingKind> kinds = buildingKinds;
    kinds.insert(kinds.end(), squareKinds.begin(), squareKinds.end());
    for (const BuildingKind &sort : kinds)
        for (int look = 1; look <= sort.looks; ++look) {
            const std::string name = sort.looks > 1 ? sort.name + ("_" + std::to_string(look)) : sort.name;
            if (!wanted(name)) continue;
            scene.clear(), marks.clear(), yards.clear(), alone = true, shadows = sort.shadow;
            Random r{uint32_t(std::strlen(sort.name)) * 977};
            sort.build({{}, sort.turn}, look, r);
            BuildTree();
            const Frame &f = FrameOf(sort);
            if (samples)
                Draw(folder + name, -f.left / f.size, f.top / f.size, f.right / f.size, -f.bottom / f.size,
                     scale * f.size, samples, Light);
            for (const auto &[what, at] : marks)
                places << "mark " << name << ' ' << what << ' ' << int(at.x * unit * f.size) << ' '
                       << int(-Dot(at, up) * unit * f.size) << '\n';
            frames << name << ' ' << f.left * scale << ' ' << f.top * scale << '\n';
        }
    for (const std::string land : {"land_north", "land_south"}) {
        if (!samples || !wanted(land)) continue;
        scene.clear(), alone = false, isNorth = land == "land_north";
        Random r{77};
        BuildLand(), BuildWall(isNorth ? blueTiles : Rgb(0xaa3527)), BuildBridge(7, -88, .05f, 24, 2.7f, 2),
            BuildLife(r);
        BuildTree();
        Draw(folder + land, -wide / 2 / unit, topEdge, wide / 2 / unit, topEdge - high / unit, scale, (samples + 1) / 2,
             Light);
    }
    return 0;
}
