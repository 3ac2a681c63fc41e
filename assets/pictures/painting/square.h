// What stands on the square before the castle in the seasons of feasts.
#pragma once
#include "feasts.h"

using Paint = std::pair<Vec3, Kind>;

// A round body with a number of ribs. Its radius depends on the height (0 to 1), its paint also on the direction (0 in
// front, pi or -pi behind).
template<class RadiusAt, class PaintAt>
void Painted(const Place &p, float high, int ribs, const RadiusAt &radius, const PaintAt &paint) {
    constexpr int rings = 72, sides = 144;
    const auto on = [&](int i, int j) {
        const float a = j * 2 * pi / sides, t = (1 - std::cos(i * pi / rings)) / 2;
        const float wide = radius(t) * (ribs ? .9f + .1f * std::sqrt(std::abs(std::cos(ribs * a / 2))) : 1);
        return p(wide * std::sin(a), t * high, -wide * std::cos(a));
    };
    for (int i = 0; i < rings; ++i)
        for (int j = 0; j < sides; ++j) {
            float a = (j + .5f) * 2 * pi / sides;
            if (a > pi) a -= 2 * pi;
            const auto &[colour, kind] = paint(a, (1 - std::cos((i + .5f) * pi / rings)) / 2);
            Quad(on(i, j), on(i, j + 1), on(i + 1, j + 1), on(i + 1, j), colour, kind);
        }
}

inline void Straw(const Place &p, Random &r, int count, float from, float to, float high) { // in a ring
    for (int i = 0; i < count; ++i) {
        const float a = r() * 2 * pi, b = a + r(.3f, .7f), far = r(from, to), y = r(.05f, high);
        Rod(p(far * std::sin(a), y, far * std::cos(a)), p(far * std::sin(b), y + r(-.1f, .2f), far * std::cos(b)), .09f,
            thatch * r(.8f, 1.3f), Plaster, 5);
    }
}

inline void GreatPumpkin(const Place &p, int, Random &r) {
    const Vec3 skin = Rgb(0xe8781a), flame{3, 1.5f, .16f};
    const auto isCarved = [](float a, float y) {
        const float x = std::abs(a), eye = (y - .69f) / .22f, tooth = std::abs(std::fmod(x / .3f + .5f, 1.f) - .5f);
        const float smile = .37f + .22f * x * x; // the lower edge of the mouth
        return (eye > 0 && eye < 1 && std::abs(x - .5f + .1f * eye) < .28f * (1 - eye) + .02f)
               || (y > .61f && y < .69f && x < (.69f - y) * 1.3f)
               || (x < .95f && y > smile && y < smile + .2f - .18f * x * x - (tooth > .3f ? .075f : 0));
    };
    Painted(
        p, 6.4f, 11, [](float t) { return 3.55f * std::pow(std::sin(3.14f * t), .6f); },
        [&](float a, float y) {
            if (isCarved(a, y)) return Paint(flame, Glow);
            const bool isEdge = isCarved(a - .04f, y) || isCarved(a + .04f, y) || isCarved(a, y + .03f);
            return Paint(isEdge ? Rgb(0x9a4410) : skin * (.8f + .3f * y), Metal);
        });
    Limb(p, {0, 6, 0}, {.3f, 7.1f, 0}, .66f, .4f, Rgb(0x6a7a34), Wood);
    Limb(p, {.3f, 7.1f, 0}, {1.2f, 7.7f, -.2f}, .4f, .32f, Rgb(0x6a7a34), Wood);
    for (const float x : {-1.4f, 1.4f}) AddMark("fire", p, x, -2.6f, 4.9f);
    for (const auto &[x, z, size] : {std::tuple(-2.9f, -2.8f, .7f), {2.6f, -3.1f, .85f}, {3.7f, -1.7f, .55f}})
        Pumpkin(p, x, z, size);
    Straw(p, r, 170, 2.3f, 3.9f, .5f);
}

