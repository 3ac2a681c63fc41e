// Commanders' equipment: six pieces in each of six sets. Every set has its own materials and cut.
#include "arms.h"

namespace {
enum Cut { Militia, Hunter, Builder, Knight, Dragon, Royal };

struct Set {
    const char *name;
    Cut cut;
    Material main, trim, cloth, gem;
    Emblem emblem;
};
const Material feather{Rgb(0xfaf6ee), .05f, .5f, .4f}, blade{Rgb(0xb4c4d6), .45f, .16f}, ember = Light(0xff8a20, 1.1f),
                                                                                         lens = Gem(0x60c8f0);

void Plume(Surface &c, Vec3 p, const Material &material) { // from the crown of a helmet backwards
    Surface f;
    const Vec3 at[] = {{0, .78f, -.12f}, {.14f, 1.14f, .05f}, {.5f, 1.16f, .2f}, {.82f, .8f, .3f}, {.92f, .4f, .3f}};
    const float thick[] = {.08f, .17f, .2f, .17f, .05f};
    for (int i = 0; i < 4; ++i) f.Blend(Capsule(p, at[i], at[i + 1], thick[i], thick[i + 1]), .06f, material);
    f.d += .02f * std::sin((p.x + p.y * .6f) * 26);
    if (f.d < c.d) c = f;
}
Surface Helmet(Vec3 w, const Set &s) {
    Surface c;
    const Vec3 p = Yaw(w, .45f), m = Mirrored(p);
    if (s.cut == Militia || s.cut == Hunter || s.cut == Builder) { // caps
        const float dome = SmoothMax(Ellipsoid(p, {0, -.2f, 0}, {.68f, .84f, .72f}), -.28f - p.y, .03f);
        c.Add(dome, s.main);
        if (s.cut == Militia) {
            c.Add(Ellipsoid(p, {0, -.27f, 0}, {1.08f, .13f, 1.08f}) * .8f, s.main),
                c.Add(Torus(p, {0, -.29f, 0}, 1.02f, .06f), s.trim);
            c.Add(std::max(dome - .035f, std::abs(p.x) - .08f), s.trim),
                c.Add(std::max(dome - .04f, std::abs(p.y + .08f) - .07f), s.trim);
            c.Add(Ellipsoid(p, {0, .66f, 0}, {.1f, .1f, .1f}), s.trim);
            for (int i = 0; i < 8; ++i)
                c.Add(Sphere(p, {.72f * std::sin(i * .785f), -.08f, -.76f * std::cos(i * .785f)}, .055f), s.main);
        } else if (s.cut == Hunter) {
            const float brim =
                Ellipsoid(p, {0, -.25f + .28f * p.z * p.z * (p.z > 0 ? 1 : -.15f), -.15f}, {.8f, .09f, 1.2f}) * .6f;
            c.Add(brim, s.cloth), c.Add(std::max(dome - .035f, std::abs(p.y + .1f) - .08f), s.trim);
            const Vec3 q = Roll(Yaw(p - Vec3{.62f, .12f, -.2f}, -.6f), 1.05f);
            c.Add(Ellipsoid(q, {.45f, .08f * std::sin(q.x * 3), 0}, {.62f, .17f, .05f}) * .8f, s.gem);
            c.Add(Capsule(q, {-.2f, 0, -.04f}, {1, .02f, -.04f}, .03f, .015f), ivory);
        } else {
            c.Add(std::max(dome - .04f, std::abs(m.x - .1f) - .045f), s.trim);
            c.Add(Ellipsoid(p, {0, -.28f, -.55f}, {.68f, .08f, .6f}) * .8f, s.main),
                c.Add(Torus(p, {0, -.26f, 0}, .7f, .075f), s.trim);
            c.Add(std::max(dome - .05f, std::abs(p.y - .06f) - .06f), s.cloth);
            for (const float x : {-.27f, .27f}) { // goggles
                const Vec3 q = Yaw(p - Vec3{x, .06f, -.7f}, -x * 1.2f);
                c.Add(SmoothMax(std::abs(std::hypot(q.x, q.y) - .2f) - .06f, std::abs(q.z) - .12f, .03f), gold);
                c.Add(Disc(q, {0, 0, -.02f}, .19f, .05f, .04f), lens);
            }
        }
        return c;
    }
    float d = SmoothMin(Ellipsoid(p, {0, .15f, 0}, {.62f, .66f, .68f}),
                        Cylinder(p, {0, -.35f, -.02f}, .58f, .45f, .06f), .1f);
    const float shell = std::max(d, -(d + .08f));
    // An opening to see and breathe through
    const float slit = s.cut == Royal
                           ? std::min(std::max(m.x - .34f, std::abs(p.y + .42f) - .5f),
                                      std::max(m.x - .46f, std::abs(p.y + .05f) - .15f))
                           : std::min(std::max(std::abs(m.x - .26f) - .2f,
                                               std::abs(p.y - .06f + (s.cut == Dragon ? .35f * m.x - .1f : 0)) - .085f),
                                      std::max(m.x - .05f, std::abs(p.y + .4f) - .32f));
    const float front = std::max(slit, p.z + .1f);
    c.Add(std::max(shell, -front), s.main);
    c.Add(d + .1f, ink);
    if (s.cut == Dragon) c.Add(Ellipsoid(m, {.27f, .08f, -.6f}, {.12f, .07f, .1f}), ember);
    c.Add(std::max({d - .035f, std::abs(front - .02f) - .025f, p.z + .15f}) * .8f, s.trim);
    c.Add(std::max(d - .04f, std::abs(p.y + .76f) - .06f), s.trim);
    if (s.cut != Dragon) c.Add(std::max({d - .05f, m.x - .06f, .22f - p.y}), s.trim);
    for (const float y : {-.3f, -.45f, -.6f})
        if (s.cut == Knight)
            for (const float x : {.2f, .32f}) c.Add(Sphere(m, {x, y, -.58f + .3f * x * x}, .04f), ink);
    if (s.cut == Dragon) {
        const Vec3 horn[] = {{.5f, .35f, 0}, {.86f, .55f, .05f}, {1, .9f, 0}, {.86f, 1.25f, -.1f}};
        const float thick[] = {.19f, .15f, .1f, .015f};
        Surface h;
        for (int i = 0; i < 3; ++i) h.Blend(Capsule(m, horn[i], horn[i + 1], thick[i], thick[i + 1]), .04f, ivory);
        if (h.d < c.d) c = h;
        for (int i = 0; i < 4; ++i)
            c.Add(Capsule(p, {0, .72f - .1f * i * i * .4f, -.35f + .28f * i}, {0, 1.12f - .12f * i, -.3f + .36f * i},
                          .12f, .015f),
                  s.trim);
    } else if (s.cut == Royal) {
        const float r = std::hypot(p.x, p.z), turn = std::atan2(p.x, -p.z) / pi * 4, part = turn - std::round(turn),
                    a = std::round(turn) * pi / 4;
        const float out = .67f + .14f * (p.y - .2f);
        c.Add(std::max(std::abs(r - out) - .045f, std::max(p.y - .62f + .9f * std::abs(part), .14f - p.y) * .6f) * .7f,
              s.trim);
        c.Add(Sphere(p, {.74f * std::sin(a), .66f, -.74f * std::cos(a)}, .075f), s.trim);
        c.Add(Brilliant(Yaw(p - Vec3{.71f * std::sin(a), .28f, -.71f * std::cos(a)}, -a), {}, .095f), s.gem);
        Plume(c, p, s.cloth);
    } else {
        Plume(c, p, s.cloth);
    }
    return c;
}
Surface Armour(Vec3 w, const Set &s) {
    Surface c;
    const Vec3 p = Yaw(w, .3f), m = Mirrored(p);
    const bool soft = s.cut == Hunter || s.cut == Builder || s.cut == Militia;
    float d = Ellipsoid(m, {.2f, .22f, -.04f}, {.5f, .52f, .42f});
    d = SmoothMin(d, Ellipsoid(p, {0, -.3f, 0}, {.54f, .5f, .36f}), .12f);
    d = SmoothMax(d, -Ellipsoid(p, {0, .82f, 0}, {.3f, .28f, .4f}), .05f);
    d = SmoothMax(d, -.62f - p.y, .03f);
    c.Add(d
              + (s.cut == Dragon    ? .014f * std::sin(p.x * 22 + 3 * std::sin(p.y * 22)) * std::sin(p.y * 22)
                 : s.cut == Militia ? .012f * std::sin(p.y * 24)
                                    : 0),
          s.main);
    if (!soft) c.Add(std::max(d - .03f, m.x - .035f), s.trim);
    c.Add(std::max(d - .04f, std::abs(Ellipsoid(p, {0, .82f, 0}, {.32f, .3f, .42f})) - .05f), s.trim);
    for (int i = 0; i < 3; ++i) { // a skirt of bands
        const float r = std::hypot(p.x, p.z * 1.4f), y = -.66f - .14f * i;
        c.Add(SmoothMax((r - .56f - .07f * i + .12f * (p.y - y)) * .75f, std::abs(p.y - y) - .09f, .03f),
              i == 1 && !soft ? s.trim
              : soft          ? s.cloth
                              : s.main);
    }
    c.Add(Torus(Pitch(p - Vec3{0, .66f, .04f}, -.25f), {}, .3f, .085f), s.trim); // a collar
    c.Add(Ellipsoid(m, {.74f, .2f, 0}, {.2f, .12f, .22f}), ink);
    c.Add(std::max(d - .06f, std::abs(p.y + .52f) - .075f), s.cloth);
    c.Add(RoundedBox(p, {0, -.52f, -.42f}, {.13f, .11f, .05f}, .03f), s.trim);
    for (int i = 0; i < (soft ? 1 : 2); ++i) // shoulders
        c.Add(SmoothMax(Ellipsoid(m, {.72f + .07f * i, .42f - .16f * i, 0}, {.34f - .02f * i, .3f, .38f}),
                        .28f - .17f * i - p.y, .02f),
              i ? s.trim : s.main),
            c.Add(
                std::max(std::abs(Ellipsoid(m, {.72f, .42f, 0}, {.35f, .31f, .39f})) - .03f, std::abs(p.y - .3f) - .05f)
                    * .8f,
                s.trim);
    if (s.cut == Dragon)
        for (int i = 0; i < 3; ++i)
            c.Add(Capsule(m, {.6f + .16f * i, .6f - .05f * i, 0}, {.66f + .24f * i, .95f - .12f * i, 0}, .09f, .01f),
                  ivory);
    if (s.cut == Hunter || s.cut == Builder) // a strap across
        c.Add(std::max(d - .045f, std::abs(p.x * .75f - p.y * .66f + .1f) - .075f), s.cloth);
    else if (s.cut != Militia)
        c.Add(Cast(p - Vec3{0, .12f, -.47f}, s.emblem, .27f, .08f, .02f), s.trim);
    if (s.cut == Royal) c.Add(Brilliant(p, {0, .52f, -.4f}, .12f), s.gem);
    return c;
}
Surface Weapon(Vec3 w, const Set &s) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .7f), -.2f);
    switch (s.cut) {
    case Militia:
        Axe(c, Yaw(p, .3f), s.main, s.trim, oak);
        break;
    case Hunter:
        Bow(c, Roll(p, .2f), walnut, s.trim, s.gem);
        break;
    case Builder:
        Hammer(c, p, iron, s.trim, oak);
        break;
    case Knight:
        Sword(c, p, blade, s.trim, s.cloth, s.gem, .19f);
        break;
    case Dragon: {
        const Vec3 q{p.x + .05f * std::sin(p.y * 9) * Smooth(-.4f, 0, p.y), p.y, p.z};
        Sword(c, q, ember, s.cloth, s.main, s.gem, .24f);
        for (const float x : {-1.f, 1.f})
            c.Add(Capsule(p, {x * .3f, -.42f, 0}, {x * .52f, -.1f, 0}, .09f, .01f), ivory);
        break;
    }
    case Royal:
        Sword(c, p, blade, s.trim, s.cloth, s.gem, .23f);
        c.Add(Brilliant(p, {0, -.46f, -.1f}, .2f), s.gem);
        for (const float y : {-.15f, .15f, .45f}) c.Add(Brilliant(p, {0, y, -.09f}, .065f), s.gem);
        break;
    }
    return c;
}
Surface Gauntlet(Vec3 w, const Set &s) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .22f), .25f);
    const bool plated = s.cut >= Knight;
    const float r = std::hypot(p.x, p.z * 1.25f), wide = .36f + .3f * Smooth(-.35f, -1.05f, p.y);
    c.Add(SmoothMax((r - wide) * .8f, std::abs(p.y + .66f) - .38f, .03f), s.main);
    for (const float y : {-1.f, -.3f})
        c.Add(std::max(std::abs(r - .36f - .3f * Smooth(-.35f, -1.05f, y)) - .05f, std::abs(p.y - y) - .07f) * .8f,
              s.trim);
    const Material &hand = plated ? s.cloth : s.main;
    c.Add(RoundedBox(p, {0, .04f, 0}, {.36f, .34f, .19f}, .15f), hand);
    for (int i = 0; i < 4; ++i) {
        const float x = -.27f + .18f * i, top = .82f - .09f * std::abs(i - 1.6f);
        const Vec3 a{x, .28f, 0}, b{x * 1.12f, .28f + (top - .28f) * .55f, -.05f}, e{x * 1.18f, top, -.02f};
        c.Add(Capsule(p, a, b, .1f, .095f), hand), c.Add(Capsule(p, b, e, .095f, .085f), hand);
        if (plated)
            c.Add(Ellipsoid(p, Mix(a, b, .55f) + Vec3{0, 0, -.05f}, {.095f, .12f, .08f}), s.main),
                c.Add(Ellipsoid(p, Mix(b, e, .55f) + Vec3{0, 0, -.04f}, {.09f, .11f, .08f}), s.main);
        c.Add(Sphere(p, {x, .3f, -.13f}, .075f), s.trim);
    }
    c.Blend(Capsule(p, {.3f, -.08f, -.03f}, {.56f, .3f, -.08f}, .13f, .1f), .03f, hand);
    c.Add(SmoothMax(Ellipsoid(p, {0, .02f, -.08f}, {.33f, .3f, .18f}), p.z + .05f, .02f), plated ? s.main : s.cloth);
    c.Add(Brilliant(p, {0, .02f, -.27f}, .1f + .02f * plated), s.gem);
    if (s.cut == Dragon)
        for (int i = 0; i < 4; ++i)
            c.Add(Capsule(p, {-.32f + .21f * i, .8f - .09f * std::abs(i - 1.6f), -.03f},
                          {-.34f + .225f * i, 1.05f - .09f * std::abs(i - 1.6f), -.08f}, .075f, .01f),
                  ivory);
    return c;
}
Surface Boots(Vec3 w, const Set &s) {
    Surface c;
    const Vec3 p = Yaw(w, .3f);
    Boot(c, p, s.cut >= Knight ? s.cloth : s.main, s.trim, s.cut == Militia ? ink : darkLeather);
    if (s.cut >= Knight) { // plates on the shin and the toes
        const float r = std::hypot(p.x - .13f, p.z),
                    shin = std::max(std::abs(p.y - .04f) - .34f - .12f * (1 - std::abs(p.z) * 3), p.x - .12f);
        c.Add(SmoothMax(r - .345f, shin, .04f) * .9f, s.main),
            c.Add(std::max({r - .385f, shin, std::abs(p.z) - .045f}) * .9f, s.trim);
        for (int i = 0; i < 3; ++i)
            c.Add(SmoothMax(Ellipsoid(p, {-.26f - .18f * i, -.6f - .03f * i, 0},
                                      {.3f - .04f * i, .28f - .03f * i, .29f - .02f * i}),
                            -.09f - .18f * i + p.x, .02f),
                  i == 1 ? s.trim : s.main);
    } else {
        for (int i = 0; i < 3; ++i)
            c.Add(Capsule(p, {-.14f, .2f - .22f * i, -.22f}, {-.1f, .12f - .22f * i, .2f}, .045f, .045f), s.gem);
    }
    if (s.cut == Dragon)
        for (int i = 0; i < 3; ++i)
            c.Add(Capsule(p, {.42f, .35f - .32f * i, 0}, {.75f, .5f - .32f * i, 0}, .1f, .01f), ivory);
    if (s.cut == Militia || s.cut == Hunter)
        c.Add(SmoothMax(std::hypot(p.x - .12f, p.z) - .41f, std::abs(p.y - .6f) - .1f, .06f)
                  + .02f * std::sin(p.x * 30) * std::sin(p.z * 30 + p.y * 30),
              s.cloth);
    return c;
}
Surface Jewel(Vec3 w, const Set &s) { // a ring
    Surface c;
    const Vec3 p = Yaw(Roll(w, .12f), -.4f), q = p - Vec3{0, .52f, -.12f};
    const float r = std::hypot(p.x, p.y + .38f);
    c.Add(SmoothMax(std::abs(r - .58f) - .1f, std::abs(p.z) - .15f - .05f * (p.y + .4f), .06f) * .9f, s.trim);
    c.Add(std::max(std::abs(r - .68f) - .025f, std::abs(p.z) - .06f), s.cloth);
    const float square = s.cut == Builder || s.cut == Royal ? .1f : 0; // how the stone is cut
    c.Add(SmoothMax(std::max(std::hypot(q.x, q.y) - .5f - square, std::max(std::abs(q.x), std::abs(q.y)) - .5f),
                    std::abs(q.z) - .13f, .05f),
          s.trim);
    const float a = std::atan2(q.x, q.y), part = std::remainder(a, pi / 4), far = std::hypot(q.x, q.y) * std::cos(part);
    c.Add(std::max({far - .4f, (far - .6f - q.z * .8f) * .75f, -q.z - .33f, q.z}), s.gem);
    for (int i = 0; i < 4; ++i) {
        const Vec3 at{.46f * std::sin(i * 1.571f + .785f), .46f * std::cos(i * 1.571f + .785f), -.13f};
        c.Add(Capsule(q, at, at * .82f + Vec3{0, 0, -.1f}, .075f, .06f), s.trim);
    }
    if (s.cut >= Dragon)
        for (const float x : {-1.f, 1.f}) c.Add(Brilliant(p, {x * .56f, -.1f, -.18f}, .13f), s.gem);
    return c;
}
} // namespace

