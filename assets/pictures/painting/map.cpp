// The objects on the tiles of the kingdom map, and the land below them, in the same light as the city. map.py builds
// and runs this and finishes the pictures.
#include "afternoon.h"
#include "feasts.h"
#include "landmarks.h"
#include "monuments.h"
#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

constexpr float unit = 384 / 44.f; // map units per metre: a tile is 44 m wide

// --- The ground around objects. Its edges are soft, so that it blends with the tiles beside it.

struct Ground {
    Vec3 colour;
    float cover = 0;
    bool water = false;
};
Ground (*ground)(float x, float z); // of the current picture
float size;                         // the enlargement of its objects
int which;                          // the variant, where there are several

float Soft(float x, float z, float wide, float deep, float soft = .3f) {
    x *= size, z *= size;
    const float rough = .34f * (Fbm(x / 5 + 9, z / 5, 4) - .47f);
    return Smooth(1, 1 - soft, std::hypot(x / wide, z / deep) + rough);
}
Vec3 Meadow(float x, float z, float dry = 0) {
    x *= size, z *= size;
    const Vec3 c = Mix(Rgb(0x587f31), Rgb(0x86a03e), Smooth(.3f, .62f, Fbm(x / 9, z / 9, 4)));
    return Mix(c, Rgb(0xb8a355), Clamp(dry + Smooth(.5f, .8f, Fbm(x / 6 + 40, z / 6, 3)) * .4f))
           * (.8f + .4f * Fbm(x * 1.3f + 9, z * 1.3f, 3));
}
Vec3 Earth(float x, float z) {
    x *= size, z *= size;
    return Mix(Rgb(0xa98a58), Rgb(0xcdb07c), Fbm(x * .8f, z * .8f, 4)) * (.85f + .3f * Fbm(x * 2.3f, z * 2.3f, 2));
}

void Nobody(const Place &, int, Random &) { Tri({0, -9, 0}, {1, -9, 0}, {0, -9, 1}, {}, Land); } // out of sight
Ground Nothing(float, float) { return {}; }
Ground TownGround(float x, float z) {
    const Vec3 c = Mix(Meadow(x, z), Earth(x, z), Smooth(.25f, .8f, Soft(x, z, 20, 15.5f, .5f)));
    return {c, Soft(x, z, 22, 17, .3f)};
}
// The distance from the road to a wonder. It follows the rows of tiles: look 1 to the upper right, 2 to the upper left.
float FromRoad(float x, float z) {
    return std::abs(x * std::cos(roadTurn) - (which == 1 ? 1 : -1) * z * std::sin(roadTurn));
}
Ground RoadGround(float x, float z) {
    const float along = std::abs(x * std::sin(roadTurn) + (which == 1 ? 1 : -1) * z * std::cos(roadTurn));
    const float off = FromRoad(x, z) + 1.8f * (Fbm(x * .6f, z * .6f, 3) - .45f);
    const float ruts = .88f + .14f * Smooth(.2f, .9f, std::abs(off - 1.2f));
    return {Earth(x, z) * (.84f * ruts), Smooth(3.4f, 2.3f, off) * Smooth(18, 13.5f, along)};
}
// Paved ways lead from the gates to a ring around the wall, and inside to the steps; lawns lie between them.
Ground WonderGround(float x, float z) {
    const float far = std::hypot(x, z / .8f), grain = Fbm(x * 2.2f, z * 2.2f, 3), rough = .5f * (grain - .45f);
    const auto off = [&](float s) { return std::abs(x * std::cos(roadTurn) - s * z * std::sin(roadTurn)); };
    const float way = std::min({std::min(off(1), off(-1)) - 1.2f, std::abs(far - 18.8f) - 1.1f,
                                std::abs(far - 10.6f) - .7f, z < 0 && far < 12 ? std::abs(x) - 1.6f : 9})
                      + rough;
    const Vec3 stones = Mix(Rgb(0xcbb48a), Rgb(0xe2d2ac), grain) * (.82f + .3f * Fbm(x * 6, z * 6, 2));
    const Vec3 lawn = Mix(Rgb(0x6a9a38), Rgb(0x8ab048), Fbm(x * .9f, z * .9f, 3)) * (.8f + .4f * grain);
    const float road = Smooth(1.4f, .8f, std::min(off(1), off(-1)) + rough) * Smooth(25, 20, far);
    return {Mix(stones, far < 16 ? lawn : Meadow(x, z), Smooth(-.12f, .22f, way)),
            std::max(road, Soft(x, z, 66, 49, .3f))};
}
Ground YardGround(float x, float z) {
    return {Mix(Meadow(x, z), Earth(x, z), Smooth(.3f, .9f, Soft(x, z, 17, 13.5f, .5f))), Soft(x, z, 19, 15, .35f)};
}
Ground WoodGround(float x, float z) { return {Rgb(0x4a6a2c) * (.7f + .5f * Fbm(x, z, 3)), Soft(x, z, 23, 18, .4f)}; }
Ground DarkGround(float x, float z) {
    return {Mix(Rgb(0x3f4a36), Rgb(0x5d5a48), Fbm(x / 2, z / 2, 4)) * (.7f + .5f * Fbm(x, z, 3)),
            Soft(x, z, 27, 21, .35f)};
}
Ground WoodRoadGround(float x, float z) {
    const Ground wood = DarkGround(x, z), road = RoadGround(x, z);
    return {Mix(wood.colour, road.colour, road.cover), std::max(wood.cover, road.cover)};
}
Ground BurntGround(float x, float z) {
    return {Mix(Rgb(0x6a5540), Rgb(0x8a7250), Fbm(x, z, 4)) * (.75f + .4f * Fbm(x * 3, z * 3, 2)),
            Soft(x, z, 18, 14, .45f)};
}
Ground DarkYard(float x, float z) {
    return {Mix(Rgb(0x4a5048), Rgb(0x6a6a5c), Fbm(x, z, 4)) * (.75f + .4f * Fbm(x * 3, z * 3, 2)),
            Soft(x, z, 18, 14, .45f)};
}
Ground LakeGround(float x, float z) { // below the sunken bridge
    const float shore = Smooth(1.02f, .8f, std::hypot(x / 10.4f, z / 9.5f) + .25f * (Fbm(x / 4, z / 3, 3) - .45f));
    const Ground land = TownGround(x, z);
    if (shore < .3f) return {Mix(land.colour, Rgb(0xcdbb86), Smooth(0, .25f, shore)), land.cover};
    const Vec3 water =
        Mix(Rgb(0x7cbcb0), Rgb(0x2c7290), Smooth(.3f, 1, shore)) * (.85f + .3f * Fbm(x * 1.5f, z * 3, 3));
    return {water, 1, true};
}
float Shore(float x, float z) {
    const float s = which * 17.f;
    return Smooth(1, -.3f, std::hypot(x / 23, z / 17) + .85f * (Fbm(x / 10 + s, z / 8 + s, 3) - .44f));
}
Ground PondGround(float x, float z) {
    const float shore = Shore(x, z), a = Fbm(x * .9f, z * 1.7f, 3);
    if (shore > .3f) {
        const Vec3 c = Mix(Rgb(0x8cc0a6), Rgb(0x2c7290), Smooth(.3f, .75f, shore)) * (.84f + .32f * a);
        return {Mix(c, Rgb(0xeaf6f4), .6f * Smooth(.33f, .31f, shore)), 1, true};
    }
    const Vec3 sand = Rgb(0xcdbb86) * (.85f + .3f * a);
    return {Mix(Meadow(x, z), sand, Smooth(.23f, .28f, shore)), Smooth(.02f, .2f, shore)};
}
Ground MarshGround(float x, float z) {
    const Ground land = DarkGround(x, z);
    const float pool = Fbm(x / 4.4f + 3, z / 3.4f, 3) + .25f * land.cover - .25f;
    if (pool < .47f) return land;
    return {Mix(Rgb(0x5a7a4c), Rgb(0x2a4a48), Smooth(.47f, .6f, pool)) * (.8f + .4f * Fbm(x, z * 2, 3)), land.cover,
            true};
}
// Burnt rock with streams of lava; heat is 1 in the middle of a stream.
Ground Burning(float x, float z, float heat, float cover) {
    const Vec3 rock =
        Mix(Rgb(0x3c3230), Rgb(0x6a5850), Fbm(x / 2, z / 2, 4)) * (.62f + .6f * Fbm(x * 1.5f, z * 1.5f, 3));
    const float hot = Smooth(.42f, .5f, heat);
    const Vec3 stream =
        Mix(Vec3{1.5f, .2f, .03f}, Vec3{2.5f, 1.15f, .2f}, Smooth(.5f, .9f, heat + .25f * (Fbm(x, z * 2, 3) - .45f)));
    return {Mix(rock + Vec3{.5f, .07f, .01f} * Smooth(.22f, .44f, heat), stream, hot), cover,
            hot > .5f}; // marked as water; Light recognizes lava by its brightness
}
Ground ShoreGround(float x, float z) { // the edge of the lava, towards the grass
    const float cover = Soft(x, z, 29, 22, .45f), crack = Ridged(x / 12 + which * 5.3f, z / 10.f, 2);
    return Burning(x, z, (crack - .42f) * 2.4f * Smooth(.75f, 1, cover), cover);
}
Ground FlowerGround(float x, float z) {
    Vec3 c = Meadow(x, z) * 1.08f;
    if (Fbm(x / 3, z / 3, 3) > .5f && Hash(int(x * 2.4f + 999), int(z * 1.8f + 999)) < .22f)
        c = Hash(int(x * 2.4f + 999), int(z * 1.8f + 999), 4) < .5f ? Rgb(0xf6ecc8) : Rgb(0xe89a60);
    return {c, .85f * Soft(x, z, 30, 24, .7f)};
}
Ground DryGround(float x, float z) { return {Meadow(x, z, .55f), .85f * Soft(x, z, 30, 24, .7f)}; }
Ground HeathGround(float x, float z) {
    const Vec3 c = Mix(Rgb(0x6f7f38), Rgb(0x93805a), Smooth(.35f, .6f, Fbm(x / 4, z / 4, 4)));
    return {c * (.8f + .4f * Fbm(x * 1.3f, z * 1.3f, 3)), .85f * Soft(x, z, 30, 24, .7f)};
}

