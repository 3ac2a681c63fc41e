// The land of the opening's battle, with the castle at its end in three stages of destruction. battle.py builds and
// runs this and finishes the pictures.
//
//   battle FOLDER SCALE SAMPLES
#include "afternoon.h"
#include "buildings.h"
#include <cstdio>
#include <cstdlib>

namespace {

constexpr float page = 10.5f; // logical pixels per metre
const Vec3 violet = Rgb(0x54447c), purple = Rgb(0x6d2f86);
constexpr float front = -17, wide = 20; // the outer wall
const Place seat{{0, 0, 2}, .16f};      // the castle's

const Way road({2, -44, -176, 44, 90},
               {{6, -175}, {2, -150}, {-7, -122}, {-3, -96}, {5, -72}, {1, -46}, {-.6f, -30}, {-.4f, front}});

// How worn the grass is at a point.
float Worn(float x, float z) {
    const float rough = 3.4f * (Fbm(x / 5 + 9, z / 5, 4) - .47f);
    const float yard = std::hypot(std::max(std::abs(x) - 13, 0.f) / 1.4f, std::max(std::abs(z + 27) - 9, 0.f));
    return std::max(
        {Smooth(4.4f, 2, road(x, z) + rough), .85f * Smooth(9, 1, yard + 2 * rough),
         Smooth(5, 1, std::hypot(std::max(std::abs(x) - wide, 0.f), std::max(std::abs(z) - 16, 0.f)) + rough)});
}
float Field(float x, float z) { // how far inside a field of crops; below 0 outside
    const float u = x + 25 + .2f * z, v = z + 118;
    const float w = x - 24 + .12f * z, t = z + 143;
    return std::max(std::min(9 - std::abs(u + 20), 13 - std::abs(v)),
                    std::min(10 - std::abs(w + 14), 12 - std::abs(t)));
}
Vec3 GroundColour(float x, float z) {
    Vec3 c = Mix(Rgb(0x54792f), Rgb(0x84a03e), Smooth(.28f, .64f, Fbm(x / 11, z / 11, 4)));
    c = Mix(c, Rgb(0xb8a355), Smooth(.5f, .8f, Fbm(x / 7 + 40, z / 7, 3)) * .4f);
    if (const float in = Field(x, z); in > 0)
        c = Mix(c, Rgb(z < -130 ? 0xcfa544 : 0x9aa84a) * (.82f + .24f * std::sin((x + .2f * z) * 5.2f)),
                Smooth(0, .8f, in));
    c = c * (.8f + .4f * Fbm(x * 1.3f + 9, z * 1.3f, 3));
    const Vec3 earth =
        Mix(Rgb(0xa07f50), Rgb(0xcdb07c), Fbm(x * .8f, z * .8f, 4)) * (.84f + .32f * Fbm(x * 2.3f, z * 2.3f, 2));
    return Mix(c, earth, Smooth(.25f, .7f, Worn(x, z)));
}

// --- The castle

void Fortress(Random &r) {
    const Place &p = seat;
    const CastleColours palette{Rgb(0xcfc2a8), violet, purple, Rgb(0xb9ab90), true};
    const Vec3 wall = Rgb(0xc2b396);
    const float back = 15, h = 5.4f;
    const auto turret = [&](float x, float z, float size, float high) {
        Turret(p, x, z, 2 * size, high, 4.6f * size, wall, violet, true);
    };
    for (const float s : {-1.f, 1.f}) {
        Wall(p(s * wide, 0, front), p(s * wide, 0, back), h, wall);
        Wall(p(s * 4, 0, front), p(s * wide, 0, front), h, wall);
        turret(s * wide, front, 1.15f, 8.6f), turret(s * wide, back, 1.1f, 8.2f), turret(s * wide, -1, .95f, 7.6f);
        turret(s * 12, front, .9f, 7.4f), turret(s * 4.3f, front - .4f, 1.2f, 10);
        for (const float x : {8.f, 16.f}) Banner(p, s * x, 1.2f, front - 1.5f, .7f, 3.2f, purple);
    }
    Wall(p(-wide, 0, back), p(wide, 0, back), h, wall);
    Box(p, -4, 5, front - 1.5f, 4, 8.2f, front + 1.5f, wall, Stone),
        Merlons(p, -2.4f, 2.4f, 8.2f, front - 1.5f, front - 1, wall);
    Box(p, -2.5f, 0, front - .2f, 2.5f, 5, front + .2f, Rgb(0x3e2816), Wood);
    for (int i = -3; i <= 3; ++i) Box(p, i * .7f - .09f, 0, front - .6f, i * .7f + .09f, 5, front - .42f, iron, Metal);
    Banner(p, 0, 5.3f, front - 1.65f, .9f, 2.6f, purple);
    for (const auto &[x, z] : {Point{-16, -11}, {16, -12}, {-16.5f, 6}, {16.5f, 5}, {-15.5f, -4}, {16, -4}})
        House(p(x, 0, z), p.turn + (r() < .5f ? pi / 2 : 0), r, .6f);
    Castle(At(p, 0, 1.5f), 6, r, &palette);
}

// Splits large triangles, so that a part of a wall can fall.
void Shatter(std::vector<Triangle> &all) {
    for (size_t i = 0; i < all.size(); ++i)
        for (;;) {
            const Triangle t = all[i];
            const float ab = Length(t.b - t.a), bc = Length(t.c - t.b), ca = Length(t.a - t.c),
                        most = std::max({ab, bc, ca});
            if (most < .9f) break;
            const auto split = [&](Vec3 a, Vec3 b, Vec3 c) { // between a and b
                const Vec3 m = Mix(a, b, .5f);
                all[i] = {a, m, c, t.colour, t.kind}, all.push_back({m, b, c, t.colour, t.kind});
            };
            if (most == ab)
                split(t.a, t.b, t.c);
            else if (most == bc)
                split(t.b, t.c, t.a);
            else
                split(t.c, t.a, t.b);
        }
}
struct Impact {
    float x, y, z, size; // in the castle's coordinates
};
void Strike(const std::vector<Impact> &impacts, Random &r) {
    Shatter(scene);
    std::vector<Triangle> left;
    for (Triangle t : scene) {
        const Vec3 m = (t.a + t.b + t.c) * (1 / 3.f);
        float soot = 1;
        bool gone = false;
        for (const Impact &w : impacts) {
            const Vec3 q = m - seat(w.x, w.y, w.z);
            // Everything above a hit falls, too.
            const float far = std::hypot(q.x, q.y > 0 ? 0 : q.y, q.z) / w.size
                              + .5f * (Fbm(m.x + m.z * .7f + 50, m.y + 50, 3) - .45f);
            gone |= far < 1;
            soot = std::min(soot, Mix(.16f, 1.f, Smooth(.9f, 2.1f, far)));
        }
        if (gone) continue;
        t.colour = t.colour * soot;
        left.push_back(t);
    }
    scene = std::move(left);
    for (const Impact &w : impacts)
        for (int i = 0; i < int(w.size * 7); ++i) { // rubble
            const float a = r() * 6.3f, d = w.size * 1.5f * std::sqrt(r());
            const float s = r(.25f, .8f);
            Rocks({seat(w.x + d * std::cos(a), 0, w.z - 2 + .7f * d * std::sin(a)), 0}, 0, 0, Vec3{s, s * .9f, s}, r,
                  Rgb(0xa89a82) * r(.5f, 1));
        }
}

// --- The surroundings: woods, camp and grass

void Surroundings(Random &r) {
    const Vec3 greens[] = {Rgb(0x5f8a2e), Rgb(0x74992f), Rgb(0x4f7c2c), Rgb(0x8a9c34)};
    const Vec3 golds[] = {Rgb(0xd08a2c), Rgb(0xc0602a), Rgb(0xd8a83a)};
    std::vector<Point> taken;
    const auto free = [&](float x, float z, float space) {
        return std::none_of(taken.begin(), taken.end(),
                            [&](Point t) { return std::abs(t.x - x) < space && std::hypot(t.x - x, t.z - z) < space; });
    };
    for (const auto &[x, z, turn] : {std::array{-28.f, -84.f, .4f},
                                     {-33, -76, 1.4f},
                                     {30, -92, .2f},
                                     {34, -101, 1.2f},
                                     {27, -104, .6f},
                                     {-34, -93, .1f}}) {
        House({x, 0, z}, turn, r, .85f), taken.push_back({x, z});
        Fence({{x, 0, z}, turn}, -4.5f, -4.5f, 4.5f, -4.5f);
    }
    for (const auto &[x, z, s] : {std::array{-24.f, -150.f, 1.3f},
                                  {-29, -142, 1.1f},
                                  {-21, -160, 1.1f},
                                  {25, -160, 1.3f},
                                  {30, -153, 1.1f},
                                  {21, -170, 1.2f},
                                  {-27, -168, 1.2f}}) { // the player's camp
        const Place t{{x, 0, z}, 0};
        const Vec3 cloth = Rgb(0xe8dcc0);
        Drum(t, 0, 0, 0, 1.2f * s, 2 * s, cloth, Cloth, 14),
            Cone(t, 0, 0, 1.15f * s, 2.4f * s, 2.2f * s, cloth * 1.08f, Metal, 14);
        Box(t, -.5f, 0, -2.1f * s, .5f, 1.1f, -1.9f * s, {.02f, .02f, .02f}, Metal),
            Drum(t, 0, 0, 3 * s, 4.4f * s, .08f, darkWood, Wood, 6);
        Crate(t, 3 * s, -1, .5f), Barrel(t, 3.4f * s, .6f), Sacks(t, -3 * s, -1, r, 5);
        taken.push_back({x, z});
    }
    for (int i = 0; i < 40000; ++i) {
        const float x = r(-44, 44), z = r(-185, 92);
        // Leaves room for the armies: woods only at both sides and behind the castle.
        const float open = 25 + 6 * (Fbm(z / 14 + 3, x / 30, 3) - .4f) + 4 * Smooth(-60, -30, z) * Smooth(20, 0, z);
        const bool isWood = std::abs(x) > open || z > 24 + 5 * Fbm(x / 9, 2, 2);
        if ((!isWood && (i % 60 || std::abs(x) < 21)) || Field(x, z) > -1.5f || road(x, z) < 5) continue;
        if (isWood && Fbm(x / 15 + 9, z / 15, 3) < (z > 24 ? .3f : .4f)) continue;
        const bool pine = Noise(x / 13, z / 13 + 50) < (z > 20 ? .62f : .4f);
        if (std::abs(x) < wide + 4 && std::abs(z) < 23) continue;
        if (!free(x, z, pine ? 2.7f : 3.5f) || !std::none_of(taken.begin(), taken.begin() + 13, [&](Point t) {
                return std::hypot(t.x - x, t.z - z) < 6;
            }))
            continue;
        taken.push_back({x, z});
        if (pine)
            Conifer({x, 0, z}, r(1.7f, 2.6f), Mix(Rgb(0x4a7a3a), Rgb(0x2f5a36), r()), r);
        else
            Tree({x, 0, z}, r(1.5f, 2.2f),
                 Noise(x / 12 + 70, z / 12) < .66f ? greens[int(r() * 3.99f)] : golds[int(r() * 2.99f)], r, 620, .3f);
    }
    for (int i = 0; i < 34000; ++i) { // grass, flowers and stones
        const float x = r(-42, 42), z = r(-182, 60);
        if (Worn(x, z) > .3f || Field(x, z) > 0) continue;
        if (i % 120 == 0) {
            Rocks({{x, 0, z}, 0}, 0, 0, Vec3{r(.5f, 1.3f), r(.4f, 1), r(.5f, 1.1f)}, r, Rgb(0xa89c8a));
            continue;
        }
        const Vec3 colour = i % 8 == 0 && Noise(x / 8, z / 8) > .55f ? (i % 2 ? Rgb(0xf4e8c0) : Rgb(0xe88a5a))
                                                                     : Mix(Rgb(0x648c30), Rgb(0xa8a848), r());
        for (int k = 0; k < 4; ++k) {
            const Vec3 foot{x + r(-.4f, .4f), 0, z + r(-.4f, .4f)};
            Tri(foot - Vec3{.11f, 0, 0}, foot + Vec3{.11f, 0, 0}, foot + Vec3{r(-.3f, .3f), r(.5f, 1), 0}, colour,
                Leaf);
        }
    }
    for (int i = 0; i < 26; ++i) { // stakes against attackers
        const float x = -17 + i * 1.36f, z = front - 6.5f - .9f * std::sin(i * .8f);
        if (std::abs(x) < 4.6f) continue;
        for (const float s : {-.5f, .5f})
            Rod({x + s, 0, z + .8f}, {x - s, 2.1f, z - .9f}, .14f, Rgb(0x9a7448), Wood, 6);
    }
}

Seen Light(Vec3 from, Vec3 dir, Random &r, int depth) {
    const Hit hit = Trace(from, dir, 1e30f, false);
    const auto lightFrom = [&r, depth](Vec3 start, Vec3 way) { return Light(start, way, r, depth + 1).light; };
    if (dir.y < 0 && from.y > 0 && -from.y / dir.y < hit.t) {
        const Vec3 p = from + dir * (-from.y / dir.y);
        return {Reflect(p, {0, 1, 0}, depth ? Rgb(0x7c9040) : GroundColour(p.x, p.z), Land, r, depth, lightFrom)};
    }
    if (!hit.triangle) return {Sky(dir)};
    const Triangle &t = *hit.triangle;
    if (t.kind == Glow) return {t.colour};
    const Vec3 p = from + dir * hit.t;
    Vec3 n = Unit(Cross(t.b - t.a, t.c - t.a));
    if (Dot(n, dir) > 0) n = n * -1;
    return {Reflect(p, n, Texture(t, p, n), t.kind, r, depth, lightFrom)};
}

} // namespace

