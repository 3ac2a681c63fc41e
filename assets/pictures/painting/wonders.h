// The lesser wonders of a kingdom, each named after what it shows, on the same round terrace.
#pragma once
#include "figures.h"

inline void Terrace(const Place &p, Random &r, float radius = 8.4f) {
    for (int i = 0; i < 2; ++i)
        Drum(p, 0, 0, 0, .7f * (i + 1), radius - i * .9f, paleStone * (.9f + i * .07f), Stone, 26);
    Steps(p, 0, .5f - radius, 1.9f, 4, paleStone);
    for (const float s : {-1.f, 1.f})
        SmallTree(p, s * (radius - .6f), -6.4f, 1.2f, r), Bush(p, s * 3.6f, -.4f - radius, .7f, r);
}
// Leaves around a point, dense enough to hide what is behind them.
inline void Foliage(const Place &p, Vec3 at, Vec3 size, Vec3 colour, Random &r, int leaves, float leaf = .42f) {
    Ball(p, at, size * .8f, 0, colour * .55f, Leaf);
    for (int i = 0; i < leaves; ++i) {
        const Vec3 n = Unit({r(-1, 1), r(-.7f, 1), r(-1, 1)}), on = n * size * r(.82f, 1.08f);
        const Vec3 u = Unit(Cross(n, {r(-1, 1), r(-1, 1), r(-1, 1)})) * leaf,
                   v = Unit(Cross(n, u) + n * r(-.5f, .5f)) * leaf;
        const Vec3 c = p(at.x + on.x, at.y + on.y, at.z + on.z);
        Tri(c - u * .6f, c + u * .6f, c + v * 1.3f, colour * r(.7f, 1.2f), Leaf);
    }
}
inline void Pillar(const Place &p, float x, float z, float y, float h, float r, Vec3 colour = paleStone * 1.1f) {
    Drum(p, x, z, y, y + .4f, r * 1.35f, colour, Stone, 12),
        Drum(p, x, z, y + .3f, y + h - .3f, r, colour, Plaster, 12);
    Drum(p, x, z, y + h - .4f, y + h, r * 1.35f, colour, Stone, 12);
}

inline void HangingGardens(const Place &p, int, Random &r) {
    const Vec3 greens[] = {Rgb(0x5f8a2e), Rgb(0x7a9a34), Rgb(0x4f7c2c)},
               blossom[] = {Rgb(0xf09ac0), Rgb(0xf6e060), Rgb(0xf8f0e0)};
    constexpr int levels = 4;
    for (int i = 0; i < levels; ++i) {
        const float w = 8.4f - i * 1.95f, d = 7 - i * 1.6f, low = i * 3.f, high = low + 3;
        Box(p, -w, low, -d, w, high, d, paleStone * (.92f + .05f * i), Stone);
        Box(p, -w - .2f, high - .35f, -d - .2f, w + .2f, high + .15f, d + .2f, paleStone * 1.08f, Stone);
        for (float x = .8f - w; x < w - .5f; x += 1.55f) // arches
            if (i || std::abs(x) > 1.6f)
                Box(p, x - .42f, low + .3f, -d - .06f, x + .42f, low + 1.9f, -d + .1f, Rgb(0x6a5844), Plaster);
        for (float z = .8f - d; z < d - .5f; z += 1.55f)
            Box(p, w - .1f, low + .3f, z - .42f, w + .06f, low + 1.9f, z + .42f, Rgb(0x6a5844), Plaster);
        const float step = i == levels - 1 ? 1.3f : 1.15f;
        for (float x = -w + .5f; x < w; x += step) { // plants hang over the edge
            if (std::abs(x) < 1.2f) continue;
            Foliage(p, {x, high + .3f, -d + .35f}, Vec3{.75f, .6f, .55f} * r(.8f, 1.25f), greens[int(r() * 2.99f)], r,
                    46, .3f);
            for (int k = 0; k < int(r(0, 6)); ++k)
                Ball(p, {x + r(-.25f, .25f), high - .2f - k * .33f, -d - .16f}, Vec3{.34f, .26f, .18f}, 0,
                     k % 3 == 1 ? blossom[int(r() * 2.99f)] : greens[k % 3], Leaf, 7);
        }
        for (float z = -d + 1.2f; z < d; z += 1.25f)
            Foliage(p, {w - .35f, high + .3f, z}, Vec3{.55f, .6f, .7f} * r(.8f, 1.2f), greens[int(r() * 2.99f)], r, 40,
                    .3f);
    }
    for (int i = 0; i < levels; ++i) // water falls from one to the next
        Box(p, -.75f, i * 3.f, -7.12f + i * 1.6f, .75f, i * 3.f + 3.1f, -6.9f + i * 1.6f, Rgb(0x9ad0ec) * 1.15f, Metal);
    Drum(p, 0, -8.2f, 0, .5f, 1.9f, paleStone, Stone, 18), Drum(p, 0, -8.2f, .4f, .54f, 1.6f, Rgb(0x4aa0c8), Metal, 18);
    for (const auto &[x, z] : {std::pair(-1.4f, .8f), {1.3f, 1.f}, {0.f, -.3f}})
        SmallTree({p(x, 12, z), 0}, 0, 0, r(1.5f, 1.9f), r);
}

