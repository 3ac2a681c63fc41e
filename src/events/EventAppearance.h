// Texts and pictures of an event, which depend on its type and season.
#pragma once
#include "events/EventTheme.h"
#include "events/EventType.h"

namespace EventAppearance {

QString TextOf(const GameEvent &event, const char *term); // for a term of its EventTypeInfo::Appearance
QString TitleOf(const GameEvent &event);
QString DescriptionOf(const GameEvent &event);
QString CategoryOf(const GameEvent &event);
QString DifficultyOf(const GameEvent &event); // empty if it has none

QString IconOf(const GameEvent &event);
QString PictureOf(const GameEvent &event);     // the background of its name
QString PictureOfType(const GameEvent &event); // regardless of the season
QString PictureOfSeason(EventTheme theme);     // empty for seasons without one

} // namespace EventAppearance
