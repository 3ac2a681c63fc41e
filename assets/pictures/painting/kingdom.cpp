// The kingdom that the player sees while the game starts, in the evening: a walled town on its hill, a river with a
// bridge, riders on their way home. paint.py builds and runs this and applies a brush effect.
#include "studio.h"
#include <cstdio>
#include <cstdlib>

namespace {

constexpr Way::Area around{2, -320, -20, 320, 660};
const Way river(around, {{150, 84},
                 {96, 92},
                 {56, 108},
                 {26, 132},
                 {2, 154},
                 {-24, 180},
                 {-50, 220},
                 {-62, 290},
                 {-34, 380},
                 {-52, 470},
                 {-120, 560},
                 {-110, 690},
                 {-20, 800},
                 {-40, 950},
                 {-170, 1120},
                 {-190, 1400},
                 {-80, 1750},
                 {-120, 2300}});
const Way road(around, {{-10, -4},
                {-9, 16},
                {-3, 36},
                {0, 56},
                {-10, 82},
                {-27, 108},
                {-40, 132},
                {-38, 148},
                {-26, 158},
                {-10, 170},
                {6, 182},
                {20, 194},
                {27, 206},
                {21, 217},
                {13, 226}});
constexpr Point town{12, 272};
constexpr float townHeight = 22;

float TownHeight(float x, float z) {
    const float dx = x - town.x, dz = (z - town.z) * .95f;
    const float r = std::sqrt(dx * dx + dz * dz);
    const float hill = townHeight * (1 - Smooth(30, 84, r + 10 * (Fbm(x / 22, z / 22, 4) - .5f)));
    return hill + 24 * (1 - Smooth(6, 47, std::hypot(dx - 4, dz - 12))); // the castle stands highest
}

float Height(float x, float z) {
    float h = 4 + 7 * (Fbm(x / 90 + 5, z / 90, 5) - .4f);
    h += Smooth(300, 1400, z) * 26 * Fbm(x / 260, z / 260 + 3, 4);
    // The rise in the foreground, where the viewer stands.
    h = Mix(h, 25 + 4 * (Fbm(x / 16, z / 16, 4) - .5f) + .05f * std::abs(x),
            1 - Smooth(46, 128, z - .12f * std::abs(x)));
    h += TownHeight(x, z);
    const float far = Smooth(900, 2600, z + .25f * std::abs(x));
    if (far > 0) {
        const float valley = 1 - .72f * std::exp(-std::pow((x + 240 - .02f * z) / 420, 2.f));
        h += far * valley * 1050 * std::pow(Ridged(x / 1500 + 1.7f, z / 1500 + .4f, 9), 1.25f);
    }
    const float width = 8 + Smooth(300, 1200, z) * 14;
    const float bank = river(x, z);
    h = Mix(-2.5f, h, Smooth(width * .75f, width * (h > 12 ? 3.2f : 2.2f), bank));
    return h;
}

Vec3 Ground(float x, float z) { return {x, Height(x, z), z}; }

void BuildLand() {
    // Rows get deeper with the distance, so that all of them look equally fine.
    constexpr int rows = 1100, columns = 760;
    std::vector<Vec3> grid(size_t(rows) * columns);
    EachRow(rows, [&](int i) {
        const float z = -14 + 16 * (std::exp(i / float(rows) * 6.35f) - 1);
        for (int j = 0; j < columns; ++j) {
            const float s = j / (columns - 1.f) * 2 - 1; // finest in the middle
            const float x = (s * .55f + s * s * s * .75f) * (z + 60);
            grid[size_t(i) * columns + j] = {x, Height(x, z), z};
        }
    });
    for (int i = 0; i + 1 < rows; ++i)
        for (int j = 0; j + 1 < columns; ++j) {
            const Vec3 *p = &grid[size_t(i) * columns + j];
            if (p[0].y < -2.4f && p[1].y < -2.4f && p[columns].y < -2.4f) continue; // the river's bed is never seen
            Quad(p[0], p[1], p[columns + 1], p[columns], {}, Land);
        }
}

void BuildTown(Random &r) {
    const Vec3 stone = Rgb(0xc9b997), pale = Rgb(0xd9cbab), slate = Rgb(0x4d6b8a), red = Rgb(0xa8452a);
    // The outer wall runs around the hill, with a tower at each corner and the gate towards the road.
    std::vector<Point> ring;
    constexpr int corners = 13;
    for (int i = 0; i < corners; ++i) {
        const float a = -pi / 2 + (i - .5f) * 2 * pi / corners;
        const float q = 45 + 2.5f * std::sin(i * 2.3f);
        ring.push_back({town.x + q * std::cos(a) * 1.04f, town.z + q * std::sin(a)});
    }
    for (int i = 0; i < corners; ++i) {
        const Point a = ring[i], b = ring[(i + 1) % corners];
        if (i != 0) Wall(Ground(a.x, a.z), Ground(b.x, b.z), 7, stone);
        if (i > 1)
            Tower(Ground(a.x, a.z), 2.9f, 11.5f + 2 * std::sin(i * 1.7f), stone, i % 2 ? 7 : 0,
                  i % 4 == 1 ? slate : red, r, i % 3 == 0);
    }
    // The gate.
    const Point g{(ring[0].x + ring[1].x) / 2, (ring[0].z + ring[1].z) / 2};
    Wall(Ground(ring[0].x, ring[0].z), Ground(g.x - 4, g.z), 7, stone);
    Wall(Ground(g.x + 4, g.z), Ground(ring[1].x, ring[1].z), 7, stone);
    const Vec3 gate = Ground(g.x, g.z);
    for (const float s : {-1.f, 1.f}) Tower({gate.x + s * 5.6f, gate.y, gate.z}, 3.1f, 14, pale, 8, slate, r);
    const Place p{gate, 0};
    Box(p, -3.4f, 5.4f, -2, 3.4f, 11, 2, pale, Stone);
    Merlons(p, -3.4f, 3.4f, 11, -2, -1.4f, pale);
    Box(p, -3, -2, -.4f, 3, 5.6f, .4f, Rgb(0x2a1b10), Wood);
    Quad(p(-1.1f, 5.6f, -2.1f), p(1.1f, 5.6f, -2.1f), p(1.1f, 10, -2.1f), p(-1.1f, 10, -2.1f), Rgb(0x7c1a17), Cloth);

    // Houses climb from the wall to the castle, in rings around it.
    const Point keep{town.x + 4, town.z + 10};
    for (int ringAt = 0; ringAt < 6; ++ringAt) {
        const float q = 17.5f + ringAt * 6.3f;
        const int count = int(2 * pi * q / 7.2f);
        for (int i = 0; i < count; ++i) {
            const float a = (i + r(-.2f, .2f)) * 2 * pi / count + ringAt;
            const float x = keep.x + q * std::cos(a) + r(-.8f, .8f), z = keep.z + q * std::sin(a) * .95f + r(-.8f, .8f);
            if (std::hypot((x - town.x) / 1.04f, z - town.z) > 39) continue;
            if (std::abs(x - g.x) < 3.4f && z < keep.z - 14) continue; // the street up from the gate
            House(Ground(x, z), -a + pi / 2 + r(-.25f, .25f), r, r(.85f, 1.15f));
        }
    }
    // The church.
    {
        const float x = town.x - 22, z = town.z - 8;
        const Place c{Ground(x, z), .5f};
        Box(c, -3.4f, -4, -7, 3.4f, 9, 7, pale, Stone);
        Gable(c, 3.4f, 7, 9, 5.5f, slate, pale);
        for (int i = -2; i <= 2; ++i)
            for (const float s : {-1.f, 1.f}) Window(c, s * 3.5f, 3.4f, i * 2.6f, .45f, 3.2f, true, true);
        Tower(c(0, 0, -8), 2.2f, 15, pale, 12, slate, r, false);
    }

    // The castle: a high keep among towers.
    const Vec3 top = Ground(keep.x, keep.z);
    const Place k{top, -.25f};
    for (const auto &[x, z, q, h, roof] : std::initializer_list<std::array<float, 5>>{
             {-12, -9, 3, 15, 8}, {12, -9, 3, 16, 8}, {-12, 9, 3, 17, 8}, {12, 9, 3, 17, 8}, {0, -11, 2.4f, 13, 7}})
        Tower(k(x, 0, z), q, h, pale, roof, slate, r, x > 0);
    for (const float s : {-1.f, 1.f}) {
        Box(k, -12, -8, s * 9 - 1, 12, 9.5f, s * 9 + 1, stone, Stone);
        Merlons(k, -12, 12, 9.5f, s * 9 - 1, s * 9 - .4f, stone);
        Box(k, s * 12 - 1, -8, -9, s * 12 + 1, 9.5f, 9, stone, Stone);
    }
    Box(k, -7, -6, -4, 7, 20, 6, pale, Stone);
    Merlons(k, -7, 7, 20, -4.4f, -3.6f, pale);
    Gable(k, 6, 4.6f, 20.2f, 6.5f, slate, pale, .2f);
    for (int i = -2; i <= 2; ++i)
        for (const float y : {6.f, 11.f, 15.5f}) Window(k, i * 2.6f, y, -4.1f, .42f, 2, false, (i + int(y)) % 3 != 0);
    Quad(k(-1.6f, 5, -4.2f), k(1.6f, 5, -4.2f), k(1.6f, 14, -4.2f), k(-1.6f, 14, -4.2f), Rgb(0x7c1a17), Cloth);
    Tower(k(-7, 0, -4), 2.3f, 25, pale, 9, slate, r);
    Tower(k(7, 0, -4), 2.3f, 24, pale, 9, slate, r, false);
    Tower(k(5, 0, 5), 3.3f, 34, pale, 13, slate, r);
    Tower(k(-5.5f, 0, 5), 2.6f, 29, pale, 10, slate, r);
}

void BuildBridge() {
    const Vec3 stone = Rgb(0xc0b08e);
    const Point a{-37, 150}, b{8, 184};
    const float turn = std::atan2(b.x - a.x, b.z - a.z), length = std::hypot(b.x - a.x, b.z - a.z);
    const Place p{{a.x, 0, a.z}, turn};
    const int parts = 120;
    for (int i = 0; i < parts; ++i) {
        const float z0 = length * i / parts, z1 = length * (i + 1) / parts, t = (z0 + z1) / 2 / length;
        const float y = 5.6f + 2.6f * std::sin(t * pi);
        const float u = std::fmod(t * 5, 1.f) * 2 - 1; // five arches between piers
        const float arch = std::abs(u) < .84f ? std::sqrt(1 - u * u / .7056f) * (y - 2.2f) : -3;
        Box(p, -2.4f, arch, z0, 2.4f, y, z1, stone, Stone);
        for (const float s : {-1.f, 1.f})
            Box(p, s * 2.5f - .3f, y - .3f, z0, s * 2.5f + .3f, y + 1.1f, z1, stone * 1.05f, Stone);
    }
    for (int i = 0; i <= 5; ++i)
        for (const float s : {-1.f, 1.f}) {
            const float t = i / 5.f, y = 5.6f + 2.6f * std::sin(t * pi);
            Box(p, s * 3 - .9f, -3, t * length - .9f, s * 3 + .9f, y + 1.5f, t * length + .9f, stone * 1.08f, Stone);
        }
}

void Rider(float x, float z, float turn, Vec3 coat, Vec3 cloth, float step, bool banner) {
    const Place p{{x, Height(x, z) + .05f, z}, turn};
    const auto part = [&](Vec3 at, Vec3 radius, float lean, Vec3 colour) { Ball(p, at, radius, lean, colour, Metal); };
    part({0, 1.3f, 0}, {.34f, .38f, .82f}, 0, coat); // the horse
    part({0, 1.38f, -.55f}, {.36f, .4f, .42f}, 0, coat);
    part({0, 1.75f, .85f}, {.17f, .58f, .24f}, .55f, coat);
    part({0, 2.18f, 1.22f}, {.13f, .17f, .36f}, .5f, coat);
    part({0, 1.9f, .7f}, {.06f, .5f, .2f}, .55f, coat * .35f);
    part({0, 1, -1}, {.1f, .5f, .13f}, -.25f, coat * .35f);
    for (int i = 0; i < 4; ++i) {
        const float s = i % 2 ? 1 : -1, f = i < 2 ? .55f : -.6f, swing = .35f * std::sin(step + i * 1.9f);
        part({s * .2f, .82f, f + swing * .3f}, {.12f, .42f, .15f}, -swing, coat);
        part({s * .2f, .3f, f + swing * .7f}, {.07f, .36f, .08f}, -swing * .6f, coat * .8f);
    }
    part({0, 1.42f, -.1f}, {.38f, .32f, .52f}, 0, cloth); // the saddle cloth and the rider
    part({0, 2.05f, -.05f}, {.25f, .42f, .2f}, 0, Rgb(0x8e959c));
    for (const float s : {-1.f, 1.f}) {
        part({s * .36f, 1.5f, .12f}, {.11f, .4f, .14f}, .35f, Rgb(0x6f757c));
        part({s * .31f, 2.1f, .1f}, {.09f, .32f, .1f}, .5f, Rgb(0x8e959c));
    }
    part({0, 2.62f, -.02f}, {.15f, .19f, .17f}, 0, Rgb(0xb8bec4));
    part({0, 2.86f, -.12f}, {.05f, .13f, .2f}, -.4f, cloth * 1.2f);
    Vec3 last[5];
    for (int i = 0; i <= 6; ++i) { // the cape
        const float t = i / 6.f;
        Vec3 row[5];
        for (int j = 0; j < 5; ++j) {
            const float u = j / 2.f - 1;
            row[j] = p(u * (.24f + .26f * t), 2.42f - t * 1.15f, -.22f - t * .75f - .1f * std::cos(u * 5 + step) * t);
        }
        for (int j = 0; i && j < 4; ++j) Quad(last[j], last[j + 1], row[j + 1], row[j], cloth, Cloth);
        std::copy(row, row + 5, last);
    }
    if (banner) {
        Box(p, .38f, 1.2f, .2f, .44f, 5.2f, .26f, Rgb(0x4a3420), Wood);
        Flag(p(.41f, 5.1f, .23f), .62f, cloth, .9f);
    }
}

void BuildRiders() {
    const Vec3 red = Rgb(0x7e1815);
    struct {
        float at;
        float side;
        Vec3 coat;
        bool banner;
    } all[] = {{.165f, -1.2f, Rgb(0x5a3a22), false}, {.175f, 1.2f, Rgb(0xd9d2c4), true},
               {.202f, -.9f, Rgb(0x3a2a20), true},   {.212f, 1.1f, Rgb(0x7a5230), false},
               {.24f, -.9f, Rgb(0x6a4426), false},   {.25f, 1, Rgb(0x3d2c22), true}};
    for (int i = 0; const auto &[at, side, coat, banner] : all) {
        const size_t k = size_t(at * road.path.size());
        const Point a = road.path[k], b = road.path[k + 2];
        const float turn = std::atan2(b.x - a.x, b.z - a.z);
        Rider(a.x + side * std::cos(turn), a.z - side * std::sin(turn), turn, coat, red, i++ * 1.3f, banner);
    }
}

void BuildFront(Random &r) {
    // Grass, stones and bushes on the rise in the foreground.
    for (int i = 0; i < 90000; ++i) {
        const float z = 8 + 62 * r(), x = r(-.5f, .5f) * (z + 16);
        if (road(x, z) < 2.1f + r()) continue;
        if (Fbm(x / 5 + 30, z / 5, 3) < .27f) continue;
        const Vec3 at = Ground(x, z);
        const Vec3 colour = Mix(Rgb(0x56702c), Rgb(0x9a8c42), r() * r()) * r(.7f, 1.1f);
        const float h = r(.25f, .7f), a = r() * 6;
        const Vec3 side{std::cos(a) * .05f, 0, std::sin(a) * .05f};
        Tri(at - side, at + side, at + Vec3{r(-.25f, .25f), h, r(-.2f, .2f)}, colour, Leaf);
    }
    for (int i = 0; i < 90; ++i) {
        const float z = 14 + 60 * r(), x = r(-.5f, .5f) * (z + 10);
        if (road(x, z) < 3) continue;
        const Vec3 at = Ground(x, z);
        if (r() < .45f)
            Ball({at, r() * 6}, {0, .1f, 0}, Vec3{r(.4f, 1.2f), r(.3f, .7f), r(.4f, 1)}, r(), Rgb(0x8f877a), Stone);
        else
            Tree(at - Vec3{0, .9f, 0}, r(.5f, .9f), r() < .7f ? Rgb(0x5f7a2c) : Rgb(0xb0742c), r, 700, .13f);
    }
    // Great trees frame the view.
    Tree(Ground(-11.6f, 27), 4.6f, Rgb(0x5f7830), r, 42000, .12f);
    Tree(Ground(13.2f, 31), 4.2f, Rgb(0x8f7a30), r, 42000, .12f);
    Tree(Ground(18.5f, 52), 4.2f, Rgb(0x7f8230), r, 40000, .16f);
    Tree(Ground(-20, 56), 4.4f, Rgb(0xa87c2c), r, 40000, .16f);
}

void BuildBirds(Random &r) {
    for (int i = 0; i < 11; ++i) {
        const Vec3 at{r(-42, 4), r(112, 138), r(240, 300)};
        const float s = r(1, 1.6f), lift = r(.2f, .9f) * s;
        for (const float w : {-1.f, 1.f})
            Tri(at + Vec3{0, 0, -.3f}, at + Vec3{0, 0, .3f}, at + Vec3{w * 1.7f * s, lift, .2f}, Rgb(0x2a2530), Metal);
    }
}

void BuildWoods(Random &r) {
    const Vec3 pine = Rgb(0x3f5a2c), dark = Rgb(0x2f4a2a), green = Rgb(0x6d8a30), gold = Rgb(0xc08a2c),
            rust = Rgb(0xa8582a);
    for (int i = 0; i < 42000; ++i) {
        const float z = 70 + 1500 * std::pow(r(), 1.7f), x = r(-.62f, .62f) * (z + 40);
        if (Fbm(x / 46 + 9, z / 46, 3) < (z < 240 ? .47f : .5f)) continue;
        if (river(x, z) < 17 + z * .012f || road(x, z) < 6) continue;
        if (std::hypot(x - town.x, z - town.z) < 53) continue;
        if (z < 200 && std::abs(x + 14) < 38 - .1f * z + 6) continue; // the bridge and the gate stay in sight
        const Vec3 at = Ground(x, z);
        if (at.y < 1 || at.y > 260) continue;
        const float size = r(1.3f, 2.3f) * (z > 500 ? 1.5f : 1);
        if (Noise(x / 30, z / 30 + 50) < .55f)
            Conifer(at, size, Mix(pine, dark, r()), r);
        else
            Tree(at, size * 1.5f,
                 r() < .6f   ? green
                 : r() < .6f ? gold
                             : rust,
                 r, z < 260 ? 420 : 110, z < 260 ? .34f : .8f);
    }
}

void BuildVillages(Random &r) {
    for (const Point &v : {Point{-76, 420}, {48, 470}, {-20, 610}, {120, 640}})
        for (int i = 0; i < 14; ++i) {
            const float x = v.x + r(-18, 18), z = v.z + r(-22, 22);
            if (river(x, z) > 20) House(Ground(x, z), r(0, 3), r, 1.4f);
        }
}

void Build() {
    Random r{77};
    BuildLand();
    BuildTown(r);
    BuildBridge();
    BuildVillages(r);
    BuildRiders();
    BuildBirds(r);
    BuildFront(r);
    BuildWoods(r);
}

const Vec3 toSun = Unit({-.84f, .31f, -.24f});
const Vec3 sunLight = Vec3{1, .53f, .22f} * 6.4f;
const Vec3 glowAt = Unit({-.42f, .05f, 1});

Vec3 Sky(Vec3 d, bool clouds) {
    const float up = std::max(d.y, 0.f);
    Vec3 c = Mix(Rgb(0xffbe74), Rgb(0xe8967a), Smooth(.02f, .1f, up));
    c = Mix(c, Rgb(0x9a82a6), Smooth(.07f, .17f, up));
    c = Mix(c, Rgb(0x4a6a9e), Smooth(.13f, .25f, up));
    c = Mix(c, Rgb(0x1f3d6e), Smooth(.2f, .42f, up));
    const float glow = std::max(Dot(d, glowAt), 0.f);
    c = c + Vec3{1, .45f, .12f} * (.75f * std::pow(glow, 12.f)) + Vec3{1, .72f, .36f} * (1.8f * std::pow(glow, 80.f));
    if (!clouds || d.y <= .01f) return c;
    // Heaped clouds that stand behind the mountains, and thin ones above.
    const float side = std::atan2(d.x, d.z);
    const auto cover = [&](float u, float v) {
        const float w = Fbm(u * 9 + 11, v * 11 + 2, 3) - .45f;
        const float heap = Fbm(u * 8.5f + w * 1.1f + 3.1f, v * 15 + w * 1.3f + 1.3f, 8);
        const float top = .17f + .10f * std::sin(u * 9.5f + .9f) + .05f * std::sin(u * 23 + 2); // how high they tower
        return heap + .42f * Smooth(top + .05f, top - .1f, v) - .19f;
    };
    const float t = cover(side, up), body = Smooth(.44f, .53f, t);
    if (body > 0) {
        const float lit = Clamp(.5f + 3.6f * (t - cover(side - .016f, up + .007f)) + .25f * (.56f - t));
        Vec3 cloud = Mix(Rgb(0x8a6e88), Rgb(0xdf9284), Smooth(.1f, .5f, lit));
        cloud = Mix(cloud, Rgb(0xffd59c) * 1.25f, Smooth(.45f, 1, lit));
        cloud = Mix(cloud, Vec3{1.6f, .85f, .4f}, .5f * std::pow(glow, 5.f) * lit);
        c = Mix(c, cloud, body * .95f * Smooth(.0f, .05f, up));
    }
    const float k = 1 / (up + .16f), x = d.x * k, z = d.z * k;
    const float wisp = Smooth(.5f, .78f, Fbm(x * 1.1f + 3 + .8f * Fbm(x * 3, z * 2, 3), z * 4.2f, 6));
    return Mix(c, Rgb(0xffb593), wisp * .5f * Smooth(.2f, .34f, up));
}

Vec3 Fog(Vec3 colour, Vec3 from, Vec3 dir, float distance) {
    // Clear air over a mist that lies in the valley.
    const float y0 = from.y, y1 = from.y + dir.y * distance, height = 30;
    const float a = std::exp(-std::max(y0, 0.f) / height), b = std::exp(-std::max(y1, 0.f) / height);
    const float mean = std::abs(y1 - y0) < .5f ? a : std::abs(a - b) * height / std::abs(y1 - y0);
    const float depth = distance / 5200 + std::max(0.f, distance - 190) * mean / 1500;
    const float glow = std::pow(std::max(Dot(dir, glowAt), 0.f), 8.f);
    const Vec3 air = Mix(Rgb(0xa3aecb), Rgb(0xffc488) * 1.1f, .25f + .75f * glow);
    return Mix(air, colour, std::exp(-depth));
}

Vec3 LandColour(Vec3 p, Vec3 &n, float distance) {
    const float grain = Fbm((p.x + p.y * .37f) * 1.7f, (p.z - p.y * .61f) * 1.7f, 3);
    const float detail = Smooth(1800, 100, distance);
    const float e = .4f + distance * .002f, f = 1 / (1.2f + distance * .004f);
    const float n0 = Fbm(p.x * f, p.z * f, 4), nx = Fbm((p.x + e) * f, p.z * f, 4), nz = Fbm(p.x * f, (p.z + e) * f, 4);
    const float way = p.z < 240 ? road(p.x, p.z) + (grain - .45f) * 2.4f : 99;
    n = Unit(n + Vec3{n0 - nx, 0, n0 - nz} * ((1.1f * detail + .5f) * Smooth(.8f, 3, way)));
    const float patch = Fbm(p.x / 23, p.z / 23, 4);
    Vec3 c = Mix(Rgb(0x47642a), Rgb(0x74803a), Smooth(.3f, .65f, patch));
    c = Mix(c, Rgb(0xa5873f), Smooth(.5f, .8f, Fbm(p.x / 9 + 40, p.z / 9, 4)) * .6f);
    if (p.z > 300 && p.y < 60) { // fields
        const float u = (p.x * .94f + p.z * .34f) / 46, v = (p.z * .94f - p.x * .34f) / 62;
        const int i = int(std::floor(u)), j = int(std::floor(v + .5f * (i & 1)));
        const float h = Hash(i, j, 5), edge = std::min({u - std::floor(u), 1 - u + std::floor(u)});
        const Vec3 field = h < .3f    ? Rgb(0xd9b04c)
                        : h < .5f  ? Rgb(0x8fa23e)
                        : h < .68f ? Rgb(0x6a8836)
                        : h < .8f  ? Rgb(0x8a6238)
                                   : c;
        const float rows = .9f + .1f * std::sin((h < .5f ? p.x : p.z) * 1.1f);
        c = Mix(c, field * rows, Smooth(.02f, .06f, edge) * Smooth(300, 380, p.z) * Smooth(60, 30, p.y));
        if (edge < .035f) c = c * .55f;
    }
    const float bank = river(p.x, p.z);
    c = Mix(Rgb(0xb09a6a), c, Smooth(.5f, 2.6f, p.y + grain));
    if (bank > 5) c = Mix(Rgb(0xb3946a) * (.9f + .16f * Fbm(p.x * 3, p.z * 1.1f, 4)), c, Smooth(1.5f, 2.7f, way));
    const float steep = Smooth(.86f, .7f, n.y + (grain - .5f) * .2f);
    const Vec3 rock = Mix(Rgb(0x82766a), Rgb(0xa8998a), grain);
    if (p.z > 850) {
        const float h = p.y + 130 * (Fbm(p.x / 130, p.z / 130, 4) - .5f);
        c = Mix(c, Rgb(0x40592f), Smooth(25, 90, h));
        c = Mix(c, rock, std::max(Smooth(170, 330, h), steep * Smooth(60, 160, h)));
        c = Mix(c, Rgb(0xf2f4fa), Smooth(300, 430, h + 90 * (n.y - .7f)) * Smooth(.34f, .62f, n.y));
    } else
        c = Mix(c, rock, steep);
    return c * (.82f + .36f * grain);
}

Vec3 Light(Vec3 from, Vec3 dir, Random &r, int depth) {
    const Hit hit = Trace(from, dir, 1e30f, false);
    if (dir.y < 0 && from.y > 0 && -from.y / dir.y < hit.t) { // the river lies at height 0
        const float t = -from.y / dir.y;
        const Vec3 p = from + dir * t;
        const float f = 1.4f, e = .05f, strength = .05f;
        const float a = Fbm(p.x * .35f * f, p.z * .8f * f, 3);
        const Vec3 n = Unit({(a - Fbm((p.x + e) * .35f * f, p.z * .8f * f, 3)) / e * strength, 1,
                          (a - Fbm(p.x * .35f * f, (p.z + e) * .8f * f, 3)) / e * strength});
        Vec3 mirrored = dir - n * (2 * Dot(dir, n));
        mirrored.y = std::max(mirrored.y, .02f);
        const float shine = .06f + .94f * std::pow(1 - Clamp(-Dot(dir, n)), 4.f);
        const Vec3 deep = Rgb(0x2c5560) * .55f;
        const Vec3 sky = depth > 1 ? Sky(mirrored, false) : Light(p + Vec3{0, .02f, 0}, Unit(mirrored), r, depth + 1);
        return Fog(Mix(deep, sky, shine), from, dir, t);
    }
    if (!hit.triangle) return Sky(dir, depth == 0);
    const Triangle &t = *hit.triangle;
    const Vec3 p = from + dir * hit.t;
    if (t.kind == Glow) return Fog(t.colour, from, dir, hit.t);
    Vec3 n = Unit(Cross(t.b - t.a, t.c - t.a));
    if (Dot(n, dir) > 0) n = n * -1;
    const Vec3 flat = n;
    const Vec3 colour = t.kind == Land ? LandColour(p, n, hit.t) : Texture(t, p, n);
    const Vec3 start = p + flat * (.01f + hit.t * 2e-5f);

    const Vec3 towards = Unit(toSun + Vec3{r(-1, 1), r(-1, 1), r(-1, 1)} * .022f);
    Vec3 light;
    float sun = Dot(n, towards);
    const bool thin = t.kind == Leaf || t.kind == Cloth; // light shines through
    if (thin) sun = sun > 0 ? sun * .8f + .1f : -sun * .45f;
    if (sun > 0 && !Trace(thin ? p + towards * .05f : start, towards, 1e30f, true).triangle) light = sunLight * sun;

    const float u = r() * 2 * pi, v = r();
    const Vec3 side = Unit(std::abs(n.x) > .7f ? Cross(n, {0, 1, 0}) : Cross(n, {1, 0, 0}));
    Vec3 around = Unit(side * (std::cos(u) * std::sqrt(v)) + Cross(n, side) * (std::sin(u) * std::sqrt(v))
                    + n * std::sqrt(1 - v));
    if (depth < 1)
        light = light + Light(start, around, r, depth + 1);
    else if (!Trace(start, around, 60, true).triangle)
        light = light + Sky(around, false);
    else
        light = light + Vec3{.10f, .09f, .09f};
    return Fog(colour * light, from, dir, hit.t);
}

} // namespace

