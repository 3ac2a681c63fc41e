// Symbols of events: cups, calendars, wheels, stalls, lists and savings.
#include "goods.h"

namespace {
const Material red = Enamel(0xd02018), white = Enamel(0xf6ecd8), green = Enamel(0x38a830), blue = Enamel(0x2068d0),
               purple = Enamel(0x8030c0), orange = Enamel(0xf08a18), lamp = Light(0xfff0a0, .8f), ruby = Gem(0xe0182c);

Surface Trophy(Vec3 w, const Material &metal, const Emblem &emblem) {
    Surface c;
    const Vec3 p = Yaw(w, .2f), m = Mirrored(p);
    const float r = std::hypot(p.x, p.z), wide = .34f + .34f * std::sqrt(Clamp((p.y + .2f) / 1.1f));
    c.Add(SmoothMax((r - wide) * .8f, std::max(p.y - .88f, -.2f - p.y), .05f), metal);
    c.d = std::max(c.d, -Cylinder(p, {0, .95f, 0}, .58f, .35f, .05f));
    c.Add(Torus(p, {0, .88f, 0}, .66f, .07f), metal);
    c.Add(std::max(std::hypot(std::hypot(m.x - .68f, (m.y - .45f) * .85f) - .28f, p.z) - .07f, .55f - m.x), metal);
    c.Add(Cylinder(p, {0, -.42f, 0}, .1f + .12f * std::abs(p.y + .42f), .28f, .03f), metal),
        c.Add(Ellipsoid(p, {0, -.36f, 0}, {.19f, .1f, .19f}), metal);
    c.Add(Cylinder(p, {0, -.72f, 0}, .36f, .08f, .04f), metal),
        c.Add(RoundedBox(p, {0, -.95f, 0}, {.48f, .19f, .48f}, .04f), walnut);
    c.Add(RoundedBox(p, {0, -.95f, -.48f}, {.24f, .1f, .03f}, .01f), metal);
    c.Add(Cast(p - Vec3{0, .4f, -.66f}, emblem, .3f, .09f, .03f), red);
    return c;
}
Surface Calendar(Vec3 w, const Material &top, const Emblem &emblem) {
    Surface c;
    const Vec3 p = Pitch(Yaw(w, -.4f), -.1f);
    c.Add(RoundedBox(p, {0, -.08f, .03f}, {.86f, .9f, .1f}, .05f), walnut);
    c.Add(RoundedBox(p, {0, -.1f, -.07f}, {.78f, .82f, .06f}, .02f), ivory);
    c.Add(RoundedBox(p, {0, .52f, -.08f}, {.82f, .27f, .1f}, .04f), top);
    for (const float x : {-.5f, 0.f, .5f}) {
        c.Add(Ring(Yaw(p - Vec3{x, .84f, -.03f}, pi / 2), {}, .15f, .045f), gold);
        c.Add(Disc(p, {x, .66f, -.18f}, .07f, .02f, .01f), ink);
    }
    c.Add(Cast(p - Vec3{0, -.32f, -.13f}, emblem, .48f, .09f, .03f), gold);
    return c;
}
Surface Fields(Vec3 q) { // the fields of a wheel of fortune, starting at the top
    Surface c;
    static const Material *const fields[] = {&red, &white, &blue, &white, &green, &white, &purple, &white};
    const float r = std::hypot(q.x, q.y), turn = std::atan2(q.x, q.y) + 2 * pi + pi / 8;
    c.Add(Disc(q, {}, .84f, .09f, .02f), *fields[int(turn / (pi / 4)) % 8]);
    const float rib = std::abs(std::remainder(turn, pi / 4)) * r;
    c.Add(std::max({rib - .025f, r - .84f, std::abs(q.z) - .11f}), gold);
    return c;
}
Surface Rim(Vec3 q, float thick, int lamps) { // the rim of the wheel, with its hub
    Surface c;
    const float r = std::hypot(q.x, q.y), part = 2 * pi / lamps;
    c.Add(Ring(q, {0, 0, -.03f}, .86f, thick), gold);
    const float a = std::remainder(std::atan2(q.x, q.y) + part / 2, part);
    c.Add(std::hypot(std::hypot(r * std::cos(a) - .86f, r * std::sin(a)), q.z + thick + .02f) - thick * .42f, lamp);
    c.Add(Disc(q, {0, 0, -.06f}, thick * 1.54f, .13f, .05f), gold);
    c.Add(Ellipsoid(q, {0, 0, -.2f}, Vec3{.85f, .85f, .54f} * thick), ruby);
    return c;
}
Surface Hand(Vec3 q) { // the wheel's pointer, which fills its picture
    Surface c;
    const auto drop = [&](float r) { return Capsule({q.x, q.y, 0}, {0, .52f, 0}, {0, -.9f, 0}, r, r - .36f); };
    c.Add(SmoothMax(drop(.46f), std::abs(q.z) - .12f, .06f), gold);
    c.Add(SmoothMax(drop(.37f), std::abs(q.z + .06f) - .14f, .06f), red);
    c.Add(Ellipsoid(q, {0, .52f, -.2f}, {.2f, .2f, .12f}), gold);
    return c;
}
Surface Wheel(Vec3 w) {
    const Vec3 p = Yaw(w, -.3f), q = p - Vec3{0, .1f, 0};
    Surface c = Fields(q);
    const Surface rim = Rim(q, .13f, 8);
    c.Add(rim.d, *rim.material);
    c.Add(std::max(std::abs(q.x) * .9f - (q.y - .62f) * .36f, std::max(q.y - 1.14f, std::abs(q.z + .2f) - .06f)),
          red); // its pointer
    for (const float s : {-1.f, 1.f}) c.Add(Capsule(p, {s * .2f, 0, .24f}, {s * .72f, -1.12f, .2f}, .09f, .1f), walnut);
    c.Add(RoundedBox(p, {0, -1.14f, .15f}, {.9f, .09f, .3f}, .04f), walnut);
    return c;
}
Surface Stall(Vec3 w, const Material &stripe) {
    Surface c;
    const Vec3 p = Yaw(w, -.5f), m{std::abs(p.x), p.y, std::abs(p.z)};
    c.Add(RoundedBox(p, {0, -.72f, 0}, {.8f, .3f, .42f}, .03f), oak);
    const float boards = p.x / .2f;
    c.d += .012f * Smooth(.4f, .5f, std::abs(boards - std::round(boards)));
    c.Add(RoundedBox(p, {0, -.4f, -.03f}, {.9f, .06f, .52f}, .03f), walnut);
    c.Add(Capsule(m, {.78f, -1, .4f}, {.78f, .5f, .4f}, .05f, .05f), walnut);
    // An awning with scallops
    const float band = p.x / .25f, part = band - std::floor(band) - .5f;
    const float roof = std::max({std::abs(p.y - .78f + .55f * std::abs(p.z)) * .86f - .05f, m.x - 1, m.z - .68f});
    const float hem = std::max({std::abs(m.z - .68f) - .04f, m.x - 1, std::abs(p.y - .32f) - .12f + .3f * part * part});
    c.Add(std::min(roof, hem) * .85f, int(std::floor(band)) & 1 ? stripe : white);
    const Material *wares[] = {&red, &orange, &green, &purple};
    for (int i = 0; i < 8; ++i)
        c.Add(Sphere(p, {-.62f + .18f * i, -.22f, -.22f + .12f * (i % 2)}, .13f), *wares[i / 2]);
    return c;
}
Surface Tasks(Vec3 w) { // a list with ticks
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.06f), -.3f);
    c.Add(RoundedBox(p, {0, -.05f, .04f}, {.78f, .98f, .07f}, .06f), walnut);
    c.Add(RoundedBox(p, {0, -.1f, -.05f}, {.66f, .84f, .04f}, .02f), parchment);
    c.Add(RoundedBox(p, {0, .86f, -.07f}, {.32f, .12f, .09f}, .05f), gold),
        c.Add(Ring(p, {0, 1, -.04f}, .12f, .05f), gold);
    for (int i = 0; i < 3; ++i) {
        const Vec3 q = p - Vec3{0, .42f - .5f * i, -.1f};
        c.Add(RoundedBox(q, {.2f, 0, 0}, {.3f, .06f, .03f}, .02f), darkLeather);
        c.Add(std::min(Capsule(q, {-.52f, .02f, -.02f}, {-.4f, -.12f, -.02f}, .06f, .06f),
                       Capsule(q, {-.4f, -.12f, -.02f}, {-.2f, .18f, -.02f}, .06f, .06f)),
              green);
    }
    return c;
}
Surface Pig(Vec3 w, bool hasHat) { // a piggy bank
    Surface c;
    static const Material pink{Rgb(0xf08a9a), .16f, .15f, .4f}, rose{Rgb(0xd8607a), .14f, .2f, .4f};
    const Vec3 p = Yaw(w, .55f), m{p.x, p.y, std::abs(p.z)};
    float d = Ellipsoid(p, {.1f, -.15f, 0}, {.82f, .62f, .6f});
    d = SmoothMin(d, Ellipsoid(p, {-.62f, -.05f, 0}, {.36f, .36f, .36f}), .15f);
    d = SmoothMin(d, Capsule(m, {-.25f, -.5f, .3f}, {-.3f, -.86f, .32f}, .16f, .15f), .06f);
    d = SmoothMin(d, Capsule(m, {.48f, -.5f, .3f}, {.5f, -.86f, .32f}, .16f, .15f), .06f);
    d = SmoothMax(d, -RoundedBox(p, {.1f, .5f, 0}, {.26f, .2f, .045f}, .01f), .02f);
    c.Add(d, pink);
    c.Add(Cylinder({p.y + .08f, p.x + .98f, p.z}, {}, .21f, .09f, .04f), rose);
    c.Add(Ellipsoid(m, {-1.08f, -.06f, .08f}, {.03f, .06f, .04f}), ink);
    c.Add(Ellipsoid(Roll(m - Vec3{-.5f, .36f, .22f}, -.5f), {}, {.15f, .2f, .07f}), rose),
        c.Add(Sphere(m, {-.86f, .12f, .2f}, .055f), ink);
    c.Add(Ring(p, {.98f, .02f, 0}, .1f, .035f), rose);
    c.Add(Coin(Pitch(Yaw(p - Vec3{.1f, .72f, 0}, 0), pi / 2) * 1.3f) / 1.3f, gold);
    if (!hasHat) return c;
    static const Material felt{Rgb(0x8f959e), .03f, .75f, .3f};
    const Vec3 h = Roll(p - Vec3{-.7f, .3f, 0}, .25f);
    c.Add(Cylinder({h.x, h.y - .25f * h.z * h.z, h.z}, {}, .42f, .03f, .03f), felt);
    c.Add(Cylinder(h, {0, .16f, 0}, .25f - .1f * h.y, .17f, .08f), felt);
    c.Add(Cylinder(h, {0, .07f, 0}, .265f, .04f, .01f), darkLeather);
    return c;
}
Surface Speech(Vec3 w, const Material &paper, const Material &rim,
               const Material &sign) { // a speech bubble with a clover
    Surface c;
    const Vec3 p = Yaw(w, -.3f), q = p - Vec3{0, .16f, 0};
    const auto flat = [&](float grow) {
        const float body = RoundedBox({q.x, q.y, 0}, {}, {.95f + grow, .68f + grow, 1}, .36f);
        return SmoothMin(body, Capsule({p.x, p.y, 0}, {-.4f, -.35f, 0}, {-.62f, -.98f, 0}, .24f + grow, .03f + grow),
                         .08f);
    };
    c.Add(SmoothMax(flat(0), std::abs(p.z) - .17f, .06f), rim);
    c.Add(SmoothMax(flat(-.1f), std::abs(p.z + .04f) - .17f, .04f), paper);
    for (int i = 0; i < 4; ++i)
        for (const float s : {-.1f, .1f})
            c.Add(Ellipsoid(Roll(q - Vec3{0, .04f, -.2f}, i * pi / 2), {s, .22f, 0}, {.14f, .22f, .09f}), sign);
    c.Add(Capsule(q, {0, 0, -.22f}, {.16f, -.5f, -.2f}, .04f, .05f), sign);
    return c;
}
} // namespace

