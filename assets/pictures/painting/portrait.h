// The lighting for people: as in sculpt.h, but computed instead of sampled at random. It needs few samples for smooth
// skin and cloth, and renders the colours of both sides in one pass.
#pragma once
#include "sculpt.h"
#include <array>
#include <functional>

using Figure = std::function<Surface(Vec3)>;

struct Tones { // in the colours of the North and of the South
    Vec3 north, south;
};

struct PortraitShader {
    const Figure &figure;

    float March(Vec3 from, Vec3 way, float start, float far) const {
        float t = start;
        for (int i = 0; i < 170 && t < far; ++i) {
            const float d = figure(from + way * t).d;
            if (d < .0007f * (1 + t * .2f)) return t;
            t += d * .88f;
        }
        return 1e9f;
    }
    // The part of a lamp's light that reaches a point; wide is the lamp's size.
    float LightVisibility(Vec3 from, Vec3 to, float wide) const {
        float least = 1, t = .012f;
        for (int i = 0; i < 46 && t < 2.6f; ++i) {
            const float d = figure(from + to * t).d;
            least = std::min(least, .5f + .5f * d / std::min(wide * t, .28f)); // d is a lower bound
            if (least <= 0) return 0;
            t += std::max(d * .9f, .008f);
        }
        return least * least * (3 - 2 * least);
    }
    float SkyVisibility(Vec3 p, Vec3 n) const { // how much of the sky is visible
        float sum = 0, weight = 1;
        for (const float h : {.015f, .05f, .11f, .2f, .34f}) {
            sum += weight * std::max(0.f, h - figure(p + n * h).d) / h;
            weight *= .72f;
        }
        return Clamp(1 - sum * .42f);
    }
    static Vec3 Mirror(Vec3 d, float rough) { // the reflected surroundings
        const float b = rough * .45f;
        const Vec3 ground = Rgb(0x8a6038) * .5f, sky = Rgb(0xb9cfe8) * .95f;
        Vec3 seen = Mix(ground, sky, Smooth(-.12f - b, .3f + b, d.y));
        seen = seen + Vec3{1, .88f, .7f} * ((4.4f - 5 * rough) * Smooth(.84f - b, .95f, Dot(d, lamps[0].to)));
        return seen + Vec3{.6f, .8f, 1} * ((1.9f - 2 * rough) * Smooth(.8f - b, .95f, Dot(d, Unit({.85f, .3f, -.2f}))));
    }
    Tones Shade(Vec3 p, Vec3 way) const {
        const Surface here = figure(p);
        const Material &s = *here.material;
        constexpr float e = .0011f;
        const Vec3 ka{1, -1, -1}, kb{-1, -1, 1}, kc{-1, 1, -1}, kd{1, 1, 1};
        Vec3 n = Unit(ka * figure(p + ka * e).d + kb * figure(p + kb * e).d + kc * figure(p + kc * e).d
                      + kd * figure(p + kd * e).d);
        if (Dot(n, way) > 0) n = Unit(n - way * Dot(n, way) * 1.01f);
        const Vec3 start = p + n * .006f;
        const float open = SkyVisibility(p, n);
        // Light from the sky, from the warm ground, and from behind the viewer
        const float up = .5f + .5f * n.y;
        Vec3 light = Mix(Rgb(0xb07c50) * .62f, Rgb(0xbdd0e6) * 1.12f, up) + Vec3{.34f, .3f, .26f} * Clamp(-n.z);
        light = light * Vec3{std::pow(open, 1 - .35f * s.soft), open, std::pow(open, 1 + .15f * s.soft)};
        for (int i = 0; i < 2; ++i) {
            const Lamp &lamp = lamps[i];
            const float c = Dot(n, lamp.to);
            // Red light scatters farthest in skin.
            const auto wrap = [&](float w) { return Clamp((c + w * s.soft) / (1 + w * s.soft)); };
            const Vec3 lit{wrap(.3f), wrap(.22f), wrap(.14f)};
            if (lit.x <= 0) continue;
            // Skin is lit from within where it turns away from the lamp, and has no shadows there.
            const float seen = Mix(LightVisibility(start + lamp.to * (.03f * s.soft), lamp.to, i ? .3f : .24f), 1,
                                   s.soft * Smooth(.55f, .1f, c));
            // The edge of a shadow on skin is red, too.
            const Vec3 soft{std::pow(seen, 1 - (i ? .1f : .4f) * s.soft), seen, seen};
            light = light + lamp.light * lit * soft * (i ? 1 - .45f * s.soft : 1);
        }
        const float edge = std::pow(1 - Clamp(-Dot(n, way)), 5.f),
                    mirror = s.shine + (1 - s.shine) * edge * (1 - s.rough);
        Vec3 seen{};
        if (mirror > .01f) {
            const Vec3 m = Unit(way - n * (2 * Dot(way, n)));
            const float clear = s.shine > .2f ? LightVisibility(start, m, .1f + .5f * s.rough) : open;
            seen = Mix(Vec3{.1f, .085f, .08f}, Mirror(m, s.rough), clear) * mirror;
        }
        const auto tone = [&](Vec3 colour) {
            const Vec3 own = colour * here.tint;
            return own * light * (s.metal ? .42f : 1) + (s.metal ? Mix(own, {1, 1, 1}, edge) : Vec3{1, 1, 1}) * seen
                   + s.glow;
        };
        return {tone(s.colour), s.south.x < 0 ? tone(s.colour) : tone(s.south)};
    }
};