// --- Raised land

enum class Rise { Hill, Peak, Crag } rise;
template<class Height> void Raise(float reach, const Height &height) {
    constexpr int cells = 150;
    const auto at = [&](int i, int j) {
        const float x = reach * (2.f * j / cells - 1), z = reach * (2.f * i / cells - 1);
        return Vec3{x, height(x, z), z};
    };
    for (int i = 0; i < cells; ++i)
        for (int j = 0; j < cells; ++j) {
            const Vec3 a = at(i, j), b = at(i, j + 1), c = at(i + 1, j + 1), d = at(i + 1, j);
            if (std::max({a.y, b.y, c.y, d.y}) > .02f) Quad(a, b, c, d, {}, Land);
        }
}
Vec3 RiseColour(Vec3 p, Vec3 n) {
    const float grain = Fbm(p.x * 1.1f, (p.z + p.y) * 1.1f, 4);
    const Vec3 rock = Mix(Rgb(0x85786a), Rgb(0xb5a592), grain) * (.75f + .5f * Fbm(p.x * 3, (p.z + p.y) * 3, 2));
    const Vec3 grass = Meadow(p.x, p.z, .05f);
    if (rise == Rise::Hill) return Mix(grass, rock, Smooth(.72f, .58f, n.y + (grain - .5f) * .3f));
    if (rise == Rise::Crag) return Mix(Rgb(0x4a4344), Rgb(0x75686a), grain);
    Vec3 c = Mix(grass, rock, Smooth(.4f, 2.6f, p.y + 3 * (grain - .5f)));
    return Mix(c, Rgb(0xf3f6fc), Smooth(9, 11.5f, p.y + 5 * (grain - .5f)) * Smooth(.28f, .5f, n.y));
}

