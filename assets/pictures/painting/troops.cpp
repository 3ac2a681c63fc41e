// The four kinds of troops in five tiers, with richer equipment in higher tiers.
//
//   troops                            lists their names
//   troops FOLDER SIZE GRAIN NAME…    renders them for figures.py
#include "siege.h"

namespace {

const Material blue = Dyed(0x2f66c0, 0xb83a2a), red = Dyed(0xb8281e, 0x2f5ab0), green = Dyed(0x4a7a34, 0x8a4a2a),
               cream = Dyed(0xf0e8d4, 0xf0e8d4), darkGreen = Dyed(0x2a4a28, 0x4a2a20), royal = Dyed(0x5a2f9a, 0x5a2f9a),
               wood = Dyed(0xb8844a, 0xb8844a), linen = Dyed(0xf6f2ea, 0xf6f2ea);
const Material silver{Rgb(0xdfe6ee), .9f, .24f, 0, true}, rune{Rgb(0x8ff0ff), 0, 1, 0, false, {.5f, 2.2f, 2.8f}},
    stoneSkin{Rgb(0x8fa0b0), .06f, .6f, .4f};

const Material bay{Rgb(0x9a5a30), .07f, .4f, .2f}, grey{Rgb(0x9aa2ac), .07f, .4f, .2f},
    pale{Rgb(0xf0ebe0), .06f, .4f, .3f}, dark{Rgb(0x3a2820), .08f, .4f}, elephant{Rgb(0x8f8a8c), .04f, .6f, .3f},
    darkSteel{Rgb(0x5a5668), .8f, .3f, 0, true}, redTrim{Rgb(0xc4201c), .04f, .6f, .2f},
    scales{Rgb(0xc43a24), .14f, .35f, .2f}, gilded{Rgb(0xf0b850), .12f, .4f, .3f}, wing{Rgb(0xe8743a), .05f, .5f, .6f};

Features Man(uint32_t hair, const std::function<void(Features &)> &more = {}) {
    Features l;
    l.hair.colour = Rgb(hair), l.brow = Rgb(hair) * .6f;
    l.eyes = 1.2f, l.brows = 1.4f, l.frown = .6f, l.smile = .2f;
    if (more) more(l);
    return l;
}

// A rider on a beast that is turned further to the side than he is; seat is his position on it.
Soldier Rider(const char *name, Features looks, std::function<void(Surface &, Vec3, const Features &)> head,
              std::function<void(Surface &, Vec3)> beast, std::function<void(Surface &, Vec3)> rider,
              Vec3 seat = {0, .2f, .1f}, float size = .66f, float turn = .85f, Vec3 middle = {0, 0, 0},
              float half = 1.18f) {
    const Vec3 neck = Yaw(seat + Vec3{0, .38f * size, -.02f}, -turn);
    return {name,
            std::move(looks),
            std::move(head),
            [=](Surface &c, Vec3 w) { // a soldier's body is already turned a little
                const Vec3 p = Yaw(w, turn);
                beast(c, p);
                const Vec3 q = Yaw(p - seat, -.3f) * (1 / size);
                if (const float far = Sphere(q, {0, -.3f, 0}, 1.3f); far > .4f)
                    return Put(c, (far + .05f) * size, white);
                Surface r;
                rider(r, q), r.d *= size, Put(c, r);
            },
            0,
            neck,
            .7f * size,
            middle,
            half};
}

Soldier Engine(const char *name, std::function<void(Surface &, Vec3)> engine, float turn = .7f) {
    return {name, {}, {}, [=](Surface &c, Vec3 w) { engine(c, Yaw(w, turn)); }, 0, {}, 0, {0, 0, 0}, 1.15f};
}

void Kettle(Surface &f, Vec3 h, const Material &metal, const Material &trim) {
    const float dome = std::max(Ellipsoid(h, {0, .18f, .04f}, {.43f, .42f, .46f}), .16f - h.y);
    const float brim = Ellipsoid(h, {0, .19f, .05f}, {.6f, .075f, .62f});
    Put(f, SmoothMin(dome, std::max(brim, -(brim + .04f)), .06f) * .9f, metal);
    Put(f, std::max(std::abs(Ellipsoid(h, {0, .18f, .04f}, {.43f, .42f, .46f})) - .022f, std::abs(h.y - .27f) - .032f),
        trim);
    Put(f,
        std::max(
            {std::abs(Ellipsoid(h, {0, .18f, .04f}, {.43f, .42f, .46f})) - .026f, std::abs(h.x) - .032f, .22f - h.y}),
        trim);
}
void Crest(Surface &f, Vec3 h, const Material &s, float size = 1) {
    static const Lock crest{{{0, .58f, -.1f}, {0, .8f, .1f}, {0, .74f, .42f}, {0, .4f, .66f}, {0, .05f, .7f}},
                            {.05f, .12f, .15f, .13f, .05f},
                            .02f};
    Put(f, crest(h * (1 / size)) * size, s, Gloss(Vec3{h.y, h.x, h.z}));
}

const Soldier soldiers[] = {
    {"infantry_1", Man(0x8a5a2a, [](Features &l) { l.stubble = .5f, l.frown = .2f, l.smile = .5f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), CombedHair(f, p, l, .24f, -.25f, .02f);
         Put(f, std::max(Ellipsoid(p, {0, .16f, .05f}, {.43f, .42f, .46f}), .17f - p.y - .05f * p.z), leather);
         Put(f,
             std::max(std::abs(Ellipsoid(p, {0, .16f, .05f}, {.43f, .42f, .46f})) - .02f,
                      std::abs(p.y - .19f + .05f * p.z) - .032f),
             boot);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         Body(c, p, k), Cowl(c, p * 1.6f + Vec3{0, -.53f, 0}, green, .26f, .09f);
         Spear(c, p, {.6f, -1, -.4f}, {.56f, .5f, -.3f}, blade),
             Round(c, p, {-.48f, -.24f, -.4f}, -.3f, wood, iron, 1.05f);
     }},
    {"infantry_2", Man(0x5a3418, [](Features &l) { l.frown = .8f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Moustache(f, p, l, 1.1f), Coif(f, p, mail), Kettle(f, p, steel, gilt);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.tabard = &blue, k.coat = &mail, k.plate = nullptr;
         Body(c, p, k);
         for (const float s : {-1.f, 1.f}) Put(c, Ellipsoid(p, {s * .34f, 0, 0}, {.17f, .12f, .18f}), steel);
         Spear(c, p, {.6f, -1, -.4f}, {.56f, .56f, -.3f}, blade, 1, &blue),
             Heater(c, p, {-.46f, -.26f, -.42f}, -.3f, blue, gilt, cream, 1.05f);
     }},
    {"infantry_3", Man(0x8a4a20),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Beard(f, p, l, .08f), Moustache(f, p, l), Coif(f, p, mail), Helmet(f, p, silver, gilt),
             Crest(f, p, red, .8f);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &red, k.legs = &mail, k.plate = &steel, k.greaves = true, k.right = {.52f, -.06f, -.34f};
         Body(c, p, k);
         Sword(c, p, k.right, {.2f, 1, -.05f}, .85f, blade, .06f),
             Heater(c, p, {-.46f, -.26f, -.42f}, -.3f, red, gilt, cream, 1.12f);
     }},
    {"infantry_4", Man(0x3a2418, [](Features &l) { l.frown = .9f, l.jaw = 1.1f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Beard(f, p, l, .14f), Moustache(f, p, l, 1.15f), Helmet(f, p, gilt, silver),
             Crest(f, p, royal, 1), Wings(f, p, linen, .6f);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &royal, k.legs = &mail, k.plate = &gilt, k.trim = &silver, k.greaves = true, k.cape = &royal,
         k.skirt = false, k.tabard = nullptr;
         Body(c, p, k);
         // a halberd
         Spear(c, p, {.6f, -1, -.4f}, {.56f, .7f, -.28f}, blade, 1.1f);
         const Vec3 q = p - Vec3{.565f, .55f, -.29f};
         const float axe = std::max({std::hypot(q.x + .05f, q.y) - .24f, -(std::hypot(q.x + .34f, q.y) - .2f),
                                     q.x + .02f, std::abs(q.z) - .02f});
         Put(c, axe * .8f, blade), Put(c, Taper(q, {0, 0, 0}, {.17f, .03f, 0}, .045f, .006f), gilt);
         Heater(c, p, {-.46f, -.26f, -.42f}, -.3f, royal, gilt, gilt, 1.15f);
     }},
    {"infantry_5",
     Man(0xd8e8f0,
         [](Features &l) {
             l.skin = stoneSkin, l.jaw = 1.4f, l.nose = 1.3f, l.frown = 1.2f, l.lip = Rgb(0x6a7888), l.blush = 0,
             l.iris = Rgb(0x60e0ff), l.brow = Rgb(0x4a5a6a);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Beard(f, p, l, .3f, 1.1f), Moustache(f, p, l, 1.2f), Helmet(f, p, gilt, bronze, false);
         static const Lock horn{{{.38f, .3f, .02f}, {.62f, .38f, -.04f}, {.72f, .62f, -.1f}, {.66f, .84f, -.12f}},
                                {.11f, .1f, .07f, .015f},
                                .006f};
         Put(f, horn(Mirrored(p)), cream);
         Put(f, Ellipsoid(p, {0, .33f, -.4f}, {.05f, .08f, .05f}), rune);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &stoneSkin, k.legs = &stoneSkin, k.plate = &gilt, k.trim = &bronze, k.greaves = true, k.cape = &red,
         k.glove = &bronze, k.broad = 1.3f;
         k.right = {.68f, -.08f, -.36f}, k.left = {-.66f, -.26f, -.3f};
         Body(c, p, k);
         Put(c, Sphere(p, {0, -.14f, -.27f}, .06f), rune);
         Put(c, Capsule(p, {.74f, -.6f, -.42f}, {.64f, .5f, -.3f}, .035f, .035f), ash);
         const Vec3 q = Roll(p - Vec3{.63f, .56f, -.3f}, .09f);
         Put(c, RoundedBox(q, {}, {.27f, .15f, .15f}, .04f), steel),
             Put(c, RoundedBox(Mirrored(q), {.24f, 0, 0}, {.05f, .17f, .17f}, .03f), gilt);
         Put(c,
             std::max(std::abs(RoundedBox(q, {}, {.27f, .15f, .15f}, .04f)) - .01f,
                      std::hypot(std::abs(q.x) - .08f, q.y) - .035f),
             rune);
     }},
    {"ranged_1", Man(0x8a5a2a, [](Features &l) { l.smile = .5f, l.frown = .2f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), CombedHair(f, p, l, .26f, -.2f), Hood(f, p, green, darkGreen, green);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &green, k.right = {.5f, -.12f, -.38f};
         Body(c, p, k), Quiver(c, p, {-.2f, -.3f, .3f}, cream), Bow(c, p, k.right, .62f, wood, leather, .1f),
             Arrow(c, p, {-.5f, -.42f, -.34f}, {-.42f, .18f, -.4f}, cream);
     }},
    {"ranged_2", Man(0xb87a38, [](Features &l) { l.stubble = .4f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Lock feather{
             {{.34f, .3f, -.1f}, {.52f, .5f, .05f}, {.56f, .74f, .25f}}, {.02f, .075f, .012f}, .015f};
         Face(f, p, l), Beard(f, p, l, .02f), Moustache(f, p, l), CombedHair(f, p, l, .26f, -.25f, .02f);
         Hat(f, p, green, leather, .56f, .3f, .14f), Put(f, feather(p), red);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &cream, k.tabard = &green, k.trim = &leather, k.right = {.52f, -.12f, -.38f};
         Body(c, p, k), Quiver(c, p, {-.2f, -.3f, .3f}, red), Bow(c, p, k.right, .86f, ash, gilt, .06f),
             Arrow(c, p, {-.5f, -.42f, -.34f}, {-.42f, .22f, -.4f}, red);
     }},
    {"ranged_3", Man(0x3a2418, [](Features &l) { l.frown = .9f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Moustache(f, p, l, 1.1f), Coif(f, p, mail), Kettle(f, p, silver, gilt), Crest(f, p, blue, .7f);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &mail, k.tabard = &blue, k.plate = &steel, k.right = {.26f, -.33f, -.44f},
         k.left = {-.34f, -.26f, -.5f};
         Body(c, p, k), Quiver(c, p, {-.2f, -.3f, .3f}, cream);
         // a crossbow, held across the breast
         const Vec3 a{.42f, -.36f, -.48f}, b{-.56f, -.16f, -.62f}, way = Unit(b - a),
                                                                   up = Unit(Cross(way, Vec3{0, 0, 1}));
         Put(c, Capsule(p, a, b, .05f, .036f), oak);
         const Vec3 q = p - b;
         const float x = Dot(q, way), y = Dot(q, up), t = Clamp(std::abs(y) / .48f);
         Put(c, std::max(std::hypot(x + .2f * t * t, q.z - way.z * x) * .8f - Mix(.036f, .018f, t), std::abs(y) - .48f),
             steel);
         Put(c, std::max(std::hypot(x + .2f + .2f * (1 - t), q.z - way.z * x + .03f) * .8f - .01f, std::abs(y) - .48f),
             cord);
         Arrow(c, p, a + Vec3{-.3f, .12f, -.09f}, b + Vec3{-.06f, .05f, -.06f}, red);
     }},
    {"ranged_4", Man(0x2a1a14, [](Features &l) { l.smile = .6f, l.frown = .4f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.34f, .2f, -.02f}, {.4f, 0, 0}, {.38f, -.25f, .02f}, {.44f, -.42f, .02f}},
                                  {.08f, .1f, .09f, .04f},
                                  .016f}};
         static const Lock goatee{{{0, -.36f, -.36f}, {0, -.46f, -.4f}, {.01f, -.56f, -.42f}}, {.05f, .05f, .02f}};
         static const Lock feather{
             {{-.36f, .3f, -.1f}, {-.3f, .56f, -.05f}, {0, .7f, .1f}, {.42f, .66f, .3f}, {.7f, .46f, .4f}},
             {.02f, .09f, .13f, .12f, .03f},
             .02f};
         Face(f, p, l), Moustache(f, p, l), Put(f, goatee(p), l.hair), LooseHair(f, p, l.hair, side),
             Hat(f, p, red, gilt, .66f, .32f, .26f), Put(f, feather(p), linen);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &red, k.tabard = &blue, k.glove = &cream, k.cape = &red, k.skirt = false,
         k.right = {.42f, -.26f, -.38f}, k.left = {-.3f, -.08f, -.46f};
         Body(c, p, k);
         const Vec3 s{p.x, p.y + .16f, p.z};
         if (p.z < 0)
             Put(c,
                 std::max(std::abs(Ellipsoid(p, {0, -.2f, 0}, {.3f, .33f, .235f}) - .04f) - .02f,
                          std::min(std::max(std::abs(s.x) - .028f, std::abs(s.y) - .13f),
                                   std::max(std::abs(s.y - .02f) - .028f, std::abs(s.x) - .1f))),
                 linen);
         const Vec3 a{.66f, -.46f, -.4f}, b{-.62f, .3f, -.56f}, way = Unit(b - a); // a musket
         Put(c, Capsule(p, a + way * .5f, b, .034f, .03f), steel),
             Put(c, Capsule(p, a, a + way * 1.05f, .07f, .034f), oak);
         for (const float t : {.6f, .95f, 1.3f})
             Put(c, Capsule(p, a + way * t, a + way * (t + .05f), .048f, .048f), gilt);
         Put(c, Capsule(p, a, a + way * .1f, .085f, .08f), gilt);
     }},
    {"ranged_5",
     [] {
         Features l;
         l.woman = 1, l.age = 0, l.frown = .1f, l.nose = .45f, l.eyes = 1.35f, l.jaw = .82f, l.smile = .4f,
         l.paint = .6f, l.brows = 1.2f;
         l.hair.colour = Rgb(0xf0e6c0), l.brow = Rgb(0xb09a60), l.iris = Rgb(0x3fc08a), l.skin.colour = Rgb(0xf6d4b8),
         l.lip = Rgb(0xc4605a);
         return l;
     }(),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.08f, .5f, -.2f},
                                   {.28f, .34f, -.25f},
                                   {.37f, .02f, -.18f},
                                   {.39f, -.35f, -.2f},
                                   {.46f, -.75f, -.24f},
                                   {.44f, -1, -.26f}},
                                  {.05f, .085f, .085f, .1f, .1f, .04f},
                                  .014f},
                                 {{{.3f, .25f, .15f}, {.42f, -.1f, .2f}, {.42f, -.6f, .24f}}, {.12f, .16f, .14f}}};
         Face(f, p, l), CombedHair(f, p, l, .3f, -.2f, .01f), LooseHair(f, p, l.hair, side),
             Circlet(f, p, jade, gilt, .23f);
         const Vec3 m = Mirrored(p);
         Put(f, Taper(m, {.36f, -.05f, -.06f}, {.72f, .2f, .08f}, .085f, .012f), l.skin, {1, .9f, .86f});
         for (const float a : {-.5f, 0.f, .5f})
             Put(f,
                 Ellipsoid(Roll(p - Vec3{a * .34f, .4f - .1f * std::abs(a), -.4f + .16f * std::abs(a)}, a * 1.2f), {},
                           {.035f, .11f, .025f}),
                 gilt);
     },
     [](Surface &c, Vec3 p) {
         Outfit k;
         k.coat = &green, k.tabard = &cream, k.plate = &gilt, k.trim = &silver, k.cape = &green, k.glove = &gilt,
         k.skirt = true, k.right = {.56f, -.1f, -.38f}, k.broad = .9f;
         Body(c, p, k), Quiver(c, p, {-.2f, -.3f, .3f}, jade), Bow(c, p, k.right, .9f, gilt, jade, .06f, true),
             Arrow(c, p, {-.5f, -.42f, -.34f}, {-.42f, .24f, -.4f}, jade);
     }},
    Rider(
        "cavalry_1", Man(0x8a5a2a, [](Features &l) { l.smile = .4f; }),
        [](Surface &f, Vec3 p, const Features &l) {
            Face(f, p, l), Beard(f, p, l, .02f), Moustache(f, p, l), Coif(f, p, leather), Kettle(f, p, leather, boot);
        },
        [](Surface &c, Vec3 p) { Horse(c, p, bay, dark, &green, leather); },
        [](Surface &c, Vec3 p) {
            Outfit k;
            k.rides = true, k.coat = &cream, k.tabard = &green, k.trim = &leather;
            Body(c, p, k), Spear(c, p, {.7f, -.9f, .1f}, {.5f, .9f, -.5f}, blade);
        }),
    Rider(
        "cavalry_2", Man(0x3a2418),
        [](Surface &f, Vec3 p, const Features &l) {
            Face(f, p, l), Beard(f, p, l, .06f), Moustache(f, p, l), Coif(f, p, mail), Helmet(f, p, steel, gilt),
                Crest(f, p, blue, .8f);
        },
        [](Surface &c, Vec3 p) { Horse(c, p, grey, dark, &blue, gilt, false, &steel); },
        [](Surface &c, Vec3 p) {
            Outfit k;
            k.rides = true, k.coat = &blue, k.plate = &steel, k.legs = &mail;
            Body(c, p, k), Spear(c, p, {.7f, -.9f, .1f}, {.5f, .9f, -.5f}, blade, 1.1f, &blue);
        }),
    Rider(
        "cavalry_3", Man(0x5a3418),
        [](Surface &f, Vec3 p, const Features &) { // a great helm
            const float can = SmoothMin(Cylinder(p, {0, .04f, .02f}, .43f, .46f, .12f),
                                        Ellipsoid(p, {0, .4f, .02f}, {.36f, .2f, .36f}), .06f);
            const float slit = std::max(std::abs(p.y - .05f) - .032f, std::abs(p.x) - .36f);
            Put(f, SmoothMax(can, -std::max(slit, can - .02f - .1f), .01f), silver);
            Put(f,
                std::max({std::abs(can) - .02f, std::min(std::abs(p.x) - .035f, std::abs(p.y - .05f) - .075f),
                          -(slit - .012f), p.z - .1f}),
                gilt);
            Put(f, std::max({can + .03f, slit}), black);
            Put(f, std::max(std::abs(can) - .022f, std::abs(p.y + .38f) - .035f), gilt);
            for (int i = 0; i < 6; ++i)
                Put(f,
                    Sphere(Mirrored(p), {.13f + .07f * (i % 2), -.1f - .07f * (i / 2), -.38f + .03f * (i % 2)}, .016f),
                    black);
        },
        [](Surface &c, Vec3 p) { Horse(c, p, pale, pale, &linen, redTrim, true, &silver); },
        [](Surface &c, Vec3 p) {
            Outfit k;
            k.rides = true, k.coat = &mail, k.tabard = &linen, k.trim = &redTrim, k.plate = nullptr, k.legs = &mail,
            k.cape = &linen;
            Body(c, p, k);
            for (const float s : {-1.f, 1.f}) Put(c, Ellipsoid(p, {s * .34f, 0, 0}, {.18f, .13f, .19f}), silver);
            Spear(c, p, {.7f, -.9f, .1f}, {.5f, .9f, -.5f}, blade, 1.1f, &redTrim);
            Heater(c, p, {-.5f, -.3f, -.36f}, -.5f, linen, redTrim, redTrim, 1.15f);
        }),
    Rider(
        "cavalry_4", Man(0x2a1a14, [](Features &l) { l.skin.colour = Rgb(0xb07a50), l.smile = .4f; }),
        [](Surface &f, Vec3 p, const Features &l) {
            Face(f, p, l), Beard(f, p, l, .08f), Moustache(f, p, l, 1.1f);
            const float turban = Ellipsoid(p, {0, .3f, .06f}, {.47f, .29f, .48f});
            Put(f, std::max(turban + .022f * std::sin(p.y * 42 + p.x * 12), .14f - p.y) * .85f, royal),
                Put(f, Ellipsoid(p, {0, .32f, -.42f}, {.07f, .09f, .05f}), ruby);
            Put(f, Taper(p, {0, .4f, -.42f}, {0, .72f, -.34f}, .07f, .01f), linen);
        },
        [](Surface &c, Vec3 p) {
            Elephant(c, p, elephant, royal, gilt);
            const Vec3 q = p - Vec3{0, .22f, .2f};
            Put(c,
                std::max(RoundedBox(q, {}, {.29f, .13f, .27f}, .03f),
                         -RoundedBox(q, {0, .08f, 0}, {.24f, .13f, .22f}, .02f)),
                oak);
            for (const float y : {-.1f, .12f})
                Put(c,
                    std::max(std::abs(RoundedBox(q, {}, {.29f, .2f, .27f}, .03f)) - .022f, std::abs(q.y - y) - .026f),
                    gilt);
        },
        [](Surface &c, Vec3 p) {
            Outfit k;
            k.coat = &royal, k.plate = &gilt, k.trim = &bronze;
            Body(c, p, k), Spear(c, p, {.62f, -.5f, -.3f}, {.54f, .95f, -.3f}, blade, 1.2f, &royal);
        },
        {0, .5f, .2f}, .5f, .7f),
    Rider(
        "cavalry_5", Man(0x1a1a2a, [](Features &l) { l.frown = 1; }),
        [](Surface &f, Vec3 p, const Features &l) {
            static const Lock horn{
                {{.36f, .36f, .02f}, {.56f, .5f, .06f}, {.6f, .78f, .14f}}, {.09f, .07f, .012f}, .004f};
            Face(f, p, l), Beard(f, p, l, .08f), Moustache(f, p, l), Coif(f, p, mail), Helmet(f, p, darkSteel, gilt),
                Put(f, horn(Mirrored(p)), gilt);
        },
        [](Surface &c, Vec3 p) { Dragon(c, p, scales, gilded, wing, .9f, true); },
        [](Surface &c, Vec3 p) {
            Outfit k;
            k.rides = true, k.coat = &red, k.plate = &darkSteel, k.legs = &darkSteel, k.cape = &red;
            Body(c, p, k), Spear(c, p, {.62f, -.8f, -.1f}, {.6f, .95f, -.35f}, blade, 1.2f, &red);
        },
        {0, .34f, .1f}, .52f, .55f, {-.16f, 0, 0}, 1.24f),
    Engine("siege_1", [](Surface &c, Vec3 p) { Ram(c, p, leather); }),
    Engine("siege_2", [](Surface &c, Vec3 p) { Ballista(c, p, redTrim); }),
    Engine("siege_3", [](Surface &c, Vec3 p) { Catapult(c, p, leather); }),
    Engine(
        "siege_4", [](Surface &c, Vec3 p) { Trebuchet(c, p, royal); }, .8f),
    Engine(
        "siege_5", [](Surface &c, Vec3 p) { FireTower(c, p, redTrim); }, .55f),
};

} // namespace

int main(int count, char **words) { return PaintSoldiers(count, words, soldiers); }
