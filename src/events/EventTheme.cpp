#include "events/EventTheme.h"

QString NameOf(EventTheme theme) {
    static constexpr const char *themes[] = {
        "Generic",     "Halloween",    "Christmas",   "ThanksGiving", "Chinese",      "StPatrick",
        "Easter",      "Fourthofjuly", "Supershop",   "Gettysburg",   "BlackFriday",  nullptr,
        "Valentine",   "Spring",       "Chickamagua", "NewPlayer",    "FisherBattle", "Wilderness",
        "MemorialDay", "FathersDay",   "Anniversary", "OregonTrail"};
    const auto index = static_cast<std::size_t>(theme);
    return index < std::size(themes) && themes[index] ? themes[index] : themes[0];
}

::EventTheme GameManager::EventTheme = ::EventTheme::Generic;
