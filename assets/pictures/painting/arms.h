// Weapons, armour and tools, which also symbolize attack, defence and work. Weapons lie along y.
#pragma once
#include "goods.h"

inline void Sword(Surface &c, Vec3 p, const Material &blade, const Material &hilt, const Material &grip,
                  const Material &gem, float wide = .15f) {
    const float w = wide * std::min(1.f, (1.2f - p.y) * 2.6f), x = std::abs(p.x), z = std::abs(p.z);
    const float edge = (x + z * 2.2f - w) * .4f;
    c.Add(std::max({edge, -.42f - p.y, z - .07f}), blade);
    c.Add(std::max({x - .028f, z - .078f, std::abs(p.y - .1f) - .5f}), hilt); // its groove
    const Vec3 m = Mirrored(p);
    c.Add(Capsule(m, {0, -.46f, 0}, {.34f, -.4f, 0}, .085f, .06f), hilt),
        c.Add(Sphere(m, {.37f, -.38f, 0}, .09f), hilt);
    c.Add(Cylinder(p, {0, -.7f, 0}, .068f + .01f * std::sin(p.y * 60), .22f, .02f), grip);
    c.Add(Sphere(p, {0, -.98f, 0}, .125f), hilt);
    c.Add(Brilliant(p, {0, -.46f, -.08f}, .1f), gem);
}
inline void Hammer(Surface &c, Vec3 p, const Material &head, const Material &trim, const Material &shaft) {
    c.Add(Capsule(p, {0, -1.1f, 0}, {0, .85f, 0}, .085f, .075f), shaft);
    for (const float y : {-1.08f, -.55f}) c.Add(Cylinder(p, {0, y, 0}, .11f, .05f, .03f), trim);
    c.Add(RoundedBox(p, {0, .62f, 0}, {.36f, .2f, .2f}, .04f), head);
    for (const float s : {-1.f, 1.f}) c.Add(RoundedBox(p, {s * .44f, .62f, 0}, {.13f, .27f, .27f}, .05f), head);
    c.Add(RoundedBox(p, {0, .62f, 0}, {.1f, .225f, .225f}, .03f), trim);
    c.Add(Ellipsoid(p, {0, .87f, 0}, {.1f, .08f, .1f}), trim);
}
inline void Axe(Surface &c, Vec3 p, const Material &head, const Material &trim, const Material &shaft) {
    c.Add(Capsule(p, {0, -1.1f, 0}, {0, 1, 0}, .085f, .07f), shaft);
    c.Add(Cylinder(p, {0, -1.05f, 0}, .11f, .06f, .03f), trim);
    const float bite = std::max({std::hypot(p.x + .1f, p.y - .6f) - .72f, .34f - std::hypot(p.x + .12f, p.y - 1.14f),
                                 .34f - std::hypot(p.x + .12f, p.y - .06f), .03f - p.x});
    c.Add(std::max(bite, std::abs(p.z) - .15f + .17f * p.x) * .8f, head);
    c.Add(RoundedBox(p, {-.05f, .6f, 0}, {.17f, .16f, .14f}, .04f), trim);
}
inline void Bow(Surface &c, Vec3 p, const Material &limb, const Material &trim, const Material &feather) {
    const Vec3 m{p.x, std::abs(p.y), p.z};
    const Vec3 at[] = {{.34f, 0, 0}, {.3f, .4f, 0}, {.08f, .78f, 0}, {-.14f, 1.02f, 0}, {-.1f, 1.18f, 0}};
    for (int i = 0; i < 4; ++i) c.Blend(Capsule(m, at[i], at[i + 1], .1f - .015f * i, .085f - .015f * i), .03f, limb);
    c.Add(Cylinder(p, {.34f, 0, 0}, .125f, .17f, .04f), trim);
    c.Add(Sphere(m, {.09f, .77f, 0}, .1f), trim);
    c.Add(Capsule(m, {-.13f, 1.04f, 0}, {-.45f, 0, 0}, .018f, .018f), ivory);
    c.Add(Capsule(p, {-.5f, 0, -.05f}, {.86f, 0, -.05f}, .035f, .035f), ivory);
    c.Add(std::max(std::abs(p.y) + std::abs(p.z + .05f) + (p.x - 1.16f) * .45f, .82f - p.x) * .6f, trim);
    c.Add(RoundedBox(p, {-.42f, 0, -.05f}, {.16f, .1f, .02f}, .02f), feather);
}
inline void Shield(Surface &c, Vec3 p, const Material &face, const Material &rim, const Emblem &emblem,
                   const Material &sign) {
    const float x = std::abs(p.x), z = p.z - .22f * p.x * p.x;
    const float flat = p.y > .3f ? SmoothMax(x - .78f, p.y - .88f - .1f * std::cos(x * 4), .05f)
                                 : std::hypot(x + .72f, p.y - .3f) - 1.5f;
    c.Add(SmoothMax(flat, std::abs(z) - .09f, .04f) * .8f, face);
    c.Add(SmoothMax(std::abs(flat + .05f) - .085f, std::abs(z + .03f) - .13f, .05f) * .8f, rim);
    c.Add(Cast({p.x, p.y - .05f, z + .09f}, emblem, .52f, .09f, .04f) * .9f, sign);
}
inline Surface Crown(Vec3 w, const Material &metal, const Material &velvet, const Material &gem) {
    Surface c;
    const Vec3 p = Yaw(w, .25f);
    const float r = std::hypot(p.x, p.z), turn = std::atan2(p.x, -p.z) / pi * 4, part = turn - std::round(turn);
    const float out = .74f + .16f * p.y, peak = .62f - 1.15f * std::abs(part);
    c.Add(SmoothMax(std::abs(r - out) - .05f, std::max(p.y - peak, -.55f - p.y) * .55f, .03f) * .7f, metal);
    for (const float y : {-.52f, -.16f}) c.Add(Torus(p, {0, y, 0}, .74f + .16f * y + .02f, .065f), metal);
    c.Add(Ellipsoid(p, {0, -.2f, 0}, {.66f, .5f, .66f}), velvet);
    const float a = std::round(turn) * pi / 4;
    const Vec3 way{std::sin(a), 0, -std::cos(a)}, q = p - way * .84f;
    c.Add(Sphere(p, way * .85f + Vec3{0, .68f, 0}, .11f), metal);
    c.Add(Brilliant(Yaw(q + Vec3{0, .34f, 0} + way * .12f, -a), {}, .15f), gem);
    c.Add(Sphere(p, way * .8f + Vec3{0, .14f, 0}, .06f), gem);
    return c;
}
inline void Boot(Surface &c, Vec3 p, const Material &hide, const Material &trim, const Material &sole) {
    float d = Capsule(p, {.12f, .55f, 0}, {.16f, -.45f, 0}, .32f, .24f);
    d = SmoothMin(d, Ellipsoid(p, {-.18f, -.62f, 0}, {.55f, .25f, .25f}), .18f);
    d = SmoothMin(d, Ellipsoid(p, {-.55f, -.66f, 0}, {.25f, .18f, .24f}), .1f);
    d = SmoothMax(d, p.y - .62f, .03f) + .012f * std::sin(p.y * 26) * Smooth(.5f, .1f, std::abs(p.y + .25f));
    c.Add(d * .9f, hide);
    c.Add(SmoothMax(std::min(Ellipsoid(p, {-.26f, -.84f, 0}, {.6f, .2f, .28f}),
                             Ellipsoid(p, {.2f, -.84f, 0}, {.25f, .25f, .25f})),
                    p.y + .76f, .02f),
          sole);
    c.Add(SmoothMax(std::hypot(p.x - .12f, p.z) - .39f, std::abs(p.y - .56f) - .14f, .06f), trim);
    c.Add(std::max(d - .03f, std::abs(p.y + .38f + .25f * p.x) - .05f), trim);
}
