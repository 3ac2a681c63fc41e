// The soldiers of the opening's battle, seen from behind. Each kind has a row of frames for each of five directions:
// four steps, one at rest and three of the fight.
//
//   armies FOLDER SIZE GRAIN KIND…    renders them for battle.py, into files KIND@MOMENT_SIDE
#include "siege.h"

namespace {

const Material side = Dyed(0x2f66c0, 0xb8281e), dark = Dyed(0x24508f, 0x8f2018), cream = Dyed(0xf0e8d4, 0xf0e8d4),
               plume = Dyed(0x5a9af0, 0xf05a40);
const Material bay{Rgb(0x9a5a30), .07f, .4f, .2f}, mane{Rgb(0x3a2820), .08f, .4f}, wood{Rgb(0xb8844a), .05f, .5f};

struct Pose {
    int step = -1, fight = -1; // 0 to 3, 0 to 2
    float Swing() const { return step < 0 ? 0 : std::sin(step * pi / 2 + .4f); }
    float Lift() const { return step < 0 ? 0 : std::cos(step * pi / 2 + .4f); }
};

void Head(Surface &c, Vec3 p, Vec3 neck, float size, bool hat) {
    const Vec3 h = (p - neck) * (1 / size);
    if (const float far = Sphere(h, {0, .1f, .05f}, 1.15f); far > .3f) return Put(c, (far + .05f) * size, white);
    static const Material skin{Rgb(0xe0a880), .04f, .5f, .6f};
    Surface f;
    Put(f, Ellipsoid(h, {0, -.02f, 0}, {.36f, .44f, .4f}), skin);
    if (hat) {
        static const Material hair{Rgb(0x7a4a24), .04f, .6f, .3f};
        static const Lock feather{{{.34f, .3f, -.1f}, {.52f, .5f, .05f}, {.56f, .8f, .3f}}, {.02f, .09f, .014f}, .015f};
        Put(f, Ellipsoid(h, {0, .02f, .08f}, {.39f, .42f, .42f}) + .008f * std::sin(h.x * 44), hair);
        Hat(f, h, dark, gilt, .56f, .3f, .14f), Put(f, feather(h), cream);
    } else {
        Coif(f, h, mail);
        const float dome = std::max(Ellipsoid(h, {0, .18f, .04f}, {.43f, .42f, .46f}), .16f - h.y);
        const float brim = Ellipsoid(h, {0, .19f, .05f}, {.6f, .075f, .62f});
        Put(f, SmoothMin(dome, std::max(brim, -(brim + .04f)), .06f) * .9f, steel);
        Put(f,
            std::max(std::abs(Ellipsoid(h, {0, .18f, .04f}, {.43f, .42f, .46f})) - .026f, std::abs(h.y - .27f) - .034f),
            gilt);
        static const Lock crest{{{0, .58f, -.1f}, {0, .82f, .1f}, {0, .76f, .42f}, {0, .4f, .66f}, {0, .05f, .7f}},
                                {.06f, .14f, .17f, .15f, .06f},
                                .02f};
        Put(f, crest(h), plume, Gloss(Vec3{h.y, h.x, h.z}));
    }
    f.d *= size, Put(c, f);
}

void Infantry(Surface &c, Vec3 p, const Pose &m) {
    Outfit k;
    k.coat = &side, k.plate = &steel, k.stride = m.step < 0 ? .1f : .24f * m.Swing();
    k.lift = .16f * m.Lift() * (m.step >= 0);
    constexpr Vec3 hands[] = {{.5f, .34f, -.1f}, {.42f, .16f, -.56f}, {.52f, .04f, -.34f}};
    if (m.fight >= 0) k.right = hands[m.fight];
    Body(c, p, k), Head(c, p, {0, .38f, -.02f}, .7f, false);
    if (m.fight < 0)
        Spear(c, p, {.6f, -.9f, -.36f}, {.56f, .72f, -.3f}, blade, 1.1f, &side);
    else
        Sword(c, p, k.right,
              m.fight == 0   ? Vec3{.2f, 1, .35f}
              : m.fight == 1 ? Vec3{-.1f, .35f, -1}
                             : Vec3{.1f, 1, -.5f},
              .95f, blade, .075f);
    Heater(c, p, {-.5f, -.2f, -.4f}, -.5f, side, gilt, cream, 1.12f);
}
void Ranged(Surface &c, Vec3 p, const Pose &m) {
    Outfit k;
    k.coat = &side, k.stride = m.step < 0 ? .12f : .24f * m.Swing(), k.lift = .16f * m.Lift() * (m.step >= 0);
    if (m.fight >= 0)
        k.left = {-.3f, .2f, -.62f}, k.right = m.fight == 0 ? Vec3{.28f, .16f, -.02f} : Vec3{.3f, .3f, .16f};
    Body(c, p, k), Head(c, p, {0, .38f, -.02f}, .7f, true), Quiver(c, p, {-.18f, -.42f, .36f}, plume);
    if (m.fight < 0) return Bow(c, p, {-.56f, -.2f, -.3f}, .66f, wood, gilt, -.2f);
    const Vec3 grip = k.left, q = Yaw(p - grip, -pi / 2 - .25f); // it points ahead and a little up
    Bow(c, Roll(q, .35f), {}, .8f, wood, gilt);
    if (m.fight == 0) Arrow(c, p, k.right, grip + Vec3{-.02f, .06f, -.3f}, cream);
}
void Cavalry(Surface &c, Vec3 w, const Pose &m) {
    const float bob = m.step < 0 ? 0 : .04f * std::abs(m.Swing());
    const Vec3 p =
        m.fight == 0 ? Pitch(w - Vec3{0, -1, .5f}, -.22f) + Vec3{0, -1, .5f} : w - Vec3{0, bob, 0}; // it rears
    Horse(c, p, bay, mane, &side, gilt, true, nullptr, m.step < 0 ? 0 : .2f * m.Swing());
    constexpr float size = .66f;
    const Vec3 q = (p - Vec3{0, .2f, .1f}) * (1 / size);
    Surface r;
    Outfit k;
    k.rides = true, k.coat = &mail, k.plate = &steel, k.cape = &side;
    Body(r, q, k), Head(r, q, {0, .38f, -.02f}, .7f, false);
    if (m.fight == 1)
        Spear(r, q, {.55f, -.1f, .9f}, {.4f, .1f, -1.5f}, blade, 1.1f, &side);
    else
        Spear(r, q, {.7f, -.9f, .1f}, {.5f, 1.1f, -.4f}, blade, 1.1f, &side);
    r.d *= size, Put(c, r);
}
void Siege(Surface &c, Vec3 p, const Pose &m) {
    constexpr float arm[] = {.5f, -.95f, -.2f};
    Catapult(c, p, side, m.fight < 0 ? 0 : arm[m.fight], m.fight < 1, std::max(m.step, 0) * pi / 16);
    const Vec3 q = p - Vec3{-.38f, -.2f, -.7f}; // its flag
    Put(c, Capsule(q, {}, {0, .95f, 0}, .022f, .02f), darkBeam);
    Put(c,
        std::max(
            {std::abs(q.z - .04f * std::sin(q.x * 14 + m.step)) - .016f, std::abs(q.y - .76f) - .16f, q.x - .42f, -q.x})
            * .6f,
        side);
}

struct Army {
    const char *name;
    void (*build)(Surface &, Vec3, const Pose &);
    float size, half; // relative to a soldier; half of the picture's width
};
constexpr Army armies[] = {{"infantry", Infantry, 1, 1.5f},
                           {"ranged", Ranged, 1, 1.5f},
                           {"cavalry", Cavalry, 1.5f, 2.2f},
                           {"siege", Siege, 1.6f, 2.4f}};
constexpr float directions[] = {-50, -25, 0, 25, 50}; // degrees from straight ahead, to the left and to the right

} // namespace

int main(int count, char **words) {
    for (const Army &kind : armies) {
        if (count < 4) std::puts(kind.name);
        if (std::find(words + std::min(4, count), words + count, std::string(kind.name)) == words + count) continue;
        for (int i = 0; i < 40; ++i) {
            const Pose m{i % 8 < 4 ? i % 4 : -1, i % 8 > 4 ? i % 8 - 5 : -1};
            const float turn = pi - directions[i / 8] * pi / 180;
            const Figure figure = [&](Vec3 w) {
                const Vec3 p = w + Vec3{0, 1, 0}; // from the ground up
                Surface c;
                kind.build(c, Yaw(p * (1 / kind.size) - Vec3{0, 1, 0}, turn), m);
                c.d *= kind.size;
                return c;
            };
            // Keeps the same scale in every picture.
            const int size = int(std::atoi(words[2]) * kind.half + .5f);
            RenderBothSides(std::string(words[1]) + '/' + kind.name + '@' + std::to_string(i), figure, size,
                            std::atoi(words[3]), {0, -.2f, 0}, kind.half, .733f, true);
        }
    }
}
