// The monsters, forts, wonders and armies of the kingdom map.
#pragma once
#include "buildings.h"

inline const Vec3 bone = Rgb(0xe8dcc0);

inline void Bones(const Place &p, Random &r, int count) {
    for (int i = 0; i < count; ++i) {
        const float x = r(-4.6f, 4.6f), z = r(-3.6f, -.6f), a = r() * 6;
        Rod(p(x, .1f, z), p(x + .8f * std::cos(a), .15f, z + .8f * std::sin(a)), .09f, bone, Plaster, 5);
        if (i % 3 == 0) Ball(p, {x, .25f, z + .5f}, {.26f, .28f, .3f}, 0, bone, Plaster);
    }
}

// Breathing figures have four frames: at rest, breathing in, at rest, breathing out.
inline float Breath(int look) { return look == 2 ? 1 : look == 4 ? -1 : 0; }

template<std::uint32_t skinColour> void OgreOf(const Place &p, int look, Random &r) {
    const Vec3 skin = Rgb(skinColour), hide = Rgb(0x7a5030);
    const float breath = Breath(look), lift = .12f * breath;
    for (const float s : {-1.f, 1.f}) {
        Limb(p, {s * .75f, 1.5f, 0}, {s * .95f, .35f, -.1f}, .6f, .42f, skin);
        Ball(p, {s * .98f, .2f, -.35f}, {.42f, .24f, .62f}, 0, skin * .9f, Metal);
        Limb(p, {s * 1.5f, 4.1f + lift, 0}, {s * 2.3f, 2.5f + lift * 2, -.5f}, .62f, .45f, skin);
        Limb(p, {s * 2.3f, 2.5f + lift * 2, -.5f}, {s * 1.9f, 1.6f + lift * 3, -1.4f}, .44f, .4f, skin);
        Ball(p, {s * 1.45f, 4.5f + lift, 0}, {.75f, .55f, .7f}, 0, iron, Metal);
        Cone(p, s * 1.5f, 0, 4.8f + lift, .28f, .9f, bone, Metal, 7);
    }
    Ball(p, {0, 2.5f, -.1f}, {1.5f - .06f * breath, 1.35f, 1.3f - .08f * breath}, 0, skin * 1.08f, Metal);
    Ball(p, {0, 3.7f + lift * .6f, .05f}, {1.55f + .1f * breath, 1.2f, 1.1f + .12f * breath}, 0, skin, Metal);
    Drum(p, 0, -.05f, 1.2f, 2, 1.42f, hide, Cloth, 14), Drum(p, 0, -.05f, 1.9f, 2.15f, 1.46f, darkWood, Wood, 14);
    const Place h = At(p, 0, 0, 0, lift), c = At(p, 0, 0, 0, lift * 3);
    Ball(h, {0, 5.05f, -.45f}, {.82f, .8f, .8f}, 0, skin, Metal);
    Ball(h, {0, 4.75f, -.85f}, {.66f, .42f, .5f}, 0, skin * 1.1f, Metal);
    for (const float s : {-1.f, 1.f}) {
        Ball(h, {s * .3f, 5.25f, -1.14f}, {.13f, .11f, .1f}, 0, Vec3{3, 1.6f, .2f}, Glow);
        Cone(h, s * .38f, -1.22f, 4.72f, .11f, .5f, bone, Metal, 6); // tusks
        Cone(h, s * .62f, -.4f, 5.5f, .2f, .8f, bone * .9f, Metal, 7);
        Ball(h, {s * .9f, 5.1f, -.35f}, {.3f, .16f, .14f}, 0, skin, Metal);
    }
    Limb(c, {1.9f, 1.6f, -1.5f}, {3.1f, 4.9f, -2.2f}, .17f, .58f, Rgb(0x8a5e36), Wood); // the club
    for (int i = 0; i < 7; ++i)
        Ball(c, {2.9f + .5f * std::cos(i * .9f), 4.2f + i * .12f, -2.1f + .5f * std::sin(i * .9f)}, {.17f, .17f, .17f},
             0, iron * 1.6f, Metal);
    Bones(p, r, 8);
    Rocks(p, -4, 1.6f, {1.5f, 1.6f, 1.2f}, r, rock), Rocks(p, 3.6f, 2, {1.3f, 1.2f, 1}, r, rock);
    Drum(p, -3.4f, -2, 0, .3f, .7f, rock * .6f, Plaster, 9), Fire(p, -3.4f, .2f, -2, .75f + .1f * breath);
}

