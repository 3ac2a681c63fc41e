// Hair, headgear and clothes, which fit any head or bust. Heads use the coordinates of people.h; a bust has its neck at
// the origin and its shoulders at -.7.
#pragma once
#include "people.h"

inline const Material white{Rgb(0xf3eee2), .02f, .8f, .3f}, iron{Rgb(0x7c8490), .6f, .42f, 0, true},
    leather{Rgb(0x7a4a28), .08f, .42f}, ermine{Rgb(0xf6f1e6), .01f, .9f, .3f}, fur{Rgb(0xb09070), .01f, .9f, .3f},
    darkFur{Rgb(0x5c4636), .01f, .9f, .2f}, ruby{Rgb(0xe0182c), .3f, .08f, .6f, false, {.14f, 0, .01f}},
    sapphire{Rgb(0x2a6ae0), .3f, .08f, .6f, false, {0, .02f, .12f}},
    jade{Rgb(0x2fbf7a), .3f, .08f, .6f, false, {0, .06f, .03f}}, black{Rgb(0x15110f), .05f, .5f},
    pearl{Rgb(0xf4ece0), .3f, .15f, .5f};

// Dyed cloth: its colour in the North and in the South.
inline Material Dyed(uint32_t north, uint32_t south, float shine = .025f, float rough = .75f, float soft = .25f) {
    Material s{Rgb(north), shine, rough, soft};
    s.south = Rgb(south);
    return s;
}
inline Vec3 Weave(Vec3 p) { return Vec3{1, 1, 1} * (.84f + .32f * Fbm(p.x * 11 + 20, p.y * 11 + p.z * 7 + 20, 3)); }

// --- Hair

// Hair combed back from the face. line is the height of the hairline above the eyes, low the hair's lower end.
inline void CombedHair(Surface &c, Vec3 p, const Features &l, float line = .3f, float low = -.15f, float thick = 0) {
    const Vec3 m = Mirrored(p);
    const float open = std::hypot(p.x / .3f, (p.y + .14f) / (line + .14f)) - 1;
    float d = Ellipsoid(p, {0, .1f, .07f}, {.385f + thick, .435f + thick, .435f + thick});
    const float comb = std::atan2(m.x, p.y + .12f) + .25f * p.z;
    const float inside = p.z < .12f ? Smooth(-.02f, .1f, open * .27f) : 1; // avoids a jagged edge around the face
    d += inside * (.006f * std::sin(comb * 44) + .008f * std::sin(comb * 17 + p.z * 3));
    d = SmoothMax(d, p.z < .12f ? -open * .27f : -1.f, .05f);
    d = SmoothMax(d, low - p.y - .25f * std::max(0.f, p.z), .04f);
    d = SmoothMax(d, -Ellipsoid(m, {.42f, -.05f, .03f}, {.09f, .115f, .08f}), .03f); // behind the ears
    Put(c, d * .85f, l.hair, Vec3{1, 1, 1} * (.76f + .5f * Noise(comb * 16 + 20, p.z * 3 + 9)));
}
inline void LooseHair(Surface &c, Vec3 p, const Material &hair, const Locks &locks, bool both = true) {
    const Vec3 q = both ? Mirrored(p) : p;
    Put(c, Closest(q, locks), hair, Gloss(p));
}

// --- Headgear