inline void GreatTree(const Place &p, int, Random &r) {
    const Vec3 needles[] = {Rgb(0x35703c), Rgb(0x437f42), Rgb(0x387549)}, snow = Rgb(0xf2f6fc);
    const Vec3 baubles[] = {Rgb(0xd02424), Rgb(0xf0b83c), Rgb(0xd02424), Rgb(0x3f7fd0)};
    Drum(p, 0, 0, -.2f, 2, .45f, darkWood, Wood);
    constexpr int layers = 8;
    constexpr float high = 11.5f;
    const auto wide = [](float y) { return 3.3f * std::pow(1 - (y - 1) / high, .85f) + .1f; };
    for (int i = 0; i < layers; ++i) {
        const float y = 1 + high * i / (layers + .6f), radius = wide(y);
        const int boughs = 15 - i;
        for (int j = 0; j < boughs; ++j) {
            const float a = (j + .5f * (i % 2)) * 2 * pi / boughs, b = .75f * pi / boughs, far = radius * r(.9f, 1.1f);
            const Vec3 top = p(0, y + 2.5f - .12f * i, 0), tip = p(far * std::sin(a), y - .25f, far * std::cos(a));
            const Vec3 left = p(.8f * far * std::sin(a - b), y + .35f, .8f * far * std::cos(a - b)),
                       right = p(.8f * far * std::sin(a + b), y + .35f, .8f * far * std::cos(a + b));
            const Vec3 colour = needles[j % 3] * r(.85f, 1.15f);
            Tri(top, left, tip, colour, Leaf), Tri(top, tip, right, colour * .86f, Leaf);
            if (r() < .3f) Ball({tip, 0}, {0, .1f, 0}, {.28f, .09f, .28f}, 0, snow, Plaster, 6);
        }
    }
    for (int i = 0; i < 74; ++i) { // candles and baubles, in a spiral
        const float t = i / 74.f, y = 1.1f + (high - 1) * t, a = i * 1.02f, far = wide(y) * .97f + .05f;
        const Vec3 at{far * std::sin(a), y + .25f, far * std::cos(a)};
        if (i % 2)
            Ball(p, at, Vec3{1, 1, 1} * .2f, 0, {3.4f, 1.9f, .3f}, Glow, 6);
        else
            Ball(p, at, Vec3{1, 1, 1} * .3f, 0, baubles[i / 2 % 4] * 1.2f, Metal, 8);
    }
    const Vec3 star = p(0, high + 1.7f, -.1f);
    for (int i = 0; i < 10; ++i) {
        const auto on = [&](int k) {
            const float a = k * pi / 5, far = k % 2 ? .5f : 1.25f;
            return star + Vec3{far * std::sin(a), far * std::cos(a), 0};
        };
        Tri(star + Vec3{0, 0, -.3f}, on(i), on(i + 1), Vec3{3.4f, 2.3f, .5f} * (i % 2 ? 1 : .8f), Glow);
    }
    for (const auto &[x, y] : {std::pair(-1.f, 8.f), {.9f, 6.4f}, {-1.6f, 4.4f}, {1.9f, 3.2f}})
        AddMark("star", p, x, -wide(y), y);
    AddMark("star", p, 0, -.4f, high + 1.8f);
    ParcelsInSnow(p, r, .78f);
}

inline void GreatEgg(const Place &p, int, Random &r) {
    const Vec3 white = Rgb(0xfaf2e4), red = Rgb(0xd8385a), blue = Rgb(0x3f9fd8), yellow = Rgb(0xf4c838),
               green = Rgb(0x6fb83a);
    const auto paint = [&](float a, float y) {
        const float wave = std::fmod(a / pi * 8 + 8, 1.f), zigzag = std::abs(wave - .5f) * 2;
        if (y < .2f) return Paint(green, Metal);
        if (y < .25f || (y > .45f && y < .48f) || (y > .66f && y < .69f)) return Paint(white, Metal);
        if (y < .45f) return Paint(std::abs(y - .3f - .1f * zigzag) < .028f ? white : red, Metal);
        if (y < .66f) return Paint(std::hypot((wave - .5f) * .2f, y - .57f) < .058f ? red : yellow, Metal);
        if (y < .84f) return Paint(std::abs(y - .71f - .08f * zigzag) < .022f ? white : blue, Metal);
        return Paint(y < .87f ? white : red, Metal);
    };
    Painted(
        At(p, 0, 0, 0, .3f), 7.6f, 0,
        [](float t) { return 2.75f * std::sqrt(std::max(0.f, 1 - (2 * t - 1) * (2 * t - 1))) * (1.1f - .28f * t); },
        paint);
    Drum(p, 0, 0, 0, .7f, 2.8f, thatch, Plaster, 20); // its nest
    Straw(p, r, 190, 2.4f, 3.2f, 1.1f);
    constexpr uint32_t petals[] = {0xf4f0e8, 0xf2c83a, 0xe0609a, 0xa070d0, 0xf08a4a};
    for (int i = 0; i < 110; ++i) {
        const float a = r() * 2 * pi, far = r(3.1f, 3.8f);
        Ball(p, {far * std::sin(a), r(.1f, .5f), far * std::cos(a)}, Vec3{1, .8f, 1} * r(.2f, .32f), 0,
             i % 3 ? Rgb(petals[i % 5]) : Rgb(0x5f8f34), Leaf, 6);
    }
}

