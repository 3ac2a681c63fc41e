// The lighting for people: as in sculpt.h, but computed instead of sampled at random. It needs few samples for smooth
// skin and cloth, and renders the colours of both sides in one pass.
#pragma once
#include "sculpt.h"
#include <functional>

using Figure = std::function<Clay(V)>;

struct Tones { // in the colours of the North and of the South
    V north, south;
};

struct Daylight {
    const Figure &figure;

    float March(V from, V way, float start, float far) const {
        float t = start;
        for (int i = 0; i < 170 && t < far; ++i) {
            const float d = figure(from + way * t).d;
            if (d < .0007f * (1 + t * .2f)) return t;
            t += d * .88f;
        }
        return 1e9f;
    }
    // The part of a lamp's light that reaches a point; wide is the lamp's size.
    float Lit(V from, V to, float wide) const {
        float least = 1, t = .012f;
        for (int i = 0; i < 46 && t < 2.6f; ++i) {
            const float d = figure(from + to * t).d;
            least = std::min(least, .5f + .5f * d / std::min(wide * t, .28f)); // d is a lower bound
            if (least <= 0) return 0;
            t += std::max(d * .9f, .008f);
        }
        return least * least * (3 - 2 * least);
    }
    float Open(V p, V n) const { // how much of the sky is visible
        float sum = 0, weight = 1;
        for (const float h : {.015f, .05f, .11f, .2f, .34f}) {
            sum += weight * std::max(0.f, h - figure(p + n * h).d) / h;
            weight *= .72f;
        }
        return Clamp(1 - sum * .42f);
    }
    static V Mirror(V d, float rough) { // the reflected surroundings
        const float b = rough * .45f;
        const V ground = Rgb(0x8a6038) * .5f, sky = Rgb(0xb9cfe8) * .95f;
        V seen = Mix(ground, sky, Smooth(-.12f - b, .3f + b, d.y));
        seen = seen + V{1, .88f, .7f} * ((4.4f - 5 * rough) * Smooth(.84f - b, .95f, Dot(d, lamps[0].to)));
        return seen + V{.6f, .8f, 1} * ((1.9f - 2 * rough) * Smooth(.8f - b, .95f, Dot(d, Unit({.85f, .3f, -.2f}))));
    }
    Tones Shade(V p, V way) const {
        const Clay here = figure(p);
        const Stuff &s = *here.what;
        constexpr float e = .0011f;
        const V ka{1, -1, -1}, kb{-1, -1, 1}, kc{-1, 1, -1}, kd{1, 1, 1};
        V n = Unit(ka * figure(p + ka * e).d + kb * figure(p + kb * e).d + kc * figure(p + kc * e).d
                   + kd * figure(p + kd * e).d);
        if (Dot(n, way) > 0) n = Unit(n - way * Dot(n, way) * 1.01f);
        const V start = p + n * .006f;
        const float open = Open(p, n);
        // Light from the sky, from the warm ground, and from behind the viewer
        const float up = .5f + .5f * n.y;
        V light = Mix(Rgb(0xb07c50) * .62f, Rgb(0xbdd0e6) * 1.12f, up) + V{.34f, .3f, .26f} * Clamp(-n.z);
        light = light * V{std::pow(open, 1 - .35f * s.soft), open, std::pow(open, 1 + .15f * s.soft)};
        for (int i = 0; i < 2; ++i) {
            const Lamp &lamp = lamps[i];
            const float c = Dot(n, lamp.to);
            // Red light scatters farthest in skin.
            const auto wrap = [&](float w) { return Clamp((c + w * s.soft) / (1 + w * s.soft)); };
            const V lit{wrap(.5f), wrap(.22f), wrap(.14f)};
            if (lit.x <= 0) continue;
            const float seen = Lit(start + lamp.to * (.03f * s.soft), lamp.to, i ? .3f : .24f);
            // The edge of a shadow on skin is red, too.
            const V soft{std::pow(seen, 1 - (i ? .1f : .4f) * s.soft), seen, seen};
            light = light + lamp.light * lit * soft * (i ? 1 - .45f * s.soft : 1);
        }
        const float edge = std::pow(1 - Clamp(-Dot(n, way)), 5.f),
                    mirror = s.shine + (1 - s.shine) * edge * (1 - s.rough);
        V seen{};
        if (mirror > .01f) {
            const V m = Unit(way - n * (2 * Dot(way, n)));
            const float clear = s.shine > .2f ? Lit(start, m, .1f + .5f * s.rough) : open;
            seen = Mix(V{.1f, .085f, .08f}, Mirror(m, s.rough), clear) * mirror;
        }
        const auto tone = [&](V colour) {
            const V own = colour * here.tint;
            return own * light * (s.metal ? .42f : 1) + (s.metal ? Mix(own, {1, 1, 1}, edge) : V{1, 1, 1}) * seen
                   + s.glow;
        };
        return {tone(s.colour), s.south.x < 0 ? tone(s.colour) : tone(s.south)};
    }
};

// Like Portray of sculpt.h, but writes two files, NAME_north and NAME_south, with grain² rays per pixel. With onGround
// the figure casts a shadow on the ground at -1.
inline void Sit(const std::string &file, const Figure &figure, int size, int grain, V middle, float half,
                float above = .06f, bool onGround = false) {
    const Daylight studio{figure};
    std::vector<float> north(size_t(size) * size * 5), south = north;
    const V eye = middle + V{0, std::sin(above), -std::cos(above)} * (half * 7), ahead = Unit(middle - eye);
    const V right{1, 0, 0}, top = Cross(ahead, right);
    EachRow(size, [&](int y) {
        for (int x = 0; x < size; ++x) {
            V a, b;
            float cover = 0, shade = 0;
            for (int s = 0; s < grain * grain; ++s) {
                const float i = (s % grain + .5f) / grain, j = (s / grain + .5f) / grain;
                const float u = ((x + i) / size * 2 - 1) * half, v = (1 - (y + j) / size * 2) * half;
                const V way = Unit(middle + right * u + top * v - eye);
                const float t = studio.March(eye, way, half * 5, half * 9.5f);
                if (t > 1e8f) {
                    if (const V p = eye - way * ((eye.y + 1) / way.y); onGround)
                        shade += .72f * (1 - studio.Lit(p, lamps[0].to, .2f)) + .28f * (1 - studio.Open(p, {0, 1, 0}));
                    continue;
                }
                const Tones light = studio.Shade(eye + way * t, way);
                const auto tame = [](V l) { return V{std::min(l.x, 4.f), std::min(l.y, 4.f), std::min(l.z, 4.f)}; };
                a = a + tame(light.north), b = b + tame(light.south), cover += 1;
            }
            const float f = 1.f / (grain * grain);
            const size_t at = (size_t(y) * size + x) * 5;
            const float all[] = {a.x * f, a.y * f, a.z * f, cover * f, shade * f},
                        other[] = {b.x * f, b.y * f, b.z * f, cover * f, shade * f};
            std::memcpy(&north[at], all, sizeof all), std::memcpy(&south[at], other, sizeof other);
        }
    });
    for (const auto &[side, image] : {std::pair{"_north", &north}, {"_south", &south}}) {
        std::ofstream out(file + side, std::ios::binary);
        out << size << ' ' << size << '\n';
        out.write(reinterpret_cast<const char *>(image->data()), std::streamsize(image->size() * sizeof(float)));
    }
}