// Like Render of sculpt.h, but writes two files, NAME_north and NAME_south. A pixel at an edge is the mean of rays ×
// rays samples; one is enough elsewhere. With onGround the figure casts a shadow on the ground at -1.
inline void RenderBothSides(const std::string &file, const Figure &figure, int size, int rays, Vec3 middle, float half,
                            float above = .06f, bool onGround = false) {
    const PortraitShader studio{figure};
    using Pixel = std::array<float, 5>;
    std::vector<Pixel> north(size_t(size) * size), south = north;
    const Vec3 eye = middle + Vec3{0, std::sin(above), -std::cos(above)} * (half * 7), ahead = Unit(middle - eye);
    const Vec3 right{1, 0, 0}, top = Cross(ahead, right);
    const auto sample = [&](int x, int y, int rays) {
        Vec3 a, b;
        float cover = 0, shade = 0;
        for (int s = 0; s < rays * rays; ++s) {
            const float i = (s % rays + .5f) / rays, j = (s / rays + .5f) / rays;
            const float u = ((x + i) / size * 2 - 1) * half, v = (1 - (y + j) / size * 2) * half;
            const Vec3 way = Unit(middle + right * u + top * v - eye);
            const float t = studio.March(eye, way, half * 5, half * 9.5f);
            if (t > 1e8f) {
                if (const Vec3 p = eye - way * ((eye.y + 1) / way.y); onGround)
                    shade += .72f * (1 - studio.LightVisibility(p, lamps[0].to, .2f))
                             + .28f * (1 - studio.SkyVisibility(p, {0, 1, 0}));
                continue;
            }
            const Tones light = studio.Shade(eye + way * t, way);
            const auto tame = [](Vec3 l) { return Vec3{std::min(l.x, 4.f), std::min(l.y, 4.f), std::min(l.z, 4.f)}; };
            a = a + tame(light.north), b = b + tame(light.south), cover += 1;
        }
        const float f = 1.f / (rays * rays);
        north[size_t(y) * size + x] = {a.x * f, a.y * f, a.z * f, cover * f, shade * f};
        south[size_t(y) * size + x] = {b.x * f, b.y * f, b.z * f, cover * f, shade * f};
    };
    EachRow(size, [&](int y) {
        for (int x = 0; x < size; ++x) sample(x, y, 1);
    });
    const std::vector<Pixel> first = north;
    const auto isEdge = [&](int x, int y) {
        const Pixel &here = first[size_t(y) * size + x];
        for (const auto &[i, j] : {std::pair{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
            if (std::min(i, j) < 0 || std::max(i, j) >= size) continue;
            const Pixel &next = first[size_t(j) * size + i];
            for (int k = 0; k < 4; ++k)
                if (std::abs(here[k] - next[k]) > .02f + .12f * std::min(here[k], next[k])) return true;
        }
        return false;
    };
    if (rays > 1)
        EachRow(size, [&](int y) {
            for (int x = 0; x < size; ++x)
                if (isEdge(x, y)) sample(x, y, rays);
        });
    for (const auto &[side, image] : {std::pair{"_north", &north}, {"_south", &south}}) {
        std::ofstream out(file + side, std::ios::binary);
        out << size << ' ' << size << '\n';
        out.write(reinterpret_cast<const char *>(image->data()), std::streamsize(image->size() * sizeof(Pixel)));
    }
}
