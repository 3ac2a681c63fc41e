// Full-length soldiers and their weapons. Their heads are large, so that they are recognizable at 60 pixels. A soldier
// stands on -1, his shoulders are at 0 and his head ends at .8.
#pragma once
#include "dress.h"
#include <cstdio>

inline const Material ash{Rgb(0xa87442), .05f, .5f}, oak{Rgb(0x8a5a30), .04f, .6f},
    blade{Rgb(0xe6eef6), .9f, .16f, 0, true}, bronze{Rgb(0xd08a3a), .85f, .34f, 0, true},
    cord{Rgb(0xd8c8a0), .03f, .7f}, hose{Rgb(0x6a4e38), .02f, .8f, .1f}, boot{Rgb(0x54331e), .09f, .4f},
    quilt{Rgb(0xdcc8a0), .02f, .8f, .2f};

struct Outfit {
    const Material *coat = &quilt, *legs = &hose, *feet = &boot, *glove = &leather, *belt = &boot;
    const Material *plate = nullptr, *trim = &gilt; // armour on breast and shoulders
    const Material *tabard = nullptr, *cape = nullptr;
    Vec3 right{.5f, -.14f, -.3f}, left{-.5f, -.18f, -.26f}; // hands
    bool greaves = false, skirt = false, rides = false;
    float broad = 1;
    float stride = .075f, lift = 0; // how far the feet are apart, and how high the right one is; below 0 the left one
};

inline Vec3 Bend(Vec3 from, Vec3 to, float out) { // an elbow
    return Mix(from, to, .5f) + Vec3{(from.x > 0 ? 1.f : -1.f) * out, -.06f, .06f};
}

inline void Body(Surface &c, Vec3 p, const Outfit &k) {
    const Vec3 m = Mirrored(p);
    for (const float s : {-1.f, 1.f}) {
        const Vec3 hip = k.rides ? Vec3{s * .3f, -.62f, -.12f} : Vec3{s * .14f, -.5f, 0},
                   foot = k.rides ? Vec3{s * .46f, -1.02f, -.06f}
                                  : Vec3{s * .2f, -.92f + std::max(0.f, s * k.lift), s * k.stride - .005f};
        if (k.rides) Put(c, Capsule(p, {s * .1f, -.45f, 0}, hip, .14f, .135f), *k.legs);
        Put(c, Capsule(p, hip, foot, .135f, .1f), *k.legs);
        float b = SmoothMin(Capsule(p, Mix(hip, foot, .5f), foot, .125f, .115f),
                            Ellipsoid(p, foot + Vec3{0, .01f, -.09f}, {.115f, .09f, .19f}), .05f);
        if (!k.rides) b = SmoothMax(b, -1 - p.y, .02f);
        Put(c, b, k.greaves ? *k.plate : *k.feet);
        Put(c, std::max(std::abs(b) - .016f, std::abs(p.y - Mix(hip, foot, .5f).y) - .024f),
            k.greaves ? *k.trim : *k.glove);
    }
    const float turn = std::atan2(p.x, -p.z);
    float coat = SmoothMin(Ellipsoid(p, {0, -.2f, 0}, {.3f * k.broad, .33f, .235f}),
                           Taper(p, {0, -.28f, 0}, {0, k.skirt ? -.8f : -.54f, 0}, .22f, k.skirt ? .38f : .3f), .08f);
    coat = std::max(coat, (k.skirt ? -.84f : -.6f) - p.y + .02f * std::sin(turn * 5));
    Put(c, (coat + .012f * std::abs(std::sin(turn * 8)) * Smooth(-.2f, -.3f, p.y)) * .9f, *k.coat, Weave(p));
    if (k.tabard) {
        const float apron = std::max({coat - .022f, std::abs(p.x) - .19f + .06f * p.y, -.68f - p.y});
        Put(c, apron, *k.tabard, Weave(p));
        Put(c,
            std::max({std::abs(coat - .015f) - .02f, std::abs(std::abs(p.x) - .19f + .06f * p.y) - .014f, -.68f - p.y}),
            *k.trim);
    }
    if (k.plate) {
        const float breast = Ellipsoid(p, {0, -.15f, -.01f}, {.315f * k.broad, .29f, .26f});
        Put(c, std::max(breast, -.34f - p.y), *k.plate);
        Put(c, std::max(std::abs(breast) - .014f, std::abs(p.x) - .016f), *k.trim);
        Put(c, std::max(std::abs(breast) - .016f, std::abs(p.y + .02f + .6f * p.x * p.x) - .018f), *k.trim);
    }
    Put(c, std::max(std::abs(coat - .02f) - .022f, std::abs(p.y + .36f) - .036f), *k.belt);
    Put(c, RoundedBox(p, {0, -.36f, -.27f}, {.055f, .05f, .035f}, .015f), *k.trim);
    for (const float s : {-1.f, 1.f}) {
        const Vec3 shoulder{s * .29f * k.broad, -.05f, 0}, hand = s > 0 ? k.right : k.left,
                                                           elbow = Bend(shoulder, hand, .1f);
        Put(c,
            SmoothMin(Capsule(p, shoulder, elbow, .115f, .095f), Capsule(p, elbow, Mix(elbow, hand, .85f), .095f, .08f),
                      .04f),
            k.plate && k.greaves ? *k.plate : *k.coat);
        Put(c, SmoothMin(Sphere(p, hand, .092f), Capsule(p, Mix(elbow, hand, .72f), hand, .1f, .07f), .03f), *k.glove);
    }
    if (k.plate)
        for (int i = 0; i < 2; ++i) {
            const Vec3 q = Roll(m - Vec3{(.33f + i * .045f) * k.broad, -.02f - i * .1f, 0}, -.4f);
            const float e = Ellipsoid(q, {}, {.19f - .012f * i, .15f, .19f - .012f * i});
            Put(c, std::max({e, -e - .03f, -q.y - .02f}), *k.plate);
            Put(c, std::max(std::abs(e) - .012f, std::abs(q.y + .01f) - .018f), *k.trim);
        }
    if (k.cape) {
        const float back = Ellipsoid(p, {0, -.42f, .2f}, {.47f, .56f, .17f}) + .018f * std::sin(p.x * 24);
        Put(c, std::max(back, -.86f - p.y) * .8f, *k.cape, Weave(p));
    }
}

