// Beasts to ride and to fight. They stand on -1 and look towards -z.
#pragma once
#include "soldier.h"

inline const Material hoof{Rgb(0x2c221c), .1f, .4f}, ivory{Rgb(0xf4ead0), .12f, .3f, .4f},
    beastEye{Rgb(0x241610), .12f, .05f}, fierce{Rgb(0xffc828), .1f, .1f, 0, false, {.9f, .5f, .04f}};

inline void Eye(Surface &c, Vec3 m, Vec3 at, float r, const Material &s = beastEye) {
    Put(c, Sphere(m, at, r), s);
    Put(c, Sphere(m, at + Vec3{r * .55f, r * .5f, -r * .55f}, r * .3f), spark);
}

// cloth covers the horse, with isLong down to its knees; mask is the armour on its head.
inline void Horse(Surface &c, Vec3 p, const Material &coat, const Material &mane, const Material *cloth,
                  const Material &trim, bool isLong = false, const Material *mask = nullptr, float stride = 0) {
    const Vec3 m = Mirrored(p);
    Surface h;
    float d = SmoothMin(Ellipsoid(p, {0, -.36f, .12f}, {.25f, .245f, .42f}),
                        Ellipsoid(p, {0, -.33f, -.2f}, {.235f, .27f, .23f}), .1f);
    d = SmoothMin(d, Taper(p, {0, -.24f, -.27f}, {0, .2f, -.52f}, .2f, .125f), .12f);
    d = SmoothMin(d, Taper(p, {0, .22f, -.54f}, {0, .0f, -.86f}, .15f, .1f), .06f);
    d = SmoothMin(d, Ellipsoid(p, {0, -.02f, -.87f}, {.105f, .095f, .1f}), .04f);
    d = SmoothMin(d, Ellipsoid(m, {.07f, .19f, -.6f}, {.07f, .08f, .09f}), .05f);
    for (const float f : {-1.f, 1.f}) {
        const float s = p.x < 0 ? -1 : 1;
        const float swing = f * s * stride;
        const Vec3 hip{.13f, -.5f, f < 0 ? -.22f : .36f},
            knee{.145f, -.7f, hip.z + (f * s > 0 ? -.07f : .02f) + .6f * swing},
            foot{.145f, -.93f + .3f * std::abs(swing) * (swing < 0), hip.z + (f * s > 0 ? .02f : .0f) + swing};
        d = SmoothMin(d, Capsule(m, hip, knee, .12f, .075f), .06f),
        d = SmoothMin(d, Capsule(m, knee, foot, .072f, .07f), .03f);
        Put(h, std::max(Taper(m, foot + Vec3{0, .07f, 0}, foot + Vec3{0, -.1f, -.02f}, .085f, .115f), -1 - p.y), hoof);
    }
    d = SmoothMin(d, Taper(m, {.065f, .3f, -.5f}, {.085f, .46f, -.52f}, .05f, .012f), .02f);
    Put(h, d, coat, Mix(Vec3{1, 1, 1}, Vec3{.6f, .55f, .55f}, Smooth(-.72f, -.9f, p.z) * .7f));
    Eye(h, m, {.112f, .19f, -.66f}, .045f), Put(h, Ellipsoid(m, {.05f, .02f, -.955f}, {.022f, .028f, .02f}), beastEye);
    static const Locks hair{
        {{{0, .44f, -.58f}, {0, .44f, -.42f}, {0, .26f, -.27f}, {0, .0f, -.14f}, {0, -.12f, -.02f}},
         {.05f, .085f, .095f, .085f, .04f},
         .016f},
        {{{0, -.2f, .5f}, {0, -.14f, .66f}, {0, -.42f, .78f}, {0, -.8f, .72f}}, {.06f, .09f, .12f, .05f}, .02f},
        {{{0, .42f, -.52f}, {.03f, .36f, -.68f}, {.04f, .22f, -.76f}}, {.05f, .055f, .03f}, .012f}};
    Put(h, Closest(p, hair), mane, Gloss(p));
    // bridle
    const float head = Taper(p, {0, .22f, -.54f}, {0, .0f, -.86f}, .15f, .1f);
    const Vec3 way = Unit(Vec3{0, -.22f, -.32f});
    for (const float t : {.08f, .3f})
        Put(h, std::max(std::abs(head) - .02f, std::abs(Dot(p - Vec3{0, .22f, -.54f}, way) - t) - .018f), trim);
    if (mask) {
        const float plate = std::max({head - .022f, Dot(p - Vec3{0, .22f, -.54f}, Unit(Vec3{0, -.6f, .42f})) + .02f,
                                      -.02f - Dot(p - Vec3{0, .22f, -.54f}, way)});
        Put(h, plate, *mask), Put(h, Taper(p, {0, .3f, -.68f}, {0, .5f, -.8f}, .045f, .005f), trim);
    }
    if (cloth) {
        const float body = SmoothMin(SmoothMin(Ellipsoid(p, {0, -.36f, .12f}, {.25f, .245f, .42f}),
                                               Ellipsoid(p, {0, -.33f, -.2f}, {.235f, .27f, .23f}), .1f),
                                     isLong ? Ellipsoid(p, {0, -.6f, .06f}, {.3f, .4f, .5f}) : 1, .1f);
        const float edge = isLong ? -.8f - p.y + .012f * std::sin(std::atan2(p.x, p.z) * 16)
                                  : std::max(-.55f - p.y, std::abs(p.z - .06f) - .24f);
        const float fold = isLong ? .014f * std::sin(std::atan2(p.x, p.z) * 18) * Smooth(-.3f, -.6f, p.y) : 0;
        Put(h, std::max(std::max(body - .025f + fold, -(body + .02f)), edge) * .85f, *cloth, Weave(p));
        Put(h, std::max(std::abs(body - .022f + fold) - .018f, std::abs(edge + .02f) - .022f) * .85f, trim);
    }
    Put(c, h);
}