inline void Lighthouse(const Place &p, int, Random &r) {
    Terrace(p, r);
    for (int i = 0; i < 16; ++i) {
        const float a = r() * 2 * pi;
        Rocks(p, 5 * std::cos(a), 4.6f * std::sin(a) + 1, Vec3{r(1, 2.1f), r(1.4f, 2.6f), r(1, 2)}, r, rock);
    }
    constexpr int bands = 7;
    const Vec3 white = Rgb(0xf4ecdc), red = Rgb(0xb83226);
    const float foot = 1.3f, band = 2.15f;
    const auto wide = [](float t) { return 3.3f - 1.5f * t; };
    for (int i = 0; i < bands; ++i)
        for (int k = 0; k < 22; ++k) {
            const auto at = [&](float t, float a) {
                const float w = wide(t);
                return p(w * std::sin(a * pi / 11), foot + t * bands * band, w * std::cos(a * pi / 11));
            };
            const float low = i / float(bands), high = (i + 1.f) / bands;
            Quad(at(low, k), at(low, k + 1), at(high, k + 1), at(high, k), i % 2 ? red : white, Plaster);
        }
    const float top = foot + bands * band;
    for (int i = 0; i < 4; ++i) {
        const Place w{p(0, 0, 0), pi + (i % 2 ? .5f : -.3f)};
        Window(w, 0, foot + 2.6f + i * 3, wide((2.6f + i * 3) / (bands * band)) + .08f, .34f, 1.2f, false, i % 2 == 0);
    }
    Drum(p, 0, 0, top - .1f, top + .5f, 2.6f, stone, Stone, 22);
    for (int i = 0; i < 12; ++i) {
        const float a = i * pi / 6;
        Rod(p(2.4f * std::sin(a), top + .4f, 2.4f * std::cos(a)), p(2.4f * std::sin(a), top + 1.4f, 2.4f * std::cos(a)),
            .08f, gold, Metal, 5);
        if (i % 2) Drum(p, 1.5f * std::sin(a), 1.5f * std::cos(a), top + .4f, top + 3.3f, .13f, darkWood, Wood, 6);
    }
    Drum(p, 0, 0, top + 1.3f, top + 1.5f, 2.45f, gold, Metal, 22);
    Ball(p, {0, top + 1.9f, 0}, {1.15f, 1.3f, 1.15f}, 0, Vec3{4, 2.6f, .8f}, Glow, 14);
    Cone(p, 0, 0, top + 3.1f, 2.4f, 2.6f, red, Roof, 18), Ball(p, {0, top + 6, 0}, {.35f, .55f, .35f}, 0, gold, Metal);
    Hall(At(p, 4.6f, -2.6f, -.3f, 1.2f), 1.7f, 1.5f, 2.6f, 1.5f, StyleOf(3, Rgb(0x3f6a9e)), r, 1);
}