template<std::uint32_t robeColour> void WraithOf(const Place &ground, int look, Random &r) {
    const Vec3 robe = Rgb(robeColour), light{.5f, 2.6f, 2.9f};
    const float breath = Breath(look);
    const Place p = At(ground, 0, 0, 0, .28f * breath + .1f); // it floats
    for (int i = 0; i < 16; ++i) {                            // a torn robe that does not touch the ground
        const float a = i * pi / 8, b = a + pi / 8;
        const auto hem = [look](int at) {
            return .5f + .8f * Hash(at, 3) + .16f * std::sin(at * pi / 2 + look * pi / 2);
        };
        const auto on = [&](float y, float w, float t) { return p(w * std::cos(t), y, w * .8f * std::sin(t)); };
        Quad(on(hem(i), 1.5f, a), on(hem(i + 1), 1.5f, b), on(2.6f, 1, b), on(2.6f, 1, a), robe * (i % 2 ? 1 : .78f),
             Cloth);
        Quad(on(2.6f, 1, a), on(2.6f, 1, b), on(4.2f, .95f, b), on(4.2f, .95f, a), robe * (i % 2 ? 1.1f : .9f), Cloth);
    }
    Ball(p, {0, 4.2f, .1f}, {1.15f, .62f, .9f}, 0, robe * 1.2f, Cloth);
    Ball(p, {0, 5.1f, .1f}, {.8f, .95f, .82f}, 0, robe * 1.25f, Metal), Cone(p, 0, .35f, 5.6f, .6f, 1, robe, Metal, 10);
    Ball(p, {0, 5, -.42f}, {.52f, .62f, .4f}, 0, {.01f, .01f, .02f}, Metal);
    for (const float s : {-1.f, 1.f}) {
        Ball(p, {s * .21f, 5.12f, -.8f}, {.13f, .1f, .08f}, 0, light * 1.3f, Glow);
        Limb(p, {s * 1, 4.1f, 0}, {s * 1.75f, 3.1f, -.9f}, .4f, .5f, robe, Metal);
        Limb(p, {s * 1.75f, 3.1f, -1}, {s * 1.7f, 3.2f, -1.6f}, .14f, .1f, bone, Plaster);
    }
    Rod(p(1.7f, .5f, -1.4f), p(1.9f, 6.4f, -1.5f), .1f, darkWood); // the scythe
    for (int i = 0; i < 7; ++i) {
        const auto blade = [&](float t, float w) {
            return p(1.9f - 2.9f * t, 6.3f + .5f * std::sin(t * 2.6f) - w, -1.5f);
        };
        const float t = i / 7.f, u = (i + 1) / 7.f;
        Quad(blade(t, 0), blade(u, 0), blade(u, .55f * (1 - u)), blade(t, .55f * (1 - t)), Rgb(0xd8e4ec), Metal);
    }
    for (const auto &[x, z, lean] :
         {std::array{-3.4f, -.8f, .2f}, {3.7f, .6f, -.15f}, {-2.4f, 2.4f, .1f}, {2.2f, 3, 0.f}}) {
        const Place g = At(ground, x, z, lean);
        Box(g, -.55f, -.2f, -.16f, .55f, 1.3f, .16f, rock * 1.2f, Stone);
        Rod(g(0, 1.3f, -.16f), g(0, 1.3f, .16f), .55f, rock * 1.2f, Stone, 14);
    }
    for (int i = 0; i < 5; ++i)
        Ball(ground, {r(-4.4f, 4.4f), r(.5f, 3) + .45f * Breath(1 + (look + i) % 4), r(-3, 2)},
             Vec3{1, 1, 1} * r(.1f, .2f), 0, light, Glow);
}

constexpr auto Ogre = OgreOf<0x86a04a>, SuperOgre = OgreOf<0x5a90a0>; // the latter live in the super kingdom
constexpr auto Wraith = WraithOf<0x4a3a78>, SuperWraith = WraithOf<0x86303a>;