// --- What they hold

inline void Spear(Surface &c, Vec3 p, Vec3 foot, Vec3 top, const Material &metal, float size = 1,
                  const Material *pennon = nullptr) {
    Put(c, Capsule(p, foot, top, .026f, .024f), ash);
    const Vec3 way = Unit(top - foot), q = p - top;
    const float along = Dot(q, way), side = std::hypot(q.x - way.x * along, 0.f), deep = std::abs(q.z - way.z * along);
    const float t = Clamp(along / (.3f * size));
    const float wide = .085f * size * (t < .3f ? t / .3f : (1 - t) / .7f) + .003f;
    Put(c, std::max({side - wide, deep - .02f, -along, along - .3f * size}) * .7f, metal);
    Put(c, Capsule(p, top - way * .05f, top + way * .03f, .04f, .032f), gilt);
    if (pennon) {
        const Vec3 f = p - top + way * .08f;
        const float wave = .03f * std::sin(f.x * 16);
        Put(c,
            std::max({std::abs(f.z - wave) - .014f, std::abs(f.y + .1f) - .11f * (1 - f.x * 1.9f), f.x - .5f, -f.x})
                * .6f,
            *pennon);
    }
}
inline void Sword(Surface &c, Vec3 p, Vec3 hand, Vec3 way, float length, const Material &metal = blade,
                  float wide = .05f) {
    way = Unit(way);
    const Vec3 q = p - hand, across = Unit(Cross(way, Vec3{0, 0, 1}));
    const float along = Dot(q, way), side = std::abs(Dot(q, across)), deep = std::abs(Dot(q, Cross(way, across)));
    const float w = wide * std::min(1.f, (length - along) / (wide * 2.6f));
    Put(c, std::max({side + deep * 2.2f - w, .06f - along, along - length}) * .38f, metal);
    Put(c, Capsule(p, hand - way * .13f, hand + way * .08f, .027f, .027f), leather);
    Put(c, Capsule(p, hand + way * .08f - across * .14f, hand + way * .08f + across * .14f, .026f, .026f), gilt);
    Put(c, Sphere(p, hand - way * .15f, .042f), gilt);
}
inline void Heater(Surface &c, Vec3 p, Vec3 at, float turn, const Material &field, const Material &trim,
                   const Material &sign, float size = 1) {
    const Vec3 s = Yaw(p - at, turn) * (1 / size);
    if (Length(s) > .8f) return;
    const float rim = RoundedBox({s.x, std::max(s.y, s.y * .1f), s.z}, {}, {.25f, .23f, 1}, .03f);
    const float form = std::max(rim, std::hypot(std::abs(s.x) + .25f, std::min(s.y, 0.f) * .9f) - .51f);
    const float bow = std::abs(s.z - .6f * s.x * s.x) - .025f;
    Put(c, std::max(form + .035f, bow) * size * .85f, field);
    Put(c, std::max({std::abs(form + .01f) - .032f, bow - .014f}) * size * .85f, trim);
    Put(c, std::max({form + .03f, bow - .012f, std::min(std::abs(s.x), std::abs(s.y - .05f)) - .034f}) * size * .85f,
        sign);
}
inline void Round(Surface &c, Vec3 p, Vec3 at, float turn, const Material &field, const Material &trim,
                  float size = 1) {
    const Vec3 s = Yaw(p - at, turn) * (1 / size);
    const float r = std::hypot(s.x, s.y), bow = std::abs(s.z - .35f * r * r) - .028f;
    Put(c, std::max(r - .28f, bow) * size * .85f, field, Vec3{1, 1, 1} * (.86f + .2f * (std::sin(s.x * 55) > -.85f)));
    Put(c, std::max(std::abs(r - .275f) - .03f, bow - .014f) * size * .85f, trim);
    Put(c, Ellipsoid(s, {0, 0, 0}, {.09f, .09f, .085f}) * size, trim);
}
// A bow, seen from its side, drawn or not: its belly towards x.
inline void Bow(Surface &c, Vec3 p, Vec3 grip, float half, const Material &wood, const Material &tip, float lean = 0,
                bool glows = false) {
    static const Material light{Rgb(0xa0ffd0), 0, 1, 0, false, {.4f, 2.2f, 1.4f}};
    const Vec3 q = Roll(p - grip, lean);
    if (std::abs(q.y) > half + .3f || std::abs(q.x) > .8f) return;
    const float y = std::abs(q.y), bend = half * .42f, t = Clamp(y / half);
    const float x = -bend * t * t + .1f * half * Smooth(.75f, 1, t); // tips turn forward again
    const float thick = Mix(.038f, .018f, t);
    Put(c, std::max(std::hypot(q.x - x, q.z) * .72f - thick, y - half), wood);
    Put(c, std::max(std::hypot(q.x, q.z) * .8f - .045f, y - .09f), leather);
    Put(c, Ellipsoid({q.x, y, q.z}, {x, half, 0}, {.04f, .06f, .035f}), tip);
    const float end = -bend + .1f * half;
    Put(c, std::max(std::hypot(q.x - end, q.z) - .009f, y - half), glows ? light : cord);
}
inline void Arrow(Surface &c, Vec3 p, Vec3 tail, Vec3 head, const Material &feather) {
    const Vec3 way = Unit(head - tail), q = p - tail;
    Put(c, Capsule(p, tail, head, .014f, .014f), ash);
    Put(c, Taper(p, head - way * .02f, head + way * .1f, .045f, .004f), blade);
    const float along = Dot(q, way);
    const Vec3 off = q - way * along;
    Put(c,
        std::max(std::max(std::hypot(off.x, off.y) - .05f, std::abs(off.z) - .012f), std::abs(along - .08f) - .07f)
            * .8f,
        feather);
}
inline void Quiver(Surface &c, Vec3 p, Vec3 at, const Material &feather) {
    const Vec3 top = at + Vec3{.16f, .42f, .02f};
    Put(c, Capsule(p, at, top, .075f, .09f), leather);
    Put(c,
        std::max(std::abs(Capsule(p, at, top, .075f, .09f)) - .014f,
                 std::abs(Dot(p - top, Unit(top - at)) + .03f) - .03f),
        gilt);
    for (int i = 0; i < 4; ++i) {
        const Vec3 f = top + Vec3{.03f * std::cos(i * 1.7f), .1f + .03f * (i % 2), .03f * std::sin(i * 1.7f)};
        Put(c, Ellipsoid(p, f, {.028f, .075f, .028f}), feather);
    }
}