inline void SingingStatue(const Place &p, int, Random &r) {
    Terrace(p, r);
    const Vec3 marble = Rgb(0xeae2d2);
    Drum(p, 0, 0, 1.3f, 3.4f, 3.4f, stone, Stone, 24), Drum(p, 0, 0, 3.2f, 3.8f, 3.8f, paleStone, Stone, 24);
    const Place s = At(p, 0, 0, 0, 3.6f);
    constexpr int folds = 26; // of her dress
    const float rows[][2] = {{0, 2.7f}, {2.4f, 2.15f}, {5, 1.45f}, {6.4f, 1.2f}, {8.4f, 1.55f}, {9.5f, 1.1f}};
    for (int i = 0; i + 1 < 6; ++i)
        for (int k = 0; k < folds; ++k) {
            const auto on = [&](int row, int f) {
                const float a = f * 2 * pi / folds, w = rows[row][1] * (1 + (row < 3 ? .09f : .02f) * (f % 2 ? 1 : -1));
                return s(w * std::sin(a), rows[row][0], w * .8f * std::cos(a));
            };
            Quad(on(i, k), on(i, k + 1), on(i + 1, k + 1), on(i + 1, k), marble * (k % 2 ? 1.04f : .93f), Plaster);
        }
    Drum(s, 0, 0, 6.2f, 6.7f, 1.3f, gold, Metal, 18);
    Limb(s, {0, 9.2f, 0}, {0, 10.2f, -.1f}, .5f, .42f, marble, Plaster);
    Ball(s, {0, 11.1f, -.25f}, {.95f, 1.15f, 1}, -.25f, marble * 1.06f, Plaster, 16); // looks up
    Ball(s, {0, 11.3f, .2f}, {1.12f, 1.15f, 1.05f}, 0, marble * .84f, Plaster, 14),
        Ball(s, {0, 10.3f, .85f}, {.7f, 1.1f, .5f}, 0, marble * .84f, Plaster, 12);
    Ball(s, {0, 10.75f, -1.13f}, {.22f, .3f, .14f}, 0, Rgb(0x5a4634), Plaster, 8); // her open mouth
    for (const float k : {-1.f, 1.f})
        Ball(s, {k * .36f, 11.3f, -1.1f}, {.15f, .07f, .08f}, 0, Rgb(0x6a5846), Plaster, 7);
    Drum(s, 0, 0, 11.75f, 12.1f, 1.04f, gold, Metal, 18);
    Limb(s, {-1.3f, 8.9f, 0}, {-2.9f, 9.9f, -.9f}, .5f, .4f, marble, Plaster),
        Limb(s, {-2.9f, 9.9f, -.9f}, {-3.5f, 12, -1.3f}, .4f, .28f, marble, Plaster);
    Limb(s, {1.3f, 8.9f, 0}, {2.3f, 7, -.8f}, .5f, .4f, marble, Plaster),
        Limb(s, {2.3f, 7, -.8f}, {1.5f, 6.7f, -1.9f}, .38f, .28f, marble, Plaster);
    for (const float k : {-1.f, 1.f}) { // a harp
        const Vec3 foot{1.5f, 5.2f, -2}, side = foot + Vec3{k * 1.25f, 1.6f, 0}, tip = foot + Vec3{k * .95f, 3.7f, 0};
        Limb(s, foot, side, .2f, .2f, gold), Limb(s, side, tip, .2f, .16f, gold);
        if (k > 0) Limb(s, foot + Vec3{-1, 3.5f, 0}, foot + Vec3{1, 3.5f, 0}, .15f, .15f, gold);
    }
    for (int i = -2; i <= 2; ++i)
        Rod(s(1.5f + i * .32f, 5.4f, -2), s(1.5f + i * .32f, 8.7f, -2), .035f, Rgb(0xf6f0e0), Metal, 4);
}

inline void CrystalSpring(const Place &p, int, Random &r) {
    Terrace(p, r);
    const Vec3 water = Rgb(0x3f9cc4), glow{.5f, 1.9f, 2.4f};
    Drum(p, 0, 0, 1.3f, 2.6f, 6.6f, stone, Stone, 28), Drum(p, 0, 0, 2.5f, 2.66f, 6, water, Metal, 28);
    Drum(p, 0, 0, 2.5f, 5, 1.3f, stone, Stone, 16), Drum(p, 0, 0, 4.6f, 5.4f, 3.6f, paleStone, Stone, 24),
        Drum(p, 0, 0, 5.3f, 5.5f, 3.2f, water * 1.2f, Metal, 24);
    for (int i = 0; i < 12; ++i) { // runs over
        const float a = i * pi / 6;
        const Place side{p(0, 0, 0), a};
        Quad(side(-.42f, 5.4f, 3.66f), side(.42f, 5.4f, 3.66f), side(.5f, 2.6f, 4.15f), side(-.5f, 2.6f, 4.15f),
             Rgb(0xa8dcf2) * 1.15f, Metal);
        Ball(side, {0, 2.66f, 4.2f}, {.62f, .2f, .4f}, 0, Rgb(0xe8f6fc), Plaster, 8);
    }
    Crystal(At(p, 0, 0, 0, 5.2f), 0, 0, 9.6f, glow);
    for (int i = 0; i < 6; ++i) {
        const float a = (i + .5f) * pi / 3;
        Pillar(p, 7.1f * std::sin(a), 7.1f * std::cos(a), 1.3f, 4.4f, .42f);
        Crystal(At(p, 7.1f * std::sin(a), 7.1f * std::cos(a), 0, 5.6f), 0, 0, 2.2f, glow);
    }
}