inline void Elephant(Surface &c, Vec3 p, const Material &skin, const Material &cloth, const Material &trim) {
    const Vec3 m = Mirrored(p);
    float d = Ellipsoid(p, {0, -.28f, .16f}, {.4f, .4f, .5f});
    for (const float z : {-.16f, .44f})
        d = SmoothMin(d, Capsule(m, {.22f, -.5f, z}, {.24f, -.9f, z}, .16f, .14f), .06f);
    d = std::max(d, -1 - p.y);
    d = SmoothMin(d, Ellipsoid(p, {0, .0f, -.42f}, {.27f, .3f, .27f}), .08f);
    d = SmoothMin(d, Ellipsoid(m, {.1f, .16f, -.48f}, {.13f, .14f, .15f}), .06f);
    static const Lock trunk{
        {{0, -.04f, -.62f}, {0, -.28f, -.78f}, {0, -.58f, -.8f}, {0, -.78f, -.9f}, {0, -.72f, -1.04f}},
        {.15f, .125f, .095f, .075f, .06f},
        .004f};
    d = SmoothMin(d, trunk(p) + .006f * std::sin(p.y * 70), .05f);
    const Vec3 e = m - Vec3{.42f, .0f, -.3f};
    const float ear = Ellipsoid(Yaw(e, .5f), {}, {.27f, .32f, .05f}) + .008f * std::sin(e.y * 14 + e.x * 9);
    d = SmoothMin(d, ear, .03f);
    Put(c, d * .9f, skin, Vec3{1, 1, 1} * (.85f + .3f * Fbm(p.x * 9 + 20, p.y * 9 + p.z * 5 + 20, 3)));
    Eye(c, m, {.2f, .05f, -.61f}, .04f);
    static const Lock tusk{{{.14f, -.2f, -.6f}, {.18f, -.4f, -.78f}, {.17f, -.42f, -1}, {.14f, -.3f, -1.14f}},
                           {.06f, .055f, .04f, .01f},
                           .002f};
    Put(c, tusk(m), ivory);
    Put(c, std::max(std::abs(tusk(m)) - .012f, std::abs(p.z + .8f) - .03f), gilt);
    // a plate on its brow, a cloth on its back
    const float brow = Ellipsoid(p, {0, .03f, -.43f}, {.26f, .32f, .27f});
    Put(c, std::max({std::abs(brow) - .025f, std::abs(p.x) - .12f - .4f * (p.y - .1f), -.06f - p.y, p.z + .4f}), trim);
    Put(c, Ellipsoid(p, {0, .14f, -.71f}, {.05f, .06f, .035f}), ruby);
    const float back = Ellipsoid(p, {0, -.28f, .16f}, {.4f, .4f, .5f});
    const float edge = std::max(-.42f - p.y + .02f * std::abs(std::sin(p.z * 14)), std::abs(p.z - .18f) - .32f);
    Put(c, std::max({back - .035f, -back - .02f, edge}), cloth, Weave(p));
    Put(c, std::max(std::abs(back - .03f) - .022f, std::abs(edge + .025f) - .026f), trim);
}