inline void Dragon(const Place &p, int look, Random &r) {
    const Vec3 scale = Rgb(0xb83a26), belly = Rgb(0xe0a850), skin = Rgb(0xd8683a);
    const float beat = Breath(look); // of its wings
    Rocks(p, 0, .6f, {4, 1.9f, 3}, r, rock * .85f);
    const Place d = At(p, 0, 0, -.25f, 1.5f);
    Limb(d, {0, 1.4f, .9f}, {0, 1.9f, -.4f}, 1.25f, 1.05f, scale);
    Limb(d, {0, 1.2f, .4f}, {0, 1.6f, -.8f}, .95f, .8f, belly);
    Limb(d, {0, 2.2f, -.6f}, {-.2f, 4.2f, -1}, .75f, .45f, scale),
        Limb(d, {-.2f, 4.2f, -1}, {-.3f, 4.9f, -1.7f}, .45f, .5f, scale);
    Limb(d, {-.3f, 4.8f, -1.8f}, {-.4f, 4.5f, -2.8f}, .46f, .24f, scale);
    Limb(d, {-.3f, 4.5f, -1.9f}, {-.4f, 4.25f, -2.6f}, .3f, .18f, belly);
    for (const float s : {-1.f, 1.f}) {
        Ball(d, {-.34f + s * .3f, 5.02f, -2.1f}, {.11f, .12f, .12f}, 0, Vec3{3, 2.2f, .3f}, Glow);
        Limb(d, {-.3f + s * .3f, 5.1f, -1.5f}, {-.3f + s * .55f, 5.9f, -.8f}, .15f, .04f, bone);
        Limb(d, {s * .8f, 1.1f, -.2f}, {s * 1.15f, .1f, -1}, .5f, .32f, scale);
        Limb(d, {s * 1, 1, 1}, {s * 1.5f, .1f, .5f}, .6f, .35f, scale);
        // a wing: its fingers and the skin between them
        const Vec3 root = d(s * .7f, 2.6f, .4f), wrist = d(s * 2.7f, 5.4f + .3f * beat, .9f);
        const Vec3 tips[] = {d(s * 5.6f, 4.8f + .9f * beat, 1.1f), d(s * 5, 2.8f + .7f * beat, 1.5f),
                             d(s * 3.7f, 1.6f + .4f * beat, 1.8f), d(s * 1.5f, 1.6f, 1.7f)};
        Rod(root, wrist, .17f, scale, Metal, 7);
        for (int i = 0; i < 4; ++i) {
            Rod(wrist, tips[i], .08f, scale, Metal, 5);
            if (i == 3) break;
            const Vec3 inner = Mix(Mix(tips[i], tips[i + 1], .5f), wrist, .22f);
            Tri(wrist, tips[i], inner, skin, Cloth), Tri(wrist, inner, tips[i + 1], skin * .88f, Cloth);
        }
        Tri(root, wrist, tips[3], skin * .8f, Cloth);
    }
    for (int i = 0; look == 3 && i < 5; ++i) // it breathes fire
        Ball(d, {-.42f - .1f * i, 4.3f - .1f * i, -3 - .34f * i}, Vec3{1, .8f, 1.5f} * (.1f + .05f * i), 0,
             Vec3{3.4f, 1.5f - .22f * i, .2f}, Glow);
    for (int i = 0; i < 9; ++i)
        Cone(d, -.03f * i, 1.1f - i * .24f, 2.3f + (i > 5 ? (i - 5) * .55f : i * .08f), .16f, .55f, belly, Metal, 5);
    Vec3 last{0, 1, 1.8f};
    for (int i = 1; i <= 10; ++i) { // the tail winds around the rock
        const float a = i * .32f;
        const Vec3 next{3.2f * std::sin(a), 1 - i * .1f, 1.9f + .8f * std::cos(a) - i * .32f};
        Limb(d, last, next, .72f - i * .06f, .66f - i * .06f, scale);
        last = next;
    }
    Heap(p, -3.6f, -2.2f, .9f, Rgb(0xffc62e) * 1.4f, r, Metal);
    Bones(p, r, 6), Fire(p, 3.6f, .1f, -2.4f, .6f + .08f * beat);
}

