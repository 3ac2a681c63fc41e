// Things that armies carry and cities work with: supplies for commanders, and symbols of boosts.
#include "arms.h"

namespace {
const Material ruby = Gem(0xe0182c), red = Enamel(0xd02018), blue = Enamel(0x2068d0), green = Enamel(0x2a9a30),
               purple = Enamel(0x7030b0), white = Enamel(0xf4ead8), leaf{Rgb(0x4a9a30), .06f, .5f, .5f},
               rock{Rgb(0xa8a49c), .04f, .6f}, flame = Light(0xff9a20, 1.f), ember = Light(0xffe060, 1.4f),
               pot{Rgb(0x3a4048), .3f, .25f}, brass{Rgb(0xe0922c), .45f, .2f}, rope{Rgb(0xd0a868), .03f, .7f};

Surface Swords(Vec3 w) { // crossed
    Surface c;
    for (const float s : {-1.f, 1.f})
        Sword(c, Roll(w, s * .72f) - Vec3{0, .05f, .09f * s}, silver, gold, s < 0 ? red : blue, ruby, .17f);
    return c;
}
Surface Heart(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.35f) * 1.12f + Vec3{0, .12f, 0};
    const float x = p.x * p.x, z = p.z * p.z, y = p.y * p.y * p.y;
    const float far = Length(p) - 1.3f;
    c.Add(far > .3f ? far : (x + 2.25f * z + p.y * p.y - 1 - std::cbrt((x + z / 9) * y)) * .2f, red);
    return c;
}
Surface Sickle(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.15f), -.2f);
    const float turn = std::atan2(p.x + .05f, p.y - .3f),
                r = std::hypot(p.x + .05f, p.y - .3f); // from its top, clockwise
    const float t = (turn + 1.9f) / 4.6f, wide = .2f * std::sqrt(Clamp(t * 1.2f)) + .01f;
    c.Add(
        std::max({std::abs(r - .76f + wide * .5f) - wide, std::abs(p.z) - .075f + .1f * std::abs(r - .82f), -t, t - 1})
            * .7f,
        silver);
    c.Add(Capsule(p, {.3f, -.42f, 0}, {-.06f, -.62f, 0}, .07f, .08f), iron);
    c.Add(Capsule(p, {-.1f, -.64f, 0}, {-.62f, -1.05f, 0}, .13f, .11f), oak);
    c.Add(Capsule(p, {-.08f, -.62f, 0}, {-.14f, -.67f, 0}, .16f, .16f), gold),
        c.Add(Sphere(p, {-.66f, -1.08f, 0}, .15f), gold);
    return c;
}
void Pennant(Surface &c, Vec3 p, const Material &cloth, const Emblem &emblem) { // hangs from a cross-bar
    c.Add(Capsule(p, {0, -1.15f, .08f}, {0, 1.1f, .08f}, .06f, .06f), oak);
    c.Add(Capsule(p, {-.8f, .86f, .03f}, {.8f, .86f, .03f}, .065f, .065f), oak);
    for (const float s : {-1.f, 1.f}) c.Add(Sphere(p, {s * .83f, .86f, .03f}, .12f), gold);
    c.Add(Ellipsoid(p, {0, 1.2f, .08f}, {.1f, .18f, .1f}), gold);
    const float z = p.z + .05f + .05f * std::sin(p.x * 6 + p.y * 2), x = std::abs(p.x);
    const float flat = std::max({x - .7f, p.y - .82f, -.85f - p.y + .5f * x});
    c.Add(std::max(flat, std::abs(z) - .035f) * .8f, cloth);
    c.Add(std::max({std::abs(flat + .05f) - .035f, std::abs(z) - .05f}) * .8f, gold);
    c.Add(Cast({p.x, p.y - .2f, z + .03f}, emblem, .5f, .06f, .02f) * .8f, gold);
}
Surface Banner(Vec3 w, const Material &cloth, const Emblem &emblem) {
    Surface c;
    Pennant(c, Yaw(Roll(w, -.1f), -.3f), cloth, emblem);
    return c;
}
Surface Flags(Vec3 w, const Emblem &emblem) { // of both sides
    Surface c;
    Pennant(c, Roll(w - Vec3{-.42f, 0, .15f}, -.32f), blue, emblem),
        Pennant(c, Roll(w - Vec3{.42f, 0, -.15f}, .32f), red, emblem);
    return c;
}
Surface Backpack(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.35f), m = Mirrored(p);
    c.Add(RoundedBox(p, {0, -.25f, 0}, {.66f, .68f, .4f}, .22f), leather);
    c.Add(RoundedBox(p, {0, .12f, -.08f}, {.7f, .36f, .42f}, .2f), darkLeather);
    c.Add(RoundedBox(p, {0, -.52f, -.42f}, {.4f, .28f, .14f}, .1f), leather);
    c.Add(RoundedBox(p, {0, -.36f, -.45f}, {.42f, .12f, .15f}, .08f), darkLeather);
    c.Add(RoundedBox(m, {.34f, -.1f, -.47f}, {.07f, .28f, .05f}, .02f), leather);
    c.Add(RoundedBox(m, {.34f, -.2f, -.52f}, {.105f, .1f, .03f}, .02f), gold);
    c.Add(RoundedBox(p, {0, -.38f, -.62f}, {.08f, .09f, .03f}, .02f), gold);
    const float r = std::hypot(p.y - .64f, p.z), turn = std::atan2(p.y - .64f, p.z); // a blanket
    c.Add(SmoothMax(r - .24f, std::abs(p.x) - .77f + .015f * std::sin(r * 60 + turn), .04f), red);
    c.Add(std::max(r - .27f, std::abs(m.x - .42f) - .06f), leather);
    return c;
}
Surface Skull(Vec3 w) { // of something with horns
    Surface c;
    const Vec3 p = Yaw(w, -.25f), m = Mirrored(p);
    float d = Ellipsoid(p, {0, .12f, 0}, {.54f, .46f, .5f});
    d = SmoothMin(d, Ellipsoid(p, {0, -.38f, -.26f}, {.32f, .42f, .36f}), .16f);
    d = SmoothMin(d, Ellipsoid(m, {.36f, -.08f, -.22f}, {.16f, .13f, .16f}), .1f);
    d = SmoothMax(d, -Ellipsoid(m, {.24f, .04f, -.48f}, {.17f, .14f, .2f}), .05f);
    d = SmoothMax(d, -Ellipsoid(m, {.09f, -.4f, -.62f}, {.05f, .1f, .12f}), .03f);
    c.Add(d * .9f, ivory);
    c.Add(Ellipsoid(m, {.23f, .03f, -.3f}, {.16f, .13f, .1f}), ink), c.Add(Sphere(m, {.22f, .03f, -.4f}, .05f), flame);
    c.Add(Ellipsoid(m, {.09f, -.4f, -.5f}, {.05f, .1f, .08f}), ink);
    for (int i = 0; i < 4; ++i)
        c.Add(Capsule(m, {.06f + .08f * i, -.68f + .03f * i, -.44f + .06f * i},
                      {.06f + .08f * i, -.88f + .05f * i, -.46f + .06f * i}, .05f, .015f),
              ivory);
    const Vec3 horn[] = {{.4f, .3f, 0}, {.8f, .42f, .02f}, {1.02f, .72f, 0}, {.94f, 1.08f, -.06f}};
    const float thick[] = {.18f, .15f, .1f, .02f};
    Surface h;
    for (int i = 0; i < 3; ++i) h.Blend(Capsule(m, horn[i], horn[i + 1], thick[i], thick[i + 1]), .04f, darkLeather);
    h.d += .012f * std::sin(m.x * 30 + m.y * 30);
    return h.d < c.d ? h : c;
}
Surface Ham(Vec3 w) {
    Surface c;
    static const Material meat{Rgb(0xb8521c), .12f, .25f, .3f}, fresh{Rgb(0xf0a080), .06f, .4f, .5f};
    const Vec3 p = Yaw(Roll(w, .7f), .3f);
    c.Add(Capsule(p, {0, -.5f, 0}, {0, -1.05f, 0}, .1f, .09f), ivory);
    for (const float s : {-1.f, 1.f}) c.Add(Sphere(p, {s * .1f, -1.12f, 0}, .14f), ivory);
    float d = Ellipsoid(p, {0, .2f, 0}, {.62f, .68f, .56f});
    d = SmoothMin(d, Capsule(p, {0, 0, 0}, {0, -.62f, 0}, .4f, .18f), .2f);
    c.Add(d + .01f * std::sin(p.y * 14 + p.x * 5), meat);
    const Vec3 cut = Unit({-.55f, .5f, -.8f});
    const float off = Dot(p - Vec3{0, .2f, 0}, cut) - .44f;
    c.d = SmoothMax(c.d, off, .02f);
    if (off > -.03f && c.material == &meat) {
        const Vec3 q = p - Vec3{0, .2f, 0} - cut * .44f;
        c.material = Length(q) < .1f ? &ivory : Length(q) < .33f ? &fresh : &white;
    }
    return c;
}
Surface Spyglass(Vec3 w) {
    Surface c;
    const Vec3 p = Pitch(Roll(w, .8f), .75f); // along y, its large end above and before us
    const struct {
        float y, half, r;
        const Material &material;
    } tubes[] = {{.55f, .45f, .34f, leather}, {-.12f, .3f, .26f, brass}, {-.68f, .32f, .19f, leather}};
    for (const auto &[y, half, r, material] : tubes) {
        c.Add(Cylinder(p, {0, y, 0}, r, half, .02f), material);
        for (const float s : {-1.f, 1.f}) c.Add(Cylinder(p, {0, y + s * half, 0}, r + .05f, .06f, .03f), gold);
    }
    c.Carve(Cylinder(p, {0, 1.1f, 0}, .31f, .08f, .02f), .01f);
    c.Add(Ellipsoid(p, {0, .99f, 0}, {.31f, .05f, .31f}), glass);
    return c;
}
Surface Barrel(Vec3 w, bool oil) {
    Surface c;
    const Vec3 p = Yaw(w, .3f);
    const float r = std::hypot(p.x, p.z), turn = std::atan2(p.x, p.z), wide = .72f - .16f * p.y * p.y;
    const float stave = turn / pi * 9;
    float d = SmoothMax((r - wide) * .9f, std::abs(p.y) - .88f, .03f);
    d = std::max(d, -Cylinder(p, {0, .9f, 0}, .5f, .07f, .01f));
    c.Add(d + .014f * Smooth(.4f, .5f, std::abs(stave - std::round(stave))), oak);
    c.tint = Vec3{1, 1, 1} * (.7f + .5f * Fbm(turn * 9, p.y * 2, 4));
    Surface bands;
    for (const float y : {-.74f, -.32f, .32f, .74f})
        bands.Add(std::max(std::abs(r - wide) - .035f, std::abs(p.y - y) - .075f) * .9f, iron);
    if (oil) { // and its drips
        Surface pitch;
        pitch.Add(Cylinder(p, {0, .88f, 0}, .5f, .05f, .02f), pot),
            pitch.Blend(Torus(p, {0, .9f, 0}, .52f, .09f), .1f, pot);
        for (int i = 0; i < 3; ++i) {
            const float a = .75f - .62f * i, low = i == 1 ? -.1f : .4f - .12f * i;
            const Vec3 way{std::sin(a), 0, -std::cos(a)};
            pitch.Blend(Capsule(p, way * .55f + Vec3{0, .9f, 0}, way * .71f + Vec3{0, low, 0}, .17f, .13f), .14f, pot);
        }
        if (pitch.d < bands.d) bands = pitch;
    }
    return bands.d < c.d ? bands : c;
}
Surface Bottle(Vec3 w, const Emblem &emblem) { // and a goblet
    static const Material dark{Rgb(0x3a7a34), .2f, .06f, .4f, false, {.01f, .04f, .01f}};
    Surface c;
    const Vec3 p = Roll(w - Vec3{-.3f, 0, .2f}, -.1f), g = w - Vec3{.52f, -.35f, -.25f};
    float d = Cylinder(p, {0, -.4f, 0}, .42f, .62f, .1f);
    d = SmoothMin(d, Cylinder(p, {0, .6f, 0}, .14f, .36f, .03f), .22f);
    c.Add(d, dark), c.Add(Cylinder(p, {0, .84f, 0}, .17f, .16f, .03f), red);
    c.Add(std::max(std::hypot(p.x, p.z) - .435f, std::max(std::abs(p.y + .42f) - .3f, p.z)), parchment);
    c.Add(Cast(p - Vec3{0, -.42f, -.42f}, emblem, .22f, .05f, .02f), red);
    c.Add(std::max(std::abs(Ellipsoid(g, {0, .12f, 0}, {.34f, .42f, .34f})) - .035f, g.y - .28f) * .8f, gold);
    c.Add(std::max(Ellipsoid(g, {0, .12f, 0}, {.32f, .4f, .32f}), g.y - .16f), ruby);
    c.Add(Cylinder(g, {0, -.45f, 0}, .07f + .03f * std::cos(g.y * 16), .2f, .02f), gold);
    c.Add(Cylinder(g, {0, -.65f, 0}, .28f, .05f, .04f), gold);
    return c;
}
Surface Ladder(Vec3 w) { // with hooks
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.42f), -.3f), m = Mirrored(p);
    c.Add(RoundedBox(m, {.42f, 0, 0}, {.095f, 1.15f, .1f}, .03f), oak);
    const float rung = std::clamp(std::round(p.y / .44f), -2.f, 2.f) * .44f;
    c.Add(Capsule(p, {-.4f, rung, 0}, {.4f, rung, 0}, .075f, .075f), rope);
    c.Add(RoundedBox(m, {.42f, rung, 0}, {.12f, .065f, .125f}, .02f), iron);
    c.Add(std::max(std::hypot(std::hypot(p.y - 1.12f, p.z - .2f) - .2f, m.x - .42f) - .08f, 1 - p.y), iron);
    return c;
}
Surface Drum(Vec3 w) {
    Surface c;
    const Vec3 p = Pitch(Yaw(w, .2f), -.12f);
    const float turn = std::atan2(p.x, p.z), r = std::hypot(p.x, p.z);
    c.Add(Cylinder(p, {0, -.25f, 0}, .78f, .55f, .02f), red);
    const float zigzag = std::abs(std::remainder(turn / pi * 5, 1.f)) * 2; // 0 to 1
    c.Add(std::max(std::abs(r - .78f) - .04f, std::abs(p.y + .25f - .9f * (zigzag - .5f)) * .55f - .035f) * .8f, rope);
    for (const float y : {-.75f, .25f}) c.Add(Cylinder(p, {0, y, 0}, .85f, .11f, .04f), gold);
    c.Add(Cylinder(p, {0, .33f, 0}, .76f, .06f, .04f), ivory);
    for (const float s : {-1.f, 1.f}) {
        c.Add(Capsule(w, {s * .75f, .98f, -.3f}, {-s * .2f, .55f, -.2f + .14f * s}, .05f, .045f), oak);
        c.Add(Ellipsoid(w, {-s * .24f, .53f, -.2f + .14f * s}, {.13f, .1f, .1f}), white);
    }
    return c;
}
Surface Grindstone(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.45f);
    c.Add(Disc(p, {0, .18f, 0}, .74f, .17f, .05f) + .012f * Fbm(p.x * 9, p.y * 9, 3), rock);
    c.Add(Disc(p, {0, .18f, 0}, .16f, .34f, .03f), iron);
    for (const float s : {-1.f, 1.f})
        for (const float t : {-1.f, 1.f})
            c.Add(Capsule(p, {0, .18f, s * .32f}, {t * .6f, -.92f, s * .4f}, .085f, .09f), oak);
    for (const float s : {-1.f, 1.f}) c.Add(RoundedBox(p, {0, -.62f, s * .38f}, {.6f, .06f, .05f}, .02f), walnut);
    c.Add(Capsule(p, {0, .18f, -.36f}, {.34f, .02f, -.46f}, .055f, .055f), iron),
        c.Add(Capsule(p, {.34f, .02f, -.46f}, {.34f, .02f, -.74f}, .08f, .08f), walnut);
    for (int i = 0; i < 5; ++i)
        c.Add(Capsule(p, {-.55f - .05f * i, .72f + .07f * i, 0}, {-.72f - .1f * i, .8f + .12f * i, .1f * (i - 2)},
                      .035f, .015f),
              ember);
    return c;
}
Surface Kitchen(Vec3 p) { // a pot on the fire
    Surface c;
    static const Material stew{Rgb(0xe08a30), .15f, .15f, .4f}, carrot = Enamel(0xf07018);
    c.Add(SmoothMax(Ellipsoid(p, {0, .1f, 0}, {.82f, .64f, .74f}), p.y - .4f, .04f), pot);
    c.Add(Torus(p, {0, .4f, 0}, .72f, .1f), pot);
    c.Add(Ellipsoid(p, {0, .38f, 0}, {.68f, .14f, .62f}), stew);
    for (int i = 0; i < 5; ++i)
        c.Add(Ellipsoid(p, {.34f * std::cos(i * 2.3f), .5f, .34f * std::sin(i * 2.3f)}, {.13f, .09f, .1f}),
              i % 2 ? leaf : carrot);
    c.Add(Capsule(p, {.2f, .45f, .1f}, {.74f, 1.12f, .1f}, .06f, .05f), oak);
    for (const float s : {-1.f, 1.f}) c.Add(Ring(Yaw(p - Vec3{s * .84f, .2f, 0}, 1.2f), {}, .14f, .045f), iron);
    for (int i = 0; i < 7; ++i) {
        const float x = .25f * (i - 3);
        c.Add(Capsule(p, {x, -.78f, -.3f}, {x * 1.15f + .05f * (i % 2), -.28f + .12f * (i % 2), -.42f}, .17f, .02f),
              i % 2 ? ember : flame);
    }
    for (const float s : {-1.f, 1.f})
        c.Add(Capsule(p, {-s * .8f, -.92f, -.5f + .2f * s}, {s * .8f, -.84f, -.2f + .3f * s}, .12f, .12f), walnut);
    return c;
}
Surface Herbs(Vec3 p) {
    Surface c;
    static const Material bright{Rgb(0x8acc3c), .06f, .5f, .5f}, petal = Enamel(0xf8f0ff), berry = Enamel(0xd82040);
    for (int i = 0; i < 5; ++i) {
        const float a = (i - 2) * .42f;
        const Vec3 tie{a * .15f, -.5f, 0}, top{std::sin(a) * 1.15f, -.45f + 1.3f * std::cos(a), i % 2 ? .12f : -.06f};
        c.Add(Capsule(p, {-a * .45f, -1.02f, 0}, tie, .05f, .045f), leaf),
            c.Add(Capsule(p, tie, top, .05f, .03f), leaf);
        const Vec3 way = Unit(top - tie);
        for (int k = 0; k < 6; ++k) {
            const float s = k % 2 ? 1.f : -1.f, turn = std::atan2(way.y, way.x) + s * (k == 5 ? 0 : .75f);
            const Vec3 at = Mix(tie, top, .4f + .12f * k);
            if (Length(p - at) - .45f > c.d) continue;
            c.Add(Ellipsoid(Roll(p - at, turn), {.2f, 0, 0}, {.24f, .1f, .05f}) * .85f, i % 2 ? bright : leaf);
        }
    }
    for (const Vec3 &at : {Vec3{-.5f, .42f, -.25f}, Vec3{.46f, .36f, -.25f}, Vec3{0, .1f, -.3f}}) {
        for (int k = 0; k < 5; ++k)
            c.Add(Ellipsoid(p, at + Vec3{.13f * std::sin(k * 1.257f), .13f * std::cos(k * 1.257f), 0},
                            {.09f, .09f, .05f}),
                  petal);
        c.Add(Sphere(p, at + Vec3{0, 0, -.05f}, .07f), gold);
    }
    for (const Vec3 &at : {Vec3{.26f, -.2f, -.2f}, Vec3{.38f, -.08f, -.2f}, Vec3{-.3f, -.15f, -.2f}})
        c.Add(Sphere(p, at, .08f), berry);
    c.Add(std::hypot(std::hypot(p.x / 1.3f, p.z) - .16f, (p.y + .5f) * .6f) - .08f, rope);
    return c;
}
Surface Horseshoe(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.25f), -.25f), m = Mirrored(p);
    const float flat =
        p.y > 0 ? std::abs(std::hypot(p.x, p.y) - .66f) - .2f : std::abs(m.x - .66f + .12f * p.y * p.y) - .2f;
    c.Add(SmoothMax(std::max(flat, -.82f - p.y), std::abs(p.z) - .13f, .05f) * .9f, gold);
    for (int i = 0; i < 4; ++i) {
        const float a = .35f + i * .5f;
        const Vec3 at = i < 3 ? Vec3{.66f * std::sin(a), .66f * std::cos(a), -.13f} : Vec3{.63f, -.4f, -.13f};
        c.Add(RoundedBox(m, at, {.05f, .05f, .03f}, .02f), ink);
    }
    for (int i = 0; i < 4; ++i) // a clover hangs in it
        for (const float s : {-.08f, .08f})
            c.Add(Ellipsoid(Roll(p - Vec3{0, -.15f, -.1f}, i * pi / 2 + .4f), {s, .21f, 0}, {.12f, .17f, .08f}), leaf);
    return c;
}
Surface Map(Vec3 w) { // with a way to a cross
    Surface c;
    const Vec3 p = Yaw(Roll(w, .12f), -.3f);
    const float z = p.z + .07f * std::sin(p.x * 4.5f), rim = .02f * std::sin(p.x * 17) * std::sin(p.y * 13);
    c.Add(std::max(RoundedBox({p.x, p.y, z}, {}, {.98f, .74f, .04f}, .03f),
                   std::max(std::abs(p.x) - .96f, std::abs(p.y) - .72f) + rim)
              * .8f,
          parchment);
    c.tint = Mix(Vec3{.72f, .55f, .36f}, Vec3{1, 1, 1},
                 Smooth(0, .3f, std::min(.98f - std::abs(p.x), .74f - std::abs(p.y))));
    Surface more;
    const auto draw = [&](float flat, const Material &material) {
        more.Add(std::max(flat, std::abs(z + .03f) - .035f) * .8f, material);
    };
    const Vec3 q = Roll(p - Vec3{.52f, .3f, 0}, pi / 4);
    draw(std::min(std::max(std::abs(q.x) - .07f, std::abs(q.y) - .26f),
                  std::max(std::abs(q.y) - .07f, std::abs(q.x) - .26f)),
         red);
    for (int i = 0; i < 6; ++i)
        draw(std::hypot(p.x + .72f - .19f * i, p.y + .42f - .3f * std::sin(i * .9f)) - .055f, darkLeather);
    for (const float x : {-.62f, -.36f})
        draw(std::max(std::abs(p.x - x) * .8f + (p.y - .28f) * .5f - .12f, .1f - p.y), green);
    for (const float s : {-1.f, 1.f}) // rolled at both ends
        more.Add(SmoothMax(std::hypot(p.x - s * .98f, p.z + .05f) - .13f, std::abs(p.y) - .8f, .02f), parchment);
    return more.d < c.d ? more : c;
}
Surface Quill(Vec3 w) { // in its ink
    Surface c;
    const Vec3 p = Roll(w - Vec3{.28f, .3f, .1f}, -.5f);
    const float along = p.y / .95f, wide = .36f * std::sqrt(Clamp(1 - along * along)) * (1 - .25f * along),
                side = p.x - .1f * p.y * p.y;
    c.Add(std::max({(std::abs(side) - wide) * .6f, std::abs(p.y) - .95f,
                    std::abs(p.z) - .05f + .025f * std::sin((p.y - std::abs(side)) * 26)})
              * .8f,
          white);
    c.Add(Capsule(p, {.1f, .92f, -.04f}, {0, 0, -.04f}, .03f, .045f), gold),
        c.Add(Capsule(p, {0, 0, -.04f}, {0, -.7f, 0}, .045f, .045f), gold);
    const Vec3 q = w - Vec3{-.36f, -.62f, 0};
    c.Add(SmoothMin(RoundedBox(q, {}, {.6f, .4f, .48f}, .16f), Cylinder(q, {0, .46f, 0}, .27f, .14f, .03f), .08f),
          blue);
    c.Add(Torus(q, {0, .58f, 0}, .27f, .085f), gold);
    c.Add(RoundedBox(q, {0, -.02f, -.48f}, {.3f, .2f, .03f}, .02f), parchment);
    return c;
}
Surface Medicine(Vec3 w, const Emblem &cross) { // a bag
    Surface c;
    const Vec3 p = Yaw(w, -.35f);
    const float slope = 1 + .18f * (p.y + .7f);
    c.Add(RoundedBox({p.x * slope, p.y, p.z * slope}, {0, -.2f, 0}, {.86f, .56f, .42f}, .12f) * .8f, white);
    c.Add(RoundedBox(p, {0, .36f, 0}, {.66f, .09f, .2f}, .05f), gold);
    c.Add(std::max(Ring(p, {0, .42f, 0}, .34f, .07f), .4f - p.y), darkLeather);
    c.Add(Cast(p - Vec3{0, -.2f, -.4f}, cross, .4f, .12f, .04f), red);
    return c;
}
Surface Medal(Vec3 w, const Material &metal, const Material &ribbon, const Material &gem) {
    Surface c;
    const Vec3 p = Yaw(w, -.2f), q = p - Vec3{0, -.32f, 0};
    const float a = std::atan2(q.x, q.y), part = std::remainder(a, 2 * pi / 5), r = std::hypot(q.x, q.y);
    const float u = r * std::cos(part), v = std::abs(r * std::sin(part)); // a star's ray
    const float flat = (u * .52f + v * .86f) - .4f;
    c.Add(std::max(flat, std::abs(q.z) - .26f + .3f * v + .16f * u) * .8f, metal);
    c.Add(Disc(q, {0, 0, -.1f}, .27f, .14f, .05f), metal), c.Add(Brilliant(q, {0, 0, -.25f}, .2f), gem);
    for (const float s : {-1.f, 1.f})
        c.Add(RoundedBox(Roll(p - Vec3{s * .24f, .66f, .06f + .03f * s}, s * .42f), {}, {.19f, .48f, .04f}, .02f),
              ribbon);
    c.Add(Ring(p, {0, .34f, -.03f}, .12f, .05f), metal);
    return c;
}
Surface Rune(Vec3 w, const Material &rim, const Material &ground, const Emblem &emblem,
             const Material &sign) { // a tile for a commander's talent
    Surface c;
    const Vec3 p = Pitch(Yaw(w, -.3f), .08f), m = Mirrored(p);
    const float flat = std::max({m.x, std::abs(p.y), (m.x + std::abs(p.y)) * .7071f}) - .92f; // eight corners
    c.Add(SmoothMax(flat, std::abs(p.z) - .17f, .07f), rim);
    c.d = std::max(c.d, -std::max(flat + .17f, std::abs(p.z + .17f) - .08f));
    c.Add(std::max(flat + .16f, std::abs(p.z) - .1f), ground);
    c.Add(Cast(p - Vec3{0, 0, -.11f}, emblem, .64f, .1f, .04f), sign);
    return c;
}
Surface Cart(Vec3 w) { // with a bit of everything
    Surface c;
    const Vec3 p = Yaw(w, -.6f), m{p.x, p.y, std::abs(p.z)};
    const float boards = p.y / .15f;
    const float box = std::max(RoundedBox(p, {0, -.15f, 0}, {.86f, .24f, .5f}, .03f),
                               -RoundedBox(p, {0, .05f, 0}, {.78f, .3f, .42f}, .02f));
    c.Add(box + .012f * Smooth(.4f, .5f, std::abs(boards - std::round(boards))), oak);
    for (const float x : {-.82f, 0.f, .82f}) c.Add(RoundedBox(m, {x, -.12f, .52f}, {.06f, .3f, .04f}, .02f), iron);
    const Vec3 q = m - Vec3{.12f, -.48f, .64f};
    const float r = std::hypot(q.x, q.y), spoke = std::abs(std::remainder(std::atan2(q.x, q.y), pi / 4)) * r;
    c.Add(SmoothMax(std::abs(r - .44f) - .07f, std::abs(q.z) - .07f, .02f), walnut);
    c.Add(std::max({spoke - .04f, r - .44f, std::abs(q.z) - .05f}), walnut), c.Add(Disc(q, {}, .13f, .12f, .04f), iron);
    for (const float s : {-1.f, 1.f})
        c.Add(Capsule(p, {-.8f, -.3f, s * .3f}, {-1.45f, -.62f, s * .22f}, .055f, .05f), oak);
    for (const float z : {-.2f, .16f}) { // logs
        const Vec3 log = p - Vec3{.4f, .3f + .02f * z, z};
        c.Add(SmoothMax(std::hypot(log.y, log.z) - .19f, std::abs(log.x) - .52f, .03f),
              std::abs(log.x) > .49f ? rope : walnut);
    }
    c.Add(SmoothMin(Ellipsoid(p, {-.42f, .3f, -.05f}, {.36f, .42f, .36f}), Torus(p, {-.42f, .68f, -.05f}, .1f, .08f),
                    .12f),
          rope);
    c.Add(RoundedBox(Yaw(p - Vec3{.3f, .6f, -.04f}, .4f), {}, {.24f, .16f, .2f}, .04f), rock);
    return c;
}
Surface Tent(Vec3 w) { // for the wounded
    Surface c;
    static const Material canvas{Rgb(0xf0e2c4), .03f, .7f, .3f};
    const Vec3 p = Yaw(w, -.62f), m = Mirrored(p);
    const float slope = .845f * m.x + .535f * (p.y + .75f) - .8f, rise = .845f * (p.y + .75f) - .535f * m.x;
    float d = SmoothMax(slope + .035f * std::cos(p.z * 3.2f), std::max(std::abs(p.z) - .95f, -.78f - p.y), .04f);
    c.Add(std::max(d, -std::max(slope + .11f + .3f * Smooth(-.2f, 1, p.y), p.z + .55f)) * .9f, canvas);
    const float skin = std::max(std::abs(slope + .02f) - .05f, std::abs(p.z) - .97f);
    c.Add(std::max(skin, std::abs(rise + .4f) - .08f) * .8f, red); // its hem
    const float u = std::abs(p.z + .05f), v = std::abs(rise - .36f);
    c.Add(std::max(skin, std::min(std::max(u - .13f, v - .4f), std::max(v - .13f, u - .4f))) * .8f, red);
    for (const float z : {-1.f, 1.f}) {
        c.Add(Capsule(p, {0, -.8f, z}, {0, 1, z}, .055f, .05f), oak), c.Add(Sphere(p, {0, 1.03f, z}, .1f), gold);
        c.Add(Capsule(m, {0, .78f, z}, {1.15f, -.78f, z * 1.12f}, .02f, .02f), rope);
        c.Add(Capsule(m, {1.12f, -.62f, z * 1.12f}, {1.17f, -.82f, z * 1.12f}, .05f, .04f), walnut);
    }
    return c;
}
Surface Crane(Vec3 w) { // lifts a stone
    Surface c;
    const Vec3 p = Yaw(w, -.4f);
    for (const float s : {-1.f, 1.f}) {
        c.Add(Capsule(p, {-.32f, -.92f, s * .02f}, {-.32f - s * .52f, -.98f, -.28f * s}, .1f, .09f), walnut);
        c.Add(Capsule(p, {-.32f, -.98f, 0}, {-.32f + s * .44f, -.98f, -.34f * s}, .1f, .09f), walnut);
    }
    c.Add(Capsule(p, {-.32f, -.98f, 0}, {-.32f, .92f, 0}, .115f, .1f), oak);
    c.Add(Capsule(p, {-.8f, .58f, 0}, {.86f, 1.02f, 0}, .1f, .085f), oak);
    c.Add(Capsule(p, {-.3f, -.05f, 0}, {.34f, .84f, 0}, .07f, .07f), walnut);
    for (const float y : {-.1f, .7f}) c.Add(Cylinder(p, {-.32f, y, 0}, .14f, .06f, .03f), iron);
    const Vec3 wheel = p - Vec3{-.32f, -.42f, -.2f};
    const float r = std::hypot(wheel.x, wheel.y),
                spoke = std::abs(std::remainder(std::atan2(wheel.x, wheel.y), pi / 3)) * r;
    c.Add(SmoothMax(std::abs(r - .36f) - .06f, std::abs(wheel.z) - .07f, .02f), oak);
    c.Add(std::max({spoke - .04f, r - .36f, std::abs(wheel.z) - .045f}), walnut);
    c.Add(Disc(wheel, {0, 0, -.06f}, .1f, .06f, .03f), gold);
    c.Add(Disc(p, {.82f, .92f, -.1f}, .13f, .06f, .03f), iron);
    c.Add(Capsule(p, {-.62f, -.42f, -.2f}, {-.7f, .6f, -.1f}, .025f, .025f), rope);
    c.Add(Capsule(p, {.94f, .9f, -.1f}, {.94f, -.05f, -.1f}, .03f, .03f), rope);
    const Vec3 stone = p - Vec3{.94f, -.42f, -.1f};
    c.Add(RoundedBox(stone, {}, {.36f, .28f, .3f}, .05f) + .02f * Fbm(stone.x * 6 + 5, stone.y * 6 + stone.z * 4, 3),
          rock);
    c.Add(std::max(RoundedBox(stone, {}, {.39f, .31f, .33f}, .04f), std::abs(stone.x) - .05f), rope);
    return c;
}
// The game's crest, in the colours of both sides.
Surface Crest(Vec3 w, const Emblem &tower) {
    Surface c;
    for (const float s : {-1.f, 1.f})
        Sword(c, (Roll(w - Vec3{0, -.12f, .3f + .05f * s}, s * .82f)) * .74f, silver, gold, s < 0 ? red : blue, ruby,
              .17f);
    c.d /= .74f;
    const Vec3 p = w * 1.12f + Vec3{0, .12f, 0};
    Surface shield;
    Shield(shield, p, p.x < 0 ? blue : red, gold, tower, gold);
    shield.d /= 1.12f;
    if (shield.d < c.d) c = shield;
    const Surface crown = Crown((w - Vec3{0, 1.02f, .02f}) * 1.75f, gold, red, ruby);
    if (crown.d / 1.75f < c.d) c = crown, c.d /= 1.75f;
    return c;
}
} // namespace