int main(int count, char **words) {
    if (count < 4) return std::puts("kingdom FILE.pfm HEIGHT SAMPLES"), 2;
    const int height = std::atoi(words[2]), width = height * 9 / 16, samples = std::atoi(words[3]);
    Build();
    tree.reserve(scene.size());
    tree.resize(1);
    SplitNode(0, 0, uint32_t(scene.size()));

    const Vec3 eye{0, 47, -6};
    const float pitch = -.115f, yaw = .012f, lens = std::tan(25 * pi / 180);
    const Vec3 ahead{std::sin(yaw) * std::cos(pitch), std::sin(pitch), std::cos(yaw) * std::cos(pitch)};
    const Vec3 right = Unit(Cross({0, 1, 0}, ahead)), up = Cross(ahead, right);
    std::vector<Vec3> image(size_t(width) * height);
    EachRow(height, [&](int y) {
        for (int x = 0; x < width; ++x) {
            Random r{uint32_t(y * width + x) * 9781u + 17u};
            Vec3 sum;
            for (int s = 0; s < samples; ++s) {
                const float u = ((x + r()) / height - .5f * width / height) * 2 * lens;
                const float v = (.5f - (y + r()) / height) * 2 * lens;
                const Vec3 c = Light(eye, Unit(ahead + right * u + up * v), r, 0);
                sum = sum + Vec3{std::min(c.x, 6.f), std::min(c.y, 6.f), std::min(c.z, 6.f)};
            }
            image[size_t(y) * width + x] = sum * (1.f / samples);
        }
    });

    FILE *file = std::fopen(words[1], "wb");
    if (!file) return std::perror(words[1]), 1;
    std::fprintf(file, "PF\n%d %d\n-1.0\n", width, height); // linear light, from the bottom row up
    for (int y = height - 1; y >= 0; --y) std::fwrite(&image[size_t(y) * width], sizeof(Vec3), width, file);
    return std::fclose(file);
}