int main(int count, char **words) {
    const Emblem star("own-star");
    const auto cup = [=](const char *name, Material metal) {
        return Good{name, [=](Vec3 p) { return Trophy(p, metal, star); }, {}, 1.35f};
    };
    const auto calendar = [=](const char *name, Material top) {
        return Good{name, [=](Vec3 p) { return Calendar(p, top, star); }, {}, 1.25f};
    };
    const std::vector<Good> goods{
        cup("cup-gold", gold),
        cup("cup-silver", silver),
        calendar("calendar", red),
        calendar("calendar-blue", blue),
        calendar("calendar-green", green),
        calendar("calendar-golden", purple),
        {"wheel", Wheel, {}, 1.45f, .1f},
        {"wheel-fields", Fields, {}, 1, 0},
        {"wheel-rim", [](Vec3 p) { return Rim(p, .075f, 24); }, {}, 1, 0},
        {"wheel-hand", Hand, {}, 1.1f, 0},
        {"stall", [](Vec3 p) { return Stall(p, red); }, {0, -.1f, 0}, 1.3f, .25f},
        {"stall-blue", [](Vec3 p) { return Stall(p, blue); }, {0, -.1f, 0}, 1.3f, .25f},
        {"stall-green", [](Vec3 p) { return Stall(p, green); }, {0, -.1f, 0}, 1.3f, .25f},
        {"tasks", Tasks, {}, 1.3f, .1f},
        {"speech", [](Vec3 p) { return Speech(p, white, gold, green); }, {}, 1.3f, .1f},
        {"savings", [](Vec3 p) { return Pig(p, false); }, {0, -.05f, 0}, 1.35f, .25f},
        {"savings-hat", [](Vec3 p) { return Pig(p, true); }, {0, -.05f, 0}, 1.35f, .25f},
    };
    return Paint(count, words, goods);
}