void Grove(Random &r, int trees, float wide, float deep, bool pines, bool autumn) {
    const Vec3 greens[] = {Rgb(0x5f8a2e), Rgb(0x74992f), Rgb(0x4f7c2c), Rgb(0x8a9c34)};
    const Vec3 golds[] = {Rgb(0xd08a2c), Rgb(0xc0602a), Rgb(0xd8a83a)};
    std::vector<Point> taken;
    for (int i = 0; i < 6000 && int(taken.size()) < trees; ++i) {
        const float a = r() * 2 * pi, d = std::sqrt(r()), x = wide * d * std::cos(a), z = deep * d * std::sin(a);
        if (Fbm(x / 6 + r.state % 3, z / 6, 3) < .38f + .12f * d) continue;
        if (std::any_of(taken.begin(), taken.end(), [&](Point t) { return std::hypot(t.x - x, t.z - z) < 2.7f; }))
            continue;
        taken.push_back({x, z});
        if (pines ? r() < .75f : r() < .15f)
            Conifer({x, 0, z}, r(1.7f, 2.5f), Mix(Rgb(0x4a7a3a), Rgb(0x2f5a36), r()), r);
        else
            Tree({x, 0, z}, r(1.5f, 2.2f), autumn && r() < .6f ? golds[int(r() * 2.99f)] : greens[int(r() * 3.99f)], r,
                 620, .3f);
    }
}

// --- The pictures

void Forest(const Place &, int look, Random &r) { Grove(r, 72, 19, 15, look % 2 == 0, look == 3); }
void Copse(const Place &p, int look, Random &r) { // small details on a meadow
    if (look == 1) return Grove(r, 4, 4, 3, false, false);
    if (look == 2) return Grove(r, 3, 4, 3, true, false);
    if (look == 3) {
        for (int i = 0; i < 5; ++i)
            Rocks(p, r(-3, 3), r(-2, 2), Vec3{r(.6f, 1.5f), r(.5f, 1.3f), r(.6f, 1.2f)}, r, rock);
        return Bush(p, 2, -1.5f, .7f, r);
    }
    for (int i = 0; i < 7; ++i) Bush(p, r(-4, 4), r(-3, 3), r(.5f, .9f), r, i % 3 ? Rgb(0x6f9434) : Rgb(0xa88a3a));
}
void Hills(const Place &, int look, Random &r) {
    rise = Rise::Hill;
    const float s = look * 7.3f;
    const auto height = [s](float x, float z) {
        const float edge = Smooth(1, .25f, std::hypot(x / 20, z / 15.5f) + .3f * (Fbm(x / 8 + s, z / 8, 3) - .45f));
        return edge * (2.2f + 8.5f * std::pow(Fbm(x / 11 + s, z / 9 + s, 3), 1.3f)) - .05f;
    };
    Raise(22, height);
    for (int i = 0; i < 900; ++i) {
        const float x = r(-17, 17), z = r(-13, 13);
        if (height(x, z) < .6f || Fbm(x / 5 + s, z / 5 + 30, 3) < .52f) continue;
        if (i % 3 == 0)
            Tree({x, height(x, z), z}, r(1, 1.5f), Mix(Rgb(0x5f8a2e), Rgb(0x8a9c34), r()), r, 380, .26f);
        else if (i % 8 == 1)
            Rocks({{x, height(x, z) - .2f, z}, 0}, 0, 0, Vec3{r(.5f, 1.2f), r(.5f, 1.1f), r(.5f, 1)}, r, Rgb(0xa89c8a));
    }
}
void Mountain(const Place &, int look, Random &r) {
    rise = Rise::Peak;
    const float s = look * 5.1f;
    const auto height = [s](float x, float z) {
        const float d = std::hypot(x / 19, z / 14.5f),
                    edge = Smooth(1, .1f, d + .3f * (Fbm(x / 7 + s, z / 7, 3) - .45f));
        return edge * (1.5f + 26 * std::pow(Ridged(x / 17 + s, z / 15 + s * .7f, 5), 1.15f)) - .05f;
    };
    Raise(22, height);
    for (int i = 0; i < 700; ++i) {
        const float x = r(-19, 19), z = r(-14.5f, 14.5f), y = height(x, z);
        if (y > .1f && y < 3.4f && Fbm(x / 5, z / 5 + s, 3) > .47f)
            Conifer({x, y - .1f, z}, r(1, 1.7f), Mix(Rgb(0x4a7a3a), Rgb(0x2f5a36), r()), r);
    }
}
void Pond(const Place &p, int look, Random &r) {
    which = look;
    for (int i = 0; i < 1500; ++i) { // reeds and bushes along the shore
        const float x = r(-23, 23), z = r(-17, 17), shore = Shore(x, z);
        if (shore < .14f || shore > .34f || Fbm(x / 3, z / 3, 2) < .36f) continue;
        if (i % 23 == 0) {
            Tree({x, 0, z}, r(1.1f, 1.7f), Rgb(0x7a9a38), r, 420, .28f);
            continue;
        }
        for (int k = 0; k < 4; ++k) {
            const Vec3 foot = p(x + r(-.4f, .4f), 0, z + r(-.4f, .4f));
            Tri(foot, foot + Vec3{.16f, 0, 0}, foot + Vec3{r(-.3f, .3f), r(.9f, 1.8f), 0},
                Mix(Rgb(0x7f9a38), Rgb(0xb8a850), r()), Leaf);
        }
    }
}

