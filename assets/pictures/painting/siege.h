// Engines of war. They stand on -1 and look towards -z.
#pragma once
#include "beasts.h"

inline const Material beam{Rgb(0xb07a44), .05f, .5f}, darkBeam{Rgb(0x7a4e2c), .05f, .5f},
    boulder{Rgb(0x9a948a), .04f, .7f}, flame{Rgb(0xffc040), 0, 1, 0, false, {1.9f, .75f, .08f}},
    ember{Rgb(0xff7020), 0, 1, 0, false, {1.5f, .3f, .03f}};

inline Vec3 Grain(Vec3 p) { return Vec3{1, 1, 1} * (.8f + .4f * Noise(p.x * 9 + p.z * 31 + 40, p.y * 34 + 40)); }
inline void Beam(Surface &c, Vec3 p, Vec3 a, Vec3 b, float r, const Material &s = beam) { // of four edges
    const Vec3 way = Unit(b - a), q = p - a;
    const Vec3 u = Unit(std::abs(way.y) > .9f ? Cross(way, {0, 0, 1}) : Cross(way, {0, 1, 0})), v = Cross(way, u);
    const float x = Dot(q, u), y = Dot(q, v), z = Dot(q, way), half = Length(b - a) / 2;
    Put(c, RoundedBox({x, y, z - half}, {}, {r, r, half}, r * .3f), s, Grain({x, z * .3f, y}));
}
inline void Wheel(Surface &c, Vec3 p, Vec3 at, float r, const Material &rim = iron, float rolled = 0) { // around x
    const Vec3 q = p - at;
    if (Length(q) > r + .35f) return Put(c, Length(q) - r - .1f, beam);
    const float a = std::hypot(q.y, q.z), turn = std::atan2(q.y, q.z) + rolled;
    Put(c, std::hypot(std::max(std::abs(a - r * .86f) - r * .09f, 0.f), std::max(std::abs(q.x) - .04f, 0.f)) - .012f,
        darkBeam);
    Put(c, std::hypot(std::max(std::abs(a - r) - .006f, 0.f), std::max(std::abs(q.x) - .045f, 0.f)) - .014f, rim);
    const float wave = turn / (2 * pi) * 8, off = std::abs(wave - std::round(wave)) / 8 * 2 * pi * a;
    Put(c, std::max({off - .03f, std::abs(q.x) - .028f, a - r * .85f}) * .8f, beam);
    Put(c, std::max(a - r * .24f, std::abs(q.x) - .075f), rim);
}
inline void Blaze(Surface &c, Vec3 p, Vec3 at, float size) {
    const Vec3 q = (p - at) * (1 / size);
    if (Length(q - Vec3{0, .35f, 0}) > 1) return;
    const float sway = .05f * std::sin(q.y * 9 + 1);
    float d = Taper(q, {0, 0, 0}, {sway + .03f, .85f, 0}, .27f, .01f);
    d = SmoothMin(d, Taper(q, {.14f, .02f, 0}, {.25f + sway, .55f, .02f}, .15f, .01f), .08f);
    d = SmoothMin(d, Taper(q, {-.14f, .02f, -.03f}, {-.27f + sway, .62f, 0}, .15f, .01f), .08f);
    Put(c, d * size, ember), Put(c, Taper(q, {0, -.02f, -.09f}, {sway, .5f, -.1f}, .21f, .01f) * size, flame);
}