// A sitting dragon. wide is the spread of its wings; with low, its head is in front of its shoulders, not above.
inline void Dragon(Surface &c, Vec3 p, const Material &scales, const Material &belly, const Material &skin,
                   float wide = 1, bool low = false) {
    const Vec3 m = Mirrored(p);
    float d = SmoothMin(Ellipsoid(p, {0, -.5f, .12f}, {.32f, .38f, .34f}),
                        Ellipsoid(p, {0, -.22f, .0f}, {.25f, .27f, .23f}), .12f);
    static const Lock up{
        {{0, -.2f, 0}, {0, .1f, .04f}, {0, .34f, -.06f}, {0, .42f, -.24f}}, {.24f, .18f, .155f, .16f}, 0},
        down{{{0, -.25f, .05f}, {0, -.08f, -.14f}, {0, .02f, -.34f}, {0, .02f, -.5f}}, {.24f, .2f, .165f, .16f}, 0};
    const Lock &neck = low ? down : up;
    d = SmoothMin(d, neck(p), .08f);
    const float trunk = d;
    d = SmoothMin(d, Ellipsoid(m, {.27f, -.7f, .08f}, {.17f, .24f, .25f}), .07f);               // thighs
    d = SmoothMin(d, Capsule(m, {.2f, -.24f, -.12f}, {.25f, -.62f, -.28f}, .095f, .07f), .05f); // arms
    for (const Vec3 foot : {Vec3{.3f, -.92f, -.2f}, Vec3{.26f, -.9f, -.42f}}) {
        const float r = foot.z > -.3f ? 1 : .75f;
        if (r < 1) d = SmoothMin(d, Capsule(m, {.25f, -.62f, -.28f}, foot, .07f, .07f), .04f);
        d = SmoothMin(d, Ellipsoid(m, foot, {.13f * r, .08f, .17f * r}), .05f);
        for (const float t : {-.075f, 0.f, .075f})
            Put(c,
                Taper(m, foot + Vec3{t * r, 0, -.13f * r}, foot + Vec3{t * 1.5f * r, -.06f, -.25f * r}, .035f, .006f),
                ivory);
    }
    static const Lock tail{
        {{0, -.75f, .35f}, {.3f, -.86f, .62f}, {.66f, -.88f, .5f}, {.82f, -.86f, .12f}, {.7f, -.8f, -.18f}},
        {.2f, .15f, .11f, .07f, .03f},
        .0f};
    d = SmoothMin(d, tail(p), .08f);
    const Vec3 h = p - (low ? Vec3{0, .05f, -.56f} : Vec3{0, .44f, -.3f}), n = Mirrored(h); // the head
    float head = SmoothMin(Ellipsoid(h, {0, .03f, .02f}, {.2f, .18f, .2f}),
                           Taper(h, {0, .0f, -.08f}, {0, -.045f, -.4f}, .155f, .105f), .08f);
    head = SmoothMin(head, Ellipsoid(n, {.055f, .0f, -.43f}, {.06f, .05f, .06f}), .04f);
    head = SmoothMin(head, Capsule(n, {.07f, .15f, -.19f}, {.17f, .17f, -.02f}, .045f, .06f), .05f);
    const float jaw = Taper(h, {0, -.1f, .02f}, {0, -.17f, -.34f}, .12f, .07f);
    Put(c, jaw, scales);
    d = SmoothMin(d, head, .05f);
    const float scale = std::abs(std::sin(p.y * 42 + std::cos(std::atan2(p.x, p.z) * 14) * 1.2f));
    // its belly and throat are of broad plates
    const bool front = trunk < d + .004f && head > .03f && m.x < .15f - .05f * Smooth(-.2f, .2f, p.y)
                       && p.z < (low ? .1f : .02f + .1f * Smooth(-.3f, -.7f, p.y) - .25f * Smooth(.3f, .4f, p.y))
                       && (!low || p.y < .02f - .1f * Smooth(-.3f, -.1f, p.z));
    const float plates = std::abs(std::sin((low ? p.y + p.z : p.y) * 24));
    Put(c, (d + (front ? .012f * (1 - plates) : .006f * scale)) * .85f, front ? belly : scales,
        Vec3{1, 1, 1} * (front ? .78f + .3f * plates : .84f + .24f * scale)
            * (.86f + .28f * Fbm(p.x * 5 + 9, p.y * 5 + 9, 2)));
    for (const float t : {.12f, .2f, .28f, .36f})
        Put(c, Taper(n, {.1f - t * .1f, -.06f, -t}, {.1f - t * .1f, -.135f, -t - .01f}, .022f, .004f), ivory);
    Put(c, Ellipsoid(n, {.128f, .075f, -.17f}, {.05f, .045f, .06f}), fierce);
    Put(c, Ellipsoid(n, {.158f, .075f, -.2f}, {.022f, .038f, .022f}), beastEye);
    Put(c, Ellipsoid(n, {.05f, .025f, -.485f}, {.018f, .015f, .02f}), beastEye);
    static const Locks horns{{{{.1f, .14f, .06f}, {.2f, .3f, .18f}, {.24f, .46f, .2f}, {.2f, .6f, .14f}},
                              {.065f, .055f, .04f, .008f},
                              .006f},
                             {{{.17f, .0f, .1f}, {.3f, .03f, .2f}, {.38f, .1f, .26f}}, {.05f, .035f, .006f}, .004f}};
    Put(c, low ? Closest(n * 1.5f, horns) / 1.5f : Closest(n, horns), ivory);
    for (int i = low ? 3 : 0; i < 6; ++i) {
        const Vec3 at = std::array{Vec3{0, .55f, -.1f}, Vec3{0, .46f, .1f},  Vec3{0, .26f, .2f},
                                   Vec3{0, .04f, .24f}, Vec3{0, -.2f, .32f}, Vec3{0, -.45f, .45f}}[size_t(i)];
        Put(c, Taper(p, at, at + Vec3{0, .13f, .1f}, .055f, .006f), belly);
    }
    // wings: skin between fingers that spread from the wrist
    const Vec3 root{.16f, .0f, .2f}, wrist = Vec3{.62f * wide, .62f, .34f};
    Put(c, Taper(m, root, wrist, .085f, .05f), scales);
    const Vec3 q = m - wrist;
    const float r = std::hypot(q.x, q.y), turn = std::atan2(q.x, -q.y); // 0 down, grows outwards
    constexpr float from = -.75f, step = .62f;
    const float reach[] = {.72f, .8f, .86f, .8f, .62f};
    const float t = Clamp((turn - from) / step, 0, 3.999f), u = t - std::floor(t);
    const int i = int(t);
    const float edge = Mix(reach[i], reach[i + 1], u) * (1 - .7f * u * (1 - u)) * (.55f + .45f * wide);
    const float sheet = std::abs(q.z - .1f * r - .03f * std::sin(u * pi)) - .012f;
    Put(c, std::max({r - edge, sheet, (from - turn) * r, (turn - from - 4 * step) * r}) * .6f, skin,
        Vec3{1, 1, 1} * (.8f + .3f * r) * (.9f + .2f * u));
    for (int k = 0; k <= 4; ++k) {
        const float a = from + step * k, l = reach[k] * (.55f + .45f * wide);
        Put(c, Taper(m, wrist, wrist + Vec3{std::sin(a) * l, -std::cos(a) * l, .1f * l}, .034f, .014f), scales);
    }
    Put(c, Taper(m, wrist, wrist + Vec3{.05f, .16f, -.02f}, .045f, .006f), ivory);
}
