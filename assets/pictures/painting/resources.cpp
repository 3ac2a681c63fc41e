// The resources of a city: food, wood, stone, iron and silver; and an hourglass for saved time.
#include "goods.h"

namespace {
const Material ear{Rgb(0xf0b030), .05f, .45f, .4f}, straw{Rgb(0xd9a040), .04f, .6f, .3f},
    ribbon{Rgb(0xc02a22), .05f, .5f, .2f}, bark{Rgb(0x7a5434), .02f, .8f}, cut{Rgb(0xeac080), .04f, .6f, .2f},
    leaf{Rgb(0x5fa038), .06f, .5f, .5f}, rock{Rgb(0xb4b2ae), .04f, .6f}, sackcloth{Rgb(0xc89858), .03f, .7f, .1f};

Surface Food(Vec3 p) { // a sheaf
    Surface c;
    for (int i = 0; i < 8; ++i) {
        const float a = (i - 3.5f) * .2f, z = i % 2 ? .12f : -.1f;
        const Vec3 foot{-a * .5f, -.88f + .05f * (i % 3), z}, tie{a * .14f, -.36f, z * .6f},
            top{a * .98f, (i % 2 ? .28f : .02f) - .22f * a * a, z * 1.4f - .05f};
        c.Add(Capsule(p, foot, tie, .045f, .042f), straw), c.Add(Capsule(p, tie, top, .04f, .03f), straw);
        const Vec3 way = Unit(top - tie);
        if (Length(p - top - way * .25f) - .42f > c.d) continue;
        for (int k = 0; k < 7; ++k) { // grains on both sides
            const float s = k % 2 ? 1.f : -1.f;
            const Vec3 aside = Vec3{way.y, -way.x, 0} * (k == 6 ? 0 : s), at = top + way * (.08f * k) + aside * .07f;
            const Vec3 q = p - at, along = Unit(way + aside * .5f);
            const float t = Dot(q, along);
            c.Add((std::hypot(Length(q - along * t) / .07f, t / .13f) - 1) * .065f, ear);
        }
    }
    c.Add(std::hypot(std::hypot(p.x / 1.25f, p.z) - .14f, (p.y + .36f) * .7f) - .075f, ribbon);
    return c;
}
Surface Logs(Vec3 w, int rows) { // stacked, with leaves on top
    Surface c;
    const Vec3 p = Yaw(w, -.85f);
    int i = 0;
    for (int row = 0; row < rows; ++row)
        for (int k = 0; k < rows - row; ++k, ++i) {
            const Vec3 q = p - Vec3{.05f * (i % 3 - 1), -.36f + .56f * row, -.33f * (rows - row - 1) + .66f * k};
            const float r = std::hypot(q.y, q.z), end = std::abs(q.x) - .68f;
            if (std::max(r - .34f, end) > c.d) continue;
            const float turn = std::atan2(q.y, q.z);
            const float skin = r - .315f + .014f * std::sin(turn * 13 + 2 * Noise(q.x * 4, turn * 3 + i * 9));
            const float d = SmoothMax(skin, end, .03f);
            if (d < c.d) {
                const bool face = end > -.03f && r < .285f;
                c.Add(d, face ? cut : bark);
                c.tint = face ? Vec3{1, 1, 1} * (.82f + .22f * std::sin(r * 75 + Noise(q.y * 8, q.z * 8) * 3))
                              : Vec3{1, 1, 1} * (.7f + .7f * Fbm(q.x * 3, turn * 7 + i * 5, 3));
            }
        }
    for (int k = 0; k < 3; ++k) {
        const Vec3 q = Roll(Yaw(p - Vec3{.1f + k * .13f, -.62f + .56f * rows + .02f * k, -.15f + k * .05f}, k * 1.1f),
                            .5f - k * .45f);
        if (const float d = Ellipsoid(q, {.12f, 0, 0}, {.16f, .022f, .075f}); d < c.d)
            c.Add(d, leaf), c.tint = {1, 1, 1};
    }
    return c;
}
float Hewn(Vec3 p, Vec3 half, uint32_t seed) { // a block with flats and broken edges
    float d = RoundedBox(p, {}, half, .05f);
    Random r{seed};
    for (int i = 0; i < 9; ++i) {
        const Vec3 n = Unit({r(-1, 1), r(-1, 1), r(-1, 1)});
        d = SmoothMax(
            d, Dot(p, n) - (half.x * std::abs(n.x) + half.y * std::abs(n.y) + half.z * std::abs(n.z)) * r(.74f, .88f),
            .02f);
    }
    return d + .02f * (Fbm(p.x * 6 + p.z * 3, p.y * 6 - p.z * 4, 3) - .4f);
}
Surface Blocks(Vec3 w, bool many) {
    Surface c;
    const Vec3 p = Yaw(w, -.55f);
    const struct {
        Vec3 at, half;
        float turn;
    } blocks[] = {{{-.36f, -.38f, 0}, {.4f, .33f, .42f}, 0},      {{.44f, -.42f, .05f}, {.36f, .29f, .38f}, .25f},
                  {{-.02f, .2f, .05f}, {.42f, .28f, .36f}, -.3f}, {{-.42f, -.4f, .85f}, {.42f, .31f, .36f}, .1f},
                  {{.46f, -.4f, .85f}, {.4f, .31f, .36f}, -.15f}, {{-.4f, .22f, .72f}, {.4f, .28f, .38f}, .2f},
                  {{.48f, .18f, .62f}, {.36f, .28f, .36f}, -.1f}, {{.08f, .76f, .42f}, {.38f, .26f, .36f}, .35f}};
    for (int i = 0; i < (many ? 8 : 3); ++i) {
        const Vec3 q = p - blocks[i].at;
        if (Length(q) - .68f < c.d) c.Add(Hewn(Yaw(q, blocks[i].turn), blocks[i].half, uint32_t(i * 5 + 3)), rock);
    }
    c.tint = Vec3{1, .98f, .94f} * (.8f + .4f * Fbm(p.x * 5, p.y * 5 + p.z * 5, 4));
    return c;
}
Surface Ingots(Vec3 w, int rows) {
    Surface c;
    const Vec3 p = Yaw(w, -.6f);
    for (int row = 0, i = 0; row < rows; ++row)
        for (int k = 0; k < rows - row; ++k, ++i) {
            const Vec3 q = Yaw(p - Vec3{.05f * (i % 3), -.4f + .35f * row, .31f * (2 * k - rows + row + 1)},
                               i == rows * (rows + 1) / 2 - 1 ? .35f : 0);
            const float slope = .28f * (q.y + .17f);
            const Vec3 s{std::abs(q.x) + slope, q.y, std::abs(q.z) + slope};
            float d = RoundedBox(s, {}, {.68f, .17f, .27f}, .03f) * .92f;
            d = SmoothMax(d, -RoundedBox({s.x, q.y - .2f, s.z}, {}, {.52f, .045f, .13f}, .03f), .02f);
            c.Add(d, iron);
        }
    return c;
}
Surface Coins(Vec3 p, const Material &metal) { // in piles
    Surface c;
    const struct {
        float x, z;
        int high;
    } piles[] = {{-.4f, .12f, 5}, {.42f, .2f, 3}};
    for (const auto &[x, z, high] : piles)
        for (int i = 0; i < high; ++i) {
            const Vec3 q =
                p - Vec3{x + .05f * (Hash(i, high) - .5f), -.62f + i * .185f, z + .05f * (Hash(i, high, 2) - .5f)};
            if (std::max(Length(q) - .46f, std::abs(q.y) - .1f) < c.d) c.Add(Coin(q), metal);
        }
    c.Add(Coin(Pitch(Yaw(p - Vec3{.15f, -.42f, -.52f}, .25f), -1.05f)), metal);
    return c;
}
Surface Sack(Vec3 p, const Material &cloth, const Material &inside, float frequency) { // open, and full
    Surface c;
    const float turn = std::atan2(p.x, p.z), folds = std::sin(turn * 11 + 2 * std::sin(turn * 3));
    float d = Ellipsoid(p, {0, -.38f, 0}, {.74f, .62f, .66f});
    d = SmoothMin(d, Cylinder(p, {0, .05f, 0}, .5f, .2f, .05f), .15f);
    c.Add(SmoothMax(d, -.86f - p.y, .12f) * .85f + .012f * folds * Smooth(-.7f, 0, p.y), cloth);
    c.Add(Torus(p, {0, .24f, 0}, .53f + .02f * folds, .095f) * .85f, cloth);
    if (const float heap = Ellipsoid(p, {0, .22f, 0}, {.5f, .3f, .5f}); heap < c.d + .1f) {
        const float bumps = std::sin(p.x * frequency + p.y * 9) * std::sin(p.z * frequency + p.y * 13);
        c.Add(heap * .7f + .02f * bumps, inside);
    }
    return c;
}
Surface Pouch(Vec3 p, const Material &cloth, const Material &jewel) { // of gold
    Surface c = Sack(p, cloth, gold, 0);
    const Vec3 q = (p - Vec3{0, .52f, 0}) * 1.75f;
    Surface coins = Heap(q, gold, jewel);
    if ((coins.d /= 1.75f) < c.d) c = coins;
    c.Add(Torus(p, {0, .02f, 0}, .55f, .045f), gold);
    c.Add(Coin(Pitch(p - Vec3{-.62f, -.66f, -.5f}, -1.1f) * 1.6f) / 1.6f, gold);
    return c;
}
Surface Grain(Vec3 p) { // a sack, with ears beside it
    Surface c = Sack(p, sackcloth, ear, 34);
    const Surface ears = Food(Roll(p - Vec3{-.12f, .62f, .5f}, .1f));
    if (ears.d < c.d) c = ears;
    return c;
}
Surface Time(Vec3 w, const Material &sand, const Material &frame) {
    Surface c;
    const Vec3 p = Roll(w, -.16f);
    const float r = std::hypot(p.x, p.z), y = std::abs(p.y);
    for (const float s : {-1.f, 1.f}) {
        c.Add(Cylinder(p, {0, s * .78f, 0}, .56f, .075f, .04f), frame),
            c.Add(Cylinder(p, {0, s * .67f, 0}, .47f, .045f, .03f), gold);
        c.Add(Cylinder(p, {0, s * .87f, 0}, .3f, .035f, .03f), gold);
    }
    for (int i = 0; i < 3; ++i) {
        const float a = .55f + i * 2 * pi / 3;
        const Vec3 at{.45f * std::sin(a), 0, .45f * std::cos(a)};
        c.Add(Capsule(p, at + Vec3{0, -.7f, 0}, at + Vec3{0, .7f, 0}, .042f, .042f), gold),
            c.Add(Ellipsoid(p, at, {.07f, .1f, .07f}), gold);
    }
    // The glass shows its sand where there is some.
    const float bulb = r - (.05f + .31f * std::sqrt(Clamp(1 - std::pow(std::abs(y - .36f) / .36f, 2.6f))));
    const float body = std::max(bulb * .6f, y - .66f);
    const bool full = p.y < 0 ? p.y < -.28f - .45f * r : p.y < .36f + .3f * r;
    c.Add(body, full || r < .03f ? sand : glass);
    return c;
}
} // namespace

