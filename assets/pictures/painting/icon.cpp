// The face of the games' icons: a king in his helmet. His clothes have a colour for each side.
//
//   icon FOLDER SIZE GRAIN   renders it for icon.py
#include "dress.h"

namespace {

const Material plate{Rgb(0xcdd8ea), .5f, .18f}, gold{Rgb(0xffb41c), .2f, .2f, .12f, false, {.05f, .022f, 0}},
    darkness{Rgb(0x060814), 0, 1}, cloth = Dyed(0xd01c20, 0x1c50d0, .05f, .5f, .35f);

void Visor(Surface &c, Vec3 p) {
    const Vec3 m = Mirrored(p);
    // It has a sharp edge in the middle, so that its halves catch different light.
    float d = SmoothMin(Ellipsoid(p, {0, .1f, .04f}, {.5f, .5f, .5f}),
                        Ellipsoid(p, {0, -.2f, -.02f}, {.44f, .47f, .47f}), .12f);
    d = SmoothMax(d, Dot(m, Unit({.58f, -.1f, -.8f})) - .42f, .05f);
    d = SmoothMax(d, -.55f - p.y, .04f);
    // Its upper edge slopes like angry brows.
    const float slit = std::max({p.y + .06f - .36f * m.x, -.24f - p.y + .16f * m.x, m.x - .365f}) * .9f;
    Put(c, SmoothMax(d, -std::max(slit, p.z - .05f), .012f), plate), Put(c, d + .12f, darkness);
    Put(c, std::max({std::abs(d) - .03f, std::abs(slit - .03f) - .03f, p.z + .14f}) * .9f, gold);
    Put(c, std::max({std::abs(d) - .045f, m.x - .045f, .02f - slit, p.z}) * .9f, gold);
    for (int i = 0; i < 3; ++i) // to breathe through
        Put(c,
            std::max(RoundedBox(m, {.12f + .085f * i, -.415f + .015f * i, -.4f}, {.026f, .075f - .01f * i, .3f}, .02f),
                     d - .01f),
            darkness);
}

void Eyes(Surface &c, Vec3 p) { // they look at the viewer
    const Vec3 q = Mirrored(p) - Vec3{.19f, -.05f, -.26f};
    const float side = p.x < 0 ? -1 : 1;
    const Vec3 look = Unit({side * .4f, -.12f, -1}), at = Unit(q);
    const float off = Length(at - look);
    const bool isLit = Length(at - Unit(look + Vec3{-side * .2f, .2f, 0})) < .13f;
    const Vec3 iris = Over(Rgb(0x2a8ae0), eyeWhite.colour) * (off > .55f ? .4f : 1);
    Put(c, Length(q) - .168f, isLit ? spark : off < .38f ? darkness : eyeWhite, off < .66f ? iris : Vec3{1, 1, 1});
}

void BoldCrown(Surface &c, Vec3 p) { // still a crown at 24 pixels
    const float turn = std::atan2(p.x, -p.z), far = std::hypot(p.x, p.z), ring = far - .48f - .16f * p.y;
    const float wave = turn / pi * 4, point = 1 - 2 * std::abs(wave - std::round(wave)); // eight points
    Put(c, std::max({std::abs(ring) - .03f, .2f - p.y, (p.y - .3f - .16f * point) * .6f}), gold);
    for (const float y : {.19f, .32f}) Put(c, std::hypot(ring, p.y - y) - .036f, gold);
    for (int i = -4; i < 4; ++i) {
        const Vec3 way{std::sin(i * pi / 4), 0, -std::cos(i * pi / 4)};
        Put(c, Sphere(p, way * .57f + Vec3{0, .48f, 0}, .066f), gold);
        Put(c, Sphere(p, way * .54f + Vec3{0, .255f, 0}, i ? .05f : .08f), i % 2 ? sapphire : ruby);
    }
    Put(c,
        SmoothMax(Ellipsoid(p, {0, .26f, 0}, {.52f, .35f, .52f}), .25f - p.y, .02f) + .03f * far * std::cos(turn * 8),
        cloth);
}

Surface King(Vec3 w) {
    Surface c;
    const Vec3 p = Yaw(w, -pi / 8), m = Mirrored(p);
    Visor(c, p), Eyes(c, p), BoldCrown(c, p - Vec3{0, .06f, .03f});
    Put(c, Torus(p, {0, -.55f, -.01f}, .32f, .06f), gold);
    const float cloak = SmoothMin(Ellipsoid(p, {0, -1.24f, .08f}, {1.1f, .7f, .7f}),
                                  Ellipsoid(m, {.74f, -.92f, .1f}, {.42f, .3f, .42f}), .08f);
    Put(c, cloak + .02f * std::sin(std::atan2(p.x, -p.z) * 12), cloth, Weave(p));
    return c;
}

} // namespace

int main(int, char **words) {
    RenderBothSides(words[1] + std::string("/king"), King, std::atoi(words[2]), std::atoi(words[3]), {0, .115f, 0},
                    1.17f, .04f);
}