int main(int count, char **words) {
    const Material tan{Rgb(0xb87a44), .06f, .4f}, forest{Rgb(0x4a7a30), .06f, .45f}, amber{Rgb(0xe89a28), .12f, .3f},
        steel{Rgb(0x9ab0c8), .45f, .18f}, scarlet{Rgb(0xa81c18), .3f, .2f}, dark{Rgb(0x34303a), .35f, .25f},
        brass{Rgb(0xd08a3a), .45f, .22f}, dull{Rgb(0x788494), .4f, .3f};
    const Set sets[] = {
        {"militia", Militia, dull, brass, tan, Enamel(0x3070b0), Emblem("shield")},
        {"hunter", Hunter, forest, brass, leather, Enamel(0xd83020), Emblem("stag-head")},
        {"builder", Builder, amber, dull, darkLeather, Gem(0x30b0e0), Emblem("claw-hammer")},
        {"knight", Knight, steel, gold, Enamel(0x2458c0), Gem(0x2a6ae0), Emblem("templar-shield")},
        {"dragon", Dragon, scarlet, gold, dark, Gem(0xff7010), Emblem("spiked-dragon-head")},
        {"royal", Royal, gold, silver, Enamel(0x7428b0), Gem(0x20c060), Emblem("imperial-crown")},
    };
    const struct {
        const char *name;
        Surface (*make)(Vec3, const Set &);
        float half;
    } pieces[] = {{"helmet", Helmet, 1.4f},     {"armour", Armour, 1.3f}, {"weapon", Weapon, 1.5f},
                  {"gauntlet", Gauntlet, 1.3f}, {"boots", Boots, 1.2f},   {"ring", Jewel, 1.3f}};
    std::vector<Good> goods;
    for (const Set &set : sets)
        for (const auto &[name, make, half] : pieces)
            goods.push_back({std::string(set.name) + '-' + name,
                             [&set, make](Vec3 p) { return make(p, set); },
                             {0, .05f, 0},
                             half,
                             .15f});
    return Paint(count, words, goods);
}
