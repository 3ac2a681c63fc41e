// Seasonal decorations: what monsters wear on holidays, and what stands around them.
#pragma once
#include "figures.h"

enum class Feast { Halloween, Christmas, Easter, NewYear };

inline void Pumpkin(const Place &p, float x, float z, float size) {
    const Vec3 skin = Rgb(0xe87818);
    for (int i = 0; i < 7; ++i) {
        const float a = i * 2 * pi / 7;
        Ball(p, {x + size * .38f * std::cos(a), size * .72f, z + size * .38f * std::sin(a)},
             {size * .55f, size * .72f, size * .55f}, 0, skin * (i % 2 ? 1 : .86f), Metal);
    }
    Rod(p(x, size * 1.3f, z), p(x + size * .15f, size * 1.75f, z), size * .12f, Rgb(0x5a7a2c), Wood, 6);
    const Vec3 flame{3.2f, 2, .3f};
    for (const float s : {-1.f, 1.f})
        Ball(p, {x + s * size * .34f, size * .95f, z - size * .86f}, {size * .17f, size * .17f, size * .1f}, 0, flame,
             Glow);
    Ball(p, {x, size * .48f, z - size * .9f}, {size * .42f, size * .12f, size * .1f}, 0, flame, Glow);
}
inline void Lantern(const Place &p, float x, float z, float h) {
    Rod(p(x, 0, z), p(x, h, z), .09f, darkWood, Wood, 6),
        Rod(p(x, h, z), p(x - .9f, h, z - .3f), .07f, darkWood, Wood, 6);
    Ball(p, {x - .9f, h - .85f, z - .3f}, {.6f, .52f, .6f}, 0, Vec3{2.4f, .3f, .12f}, Glow);
    for (const float y : {-.36f, -1.34f}) Drum(p, x - .9f, z - .3f, h + y - .07f, h + y + .07f, .3f, gold, Metal, 10);
}
constexpr std::array<float, 3> places[] = {
    {-3.9f, -1.9f, .85f}, {-2.6f, -3.1f, .6f}, {3.4f, -2.9f, .75f}, {4.4f, -.7f, .55f}};
inline void ParcelsInSnow(const Place &p, Random &r, float size = 1) {
    for (const auto &[left, front, half] : places) {
        const float x = left * size, z = front * size, s = half * size, band = .14f * size;
        const Vec3 paper = r() < .5f ? Rgb(0x2f8a4a) : Rgb(0xc8202a);
        Box(p, x - s, 0, z - s, x + s, 1.4f * s, z + s, paper, Cloth);
        Box(p, x - s * 1.03f, 0, z - band, x + s * 1.03f, 1.44f * s, z + band, gold, Cloth);
        Box(p, x - band, 0, z - s * 1.03f, x + band, 1.44f * s, z + s * 1.03f, gold, Cloth);
    }
    for (int i = 0; i < 9; ++i) // snow that has stayed
        Ball(p, Vec3{r(-4.8f, 4.8f), 0, r(-3.8f, 2.6f)} * size, Vec3{r(.5f, 1.1f), .2f, r(.4f, .8f)} * size, 0,
             Rgb(0xf2f6fa), Plaster);
}
// top and wide are the top of the monster's head and its width.
inline void Decorate(const Place &p, const Place &top, float wide, Feast feast, Random &r) {
    switch (feast) {
    case Feast::Halloween: // a witch's hat
        Drum(top, 0, 0, -.06f, .06f, wide * 1.55f, Rgb(0x2c2338), Cloth, 18);
        Drum(top, 0, 0, .05f, .34f, wide * .92f, Rgb(0xe87818), Cloth, 16);
        Cone(top, 0, 0, .3f, wide * .88f, wide * 1.9f, Rgb(0x2c2338), Cloth, 16);
        for (const auto &[x, z, size] : places) Pumpkin(p, x, z, size);
        break;
    case Feast::Christmas:
        Drum(top, 0, 0, -.12f, .3f, wide * 1.06f, Rgb(0xf6f4f0), Plaster, 18);
        Cone(top, 0, 0, .2f, wide * .98f, wide * 1.75f, Rgb(0xc8202a), Cloth, 16);
        Ball(top, {0, wide * 1.75f + .25f, 0}, {wide * .3f, wide * .3f, wide * .3f}, 0, Rgb(0xfaf8f4), Plaster);
        ParcelsInSnow(p, r);
        break;
    case Feast::Easter: // ears, and eggs to be found
        for (const float s : {-1.f, 1.f}) {
            Limb(top, {s * wide * .35f, 0, 0}, {s * wide * .62f, wide * 1.9f, .1f}, wide * .22f, wide * .17f,
                 Rgb(0xf4ece4), Plaster);
            Limb(top, {s * wide * .36f, .1f, -.14f}, {s * wide * .6f, wide * 1.7f, -.08f}, wide * .13f, wide * .1f,
                 Rgb(0xf09ab0), Plaster);
        }
        for (int i = 0; i < 9; ++i) {
            constexpr uint32_t colours[] = {0x4fb0e0, 0xf2c83a, 0xe0609a, 0x7cc24a, 0xa070d0};
            Ball(p, {r(-4.6f, 4.6f), .42f, r(-3.8f, -1.6f)}, {.36f, .5f, .36f}, 0, Rgb(colours[i % 5]), Metal);
        }
        break;
    case Feast::NewYear:
        Drum(top, 0, 0, -.1f, .34f, wide * 1.02f, Rgb(0xc8202a), Cloth, 16);
        Drum(top, 0, 0, .3f, .42f, wide * 1.05f, gold, Metal, 16);
        Ball(top, {0, .5f, 0}, {wide * .8f, wide * .45f, wide * .8f}, 0, Rgb(0xc8202a), Cloth);
        Ball(top, {0, .62f + wide * .4f, 0}, {.16f, .2f, .16f}, 0, gold, Metal);
        Lantern(p, -3.4f, -1.4f, 4.4f), Lantern(p, 4.9f, -.9f, 4.9f);
        break;
    }
}