int main(int count, char **words) {
    if (count < 4) return std::puts("battle FOLDER SCALE SAMPLES"), 2;
    const std::string folder = std::string(words[1]) + '/';
    const float scale = page * std::strtof(words[2], nullptr);
    const int samples = std::atoi(words[3]);
    // In logical pixels from the castle's middle, as in battle.py.
    const auto paint = [&](const std::string &name, float left, float top, float right, float bottom) {
        BuildTree();
        Draw(folder + name, left / page, top / page, right / page, bottom / page, scale, samples, Light);
    };
    const std::vector<Impact> blows[] = {{},
                                         {{-20, 6, front, 2.9f}, {12, 3.4f, front, 2.4f}, {-6.4f, 16, 8.6f, 2.6f}},
                                         {{20, 3, front, 3},
                                          {-12, 2, front, 2.8f},
                                          {-8, 1, front, 2.4f},
                                          {6.4f, 13, -1.6f, 2.4f},
                                          {0, 25, 9, 3},
                                          {3, 14, 2, 2.4f}},
                                         {{4.3f, 5, front, 2.8f},
                                          {-4.3f, 3, front, 2.8f},
                                          {0, 2, front, 3.4f},
                                          {6.4f, 12, 8.6f, 3},
                                          {0, 15, 9, 4},
                                          {-2, 10, 3, 4},
                                          {-20, 3, -1, 3},
                                          {16, 1, front, 3}}};
    std::vector<Impact> impacts;
    int look = 0;
    for (const std::vector<Impact> &more : blows) {
        impacts.insert(impacts.end(), more.begin(), more.end());
        scene.clear(), marks.clear();
        Random r{31}, other{77}, third{5};
        Fortress(r);
        if (look) Strike(impacts, third);
        Surroundings(other);
        if (look == 0) paint("field", -400, 580, 400, -1180);
        if (look) paint("castle_" + std::to_string(look), -280, 420, 280, -200);
        ++look;
    }
    return 0;
}
