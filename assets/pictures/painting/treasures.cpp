// Keys, tokens, potions, scrolls, books, crowns, boots and gates.
#include "arms.h"

namespace {
const Material ribbon = Woven(0xc02a22), cork{Rgb(0xb88850), .02f, .8f}, rock{Rgb(0xa8a49c), .04f, .6f},
               feather{Rgb(0xfaf6ee), .05f, .5f, .4f}, wax = Enamel(0xc02018), purple = Enamel(0x7030b0);

Surface Key(Vec3 w, const Material &metal, const Material &gem) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .65f), -.2f);
    for (int i = 0; i < 3; ++i) {
        const float a = i * 2 * pi / 3 + pi / 2;
        c.Blend(Ring(p, {.25f * std::cos(a), .62f + .25f * std::sin(a), 0}, .2f, .085f), .04f, metal);
    }
    c.Add(Brilliant(p, {0, .62f, -.06f}, .17f), gem);
    c.Blend(Capsule(p, {0, .3f, 0}, {0, -1, 0}, .1f, .09f), .03f, metal);
    for (const float y : {.22f, .08f, -1.f}) c.Add(Cylinder(p, {0, y, 0}, .16f, .05f, .035f), metal);
    c.Add(RoundedBox(p, {.24f, -.84f, 0}, {.2f, .09f, .07f}, .03f), metal);
    c.Add(RoundedBox(p, {.2f, -.58f, 0}, {.17f, .08f, .07f}, .03f), metal);
    c.Add(RoundedBox(p, {.4f, -.78f, 0}, {.055f, .15f, .07f}, .03f), metal);
    return c;
}
Surface Padlock(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -.35f), m = Mirrored(p), front = p - Vec3{0, -.34f, -.3f};
    c.Add(std::max(Ring(p, {0, .34f, 0}, .46f, .13f), .34f - p.y), iron);
    c.Add(Capsule(m, {.46f, .35f, 0}, {.46f, -.1f, 0}, .13f, .13f), iron);
    c.Add(RoundedBox(p, {0, -.36f, 0}, {.76f, .6f, .28f}, .16f), gold);
    for (const float y : {-.82f, .1f}) c.Add(RoundedBox(p, {0, y, 0}, {.8f, .08f, .32f}, .05f), bronze);
    c.Add(Disc(front, {0, .08f, 0}, .17f, .03f, .01f), ink);
    c.Add(RoundedBox(front, {0, -.14f, 0}, {.075f, .2f, .03f}, .01f), ink);
    return c;
}
Surface Token(Vec3 w, const Material &rim, const Material &ground, const Material &sign, const Emblem &emblem) {
    Surface c;
    const Vec3 p = Pitch(Yaw(w, -.45f), .12f);
    const float r = std::hypot(p.x, p.y), notch = .012f * std::sin(std::atan2(p.x, p.y) * 28) * (r > .9f);
    c.Add(std::max(Disc(p, {}, 1, .16f, .05f) + notch, -Disc(p, {0, 0, -.16f}, .78f, .05f, .02f)), rim);
    if (r < .78f) c.Add(std::max(std::abs(p.z) - .112f, r - .78f), ground);
    c.Add(Cast(p - Vec3{0, 0, -.12f}, emblem, .6f, .09f, .04f), sign);
    return c;
}
Surface Potion(Vec3 w, const Material &liquid, const Emblem &emblem) {
    Surface c;
    const Vec3 p = Roll(w, -.14f);
    const float r = std::hypot(p.x, p.z);
    float d = Ellipsoid(p, {0, -.32f, 0}, {.68f, .62f, .62f});
    d = SmoothMin(d, Cylinder(p, {0, .35f, 0}, .2f, .35f, .03f), .16f);
    c.Add(SmoothMax(d, -.9f - p.y, .06f), w.y < -.02f + .03f * std::sin(w.x * 7) && r < 2 ? liquid : glass);
    c.Add(Torus(p, {0, .26f, 0}, .23f, .055f), gold);
    c.Add(Torus(p, {0, .62f, 0}, .21f, .065f), gold);
    c.Add(Cylinder(p, {0, .78f, 0}, .17f, .17f, .05f), cork);
    const Vec3 q = p - Vec3{0, -.34f, 0};
    if (q.z < 0 && d < .2f)
        c.Add(SmoothMax(emblem(q.x / .36f, q.y / .36f) * .36f, std::abs(d) - .045f, .03f) * .8f, ivory);
    return c;
}
Surface Scroll(Vec3 w, const Material &paper, const Material &band, const Material &knob) { // rolled up, with a seal
    Surface c;
    const Vec3 p = Yaw(Roll(w, -.55f), -.35f);
    const float r = std::hypot(p.y, p.z), turn = std::atan2(p.y, p.z);
    c.Add(SmoothMax(r - .33f + .02f * std::sin(turn + 2), std::abs(p.x) - .84f, .02f), paper);
    c.tint = std::abs(p.x) > .82f ? Vec3{1, 1, 1} * (.72f + .28f * std::sin(r * 70 + turn)) : Vec3{1, 1, 1};
    Surface more;
    more.Add(RoundedBox(p, {0, -.12f, -.34f}, {.8f, .2f, .02f}, .015f), paper); // its loose end
    for (const float s : {-1.f, 1.f}) {
        more.Add(Capsule(p, {s * .8f, 0, 0}, {s * 1.02f, 0, 0}, .09f, .09f), knob);
        more.Add(Ellipsoid(p, {s * 1.08f, 0, 0}, {.1f, .16f, .16f}), knob);
        more.Add(std::max(std::abs(r - .34f) - .03f, std::abs(std::abs(p.x) - .8f) - .045f), knob);
    }
    more.Add(std::max(r - .375f, std::abs(p.x) - .12f), band);
    more.Add(Disc(p, {0, -.02f, -.38f}, .2f + .012f * std::sin(std::atan2(p.x, p.y) * 7), .05f, .03f), wax);
    more.Add(Disc(p, {0, -.02f, -.43f}, .12f, .02f, .01f), wax);
    return more.d < c.d ? more : c;
}
Surface Book(Vec3 w, const Material &cover, const Emblem &emblem) {
    Surface c;
    const Vec3 p = Pitch(Yaw(Roll(w, .1f), .5f), -.12f), m{std::abs(p.x), std::abs(p.y), p.z};
    c.Add(RoundedBox(p, {.02f, 0, 0}, {.62f, .8f, .2f}, .01f), parchment);
    if (std::abs(p.z) < .2f) c.tint = Vec3{1, 1, 1} * (.8f + .2f * std::sin(p.z * 120));
    Surface hull;
    for (const float s : {-1.f, 1.f}) hull.Add(RoundedBox(p, {0, 0, s * .22f}, {.7f, .88f, .045f}, .03f), cover);
    hull.Add(SmoothMax(std::hypot(std::max(p.x + .68f, 0.f) * 3 + std::min(p.x + .68f, 0.f) * 1.4f, p.z) - .262f,
                       std::abs(p.y) - .88f, .03f)
                 * .6f,
             cover);
    for (const float y : {-.5f, 0.f, .5f}) // on its spine
        hull.Add(std::max(std::hypot(std::min(p.x + .66f, 0.f) * 1.4f, p.z) - .285f,
                          std::max(std::abs(p.y - y) - .05f, p.x + .6f))
                     * .7f,
                 gold);
    const float corner = std::max(1.32f - m.x - m.y, RoundedBox(p, {0, 0, 0}, {.715f, .895f, .28f}, .03f));
    hull.Add(std::max(corner * .8f, .17f - std::abs(p.z)), gold);
    hull.Add(Cast(p - Vec3{.02f, 0, -.27f}, emblem, .46f, .06f, .03f), gold);
    return hull.d < c.d ? hull : c;
}
Surface Passport(Vec3 w, const Emblem &emblem) { // with a letter in it
    Surface c;
    const Vec3 p = Yaw(Roll(w, .14f), -.35f), letter = Roll(p - Vec3{.12f, .42f, 0}, -.12f);
    static const Material cover = Enamel(0x1c58b8);
    c.Add(RoundedBox(p, {0, 0, 0}, {.64f, .84f, .11f}, .02f), parchment);
    c.Add(RoundedBox(letter, {}, {.5f, .62f, .03f}, .02f), ivory);
    for (const float s : {-1.f, 1.f}) c.Add(RoundedBox(p, {-.02f, 0, s * .13f}, {.7f, .9f, .035f}, .03f), cover);
    c.Add(SmoothMax(std::hypot(p.x + .68f, p.z) - .165f, std::abs(p.y) - .9f, .03f), cover);
    const float frame = std::abs(RoundedBox({p.x - .03f, p.y, 0}, {}, {.56f, .78f, 1}, .05f)) - .025f;
    c.Add(std::max(frame, std::abs(p.z + .15f) - .04f) * .8f, gold);
    c.Add(Cast(p - Vec3{.03f, .16f, -.16f}, emblem, .42f, .06f, .03f), gold);
    for (const float y : {-.42f, -.56f})
        c.Add(RoundedBox(p, {.03f, y, -.16f}, {y < -.5f ? .22f : .34f, .03f, .03f}, .015f), gold);
    c.Add(Disc(letter, {.26f, .42f, -.04f}, .11f, .03f, .02f), wax);
    return c;
}
Surface Gate(Vec3 w, const Material &light) { // a ring of stones around a whirl of light
    Surface c;
    const Vec3 p = Yaw(w, -.35f);
    const float r = std::hypot(p.x, p.y), turn = std::atan2(p.x, p.y), part = turn / pi * 6;
    const float gap = .035f * Smooth(.38f, .5f, std::abs(part - std::round(part)));
    const float ring = SmoothMax(std::abs(r - .8f) - .19f, std::abs(p.z) - .2f, .06f) + gap;
    c.Add(ring * .9f, rock), c.tint = Vec3{1, 1, 1} * (.75f + .4f * Hash(int(std::round(part)) % 12, 3));
    Surface more;
    if (r < .72f) {
        const float arms = std::sin(turn * 3 - 9 * std::sqrt(r));
        more.Add(std::max(std::abs(p.z - .02f + .12f * (1 - r) * arms * .3f) - .05f, r - .7f) * .8f, light);
        more.tint = Mix(Vec3{.35f, .35f, .5f}, Vec3{2, 2, 2}, Smooth(-.7f, 1, arms + .9f - 1.7f * r));
    }
    for (int i = 0; i < 6; ++i) {
        const float a = (i + .5f) * pi / 3;
        more.Add(Brilliant(p, {.8f * std::sin(a), .8f * std::cos(a), -.21f}, .11f), light);
    }
    if (more.d < c.d) c = more;
    Surface foot;
    foot.Add(RoundedBox(p, {0, -.98f, 0}, {.72f, .12f, .36f}, .05f), rock);
    return foot.d < c.d ? foot : c;
}
Surface Winged(Vec3 w, const Material &hide, const Material &trim) { // with a wing at its heel
    Surface c;
    const Vec3 p = Yaw(w, .3f);
    Boot(c, p, hide, trim, darkLeather);
    for (int i = 0; i < 5; ++i) { // feathers, the long ones above
        const float length = .62f - .085f * i, a = 1.02f - .3f * i;
        const Vec3 q = Roll(p - Vec3{.3f, -.2f - .07f * i, -.28f - .012f * i}, a);
        c.Add(Ellipsoid(q, {length * .85f, 0, 0}, {length, .13f, .05f}) * .8f, feather);
    }
    c.Add(Ellipsoid(p, {.3f, -.3f, -.32f}, {.13f, .2f, .07f}), gold);
    return c;
}
Surface Horn(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(Roll(w, .12f), -.25f), end{.86f, .42f, -.08f}, way = Unit({.22f, 1, -.3f});
    const float along = Dot(p - end, way), r = Length(p - end - way * along);
    Vec3 last{-.98f, .6f, 0};
    float thick = .08f;
    for (int i = 1; i <= 9; ++i) {
        const float t = i / 9.f, a = pi * (1.05f + .92f * t), next = .08f + .27f * t * t;
        const Vec3 at = i == 9 ? end : Vec3{-.02f + .86f * std::cos(a), .3f + .86f * std::sin(a), -.08f * t};
        float d = Capsule(p, last, at, thick, next);
        if (i == 9) d = std::max(d, along);
        c.Blend(d, .03f, ivory);
        if (i == 3 || i == 6) c.Add(Capsule(p, Mix(last, at, .3f), Mix(last, at, .8f), next + .03f, next + .04f), gold);
        last = at, thick = next;
    }
    c.Add(std::hypot(r - .35f, along) - .08f, gold);
    c.Add(std::max(r - .33f, std::abs(along - .01f) - .02f), ink);
    c.Add(Sphere(p, {-.98f, .6f, 0}, .12f), gold);
    return c;
}
Surface Ticket(Vec3 w, const Material &paper, const Emblem &emblem) { // two of them
    Surface c;
    for (const float s : {1.f, -1.f}) {
        const Vec3 p = Roll(Yaw(w, -.25f), .35f + .28f * s) - Vec3{.05f * s, .1f * s, .12f * s};
        const Vec3 q{p.x, p.y, p.z + .06f * std::sin(p.x * 2.4f)}, m = Mirrored(q);
        float d = RoundedBox(q, {}, {.98f, .52f, .05f}, .03f);
        d = std::max(d, .17f - std::hypot(m.x - .98f, m.y));
        c.Add(d * .9f, paper);
        const float frame =
            std::max(std::abs(RoundedBox({q.x, q.y, 0}, {}, {.84f, .4f, 1}, .02f)) - .022f, std::abs(q.z) - .075f);
        c.Add(frame * .8f, gold);
        c.Add(Cast(q - Vec3{0, 0, -.05f}, emblem, .34f, .06f, .03f), gold);
    }
    return c;
}
Surface Shackles(Vec3 w) { // with a broken chain
    Surface c;
    for (const float s : {-1.f, 1.f}) {
        const Vec3 p = Yaw(Roll(w - Vec3{.5f * s, -.28f, 0}, .35f * s), -.45f * s);
        const float r = std::hypot(p.x, p.y);
        c.Add(SmoothMax(std::abs(r - .38f) - .07f, std::abs(p.z) - .2f, .05f), iron);
        c.Add(RoundedBox(p, {0, .45f, 0}, {.14f, .1f, .15f}, .04f), iron);
        for (int i = 0; i < 3; ++i) {
            const Vec3 at{-s * (.06f + .06f * i), .62f + .2f * i, 0},
                q = Yaw(Roll(p - at, s * .3f), i % 2 ? 1.3f : .2f);
            const float link = std::hypot(std::hypot(q.x, std::max(std::abs(q.y) - .07f, 0.f)) - .1f, q.z) - .045f;
            c.Add(i == 2 ? std::max(link, (q.y - .05f) * .8f) : link, iron);
        }
    }
    return c;
}
} // namespace

