// The people of the game: commanders, the king and his counsellors. Each person is an entry of the table below: a face,
// the headgear, the clothes. To add a person, copy an entry and check it with figures.py --draft FILE NAME after every
// change, and once at 64 pixels. Start with the big shapes. Everybody needs a distinct silhouette and colour; the face
// shows the character, the headgear the rank.
//
//   people                            lists their names
//   people FOLDER SIZE GRAIN NAME…    renders them for figures.py
#include "dress.h"
#include <cstdio>

namespace {

struct Person {
    const char *name;
    float turn; // of the head; the shoulders follow halfway
    Features looks;
    std::function<void(Surface &, Vec3, const Features &)> head, dress;
    float high = .1f, half = .77f; // where the head sits, and how much the picture shows
};

Features Man(uint32_t hair, uint32_t iris, const std::function<void(Features &)> &more = {}) {
    Features l;
    l.hair.colour = Rgb(hair), l.brow = Rgb(hair) * .6f, l.iris = Rgb(iris);
    if (more) more(l);
    return l;
}
Features Woman(uint32_t hair, uint32_t iris, const std::function<void(Features &)> &more = {}) {
    Features l;
    l.hair.colour = Rgb(hair), l.brow = Rgb(hair) * .55f, l.iris = Rgb(iris);
    l.woman = 1, l.age = 0, l.frown = 0, l.nose = .45f, l.eyes = 1.15f, l.jaw = .88f, l.lips = 1.1f, l.smile = .4f;
    l.lip = Rgb(0xc4514a), l.skin.colour = Rgb(0xf3c3a2);
    if (more) more(l);
    return l;
}

const Material green = Dyed(0x3f7a3a, 0x8a3a2a), darkGreen = Dyed(0x1f3a1f, 0x3a1814), cream = Dyed(0xe9dcc0, 0xcfc0ae),
               brown = Dyed(0x6a4428, 0x3f3a38), teal = Dyed(0x1f8a8a, 0xb05a28), wine = Dyed(0x3a2f6a, 0x8a1f3a),
               navy = Dyed(0x24407a, 0x8a2420), straw = Dyed(0xe0b04a, 0xc99a50), moss = Dyed(0x5a7a30, 0x9a5a2a),
               night = Dyed(0x2a2430, 0x3a1a18), violet = Dyed(0x6a3a9a, 0x9a2f4a), blue = Dyed(0x2f62b8, 0xb83a2a),
               rose = Dyed(0xc03a6a, 0x2f8a7a), slate = Dyed(0x3a4a6a, 0x6a3a30), scarlet = Dyed(0xd0402a, 0xe09a2a),
               snow = Dyed(0xf2eee4, 0xf2e4cc);
const Material silver{Rgb(0xdfe6ee), .9f, .24f, 0, true}, cold{Rgb(0x8ff0ff), 0, 1, 0, false, {.5f, 2.4f, 2.8f}},
    copper{Rgb(0xd8843a), .85f, .32f, 0, true}, leaf{Rgb(0x5a9a3a), .08f, .4f, .4f}, yellow = Dyed(0xf0b83a, 0xf0b83a),
                                                                                     sack = Dyed(0x9a8260, 0x8a7a6a);

const Person people[] = {
    {"king", .32f,
     Man(0xf0ece4, 0x5a8fc0,
         [](Features &l) {
             l.age = .6f, l.nose = 1.2f, l.smile = .9f, l.frown = -.15f, l.eyes = 1.12f, l.brows = 1.3f,
             l.brow = Rgb(0xe0dcd2);
             l.blush = 1.3f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{
             {{{.34f, .2f, .0f}, {.41f, 0, -.02f}, {.37f, -.22f, 0}, {.43f, -.42f, -.02f}, {.54f, -.5f, -.04f}},
              {.08f, .11f, .12f, .11f, .03f},
              .014f},
             {{{.32f, .1f, .1f}, {.42f, -.2f, .12f}, {.4f, -.45f, .12f}}, {.1f, .14f, .1f}}};
         Face(f, p, l), Beard(f, p, l, .3f), Moustache(f, p, l, 1.15f), LooseHair(f, p, l.hair, side),
             Crown(f, p, blue);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, blue, gilt, 0, 0), Cloak(c, p, blue, gilt, .25f);
         Pelt(c, p, ermine, .17f, .42f, true), Chain(c, p, gilt, -1.12f);
     },
     .03f, .8f},
    {"chancellor", -.34f, // the adviser of the South
     Man(0xb8b4b0, 0x6a7a4a,
         [](Features &l) {
             l.age = 1, l.nose = 1.35f, l.smile = .5f, l.frown = .1f, l.brows = 1.4f, l.brow = Rgb(0xa8a49e),
             l.cheeks = .9f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{
             {{{.33f, .2f, .02f}, {.39f, -.05f, 0}, {.36f, -.3f, .04f}, {.4f, -.5f, .04f}}, {.08f, .1f, .1f, .03f}}};
         Face(f, p, l), Beard(f, p, l, .55f, .85f), Moustache(f, p, l, 1.1f), LooseHair(f, p, l.hair, side);
         Spectacles(f, p);
         const float cap = SmoothMin(Ellipsoid(p, {0, .3f, .08f}, {.44f, .24f, .45f}),
                                     Taper(p, {0, .4f, .1f}, {.1f, .66f, .2f}, .25f, .06f), .2f);
         Put(f, SmoothMax(cap, .2f - p.y, .03f) + .012f * std::sin(std::atan2(p.x, p.z) * 9), violet, Weave(p));
         Put(f, std::hypot(std::hypot(p.x, p.z * .96f - .06f) - .415f, (p.y - .215f) * .6f) - .04f, gilt);
         Put(f, Sphere(p, {.1f, .72f, .2f}, .06f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, violet, gilt, 0, 0), Cloak(c, p, violet, gilt, .2f), Cowl(c, p, slate, .3f, .1f),
             Chain(c, p, gilt, -1.1f);
     },
     0, .8f},
    {"rowena", .34f, // the adviser of the North
     Woman(0x8a4a22, 0x3f7fb0,
           [](Features &l) { l.smile = 1.1f, l.paint = .4f, l.eyes = 1.22f, l.blush = 1.4f, l.lip = Rgb(0xc8524a); }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.12f, .42f, -.3f},
                                   {.3f, .2f, -.28f},
                                   {.38f, -.08f, -.18f},
                                   {.4f, -.38f, -.2f},
                                   {.46f, -.68f, -.28f},
                                   {.4f, -.98f, -.36f}},
                                  {.05f, .1f, .12f, .12f, .11f, .04f},
                                  .016f}};
         Face(f, p, l), CombedHair(f, p, l, .32f, -.3f, .02f), LooseHair(f, p, l.hair, side);
         Circlet(f, p * .95f, sapphire, silver, .23f),
             Put(f, Ellipsoid(Mirrored(p), {.385f, -.2f, 0}, {.03f, .055f, .03f}), sapphire);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, blue, gilt, .22f, .22f, .94f), Cloak(c, p, navy, gilt, .34f, .92f);
         Pelt(c, p, ermine, .12f, .42f), Jewel(c, p, {0, -.9f, -.38f}, .065f, sapphire);
     },
     -.02f, .82f},
    {"roland", -.36f, // a knight without fear, and without patience
     Man(0x8a4a20, 0x3f7fb0,
         [](Features &l) { l.frown = .9f, l.jaw = 1.1f, l.nose = 1.1f, l.brows = 1.15f, l.smile = 0; }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Lock plume{{{0, .6f, -.12f}, {0, .78f, .1f}, {0, .7f, .42f}, {0, .36f, .68f}, {0, 0, .74f}},
                                 {.05f, .11f, .14f, .13f, .03f},
                                 .02f};
         Surface beard;
         Beard(beard, p, l, .16f), beard.d = SmoothMax(beard.d, std::abs(p.x) - .25f, .03f); // inside the mail
         Face(f, p, l), Put(f, beard), Moustache(f, p, l, 1.2f), Coif(f, p, mail), Helmet(f, p, silver, gilt);
         Put(f, plume(p), blue, Gloss(Vec3{p.y, p.x, p.z})), Put(f, Sphere(p, {0, .6f, -.04f}, .055f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Plate(c, p, silver, gilt), Cloak(c, p, blue, gilt, .62f),
             Jewel(c, p, {0, -.9f, -.42f}, .07f, ruby);
     },
     -.08f, .86f},
    {"matilda", .34f, // she knows every path, even those that are under water
     Woman(0xc2501e, 0x4f9a52,
           [](Features &l) { l.freckles = 1, l.smile = .8f, l.paint = .4f, l.brow = Rgb(0x8a3c18); }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.08f, .42f, -.24f},
                                   {.25f, .22f, -.28f},
                                   {.33f, -.08f, -.24f},
                                   {.33f, -.4f, -.3f},
                                   {.41f, -.7f, -.36f},
                                   {.36f, -1, -.37f}},
                                  {.04f, .075f, .085f, .095f, .1f, .03f},
                                  .014f}};
         Face(f, p, l), CombedHair(f, p, l, .34f), LooseHair(f, p, l.hair, side), Circlet(f, p, jade, gilt, .225f),
             Hood(f, {p.x * .85f, p.y, p.z * .95f}, green, darkGreen, gilt); // wide enough for her hair
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, leather, gilt, .2f, .25f), Cloak(c, p, green, gilt),
             Jewel(c, p, {0, -.92f, -.36f}, .07f, jade);
     }},
    {"anselm", .3f, // he prays for peace and prepares for war
     Man(0x6a4020, 0x6a4a2a,
         [](Features &l) {
             l.cheeks = 1.35f, l.jaw = 1.12f, l.smile = .9f, l.frown = -.1f, l.nose = 1.1f, l.blush = 1.5f,
             l.brows = 1.3f, l.stubble = .5f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l);
         Surface ring; // a shaven crown
         CombedHair(ring, p, l, .26f, -.12f, .015f);
         ring.d = SmoothMax(ring.d, -Ellipsoid(p, {0, .68f, .04f}, {.6f, .33f, .6f}), .05f);
         Put(f, ring);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Plate(c, p, mail, gilt), Gown(c, p, l, cream, gilt, 0, 0, 1.06f),
             Cloak(c, p, brown, brown, .3f), Cowl(c, p, brown, .33f, .15f);
         Put(c, RoundedBox(p, {0, -1.05f, -.4f}, {.028f, .14f, .03f}, .01f), gilt),
             Put(c, RoundedBox(p, {0, -1.01f, -.4f}, {.09f, .028f, .03f}, .01f), gilt);
     },
     .14f},
    {"isolde", -.36f, // her riders arrive before the news of them does
     Woman(0x2a1a16, 0x8a5a2a,
           [](Features &l) {
               l.skin.colour = Rgb(0xd09468), l.lip = Rgb(0xa8443c), l.smile = .9f, l.paint = .5f, l.brows = 1.2f,
               l.jaw = .92f;
           }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks tail{{{{.05f, .5f, .2f},
                                   {.12f, .68f, .42f},
                                   {.36f, .56f, .62f},
                                   {.52f, .1f, .6f},
                                   {.62f, -.35f, .45f},
                                   {.7f, -.55f, .35f}},
                                  {.09f, .13f, .15f, .15f, .11f, .02f},
                                  .018f}},
             front{{{{.07f, .43f, -.17f}, {.27f, .26f, -.27f}, {.34f, .02f, -.2f}, {.33f, -.24f, -.2f}},
                    {.03f, .05f, .035f, .008f},
                    .008f}};
         Face(f, p, l), CombedHair(f, p, l, .31f, -.12f, .02f), LooseHair(f, p, l.hair, front),
             LooseHair(f, p, l.hair, tail, false);
         const Vec3 way = Unit({.05f, .17f, .2f}), q = p - Vec3{.07f, .56f, .28f};
         const float along = Dot(q, way);
         Put(f, std::max(Length(q - way * along) - .14f + .4f * along * along, std::abs(along) - .045f), gilt);
         Circlet(f, p, ruby, blue, .23f);
         Put(f, Sphere(Mirrored(p), {.375f, -.16f, .02f}, .035f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, leather, gilt, .2f, .2f, .9f), Plate(c, p, iron, gilt, .88f),
             Cowl(c, p, blue, .26f, .1f);
     },
     .0f, .8f},
    {"gareth", .32f, // he has never lost a siege, nor his temper
     Man(0x2a1c18, 0x7a5a30,
         [](Features &l) {
             l.skin.colour = Rgb(0xb87a52), l.jaw = 1.25f, l.nose = 1.4f, l.frown = .6f, l.brows = 1.6f,
             l.cheeks = 1.1f, l.age = .5f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks braids{
             {{{.1f, -.45f, -.36f}, {.14f, -.68f, -.42f}, {.13f, -.9f, -.46f}}, {.07f, .065f, .03f}, .01f, true}};
         Face(f, p, l);
         if (f.material == &l.skin && p.z < 0) { // a scar
             const float scar = Smooth(.016f, .004f, Capsule({p.x, p.y, 0}, {-.235f, .2f, 0}, {-.19f, -.15f, 0}, 0, 0));
             f.d += .006f * scar, f.tint = Mix(f.tint, {1.1f, .6f, .55f}, .8f * scar);
         }
         Beard(f, p, l, .3f, 1.2f), Moustache(f, p, l, 1.35f), LooseHair(f, p, l.hair, braids);
         for (const float y : {-.62f, -.84f}) Put(f, Torus(Mirrored(p), {.13f, y, -.42f}, .06f, .024f), gilt);
         Put(f, Torus(Pitch(Mirrored(p) - Vec3{.39f, -.17f, .03f}, 1.5f), {}, .05f, .014f), gilt);
         const float brow = std::abs(Ellipsoid(p, {0, .11f, .05f}, {.375f, .42f, .43f})) - .018f,
                     band = p.y - .25f - .12f * p.z;
         Put(f, std::max(brow, std::abs(band) - .05f) + .006f * std::sin(band * 120), wine, Weave(p));
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, wine, gilt, 0, 0, 1.16f), Cloak(c, p, iron, gilt, .46f, 1.04f),
             Pelt(c, p, darkFur, .13f, .42f);
     },
     .12f, .79f},
    {"ysabeau", -.34f, // her enemies praise her manners, right up to the end
     Woman(0x3a2420, 0x5a6ac0,
           [](Features &l) {
               l.skin.colour = Rgb(0xf8d2b8), l.lip = Rgb(0xc02f4a), l.smile = .6f, l.paint = .8f, l.brows = .9f,
               l.jaw = .8f, l.blush = .8f;
           }),
     [](Surface &f, Vec3 p, const Features &l) {
         const Vec3 m = Mirrored(p);
         Face(f, p, l), CombedHair(f, p, l, .29f, -.1f, .025f);
         const float net = Ellipsoid(m, {.34f, .25f, .06f}, {.23f, .26f, .25f});
         Put(f, net + .008f * std::sin(p.y * 60 + m.x * 60) * std::sin(p.y * 60 - m.x * 60), gilt);
         const float veil = SmoothMin(Ellipsoid(p, {0, .26f, .3f}, {.56f, .3f, .3f}),
                                      Ellipsoid(p, {0, -.35f, .38f}, {.6f, .8f, .16f}), .2f);
         Put(f, (veil + .016f * std::sin(p.x * 24)) * .85f, snow, Weave(p));
         Circlet(f, p, sapphire, gilt, .22f);
         Put(f, Ellipsoid(m, {.385f, -.2f, .0f}, {.03f, .055f, .03f}), pearl),
             Put(f, Sphere(m, {.385f, -.13f, 0}, .02f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, blue, gilt, .3f, .26f, .9f), Jewel(c, p, {0, -.79f, -.28f}, .055f, sapphire);
         for (int i = -5; i <= 5; ++i)
             Put(c, Sphere(p, {i * .036f, -.68f + .0022f * i * i, -.155f + .0038f * i * i}, .022f), pearl);
     }},
    {"tobias", .34f, // he remembers when this kingdom was a muddy field
     Man(0xe8e0d0, 0x5a7a9a,
         [](Features &l) {
             l.age = 1, l.nose = 1.5f, l.smile = 1, l.frown = -.3f, l.brows = 1.5f, l.brow = Rgb(0xdcd4c4),
             l.blush = 1.8f, l.eyes = .95f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{
             {{{.33f, .2f, .02f}, {.39f, -.02f, 0}, {.37f, -.22f, .02f}, {.43f, -.4f, .02f}}, {.07f, .1f, .1f, .03f}}};
         Face(f, p, l), Beard(f, p, l, .2f, 1.1f), Moustache(f, p, l, 1.1f), LooseHair(f, p, l.hair, side),
             Hat(f, p - Vec3{0, .06f, .03f}, straw, brown, .68f, .34f, 0, .1f);
         static const Lock wheat{
             {{-.36f, .3f, -.2f}, {-.5f, .5f, -.2f}, {-.56f, .72f, -.16f}}, {.012f, .05f, .012f}, .015f, true};
         Put(f, wheat(p), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, cream, cream, .14f, .2f), Cloak(c, p, moss, leather, .22f),
             Cowl(c, p, scarlet, .27f, .08f);
     },
     0, .8f},
    {"wilhelmina", -.32f, // she wins her battles the evening before
     Woman(0xd8d4d0, 0x4a7a9a,
           [](Features &l) {
               l.age = .45f, l.nose = .75f, l.smile = .7f, l.eyes = 1.05f, l.brow = Rgb(0xa09890),
               l.lip = Rgb(0xb8605a), l.cheeks = 1.15f, l.brows = 1.2f;
           }),
     [](Surface &f, Vec3 p, const Features &l) { Face(f, p, l), Wimple(f, p, snow, teal), Spectacles(f, p); },
     [](Surface &c, Vec3 p, const Features &l) {
         Gown(c, p, l, teal, gilt, 0, 0), Cloak(c, p, teal, gilt, .3f), Jewel(c, p, {0, -.98f, -.42f}, .08f, pearl);
     },
     .1f},
    {"falk", .34f, // he has sailed every river and drunk in every harbor
     Man(0x2a1a14, 0x3f8a7a,
         [](Features &l) {
             l.skin.colour = Rgb(0xcf8a60), l.smile = 1, l.frown = .5f, l.stubble = .8f, l.nose = 1.15f, l.brows = 1.3f,
             l.jaw = 1.05f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.34f, .2f, -.02f}, {.4f, 0, 0}, {.37f, -.25f, .02f}, {.44f, -.46f, .02f}},
                                  {.08f, .1f, .1f, .02f},
                                  .016f}};
         static const Lock goatee{{{0, -.36f, -.36f}, {0, -.48f, -.4f}, {.02f, -.62f, -.42f}}, {.05f, .06f, .008f}};
         static const Lock feather{
             {{-.36f, .3f, -.1f}, {-.3f, .56f, -.05f}, {.0f, .68f, .1f}, {.4f, .62f, .3f}, {.62f, .44f, .4f}},
             {.02f, .08f, .12f, .11f, .02f},
             .02f};
         Face(f, p, l);
         if (f.material == &l.skin) { // the strap of his eye patch
             const float strap = Smooth(.016f, .011f, std::abs(p.y + .01f + .8f * (p.x - .145f)) * .78f);
             f.d -= .01f * strap, f.tint = Mix(f.tint, Over(black.colour, l.skin.colour), strap);
         }
         Moustache(f, p, l, .95f), Put(f, goatee(p), l.hair), LooseHair(f, p, l.hair, side);
         Hat(f, p - Vec3{0, .05f, .03f}, navy, gilt, .66f, .33f, .3f),
             Put(f, feather(p - Vec3{0, .05f, .03f}), scarlet, Gloss(Vec3{p.y, p.x, p.z}));
         const float patch = std::hypot((p.x - .145f) / .1f, (p.y + .01f) / .09f) - 1; // one eye is enough
         Put(f, SmoothMax(std::abs(Sphere(p, {.1f, -.02f, -.12f}, .285f)) - .012f, p.z < 0 ? patch * .09f : 1, .02f),
             black);
         Put(f, Torus(Pitch(p - Vec3{-.38f, -.17f, .02f}, 1.5f), {}, .045f, .013f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, snow, snow, .15f, .3f), Cloak(c, p, navy, gilt, .16f),
             Cowl(c, p, scarlet, .24f, .06f);
         for (const float y : {-.98f, -1.16f})
             Put(c, Ellipsoid(Mirrored(p), {.36f, y, -.37f}, {.035f, .035f, .03f}), gilt);
     },
     .02f, .8f},
    {"nameless", -.3f, // nobody dares to ask
     Man(0x202020, 0x80f0ff, [](Features &l) { l.skin = black; }),
     [](Surface &f, Vec3 p, const Features &) {
         const Vec3 m = Mirrored(p);
         float mask = SmoothMin(Ellipsoid(p, {0, -.02f, -.05f}, {.33f, .46f, .37f}),
                                Ellipsoid(p, {0, -.28f, -.16f}, {.2f, .24f, .25f}), .08f);
         mask = SmoothMin(mask, Capsule(p, {0, .12f, -.4f}, {0, -.13f, -.475f}, .018f, .036f), .06f);
         mask = SmoothMin(mask, Capsule(m, {.04f, .1f, -.4f}, {.24f, .14f, -.3f}, .025f, .025f), .04f);
         const float eye = Ellipsoid(Roll(m - Vec3{.135f, .01f, -.4f}, -.3f), {}, {.085f, .028f, .12f});
         Put(f, SmoothMax(mask, -eye, .02f), silver, Vec3{1, 1, 1} * (.8f + .4f * Fbm(p.x * 8 + 9, p.y * 8 + 9, 3)));
         Put(f, SmoothMax(mask + .03f, -1, .01f), cold);
         Put(f,
             std::max(std::abs(mask) - .012f,
                      std::max({std::abs(m.x - .13f + .12f * (p.y + .1f)) - .011f, p.y + .05f, -.34f - p.y})),
             gilt);
         Hood(f, p, night, black, gilt, .05f);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, night, gilt, 0, 0), Cloak(c, p, night, gilt, .2f), Cowl(c, p, wine, .3f, .14f);
     }},
    {"brunhild", .34f, // when she laughs, the horses on the other side get nervous
     Woman(0xf0c050, 0x3f8ac0,
           [](Features &l) {
               l.smile = 1, l.brows = 1.3f, l.jaw = 1, l.cheeks = 1.1f, l.nose = .55f, l.brow = Rgb(0xb07a28),
               l.blush = 1.2f;
           }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks braids{
             {{{.28f, .14f, -.1f}, {.36f, -.06f, -.2f}, {.37f, -.35f, -.28f}, {.4f, -.65f, -.4f}, {.34f, -1, -.5f}},
              {.06f, .095f, .11f, .105f, .07f},
              .01f,
              true}};
         Face(f, p, l), CombedHair(f, p, l, .3f, -.2f), LooseHair(f, p, l.hair, braids);
         Helmet(f, p, silver, gilt, false), Wings(f, p, snow, .9f);
         for (const Vec3 at : {Vec3{.375f, -.12f, -.235f}, Vec3{.39f, -.55f, -.36f}})
             Put(f, std::max(braids[0](Mirrored(p)) - .016f, std::abs(p.y - at.y) - .045f), blue);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Plate(c, p, silver, gilt, .95f), Cloak(c, p, blue, gilt, .42f), Pelt(c, p, fur, .11f, .36f);
     },
     -.04f, .86f},
    {"aurel", -.34f, // he gave up a throne for a life in the saddle
     Man(0x9a4e20, 0x4a8ac8,
         [](Features &l) {
             l.skin.colour = Rgb(0xf0ba94), l.age = 0, l.woman = .35f, l.nose = .75f, l.eyes = 1.08f, l.smile = .6f,
             l.frown = .1f, l.jaw = .95f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks left{{{{.06f, .52f, -.16f},
                                   {-.16f, .5f, -.28f},
                                   {-.35f, .3f, -.22f},
                                   {-.41f, .05f, -.16f},
                                   {-.38f, -.15f, -.1f},
                                   {-.44f, -.27f, -.06f}},
                                  {.05f, .085f, .095f, .09f, .075f, .04f},
                                  .013f},
                                 {{{-.3f, .28f, .1f}, {-.41f, .03f, .08f}, {-.39f, -.2f, .1f}, {-.46f, -.33f, .1f}},
                                  {.1f, .12f, .1f, .045f},
                                  .014f}},
             right{{{{.1f, .52f, -.16f},
                     {.26f, .43f, -.24f},
                     {.37f, .22f, -.2f},
                     {.4f, 0, -.14f},
                     {.38f, -.17f, -.08f},
                     {.45f, -.28f, -.05f}},
                    {.05f, .08f, .09f, .085f, .075f, .04f},
                    .013f},
                   {{{.3f, .28f, .1f}, {.41f, .03f, .08f}, {.39f, -.2f, .1f}, {.46f, -.33f, .1f}},
                    {.1f, .12f, .1f, .045f},
                    .014f}};
         Face(f, p, l), CombedHair(f, p, l, .33f, -.15f, .01f), LooseHair(f, p, l.hair, left, false),
             LooseHair(f, p, l.hair, right, false), Circlet(f, p, sapphire, gilt, .24f);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, snow, gilt, .15f, .16f), Cloak(c, p, blue, gilt, .34f),
             Jewel(c, p, {.24f, -.82f, -.28f}, .07f, ruby);
     }},
    // Players whom the wonder's owner has given a title
    {"queen", .32f,
     Woman(0x7a3a1c, 0x4a8a6a, [](Features &l) { l.smile = .8f, l.age = .15f, l.paint = .6f, l.lip = Rgb(0xb8303a); }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.16f, .34f, -.32f},
                                   {.28f, .2f, -.28f},
                                   {.37f, -.02f, -.2f},
                                   {.38f, -.28f, -.16f},
                                   {.46f, -.55f, -.2f},
                                   {.42f, -.78f, -.26f}},
                                  {.05f, .09f, .1f, .11f, .1f, .05f},
                                  .016f}};
         Face(f, p, l), CombedHair(f, p, l, .3f, -.2f, .01f), LooseHair(f, p, l.hair, side);
         Crown(f, p - Vec3{0, .05f, .01f}, blue),
             Put(f, Ellipsoid(Mirrored(p), {.385f, -.2f, 0}, {.03f, .055f, .03f}), ruby);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, blue, gilt, .24f, .24f, .92f), Cloak(c, p, blue, gilt, .34f, .9f);
         Surface collar;
         Pelt(collar, p, ermine, .13f, .42f, true), collar.d = std::max(collar.d, .3f - std::abs(p.x) - (p.z > 0)),
                                                    Put(c, collar);
         Jewel(c, p, {0, -.86f, -.3f}, .06f, ruby);
     },
     -.04f, .8f},
    {"squire", -.32f,
     Man(0xd8a050, 0x4a8a5a,
         [](Features &l) {
             l.age = 0, l.woman = .5f, l.nose = .5f, l.eyes = 1.25f, l.smile = .9f, l.frown = -.2f, l.jaw = .85f,
             l.freckles = 1, l.cheeks = 1.15f, l.skin.colour = Rgb(0xf2c09c);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l);
         const float turn = std::atan2(p.x, -p.z),
                     edge = p.z < .1f && std::abs(p.x) < .36f ? .17f + .02f * std::sin(turn * 16) : -.12f;
         const float bowl = Ellipsoid(p, {0, .12f, .05f}, {.43f, .45f, .47f}) + .012f * std::sin(turn * 26)
                            + .006f * std::sin(turn * 61);
         Put(f, SmoothMax(bowl, edge - p.y, .03f) * .85f, l.hair,
             Vec3{1, 1, 1} * (.78f + .45f * Noise(turn * 13 + 30, 2)));
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, blue, gilt, .12f, .14f, .86f), Cowl(c, p, snow, .21f, .06f);
     },
     .08f},
    {"philosopher", .34f,
     Man(0xf0ece4, 0x5a6a8a,
         [](Features &l) {
             l.age = 1, l.nose = 1.3f, l.smile = .4f, l.frown = .2f, l.brows = 1.6f, l.brow = Rgb(0xe0dcd2);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Beard(f, p, l, .45f, 1.05f), Moustache(f, p, l, 1.1f);
         Surface ring;
         CombedHair(ring, p, l, .1f, -.2f, .03f), ring.d = SmoothMax(ring.d, p.y - .2f, .06f), Put(f, ring);
         for (int i = 0; i < 9; ++i) { // laurels
             const float t = .35f + i * .27f;
             for (const float up : {-.3f, .4f})
                 Put(f,
                     Ellipsoid(
                         Roll(
                             Yaw(Mirrored(p) - Vec3{.4f * std::sin(t), .26f - .02f * i, .06f - .44f * std::cos(t)}, -t),
                             up + 1.2f),
                         {}, {.028f, .085f, .022f}),
                     leaf);
         }
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, snow, gilt, .2f, .25f);
         const float drape = Torso(p, 1.08f) - .03f + .025f * std::sin((p.x * .9f + p.y * .5f) * 34);
         Put(c, std::max(drape, p.y + .78f - .9f * p.x) * .75f, violet, Weave(p));
     },
     .1f},
    {"architect", -.34f,
     Man(0x5a3a24, 0x4a6a8a, [](Features &l) { l.smile = .5f, l.frown = .2f, l.age = .4f, l.brows = 1.2f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{
             {{{.33f, .2f, 0}, {.4f, 0, 0}, {.38f, -.18f, .03f}, {.43f, -.3f, .03f}}, {.08f, .1f, .09f, .04f}}};
         Face(f, p, l), Beard(f, p, l, .06f, .95f), Moustache(f, p, l), LooseHair(f, p, l.hair, side);
         const float cap = Ellipsoid(Roll(p - Vec3{.05f, .34f, .07f}, .16f), {}, {.56f, .17f, .54f}); // a flat cap
         Put(f, cap + .012f * std::sin(std::atan2(p.x, p.z) * 12), navy, Weave(p));
         Put(f, std::hypot(std::hypot(p.x, p.z * .95f - .06f) - .4f, p.y - .215f) - .04f, gilt);
         Put(f, Capsule(p, {.42f, .1f, -.12f}, {.33f, .0f, -.5f}, .018f, .018f), cream); // a pen behind the ear
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, navy, gilt, .14f, .2f), Cloak(c, p, brown, gilt, .32f),
             Cowl(c, p, snow, .23f, .055f), Chain(c, p, gilt, -1.05f);
     },
     .06f},
    {"gladiator", .34f,
     Man(0x3a2418, 0x6a4a2a,
         [](Features &l) {
             l.skin.colour = Rgb(0xc88a5c), l.jaw = 1.25f, l.frown = 1.1f, l.nose = 1.25f, l.stubble = .7f,
             l.smile = -.2f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l), Helmet(f, p, copper, gilt);
         const float comb = std::hypot(p.y - .16f, p.z - .06f),
                     turn = std::atan2(p.z - .06f, p.y - .16f); // a crest from front to back
         Put(f,
             std::max({std::abs(p.x) - .05f,
                       comb - .74f + .2f * std::pow(std::abs(turn - .45f) / 1.5f, 3.f) + .012f * std::sin(turn * 34),
                       .44f - comb, std::abs(turn - .45f) - 1.5f})
                 * .8f,
             blue, Vec3{1, 1, 1} * (.8f + .25f * std::sin(turn * 34)));
         Put(f, std::max({std::abs(p.x) - .065f, std::abs(comb - .5f) - .03f, std::abs(turn - .45f) - 1.45f}), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, leather, gilt, .32f, .3f, 1.12f);
         const Vec3 q = Roll(p - Vec3{-.62f, -.84f, .04f}, .42f);
         const float pad = Ellipsoid(q, {}, {.32f, .25f, .35f});
         for (int i = 0; i < 3; ++i)
             Put(c, std::max({Ellipsoid(q, {0, -.06f * i, 0}, {.34f - .01f * i, .25f, .36f}), -q.y - .02f - .1f * i}),
                 copper);
         Put(c, std::max(std::abs(pad) - .03f, std::abs(q.y) - .03f), gilt);
         Put(c, std::max(std::abs(Torso(p, 1.12f)) - .035f, std::abs(p.x + .25f + .75f * (p.y + .9f)) - .06f), brown);
     },
     -.02f, .83f},
    {"marksman", -.34f, Man(0xa86a30, 0x4a7a3a, [](Features &l) { l.smile = .5f, l.frown = .5f, l.stubble = .4f; }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Lock feather{
             {{.34f, .3f, -.1f}, {.54f, .5f, .05f}, {.6f, .74f, .25f}}, {.02f, .085f, .02f}, .015f};
         Face(f, p, l), Beard(f, p, l, .03f, .95f), Moustache(f, p, l), CombedHair(f, p, l, .26f, -.25f, .02f),
             Hat(f, p, green, leather, .56f, .32f, .16f), Put(f, feather(p), scarlet, Gloss(p));
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, leather, gilt, .14f, .2f), Cloak(c, p, green, leather, .38f),
             Cowl(c, p, moss, .3f, .09f);
         for (int i = 0; i < 3; ++i) { // arrows over his shoulder
             const Vec3 a{.42f + .07f * i, -.9f, .38f}, b{.6f + .09f * i, -.16f + .05f * (i % 2), .42f};
             Put(c, Capsule(p, a, b, .014f, .014f), cream),
                 Put(c, Ellipsoid(p, b, {.05f, .12f, .022f}), i % 2 ? scarlet : snow);
         }
     },
     .04f, .8f},
    {"fool", .34f,
     Man(0xb06a30, 0x4a8a4a,
         [](Features &l) {
             l.smile = 1.4f, l.frown = -.5f, l.nose = 1.4f, l.cheeks = 1.3f, l.blush = 2, l.age = .2f, l.eyes = 1.1f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Lock first{{{-.12f, .42f, 0}, {-.42f, .66f, -.02f}, {-.66f, .44f, -.08f}, {-.68f, .16f, -.12f}},
                                 {.27f, .2f, .12f, .035f},
                                 .006f},
             second{{{.12f, .42f, 0}, {.42f, .66f, -.02f}, {.66f, .44f, -.08f}, {.68f, .16f, -.12f}},
                    {.27f, .2f, .12f, .035f},
                    .006f},
             third{{{0, .4f, .2f}, {0, .7f, .26f}, {.04f, .89f, .06f}, {.08f, .84f, -.2f}},
                   {.26f, .15f, .09f, .035f},
                   .006f};
         Face(f, p, l);
         const float open = std::hypot(p.x / .3f, (p.y + .09f) / .36f) - 1; // the cap reaches around his face
         Put(f, std::max(Ellipsoid(p, {0, -.02f, .05f}, {.42f, .54f, .47f}), p.z < .05f ? -open * .28f : -1.f),
             p.x < 0 ? scarlet : blue);
         Put(f,
             std::max(std::abs(Ellipsoid(p, {0, -.02f, .05f}, {.42f, .54f, .47f})) - .022f,
                      std::abs(p.z < .05f ? open * .28f - .01f : 1.f) - .025f),
             gilt);
         Put(f, first(p), scarlet), Put(f, second(p), blue), Put(f, third(p), yellow);
         for (const Vec3 at : {Vec3{-.68f, .1f, -.12f}, Vec3{.68f, .1f, -.12f}, Vec3{.09f, .83f, -.26f}})
             Put(f, Sphere(p, at, .07f), gilt);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, p.x < 0 ? blue : scarlet, gilt, 0, 0);
         const float turn = std::atan2(p.x, -p.z), wave = -std::cos(turn * 10);
         const float shell = Ellipsoid(p, {0, -1.02f, .03f}, {.6f, .42f, .46f});
         Put(c, std::max({shell, -shell - .04f, -.84f - p.y + .1f * wave}) * .7f,
             wave * std::sin(turn * 2.5f + .8f) > 0 ? yellow : snow);
         for (int i = -3; i <= 3; ++i)
             Put(c, Sphere(p, {.57f * std::sin(i * .63f), -.97f, .03f - .45f * std::cos(i * .63f)}, .04f), gilt);
     },
     .0f, .86f},
    {"beggar", -.34f,
     Man(0x8a8078, 0x6a7a6a,
         [](Features &l) {
             l.age = 1, l.smile = .1f, l.frown = -.6f, l.nose = 1.3f, l.cheeks = .75f, l.stubble = .8f,
             l.skin.colour = Rgb(0xd09a78), l.brow = Rgb(0x6a6058);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks side{{{{.3f, .3f, -.2f}, {.36f, .05f, -.2f}, {.33f, -.2f, -.18f}, {.37f, -.42f, -.2f}},
                                  {.05f, .06f, .05f, .02f},
                                  .014f}};
         Face(f, p, l), Beard(f, p, l, .12f, .9f), Moustache(f, p, l, .9f), LooseHair(f, p, l.hair, side),
             Hood(f, p, sack, brown, brown);
         Put(f, RoundedBox(Roll(Yaw(p - Vec3{-.25f, .48f, -.24f}, -.6f), .3f), {}, {.085f, .085f, .025f}, .02f),
             moss); // a patch
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, sack, brown, .16f, .22f), Cloak(c, p, sack, brown, .3f),
             Cowl(c, p, moss, .27f, .07f);
     }},
    {"convict", .34f,
     Man(0x3a2c24, 0x5a6a7a,
         [](Features &l) {
             l.jaw = 1.2f, l.frown = .9f, l.stubble = 1, l.nose = 1.4f, l.smile = -.3f, l.brows = 1.5f, l.cheeks = 1.1f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l);
         const float cap = Ellipsoid(p, {0, .17f, .06f}, {.42f, .4f, .46f});
         Put(f, std::max(cap, .2f - p.y - .1f * p.z), int(std::floor(p.y * 11 + 20)) & 1 ? snow : slate),
             Put(f, std::max(std::abs(cap) - .025f, std::abs(p.y - .21f + .1f * p.z) - .045f), slate);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l);
         Surface shirt;
         Gown(shirt, p, l, int(std::floor(p.y * 9 + 20)) & 1 ? snow : slate, slate, .17f, .16f, 1.08f), Put(c, shirt);
         Put(c, std::hypot(std::hypot(p.x, p.z - .05f) - .235f, (p.y + .56f) * .6f) - .045f,
             iron); // an iron collar with its chain
         for (int i = 0; i < 6; ++i)
             Put(c,
                 Torus(Pitch(Yaw(p - Vec3{.02f * i, -.68f - .095f * i, -.27f - .022f * i}, i % 2 ? 1.57f : 0), 1.57f),
                       {}, .045f, .017f),
                 iron);
     },
     .12f},
    {"madman", -.34f,
     Man(0xd8d4d0, 0x6a9a4a,
         [](Features &l) {
             l.eyes = 1.45f, l.smile = 1.5f, l.frown = -.9f, l.nose = 1.4f, l.age = .9f, l.brows = 1.8f, l.cheeks = .9f,
             l.brow = Rgb(0xa8a4a0);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks wild = [] {
             Locks all;
             for (int i = 0; i < 8; ++i) {
                 const float a = -1.35f + i * .385f, s = std::sin(a), k = std::cos(a), far = .68f + .1f * (i % 3);
                 all.push_back({{{.3f * s, .1f + .36f * k, .05f},
                                 {.5f * s, .12f + .52f * k, .02f},
                                 {far * s + .06f * (i % 2), .1f + far * k, -.06f}},
                                {.14f, .1f, .02f},
                                .016f});
             }
             return all;
         }();
         Face(f, p, l), CombedHair(f, p, l, .33f, -.1f), LooseHair(f, p, l.hair, wild, false),
             Beard(f, p, l, .05f, .9f), Moustache(f, p, l, .9f);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, sack, brown, .16f, .25f), Cloak(c, p, teal, brown, .36f);
     },
     -.05f, .86f},
    {"herder", .34f,
     Man(0x6a4020, 0x5a7a4a,
         [](Features &l) {
             l.smile = 1, l.frown = -.1f, l.nose = 1.5f, l.cheeks = 1.35f, l.blush = 1.8f, l.stubble = .5f,
             l.skin.colour = Rgb(0xdc9a70);
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Lock stalk{
             {{-.06f, -.29f, -.42f}, {-.2f, -.33f, -.56f}, {-.34f, -.3f, -.66f}}, {.012f, .012f, .012f}, 0};
         Face(f, p, l), CombedHair(f, p, l, .26f, -.22f, .02f),
             Hat(f, p - Vec3{0, .05f, .03f}, straw, moss, .66f, .3f, 0, .13f), Put(f, stalk(p), straw);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, cream, brown, .16f, .24f, 1.05f), Cloak(c, p, brown, leather, .4f),
             Cowl(c, p, moss, .25f, .07f);
     },
     .0f, .8f},
    {"boy", -.32f, // a stable boy, and the whipping boy of a prince
     Man(0x5a3018, 0x6a8a4a,
         [](Features &l) {
             l.age = 0, l.woman = .4f, l.nose = .6f, l.eyes = 1.25f, l.smile = .5f, l.frown = -.5f, l.jaw = .85f,
             l.freckles = 1, l.cheeks = 1.1f;
         }),
     [](Surface &f, Vec3 p, const Features &l) {
         static const Locks mop{
             {{{.02f, .52f, -.1f}, {-.14f, .46f, -.34f}, {-.22f, .26f, -.4f}}, {.1f, .1f, .02f}, .016f},
             {{{.02f, .52f, -.1f}, {.06f, .46f, -.38f}, {.03f, .24f, -.44f}}, {.1f, .09f, .02f}, .016f},
             {{{.04f, .5f, -.1f}, {.22f, .42f, -.3f}, {.28f, .22f, -.33f}}, {.1f, .1f, .02f}, .016f},
             {{{0, .5f, .1f}, {.02f, .64f, .12f}, {.12f, .72f, .1f}}, {.1f, .06f, .01f}, .014f}};
         Face(f, p, l), CombedHair(f, p, l, .3f, -.14f, .03f), LooseHair(f, p, l.hair, mop, false);
     },
     [](Surface &c, Vec3 p, const Features &l) {
         Neck(c, p, l), Gown(c, p, l, cream, brown, .18f, .26f, .84f), Cloak(c, p, moss, brown, .3f, .86f);
     },
     .02f, .8f},
};

