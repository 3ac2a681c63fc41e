// Famous places, which appear in only one of the sibling games.
#pragma once
#include "wonders.h"

inline void Greenwood(const Place &p, int, Random &r) { // old oaks, with people hiding among them
    const Vec3 bark = Rgb(0x6a4a30), greens[] = {Rgb(0x4f7c2c), Rgb(0x5f8a2e), Rgb(0x74992f)};
    constexpr float oaks[][3] = {
        {-5.6f, 1.6f, 1}, {5.2f, 2.6f, 1.1f}, {.2f, 6.6f, 1.35f}, {-7.2f, 7, .9f}, {7.6f, 8, .9f}};
    for (const auto &[x, z, size] : oaks) {
        const Place t = At(p, x, z);
        for (int i = 0; i < 6; ++i) // roots
            Limb(t, {0, 1.1f * size, 0}, {1.9f * size * std::sin(i * 1.05f), 0, 1.9f * size * std::cos(i * 1.05f)},
                 .5f * size, .15f, bark, Wood);
        Limb(t, {0, 0, 0}, {.2f, 5 * size, 0}, .95f * size, .65f * size, bark, Wood);
        for (int i = 0; i < 11; ++i) {
            const float a = i * 2.4f, up = i / 10.f, wide = (i % 3 ? 2.7f : 1.2f) * size * (1.15f - .6f * up);
            Foliage(t, Vec3{wide * std::sin(a), (4.6f + 4 * up) * size, wide * std::cos(a)},
                    Vec3{1.9f, 1.5f, 1.9f} * size, greens[i % 3] * r(.9f, 1.1f), r, 240, .42f);
        }
    }
    Fire(p, -.3f, 0, -2.6f, .8f);
    Rocks(p, -.3f, -2.6f, {1.2f, .35f, 1.2f}, r, stone);
    for (const auto &[x, z] : {std::pair(-2.6f, -2.4f), {1.9f, -3}, {.4f, -.4f}}) Person(p, x, z, Rgb(0x3f7a34));
    Cone(At(p, 3.9f, -1.6f), 0, 0, 0, 1.7f, 2.7f, Rgb(0x8f8a52), Plaster, 9); // a tent
}

inline void WhiteCastle(const Place &p, int, Random &r) { // on its hill, with more towers than any other
    const Vec3 white = Rgb(0xf0eadc), blue = Rgb(0x2f62b0);
    for (int i = 0; i < 3; ++i)
        Drum(p, 0, 0, i * .9f, .9f * (i + 1), 9 - i * .8f, i % 2 ? Rgb(0x7f9a48) : Rgb(0x6f8f3a), Plaster, 26);
    Steps(p, 0, -7.9f, 1.5f, 5, paleStone);
    const Place t = At(p, 0, 0, 0, 2.7f);
    constexpr int towers = 8;
    const auto corner = [&t](int i) {
        const float a = (i + .5f) * 2 * pi / towers;
        return t(6.4f * std::sin(a), 0, 6.4f * std::cos(a));
    };
    for (int i = 0; i < towers; ++i) {
        Wall(corner(i), corner(i + 1), 2.9f, white * .96f);
        Tower(corner(i), .95f, 4.6f, white, 2.6f, blue, r, i % 2 == 0);
    }
    Hall(t, 2.6f, 2.4f, 5.2f, 2.6f, {white, blue, gold, Stone, false, true}, r, 2, true);
    for (const auto &[x, z, h] : {std::tuple(-3.1f, 1.6f, 8.4f), {3.1f, 1.6f, 8.4f}, {0.f, 3.1f, 12.f}})
        Tower(t(x, 0, z), 1.15f, h, white, 3.6f, blue, r, true);
}

inline void SwordInStone(const Place &p, int, Random &r) {
    for (int i = 0; i < 2; ++i)
        Drum(p, 0, 0, .45f * i, .45f * (i + 1), 6.6f - i * 1.1f, paleStone * (.86f + i * .08f), Stone, 24);
    Rocks(p, 0, 0, {3.4f, 3.6f, 3}, r, Rgb(0x8f8c88));
    Rocks(p, 2.4f, -1.2f, {1.6f, 1.5f, 1.5f}, r, Rgb(0x86827c));
    Rocks(p, -2.5f, -1, {1.5f, 1.3f, 1.4f}, r, Rgb(0x96928c));
    const Vec3 steel = Rgb(0xe4eef6) * 1.2f;
    Quad(p(-.5f, 2.4f, -.1f), p(0, 2.4f, -.42f), p(0, 9, -.42f), p(-.5f, 9, -.1f), steel, Metal);
    Quad(p(0, 2.4f, -.42f), p(.5f, 2.4f, -.1f), p(.5f, 9, -.1f), p(0, 9, -.42f), steel * .8f, Metal);
    Quad(p(.5f, 2.4f, -.1f), p(-.5f, 2.4f, -.1f), p(-.5f, 9, -.1f), p(.5f, 9, -.1f), steel * .7f, Metal);
    Limb(p, {-1.9f, 9.1f, -.2f}, {1.9f, 9.1f, -.2f}, .34f, .34f, gold);
    for (const float s : {-1.9f, 1.9f}) Ball(p, {s, 9.1f, -.2f}, {.45f, .45f, .45f}, 0, gold, Metal);
    Limb(p, {0, 9.1f, -.2f}, {0, 11.3f, -.2f}, .27f, .24f, Rgb(0x8a2a24), Wood);
    Ball(p, {0, 11.6f, -.2f}, {.55f, .55f, .55f}, 0, gold, Metal),
        Ball(p, {0, 11.6f, -.7f}, {.24f, .24f, .14f}, 0, Vec3{.5f, 1.6f, 3}, Glow);
    for (int i = 0; i < 7; ++i) {
        const float a = i * 2 * pi / 7 + .45f;
        Bush(p, 6.9f * std::sin(a), 6.9f * std::cos(a), r(.6f, .9f), r);
    }
}

inline void StoneCircle(const Place &p, int, Random &r) {
    const Vec3 rock = Rgb(0xa09a90);
    const auto block = [&](const Place &at, float w, float y0, float y1, float d) {
        Box(at, -w, y0, -d, w, y1, d, rock * r(.86f, 1.08f), Stone);
    };
    const auto gate = [&](float turn, float far, float size) { // two stones that bear a third
        const Place at = At(p, far * std::sin(turn), far * std::cos(turn), -turn);
        for (const float s : {-1.f, 1.f})
            block(At(at, s * 1.25f * size, 0, r(-.08f, .08f)), .62f * size, 0, 4.4f * size, .5f * size);
        block(At(at, 0, 0, r(-.04f, .04f)), 2.1f * size, 4.4f * size, 5.3f * size, .58f * size);
    };
    constexpr int gates = 9;
    for (int i = 0; i < gates; ++i) {
        const float turn = i * 2 * pi / gates;
        if (i != 4) {
            gate(turn, 8, 1);
            continue;
        }
        const Place fallen = At(p, 8 * std::sin(turn), 8 * std::cos(turn), .5f - turn);
        Box(fallen, -2.2f, 0, -.6f, 2.2f, .9f, .6f, rock, Stone);
    }
    for (const float turn : {-1.f, 0.f, 1.f}) gate(turn, 3.7f, 1.3f);
    Box(p, -1.3f, 0, -1.9f, 1.3f, .8f, -.7f, rock * 1.1f, Stone);
    for (int i = 0; i < 6; ++i) Bush(p, r(-9, 9), r(-9, 9), r(.25f, .45f), r, Rgb(0x7f9a3a));
}
