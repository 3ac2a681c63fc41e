// The silhouette of one of the game's icons, to be struck into coins or cast in metal.
#pragma once
#include "studio.h"
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>

class Emblem {
  public:
    explicit Emblem(const char *icon) : icon_(icon) {}

    bool Is(const char *icon) const { return !std::strcmp(icon_, icon); }

    // The distance from the outline, negative inside. The icon extends from -1 to 1; y is up.
    float operator()(float x, float y) const {
        const Field *field = std::atomic_ref(field_).load();
        if (!field) std::atomic_ref(field_).store(field = &Find(icon_));
        const float u = Clamp((x + reach) / (2 * reach), 0, .9999f) * (side - 1),
                    v = Clamp((reach - y) / (2 * reach), 0, .9999f) * (side - 1);
        const int i = int(u), j = int(v);
        const float *f = field->data() + j * side + i;
        return Mix(Mix(f[0], f[1], u - i), Mix(f[side], f[side + 1], u - i), v - j)
               + std::hypot(std::max(std::abs(x) - reach, 0.f), std::max(std::abs(y) - reach, 0.f));
    }

  private:
    using Field = std::vector<float>;

    static constexpr int side = 160;
    static constexpr float reach = 1.1f;
    struct Line {
        float x0, y0, x1, y1;
    };

    // Converts the outlines to short lines.
    static std::vector<Line> Trace(const std::string &path) {
        std::vector<Line> lines;
        const char *at = path.c_str();
        float x = 0, y = 0, firstX = 0, firstY = 0, nearX = 0, nearY = 0; // near: the last control point of a curve
        const auto skip = [&] {
            while (*at == ' ' || *at == ',' || *at == '\n') ++at;
        };
        const auto number = [&] {
            skip();
            // Numbers may touch: "1.5.5-2".
            const char *from = at;
            if (*at == '-' || *at == '+') ++at;
            for (bool point = false; std::isdigit(*at) || (*at == '.' && !point); ++at) point |= *at == '.';
            if (*at == 'e') at += at[1] == '-' ? 2 : 1;
            while (std::isdigit(*at)) ++at;
            return std::stof(std::string(from, at));
        };
        const auto flag = [&] { return skip(), *at++ == '1'; };
        const auto to = [&](float u, float v) { lines.push_back({x, y, u, v}), x = u, y = v; };
        const auto curve = [&](float ax, float ay, float bx, float by, float cx, float cy) {
            const float sx = x, sy = y;
            for (int i = 1; i <= 8; ++i) {
                const float t = i / 8.f, s = 1 - t, a = s * s * s, b = 3 * s * s * t, c = 3 * s * t * t, d = t * t * t;
                to(a * sx + b * ax + c * bx + d * cx, a * sy + b * ay + c * by + d * cy);
            }
            nearX = bx, nearY = by;
        };
        const auto arc = [&](float rx, float ry, float turn, bool large, bool sweep, float u, float v) {
            turn *= pi / 180;
            const float c = std::cos(turn), s = std::sin(turn), mx = (x - u) / 2, my = (y - v) / 2;
            const float px = c * mx + s * my, py = c * my - s * mx;
            const float grow = std::sqrt(std::max(1.f, px * px / (rx * rx) + py * py / (ry * ry)));
            rx *= grow, ry *= grow;
            const float under = rx * rx * py * py + ry * ry * px * px;
            const float k = (large == sweep ? -1 : 1) * std::sqrt(std::max(0.f, rx * rx * ry * ry / under - 1));
            const float qx = k * rx * py / ry, qy = -k * ry * px / rx;
            const float cx = c * qx - s * qy + (x + u) / 2, cy = s * qx + c * qy + (y + v) / 2;
            const float a = std::atan2((py - qy) / ry, (px - qx) / rx);
            float sector = std::atan2((-py - qy) / ry, (-px - qx) / rx) - a;
            if (sweep && sector < 0) sector += 2 * pi;
            if (!sweep && sector > 0) sector -= 2 * pi;
            for (int i = 1; i <= 10; ++i) {
                const float t = a + sector * i / 10, ex = rx * std::cos(t), ey = ry * std::sin(t);
                to(c * ex - s * ey + cx, s * ex + c * ey + cy);
            }
        };
        for (char command = 0, last = 0; skip(), *at; last = command) {
            if (std::isalpha(*at)) command = *at++;
            const char kind = char(std::toupper(command));
            const bool own = command != kind; // relative to the current point
            const float ox = own ? x : 0, oy = own ? y : 0;
            const auto isCurve = [](char c) { return std::strchr("CcSsQqTt", c) && c; };
            if (!isCurve(last)) nearX = x, nearY = y;
            if (kind == 'Z') {
                to(firstX, firstY);
            } else if (kind == 'H') {
                to(number() + ox, y);
            } else if (kind == 'V') {
                to(x, number() + oy);
            } else if (kind == 'A') {
                const float rx = number(), ry = number(), turn = number();
                const bool large = flag(), sweep = flag();
                const float u = number() + ox, v = number() + oy;
                arc(rx, ry, turn, large, sweep, u, v);
            } else {
                float p[6] = {};
                const int count = kind == 'C' ? 6 : kind == 'S' || kind == 'Q' ? 4 : 2;
                for (int i = 0; i < count; ++i) p[i] = number() + (i % 2 ? oy : ox);
                const auto bend = [&](float bx, float by, float u, float v) {
                    curve(Mix(x, bx, 2 / 3.f), Mix(y, by, 2 / 3.f), Mix(u, bx, 2 / 3.f), Mix(v, by, 2 / 3.f), u, v);
                    nearX = bx, nearY = by;
                };
                if (kind == 'M') {
                    x = firstX = p[0], y = firstY = p[1], command = own ? 'l' : 'L';
                } else if (kind == 'L') {
                    to(p[0], p[1]);
                } else if (kind == 'C') {
                    curve(p[0], p[1], p[2], p[3], p[4], p[5]);
                } else if (kind == 'S') {
                    curve(2 * x - nearX, 2 * y - nearY, p[0], p[1], p[2], p[3]);
                } else if (kind == 'Q') {
                    bend(p[0], p[1], p[2], p[3]);
                } else if (kind == 'T') {
                    bend(2 * x - nearX, 2 * y - nearY, p[0], p[1]);
                }
            }
        }
        return lines;
    }