inline void GreatLibrary(const Place &p, int, Random &r) {
    Terrace(p, r, 9.2f);
    const Place t = At(p, 0, .6f, 0, 1.3f);
    const Vec3 roof = Rgb(0x3f7a6c);
    Box(t, -6.4f, 0, -3.6f, 6.4f, 6.4f, 4.6f, paleStone, Stone);
    for (int i = 0; i < 7; ++i) Pillar(t, -6 + i * 2.f, -5.2f, 0, 6.4f, .48f);
    for (int i = 0; i < 4; ++i) Pillar(t, 7.2f, -5.2f + i * 3.1f, 0, 6.4f, .48f);
    Box(t, -7, 6.3f, -5.9f, 7.8f, 7.3f, 4.8f, paleStone * 1.08f, Stone);
    for (int i = 0; i < 6; ++i) Window(t, -5 + i * 2.f, 1.4f, -3.7f, .5f, 3.2f, false, i % 2 == 0);
    Gable(At(t, -3.6f, -.5f), 3.3f, 5.2f, 7.2f, 2.2f, roof, paleStone, .3f),
        Gable(At(t, 4.2f, -.5f), 3.3f, 5.2f, 7.2f, 2.2f, roof, paleStone, .3f);
    Drum(t, .3f, -.4f, 7, 9.8f, 3.7f, paleStone, Stone, 24), Drum(t, .3f, -.4f, 9.6f, 10.1f, 4, gold, Metal, 24);
    for (int i = 0; i < 12; ++i) {
        const Place side{t(.3f, 0, -.4f), i * pi / 6};
        Window(side, 0, 7.6f, 3.76f, .32f, 1.5f, false, i % 2 == 0);
    }
    Dome(t, .3f, 10, -.4f, 3.5f, roof * 1.15f), Ball(t, {.3f, 13.9f, -.4f}, {.4f, .8f, .4f}, 0, gold, Metal);
    const Place book = At(p, 0, -7.2f, 0, 1.2f); // an open one of stone
    Drum(book, 0, 0, 0, 1.5f, .7f, stone, Stone, 14);
    for (const float s : {-1.f, 1.f}) {
        Quad(book(0, 1.7f, -.9f), book(0, 2.6f, .7f), book(s * 1.9f, 3, .7f), book(s * 1.9f, 2.1f, -.9f), Rgb(0xf8f0da),
             Plaster);
        Quad(book(0, 1.5f, -.96f), book(0, 1.72f, -.96f), book(s * 2, 2.12f, -.96f), book(s * 2, 1.85f, -.96f),
             Rgb(0xa8322a), Metal);
        for (int i = 0; i < 5; ++i) {
            const float z = -.6f + i * .24f, y = 1.9f + i * .135f;
            Quad(book(s * .35f, y + .06f, z), book(s * .35f, y + .11f, z + .09f), book(s * 1.6f, y + .37f, z + .09f),
                 book(s * 1.6f, y + .32f, z), Rgb(0x6a5038), Plaster);
        }
    }
}

