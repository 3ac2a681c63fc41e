// An on/off preference of the player, on by default.
#pragma once
#include "platform/Preferences.h"

class Switch {
  public:
    constexpr explicit Switch(const char *key) : key_(key) {}

    bool IsOn() const {
        Preferences &preferences = Preferences::Plain();
        if (!preferences.Has(key_)) preferences.Set(key_, "true");
        return preferences.GetText(key_).compare("true", Qt::CaseInsensitive) == 0;
    }
    void Set(bool on) const {
        Preferences::Plain().Set(key_, on ? "True" : "False");
        Preferences::Plain().Save();
    }

  private:
    const char *key_;
};
