// Containers of random rewards: chests, crates, presents, and seasonal ones.
#include "goods.h"

namespace {
const Material ruby = Gem(0xe0182c), sapphire = Gem(0x2a6ae0), coin = gold, flame = Light(0xffc040, 1.2f),
               stalk = Woven(0x5a7a28), red = Enamel(0xd02018), green = Enamel(0x2a9a30), white = Enamel(0xf4ead8),
               blue = Enamel(0x2068d0);

struct ChestStyle {
    Material wood, band;
    Emblem emblem; // on its front
    bool open = false;
};

Surface Chest(Vec3 at, const ChestStyle &t) {
    constexpr float w = .64f, d = .42f, h = .28f; // halves
    const Vec3 p = Yaw(at - Vec3{0, -.34f, 0}, -.5f), m = Mirrored(p);
    Surface c;
    const float planks = std::abs(p.y / .14f - std::round(p.y / .14f));
    const float box = RoundedBox(p, {}, {w, h, d}, .03f),
                hollow = t.open ? RoundedBox(p, {0, .12f, 0}, {w - .07f, h, d - .07f}, .02f) : 1;
    c.Add(std::max(box, -hollow) + .012f * Smooth(.4f, .5f, planks), t.wood);
    // The lid turns on its hinge.
    const Vec3 l = Pitch(p - Vec3{0, h, d}, t.open ? 1.05f : 0) + Vec3{0, 0, d};
    const float round = std::hypot(l.y * 1.05f, l.z), boards = std::atan2(l.y, l.z) / pi * 7;
    const float under = t.open ? std::max(round - d + .06f, std::abs(l.x) - w + .06f) : 1;
    c.Add(std::max({round - d, -l.y, std::abs(l.x) - w, -under})
              + .012f * Smooth(.4f, .5f, std::abs(boards - std::round(boards))),
          t.wood);
    // Bands
    const auto band = [&](float x, float half) {
        c.Add(std::max({RoundedBox(p, {}, {w + .022f, h + .004f, d + .022f}, .03f), std::abs(m.x - x) - half, -hollow}),
              t.band);
        c.Add(std::max({round - d - .022f, -l.y, std::abs(std::abs(l.x) - x) - half, -under}), t.band);
        for (const float y : {-.2f, 0.f, .2f}) c.Add(Ellipsoid(m, {x, y, -d - .022f}, {.026f, .026f, .018f}), t.band);
    };
    band(w - .085f, .06f), band(.3f, .045f);
    for (const float y : {h - .05f, .04f - h})
        c.Add(std::max(RoundedBox(p, {0, y, 0}, {w + .024f, .045f, d + .024f}, .02f), -hollow), t.band);
    c.Add(std::max({std::abs(round - d) - .024f, std::abs(l.y - .03f) - .035f, std::abs(l.x) - w - .02f}), t.band);
    // A plate with the emblem
    const Vec3 q = p - Vec3{0, h - .14f, -d - .03f};
    c.Add(Disc(q, {}, .215f, .035f, .02f), t.band);
    c.Add(Cast(q - Vec3{0, 0, -.035f}, t.emblem, .15f, .03f, .01f), t.emblem.Is("padlock") ? ink : white);
    if (t.open) {
        if (const float near = Ellipsoid(p, {0, h - .02f, 0}, {w - .05f, .36f, d - .04f}); near > .1f) {
            c.Add(near, coin);
        } else {
            c.Add(std::max(Ellipsoid(p, {0, h - .1f, 0}, {w - .1f, .29f, d - .09f}), -h - p.y), coin);
            for (int i = 0; i < 30; ++i) {
                const float a = i * 2.4f, far = std::sqrt((i + .5f) / 30);
                const float x = (w - .15f) * far * std::cos(a), z = (d - .13f) * far * std::sin(a);
                const Vec3 mid{x, h - .1f + .31f * std::sqrt(std::max(0.f, 1 - far * far * .92f)), z};
                if (Length(p - mid) - .16f > c.d) continue;
                const Vec3 o = Pitch(Roll(p - mid, .8f * (Hash(i, 1) - .5f) - x), .8f * (Hash(i, 2) - .5f) + z);
                c.Add(Coin(o * 3) / 3, coin);
            }
            for (int i = 0; i < 4; ++i)
                c.Add(Brilliant(
                          Yaw(p - Vec3{-.3f + i * .2f, h + .25f - .05f * (i % 2), -.14f + .08f * (i % 2)}, i * 1.3f),
                          {}, .085f),
                      i % 2 ? sapphire : ruby);
        }
    }
    if (c.material == &t.wood) c.tint = Vec3{1, 1, 1} * (.72f + .56f * Fbm(p.x * 3, p.y * 22 + p.z * 18, 4));
    return c;
}
Surface Hoard(Vec3 p, const ChestStyle &trunk) { // an overflowing chest among heaps of gold
    Surface c = Chest((p - Vec3{0, -.02f, .3f}) * .86f, trunk);
    c.d /= .86f;
    const struct {
        Vec3 at;
        float size;
        const Material &jewel;
    } heaps[] = {{{-.92f, -.36f, .1f}, .66f, sapphire},
                 {{.92f, -.38f, -.05f}, .62f, ruby},
                 {{-.38f, -.5f, -.72f}, .46f, ruby},
                 {{.42f, -.52f, -.76f}, .42f, sapphire}};
    for (const auto &[at, size, jewel] : heaps) {
        const Vec3 q = (p - at) * (1 / size);
        if (const float far = (Length(q) - 1.35f) * size; far > .12f) {
            c.Add(far, coin);
            continue;
        }
        Surface heap = Heap(q, coin, jewel);
        if ((heap.d *= size) < c.d) c = heap;
    }
    return c;
}
Surface Crate(Vec3 at, const Material &trim) {
    Surface c;
    const Vec3 p = Yaw(at, -.6f), m{std::abs(p.x), std::abs(p.y), std::abs(p.z)};
    const float half = .66f, face = std::max({m.x, m.y, m.z});
    const float u = m.x == face ? p.z : p.x, v = m.y == face ? p.z : p.y; // on that face
    const float boards = v / .26f;
    c.Add(RoundedBox(p, {}, {half - .05f, half - .05f, half - .05f}, .02f)
              + .016f * Smooth(.4f, .5f, std::abs(boards - std::round(boards))),
          oak);
    c.tint = Vec3{1, 1, 1} * (.66f + .5f * Fbm(u * 3, v * 20, 4));
    Surface more;
    const float rim = half - .11f, cube = RoundedBox(p, {}, {half, half, half}, .03f);
    const float edges = std::max(cube, rim - std::max({std::min(m.x, m.y), std::min(m.y, m.z), std::min(m.x, m.z)}));
    const float cross =
        std::max(RoundedBox(p, {}, {half - .02f, half - .02f, half - .02f}, .02f), std::abs(u - v) * .7f - .08f);
    more.Add(std::min(edges, m.y == face ? 1.f : cross), walnut);
    more.tint = Vec3{1, 1, 1} * (1.1f + .5f * Fbm(u * 6, v * 6, 3));
    if (more.d < c.d) c = more;
    Surface corners;
    corners.Add(std::max(RoundedBox(p, {}, {half + .025f, half + .025f, half + .025f}, .05f),
                         (1.72f - m.x - m.y - m.z) * .577f),
                trim);
    return corners.d < c.d ? corners : c;
}
Surface Present(Vec3 at, const Material &paper, const Material &ribbon) {
    Surface c;
    const Vec3 p = Yaw(at, -.5f);
    c.Add(RoundedBox(p, {0, -.42f, 0}, {.62f, .46f, .62f}, .04f), paper);
    c.Add(RoundedBox(p, {0, .06f, 0}, {.7f, .15f, .7f}, .04f), paper);
    const float cross = std::min(std::abs(p.x), std::abs(p.z)) - .12f;
    c.Add(std::max(std::min(RoundedBox(p, {0, -.42f, 0}, {.64f, .47f, .64f}, .04f),
                            RoundedBox(p, {0, .06f, 0}, {.72f, .17f, .72f}, .04f)),
                   cross),
          ribbon);
    for (const float s : {-1.f, 1.f}) { // a bow: two open loops, whose inside is visible, and two ends
        const Vec3 q = Roll(Yaw(at - Vec3{s * .03f, .35f, -.12f}, s * .45f), s * .46f) * Vec3{s, 1, 1};
        const float far = Clamp(q.x / .62f), wide = .05f + .25f * std::sin(far * 2.3f) * .9f;
        const float loop = (std::hypot((q.x - .33f) / 1.35f, q.y * .25f / std::max(wide, .07f)) - .25f) * .7f;
        float body = SmoothMax(loop, std::abs(q.z) - .2f, .1f) * .7f;
        body = SmoothMax(body, -SmoothMax(loop + .07f, q.z + .02f, .03f), .04f);
        c.Add(body * .8f, ribbon);
        c.Add(RoundedBox(Roll(at - Vec3{s * .34f, .2f, -.36f}, s * .5f), {}, {.3f, .035f, .13f}, .03f), ribbon);
    }
    c.Add(Ellipsoid(at, {0, .36f, -.14f}, {.15f, .14f, .2f}), ribbon);
    return c;
}
Surface PaintedEgg(Vec3 w, const Material &first, const Material &second, const Material &third) {
    Surface c;
    const Vec3 p = Roll(w, -.2f);
    const float turn = std::atan2(p.x, p.z), zigzag = std::abs(std::remainder(turn / pi * 6, 1.f)) * .3f;
    const Vec3 q{p.x * (1 + .2f * p.y), p.y, p.z * (1 + .2f * p.y)};
    const float y = p.y + (std::abs(p.y) < .3f ? zigzag - .08f : 0);
    const int stripe = int(std::floor((y + 1.1f) / .24f));
    c.Add(Ellipsoid(q, {}, {.72f, .96f, .72f}) * .8f, stripe % 4 == 0 ? first : stripe % 4 == 2 ? third : second);
    const float dots = std::remainder(turn / pi * 5, 1.f);
    for (const float level : {-.62f, .52f})
        if (std::hypot(dots * .4f, p.y - level) < .07f) c.material = &white;
    return c;
}
Surface Pumpkin(Vec3 w) { // a lantern that grins
    Surface c;
    const Vec3 p = Yaw(w, -.15f), m = Mirrored(p);
    const float turn = std::atan2(p.x, p.z), rib = std::abs(std::sin(turn * 5));
    const float shell = Ellipsoid(p, {0, -.15f, 0}, {.95f, .74f, .85f}) * .8f + .05f * (1 - std::sqrt(rib));
    static const Material rind{Rgb(0xf07a10), .1f, .3f, .3f};
    c.Add(shell, rind);
    if (p.z < 0) {
        const float eye = std::max(std::abs(m.x - .34f) * .86f + (p.y - .05f) * .5f - .1f, -.08f - p.y + .05f);
        const float smile = std::max(
                        {std::hypot(p.x, p.y - .35f) - .86f, .66f - std::hypot(p.x * .86f, p.y - .42f), m.x - .52f}),
                    teeth = std::max(std::abs(m.x - .2f) - .07f, std::abs(p.y + .34f) - .09f);
        const float face = std::min(
            {eye, std::max(smile, -teeth), std::max(std::abs(p.x) * .86f + (p.y + .12f) * .5f - .05f, -.17f - p.y)});
        c.d = std::max(c.d, std::min(shell + .14f, .03f - face) * .8f);
        c.Add(std::max(shell + .1f, face - .03f) * .8f, flame);
    }
    c.Blend(Capsule(p, {0, .45f, 0}, {.12f, .88f, -.05f}, .13f, .1f), .06f, stalk);
    return c;
}
Surface Plenty(Vec3 w) { // a horn full of fruit
    static const Material wicker{Rgb(0xb8763a), .04f, .6f}, apple = Enamel(0xd82a1c), pear = Enamel(0xb8c828),
                                                            orange = Enamel(0xf58a18), grape = Enamel(0x7030a0);
    Surface c;
    Vec3 last{.98f, .72f, .2f};
    float thick = .05f;
    for (int i = 1; i <= 8; ++i) {
        const float t = i / 8.f, next = .05f + .5f * t;
        const Vec3 at{.98f - .1f * t - 1.05f * t * t, .72f - 1.5f * t + .85f * t * t, .2f - .2f * t};
        c.Blend(Capsule(w, last, at, thick, next), .04f, wicker);
        last = at, thick = next;
    }
    c.d += .02f * std::sin(w.x * 26 + w.y * 12);
    const struct {
        Vec3 at;
        float r;
        const Material &material;
    } fruits[] = {{{-.5f, .12f, -.32f}, .27f, apple},  {{-.2f, -.3f, -.55f}, .27f, orange},
                  {{-.68f, -.32f, -.38f}, .26f, pear}, {{-.05f, .12f, -.5f}, .22f, pear},
                  {{-.45f, -.62f, -.5f}, .24f, apple}, {{-.98f, -.6f, -.3f}, .24f, orange}};
    for (const auto &[at, r, material] : fruits)
        c.Add(Sphere(w, at, r), material),
            c.Add(Capsule(w, at + Vec3{0, r, 0}, at + Vec3{.04f, r + .08f, 0}, .025f, .02f), ink);
    for (int i = 0; i < 9; ++i)
        c.Add(Sphere(w, {.12f + .14f * (i % 3) + .07f * (i / 3 % 2), -.5f - .12f * (i / 3), -.6f}, .1f), grape);
    return c;
}
Surface Pot(Vec3 p) { // of gold, at the end of the rainbow
    static const Material pot{Rgb(0x3a4048), .3f, .25f}, leaf = Enamel(0x38b030);
    Surface c = Heap(p - Vec3{0, .52f, 0}, gold, ruby);
    if (p.y < .18f) c.d = std::max(c.d, .18f - p.y);
    c.Add(SmoothMax(Ellipsoid(p, {0, -.2f, 0}, {.92f, .76f, .82f}), p.y - .2f, .04f), pot);
    c.Add(Torus(p, {0, .2f, 0}, .8f, .12f), pot);
    for (const float s : {-1.f, 1.f}) c.Add(Ellipsoid(p, {s * .45f, -.9f, -.3f}, {.14f, .16f, .14f}), pot);
    for (int i = 0; i < 4; ++i) // a clover
        for (const float s : {-.07f, .07f})
            c.Add(Ellipsoid(Roll(p - Vec3{0, -.26f, -.8f}, i * pi / 2), {s, .19f, 0}, {.11f, .15f, .08f}), leaf);
    c.Add(Capsule(p, {0, -.3f, -.82f}, {.12f, -.64f, -.74f}, .03f, .04f), leaf);
    return c;
}
Surface Rocket(Vec3 w) { // for fireworks
    Surface c;
    const Vec3 p = Yaw(Roll(w, .5f), .2f);
    const float r = std::hypot(p.x, p.z), stripe = std::remainder(p.y * 2.2f + std::atan2(p.x, p.z) / pi, 1.f);
    c.Add(Cylinder(p, {0, .1f, 0}, .34f, .5f, .03f), stripe < 0 ? red : white);
    c.Add(SmoothMax((r - .46f * (1.12f - p.y)) * .8f, .58f - p.y, .03f), blue);
    c.Add(Torus(p, {0, .58f, 0}, .36f, .05f), gold), c.Add(Torus(p, {0, -.38f, 0}, .34f, .05f), gold);
    c.Add(Capsule(p, {.1f, -.3f, .3f}, {.1f, -1.25f, .3f}, .05f, .045f), oak);
    for (int i = 0; i < 5; ++i) {
        const Vec3 foot{.16f * (i - 2), -.92f + .09f * std::abs(i - 2), 0};
        c.Add(Capsule(p, {.08f * (i - 2), -.42f, 0}, foot, .12f, .02f), flame);
    }
    return c;
}
Surface Lantern(Vec3 p) {
    Surface c;
    const float turn = std::atan2(p.x, p.z);
    static const Material silk{Rgb(0xe02010), .08f, .3f, .6f, false, {.25f, .02f, 0}};
    c.Add(Ellipsoid(p, {0, .05f, 0}, {.9f, .68f, .9f}) * .85f + .035f * std::pow(std::abs(std::cos(turn * 6)), 6.f),
          silk);
    for (const float s : {-1.f, 1.f}) c.Add(Cylinder(p, {0, .05f + s * .66f, 0}, .42f, .09f, .03f), gold);
    c.Add(Ring(p, {0, .95f, 0}, .12f, .04f), gold);
    for (int i = 0; i < 5; ++i)
        c.Add(Capsule(p, {.06f * (i - 2), -.7f, 0}, {.1f * (i - 2), -1.2f, 0}, .045f, .05f), flame);
    return c;
}
} // namespace