inline void LanternGate(const Place &p, int, Random &) {
    const Vec3 red = Rgb(0xc02420), tiles = Rgb(0x2f7a5a);
    for (const float s : {-1.f, 1.f}) {
        Box(p, s * 2.9f - .6f, 0, -.6f, s * 2.9f + .6f, .7f, .6f, paleStone, Stone);
        Drum(p, s * 2.9f, 0, .7f, 8.2f, .34f, red, Metal);
        for (const float y : {.8f, 6.4f}) Drum(p, s * 2.9f, 0, y, y + .3f, .42f, gold, Metal);
    }
    Box(p, -3.6f, 6.2f, -.25f, 3.6f, 6.9f, .25f, red, Metal),
        Box(p, -3.3f, 7.4f, -.25f, 3.3f, 8, .25f, red * .9f, Metal);
    Box(p, -1.1f, 6.3f, -.4f, 1.1f, 8, -.26f, gold, Metal),
        Box(p, -.9f, 6.5f, -.46f, .9f, 7.8f, -.4f, Rgb(0x23407a), Metal);
    constexpr int parts = 16;
    const auto roof = [&p](int i, float y, float z) { // with raised corners
        const float t = 2.f * i / parts - 1;
        return p(3.9f * t, y + 1.1f * t * t * t * t, z);
    };
    for (int i = 0; i < parts; ++i) {
        for (const float s : {-1.f, 1.f})
            Quad(roof(i, 8.1f, s * 1.5f), roof(i + 1, 8.1f, s * 1.5f), roof(i + 1, 9.5f, 0), roof(i, 9.5f, 0), tiles,
                 Roof);
        Rod(roof(i, 9.55f, 0), roof(i + 1, 9.55f, 0), .18f, gold, Metal),
            Rod(roof(i, 8.1f, -1.5f), roof(i + 1, 8.1f, -1.5f), .11f, gold, Metal);
    }
    const auto lantern = [&](float x, float y, float size) {
        Rod(p(x, y + size, -.1f), p(x, 6.3f, -.1f), .05f, darkWood, Wood, 5);
        Ball(p, {x, y, -.1f}, Vec3{1.1f, .9f, 1.1f} * size, 0, {1.3f, .07f, .03f}, Glow, 14);
        for (const float e : {-1.f, .8f})
            Drum(p, x, -.1f, y + e * size, y + (e + .22f) * size, .5f * size, gold, Metal);
        Rod(p(x, y - size, -.1f), p(x, y - 1.9f * size, -.1f), .1f * size + .03f, gold, Cloth, 6);
    };
    lantern(0, 4.3f, 1), lantern(-1.95f, 5.1f, .6f), lantern(1.95f, 5.1f, .6f);
    for (const float x : {-1.95f, 0.f, 1.95f}) AddMark("fire", p, x, -.8f, x ? 5.1f : 4.3f);
}

