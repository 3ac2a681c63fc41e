// The monsters that armies fight, their forts and the guardians of monuments, as the map shows them. Their second
// colours are for the super kingdom.
//
//   monsters                            lists their names
//   monsters FOLDER SIZE GRAIN NAME…    renders them for figures.py
#include "siege.h"

namespace {

const Material hide = Dyed(0x7a5030, 0x5a3a4a), robe = Dyed(0x4f3f86, 0x86303a, .03f, .8f),
               torn = Dyed(0x2e2452, 0x4a1a22, .02f, .9f), scales = Dyed(0xc43a24, 0x3a5ac0, .14f, .35f),
               belly = Dyed(0xf0b850, 0xa8d8e8, .12f, .4f), wing = Dyed(0xe8743a, 0x6a8ae8, .05f, .5f, .6f),
               wall = Dyed(0x9a8878, 0x6a6078, .03f, .7f, .1f), roof = Dyed(0xb03020, 0x6a3aa8, .06f, .5f, .1f),
               marble{Rgb(0xe6dece), .1f, .4f, .3f}, scarlet = Dyed(0xb8281e, 0x6a3aa8, .03f, .7f),
               bone{Rgb(0xeee2c6), .05f, .5f, .4f}, ghost{Rgb(0x90f4ff), 0, 1, 0, false, {.5f, 2.5f, 2.9f}},
               darkness{Rgb(0x08060c), 0, 1}, darkWall{Rgb(0x6a6070), .03f, .7f, .1f},
               paleWall{Rgb(0xd8ccb8), .03f, .7f, .1f}, orange{Rgb(0xe8701c), .05f, .5f, .1f},
               crimson{Rgb(0xb82420), .05f, .5f, .1f}, jadeRoof{Rgb(0x2f8a6a), .1f, .4f, .1f},
               meadow{Rgb(0x4a9a34), .05f, .5f, .1f}, lilac{Rgb(0xc08ad8), .05f, .5f, .1f},
               slate{Rgb(0x4a6488), .05f, .5f, .1f}, snowy{Rgb(0xf4f8ff), .06f, .5f, .5f},
               pumpkin{Rgb(0xf07a1c), .08f, .4f, .4f}, moss{Rgb(0x5a7a30), .03f, .7f},
               dim{Rgb(0x5a6068), .6f, .4f, 0, true}, hoard{Rgb(0xffc23a), .95f, .3f, 0, true};

Features Brute() {
    Features l;
    l.skin = Dyed(0x8fae4a, 0x5a90a0, .07f, .45f, .7f);
    l.lip = Rgb(0x5a6a34), l.iris = Rgb(0xffb020), l.brow = Rgb(0x3a4420);
    l.jaw = 1.65f, l.cheeks = 1.2f, l.nose = 1.9f, l.eyes = 1.05f, l.brows = 1.6f, l.frown = 1.6f, l.smile = -.6f,
    l.lips = 1.4f, l.blush = 0, l.age = .9f;
    return l;
}

struct Style { // of a fort, which changes with the season
    const Material &wall, &roof;
    bool snow = false, pumpkins = false;
};

void Tower(Surface &c, Vec3 p, Vec3 at, float r, float h, float top, const Style &style) {
    const Material &wall = style.wall, &roof = style.roof;
    const Vec3 q = p - at;
    const float d = std::hypot(q.x, q.z);
    if (d > r * 1.5f + .3f) return Put(c, d - r * 1.5f, wall);
    const float turn = std::atan2(q.x, q.z), row = q.y / .085f,
                brick = turn * r / .11f + .5f * (int(std::floor(row + 40)) & 1);
    const float gap = std::min(std::abs(row - std::round(row)) * .085f, std::abs(brick - std::round(brick)) * .11f);
    const Vec3 shade = Vec3{1, 1, 1} * (.78f + .34f * Hash(int(std::floor(row + 40)), int(std::floor(brick + 40))));
    Put(c, std::max({d - r + .007f * Smooth(.014f, .004f, gap), -q.y, q.y - h}) * .9f, wall, shade);
    Put(c, std::max(std::abs(d - r * 1.08f) - .03f, std::abs(q.y - h) - .05f), wall, shade * .9f);
    const float tile = std::abs(std::sin(q.y * 46)),
                slope = (d - (top - (q.y - h)) / top * r * 1.3f) * (top / std::hypot(top, r * 1.3f));
    Put(c, std::max(slope + .008f * tile, h + .02f - q.y) * .85f, roof, Vec3{1, 1, 1} * (.75f + .4f * tile));
    if (style.snow)
        Put(c, std::max(slope - .022f, h + top * (.42f + .09f * std::sin(turn * 5 + at.x * 9)) - q.y) * .7f, snowy);
    Put(c, Sphere(q, {0, h + top, 0}, .03f), gilt);
    Put(c,
        std::max(std::hypot(q.x, std::max(0.f, std::abs(q.y - h * .72f) - .05f)) - .035f, std::abs(d - r) - .014f)
            + (q.z > 0),
        ember);
}

Soldier Fort(const char *name, Style style) {
    return {
        name,
        {},
        {},
        [style](Surface &c, Vec3 w) {
            const Material &wall = style.wall, &roof = style.roof;
            const Vec3 p = Yaw(w, .35f), m = Mirrored(p);
            Tower(c, p, {.08f, -1, .25f}, .27f, 1.2f, .62f, style),
                Tower(c, p, {-.36f, -1, .3f}, .17f, .95f, .42f, style);
            Tower(c, m, {.66f, -1, .45f}, .17f, .78f, .42f, style),
                Tower(c, m, {.66f, -1, -.42f}, .18f, .74f, .42f, style),
                Tower(c, m, {.25f, -1, -.48f}, .14f, .72f, .36f, style);
            const float row = p.y / .085f + 40;
            const auto wallAt = [&](Vec3 at, Vec3 half, float along) {
                const float brick = along / .12f + .5f * (int(std::floor(row)) & 1) + 40;
                const Vec3 shade = Vec3{1, 1, 1} * (.78f + .34f * Hash(int(std::floor(row)), int(std::floor(brick))));
                Put(c, RoundedBox(p, at, half, .012f), wall, shade);
                const float tooth = std::abs(along / .15f - std::round(along / .15f)) * .15f;
                Put(c,
                    std::max(RoundedBox(p, at + Vec3{0, half.y + .04f, 0}, {half.x, .05f, half.z}, .01f), .028f - tooth)
                        * .9f,
                    wall, shade);
            };
            wallAt({0, -.72f, -.45f}, {.66f, .28f, .06f}, p.x), wallAt({-.66f, -.72f, 0}, {.06f, .28f, .45f}, p.z),
                wallAt({.66f, -.72f, 0}, {.06f, .28f, .45f}, p.z);
            // the gate with a skull above it
            const float gate = std::max(
                {std::hypot(p.x, std::max(0.f, p.y + .74f)) - .125f, std::abs(p.z + .52f) - .03f, -.98f - p.y});
            Put(c, gate - .03f, dim), Put(c, gate, ember),
                Put(c, std::max(gate - .012f, std::abs(std::abs(p.x) - .045f) - .014f), darkness);
            const Vec3 s = p - Vec3{0, -.4f, -.54f}, n = Mirrored(s);
            float skull = SmoothMin(Ellipsoid(s, {0, .04f, 0}, {.12f, .11f, .1f}),
                                    RoundedBox(s, {0, -.08f, -.02f}, {.06f, .05f, .05f}, .03f), .04f);
            Put(c, skull, bone), Put(c, Ellipsoid(n, {.048f, .02f, -.09f}, {.032f, .036f, .03f}), ember),
                Put(c, Ellipsoid(s, {0, -.035f, -.095f}, {.014f, .022f, .02f}), darkness);
            static const Lock horn{
                {{.09f, .09f, 0}, {.2f, .14f, -.01f}, {.22f, .26f, -.03f}}, {.04f, .03f, .005f}, .002f};
            Put(c, horn(n), bone);
            for (const float x : {-.42f, .42f}) // banners
                Put(c,
                    std::max(RoundedBox(p, {x, -.66f, -.525f}, {.065f, .2f, .012f}, .01f),
                             -.83f + .6f * std::abs(p.x - x) - p.y)
                        * .8f,
                    roof);
            Put(c,
                std::max(std::hypot(p.x, p.z * 1.2f) - .95f - .05f * Noise(p.x * 5 + 9, p.z * 5 + 9),
                         std::abs(p.y + 1.03f) - .04f)
                    * .7f,
                hide, {.9f, .9f, .75f});
            if (style.pumpkins)
                for (const float s : {-1.f, 1.f}) {
                    const Vec3 q = p - Vec3{s * .24f, -.91f, -.72f}, n = Mirrored(q);
                    Put(c, Ellipsoid(q, {}, {.12f, .1f, .12f}) + .008f * std::cos(std::atan2(q.x, q.z) * 9), pumpkin),
                        Put(c, Capsule(q, {0, .08f, 0}, {.02f, .15f, 0}, .02f, .014f), moss);
                    Put(c, Ellipsoid(n, {.042f, .02f, -.1f}, {.022f, .024f, .03f}), flame),
                        Put(c, Ellipsoid(q, {0, -.035f, -.1f}, {.055f, .016f, .03f}), flame);
                }
        },
        0,
        {},
        0,
        {0, -.15f, 0},
        1.16f};
}

const Soldier monsters[] = {
    {"ogre",
     Brute(),
     [](Surface &f, Vec3 p, const Features &l) {
         Face(f, p, l);
         static const Locks tusks{
             {{{.13f, -.3f, -.34f}, {.17f, -.24f, -.43f}, {.18f, -.1f, -.46f}}, {.045f, .04f, .008f}, .002f}},
             horns{{{{.24f, .42f, -.08f}, {.38f, .54f, -.12f}, {.42f, .7f, -.2f}}, {.08f, .06f, .01f}, .006f}};
         const Vec3 m = Mirrored(p);
         Put(f, Closest(m, tusks), ivory), Put(f, Closest(m, horns), bone);
         Put(f, Taper(m, {.36f, -.02f, .0f}, {.66f, .1f, .1f}, .1f, .015f), l.skin, {.95f, .85f, .8f});
         Put(f, Torus(Pitch(m - Vec3{.5f, -.04f, .05f}, 1.5f), {}, .055f, .016f), gilt);
     },
     [](Surface &c, Vec3 p) {
         static const Material skin = Brute().skin;
         Outfit k;
         k.coat = &skin, k.legs = &skin, k.feet = &skin, k.glove = &skin, k.belt = &hide, k.trim = &bone,
         k.broad = 1.45f;
         k.right = {.74f, -.12f, -.34f}, k.left = {-.72f, -.42f, -.2f};
         Body(c, p, k);
         const Vec3 m = Mirrored(p);
         const float turn = std::atan2(p.x, -p.z);
         Put(c,
             std::max(Taper(p, {0, -.3f, 0}, {0, -.72f, 0}, .34f, .42f),
                      std::max(p.y + .4f, -.72f - p.y + .05f * std::sin(turn * 9)))
                 * .85f,
             hide, Weave(p));
         Put(c, Ellipsoid(p, {0, -.27f, -.08f}, {.36f, .28f, .28f}), skin); // a belly
         const float pad = Ellipsoid(m, {.46f, .02f, 0}, {.24f, .18f, .24f});
         Put(c, std::max(pad, -pad - .04f), dim),
             Put(c, std::max(std::abs(pad) - .02f, std::abs(p.y + .04f) - .025f), gilt);
         for (const Vec3 at : {Vec3{.42f, .16f, -.06f}, Vec3{.6f, .1f, -.02f}})
             Put(c, Taper(m, at, at + Vec3{.08f, .2f, 0}, .06f, .006f), bone);
         // his club
         const Vec3 a{.72f, -.34f, -.36f}, b{.88f, .66f, -.4f};
         Put(c, Taper(p, a, b, .05f, .17f) + .01f * std::sin(p.y * 20), oak, Grain(p)),
             Put(c, Sphere(p, b, .165f), oak);
         for (int i = 0; i < 9; ++i) {
             const float t = i * 2.4f, y = .32f + .05f * i;
             const Vec3 at = Vec3{.82f + .16f * std::cos(t), y, -.38f + .16f * std::sin(t)};
             Put(c, Taper(p, at, at + Vec3{std::cos(t), .1f, std::sin(t)} * .1f, .035f, .005f), dim);
         }
     },
     .3f,
     {0, .36f, -.1f},
     .8f,
     {.08f, 0, 0},
     1.2f},
    {"wraith",
     {},
     [](Surface &f, Vec3 p, const Features &) {
         const Vec3 m = Mirrored(p);
         Put(f, Ellipsoid(p, {0, 0, .0f}, {.36f, .46f, .34f}), darkness);
         Put(f, Ellipsoid(Roll(m - Vec3{.14f, .02f, -.33f}, -.35f), {}, {.085f, .045f, .05f}), ghost);
         Hood(f, p, robe, torn, gilt, .06f);
     },
     [](Surface &c, Vec3 p) {
         const float turn = std::atan2(p.x, -p.z);
         float d = SmoothMin(Ellipsoid(p, {0, -.1f, .02f}, {.36f, .26f, .26f}),
                             Taper(p, {0, -.15f, .02f}, {0, -.85f, .1f}, .26f, .36f), .12f);
         d += .022f * std::sin(turn * 9 + p.y * 3);
         const float hem = -.72f - p.y - .16f * std::abs(std::sin(turn * 4.5f)) - .05f * std::sin(turn * 11);
         Put(c, std::max(d, hem) * .75f, robe, Weave(p)), Put(c, std::max(d + .03f, hem + .04f) * .75f, torn);
         for (const float s : {-1.f, 1.f}) {
             const Vec3 shoulder{s * .27f, -.05f, 0}, hand = s > 0 ? Vec3{.54f, -.1f, -.36f} : Vec3{-.52f, -.2f, -.38f},
                                                      elbow = Bend(shoulder, hand, .12f), cuff = Mix(elbow, hand, .62f);
             const float sleeve =
                 SmoothMin(Capsule(p, shoulder, elbow, .12f, .11f), Taper(p, elbow, cuff, .11f, .14f), .05f);
             const float end = Dot(p - cuff, Unit(hand - elbow)) - .06f;
             Put(c, std::max(sleeve, end) * .9f, robe, Weave(p)),
                 Put(c, std::max(std::abs(sleeve) - .016f, std::abs(end) - .02f) * .9f, gilt);
             Put(c, std::max(sleeve + .02f, end - .004f), darkness), Put(c, Capsule(p, cuff, hand, .04f, .04f), bone);
             Put(c, Sphere(p, hand, .07f), bone); // long fingers
             for (int i = 0; i < 4; ++i) {
                 const Vec3 k = hand + Vec3{-s * .02f, .07f - .045f * i, -.09f};
                 Put(c, Capsule(p, hand, k, .03f, .028f), bone),
                     Put(c, Capsule(p, k, k + Vec3{s * .1f, -.015f, -.03f}, .028f, .014f), bone);
             }
         }
         Put(c, std::max(std::abs(d - .01f) - .02f, std::abs(p.y + .36f) - .035f), gilt),
             Put(c, Ellipsoid(p, {0, -.36f, -.3f}, {.07f, .07f, .05f}), bone);
         for (const float s : {-1.f, 1.f})
             Put(c, Ellipsoid(p, {s * .026f, -.35f, -.345f}, {.018f, .02f, .015f}), darkness);
         // the scythe
         const Vec3 a{.56f, -.98f, -.36f}, b{.52f, .84f, -.3f};
         Put(c, Capsule(p, a, b, .028f, .026f), darkBeam);
         const Vec3 q = p - Vec3{.5f, .8f, -.3f};
         const float t = Clamp(-q.x / .85f), edge = .1f - .42f * t * t, thick = .16f * (1 - t) + .004f;
         Put(c,
             std::max(
                 {std::abs(q.y - edge + thick * .5f) - thick * .5f, std::abs(q.z) - .016f, q.x - .04f, -q.x - .85f})
                 * .6f,
             blade);
         Put(c, Sphere(q, {.02f, .04f, 0}, .05f), gilt);
     },
     .3f,
     {0, .36f, -.02f},
     .78f,
     {0, 0, 0},
     1.16f},
    {"dragon",
     {},
     {},
     [](Surface &c, Vec3 w) {
         const Vec3 p = Yaw(w, .2f);
         Dragon(c, p, scales, belly, wing);
         const Vec3 h = p - Vec3{-.62f, -1, -.32f}; // its hoard
         float heap = Ellipsoid(h, {0, 0, 0}, {.36f, .26f, .3f});
         const float u = h.x * 13 + 40, v = h.z * 13 + h.y * 9 + 40, x = u - std::floor(u) - .5f,
                     y = v - std::floor(v) - .5f;
         heap += .03f * Smooth(.1f, .5f, std::hypot(x, y)) - .012f * Hash(int(std::floor(u)), int(std::floor(v)));
         Put(c, std::max(heap, -1 - p.y) * .75f, hoard,
             Vec3{1, 1, 1} * (.8f + .35f * Hash(int(std::floor(u)), int(std::floor(v)), 4)));
         Put(c, Ellipsoid(h, {.1f, .24f, -.12f}, {.06f, .06f, .06f}), ruby),
             Put(c, Ellipsoid(h, {-.14f, .17f, -.2f}, {.05f, .05f, .05f}), sapphire);
     },
     .3f,
     {0, .36f, -.02f},
     .7f,
     {-.05f, -.05f, 0},
     1.3f},
    {"guardian",
     {},
     [](Surface &f, Vec3 p, const Features &) {
         const float can = SmoothMin(Ellipsoid(p, {0, .1f, .03f}, {.4f, .5f, .44f}),
                                     Ellipsoid(p, {0, -.2f, -.1f}, {.3f, .3f, .34f}), .08f);
         const float slit = std::max(std::abs(p.y - .03f + .25f * std::abs(p.x)) - .036f, std::abs(p.x) - .3f);
         Put(f, SmoothMax(can, -std::max(slit, p.z), .01f), steel), Put(f, std::max({can + .03f, slit, p.z}), ghost);
         Put(f, std::max({std::abs(can) - .022f, std::abs(slit - .03f) - .02f, p.z}), gilt),
             Put(f, std::max({std::abs(can) - .026f, std::abs(p.x) - .03f, -(slit - .02f)}), gilt);
         for (int i = 0; i < 3; ++i)
             Put(f, Ellipsoid(Mirrored(p), {.1f, -.16f - .07f * i, -.4f + .03f * i}, {.045f, .012f, .05f}), darkness);
         static const Lock crest{{{0, .52f, -.2f}, {0, .78f, .0f}, {0, .74f, .36f}, {0, .4f, .6f}, {0, .1f, .6f}},
                                 {.05f, .13f, .15f, .12f, .04f},
                                 .02f};
         Put(f, crest(p), scarlet, Gloss(Vec3{p.y, p.x, p.z}));
     },
     [](Surface &c, Vec3 w) {
         const Vec3 p = (w - Vec3{0, .12f, 0}) * 1.08f; // on a pedestal
         Surface k0;
         Outfit k;
         k.coat = &scarlet, k.legs = &steel, k.feet = &gilt, k.glove = &gilt, k.plate = &steel, k.greaves = true,
         k.cape = &scarlet, k.broad = 1.25f, k.belt = &gilt;
         k.right = {.09f, -.2f, -.44f}, k.left = {-.09f, -.26f, -.44f};
         Body(k0, p, k), Sword(k0, p, {0, -.2f, -.47f}, {0, -1, -.04f}, .8f, blade, .075f);
         for (const float s : {-1.f, 1.f}) Put(k0, Ellipsoid(p, {s * .42f, .02f, 0}, {.22f, .17f, .22f}), gilt);
         k0.d /= 1.08f, Put(c, k0);
         Put(c, Cylinder(w, {0, -.92f, 0}, .5f, .09f, .03f), marble, Weave(w)),
             Put(c, Cylinder(w, {0, -1.05f, 0}, .62f, .08f, .03f), marble, Weave(w));
         Put(c, std::max(std::abs(std::hypot(w.x, w.z) - .5f) - .02f, std::abs(w.y + .92f) - .03f), gilt);
     },
     .3f,
     {0, .44f, -.04f},
     .66f,
     {0, 0, 0},
     1.26f},
    Fort("fort", {wall, roof}),
    Fort("fort_halloween", {darkWall, orange, false, true}),
    Fort("fort_christmas", {wall, crimson, true}),
    Fort("fort_chinese", {crimson, jadeRoof}),
    Fort("fort_stpatrick", {wall, meadow}),
    Fort("fort_easter", {paleWall, lilac}),
    Fort("fort_gettysburg", {paleWall, slate}),
};
} // namespace

int main(int count, char **words) { return PaintSoldiers(count, words, monsters); }