void DeadTree(Vec3 base, float size, Random &r) {
    const Vec3 bark = Rgb(0x5a4a44);
    Vec3 at = base;
    for (int i = 0; i < 4; ++i) {
        const Vec3 next = at + Vec3{r(-.25f, .25f), .8f, r(-.25f, .25f)} * size;
        Rod(at, next, .16f * size * (1 - i * .2f), bark, Wood, 6);
        if (i) Rod(at, at + Vec3{r(-1, 1), r(.3f, .8f), r(-1, 1)} * size, .07f * size, bark, Wood, 5);
        at = next;
    }
}
void Road(const Place &p, int look, Random &r) {
    which = look;
    Nobody(p, look, r);
}
void WarForest(const Place &p, int look, Random &r) { // also beside a road, on rocks and around a glade
    which = look;
    std::vector<Point> taken;
    const Crag crag{p, {11, 8.5f, 8}, 4};
    if (look == 4) crag.Build(Rgb(0x6c6a66));
    for (int i = 0; i < 4000 && taken.size() < 62; ++i) {
        const float a = r() * 2 * pi, d = std::sqrt(r()), x = 21 * d * std::cos(a), z = 16.5f * d * std::sin(a);
        if (std::any_of(taken.begin(), taken.end(), [&](Point t) { return std::hypot(t.x - x, t.z - z) < 2.9f; }))
            continue;
        if (ground == WoodRoadGround ? FromRoad(x, z) < 5.4f
            : look == 4              ? crag(x, z) > .3f
                                     : look == 5 && std::hypot(x, z * 1.2f) < 11.5f)
            continue;
        taken.push_back({x, z});
        if (r() < (look == 3 ? .5f : .2f))
            DeadTree({x, 0, z}, r(1.2f, 1.9f), r);
        else
            Conifer({x, 0, z}, r(1.8f, 2.9f), Mix(Rgb(0x35563e), Rgb(0x2c4350), r()), r);
    }
    if (look == 5) {
        for (int i = 0; i < 9; ++i) { // an old place of worship
            const float a = i * 2 * pi / 9;
            const Place s = At(p, 6.4f * std::sin(a), 5 * std::cos(a), a + r(-.2f, .2f));
            Box(s, -.7f, -.5f, -.45f, .7f, i % 4 == 1 ? .6f : r(2.4f, 3.6f), .45f, Rgb(0x9a9688) * r(.85f, 1.1f),
                Plaster);
        }
        for (int i = 0; i < 16; ++i)
            Bush(p, r(-10, 10), r(-8, 8), r(.4f, .8f), r, i % 3 ? Rgb(0x4f7a34) : Rgb(0x9c7294));
    }
    if (look == 2 && ground != WoodRoadGround)
        for (int i = 0; i < 4; ++i) // remains of an older war
            Drum(p, -4 + i * 2.6f, -9 + (i % 2) * 2, 0, r(1, 4), .7f, stone, Stone);
}
void Marsh(const Place &, int, Random &r) {
    for (int i = 0; i < 34; ++i) {
        const float x = r(-19, 19), z = r(-14, 14);
        r() < .6f ? DeadTree({x, 0, z}, r(1, 1.8f), r) : Bush({{x, 0, z}, 0}, 0, 0, r(.8f, 1.4f), r, Rgb(0x5a6a34));
    }
}
// What grows on a meadow, densest in its middle: flowers, dry grass or heather.
void Growth(const Place &p, int look, Random &r) {
    const Vec3 heads[] = {Rgb(0xfaf4e4), Rgb(0xf6c83a), Rgb(0xe85a3a), Rgb(0x8a6ad8)},
               greens[] = {Rgb(0x5f8a2e), Rgb(0x86a03e)}, straws[] = {Rgb(0xc0aa54), Rgb(0xa89a48)},
               heather[] = {Rgb(0x9c7294), Rgb(0x86688c)};
    const auto &blades = look == 2 ? straws : greens;
    for (int i = 0; i < 1500; ++i) {
        const float a = r() * 2 * pi, d = std::pow(r(), .7f), x = 25 * d * std::cos(a), z = 19 * d * std::sin(a);
        const float patch = Fbm(x / 4 + look * 9, z / 4, 3);
        if (patch < (look == 2 ? .46f : .4f)) continue;
        const float high = r(.5f, 1.1f) * (look == 2 ? 1.5f : 1);
        for (int k = 0; k < 4; ++k) {
            const Vec3 foot = p(x + r(-.4f, .4f), 0, z + r(-.3f, .3f));
            Tri(foot, foot + Vec3{.17f, 0, 0}, foot + Vec3{r(-.35f, .35f), high * r(.7f, 1.1f), 0},
                Mix(blades[0], blades[1], r()), Leaf);
        }
        if (look == 1 && patch > .47f && i % 3 == 0) { // flowers keep to their own
            const Vec3 &head = heads[int(Fbm(x / 7 + 50, z / 7, 2) * 9) % 4];
            for (int k = 0; k < 3; ++k)
                Ball(p, {x + r(-.7f, .7f), high + .1f, z + r(-.6f, .6f)}, Vec3{.26f, .16f, .26f}, 0, head, Plaster, 6);
        }
        if (look == 3 && patch > .5f && i % 4 == 0)
            Ball(p, {x, .25f, z}, Vec3{.5f, .35f, .45f} * r(.6f, 1.2f), 0, heather[i / 4 % 2] * r(.75f, 1.1f), Leaf, 6);
    }
}
template<int look> void Meadowed(const Place &p, int, Random &r) { Growth(p, look, r); }
void Shore(const Place &p, int look, Random &r) {
    which = look;
    for (int i = 0; i < 26 + look; ++i) {
        const float a = r() * 2 * pi, d = std::sqrt(r()), x = 19 * d * std::cos(a), z = 14 * d * std::sin(a);
        if (!ShoreGround(x, z).water) Rocks(p, x, z, Vec3{r(.5f, 1.7f), r(.5f, 1.9f), r(.5f, 1.5f)}, r, Rgb(0x5a4c48));
    }
    if (look == 2) DeadTree({9, 0, 5}, 1.6f, r), DeadTree({-11, 0, -4}, 1.3f, r);
}