inline void PotOfGold(const Place &p, int, Random &r) { // at the end of a wooden rainbow
    constexpr uint32_t colours[] = {0xd8342c, 0xf08a2a, 0xf4cc3a, 0x5fae3a, 0x3f8fd8, 0x8a4fb0};
    constexpr int parts = 22;
    for (int band = 0; band < 6; ++band)
        for (int i = 0; i < parts; ++i) {
            const auto on = [&](int k) {
                const float a = k * pi / parts, far = 3.6f - .3f * band;
                return p(-far * std::cos(a), 2.4f * far * std::sin(a), 1.2f);
            };
            Rod(on(i), on(i + 1), .2f, Rgb(colours[band]) * 1.1f, Metal, 8);
        }
    Painted(
        At(p, 0, -.7f, 0, .3f), 3.6f, 0, [](float t) { return 2.5f * std::pow(std::sin(pi * (.1f + .72f * t)), .6f); },
        [](float, float y) { return Paint(y > .86f && y < .98f ? gold : Rgb(0x3a3f48), Metal); });
    for (int i = 0; i < 150; ++i) { // coins
        const float a = r() * 2 * pi, far = 1.7f * std::sqrt(r());
        const Place coin =
            At(p, far * std::sin(a), -.7f + far * std::cos(a), 0, 3.5f + .9f * (1 - far / 1.7f) + r(0, .2f));
        Drum(coin, 0, 0, 0, .1f, .34f, gold * r(.7f, 1.5f), Metal, 9);
    }
    for (int i = 0; i < 26; ++i) { // clover
        const float a = r() * 2 * pi, far = r(2.5f, 3.4f);
        for (int leaf = 0; leaf < 3; ++leaf)
            Ball(p,
                 {far * std::sin(a) + .2f * std::sin(leaf * 2.1f), .2f,
                  -.7f + far * std::cos(a) + .2f * std::cos(leaf * 2.1f)},
                 {.22f, .12f, .22f}, 0, Rgb(0x4f9a3a) * r(.8f, 1.2f), Leaf, 6);
    }
    for (const auto &[x, y] : {std::pair(-.9f, 4.2f), {.7f, 4.5f}, {1.4f, 3.9f}}) AddMark("star", p, x, -1.5f, y);
}

inline void Maypole(const Place &p, int, Random &r) {
    constexpr float high = 12;
    const Vec3 ribbons[] = {Rgb(0xd02c2c), Rgb(0xf6f0e4), Rgb(0x2f6ac0), Rgb(0xf6f0e4)};
    Drum(p, 0, 0, 0, .5f, 1.3f, paleStone, Stone, 18);
    for (int i = 0; i < 24; ++i) // a striped pole
        Drum(p, 0, 0, high * i / 24, high * (i + 1) / 24, .26f, ribbons[i % 4], Metal, 10);
    constexpr int count = 16;
    for (int i = 0; i < count; ++i) {
        const float a = i * 2 * pi / count;
        Vec3 last[2];
        for (int k = 0; k <= 10; ++k) { // it hangs through
            const float t = k / 10.f, far = 1.3f + 1.9f * t,
                        y = Mix(high - 1.6f, 1.1f, t) - 1.7f * std::sin(t * pi) * .5f;
            const auto on = [&](float s) { return p(far * std::sin(a + s), y, far * std::cos(a + s)); };
            const Vec3 now[] = {on(-.11f), on(.11f)};
            if (k) Quad(last[0], last[1], now[1], now[0], ribbons[i % 4], Cloth);
            last[0] = now[0], last[1] = now[1];
        }
        Drum(p, 3.2f * std::sin(a), 3.2f * std::cos(a), 0, 1.2f, .07f, darkWood, Wood, 6);
    }
    for (int i = 0; i < 90; ++i) { // its wreath
        const float a = i * 2 * pi / 45;
        Ball(p, {1.35f * std::sin(a) + r(-.15f, .15f), high - 1.5f + r(-.25f, .25f), 1.35f * std::cos(a)},
             Vec3{1, 1, 1} * r(.22f, .34f), 0, i % 4 ? Rgb(0x5f8f34) * r(.8f, 1.2f) : Rgb(i % 8 ? 0xf2c83a : 0xe05a6a),
             Leaf, 6);
    }
    Ball(p, {0, high + .3f, 0}, {.45f, .45f, .45f}, 0, gold, Metal);
}

inline const std::vector<BuildingKind> squareKinds{
    {"feast_halloween", GreatPumpkin, 1, .12f}, {"feast_christmas", GreatTree, 1, .2f},
    {"feast_spring", GreatEgg, 1, .2f},         {"feast_new_year", LanternGate, 1, .15f},
    {"feast_luck", PotOfGold, 1, .15f},         {"feast_summer", Maypole, 1, .2f}};
