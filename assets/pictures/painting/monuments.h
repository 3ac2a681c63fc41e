// Monuments, each named after what it shows.
#pragma once
#include "wonders.h"

inline void WeepingWillow(const Place &p, int, Random &r) {
    const Vec3 bark = Rgb(0x6a5138), greens[] = {Rgb(0x7f9c3a), Rgb(0x6f9034), Rgb(0x96ac48)};
    Limb(p, {0, 0, 0}, {.4f, 3.2f, 0}, .8f, .55f, bark, Wood);
    for (int i = 0; i < 7; ++i) {
        const float a = i * .9f;
        Limb(p, {.4f, 3, 0}, {.4f + 1.9f * std::sin(a), 5.6f, 1.7f * std::cos(a)}, .4f, .18f, bark, Wood);
        Foliage(p, {.3f + 1.6f * std::sin(a), 5.9f, 1.5f * std::cos(a)}, {1.5f, 1, 1.4f}, greens[i % 3], r, 260, .3f);
    }
    for (int i = 0; i < 130; ++i) { // twigs that hang down around it, and leave a view of the trunk
        const float a = i * 2.4f, far = r(2, 3.5f), low = std::cos(a) < -.8f ? r(3.4f, 4.2f) : r(.5f, 2.2f);
        const Vec3 colour = greens[i % 3] * r(.8f, 1.15f);
        for (float y = 6 - .25f * far; y > low; y -= .2f) {
            const float out = far + .12f * (6 - y), side = r(.1f, .2f);
            const Vec3 at = p(.3f + out * std::sin(a), y, out * .92f * std::cos(a));
            Tri(at + Vec3{-side, 0, 0}, at + Vec3{side, .06f, .05f}, at + Vec3{r(-.1f, .1f), -.5f, 0}, colour, Leaf);
        }
    }
    Box(p, -3, 0, -3.6f, -1.2f, .5f, -3, paleStone, Stone); // a bench
}

inline void OldGate(const Place &p, int, Random &r) {
    const Vec3 old = Rgb(0xb4a68c);
    for (const float s : {-1.f, 1.f}) {
        const float high = s < 0 ? 6.4f : 5.2f;
        Box(p, s * 2.6f - 1, 0, -1.1f, s * 2.6f + 1, high, 1.1f, old, Stone);
        Box(p, s * 2.6f - 1.2f, 0, -1.3f, s * 2.6f + 1.2f, .6f, 1.3f, old * .9f, Stone);
    }
    Merlons(p, -3.7f, -1.5f, 6.4f, -1.1f, 1.1f, old);
    for (int i = 0; i < 9; ++i) {
        const float a = pi * (i + .5f) / 9, x = 1.8f * std::cos(a), y = 3.2f + 1.8f * std::sin(a);
        Rod(p(x, y, -1), p(x, y, 1), .42f, old * r(.9f, 1.1f), Stone, 6);
    }
    Box(p, -1.7f, 5.1f, -.9f, .9f, 5.9f, .9f, old, Stone);
    const Place wing = At(p, -1.6f, .1f, .9f); // of its door; the other one is gone
    Box(wing, 0, 0, -.1f, 1.6f, 3.3f, .1f, wood, Wood);
    for (const float y : {.8f, 2.4f}) Box(wing, 0, y, -.16f, 1.6f, y + .25f, .16f, iron, Metal);
    Foliage(p, {3, 3.9f, -1}, {.8f, 1.5f, .3f}, Rgb(0x5f8a2e), r, 260, .22f);
    Foliage(p, {2.3f, 5.2f, 0}, {.9f, .4f, 1}, Rgb(0x74992f), r, 200, .22f);
    for (const auto &[x, z] : {std::pair(4.6f, -1.4f), {3.4f, -2.6f}, {-4.4f, -.8f}})
        Rocks(p, x, z, Vec3{.8f, .6f, .7f} * r(.7f, 1.1f), r, old);
}

inline void BronzeHorse(const Place &p, int, Random &r) {
    for (int i = 0; i < 2; ++i)
        Box(p, -.8f + i * .15f, 0, -1.5f + i * .15f, .8f - i * .15f, i ? 1.1f : .25f, 1.5f - i * .15f, paleStone, Stone);
    Box(p, -.72f, 1.1f, -1.42f, .72f, 1.25f, 1.42f, paleStone * 1.1f, Stone);
    Horse(At(p, 0, 0, 0, 1.2f), Rgb(0xa8702e), 1);
    for (const float s : {-1.f, 1.f}) Bush(p, s * 1.5f, -.9f, .3f, r);
}

inline void DeepWell(const Place &p, int, Random &r) {
    Drum(p, 0, 0, 0, .25f, 3.2f, paleStone * .9f, Stone, 22);
    Drum(p, 0, 0, 0, 1.7f, 2.1f, Rgb(0xa89c88), Stone, 18), Drum(p, 0, 0, 1.6f, 1.9f, 2.3f, paleStone, Stone, 18);
    Drum(p, 0, 0, 1.8f, 1.93f, 1.7f, {.01f, .02f, .035f}, Metal, 18);
    for (const float s : {-1.f, 1.f}) Box(p, s * 2 - .18f, 1.8f, -.18f, s * 2 + .18f, 5, .18f, wood, Wood);
    Rod(p(-2.5f, 4.1f, 0), p(2.5f, 4.1f, 0), .24f, darkWood);
    Rod(p(.3f, 4.1f, -.2f), p(.3f, 2.9f, -.2f), .07f, Rgb(0xd8c090)), Drum(p, .3f, -.2f, 2.2f, 3, .42f, wood, Wood, 10);
    Gable(At(p, 0, 0, pi / 2), 1.5f, 2.3f, 5, 1.5f, Rgb(0x9c4a30), wood, .3f);
    Barrel(p, 3.2f, -1.6f), Bush(p, -3.3f, 1, .6f, r), Bush(p, 3.3f, 1.3f, .5f, r);
}
