#include "city/scene/SnowFX.h"
#include "core/device/PerformanceManager.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include <cmath>

static const char snowKey[] = "isSnowFXOn";

bool GameManager::IsSnowFXOn() {
    if (!Preferences::Plain().Has(snowKey)) SetSnowFXOn(true);
    return ConvertJson::ToBoolean(Preferences::Plain().GetText(snowKey));
}

void GameManager::SetSnowFXOn(bool on) {
    Preferences::Plain().Set(snowKey, on ? "True" : "False");
    Preferences::Plain().Save();
}

void SnowFX::Step(double time) {
    constexpr int flakes = 48;
    static const bool isStrong = PerformanceManager::CanUseParticles();
    if (isStrong && height() > 0 && GameManager::IsSnowFXOn())
        for (int flake = 0; flake < flakes; ++flake) {
            const double near = Part(flake * 0.618); // the near ones are larger and faster
            const double x = Part(flake * 0.4142 + 0.012 * std::sin(time * 0.7 + flake) + time * 0.003);
            const double y = Part(flake * 0.7321 + time * (18 + 22 * near) / height());
            Add("smoke", {x * width(), y * height()}, 5 + 6 * near, 0.6 + 0.4 * near);
        }
    Show();
}

#include "moc_SnowFX.cpp"
