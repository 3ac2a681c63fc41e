// Symbols of everyday actions: a letter, two hands that help, a mug, a reel of film, the fist that stands for power;
// and those of special offers.
#include "arms.h"

namespace {
const Material wax = Enamel(0xc02018), red = Enamel(0xd8201c), blue = Enamel(0x2068d0), white = Enamel(0xf8f0e0),
               green = Enamel(0x2a9a30), film{Rgb(0x3a2c4a), .2f, .15f}, picture = Light(0xffd890, .5f),
               steel{Rgb(0x7a98bc), .45f, .18f}, skin{Rgb(0xf2b083), .06f, .4f, .5f}, cuff = Woven(0xf6ecd8),
               beer{Rgb(0xf0981a), .2f, .07f, .6f, false, {.16f, .07f, .004f}}, foam{Rgb(0xfff6e4), .04f, .5f, .6f},
               pane{Rgb(0x8fd0f4), .3f, .05f, .7f, false, {.06f, .14f, .2f}};

Surface Letter(Vec3 w, const Emblem &crown) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .13f), -.3f), m = Mirrored(p);
    c.Add(RoundedBox(p, {}, {1, .7f, .1f}, .04f), parchment);
    const auto fold = [&](float edge, float deep) { // folded paper with a visible edge
        c.Add(std::max({edge, RoundedBox(p, {}, {1, .7f, 1}, .04f), std::abs(p.z + .1f) - deep}) * .8f, ivory);
    };
    fold((m.x * .62f + p.y - .02f) / 1.18f, .025f);
    const float flap = (m.x * .78f - p.y - .16f) / 1.27f;
    fold(flap, .055f);
    c.tint = Mix(Vec3{.7f, .5f, .32f}, Vec3{1, 1, 1}, Smooth(.01f, .05f, std::abs(flap)));
    Surface seal;
    seal.Add(Disc(p, {0, -.1f, -.17f}, .27f + .014f * std::sin(std::atan2(p.x, p.y + .1f) * 7), .05f, .03f), wax);
    seal.Add(Cast(p - Vec3{0, -.1f, -.22f}, crown, .19f, .05f, .02f), wax);
    return seal.d < c.d ? seal : c;
}
Surface Mug(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.25f) + Vec3{.16f, .12f, 0};
    const float turn = std::atan2(p.x, p.z), r = std::hypot(p.x, p.z), facet = std::abs(std::cos(turn * 5));
    c.Add(Cylinder(p, {0, -.15f, 0}, .6f + .035f * facet, .72f, .05f) * .9f, beer);
    for (const float y : {-.84f, .44f}) c.Add(Cylinder(p, {0, y, 0}, .7f, .11f, .05f), gold);
    const float bow =
        SmoothMax(std::abs(RoundedBox({p.x, p.y, 0}, {.62f, -.18f, 0}, {.46f, .44f, 1}, .26f)), .5f - p.x, .02f);
    c.Add(std::hypot(std::max(bow, 0.f), p.z) - .115f, gold);
    const Vec3 froth[] = {{-.4f, .66f, -.25f}, {0, .72f, -.38f},    {.4f, .68f, -.2f}, {-.22f, .88f, .02f},
                          {.24f, .9f, 0},      {-.42f, .68f, .25f}, {.42f, .7f, .25f}, {0, .74f, .4f}};
    Surface head;
    for (const Vec3 &at : froth) head.Blend(Sphere(p, at, .29f), .08f, foam);
    head.Blend(Capsule(p, {-.5f, .6f, -.38f}, {-.5f, .18f, -.44f}, .13f, .11f), .1f, foam); // runs over
    return head.d < c.d ? head : c;
}
Surface Reel(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.35f) - Vec3{-.1f, .12f, 0};
    const float r = std::hypot(p.x, p.y), part = std::remainder(std::atan2(p.x, p.y), 2 * pi / 5);
    const float hole = std::hypot(r * std::sin(part), r * std::cos(part) - .52f) - .2f;
    c.Add(Disc(p, {}, .8f, .12f, .02f), film);
    for (const float s : {-1.f, 1.f}) c.Add(SmoothMax(Disc(p, {0, 0, s * .17f}, .95f, .05f, .03f), -hole, .03f), steel);
    c.Add(Ring(p, {0, 0, -.19f}, .93f, .06f), gold), c.Add(Disc(p, {0, 0, -.2f}, .17f, .07f, .03f), gold);
    // The loose end hangs out in front.
    const Vec3 q = Roll(p - Vec3{.5f, -.86f, -.3f}, -.12f);
    const float wave = q.z + .07f * std::sin(q.x * 4), hem = std::abs(q.y);
    const float teeth = std::max(std::abs(std::remainder(q.x, .15f)) - .035f, std::abs(hem - .235f) - .035f);
    c.Add(std::max(RoundedBox({q.x, q.y, wave}, {}, {.72f, .3f, .035f}, .02f), -teeth) * .8f, film);
    c.Add(
        std::max({std::abs(std::remainder(q.x, .45f)) - .18f, hem - .15f, std::abs(q.x) - .66f, std::abs(wave) - .05f})
            * .8f,
        picture);
    return c;
}
Surface Hands(Vec3 p) { // of both sides
    Surface c, left, right;
    const auto sleeve = [&](const Vec3 &elbow, const Vec3 &wrist, const Material &cloth) {
        const Vec3 way = Unit(wrist - elbow);
        const float along = Dot(p - wrist, way), off = Length(p - wrist - way * along);
        c.Add(SmoothMax(Capsule(p, elbow, wrist, .44f, .36f), -.62f - along, .04f), cloth);
        c.Add(SmoothMax(off - .43f, std::abs(along - .1f) - .12f, .06f), gold);
    };
    sleeve({-1.1f, -1.1f, .1f}, {-.68f, -.42f, .02f}, blue), sleeve({1.1f, -1.1f, .3f}, {.7f, -.42f, .2f}, red);
    // The left one shows its back, the fingers of the right one lie around it.
    left.Add(Capsule(p, {-.6f, -.28f, 0}, {-.2f, .2f, -.06f}, .3f, .36f), skin);
    left.Blend(Capsule(p, {-.2f, .2f, -.06f}, {.32f, .34f, -.04f}, .36f, .28f), .1f, skin);
    left.Blend(Capsule(p, {-.25f, .42f, -.16f}, {.2f, .78f, -.14f}, .18f, .15f), .06f, skin); // its thumb
    right.Add(Capsule(p, {.62f, -.28f, .14f}, {.12f, .26f, .14f}, .3f, .36f), skin);
    for (const Surface &hand : {left, right})
        if (hand.d < c.d) c = hand;
    for (int i = 0; i < 4; ++i)
        c.Add(Capsule(p, {.52f - .2f * i, -.16f - .07f * i, -.24f}, {.26f - .22f * i, .14f - .06f * i, -.44f}, .15f,
                      .125f),
              skin);
    return c;
}
Surface Lens(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .75f), -.25f), q = p - Vec3{0, .38f, 0};
    c.Add(Ring(q, {}, .6f, .12f), gold);
    c.Add(Ellipsoid(q, {}, {.56f, .56f, .12f}), pane);
    c.Add(Capsule(p, {0, -.32f, 0}, {0, -.5f, 0}, .1f, .1f), gold);
    c.Add(Capsule(p, {0, -.55f, 0}, {0, -1.15f, 0}, .13f, .16f), oak);
    for (const float y : {-.5f, -1.22f}) c.Add(Cylinder(p, {0, y, 0}, .17f, .07f, .04f), gold);
    return c;
}
Surface Fist(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.12f), .3f);
    float d = SmoothMin(RoundedBox(p, {0, -.02f, .1f}, {.5f, .46f, .28f}, .2f),
                        Cylinder(p, {0, -.6f, .08f}, .34f, .2f, .1f), .12f);
    for (int i = 0; i < 4; ++i) {
        const float x = -.37f + .25f * i, y = .36f - .05f * std::abs(i - 1.2f);
        const float finger = SmoothMin(Capsule(p, {x, y, .08f}, {x, y - .06f, -.22f}, .165f, .16f),
                                       Capsule(p, {x, y - .06f, -.22f}, {x, y - .42f, -.24f}, .16f, .14f), .06f);
        d = SmoothMin(d, finger, .03f);
    }
    d = SmoothMin(d, Capsule(p, {-.52f, -.22f, -.02f}, {-.3f, -.3f, -.38f}, .17f, .165f), .05f);
    d = SmoothMin(d, Capsule(p, {-.3f, -.3f, -.38f}, {.2f, -.24f, -.44f}, .165f, .14f), .05f);
    c.Add(d * .9f, red);
    c.Add(Cylinder(p, {0, -.78f, .08f}, .45f, .12f, .05f), gold);
    c.Add(Cylinder(p, {0, -1.05f, .08f}, .4f, .2f, .05f), steel);
    return c;
}
Surface Cane(Vec3 w) { // of sugar
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.3f), -.2f) - Vec3{-.2f, 0, 0};
    const Vec3 q = p - Vec3{.4f, .45f, 0};
    const float turn = std::atan2(q.y, -q.x); // from where the hook begins, clockwise
    const bool isHook = p.y > .45f;
    const float d = isHook ? Ring(p, {.4f, .45f, 0}, .4f, .18f)
                           : std::min(Capsule(p, {0, -1, 0}, {0, .45f, 0}, .18f, .18f),
                                      Capsule(p, {.8f, .45f, 0}, {.8f, .34f, 0}, .18f, .18f));
    const float along = isHook ? .45f + .4f * turn : p.x < .4f ? p.y : 1.7f + .45f - p.y;
    const float around =
        isHook ? std::atan2(p.z, .4f - std::hypot(q.x, q.y)) : std::atan2(p.z, p.x < .4f ? p.x : .8f - p.x);
    const float stripe = along * 2.1f + around / (2 * pi);
    c.Add(d * .9f, stripe - std::floor(stripe) < .5f ? red : white);
    const Vec3 bow = p - Vec3{0, -.28f, -.2f}, m = Mirrored(bow);
    for (const float s : {-1.f, 1.f}) {
        c.Add(std::max(std::hypot(std::hypot(m.x - .26f, m.y * 1.5f - .06f) - .16f, m.z) - .07f, 0.f - m.x) * .7f,
              green);
        c.Add(Capsule(bow, {0, 0, 0}, {s * .3f, -.42f, .02f}, .05f, .09f) * .9f, green);
    }
    c.Add(Sphere(bow, {0, 0, -.04f}, .12f), green);
    return c;
}
Surface Star(Vec3 w, const Emblem &star) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.12f), -.3f);
    const float edge = star(p.x, p.y);
    c.Add(SmoothMax(edge * .7f, std::abs(p.z) - .06f - .34f * Smooth(0, .5f, -edge), .03f) * .7f, gold);
    return c;
}
Surface Chain(Vec3 p) { // between two deals
    Surface c;
    for (int i = -1; i <= 1; ++i) {
        const Vec3 q = Yaw(p - Vec3{0, .68f * i, 0}, i ? .35f : 1.25f);
        const float oval = std::hypot(q.x, std::max(std::abs(q.y) - .24f, 0.f)) - .24f;
        c.Add(std::hypot(oval, q.z) - .105f, gold);
    }
    return c;
}
} // namespace

int main(int count, char **words) {
    const std::vector<Good> goods{
        {"letter", [crown = Emblem("crown")](Vec3 p) { return Letter(p, crown); }, {}, 1.2f, .1f},
        {"mug", Mug, {0, 0, 0}, 1.25f, .25f},
        {"reel", Reel, {}, 1.3f, .1f},
        {"hands", Hands, {0, -.2f, 0}, 1.5f, .1f},
        {"lens", Lens, {}, 1.3f, .1f},
        {"fist", Fist, {0, -.3f, 0}, 1.2f, .1f},
        {"candy-cane", Cane, {}, 1.4f, .1f},
        {"star-golden", [star = Emblem("own-star")](Vec3 p) { return Star(p, star); }, {}, 1.15f, .1f},
        {"chain", Chain, {}, 1.3f, 0},
    };
    return Paint(count, words, goods);
}
