// The badges in the corners of goods, which show what an item does or whom it is for.
#include "goods.h"

namespace {
Surface Sign(Vec3 p, const Emblem &emblem, const Material &material) {
    Surface c;
    c.Add(Cast(Yaw(p, -.25f), emblem, 1, .2f, .08f), material);
    return c;
}
Surface Plus(Vec3 w, const Material &material) {
    Surface c;
    const Vec3 p = Yaw(w, -.25f);
    c.Add(std::min(RoundedBox(p, {}, {.92f, .32f, .2f}, .1f), RoundedBox(p, {}, {.32f, .92f, .2f}, .1f)), material);
    return c;
}
Surface Forbidden(Vec3 w, const Material &material) {
    Surface c;
    const Vec3 p = Yaw(w, -.25f);
    c.Add(Ring(p, {}, .8f, .19f), material),
        c.Blend(Capsule(p, {-.56f, .56f, 0}, {.56f, -.56f, 0}, .17f, .17f), .06f, material);
    return c;
}
Surface Medallion(Vec3 p, const Emblem &emblem, const Material &ground) { // gilt on enamel
    Surface c;
    const Vec3 q = Yaw(p, -.2f);
    c.Add(Disc(q, {}, .92f, .1f, .04f), ground);
    c.Add(Ring(q, {0, 0, -.08f}, .88f, .12f), gold);
    c.Add(Cast(q - Vec3{0, 0, -.1f}, emblem, .66f, .12f, .05f), ivory);
    return c;
}
Surface Turn(Vec3 w, int parts, const Material &material) { // arrows that go around
    Surface c;
    const Vec3 p = Yaw(w, -.25f);
    const float r = std::hypot(p.x, p.y), sector = 2 * pi / parts, a = std::atan2(p.x, p.y) + 4 * pi;
    const float at = std::fmod(a, sector) / sector; // along one arrow, clockwise
    const float length = at * sector, gap = .3f, head = parts == 1 ? .85f : .8f;
    const float along = length - gap, wide = length < sector - head ? .17f : .4f * (sector - length) / head;
    const float flat = std::max(std::abs(r - .66f) - wide, -along * .66f);
    c.Add(SmoothMax(flat * .7f, std::abs(p.z) - .16f, .06f) * .8f, material);
    return c;
}
Good Signed(const char *name, const char *icon, const Material &material, float turn = 0) {
    return {name, [=, emblem = Emblem(icon)](Vec3 p) { return Sign(Roll(p, turn), emblem, material); }, {}, 1.15f, .1f};
}
Good Medalled(const char *name, const char *icon, const Material &material) {
    return {name, [=, emblem = Emblem(icon)](Vec3 p) { return Medallion(p, emblem, material); }, {}, 1.15f, .1f};
}
} // namespace

int main(int count, char **words) {
    const Material green = Enamel(0x4ac020), red = Enamel(0xd02818);
    const std::vector<Good> goods{
        Signed("badge-up", "plain-arrow", green, pi),
        Signed("badge-down", "plain-arrow", Enamel(0xd02818)),
        Signed("badge-less", "plain-arrow", green),
        Signed("badge-place", "position-marker", Enamel(0xd02818)),
        Signed("badge-chat", "chat-bubble", ivory),
        {"badge-more", [=](Vec3 p) { return Plus(p, green); }, {}, 1.15f, .1f},
        {"badge-no", [=](Vec3 p) { return Forbidden(p, red); }, {}, 1.2f, .1f},
        {"badge-back",
         [=](Vec3 p) {
             return Turn({-p.x, p.y, p.z}, 1, green);
         },
         {},
         1.2f,
         .1f},
        {"badge-again", [=](Vec3 p) { return Turn(p, 2, green); }, {}, 1.2f, .1f},
        Medalled("badge-train", "crossed-swords", Enamel(0xc02818)),
        Medalled("badge-research", "spell-book", Enamel(0x2068d0)),
        Medalled("badge-build", "claw-hammer", Enamel(0xe07810)),
        Medalled("badge-heal", "health-normal", Enamel(0x30a030)),
    };
    return Paint(count, words, goods);
}
