// The University's study: a desk below a window and a wall of books. headers.py builds and runs this.
#include "goods.h"

namespace {
const Material plaster{Rgb(0xc89c64), .02f, .8f}, pane = Light(0xa8d8ff, 1.1f), lead{Rgb(0x4a3a30), .1f, .4f},
                                                  flame = Light(0xffc050, 2.2f), wax{Rgb(0xf6ead0), .06f, .3f, .6f},
                                                  feather{Rgb(0xfaf6ee), .05f, .5f, .4f}, wood{Rgb(0x8a5228), .1f, .3f};
const Material covers[] = {Enamel(0xa82820), Enamel(0x2058a8), Enamel(0x2a7a38),
                           Enamel(0x6a38a0), Enamel(0xc88a28), Enamel(0x7a4424)};
constexpr float top = -.35f, wall = .8f; // the desk's top and the back wall

void Book(Surface &c, Vec3 p, Vec3 half, const Material &cover) { // a book that lies flat
    c.Add(RoundedBox(p, {.02f, 0, 0}, {half.x, half.y - .012f, half.z - .02f}, .005f), parchment);
    for (const float s : {-1.f, 1.f}) c.Add(RoundedBox(p, {0, s * half.y, 0}, {half.x, .014f, half.z}, .01f), cover);
    c.Add(RoundedBox(p, {-half.x, 0, 0}, {.02f, half.y + .012f, half.z}, .015f), cover);
}
void Shelf(Surface &c, Vec3 p, float from, float to, float low, int row) {
    const Vec3 at{(from + to) / 2, low + .21f, wall - .1f}, half{(to - from) / 2, .24f, .16f};
    if (const float far = RoundedBox(p, at, half, 0); far > .15f) return c.Add(far, wood);
    float x = from;
    for (int i = 0; x < to - .05f; ++i) {
        const float wide = .035f + .03f * Hash(i, row), high = .14f + .055f * Hash(i, row + 7);
        const float lean = Hash(i, row + 3) < .12f ? .12f : 0;
        const Vec3 q = Roll(p - Vec3{x + wide, low + high, wall - .1f}, -lean);
        const Material &cover = covers[int(Hash(i, row + 5) * 5.99f)];
        c.Add(RoundedBox(q, {}, {wide - .004f, high, .11f}, .015f), cover);
        for (const float y : {-.6f, .6f})
            c.Add(RoundedBox(q, {0, y * high, -.01f}, {wide - .002f, .012f, .108f}, .004f), gold);
        x += 2 * wide + lean * high * 1.2f;
    }
    c.Add(RoundedBox(p, {at.x, low - .025f, wall - .1f}, {half.x + .03f, .025f, .17f}, .01f), walnut);
}

Surface Study(Vec3 p) {
    Surface c;
    c.Add(wall - p.z, plaster);
    c.tint = Vec3{1, 1, 1} * (.8f + .35f * Fbm(p.x * 5, p.y * 5, 4));
    Surface more;
    more.Add(RoundedBox(p, {0, top - .1f, -.6f}, {4, .1f, 1.3f}, .02f), wood);
    if (more.d < .05f) {
        const float board = p.z / .3f, gap = std::abs(board - std::round(board));
        more.tint =
            Vec3{1, 1, 1}
            * ((.75f + .5f * Fbm(p.x * 1.5f + 9 * std::round(board - .5f), p.z * 14, 4)) * (gap < .02f ? .5f : 1));
    }
    if (more.d < c.d) c = more;
    const auto add = [&c](const Surface &thing) {
        if (thing.d < c.d) c = thing;
    };
    Surface light; // the window
    const Vec3 w = p - Vec3{-1.25f, .2f, wall};
    const float pointed = std::max(std::abs(w.x) - .5f, -.42f - w.y), a = (w.x + w.y) / .17f, b = (w.x - w.y) / .17f;
    light.Add(std::max(pointed, std::abs(w.z) - .03f), pane);
    light.Add(std::max({pointed, std::abs(w.z) - .045f,
                        std::min(std::abs(a - std::round(a)), std::abs(b - std::round(b))) * .12f - .011f})
                  * .8f,
              lead);
    light.Add(std::max(std::abs(pointed) - .06f, std::abs(w.z) - .09f), oak);
    light.Add(std::max(std::abs(w.x) - .03f, std::max(pointed, std::abs(w.z) - .07f)), oak);
    light.Add(RoundedBox(w, {0, -.47f, -.06f}, {.66f, .035f, .16f}, .02f), oak);
    add(light);
    Surface things;
    Shelf(things, p, .62f, 2.6f, top, 1), Shelf(things, p, .62f, 2.6f, top + .47f, 2);
    things.Add(RoundedBox(p, {.58f, .2f, wall - .1f}, {.035f, .7f, .18f}, .01f), walnut);
    // on the desk
    const Vec3 sheet = Yaw(p - Vec3{0, top + .008f + .02f * Smooth(.3f, .7f, std::abs(p.x)), -.42f}, .05f);
    things.Add(RoundedBox(sheet, {}, {.62f, .008f, .36f}, .006f) * .8f, parchment);
    Vec3 at = p - Vec3{-1.72f, top, -.25f};
    Book(things, Yaw(at - Vec3{0, .075f, 0}, .2f), {.3f, .06f, .22f}, covers[1]);
    Book(things, Yaw(at - Vec3{.02f, .205f, 0}, -.15f), {.27f, .05f, .2f}, covers[0]);
    Book(things, Yaw(at - Vec3{0, .315f, 0}, .35f), {.23f, .045f, .17f}, covers[2]);
    at = p - Vec3{-.98f, top, -.3f};
    things.Add(
        SmoothMin(Cylinder(at, {0, .08f, 0}, .13f, .08f, .04f), Cylinder(at, {0, .18f, 0}, .07f, .04f, .02f), .04f),
        covers[1]);
    things.Add(Torus(at, {0, .21f, 0}, .068f, .02f), gold);
    const Vec3 quill = Yaw(Roll(at - Vec3{.02f, .2f, 0}, .42f), .5f);
    things.Add(Capsule(quill, {0, 0, 0}, {0, .52f, 0}, .012f, .008f), gold);
    things.Add(Ellipsoid(quill, {.03f, .36f, 0}, {.075f, .25f, .015f}) * .8f, feather);
    at = Yaw(p - Vec3{1.12f, top, -.45f}, -.25f); // an open book
    things.Add(RoundedBox(at, {0, .015f, 0}, {.42f, .015f, .27f}, .01f), covers[0]);
    const float arch = .05f + .045f * std::sin(Clamp(std::abs(at.x) / .4f) * pi * .8f + .35f);
    things.Add(std::max(std::abs(at.y - arch * .5f - .02f) - arch * .5f,
                        std::max(std::abs(at.x) - .39f, std::abs(at.z) - .245f))
                   * .7f,
               parchment);
    if (things.material == &parchment && std::abs(at.x) < .4f && std::abs(at.z) < .25f) {
        const float line = at.z / .055f;
        const bool isText =
            std::abs(line - std::round(line)) < .2f && std::abs(std::abs(at.x) - .2f) < .14f && std::abs(at.z) < .2f;
        things.tint = Vec3{1, 1, 1} * (isText ? .5f : std::abs(at.x) < .02f ? .6f : 1);
    }
    Surface rest;
    at = p - Vec3{1.88f, top, -.35f}; // a candle
    rest.Add(Cylinder(at, {0, .025f, 0}, .17f, .025f, .02f), gold), rest.Add(Torus(at, {0, .05f, 0}, .16f, .02f), gold);
    rest.Add(Cylinder(at, {0, .2f, 0}, .06f, .18f, .02f), wax);
    rest.Add(Ellipsoid(at, {0, .46f, 0}, {.035f, .08f, .035f}), flame);
    for (int i = 0; i < 3; ++i) { // scrolls
        const Vec3 q =
            Yaw(p - Vec3{-.35f + .08f * i, top + .07f + (i == 2 ? .1f : 0), .38f + .13f * (i % 2)}, .15f * (i - 1));
        rest.Add(SmoothMax(std::hypot(q.y, q.z) - .065f, std::abs(q.x) - .34f, .01f), parchment);
        rest.Add(SmoothMax(std::hypot(q.y, q.z) - .072f, std::abs(q.x) - .04f, .005f), covers[i]);
    }
    add(things), add(rest);
    return c;
}
} // namespace

int main(int count, char **words) { return Paint(count, words, {{"study", Study, {}, 2.2f, .45f}}); }