int main(int count, char **words) {
    const Material ruby = Gem(0xe0182c), sapphire = Gem(0x2a6ae0), emerald = Gem(0x18a848);
    const auto token = [](const char *name, Material rim, Material ground, Material sign, const char *icon) {
        return Good{
            name, [=, emblem = Emblem(icon)](Vec3 p) { return Token(p, rim, ground, sign, emblem); }, {}, 1.2f, .1f};
    };
    const auto potion = [](const char *name, uint32_t colour, const char *icon) {
        return Good{name,
                    [emblem = Emblem(icon), liquid = Light(colour, .25f)](Vec3 p) { return Potion(p, liquid, emblem); },
                    {},
                    1.15f};
    };
    const auto scroll = [](const char *name, Material paper, Material band, Material knob) {
        return Good{name, [=](Vec3 p) { return Scroll(p, paper, band, knob); }, {}, 1.3f};
    };
    const auto book = [](const char *name, uint32_t colour, const char *icon) {
        return Good{
            name, [emblem = Emblem(icon), cover = Enamel(colour)](Vec3 p) { return Book(p, cover, emblem); }, {}, 1.2f};
    };
    const auto gate = [](const char *name, uint32_t colour) {
        return Good{name, [light = Light(colour, .7f)](Vec3 p) { return Gate(p, light); }, {}, 1.25f};
    };
    const auto crown = [](const char *name, Material metal, uint32_t velvet, Material gem) {
        return Good{name, [=, cap = Woven(velvet)](Vec3 p) { return Crown(p, metal, cap, gem); }, {}, 1.2f, .3f};
    };
    const std::vector<Good> goods{
        {"key-gold", [=](Vec3 p) { return Key(p, gold, ruby); }, {}, 1.3f},
        {"key-silver", [=](Vec3 p) { return Key(p, silver, sapphire); }, {}, 1.3f},
        token("token-common", bronze, Enamel(0x7a4424), ivory, "swap-bag"),
        token("token-rare", gold, Enamel(0x2068d0), gold, "swap-bag"),
        token("token-deeds", gold, Enamel(0x2a8a28), gold, "crossed-swords"),
        token("token-game", gold, Enamel(0x8030c0), gold, "crown"),
        token("token-alliance", gold, Enamel(0x108088), ivory, "shaking-hands"),
        token("token-loyalty", silver, Enamel(0xa02860), ivory, "three-friends"),
        potion("potion-experience", 0x2878ff, "own-star"),
        potion("potion-stamina", 0x40d020, "power-lightning"),
        potion("potion-oblivion", 0xb040f0, "brain"),
        scroll("scroll", parchment, Woven(0x2860b0), walnut),
        scroll("scroll-golden", gold, ribbon, Enamel(0x8a1a14)),
        scroll("quest-basic", parchment, Woven(0x7c6a58), walnut),
        scroll("quest-common", Woven(0xe8a870), Woven(0x8a3a18), walnut),
        scroll("quest-uncommon", Woven(0x8ed470), Woven(0x1f6a1c), walnut),
        scroll("quest-rare", Woven(0x6cb0f4), Woven(0x123e98), silver),
        scroll("quest-epic", Woven(0xc08cf0), Woven(0x5a1a8c), silver),
        scroll("quest-legendary", gold, Woven(0xa02018), gold),
        book("book-war", 0xa81c14, "crossed-swords"),
        book("book-research", 0x1c58b8, "own-star"),
        gate("gate-near", 0x40d840),
        gate("gate-far", 0x3090ff),
        gate("gate-anywhere", 0xff9020),
        gate("gate-wonder", 0xc040ff),
        crown("crown-silver", silver, 0x3a5a9a, sapphire),
        crown("crown-gold", gold, 0xa81c24, ruby),
        crown("crown-royal", gold, 0x6a2aa0, emerald),
        {"boots", [](Vec3 p) { return Winged(p, leather, gold); }, {.1f, -.1f, 0}, 1.2f},
        {"boots-special", [](Vec3 p) { return Winged(p, purple, gold); }, {.1f, -.1f, 0}, 1.2f},
        {"horn", Horn, {0, .1f, 0}, 1.3f},
        {"ticket", [emblem = Emblem("crossed-swords")](Vec3 p) { return Ticket(p, wax, emblem); }, {}, 1.3f},
        {"passport", [emblem = Emblem("compass")](Vec3 p) { return Passport(p, emblem); }, {0, .05f, 0}, 1.2f, .1f},
        {"padlock", Padlock, {0, -.05f, 0}, 1.2f, .1f},
        {"shackles", Shackles, {0, .1f, 0}, 1.2f},
    };
    return Paint(count, words, goods);
}