inline void GiantOak(const Place &p, int, Random &r) {
    Terrace(p, r);
    const Vec3 bark = Rgb(0x6a4a30), greens[] = {Rgb(0x5f8a2e), Rgb(0x74992f), Rgb(0x4f7c2c), Rgb(0x88a038)};
    Drum(p, 0, 0, 1.3f, 1.5f, 6.9f, Rgb(0x6f8f3a), Plaster, 26);
    for (int i = 0; i < 9; ++i) { // roots
        const float a = i * 2 * pi / 9 + r(-.2f, .2f), far = r(3.6f, 5.2f);
        Limb(p, {1.3f * std::sin(a), 3.2f, 1.3f * std::cos(a)}, {far * std::sin(a), 1.4f, far * std::cos(a)}, .85f,
             .28f, bark, Wood);
    }
    Limb(p, {0, 1.6f, 0}, {.3f, 6, .1f}, 2.25f, 1.7f, bark, Wood),
        Limb(p, {.3f, 6, .1f}, {0, 10, 0}, 1.7f, 1.1f, bark, Wood);
    for (int i = 0; i < 34; ++i) {
        const float a = i * 2.4f, up = (i + .5f) / 34,
                    wide = 7.6f * std::sqrt(std::max(0.f, 1 - std::pow(std::abs(up * 1.5f - .5f), 2.2f)));
        const float far = i % 3 == 2 ? wide * .45f : wide * r(.82f, 1);
        const Vec3 at{far * std::sin(a), 7.6f + 8.4f * up, far * .92f * std::cos(a)};
        if (i % 3 == 0) Limb(p, {.1f, 6.5f + 2 * up, 0}, at, .75f, .25f, bark, Wood);
        Foliage(p, at, Vec3{2.5f, 1.9f, 2.4f} * r(.82f, 1.12f), greens[i % 4] * r(.9f, 1.1f), r, 330, .44f);
    }
    Box(p, -.62f, 1.4f, -2.5f, .62f, 3.2f, -1.9f, darkWood, Wood); // somebody lives in it
    Ball(p, {0, 3.2f, -2.05f}, {.72f, .5f, .5f}, 0, darkWood, Wood),
        Window(p, 1.15f, 4.4f, -1.92f, .3f, .7f, false, true);
    for (const float s : {-1.f, 1.f})
        Drum(p, s * 1.9f, -5.6f, 1.3f, 2.7f, .24f, stone, Stone),
            Ball(p, {s * 1.9f, 3, -5.6f}, {.34f, .4f, .34f}, 0, Vec3{3.4f, 2, .6f}, Glow);
}

inline void HallOfHeroes(const Place &p, int, Random &r) {
    Terrace(p, r, 9.4f);
    const Place t = At(p, 0, 1.6f, 0, 1.3f);
    const Style style{Rgb(0xd8c49c), Rgb(0x9a3a28), gold, Stone, false, true};
    Hall(t, 4.8f, 6, 6, 5.6f, style, r, 2, true);
    for (const float s : {-1.f, 1.f}) {
        for (int i = 0; i < 5; ++i) { // shields along the wall
            const Vec3 at{s * 4.95f, 4.2f, -4.6f + i * 2.3f};
            Ball(t, at, {.14f, .85f, .85f}, 0, i % 2 ? Rgb(0x2f62b0) : Rgb(0xb02820), Metal, 12),
                Ball(t, at, {.24f, .3f, .3f}, 0, gold, Metal, 8);
        }
        Banner(t, s * 2.9f, 1.4f, -6.2f, .62f, 3.8f, s < 0 ? Rgb(0x2f62b0) : Rgb(0xb02820));
        Limb(t, {s * .1f, 11.4f, -6.6f}, {s * 1.5f, 13, -7.2f}, .3f, .12f, gold); // horns of its gable
        // A hero of bronze with his sword before him
        const Place hero = At(p, s * 6.6f, -4.9f, 0, 1.3f);
        const Vec3 bronze = Rgb(0xc08a4a);
        Drum(hero, 0, 0, 0, 1.6f, 1.3f, stone, Stone, 16);
        const Place k = At(hero, 0, 0, 0, 1.5f);
        for (const float f : {-1.f, 1.f}) {
            Limb(k, {f * .42f, 2, 0}, {f * .5f, .25f, 0}, .4f, .3f, bronze);
            Limb(k, {f * 1, 3.8f, 0}, {f * .35f, 2.9f, -.9f}, .36f, .28f, bronze),
                Ball(k, {f * 1, 3.95f, 0}, {.5f, .4f, .48f}, 0, gold, Metal);
        }
        Ball(k, {0, 3, 0}, {.95f, 1.2f, .65f}, 0, bronze, Metal),
            Ball(k, {0, 4.8f, 0}, {.48f, .56f, .5f}, 0, bronze * 1.1f, Metal);
        Cone(k, 0, 0, 5.1f, .52f, .7f, gold, Metal, 12);
        Rod(k(0, 0, -1.1f), k(0, 3, -1), .13f, Rgb(0xe8f0f4), Metal, 6),
            Rod(k(-.6f, 2.7f, -1), k(.6f, 2.7f, -1), .1f, gold, Metal, 6);
        Drum(p, s * 3.2f, -8.2f, 1, 2.4f, .35f, iron, Metal), Fire(p, s * 3.2f, 2.3f, -8.2f, .62f);
    }
}