inline void Crystal(const Place &p, float x, float z, float h, Vec3 colour) {
    for (int i = 0; i < 5; ++i) {
        const float a = i * 1.3f, d = i ? h * .22f : 0;
        const Vec3 foot{x + d * std::cos(a), 0, z + d * std::sin(a)},
            tip = foot + Vec3{d * .5f * std::cos(a), h * (i ? .55f : 1), d * .5f * std::sin(a)};
        Rod(p(foot.x, foot.y, foot.z), p(tip.x, tip.y * .75f, tip.z), h * .11f, colour, i % 2 ? Glow : Metal, 6);
        Cone(At(p, 0, 0, 0, tip.y * .75f), tip.x, tip.z, 0, h * .11f, h * .25f, colour * 1.2f, i % 2 ? Glow : Metal, 6);
    }
}
inline void Stronghold(const Place &p, Random &r, Vec3 wall, Vec3 roof, Vec3 glow) {
    const float w = 6.4f, d = 5.2f;
    for (const float a : {-1.f, 1.f}) {
        Wall(p(a * w, 0, -d), p(a * w, 0, d), 3, wall), Wall(p(-w, 0, a * d), p(a < 0 ? -1.7f : w, 0, a * d), 3, wall);
        if (a < 0) Wall(p(1.7f, 0, -d), p(w, 0, -d), 3, wall);
        for (const float b : {-1.f, 1.f}) Turret(p, a * w, b * d, 1.25f, 4.8f, 3.2f, wall, roof);
        Turret(p, a * 1.9f, -d - .2f, 1, 4.2f, 2.4f, wall, roof);
        for (int i = 0; i < 4; ++i) // stakes against attackers
            Rod(p(a * (2.6f + i * 1.2f), 0, -d - 1.3f), p(a * (2.8f + i * 1.2f), 1.9f, -d - 2.5f), .16f, Rgb(0x9a7448),
                Wood, 6);
        Banner(p, a * 4.2f, .8f, -d - 1.5f, .55f, 1.9f, roof * 1.3f);
    }
    Turret(p, .6f, 1.2f, 2.2f, 8.4f, 5.4f, wall * 1.05f, roof), Turret(p, -2.2f, 2.2f, 1.3f, 6.2f, 3.6f, wall, roof);
    const Place skull = At(p, .6f, -1.1f, 0, 5.6f);
    Ball(skull, {0, .4f, 0}, {.72f, .7f, .5f}, 0, bone, Plaster),
        Box(skull, -.36f, -.65f, -.35f, .36f, 0, .2f, bone, Plaster);
    for (const float s : {-1.f, 1.f}) Ball(skull, {s * .27f, .36f, -.44f}, {.2f, .22f, .12f}, 0, glow, Glow);
    for (const float s : {-1.f, 1.f})
        Drum(p, s * 2.9f, -d - 1.7f, 0, 1.2f, .3f, iron, Metal), Fire(p, s * 2.9f, 1.1f, -d - 1.7f, .55f);
    Bones(At(p, 0, -d), r, 7);
}
inline void Fort(const Place &p, int, Random &r) { Stronghold(p, r, Rgb(0x8a7a70), Rgb(0x8e2a20), {3, 1.1f, .2f}); }
inline void DarkFort(const Place &p, int, Random &r) {
    Stronghold(p, r, Rgb(0x5e5668), Rgb(0x5a2f8a), {1.9f, .6f, 3});
    Crystal(p, -4.6f, -2.6f, 2.8f, {1.2f, .4f, 2}), Crystal(p, 4.2f, -1.8f, 2.2f, {1.2f, .4f, 2});
}