void Paint(const Person &who, const std::string &folder, int size, int rays) {
    Features looks = who.looks;
    looks.glance = -.62f * std::tan(who.turn); // at the viewer
    const Figure figure = [&](Vec3 w) {
        Surface c, f;
        const Vec3 p = Yaw(Pitch(w - Vec3{0, who.high, -.05f}, .04f), who.turn);
        if (const float far = Sphere(p, {0, .08f, .05f}, 1.15f); far > .3f)
            Put(c, far + .05f, white);
        else
            who.head(f, p, looks), Put(c, f);
        const Vec3 b = Yaw(w - Vec3{0, who.high, 0}, who.turn * .5f);
        const Vec3 off{std::max(0.f, std::abs(b.x) - 1.02f), std::max(0.f, b.y + .12f),
                       std::max(0.f, std::abs(b.z) - .72f)};
        if (const float far = Length(off); far > .35f)
            Put(c, far, white);
        else
            who.dress(c, b, looks);
        return c;
    };
    // Renders the area of the large picture; figures.py crops it for the portrait.
    RenderBothSides(folder + '/' + who.name, figure, size, rays, {0, -.2f * who.half, 0}, 1.25f * who.half);
}
} // namespace

int main(int count, char **words) {
    if (count < 4)
        for (const Person &who : people) std::puts(who.name);
    else
        for (const Person &who : people)
            if (std::find(words + 4, words + count, std::string(who.name)) != words + count)
                Paint(who, words[1], std::atoi(words[2]), std::atoi(words[3]));
}