inline void SunkenBridge(const Place &p, int, Random &r) { // its lake is the picture's ground
    const Vec3 wall = stone * .96f;
    const auto pier = [&](float x, float sink) {
        Box(p, x - .9f, -1, -2.1f, x + .9f, 4.2f - sink, 2.1f, wall, Stone);
        Box(p, x - 1.2f, -1, -2.5f, x + 1.2f, .9f, 2.5f, wall * .8f, Stone);
        for (int i = 0; i < 4; ++i) Ball(p, {x + r(-1, 1), .4f, -2.5f}, Vec3{.5f, .3f, .2f}, 0, Rgb(0x5a7a34), Leaf, 7);
    };
    const auto span = [&](float from, float to, float y0, float y1) { // an arch between piers, and its road
        constexpr int parts = 12;
        for (int i = 0; i < parts; ++i) {
            const float a = i / float(parts), b = (i + 1.f) / parts, x0 = Mix(from, to, a), x1 = Mix(from, to, b);
            const float top = Mix(y0, y1, (a + b) / 2),
                        low = top - 3.6f + 2.7f * std::sqrt(std::max(0.f, 1 - std::pow(a + b - 1, 2.f)));
            Box(p, x0, low, -1.9f, x1, top, 1.9f, wall * (i % 2 ? 1 : .95f), Stone);
            if (i % 2 == 0)
                for (const float s : {-1.f, 1.f})
                    Box(p, x0, top, s * 1.9f - .22f, x1, top + .8f, s * 1.9f + .22f, paleStone, Stone);
        }
    };
    for (const float x : {-10.2f, -4.9f, 5.4f, 10.2f}) pier(x, std::abs(x) < 6 ? .4f : 0);
    span(-9.4f, -5.6f, 4.4f, 4.1f), span(6.2f, 9.4f, 4.1f, 4.4f);
    span(-4.2f, -1.8f, 4, 3), Box(p, -6, 3.4f, -1.9f, -4, 4.1f, 1.9f, wall, Stone),
        Box(p, 4.4f, 3.4f, -1.9f, 6.4f, 4.1f, 1.9f, wall, Stone);
    const Place fallen{p(1.4f, -.9f, .2f), p.turn + .35f}; // the part that lies in the water
    Box(fallen, -1.6f, 0, -1.7f, 1.5f, 1.6f, 1.7f, wall * .85f, Stone),
        Box(fallen, -1.6f, 1.6f, -1.9f, 1, 2.2f, -1.5f, paleStone * .9f, Stone);
    for (int i = 0; i < 12; ++i)
        Rocks(p, r(-2.4f, 4.6f), r(-3.4f, 2.6f), Vec3{r(.5f, 1.1f), r(.6f, 1.2f), r(.5f, 1)}, r, stone * .85f);
    for (const float s : {-1.f, 1.f}) {
        for (const float z : {-1.f, 1.f}) Turret(p, s * 10.6f, z * 2.4f, 1.25f, 8.4f, 3.4f, wall, Rgb(0x3f6a9e), true);
        Box(p, s * 10.6f - .8f, 6.4f, -2, s * 10.6f + .8f, 8.6f, 2, wall, Stone),
            Banner(p, s * 10.6f, 4.4f, -3.8f, .55f, 2.4f, Rgb(0x2f62b0));
        SmallTree(p, s * 12.6f, -3.6f, 1.3f, r), SmallTree(p, s * 12.8f, 3.4f, 1.5f, r), Bush(p, s * 11.8f, -5, .8f, r);
    }
}

// --- Those of the super kingdom: four towers and four temples

