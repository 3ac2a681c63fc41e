// How long an item lasts, or how much time it saves, for the mark on its tile.
#pragma once
#include <QString>

QString FormatItemTime(std::uint32_t seconds); // 60 M  3 H  2 D, but 01h:30m