// The houses around a player's castle, more and better ones with each look.
void Houses(const Place &p, int look, Random &r) {
    std::vector<Point> taken;
    const float wide = 12.5f + look * .5f, deep = 10.5f + look * .4f;
    const int houses = 4 + look * 4;
    for (int i = 0; i < 4000 && int(taken.size()) < houses; ++i) {
        const float a = r() * 2 * pi, q = r(1.08f, 1.12f + look * .07f);
        const float x = q * wide * std::cos(a), z = q * deep * std::sin(a);
        const float u = x * std::cos(p.turn) - z * std::sin(p.turn), v = x * std::sin(p.turn) + z * std::cos(p.turn);
        if (std::abs(u) < 11.4f + look * .55f && std::abs(v) < 9.6f + look * .4f) continue; // the castle's yard
        if (std::abs(u) < 2.4f && v < 0) continue;                                          // the road to its gate
        if (std::any_of(taken.begin(), taken.end(), [&](Point t) { return std::hypot(t.x - x, t.z - z) < 4.1f; }))
            continue;
        taken.push_back({x, z});
        if (r() < .74f)
            House({x, 0, z}, p.turn + (r() < .5f ? pi / 2 : 0), r, r(.5f, .62f));
        else
            Tree({x, 0, z}, r(1, 1.5f), Rgb(0x6f9434), r, 460, .26f);
    }
}
void Town(const Place &p, int look, Random &r) {
    Houses(p, look, r);
    Castle(p, look, r, nullptr);
}
template<void castle(const Place &, int, Random &)> void SkinnedTown(const Place &p, int, Random &r) {
    Houses(p, 6, r);
    castle(p, 1, r);
}
template<uint32_t roof> void Bank(const Place &p, int, Random &r) { Academy(p, 5, r, Rgb(roof)); }
template<void build(const Place &, int, Random &), int look> void Works(const Place &p, int, Random &r) {
    build(p, look, r);
    for (const auto &[x, z] : {std::pair(-7.6f, 2.f), {7.8f, 1.2f}, {-6.6f, 5.f}, {6.9f, 4.6f}})
        SmallTree(p, x, z, r(.8f, 1.2f), r);
}
template<uint32_t colour> void Border(const Place &p, int, Random &) { // a post with an alliance's cloth
    const Vec3 cloth = Rgb(colour);
    Drum(p, 0, 0, 0, .35f, .42f, stone, Stone, 10), Drum(p, 0, 0, .2f, 4.1f, .13f, darkWood, Wood, 8);
    Ball(p, {0, 4.3f, 0}, {.2f, .26f, .2f}, 0, gold, Metal),
        Rod(p(-.75f, 3.85f, 0), p(.75f, 3.85f, 0), .07f, wood, Wood, 6);
    Quad(p(-.66f, 1.9f, -.1f), p(.66f, 1.9f, -.1f), p(.66f, 3.8f, -.1f), p(-.66f, 3.8f, -.1f), cloth, Metal);
    Tri(p(-.66f, 1.9f, -.1f), p(.66f, 1.9f, -.1f), p(0, 1.3f, -.1f), cloth, Metal);
    Quad(p(-.66f, 3.5f, -.12f), p(.66f, 3.5f, -.12f), p(.66f, 3.8f, -.12f), p(-.66f, 3.8f, -.12f), gold, Metal);
    Ball(p, {0, 2.75f, -.12f}, {.3f, .3f, .05f}, 0, gold, Metal);
}
void Flames(const Place &p, int, Random &) { Fire(p, 0, 0, 0, 2.2f); }
void SilverMine(const Place &p, int look, Random &r) {
    Mine(p, look, r, Rgb(0x76808c), Rgb(0xe8f0f8) * 1.3f, Metal, Rgb(0x4a6a9a));
}