inline Place ElementTower(const Place &p, Random &r, Vec3 wall, Vec3 trim) { // returns the place on top
    Terrace(p, r);
    Drum(p, 0, 0, 1.3f, 3, 4.3f, wall * .85f, Stone, 24), Drum(p, 0, 0, 2.8f, 13, 3, wall, Stone, 24);
    for (const float y : {3.f, 7.6f, 12.2f}) Drum(p, 0, 0, y, y + .5f, 3.25f, trim, Metal, 24);
    Drum(p, 0, 0, 12.6f, 14.4f, 3.9f, wall * 1.06f, Stone, 24);
    for (int i = 0; i < 9; ++i) {
        const Place side{p(0, 0, 0), i * 2 * pi / 9};
        Box(side, -.7f, 14.3f, 3.3f, .7f, 15.5f, 3.9f, wall * 1.06f, Stone);
        Window(side, 0, 5 + i % 3 * 2.3f, 3.08f, .3f, 1.3f, false, i % 2 == 0);
    }
    for (const float s : {-1.f, 1.f}) Turret(p, s * 6.6f, 2, 1.1f, 6.5f, 3, wall, trim, true);
    return At(p, 0, 0, 0, 14.4f);
}
inline void TowerOfFire(const Place &p, int, Random &r) {
    const Place top = ElementTower(p, r, Rgb(0x9a7468), Rgb(0xc8642a));
    Drum(top, 0, 0, 0, 1.2f, 2.2f, iron, Metal, 18);
    Fire(top, 0, 1, 0, 2.6f), Fire(top, .9f, .9f, -.6f, 1.6f), Fire(top, -.9f, .9f, -.3f, 1.7f);
    for (const float s : {-1.f, 1.f})
        Drum(p, s * 3.4f, -6.4f, 1.3f, 2.8f, .5f, iron, Metal, 10), Fire(p, s * 3.4f, 2.6f, -6.4f, .9f);
}
inline void TowerOfIce(const Place &p, int, Random &r) {
    const Place top = ElementTower(p, r, Rgb(0xc4d4e4), Rgb(0x6fa8d8));
    const Vec3 ice{.9f, 1.7f, 2.3f};
    Crystal(top, 0, 0, 7, ice);
    for (int i = 0; i < 7; ++i) {
        const float a = i * 2 * pi / 7 + .3f;
        Crystal(At(p, 0, 0, 0, 1.3f), 5.4f * std::sin(a), 5.4f * std::cos(a), r(1.8f, 3.4f), ice);
        Cone(top, 3.7f * std::sin(a), 3.7f * std::cos(a), -1.6f, .28f, -r(1, 2), Rgb(0xd8eefa), Metal, 6);
    }
}
inline void TowerOfStorms(const Place &p, int, Random &r) {
    const Place top = ElementTower(p, r, Rgb(0x8a86a4), Rgb(0xe0b840));
    for (int i = 0; i < 26; ++i) { // a cloud that stays
        const float a = r() * 2 * pi, d = 3.6f * std::sqrt(r());
        Ball(top, {d * std::cos(a), 4.6f + r(-.5f, .7f), .8f * d * std::sin(a)}, Vec3{1.5f, .95f, 1.4f} * r(.7f, 1.15f),
             0, Mix(Rgb(0x8c90b0), Rgb(0xe8ecf8), r()), Plaster, 11);
    }
    for (const float s : {-1.f, 1.f}) { // and its lightning
        const Vec3 bolt[] = {
            {s * 1.2f, 4, -2.6f}, {s * 2.6f, 1.6f, -3.2f}, {s * 1.9f, 1.4f, -3.3f}, {s * 3.8f, -2.6f, -3.6f}};
        for (int i = 0; i < 3; ++i)
            Rod(top(bolt[i].x, bolt[i].y, bolt[i].z), top(bolt[i + 1].x, bolt[i + 1].y, bolt[i + 1].z), .2f - .04f * i,
                Vec3{3.4f, 2.9f, 1.2f}, Glow, 5);
    }
    Rod(top(0, 0, 0), top(0, 4, 0), .2f, gold, Metal, 8);
}
inline void TowerOfStone(const Place &p, int, Random &r) {
    const Place top = ElementTower(p, r, Rgb(0xa89a84), Rgb(0x7a7064));
    for (int i = 0; i < 13; ++i) { // grown out of the rock
        const float a = r() * 2 * pi;
        Rocks(At(p, 0, 0, 0, 1.2f), 4.4f * std::sin(a), 4.4f * std::cos(a), Vec3{r(1.1f, 2.1f), r(2, 5.5f), r(1, 1.9f)},
              r, Rgb(0x9c9080));
    }
    Rocks(top, 0, 0, {2.3f, 4.4f, 2.1f}, r, Rgb(0xb4a894)),
        Rocks(top, 1.4f, -.8f, {1.2f, 2.4f, 1.1f}, r, Rgb(0xa49884));
}