int main(int count, char **words) {
    const Material blueOak{Rgb(0x2a6ac0), .08f, .35f}, violet{Rgb(0x7a34b8), .08f, .35f},
        scarlet{Rgb(0xb82418), .08f, .35f}, pine{Rgb(0x2a7a34), .08f, .35f}, amber{Rgb(0xd87a1c), .08f, .35f},
        ebony{Rgb(0x34303c), .15f, .3f}, marble{Rgb(0xe8e0d8), .1f, .3f},
        pink = Enamel(0xf080a8), sky = Enamel(0x60b8f0), yellow = Enamel(0xf8cc30);
    const auto chest = [](const char *name, Material wood, Material band, const char *icon = "padlock",
                          bool open = false) {
        return Good{name, [=, trunk = ChestStyle{wood, band, Emblem(icon), open}](Vec3 p) { return Chest(p, trunk); },
                    open ? Vec3{.03f, -.08f, 0} : Vec3{0, -.3f, 0}, .95f, .42f};
    };
    const auto crate = [](const char *name, Material trim) {
        return Good{name, [=](Vec3 p) { return Crate(p, trim); }, {}, 1.15f, .5f};
    };
    const auto present = [](const char *name, Material paper, Material ribbon) {
        return Good{name, [=](Vec3 p) { return Present(p, paper, ribbon); }, {0, -.1f, 0}, 1.1f, .4f};
    };
    const std::vector<Good> goods{
        chest("chest", oak, gold, "padlock", true),
        {"gold-hoard",
         [trunk = ChestStyle{scarlet, gold, Emblem("crown"), true}](Vec3 p) { return Hoard(p, trunk); },
         {0, -.15f, 0},
         1.6f,
         .42f},
        chest("chest-common", oak, iron),
        chest("chest-rare", blueOak, silver),
        chest("chest-epic", violet, gold),
        chest("chest-legendary", scarlet, gold, "padlock", true),
        chest("chest-treasure", gold, silver, "crown"),
        chest("chest-equipment-small", oak, bronze, "shield"),
        chest("chest-equipment-medium", blueOak, silver, "shield"),
        chest("chest-equipment-large", violet, gold, "shield"),
        chest("chest-fort", ebony, iron, "hill-fort"),
        chest("chest-construction", amber, iron, "claw-hammer"),
        chest("chest-rally", scarlet, gold, "vertical-banner"),
        chest("chest-wonder", marble, gold, "greek-temple"),
        chest("chest-wonder-commander", violet, gold, "imperial-crown"),
        chest("chest-battle", blueOak, iron, "cannon"),
        chest("chest-sale", ebony, gold, "price-tag"),
        chest("chest-winter", pine, gold, "pine-tree"),
        chest("chest-spring", pink, white, "sunflower"),
        crate("crate-small", iron),
        crate("crate-medium", silver),
        crate("crate-large", gold),
        present("present", red, gold),
        present("present-winter", green, red),
        present("present-special", violet, gold),
        present("present-bronze", bronze, blue),
        present("present-iron", iron, white),
        present("present-silver", silver, blue),
        present("present-gold", gold, red),
        present("present-platinum", white, violet),
        present("present-green", green, white),
        present("present-blue", blue, gold),
        present("present-pink", pink, violet),
        present("present-sky", sky, yellow),
        present("present-dark", ebony, gold),
        chest("chest-mystery-silver", blueOak, silver, "help"),
        chest("chest-mystery-gold", violet, gold, "help"),
        chest("chest-mystery-silver-open", blueOak, silver, "help", true),
        chest("chest-mystery-gold-open", violet, gold, "help", true),
        {"egg", [=](Vec3 p) { return PaintedEgg(p, pink, sky, yellow); }, {}, 1.1f},
        {"egg-golden", [=](Vec3 p) { return PaintedEgg(p, red, gold, blue); }, {}, 1.1f},
        {"pumpkin", Pumpkin, {}, 1.1f, .15f},
        {"horn-of-plenty", Plenty, {}, 1.25f, .2f},
        {"pot-of-gold", Pot, {0, -.05f, 0}, 1.3f, .35f},
        {"rocket", Rocket, {}, 1.45f, .1f},
        {"lantern", Lantern, {0, -.1f, 0}, 1.25f, .1f},
    };
    return Paint(count, words, goods);
}