    static const Field &Find(const std::string &icon) {
        static std::mutex mutex;
        static std::map<std::string, Field> fields;
        const std::lock_guard lock(mutex);
        const auto found = fields.find(icon);
        return found != fields.end() ? found->second : fields[icon] = Read(icon);
    }
    static Field Read(const std::string &icon) {
        std::ifstream file(std::filesystem::path(__FILE__).parent_path() / "../../icons" / (icon + ".svg"));
        const std::string text(std::istreambuf_iterator<char>(file), {});
        if (text.empty()) throw std::runtime_error("There is no icon " + icon);
        std::vector<Line> lines;
        for (size_t at = 0; (at = text.find(" d=\"", at)) != text.npos;) {
            at += 4;
            const auto more = Trace(text.substr(at, text.find('"', at) - at));
            lines.insert(lines.end(), more.begin(), more.end());
        }
        Field field(side * side);
        for (int j = 0; j < side; ++j)
            for (int i = 0; i < side; ++i) {
                const float x = 256 + 256 * reach * (2.f * i / (side - 1) - 1),
                            y = 256 + 256 * reach * (2.f * j / (side - 1) - 1);
                float near = 1e9f;
                int winding = 0;
                for (const auto &[x0, y0, x1, y1] : lines) {
                    const float dx = x1 - x0, dy = y1 - y0, px = x - x0, py = y - y0;
                    const float t = Clamp((px * dx + py * dy) / std::max(dx * dx + dy * dy, 1e-6f));
                    const float ex = px - dx * t, ey = py - dy * t;
                    near = std::min(near, ex * ex + ey * ey);
                    if ((y0 <= y) != (y1 <= y) && (dx * py - dy * px > 0) == (y1 > y0)) winding += y1 > y0 ? 1 : -1;
                }
                field[size_t(j) * side + i] = std::sqrt(near) / 256 * (winding ? -1 : 1);
            }
        return field;
    }

    const char *icon_;
    mutable const Field *field_ = nullptr;
};
