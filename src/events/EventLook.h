// How an event is named and pictured, by its kind and its season.
#pragma once
#include "events/EventTheme.h"
#include "events/EventType.h"

namespace EventLook {

QString TextOf(const GameEvent &event, const char *term); // one of its kind's row
QString TitleOf(const GameEvent &event);
QString DescriptionOf(const GameEvent &event);
QString CategoryOf(const GameEvent &event);
QString DifficultyOf(const GameEvent &event); // empty where it has none

QString IconOf(const GameEvent &event);
QString PictureOf(const GameEvent &event);     // that lies behind its name
QString PictureOfKind(const GameEvent &event); // whatever the season
QString PictureOfSeason(EventTheme theme);     // empty for one that has none

} // namespace EventLook