inline void Crown(Surface &f, Vec3 p, const Material &velvet, const Material &first = ruby,
                  const Material &second = sapphire) {
    const float turn = std::atan2(p.x, -p.z - .04f),
                ring = std::hypot(p.x / .94f, p.z - .05f) - .44f - .16f * (p.y - .25f);
    const float wave = turn / pi * 4, point = 1 - 2 * std::abs(wave - std::round(wave)); // eight points
    Put(f, std::max({std::abs(ring) - .016f, .2f - p.y, (p.y - .37f - .2f * point * point) * .6f}), gilt);
    for (const float y : {.215f, .335f}) Put(f, std::hypot(ring, p.y - y) - .026f, gilt);
    Put(f, SmoothMax(Ellipsoid(p, {0, .34f, .06f}, {.38f, .27f, .4f}), .2f - p.y, .02f) + .01f * std::cos(turn * 8),
        velvet);
    for (int i = -4; i < 4; ++i) {
        const float t = i * pi / 4, s = std::sin(t), k = std::cos(t);
        Put(f, Sphere(p, {.49f * s, .595f, .05f - .52f * k}, .036f), gilt);
        Put(f, Ellipsoid(p, {.435f * s, .275f, .05f - .465f * k}, {.04f, .04f, .04f}), i % 2 ? first : second);
    }
}
inline void Circlet(Surface &f, Vec3 p, const Material &stone, const Material &metal = gilt, float high = .2f) {
    const Vec3 m = Mirrored(p);
    const float band = std::abs(Ellipsoid(p, {0, .1f, .07f}, {.405f, .455f, .455f})) - .014f;
    const float dip = high + .12f * Smooth(-.35f, .2f, p.z) - .16f * std::max(0.f, .12f - m.x);
    Put(f, std::max(band, std::abs(p.y - dip) - .02f) * .9f, metal);
    Put(f, Ellipsoid(p, {0, high - .035f, -.385f}, {.052f, .062f, .026f}), metal);
    Put(f, Ellipsoid(p, {0, high - .035f, -.4f}, {.036f, .046f, .028f}), stone);
}
inline void Hood(Surface &f, Vec3 p, const Material &cloth, const Material &lining, const Material &trim,
                 float deep = 0) {
    float shell = SmoothMin(Ellipsoid(p, {0, .1f, .1f - deep}, {.52f, .59f, .55f}),
                            Taper(p, {0, .42f, .2f}, {0, .5f, .66f}, .3f, .06f), .2f);
    shell = SmoothMin(shell, Ellipsoid(p, {0, -.5f, .16f}, {.55f, .5f, .42f}), .14f);
    const float open = std::hypot(p.x / .4f, (p.y + .16f) / .62f) - 1;
    const float folds = .011f * std::sin(std::atan2(p.x, p.y + .3f) * 20 + p.z * 6);
    const float cut = p.z < .12f ? -open * .36f : -1.f;
    Put(f, std::max({shell + folds, -shell - .05f, cut, -p.y - .95f}) * .9f, shell < -.03f ? lining : cloth, Weave(p));
    Put(f, std::max({std::abs(shell + folds) - .026f, std::abs(open * .36f - .01f) - .02f, p.z - .1f, -p.y - .95f}),
        trim);
}
// An open helmet.
inline void Helmet(Surface &f, Vec3 p, const Material &metal, const Material &trim, bool cheeks = true,
                   bool nasal = false) {
    const Vec3 m = Mirrored(p);
    const float shell = Ellipsoid(p, {0, .13f, .06f}, {.43f, .47f, .48f});
    const float open = std::hypot(p.x / .315f, (p.y + .2f) / .41f) - 1;
    const float face = p.z < .04f ? open * .28f : 1;
    const float low = cheeks ? -.3f + .35f * std::max(0.f, p.z) : .1f - .1f * p.z;
    const Vec3 grime = Vec3{1, 1, 1} * (.8f + .4f * Fbm(p.x * 9 + p.z * 4 + 9, p.y * 9 + 9, 3));
    Put(f, std::max({shell, -shell - .05f, -face, low - p.y}), metal, grime);
    Put(f, std::max({std::abs(shell) - .02f, std::abs(face - .03f) - .028f, low - p.y}), trim);
    Put(f, std::max({std::abs(shell) - .02f, std::abs(p.y - low - .02f) - .028f, -face}), trim);
    Put(f, std::max({std::abs(shell) - .026f, std::abs(p.x) - .035f, -face, -p.y}), trim);
    if (nasal) Put(f, Capsule(p, {0, .22f, -.425f}, {0, -.09f, -.495f}, .035f, .026f), trim);
    for (int i = 3; i < 6; ++i) {
        const float a = .45f + i * .32f;
        Put(f, Sphere(m, {.42f * std::sin(a), .2f - .02f * i, .06f - .47f * std::cos(a)}, .022f), trim);
    }
}
inline void Coif(Surface &f, Vec3 p, const Material &s) { // mail around the face
    const float open = std::hypot(p.x / .285f, (p.y + .09f) / .36f) - 1;
    const float d = std::max(Ellipsoid(p, {0, -.08f, .05f}, {.4f, .52f, .46f}), p.z < .05f ? -open * .28f : -1.f);
    const float rings = p.z < .05f ? Smooth(.02f, .2f, open) : 1; // its edge is even
    Put(f, d + .007f * rings * std::sin(p.y * 85) * std::sin(std::atan2(p.x, p.z) * 36), s);
}
// Wings at both sides of a helmet: feathers side by side.
inline void Wings(Surface &f, Vec3 p, const Material &s, float size = 1) {
    const Vec3 m = Mirrored(p), q = m - Vec3{.43f, .2f, .06f};
    if (Length(q - Vec3{.12f, .3f, 0} * size) > .75f * size) return;
    for (int i = 0; i < 5; ++i) {
        const float a = .1f + i * .27f, length = (.56f - .075f * i) * size;
        const Vec3 tip{std::sin(a) * length, std::cos(a) * length, .05f + .03f * i};
        const float t = Clamp(Dot(q, tip) / Dot(tip, tip));
        const Vec3 o = q - tip * t;
        const float thick = (.02f + .085f * std::sin(std::pow(t, .8f) * 3)) * size;
        const float d = Length({o.x, o.y, o.z * 2.6f}) - thick;
        Put(f, d * .42f, s, Vec3{1, 1, 1} * (1.02f - .1f * i) * (.85f + .15f * std::cos(Length(o) * 90)));
    }
    Put(f, Ellipsoid(m, {.45f, .2f, .03f}, {.05f, .085f, .085f}), gilt);
}
// A hat with a brim; turned is how far its sides are turned up.
inline void Hat(Surface &f, Vec3 p, const Material &cloth, const Material &band, float wide, float high, float turned,
                float droop = .05f) {
    const Vec3 q = Roll(Pitch(p - Vec3{0, .23f, .05f}, -.16f), .05f);
    const float r = std::hypot(q.x, q.z * .92f);
    if (r > wide + .3f || q.y < -.4f) return;
    const float up = turned * Smooth(.32f, wide, std::abs(q.x))
                     - droop * Smooth(.4f, wide, std::abs(q.z) * .7f + std::sqrt(q.x * q.x + .02f) * .4f);
    const float brim = std::max(std::abs(q.y - up) - .02f, r - wide) * (turned > 0 ? .5f : .85f);
    const float bulb = SmoothMax(Ellipsoid(q, {0, .04f, 0}, {.4f, high, .42f}), -q.y, .02f);
    const Vec3 weave = Weave(p) * (.9f + .12f * std::sin(r * 75) * (droop > .08f));
    Put(f, SmoothMin(brim, bulb, .04f) * .9f, cloth, weave);
    Put(f, std::max(std::abs(Ellipsoid(q, {0, .04f, 0}, {.4f, high, .42f})) - .022f, std::abs(q.y - .07f) - .045f),
        band);
    if (turned > 0) Put(f, (std::hypot(q.y - up, r - wide) - .022f) * .5f, band);
}
inline void Wimple(Surface &f, Vec3 p, const Material &cloth, const Material &veil) {
    const float open = std::hypot(p.x / .3f, (p.y + .08f) / .345f) - 1;
    float d = SmoothMin(Ellipsoid(p, {0, .02f, .05f}, {.405f, .5f, .46f}),
                        Taper(p, {0, -.3f, .02f}, {0, -.8f, .05f}, .27f, .42f), .12f);
    const float folds =
        .008f * std::sin(p.y * 38 - 70 * p.x * p.x) * Smooth(-.4f, -.52f, p.y) * Smooth(.4f, .2f, std::abs(p.x));
    Put(f, std::max(d + folds, p.z < .05f ? -open * .28f : -1.f) * .9f, cloth);
    float over = SmoothMin(Ellipsoid(p, {0, .12f, .12f}, {.47f, .52f, .5f}),
                           Ellipsoid(p, {0, -.5f, .26f}, {.54f, .7f, .3f}), .12f);
    over += .014f * std::sin(std::atan2(p.x, p.y + .9f) * 26);
    const float front = p.z + .16f - .5f * Smooth(.1f, .5f, p.y) * -.55f;
    Put(f, std::max({over, -over - .04f, -front}) * .85f, veil, Weave(p));
    Put(f, std::max(std::abs(over) - .02f, std::abs(front) - .018f) * .85f, gilt);
}
inline void Spectacles(Surface &f, Vec3 p, const Material &s = gilt) {
    const Vec3 m = Mirrored(p), q = m - Vec3{.14f, -.03f, -.45f};
    const float ring = std::hypot(std::hypot(q.x, q.y) - .105f, q.z - .25f * q.x) - .013f;
    Put(f, ring, s), Put(f, Capsule(m, {0, .0f, -.475f}, {.045f, .005f, -.462f}, .012f, .012f), s);
    Put(f, Capsule(m, {.245f, -.02f, -.42f}, {.3f, -.01f, -.23f}, .01f, .01f), s); // below a veil, if there is one
    Put(f, Capsule(m, {.3f, -.01f, -.23f}, {.38f, .0f, .03f}, .01f, .01f), s);
}