// A knight of stone and gold, three times as tall as a man.
inline void Guardian(const Place &p, int look, Random &r) {
    const Vec3 steel = Rgb(0xb8c4cc);
    const float breath = Breath(look);
    Drum(p, 0, 0, 0, .7f, 2.3f, paleStone, Stone, 18), Drum(p, 0, 0, .6f, 1.1f, 1.8f, paleStone, Stone, 18);
    const Place k = At(p, 0, 0, 0, 1.1f);
    for (const float s : {-1.f, 1.f}) {
        Limb(k, {s * .45f, 1.7f, 0}, {s * .55f, .2f, 0}, .4f, .32f, steel),
            Ball(k, {s * .55f, .15f, -.2f}, {.3f, .2f, .5f}, 0, gold, Metal);
        Ball(k, {s * 1.05f, 3.5f, 0}, {.55f, .45f, .5f}, 0, gold, Metal),
            Limb(k, {s * 1.1f, 3.3f, 0}, {s * .85f, 2.3f, -.8f}, .32f, .26f, steel);
    }
    Ball(k, {0, 2.8f, 0}, {.95f + .06f * breath, 1.1f, .7f + .08f * breath}, 0, steel, Metal),
        Drum(k, 0, 0, 1.4f, 2, .75f, Rgb(0x9c3026), Cloth, 12);
    Ball(k, {0, 4.2f, 0}, {.45f, .52f, .48f}, 0, steel * 1.1f, Metal),
        Box(k, -.3f, 4.15f, -.52f, .3f, 4.28f, -.4f, {.01f, .01f, .01f}, Metal);
    Ball(k, {.14f * breath, 4.9f, .1f}, {.12f, .5f, .4f}, .2f * breath, Rgb(0xb02820), Metal);
    Rod(k(0, 0, -1.05f), k(0, 2.6f, -1), .13f, Rgb(0xe8f0f4), Metal, 6),
        Rod(k(-.6f, 2.4f, -1), k(.6f, 2.4f, -1), .1f, gold, Metal, 6);
    for (const float s : {-1.f, 1.f})
        Drum(p, s * 3.4f, -1.8f, 0, 1.3f, .3f, stone, Stone), Fire(p, s * 3.4f, 1.2f, -1.8f, .5f + .1f * s * breath),
            Bush(p, s * 3.2f, 1.6f, .6f, r);
}
inline void Monument(const Place &p, int look, Random &r) {
    for (int i = 0; i < 3; ++i)
        Box(p, -3.2f + i * .7f, 0, -2.8f + i * .6f, 3.2f - i * .7f, .45f * (i + 1), 2.8f - i * .6f, paleStone, Stone);
    const Vec3 low[] = {p(-.85f, 1.3f, -.85f), p(.85f, 1.3f, -.85f), p(.85f, 1.3f, .85f), p(-.85f, 1.3f, .85f)};
    const Vec3 high[] = {p(-.5f, 7.4f, -.5f), p(.5f, 7.4f, -.5f), p(.5f, 7.4f, .5f), p(-.5f, 7.4f, .5f)};
    for (int i = 0; i < 4; ++i) {
        const int j = (i + 1) % 4;
        Quad(low[i], low[j], high[j], high[i], paleStone * 1.05f, Plaster),
            Tri(high[i], high[j], p(0, 8.6f, 0), gold * 1.2f, Metal);
    }
    for (int i = 0; i < 4; ++i)
        Box(p, -.5f, 2 + i * 1.25f, -.93f + i * .07f, .5f, 2.18f + i * 1.25f, -.6f,
            look == i + 1 ? Vec3{3, 2.1f, .7f} : gold, look == i + 1 ? Glow : Metal); // a light runs up its gold
    Banner(p, 0, 1.7f, -1, .4f, 1.3f, Rgb(0x2f62b0));
    for (const float s : {-1.f, 1.f})
        Bush(p, s * 3.8f, -2, .6f, r), Drum(p, s * 2.9f, -2.5f, 0, 1.7f, .22f, paleStone, Stone),
            Ball(p, {s * 2.9f, 1.9f, -2.5f}, {.32f, .32f, .32f}, 0, gold, Metal);
}
inline void Supplies(const Place &p, int, Random &r) {
    Wagon(At(p, .5f, 0), 8, r);
    Crate(p, -2.6f, -1, .5f), Crate(p, -3.4f, .2f, .42f), Barrel(p, -1.8f, -2.2f), Sacks(p, 3, -1.6f, r, 6);
    Pole(p, -2.2f, 1.8f, 4, Rgb(0xd0a030));
}
// An alliance's resource centre: tents around one of five goods.
inline void Camp(const Place &p, int look, Random &r) {
    const Vec3 cloths[] = {Rgb(0xe8e0cc), Rgb(0x9a6a3a), Rgb(0x7a94ac), Rgb(0xe0b040), Rgb(0x5a9a54)};
    const Vec3 goods[] = {Rgb(0xf4f0e6), Rgb(0xa87242), Rgb(0x8fb0cc), Rgb(0xf0bc44), Rgb(0xe0e8f0) * 1.2f};
    for (const auto &[x, z, s] : {std::array{-3.2f, 1.6f, 1.f}, {2.9f, 2.2f, 1.15f}, {-.2f, 3.6f, .85f}}) {
        Drum(p, x, z, 0, 1.1f * s, 1.7f * s, cloths[look - 1], Cloth, 14),
            Cone(p, x, z, 1.05f * s, 2 * s, 2 * s, cloths[look - 1] * 1.1f, Metal, 14);
        Box(p, x - .45f, 0, z - 1.8f * s, x + .45f, 1, z - 1.6f * s, {.02f, .02f, .02f}, Metal);
        Flag(p(x, 3.6f * s, z), .5f, Rgb(0xb02820));
    }
    if (look == 2)
        Logs(p, 0, -2, 4, 1.7f, .2f);
    else
        Heap(p, 0, -2, 1.7f, goods[look - 1], r, look == 3 || look == 5 ? Metal : Plaster);
    Crate(p, 3.2f, -1.8f, .5f), Barrel(p, -3, -2), Person(p, 2, -3, Rgb(0x3a5a8a)), Person(p, -2, -3.4f, Rgb(0xa8302a));
}