// A gloved hand that points upwards.
Surface PointingHand(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .32f), .25f);
    float d = RoundedBox(p, {0, -.3f, .02f}, {.34f, .3f, .15f}, .13f);
    d = SmoothMin(d, Capsule(p, {-.22f, -.1f, .02f}, {-.24f, .82f, -.02f}, .15f, .118f), .07f);
    for (int i = 0; i < 3; ++i) { // folded into the palm
        const float x = .02f + i * .18f;
        d = SmoothMin(d, Capsule(p, {x, .02f - .03f * i, -.03f}, {x - .02f, -.27f, -.2f}, .115f, .095f), .025f);
    }
    d = SmoothMin(d, Capsule(p, {-.36f, -.42f, -.06f}, {-.02f, -.14f, -.3f}, .12f, .095f), .03f);
    c.Add(d * .9f, ivory);
    c.Add(Cylinder(p, {0, -.72f, .02f}, .36f, .1f, .05f), gold);
    c.Add(Cylinder(p, {0, -1, .02f}, .33f, .22f, .05f), blue);
    return c;
}

int main(int count, char **words) {
    const Material sapphire = Gem(0x2a6ae0), amethyst = Gem(0xa040e0), steel{Rgb(0x8a98ac), .45f, .2f},
                   plum{Rgb(0x9a50d8), .42f, .2f}, azure{Rgb(0x3a88e8), .42f, .2f};
    const Emblem crown("crown"), cross("health-normal"), heart("hearts"), star("own-star");
    const auto rune = [](const char *name, uint32_t colour, const char *icon) {
        return Good{
            name,
            [ground = Enamel(colour), emblem = Emblem(icon)](Vec3 p) { return Rune(p, gold, ground, emblem, white); },
            {},
            1.15f,
            .1f};
    };
    const auto talent = [=](const char *name, Material metal, uint32_t colour) {
        return Good{
            name, [=, ground = Enamel(colour)](Vec3 p) { return Rune(p, metal, ground, star, metal); }, {}, 1.15f, .1f};
    };
    const auto medal = [](const char *name, Material metal, uint32_t colour, Material gem) {
        return Good{name, [=, ribbon = Woven(colour)](Vec3 p) { return Medal(p, metal, ribbon, gem); }, {}, 1.3f, .1f};
    };
    const auto shield = [](const char *name, uint32_t colour, const char *icon) {
        return Good{name,
                    [face = Enamel(colour), emblem = Emblem(icon)](Vec3 p) {
                        Surface c;
                        Shield(c, Yaw(p, -.35f), face, gold, emblem, white);
                        return c;
                    },
                    {},
                    1.35f,
                    .1f};
    };
    const std::vector<Good> goods{
        {"swords", Swords, {}, 1.3f, .1f},
        shield("shield", 0x2068d0, "templar-shield"),
        shield("shield-peace", 0x30a8c8, "tree-branch"),
        {"heart", Heart, {}, 1.2f, .15f},
        {"pointing-hand", PointingHand, {0, -.12f, 0}, 1.42f, .1f},
        {"hammer",
         [](Vec3 p) {
             Surface c;
             Hammer(c, Yaw(Roll(p, .65f), -.3f), iron, gold, oak);
             return c;
         },
         {},
         1.4f,
         .15f},
        {"sickle", Sickle, {}, 1.4f, .1f},
        {"banner", [=](Vec3 p) { return Banner(p, red, crown); }, {}, 1.5f, .1f},
        {"banner-north", [=](Vec3 p) { return Banner(p, blue, crown); }, {}, 1.5f, .1f},
        {"flags", [=](Vec3 p) { return Flags(p, crown); }, {}, 1.7f, .1f},
        {"backpack", Backpack, {}, 1.2f},
        {"skull", Skull, {}, 1.4f, .1f},
        {"ham", Ham, {}, 1.4f},
        {"spyglass", Spyglass, {}, 1.4f, .15f},
        {"barrel", [](Vec3 p) { return Barrel(p, true); }, {}, 1.2f, .35f},
        {"wine", [=](Vec3 p) { return Bottle(p, heart); }, {}, 1.3f, .15f},
        {"ladder", Ladder, {}, 1.5f, .1f},
        {"drum", Drum, {}, 1.3f, .35f},
        {"grindstone", Grindstone, {}, 1.4f},
        {"kitchen", Kitchen, {}, 1.35f, .25f},
        {"herbs", Herbs, {}, 1.4f, .1f},
        {"horseshoe", Horseshoe, {}, 1.2f, .1f},
        {"map", Map, {}, 1.3f, .1f},
        {"quill", Quill, {}, 1.5f, .15f},
        {"medicine", [=](Vec3 p) { return Medicine(p, cross); }, {}, 1.2f},
        {"cart", Cart, {}, 1.5f, .35f},
        {"crest", [tower = Emblem("castle")](Vec3 p) { return Crest(p, tower); }, {0, .2f, 0}, 1.75f, .08f},
        {"tent", Tent, {0, .05f, 0}, 1.65f, .25f},
        {"crane", Crane, {.1f, 0, 0}, 1.4f, .15f},
        medal("medal-common", steel, 0x5a6a80, silver),
        medal("medal-rare", azure, 0x2868c0, sapphire),
        medal("medal-epic", plum, 0x7a2ab0, amethyst),
        medal("medal-legendary", gold, 0xc02820, ruby),
        talent("talent-common", steel, 0x4a5868),
        talent("talent-rare", azure, 0x164888),
        talent("talent-epic", plum, 0x501a80),
        talent("talent-legendary", gold, 0xa82018),
        rune("rune-attack", 0xc02818, "crossed-swords"),
        rune("rune-defence", 0x2068d0, "shield"),
        rune("rune-building", 0xd88a18, "compass"),
        rune("rune-gathering", 0x4a9a28, "sickle"),
        rune("rune-monsters", 0x2a7a50, "spiked-dragon-head"),
        rune("rune-rally", 0xa83a90, "rally-the-troops"),
        rune("rune-healing", 0x28a0a0, "health-normal"),
        rune("rune-wisdom", 0x6a38c0, "brain"),
        rune("rune-siege", 0x8a5428, "trebuchet"),
        rune("rune-cavalry", 0xa86820, "horse-head"),
        rune("rune-ranged", 0x3a8a38, "bow-arrow"),
        rune("rune-infantry", 0x506a90, "sword-brandish"),
    };
    return Paint(count, words, goods);
}