int main(int count, char **words) {
    const Material sand = Light(0xffc850, .35f), magic = Light(0xd060ff, .5f), ruby = Gem(0xe0182c),
                   sapphire = Gem(0x2a6ae0), green = Woven(0x3a7a34), violet = Woven(0x7a34b8);
    const auto time = [](const char *name, Material sand, Material frame) {
        return Good{name, [=](Vec3 p) { return Time(p, sand, frame); }, {}, 1.04f, .15f};
    };
    const std::vector<Good> goods{
        {"food", Food, {0, -.1f, 0}, 1.35f, .15f},
        {"food-many", Grain, {0, .25f, 0}, 1.7f, .35f},
        {"wood", [](Vec3 p) { return Logs(p, 2); }, {0, -.1f, 0}, 1, .4f},
        {"wood-many", [](Vec3 p) { return Logs(p, 3); }, {0, .2f, 0}, 1.4f, .4f},
        {"stone", [](Vec3 p) { return Blocks(p, false); }, {.02f, -.14f, 0}, 1, .4f},
        {"stone-many", [](Vec3 p) { return Blocks(p, true); }, {.02f, .1f, .4f}, 1.5f, .4f},
        {"iron", [](Vec3 p) { return Ingots(p, 2); }, {0, -.25f, 0}, .95f, .5f},
        {"iron-many", [](Vec3 p) { return Ingots(p, 3); }, {0, -.05f, 0}, 1.2f, .5f},
        {"silver", [](Vec3 p) { return Coins(p, silver); }, {.03f, -.2f, 0}, 1, .45f},
        {"silver-many", [=](Vec3 p) { return Heap(p, silver, sapphire); }, {0, -.1f, 0}, 1.2f, .4f},
        {"gold", [](Vec3 p) { return Coins(p, gold); }, {.03f, -.2f, 0}, 1, .45f},
        {"gold-many", [=](Vec3 p) { return Heap(p, gold, ruby); }, {0, -.1f, 0}, 1.2f, .4f},
        {"pouch", [=](Vec3 p) { return Pouch(p, green, ruby); }, {0, .05f, 0}, 1.2f, .35f},
        {"pouch-special", [=](Vec3 p) { return Pouch(p, violet, sapphire); }, {0, .05f, 0}, 1.2f, .35f},
        time("hourglass", sand, walnut),
        time("hourglass-special", magic, Enamel(0x5a2a90)),
    };
    return Paint(count, words, goods);
}