// --- Wonders, the seats of kings

inline void Palace(const Place &p, Random &r, Vec3 wall, Vec3 roof, bool super) {
    for (int i = 0; i < 3; ++i) Drum(p, 0, 0, 0, 1.2f * (i + 1), 9.6f - i * .75f, wall * (.86f + .05f * i), Stone, 32);
    const Place t = At(p, 0, 0, 0, 3.5f);
    for (int i = 0; i < 14; ++i) {
        const float a = (i + .5f) * pi / 7;
        Drum(t, 7 * std::sin(a), 7 * std::cos(a), 0, 5.2f, .4f, wall * 1.1f, Plaster, 10);
    }
    Drum(t, 0, 0, 0, 5.2f, 5.6f, wall, Stone, 26), Drum(t, 0, 0, 5.1f, 6, 7.6f, wall * 1.1f, Plaster, 32);
    Drum(t, 0, 0, 5.9f, 10.4f, 4.7f, wall, Stone, 24), Drum(t, 0, 0, 10.3f, 10.9f, 5.1f, gold, Metal, 24);
    for (int i = 0; i < 12; ++i) { // the light of its hall
        const float a = i * pi / 6;
        const Place w = At(t, 4.7f * std::sin(a), -4.7f * std::cos(a), -a);
        Window(w, 0, 7.2f, -.12f, .42f, 2, false, true);
    }
    Dome(t, 0, 10.6f, 0, 4.8f, super ? Rgb(0x7a4ab0) : gold * 1.05f);
    for (int i = 0; i < 6; ++i) {
        const float a = (i + .5f) * pi / 3;
        Turret(t, 7.3f * std::sin(a), 7.3f * std::cos(a), 1.2f, 9 + (i % 2) * 2.4f, 4.6f, wall, roof, true);
    }
    Steps(p, 0, -8.6f, 2.6f, 12, paleStone);
    for (const float s : {-1.f, 1.f}) Banner(t, s * 2.2f, 1, -5.8f, .7f, 3.2f, Rgb(0xb02820));
}
// The wall around a great wonder, with a gate for each road and one in front of the steps, and the gardens inside.
// Roads follow the rows of tiles.
inline const float roadTurn = std::atan2(22.f, 16.45f);
inline void Court(const Place &p, Random &r, Vec3 wall, Vec3 roof) {
    const auto on = [](float a, float radius) { return Vec3{radius * std::sin(a), 0, -radius * .8f * std::cos(a)}; };
    struct Post {
        float turn;
        bool opens; // a gate follows it
    };
    std::vector<Post> posts{{pi / 2}, {pi}, {3 * pi / 2}};
    for (const float gate : {0.f, roadTurn, pi - roadTurn, pi + roadTurn, 2 * pi - roadTurn})
        posts.push_back({gate - .15f, true}), posts.push_back({gate + .15f});
    std::sort(posts.begin(), posts.end(), [](const Post &a, const Post &b) { return a.turn < b.turn; });
    for (size_t i = 0; i < posts.size(); ++i) {
        const float a = posts[i].turn, b = i + 1 < posts.size() ? posts[i + 1].turn : posts[0].turn + 2 * pi;
        const Vec3 from = on(a, 16), to = on(b, 16);
        Turret(p, from.x, from.z, 1.4f, 6.2f, 3.6f, wall, roof, true);
        if (!posts[i].opens) {
            for (int k = 0; k < 4; ++k) { // it bends
                const Vec3 u = on(Mix(a, b, k / 4.f - .01f), 16), v = on(Mix(a, b, (k + 1) / 4.f + .01f), 16);
                Wall(p(u.x, 0, u.z), p(v.x, 0, v.z), 3.4f, wall);
            }
            continue;
        }
        const Place gate = At(p, (from.x + to.x) / 2, (from.z + to.z) / 2, -std::atan2(to.z - from.z, to.x - from.x));
        const float wide = Length(to - from) / 2;
        Box(gate, -wide, 3, -.9f, wide, 5, .9f, wall * 1.05f, Stone), Merlons(gate, -wide, wide, 5, -.9f, -.5f, wall);
        Box(gate, -wide, 0, -.1f, wide, 3, .1f, Rgb(0x3e2816), Wood);
        for (const float s : {-1.f, 1.f}) Banner(gate, 0, 3.3f, s * 1.f, .45f, 1.3f, Rgb(0xb02820));
    }
    for (int i = 0; i < 40; ++i) { // cypresses and hedges between the paths
        const float a = (i + .5f) * pi / 20, away = std::abs(std::remainder(a - roadTurn, pi)),
                    other = std::abs(std::remainder(a + roadTurn, pi));
        if (std::min(away, other) < .2f || std::abs(std::remainder(a, 2 * pi)) < .3f) continue;
        const Vec3 at = on(a, i % 2 ? 13.4f : 12.2f);
        if (i % 2)
            Conifer(p(at.x, 0, at.z), r(.62f, .8f), Rgb(0x3f7a3a), r);
        else
            Bush(p, at.x, at.z, .7f, r, i % 4 ? Rgb(0xd8607a) : Rgb(0x5f9a30));
    }
}
inline void Wonder(const Place &p, int, Random &r) {
    Palace(At(p, 0, .6f, .3f), r, paleStone, Rgb(0x3f6a9e), false), Court(p, r, paleStone, Rgb(0x3f6a9e));
}
inline void SuperWonder(const Place &p, int, Random &r) {
    Palace(At(p, 0, .6f, .3f), r, Rgb(0xb8b0c4), Rgb(0x5a2f8a), true), Court(p, r, Rgb(0xa098b0), Rgb(0x5a2f8a));
    Crystal(p, -11.5f, -5.5f, 5, {1.2f, .5f, 2.2f}), Crystal(p, 11.5f, -5, 4.4f, {1.2f, .5f, 2.2f});
}
inline void Shrine(const Place &p, Random &r, Vec3 wall, Vec3 roof, Vec3 light) {
    for (int i = 0; i < 3; ++i) Drum(p, 0, 0, 0, .7f * (i + 1), 8.4f - i * .9f, wall * (.9f + i * .06f), Stone, 26);
    const Place t = At(p, 0, 0, 0, 2.1f);
    for (int i = 0; i < 8; ++i) {
        const float a = (i + .5f) * pi / 4;
        Drum(t, 5 * std::sin(a), 5 * std::cos(a), 0, 5.4f, .45f, wall * 1.1f, Plaster, 10);
    }
    Drum(t, 0, 0, 5.3f, 6.2f, 5.7f, wall * 1.1f, Plaster, 26), Cone(t, 0, 0, 6.1f, 5.9f, 4.4f, roof, Roof, 24);
    Ball(t, {0, 10.8f, 0}, {.5f, .8f, .5f}, 0, gold * 1.2f, Metal);
    Drum(t, 0, 0, 0, 1.4f, 1.2f, gold, Metal, 14), Ball(t, {0, 2.8f, 0}, {1.2f, 1.3f, 1.2f}, 0, light, Glow);
    Steps(p, 0, -7.8f, 1.9f, 6, paleStone);
    for (const float s : {-1.f, 1.f})
        Turret(p, s * 9.2f, -1.5f, 1.5f, 6, 3.8f, wall, roof, true), SmallTree(p, s * 7.5f, -7, 1.3f, r);
}