inline void TempleOfSun(const Place &p, int, Random &r) {
    Shrine(p, r, Rgb(0xe8d8b4), Rgb(0xd88a24), {3.2f, 2, .5f});
    const Place s = At(p, 0, 0, 0, 15.6f);
    Rod(s(0, -3, 0), s(0, -1.6f, 0), .25f, gold, Metal, 8),
        Rod(s(0, 0, -.2f), s(0, 0, .2f), 1.5f, gold * 1.15f, Metal, 26);
    for (int i = 0; i < 14; ++i) {
        const float a = i * pi / 7, long_ = i % 2 ? 2.3f : 2.9f;
        const auto at = [&](float far, float turn) { return s(far * std::sin(turn), far * std::cos(turn), -.05f); };
        Tri(at(1.55f, a - .17f), at(1.55f, a + .17f), at(long_, a), gold * 1.2f, Metal);
    }
}
inline void TempleOfMoon(const Place &p, int, Random &r) {
    Shrine(p, r, Rgb(0xb8bcd4), Rgb(0x3a4a8e), {1.4f, 1.8f, 2.8f});
    const Place s = At(p, 0, 0, 0, 15.4f);
    Rod(s(0, -3, 0), s(0, -1.6f, 0), .22f, gold, Metal, 8);
    for (int i = -16; i <= 16; ++i) { // a crescent
        const float a = i * .135f + pi, w = .12f + .52f * std::cos(i * .094f);
        Ball(s, {1.7f * std::sin(a), 1.7f * std::cos(a), 0}, {w, w, w * .6f}, 0, Rgb(0xf0f2fa) * 1.25f, Metal, 9);
    }
}
inline void TempleOfStars(const Place &p, int, Random &r) {
    Shrine(p, r, Rgb(0xc4b4d0), Rgb(0x6a3a9a), {2.2f, 1, 2.8f});
    for (const auto &[x, y, size] : {std::array{0.f, 15.4f, 1.7f}, {-3.1f, 13.2f, 1.05f}, {3.1f, 13.4f, 1.05f}}) {
        const Place s = At(p, x, -.6f, 0, y);
        Rod(s(0, -2.6f, 0), s(0, 0, 0), .14f, gold, Metal, 7);
        for (int i = 0; i < 5; ++i) {
            const float a = i * 2 * pi / 5;
            const auto at = [&, size = size](float far, float turn, float z) {
                return s(size * far * std::sin(turn), size * far * std::cos(turn), z);
            };
            for (const float side : {-1.f, 1.f})
                Tri(at(1, a, 0), at(.45f, a + side * pi / 5, 0), s(0, 0, -.4f * size), gold * (side < 0 ? 1.3f : 1),
                    Metal);
        }
    }
}
inline void TempleOfDeep(const Place &p, int, Random &r) {
    Shrine(p, r, Rgb(0xa8c4c0), Rgb(0x1f6a86), {.4f, 1.9f, 2.2f});
    const Place s = At(p, 0, 0, 0, 12.6f);
    Limb(s, {0, 0, 0}, {0, 5.4f, 0}, .24f, .2f, gold); // a trident
    for (const float k : {-1.f, 0.f, 1.f}) {
        if (k != 0)
            Limb(s, {0, 2.4f, 0}, {k * 1.4f, 3, 0}, .2f, .2f, gold),
                Limb(s, {k * 1.4f, 3, 0}, {k * 1.4f, 4.8f, 0}, .2f, .17f, gold);
        Cone(s, k * 1.4f, 0, k == 0 ? 5.3f : 4.7f, .42f, 1.1f, gold, Metal, 8);
    }
    for (const float k : {-1.f, 1.f}) // a pool at each side
        Drum(p, k * 4.4f, -7.6f, 0, .8f, 1.7f, Rgb(0xa8c4c0), Stone, 18),
            Drum(p, k * 4.4f, -7.6f, .7f, .84f, 1.4f, Rgb(0x3fa4c8), Metal, 18);
}