inline void Ram(Surface &c, Vec3 p, const Material &roof) {
    const Vec3 m = Mirrored(p);
    for (const float z : {-.42f, .42f}) {
        Wheel(c, m, {.42f, -.76f, z}, .23f);
        Beam(c, m, {.34f, -.72f, z}, {.3f, .12f, z}, .045f), Beam(c, m, {.32f, .08f, z}, {0, .52f, z}, .045f);
        Beam(c, p, {-.42f, -.72f, z}, {.42f, -.72f, z}, .04f, darkBeam);
    }
    Beam(c, m, {.34f, -.66f, -.58f}, {.34f, -.66f, .58f}, .05f);
    // a roof of planks under hides
    const Vec3 q = Roll(m - Vec3{.19f, .36f, 0}, -.9f); // along its slope
    const float plank = std::abs(std::sin(p.z * 17));
    Put(c, RoundedBox(q, {}, {.34f, .03f + .012f * plank, .62f}, .02f) * .9f, roof,
        Vec3{1, 1, 1} * (.72f + .34f * plank));
    Put(c, RoundedBox(p, {0, .63f, 0}, {.05f, .045f, .66f}, .02f), gilt);
    Put(c, Capsule(p, {0, -.28f, -.8f}, {0, -.28f, .66f}, .135f, .135f), beam, Grain({p.x, p.y * .6f, p.z}));
    for (const float z : {-.5f, -.1f, .4f})
        Put(c,
            std::max(std::abs(Capsule(p, {0, -.28f, -.8f}, {0, -.28f, .66f}, .135f, .135f)) - .022f,
                     std::abs(p.z - z) - .045f),
            iron);
    for (const float z : {-.3f, .3f}) Put(c, Capsule(m, {.1f, -.2f, z}, {.14f, .36f, z}, .018f, .018f), cord);
    // the head of a ram, of iron
    float head = SmoothMin(Ellipsoid(p, {0, -.26f, -.86f}, {.19f, .2f, .2f}),
                           Taper(p, {0, -.28f, -.9f}, {0, -.4f, -1.1f}, .15f, .1f), .08f);
    Put(c, head, iron);
    static const Lock horn{
        {{.13f, -.14f, -.86f}, {.3f, -.06f, -.78f}, {.36f, -.26f, -.74f}, {.3f, -.4f, -.86f}, {.24f, -.3f, -.98f}},
        {.085f, .08f, .065f, .045f, .015f},
        .008f};
    Put(c, horn(m), gilt), Put(c, Ellipsoid(m, {.12f, -.22f, -1.01f}, {.03f, .03f, .03f}), fierce);
}
inline void Ballista(Surface &c, Vec3 p, const Material &sign) {
    const Vec3 m = Mirrored(p);
    Wheel(c, m, {.42f, -.62f, .1f}, .37f), Beam(c, p, {-.42f, -.62f, .1f}, {.42f, -.62f, .1f}, .045f, darkBeam);
    Beam(c, p, {0, -.92f, .85f}, {0, -.38f, -.1f}, .06f), Beam(c, m, {.2f, -.6f, .1f}, {.06f, -.12f, -.1f}, .05f);
    const Vec3 q = Pitch(p - Vec3{0, -.05f, -.1f}, -.16f), n = Mirrored(q); // the part that turns to aim
    Beam(c, q, {0, 0, .75f}, {0, 0, -.62f}, .07f), Beam(c, n, {.17f, .1f, -.45f}, {.17f, -.12f, -.45f}, .06f, darkBeam);
    Beam(c, q, {-.24f, .13f, -.45f}, {.24f, .13f, -.45f}, .045f),
        Beam(c, q, {-.24f, -.13f, -.45f}, {.24f, -.13f, -.45f}, .045f);
    static const Lock arm{{{.17f, 0, -.45f}, {.45f, .01f, -.52f}, {.72f, .02f, -.4f}, {.86f, .02f, -.22f}},
                          {.06f, .055f, .045f, .03f},
                          .004f};
    Put(c, arm(n), darkBeam), Put(c, Sphere(n, {.86f, .02f, -.22f}, .05f), gilt);
    Put(c, Capsule(n, {.86f, .02f, -.22f}, {0, .08f, .4f}, .013f, .013f), cord);
    Put(c, Capsule(q, {0, .1f, .4f}, {0, .1f, -.85f}, .034f, .034f), ash),
        Put(c, Taper(q, {0, .1f, -.82f}, {0, .1f, -1.08f}, .085f, .008f), blade);
    Put(c, RoundedBox(q, {0, .15f, .28f}, {.012f, .08f, .12f}, .01f), sign),
        Put(c, RoundedBox(q, {0, .1f, .28f}, {.09f, .012f, .12f}, .01f), sign);
    for (const float z : {-.2f, .2f, .6f}) Put(c, RoundedBox(q, {0, 0, z}, {.085f, .085f, .03f}, .02f), gilt);
    Put(c, Capsule(q, {-.2f, -.02f, .68f}, {.2f, -.02f, .68f}, .03f, .03f), iron);
}
// arm: how far back it is drawn.
inline void Catapult(Surface &c, Vec3 p, const Material &sign, float arm = 0, bool loaded = true, float rolled = 0) {
    const Vec3 m = Mirrored(p);
    for (const float z : {-.5f, .5f})
        Wheel(c, m, {.44f, -.74f, z}, .26f, iron, rolled),
            Beam(c, p, {-.44f, -.74f, z}, {.44f, -.74f, z}, .045f, darkBeam);
    Beam(c, m, {.3f, -.64f, -.72f}, {.3f, -.64f, .74f}, .07f);
    Beam(c, m, {.3f, -.6f, -.1f}, {.3f, .22f, -.16f}, .06f), Beam(c, m, {.3f, -.58f, .5f}, {.3f, .12f, -.1f}, .045f),
        Beam(c, m, {.3f, -.58f, -.62f}, {.3f, .1f, -.2f}, .045f);
    Put(c, Capsule(p, {-.38f, .24f, -.16f}, {.38f, .24f, -.16f}, .095f, .095f) + .008f * std::sin(p.x * 60), sign);
    Put(c, Capsule(p, {-.36f, -.5f, .05f}, {.36f, -.5f, .05f}, .1f, .1f) + .012f * std::sin(p.x * 70), cord);
    const Vec3 a{0, -.5f, .05f}, b{0, .5f, .5f}; // the arm, its spoon and a stone
    const Vec3 w = Pitch(p - a, arm) + a;
    Beam(c, w, a, b, .06f);
    const Vec3 q = w - Vec3{0, .62f, .55f};
    Put(c, std::max(std::abs(Sphere(q, {}, .21f)) - .028f, Dot(q, Unit({0, .8f, -.6f})) - .02f), darkBeam);
    if (loaded)
        Put(c, (Sphere(q, {0, .07f, -.05f}, .19f) + .05f * (Fbm(q.x * 6 + 9, q.y * 6 + q.z * 4 + 9, 2) - .5f)) * .85f,
            boulder);
    for (const float t : {.25f, .6f}) {
        const Vec3 at = Mix(a, b, t);
        Put(c, std::max(Sphere(w, at, .1f), std::abs(Dot(w - at, Unit(b - a))) - .03f), gilt);
    }
    Put(c, RoundedBox(m, {.3f, -.64f, -.74f}, {.085f, .085f, .035f}, .02f), gilt);
    for (int i = 0; i < 3; ++i)
        Put(c,
            Sphere(p, {.66f + .03f * i, -.85f + .2f * (i == 2), -.2f + .27f * i * (i < 2) + .13f * (i == 2)}, .145f)
                + .03f * (Fbm(p.x * 7 + 9, p.y * 7 + p.z * 5 + 9, 2) - .5f),
            boulder);
}
inline void Trebuchet(Surface &c, Vec3 p, const Material &sign) {
    const Vec3 m = Mirrored(p);
    Beam(c, m, {.36f, -.92f, -.66f}, {.36f, -.92f, .72f}, .06f);
    for (const float z : {-.6f, 0.f, .66f}) Beam(c, p, {-.42f, -.92f, z}, {.42f, -.92f, z}, .05f, darkBeam);
    for (const float z : {-.55f, .55f}) Beam(c, m, {.36f, -.9f, z}, {.22f, .36f, 0}, .055f);
    Beam(c, m, {.36f, -.88f, 0}, {.22f, .36f, 0}, .045f),
        Beam(c, m, {.3f, -.3f, -.32f}, {.3f, -.3f, .32f}, .04f, darkBeam);
    Put(c, Capsule(p, {-.3f, .36f, 0}, {.3f, .36f, 0}, .055f, .055f), iron),
        Put(c, Ellipsoid(m, {.3f, .36f, 0}, {.04f, .09f, .09f}), gilt);
    const Vec3 a{0, .1f, -.4f}, b{0, .98f, .9f}; // the arm: its heavy end hangs in front
    Beam(c, p, a, b, .06f);
    const Vec3 q = p - Vec3{0, -.22f, -.44f};
    Put(c, RoundedBox(q, {}, {.19f, .2f, .17f}, .02f), darkBeam, Grain(p));
    for (const float y : {-.16f, .16f}) Put(c, RoundedBox(q, {0, y, 0}, {.205f, .035f, .185f}, .015f), gilt);
    Put(c,
        std::max(RoundedBox(q, {0, 0, -.17f}, {.1f, .1f, .02f}, .01f), (std::abs(q.x) + std::abs(q.y)) * .7f - .075f),
        sign);
    Put(c, Capsule(m, {.1f, -.04f, -.44f}, {.05f, .12f, -.41f}, .025f, .025f), iron);
    Put(c, Capsule(m, {.0f, .97f, .88f}, {.07f, .42f, .96f}, .014f, .014f), cord); // the sling
    Put(c, Sphere(p, {0, .34f, .96f}, .145f) + .03f * (Fbm(p.x * 7 + 9, p.y * 7 + 9, 2) - .5f), boulder);
}
inline void FireTower(Surface &c, Vec3 p, const Material &sign) {
    const Vec3 m = Mirrored(p);
    for (const float z : {-.32f, .34f}) Wheel(c, m, {.44f, -.8f, z}, .2f, gilt);
    const float grow = .03f * (p.y + .7f); // narrower above
    const Vec3 w{p.x * (1 + grow * 5), p.y, p.z * (1 + grow * 5)};
    const float plank = std::abs(std::sin(p.y * 21));
    Put(c, RoundedBox(w, {0, -.22f, 0}, {.37f + .01f * plank, .56f, .37f + .01f * plank}, .02f) * .8f, darkBeam,
        Vec3{1, 1, 1} * (.75f + .4f * plank));
    Put(c, RoundedBox(Mirrored(w), {.37f, -.22f, -.37f}, {.05f, .58f, .05f}, .02f) * .8f, beam),
        Put(c, RoundedBox(Mirrored(w), {.37f, -.22f, .37f}, {.05f, .58f, .05f}, .02f) * .8f, beam);
    for (const float y : {-.74f, -.2f, .3f}) Put(c, RoundedBox(w, {0, y, 0}, {.41f, .045f, .41f}, .02f) * .8f, gilt);
    // embrasures with fire behind, a banner, battlements
    for (const float y : {-.46f, .06f}) {
        Put(c, RoundedBox(w, {.0f, y, -.38f}, {.1f, .12f, .03f}, .02f) * .8f, gilt),
            Put(c, RoundedBox(w, {0, y, -.4f}, {.068f, .088f, .025f}, .01f) * .8f, ember);
        Put(c, RoundedBox(w, {-.38f, y, 0}, {.03f, .12f, .1f}, .02f) * .8f, gilt),
            Put(c, RoundedBox(w, {-.4f, y, 0}, {.025f, .088f, .068f}, .01f) * .8f, ember);
    }
    for (const float x : {-.24f, .24f})
        Put(c,
            std::max(RoundedBox(w, {x, -.2f, -.42f}, {.07f, .3f, .015f}, .01f), -.46f + .6f * std::abs(w.x - x) - w.y)
                * .7f,
            sign);
    Put(c,
        std::max(RoundedBox(p, {0, .42f, 0}, {.42f, .1f, .42f}, .02f),
                 -RoundedBox(p, {0, .5f, 0}, {.35f, .14f, .35f}, .02f)),
        darkBeam, Grain(p));
    const auto notch = [](float along, float out) {
        return std::max(std::abs(std::abs(std::abs(along) - .14f) - .14f) - .04f, .34f - std::abs(out));
    };
    Put(c,
        std::max(RoundedBox(p, {0, .56f, 0}, {.43f, .08f, .43f}, .02f),
                 -std::min({RoundedBox(p, {0, .56f, 0}, {.35f, .2f, .35f}, .02f), notch(p.x, p.z), notch(p.z, p.x)}))
            * .8f,
        beam);
    Put(c, std::max(std::abs(Ellipsoid(p, {0, .62f, 0}, {.27f, .16f, .27f})) - .025f, p.y - .62f), iron);
    Blaze(c, p, {0, .6f, 0}, .52f);
    // a ram's neck that breathes fire
    Put(c, Taper(p, {0, -.62f, -.36f}, {0, -.56f, -.74f}, .11f, .08f), bronze),
        Put(c, Torus(Pitch(p - Vec3{0, -.56f, -.74f}, 1.45f), {}, .08f, .03f), gilt);
    Put(c, Sphere(p, {0, -.56f, -.75f}, .06f), flame);
}