// --- Armies, with steps from 0 to 3

inline void Rider(const Place &p, Vec3 coat, Vec3 cloth, float step) {
    Horse(p, coat, step);
    const float bob = .1f * std::sin(step * 2);
    const Place q = At(p, 0, 0, 0, bob);
    Ball(q, {0, 1.45f, -.1f}, {.42f, .34f, .56f}, 0, cloth, Metal),
        Ball(q, {0, 2.1f, -.05f}, {.32f, .48f, .26f}, 0, Rgb(0xa8b0b8), Metal);
    Ball(q, {0, 2.75f, 0}, {.23f, .25f, .23f}, 0, Rgb(0xc8d0d8), Metal),
        Ball(q, {0, 3.02f, -.1f}, {.08f, .2f, .24f}, 0, cloth * 1.2f, Metal);
    for (const float s : {-1.f, 1.f}) Limb(q, {s * .35f, 1.7f, 0}, {s * .42f, 1, .25f}, .14f, .1f, Rgb(0x6f757c));
    Quad(q(-.3f, 2.45f, -.25f), q(.3f, 2.45f, -.25f), q(.5f, 1.5f, -1.1f), q(-.5f, 1.5f, -1.1f), cloth, Cloth);
}
inline void Soldier(const Place &p, Vec3 cloth, float step) {
    for (const float s : {-1.f, 1.f})
        Limb(p, {s * .14f, .85f, 0}, {s * .16f, .1f, s * .38f * std::sin(step)}, .14f, .1f, Rgb(0x5a4a3c));
    Ball(p, {0, 1.25f, 0}, {.34f, .5f, .26f}, 0, cloth, Metal),
        Ball(p, {0, 1.9f, 0}, {.24f, .26f, .24f}, 0, Rgb(0xc0c8d0), Metal);
    Rod(p(.45f, .4f, .3f), p(.45f, 3, .2f), .05f, wood, Wood, 5),
        Cone(p, .45f, .2f, 3, .1f, .4f, Rgb(0xe0e8f0), Metal, 5);
    Rod(p(-.42f, 1.25f, .1f), p(-.5f, 1.25f, .14f), .36f, cloth * 1.2f, Metal, 10);
}
enum class March { Scout, Army, Gather };
inline void Marching(const Place &p, March kind, Vec3 cloth, float step, Random &r) {
    const Vec3 horses[] = {Rgb(0x7a5030), Rgb(0xd9d2c4), Rgb(0x4a3426)};
    const auto banner = [&](float x, float z) {
        Rod(p(x, .5f, z), p(x, 5.6f, z), .08f, darkWood, Wood, 6);
        Quad(p(x, 5.5f, z), p(x, 5.5f, z - 1.9f), p(x, 3.9f, z - 1.8f), p(x, 3.9f, z), cloth * 1.15f, Cloth);
        Ball(p, {x, 5.7f, z}, {.16f, .2f, .16f}, 0, gold, Metal);
    };
    switch (kind) {
    case March::Scout:
        Rider(p, horses[0], cloth, step);
        break;
    case March::Gather:
        Wagon(p, 1 + int(p.turn / (pi / 4) + .5f), r), Soldier(At(p, -1.6f, 1), cloth, step),
            Soldier(At(p, 1.7f, -.4f), cloth, step + 2);
        break;
    case March::Army:
        for (int i = 0; i < 3; ++i)
            Rider(At(p, (i - 1) * 1.7f, i == 1 ? 1.2f : -.3f), horses[i], cloth, step + i * 1.3f);
        banner(0, .8f);
    }
}