// --- Dresses

inline void Neck(Surface &c, Vec3 p, const Features &l) {
    const float w = l.woman;
    c.Blend(Capsule(p, {0, -.72f, .08f}, {0, -.12f, .03f}, .19f - .05f * w, .175f - .045f * w), .03f, l.skin);
}
inline float Torso(Vec3 p, float wide = 1) {
    const Vec3 m = Mirrored(p);
    const float chest = SmoothMin(Ellipsoid(p, {0, -1.25f, .06f}, {.54f * wide, .7f, .36f}),
                                  Capsule(m, {.12f, -.68f, .06f}, {.54f * wide, -.86f, .06f}, .13f, .17f), .14f);
    return SmoothMin(chest, Capsule(m, {.56f * wide, -.88f, .06f}, {.66f * wide, -1.6f, .02f}, .165f, .15f), .05f);
}
// A coat or gown with a trimmed neckline; open is its width, deep its depth.
inline void Gown(Surface &c, Vec3 p, const Features &l, const Material &cloth, const Material &trim, float open = .2f,
                 float deep = .25f, float wide = 1) {
    const float body = Torso(p, wide);
    if (body > .45f) return Put(c, body - .05f, cloth);
    const Vec3 m = Mirrored(p);
    if (open > 0) { // her skin below the neck
        const float skin = SmoothMin(body + .02f, Capsule(p, {0, -.72f, .08f}, {0, -.3f, .03f}, .14f, .13f), .1f);
        float d = skin;
        d = SmoothMin(d, Capsule(m, {.04f, -.735f, -.135f}, {std::min(.27f, open * .85f), -.715f, -.11f}, .012f, .012f),
                      .05f); // collar bones
        Put(c, d, l.skin);
    }
    const float fold = .01f * std::sin(p.x * 26 + std::sin(p.y * 5)) * Smooth(-.8f, -1.1f, p.y);
    if (open <= 0) return Put(c, body + fold, cloth, Weave(p)); // up to the chin
    const float edge =
        p.z < .05f ? std::hypot(p.x / open, (p.y + .62f) / deep) - 1 : std::hypot(p.x / open, p.z / .2f) - 1;
    const float cut = -edge * std::min(open, deep);
    Put(c, std::max(body + fold, cut), cloth, Weave(p));
    Put(c, std::max(std::abs(body) - .02f, std::abs(cut + .012f) - .026f), trim);
}
// A ring of folded cloth around the neck: a cowl or a scarf.
inline void Cowl(Surface &c, Vec3 p, const Material &cloth, float wide = .34f, float thick = .12f) {
    const float turn = std::atan2(p.x, -p.z);
    for (int i = 0; i < 2; ++i) {
        const Vec3 q = Pitch(p - Vec3{0, -.6f - i * .1f, .04f}, .16f + .06f * i);
        const float ring = std::hypot(q.x / 1.15f, q.z) - wide - i * .09f;
        const float d = std::hypot(ring, q.y * 1.1f) - thick + .016f * std::sin(turn * 5 + q.y * 16 + i * 2)
                        + .008f * std::sin(turn * 11 - q.y * 25);
        Put(c, d * .8f, cloth, Weave(p));
    }
}
// A cloak over both shoulders, open in front.
inline void Cloak(Surface &c, Vec3 p, const Material &cloth, const Material &trim, float gap = .3f, float wide = 1) {
    const float turn = std::atan2(p.x, -p.z);
    const float d = SmoothMin(Ellipsoid(p, {0, -1.3f, .12f}, {.84f * wide, .78f, .5f}),
                              Capsule(Mirrored(p), {.15f, -.66f, .1f}, {.6f * wide, -.86f, .09f}, .185f, .21f), .15f)
                    + .02f * std::sin(turn * 13 + p.y * 2);
    const float open = std::max(std::abs(p.x) - gap - .28f * (-.6f - p.y), p.z - .1f);
    Put(c, std::max(d, -open) * .82f, cloth, Weave(p));
    Put(c, std::max(std::abs(d) - .022f, std::abs(open - .02f) - .024f) * .82f, trim);
}
inline void Pelt(Surface &c, Vec3 p, const Material &s, float thick = .14f, float wide = .4f, bool tails = false) {
    const Vec3 q = Pitch(p - Vec3{0, -.7f, .05f}, .2f);
    const float turn = std::atan2(p.x, -p.z);
    float d = std::hypot(std::hypot(q.x / 1.28f, q.z) - wide, q.y * .8f) - thick;
    if (d < .16f) d += .07f * Smooth(.16f, .05f, d) * (Fbm(turn * 8 + p.y * 4 + 30, p.y * 16 + p.x * 6 + 30, 3) - .5f);
    Vec3 tint = Vec3{1, 1, 1} * (.82f + .4f * Noise(turn * 14 + 30, p.y * 16 + 30));
    if (tails) {
        const float u = turn * 4.6f + 20, v = q.y * 8 + 20, x = u + .5f * (int(std::floor(v)) & 1);
        tint = std::hypot((x - std::floor(x) - .5f) * 1.9f, v - std::floor(v) - .5f) < .17f ? Vec3{.05f, .045f, .045f}
                                                                                            : Vec3{1, 1, 1};
    }
    Put(c, d * .7f, s, tint);
}
// Breast and shoulders of plate.
inline void Plate(Surface &c, Vec3 p, const Material &metal, const Material &trim, float wide = 1) {
    const Vec3 m = Mirrored(p), grime = Vec3{1, 1, 1} * (.82f + .36f * Fbm(p.x * 8 + 9, p.y * 8 + 9, 3));
    const float chest = Ellipsoid(p, {0, -1.15f, .04f}, {.56f * wide, .62f, .42f});
    Put(c, chest, metal, grime);
    Put(c, std::max(std::abs(chest) - .02f, std::abs(p.y + .76f + .5f * p.x * p.x) - .026f), trim);
    Put(c, std::max(std::abs(chest) - .024f, std::abs(p.x) - .022f), trim);
    const Vec3 g = Pitch(p - Vec3{0, -.58f, .05f}, .12f); // gorget
    const float ring = std::hypot(g.x / 1.08f, g.z) - .265f + .5f * g.y;
    Put(c, std::max(std::abs(ring) - .02f, std::abs(g.y) - .12f) * .85f, metal, grime);
    Put(c, std::hypot(std::hypot(g.x / 1.08f, g.z) - .205f, g.y - .12f) - .025f, trim);
    for (int i = 0; i < 3; ++i) { // shoulders of three plates
        const Vec3 at{(.6f + i * .055f) * wide, -.8f - i * .13f, .05f}, q = Roll(m - at, -.42f);
        const float e = Ellipsoid(q, {}, {.32f - i * .01f, .25f, .35f - i * .01f});
        Put(c, std::max({e, -e - .04f, -q.y - .02f - i * .01f}), metal, grime);
        Put(c, std::max(std::abs(e) - .018f, std::abs(q.y + .01f) - .022f), trim);
    }
}
inline void Jewel(Surface &c, Vec3 p, Vec3 at, float size, const Material &stone, const Material &setting = gilt) {
    Put(c, Ellipsoid(p, at, {size, size, size * .55f}), setting);
    Put(c, Ellipsoid(p, at + Vec3{0, 0, -size * .35f}, {size * .66f, size * .66f, size * .5f}), stone);
}
inline void Chain(Surface &c, Vec3 p, const Material &s, float low, float size = .035f) { // hangs from the shoulders
    if (p.z > 0 || std::abs(p.y - low - .12f) > .4f) return;
    for (int i = -7; i <= 7; ++i) {
        const float t = i / 7.f, x = .42f * t, y = low + .24f * t * t;
        if (std::abs(p.x - x) > .15f) continue;
        // lies on the chest
        float z = -.5f;
        for (int k = 0; k < 3; ++k) z += Torso({x, y, z}) * .8f;
        Put(c, Sphere(p, {x, y, z - .03f}, size), s);
    }
}