// An object, its number of looks, the ground around it, its enlargement and the picture's edges in metres.
struct Tile {
    const char *name;
    void (*build)(const Place &, int, Random &);
    int looks = 1;
    Ground (*ground)(float, float) = YardGround;
    float size = 1, turn = .5f;
    float left = 26, top = 34, right = 34, bottom = 19;
    float resolution = 1; // lower for objects seen from farther away, higher for those that kingdoms fight for
};
template<void build(const Place &, int, Random &), int look> void Fixed(const Place &p, int, Random &r) {
    build(p, look, r);
}
template<void build(const Place &, int, Random &), Feast feast> void Feasting(const Place &p, int look, Random &r) {
    build(p, look, r);
    if (build == Ogre) Decorate(p, At(p, 0, -.3f, 0, 5.72f), .78f, feast, r);
    if (build == Wraith) Decorate(p, At(p, 0, .15f, 0, 6), .85f, feast, r);
    if (build == Guardian) Decorate(At(p, 0, -1.4f), At(p, 0, 0, 0, 5.9f), .62f, feast, r); // in front of its torches
    if (build == Dragon) Decorate(p, At(At(p, 0, 0, -.25f, 1.5f), -.3f, -1.55f, 0, 5.3f), .6f, feast, r);
}
template<void build(const Place &, int, Random &)> void Wintry(const Place &p, int look, Random &r) {
    build(p, look, r);
    if (build == BronzeHorse)
        ParcelsInSnow(At(p, 0, 0, -pi / 2), r, .5f); // seen from its side
    else
        ParcelsInSnow(p, r);
}
template<uint32_t wall, uint32_t roof> void SeasonFort(const Place &p, int, Random &r) {
    Stronghold(p, r, Rgb(wall), Rgb(roof), {3, 1.1f, .2f});
}
template<uint32_t wall, uint32_t roof, Feast feast> void FeastFort(const Place &p, int look, Random &r) {
    SeasonFort<wall, roof>(p, look, r);
    Decorate(At(p, 0, -5.4f), At(p, .6f, -1.1f, 0, 6.65f), .7f, feast, r); // the skull above its gate
}
const Tile tiles[] = {
    {"map_grass_001", Meadowed<1>, 1, FlowerGround, 1, 0, 32, 24, 32, 20},
    {"map_grass_002", Meadowed<2>, 1, DryGround, 1, 0, 32, 24, 32, 20},
    {"map_grass_003", Meadowed<3>, 1, HeathGround, 1, 0, 32, 24, 32, 20},
    {"map_copse#", Copse, 4, Nothing, 1, 0, 8, 12, 14, 6},
    {"map_forest#", Forest, 4, WoodGround, 1, 0},
    {"map_hills#", Hills, 4, Nothing, 1, 0},
    {"map_mountain#", Mountain, 4, Nothing, 1, 0},
    {"map_pond#", Pond, 3, PondGround, 1, 0},
    {"map_wonderforest#", WarForest, 5, DarkGround, 1, 0},
    {"map_wonderpath#", WarForest, 2, WoodRoadGround, 1, 0},
    {"map_road#", Road, 2, RoadGround, 1, 0, 26, 18, 26, 17},
    {"map_swamp#", Marsh, 2, MarshGround, 1, 0},
    {"map_lava#", Shore, 3, ShoreGround, 1, 0, 34, 26, 34, 22},
    {"map_border_own", Border<0x2f62b0>, 1, Nothing, 3.2f, .2f, 10, 18, 18, 6},
    {"map_border_enemy", Border<0xc02c22>, 1, Nothing, 3.2f, .2f, 10, 18, 18, 6},
    {"map_castle#", Town, 6, TownGround, 1.04f, .34f},
    {"map_castle_winter", SkinnedTown<WinterCastle>, 1, TownGround, 1.04f, .34f},
    {"map_castle_spring", SkinnedTown<SpringCastle>, 1, TownGround, 1.04f, .34f},
    {"map_castle_golden", SkinnedTown<GoldenCastle>, 1, TownGround, 1.04f, .34f},
    {"map_castle_halloween", SkinnedTown<HauntedCastle>, 1, TownGround, 1.04f, .34f},
    {"map_castle_royal", SkinnedTown<RoyalCastle>, 1, TownGround, 1.04f, .34f},
    {"map_castle_dragon", SkinnedTown<DragonCastle>, 1, TownGround, 1.04f, .34f},
    {"map_quarry", Works<Quarry, 4>, 1, YardGround, 2.1f},
    {"map_lumber_camp", Works<LumberCamp, 4>, 1, YardGround, 2.1f},
    {"map_iron_mine", Works<IronMine, 4>, 1, YardGround, 2.1f},
    {"map_farm", Works<Farm, 4>, 1, YardGround, 2.1f},
    {"map_silver_mine", Works<SilverMine, 4>, 1, YardGround, 2.1f},
    {"map_goldKVK", Works<GoldMine, 6>, 1, YardGround, 2.1f},
    {"map_wagon", Supplies, 1, YardGround, 3.2f},
    {"map_resource_center_cotton", Fixed<Camp, 1>, 1, YardGround, 2.5f},
    {"map_resource_center_wood", Fixed<Camp, 2>, 1, YardGround, 2.5f},
    {"map_resource_center_iron", Fixed<Camp, 3>, 1, YardGround, 2.5f},
    {"map_resource_center_food", Fixed<Camp, 4>, 1, YardGround, 2.5f},
    {"map_resource_center_greenbacks", Fixed<Camp, 5>, 1, YardGround, 2.5f},
    {"map_ogre", Ogre, 1, BurntGround, 3.7f},
    {"map_wraith", Wraith, 1, DarkYard, 3.7f},
    {"map_ogre_super", SuperOgre, 1, BurntGround, 3.7f},
    {"map_wraith_super", SuperWraith, 1, DarkYard, 3.7f},
    {"map_dragon", Dragon, 1, BurntGround, 3.3f},
    {"map_ogre_halloween", Feasting<Ogre, Feast::Halloween>, 1, BurntGround, 3.7f, .5f, 26, 40},
    {"map_ogre_christmas", Feasting<Ogre, Feast::Christmas>, 1, BurntGround, 3.7f, .5f, 26, 40},
    {"map_ogre_easter", Feasting<Ogre, Feast::Easter>, 1, BurntGround, 3.7f, .5f, 26, 40},
    {"map_ogre_chinese", Feasting<Ogre, Feast::NewYear>, 1, BurntGround, 3.7f, .5f, 26, 40},
    {"map_wraith_halloween", Feasting<Wraith, Feast::Halloween>, 1, DarkYard, 3.7f, .5f, 26, 40},
    {"map_wraith_christmas", Feasting<Wraith, Feast::Christmas>, 1, DarkYard, 3.7f, .5f, 26, 40},
    {"map_wraith_easter", Feasting<Wraith, Feast::Easter>, 1, DarkYard, 3.7f, .5f, 26, 40},
    {"map_wraith_chinese", Feasting<Wraith, Feast::NewYear>, 1, DarkYard, 3.7f, .5f, 26, 40},
    {"map_dragon_halloween", Feasting<Dragon, Feast::Halloween>, 1, BurntGround, 3.3f, .5f, 26, 40},
    {"map_dragon_christmas", Feasting<Dragon, Feast::Christmas>, 1, BurntGround, 3.3f, .5f, 26, 40},
    {"map_dragon_easter", Feasting<Dragon, Feast::Easter>, 1, BurntGround, 3.3f, .5f, 26, 40},
    {"map_dragon_chinese", Feasting<Dragon, Feast::NewYear>, 1, BurntGround, 3.3f, .5f, 26, 40},
    {"map_fort", Fort, 1, BurntGround, 1.95f},
    {"map_fort_halloween", FeastFort<0x6a6070, 0xe8701c, Feast::Halloween>, 1, BurntGround, 1.95f},
    {"map_fort_christmas", FeastFort<0x8a7a70, 0xe4ecf4, Feast::Christmas>, 1, BurntGround, 1.95f},
    {"map_fort_easter", FeastFort<0xd8ccb8, 0xc08ad8, Feast::Easter>, 1, BurntGround, 1.95f},
    {"map_fort_stpatrick", SeasonFort<0x8a7a70, 0x4a9a34>, 1, BurntGround, 1.95f},
    {"map_fort_gettysburg", SeasonFort<0xd8ccb8, 0x4a6488>, 1, BurntGround, 1.95f},
    {"map_fort_super", DarkFort, 1, BurntGround, 1.95f},
    {"map_fort_guardian", Guardian, 1, YardGround, 3.6f},
    {"map_fort_guardian_christmas", Feasting<Guardian, Feast::Christmas>, 1, YardGround, 3.6f, .5f, 26, 40},
    {"map_monument", Monument, 1, YardGround, 3},
    {"map_monument_12", WeepingWillow, 1, YardGround, 3, .3f},
    {"map_monument_13", OldGate, 1, YardGround, 2.8f},
    {"map_monument_15", BronzeHorse, 1, YardGround, 5.8f, .5f + pi / 2},
    {"map_monument_18", DeepWell, 1, YardGround, 3},
    {"map_monument_christmas", Wintry<Monument>, 1, YardGround, 3},
    {"map_monument_christmas_12", Wintry<WeepingWillow>, 1, YardGround, 3, .3f},
    {"map_monument_christmas_13", Wintry<OldGate>, 1, YardGround, 2.8f},
    {"map_monument_christmas_15", Wintry<BronzeHorse>, 1, YardGround, 5.8f, .5f + pi / 2},
    {"map_monument_christmas_18", Wintry<DeepWell>, 1, YardGround, 3},
    {"map_landmark_1", Greenwood, 1, WoodGround, 2, .3f},
    {"map_landmark_2", WhiteCastle, 1, TownGround, 2, .34f, 30, 44, 36, 22},
    {"map_landmark_3", SwordInStone, 1, TownGround, 2.6f, .34f},
    {"map_landmark_4", StoneCircle, 1, YardGround, 1.9f, .3f},
    {"map_flames", Flames, 1, Nothing, 2.2f, 0, 10, 14, 10, 6},
    {"wonder", Wonder, 1, WonderGround, 3, 0, 80, 90, 96, 56, 1.2f},
    {"superWonder", SuperWonder, 1, WonderGround, 3, 0, 80, 90, 96, 56, 1.2f},
    {"miniWonder_19", HangingGardens, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_20", Lighthouse, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_21", SingingStatue, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_22", CrystalSpring, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_23", GreatLibrary, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_24", GiantOak, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_25", HallOfHeroes, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniWonder_26", SunkenBridge, 1, LakeGround, 2.4f, .2f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_11", TowerOfFire, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_12", TowerOfIce, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_13", TowerOfStorms, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_14", TowerOfStone, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_15", TempleOfSun, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_16", TempleOfMoon, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_17", TempleOfStars, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"miniSuperWonder_18", TempleOfDeep, 1, TownGround, 2.4f, .34f, 46, 60, 56, 36, .7f},
    {"ava-TownHall", Fixed<HallOfWar, 6>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-Stables", Fixed<Barracks, 6>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-Saloon", Fixed<VipShop, 1>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-BlockHouse", Fixed<Watchtower, 5>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-Bank-blue", Bank<0x2f6aa8>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-Bank-red", Bank<0xb83a2a>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-GeneralStore", Fixed<Marketplace, 6>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
    {"ava-TrainStation", Fixed<Embassy, 6>, 1, TownGround, 3.4f, .5f, 46, 60, 56, 36, .6f},
};

// --- The land itself, a texture that repeats seamlessly

constexpr float landWide = 1152 / unit, landDeep = 864 / unit / .66913f; // in metres; map.py cuts it out

// Noise that repeats with the land; waves is the number of periods across it.
float Wave(float x, float z, int waves, int octaves) {
    float sum = 0, weight = .5f;
    for (int i = 0; i < octaves; ++i, weight *= .5f, waves *= 2) {
        const float u = x / landWide * waves, v = z / landDeep * waves, fu = std::floor(u), fv = std::floor(v);
        const auto at = [&](float a, float b) {
            const auto wrap = [waves](float k) { return ((int(k) % waves) + waves) % waves; };
            return Hash(wrap(a), wrap(b), 31 + i + waves);
        };
        const float s = Smooth(0, 1, u - fu), t = Smooth(0, 1, v - fv);
        sum += weight * Mix(Mix(at(fu, fv), at(fu + 1, fv), s), Mix(at(fu, fv + 1), at(fu + 1, fv + 1), s), t);
    }
    return sum;
}
Ground LandGround(float x, float z) {
    Vec3 c = Mix(Rgb(0x5f8533), Rgb(0x80993c), Smooth(.25f, .7f, Wave(x, z, 12, 4)));
    c = Mix(c, Rgb(0xb8a355), Smooth(.5f, .8f, Wave(x + 40, z, 17, 3)) * .3f);
    return {c * (.8f + .4f * Wave(x + 9, z, 160, 3)), 1};
}
Ground LavaLand(float x, float z) { // streams that part and meet again, and a few lakes
    const float u = x + 9 * (Wave(x, z, 8, 2) - .37f), v = z + 9 * (Wave(x + 31, z, 8, 2) - .37f);
    const auto streams = [&](int waves, float wide) { return 1 - std::abs(Wave(u, v, waves, 2) - .375f) / wide; };
    const float lake = (Wave(x, z + 17, 7, 2) - .5f) * 6;
    return Burning(x, z, std::max({streams(7, .05f), .8f * streams(15, .035f), lake}), 1);
}
void Cinders() {
    Random r{11};
    for (int i = 0; i < 420; ++i) {
        const float x = r(0, landWide), z = r(0, landDeep);
        const Vec3 size = Vec3{r(.5f, 1.5f), r(.4f, 1.5f), r(.5f, 1.3f)} * (i % 9 ? 1 : 1.9f);
        if (LavaLand(x, z).water || LavaLand(x + 1, z).water || LavaLand(x, z + 1).water) continue;
        const Random same = r;
        for (const float i2 : {-1.f, 0.f, 1.f}) // repeated at the edges, as the tufts below
            for (const float j : {-1.f, 0.f, 1.f}) {
                if (std::abs(x + i2 * landWide - landWide / 2) > landWide / 2 + 4
                    || std::abs(z + j * landDeep - landDeep / 2) > landDeep / 2 + 6)
                    continue;
                r = same;
                Rocks({}, x + i2 * landWide, z + j * landDeep, size, r, Rgb(0x5a4c48));
            }
    }
}
void Tufts() {
    Random r{5};
    for (int i = 0; i < 5200; ++i) {
        const float x = r(0, landWide), z = r(0, landDeep), height = r(.5f, 1.2f), lean = r(-.5f, .5f);
        const Vec3 colour = Mix(Rgb(0x5f8a2e), Rgb(0xa8a848), r());
        if (Wave(x, z, 9, 2) < .36f) continue;
        for (const float i : {-1.f, 0.f, 1.f}) // what crosses one edge continues at the opposite one
            for (const float j : {-1.f, 0.f, 1.f}) {
                const Vec3 foot{x + i * landWide, 0, z + j * landDeep};
                for (const float k : {-.5f, 0.f, .5f})
                    Tri(foot + Vec3{k - .2f, 0, 0}, foot + Vec3{k + .2f, 0, 0}, foot + Vec3{k * 1.6f + lean, height, 0},
                        colour, Leaf);
            }
    }
}

Seen Light(Vec3 from, Vec3 dir, Random &r, int depth) {
    const Hit hit = Trace(from, dir, 1e30f, false);
    const auto lightFrom = [&r, depth](Vec3 start, Vec3 way) { return Light(start, way, r, depth + 1).light; };
    if (dir.y < 0 && from.y > 0 && -from.y / dir.y < hit.t) {
        const Vec3 p = from + dir * (-from.y / dir.y);
        if (depth) return {Reflect(p, {0, 1, 0}, Rgb(0x7c9040), Land, r, depth, lightFrom)};
        Ground g = ground(p.x, p.z);
        if (const Soil yard = SoilAt(p.x, p.z); yard.cover > 0)
            g = {Mix(g.colour, yard.colour, yard.cover), std::max(g.cover, yard.cover)};
        const float shade = Shadow(p, r) * (1 - g.cover);
        if (g.cover <= 0) return {{}, 0, shade};
        if (g.water && g.colour.x > 1) return {g.colour * g.cover, g.cover, shade}; // it glows
        Vec3 light = Reflect(p, {0, 1, 0}, g.colour, Land, r, depth, lightFrom);
        if (g.water) light = Mix(light, Sky({0, .7f, .7f}), .12f);
        return {light * g.cover, g.cover, shade};
    }
    if (!hit.triangle) return {Sky(dir)};
    const Triangle &t = *hit.triangle;
    if (t.kind == Glow) return {t.colour};
    const Vec3 p = from + dir * hit.t;
    Vec3 n = Unit(Cross(t.b - t.a, t.c - t.a));
    if (Dot(n, dir) > 0) n = n * -1;
    if (t.kind != Land) return {Reflect(p, n, Texture(t, p, n), t.kind, r, depth, lightFrom)};
    if (depth) return {Reflect(p, n, Rgb(0x7c8840), Land, r, depth, lightFrom)};
    const float cover =
        rise == Rise::Crag ? ground(p.x, p.z).cover : Smooth(.03f, .9f, p.y + .8f * (Fbm(p.x, p.z, 2) - .4f));
    return {Reflect(p, n, RiseColour(p, n), Land, r, depth, lightFrom) * cover, cover, Shadow({p.x, 0, p.z}, r) * 0};
}

} // namespace

