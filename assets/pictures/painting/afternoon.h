// A clear afternoon, seen from above at an angle: the light and the view of the pictures of the city and the kingdom.
#pragma once
#include "studio.h"
#include <cstring>
#include <fstream>
#include <string>

inline const float tilt = 42 * pi / 180;
inline const Vec3 view{0, -std::sin(tilt), std::cos(tilt)}, up{0, std::cos(tilt), std::sin(tilt)};

inline const Vec3 toSun = Unit({-.66f, .66f, -.42f});
inline const Vec3 sunLight = Vec3{1, .78f, .48f} * 3.5f;
inline Vec3 Sky(Vec3 d) { return Mix(Rgb(0xb9cfe8), Rgb(0x6a9ad8), Clamp(d.y)) * 1.05f; }

inline void BuildTree() {
    tree.clear();
    tree.reserve(scene.size());
    tree.resize(1);
    SplitNode(0, 0, uint32_t(scene.size()));
}

struct Seen {
    Vec3 light;
    float cover = 1, shade = 0; // coverage of the pixel; shadow on open ground
};

inline Vec3 TowardsSun(Random &r) { return Unit(toSun + Vec3{r(-1, 1), r(-1, 1), r(-1, 1)} * .035f); }
inline Vec3 RandomDirection(Vec3 n, Random &r) {
    const float u = r() * 2 * pi, v = r();
    const Vec3 side = Unit(std::abs(n.x) > .7f ? Cross(n, {0, 1, 0}) : Cross(n, {1, 0, 0}));
    return Unit(side * (std::cos(u) * std::sqrt(v)) + Cross(n, side) * (std::sin(u) * std::sqrt(v))
                + n * std::sqrt(1 - v));
}

// The part of the full light that level ground doesn't get.
inline float Shadow(Vec3 p, Random &r) {
    const Vec3 start = p + Vec3{0, .012f, 0};
    const bool lit = !Trace(start, TowardsSun(r), 1e30f, true).triangle;
    return (lit ? 0 : .72f) + (Trace(start, RandomDirection({0, 1, 0}, r), 7, true).triangle ? .28f : 0);
}

// The light that a surface reflects; lightFrom(from, way) returns the light that arrives from other objects.
template<class LightFrom>
Vec3 Reflect(Vec3 p, Vec3 n, Vec3 colour, Kind kind, Random &r, int depth, const LightFrom &lightFrom) {
    const Vec3 start = p + n * .012f, towards = TowardsSun(r);
    const bool thin = kind == Leaf || kind == Cloth;
    float sun = Dot(n, towards);
    if (thin) sun = sun > 0 ? sun * .8f + .15f : -sun * .5f;
    Vec3 light;
    if (sun > 0 && !Trace(thin ? p + towards * .06f : start, towards, 1e30f, true).triangle) light = sunLight * sun;
    const Vec3 about = RandomDirection(n, r);
    if (depth < 1)
        light = light + lightFrom(start, about);
    else
        light = light + (Trace(start, about, 30, true).triangle ? Vec3{.24f, .21f, .18f} : Sky(about));
    return colour * light;
}

// Renders a part of the picture's plane, given in metres. The file holds red, green, blue, coverage and shadow of each
// pixel.
template<class Light> void Draw(const std::string &file, float left, float top, float right, float bottom, float scale,
                                int samples, const Light &light) {
    const int width = int((right - left) * scale + .5f), height = int((top - bottom) * scale + .5f);
    std::vector<float> image(size_t(width) * height * 5);
    EachRow(height, [&](int y) {
        for (int x = 0; x < width; ++x) {
            Random r{uint32_t(y * width + x) * 9781u + 17u};
            Vec3 sum;
            float cover = 0, shade = 0;
            for (int s = 0; s < samples; ++s) {
                const float u = left + (x + r()) / scale, v = top - (y + r()) / scale;
                const Seen seen = light(Vec3{u, 0, 0} + up * v - view * 400, view, r, 0);
                sum = sum + Vec3{std::min(seen.light.x, 5.f), std::min(seen.light.y, 5.f), std::min(seen.light.z, 5.f)};
                cover += seen.cover, shade += seen.shade;
            }
            const float f = 1.f / samples, all[] = {sum.x * f, sum.y * f, sum.z * f, cover * f, shade * f};
            std::memcpy(&image[(size_t(y) * width + x) * 5], all, sizeof all);
        }
    });
    std::ofstream out(file, std::ios::binary);
    out << width << ' ' << height << '\n';
    out.write(reinterpret_cast<const char *>(image.data()), std::streamsize(image.size() * sizeof(float)));
}