// --- Complete soldiers

struct Soldier {
    const char *name;
    Features looks;
    std::function<void(Surface &, Vec3, const Features &)> head;
    std::function<void(Surface &, Vec3)> rest;
    float turn = .32f;
    Vec3 neck{0, .38f, -.02f};
    float size = .7f; // of the head
    Vec3 middle{0, 0, 0};
    float half = 1.16f; // half the picture's width; figures.py crops the empty space
};
inline void Paint(const Soldier &who, const std::string &folder, int size, int rays) {
    Features looks = who.looks;
    looks.glance = -.74f * std::tan(who.turn); // at the viewer
    const Figure figure = [&](Vec3 w) {
        Surface c;
        const Vec3 p = Yaw(w, who.turn * .7f);
        who.rest(c, p);
        if (!who.head) return c;
        const Vec3 h = Yaw(w - who.neck, who.turn) * (1 / who.size);
        if (const float far = Sphere(h, {0, .1f, .05f}, 1.15f); far > .3f)
            Put(c, (far + .05f) * who.size, white);
        else {
            Surface f;
            who.head(f, h, looks), f.d *= who.size, Put(c, f);
        }
        return c;
    };
    RenderBothSides(folder + '/' + who.name, figure, size, rays, who.middle, who.half, .1f);
}
// Without arguments lists all names, otherwise renders the named soldiers: FOLDER SIZE GRAIN NAME…
template<size_t size> int PaintSoldiers(int count, char **words, const Soldier (&all)[size]) {
    for (const Soldier &who : all)
        if (count < 4)
            std::puts(who.name);
        else if (std::find(words + 4, words + count, std::string(who.name)) != words + count)
            Paint(who, words[1], std::atoi(words[2]), std::atoi(words[3]));
    return 0;
}