int main(int count, char **words) {
    if (count < 4) return std::puts("map FOLDER SCALE SAMPLES [NAME…]"), 2;
    const std::string folder = std::string(words[1]) + "/";
    const float scale = unit * std::strtof(words[2], nullptr);
    const int samples = std::atoi(words[3]);
    const auto wanted = [&](const std::string &name) {
        return count == 4
               || std::any_of(words + 4, words + count, [&](const char *word) { return name.starts_with(word); });
    };
    std::ofstream frames(folder + "frames"); // the middle of the tile in each picture, and pixels to a unit of the map
    const auto paint = [&](const std::string &name, const Tile &t, auto build) {
        scene.clear(), marks.clear(), yards.clear();
        ground = t.ground, size = t.size;
        build();
        BuildTree();
        const float resolution = scale * t.resolution;
        Draw(folder + name, -t.left / t.size, t.top / t.size, t.right / t.size, -t.bottom / t.size, resolution * t.size,
             t.resolution > 1 ? 4 * samples : samples, Light);
        // Buildings are drawn smaller, to leave room for the tiles behind them.
        const bool isBuilt =
            t.resolution == 1
            && (t.ground == TownGround || t.ground == YardGround || t.ground == BurntGround || t.ground == DarkYard);
        const bool isCity = name.starts_with("map_castle"); // many may stand side by side
        frames << name << ' ' << t.left * resolution << ' ' << t.top * resolution << ' '
               << resolution / unit / (isCity ? .62f : isBuilt ? .74f : 1) << '\n';
    };
    for (const Tile &t : tiles)
        for (int look = 1; look <= t.looks; ++look) {
            std::string name = t.name;
            if (t.looks > 1) name.replace(name.find('#'), 1, "_00" + std::to_string(look));
            Random r{uint32_t(std::strlen(t.name) * 977 + look * 31)};
            if (wanted(name)) paint(name, t, [&] { t.build({{}, t.turn}, look, r); });
        }
    for (const Tile &t : tiles) // animated objects have four frames; the first one is also used elsewhere
        for (int i = 0; i < 4; ++i) {
            const std::string name = std::string(t.name) + "_moves";
            const bool moves = t.build == Ogre || t.build == Wraith || t.build == SuperOgre || t.build == SuperWraith
                               || t.build == ::Dragon || t.build == Guardian || t.build == Monument;
            Random r{uint32_t(std::strlen(t.name) * 977 + 31)};
            if (moves && wanted(name))
                paint(name + "@" + std::to_string(i), t, [&] { t.build({{}, t.turn}, i + 1, r); });
        }
    constexpr std::pair<const char *, March> marches[] = {
        {"march_scout", March::Scout}, {"march_army", March::Army}, {"march_gather", March::Gather}};
    for (const auto &[kind, march] : marches)
        for (const auto &[side, cloth] : {std::pair("_north", Rgb(0x2f62b0)), {"_south", Rgb(0xc02c22)}})
            for (int i = 0; i < 32; ++i) { // eight directions, four steps each
                const std::string name = std::string(kind) + side;
                Random r{9};
                Tile t{nullptr, nullptr, 1, Nothing, 4.4f, 0, 18, 27, 18, 14, .68f};
                if (wanted(name))
                    paint(name + "@" + std::to_string(i), t, [&] {
                        Marching({{}, i / 4 * pi / 4}, march, cloth, i % 4 * pi / 2, r);
                    });
            }
    for (const auto &[name, colour] : {std::pair("map_flag_north", Rgb(0x2f62b0)), {"map_flag_south", Rgb(0xc02c22)}})
        for (int i = 0; i < 8; ++i) {
            Tile t{nullptr, nullptr, 1, Nothing, 3.2f, 0, 6, 18, 18, 5};
            if (wanted(name)) paint(name + ("@" + std::to_string(i)), t, [&] { Waving({{}, .25f}, i + 1, colour); });
        }
    size = 1;
    for (const auto &[name, look, things] : {std::tuple("land", &LandGround, &Tufts), {"lava", &LavaLand, &Cinders}}) {
        if (!wanted(name)) continue;
        scene.clear(), ground = look;
        things(), BuildTree();
        Draw(folder + name, 0, landDeep * std::sin(tilt), landWide, 0, scale, samples, Light);
    }
    return 0;
}
