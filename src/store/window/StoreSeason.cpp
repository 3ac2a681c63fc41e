#include "store/window/StoreSeason.h"
#include "events/EventTheme.h"

namespace StoreSeason {

QString Background() {
    switch (GameManager::EventTheme) {
    case EventTheme::Halloween:
        return "halloween-background";
    case EventTheme::Christmas:
        return "christmas-background";
    case EventTheme::stPatrick:
        return "stpatrick-background";
    case EventTheme::ThanksGiving:
    case EventTheme::BlackFriday:
        return "blackfriday-background";
    case EventTheme::easter:
    case EventTheme::Spring:
        return "spring-easter-background";
    case EventTheme::gettysburg:
        return "fourthofjuly-background";
    case EventTheme::Valentine:
        return "valentines-background";
    default:
        return {};
    }
}

QString Decoration() {
    switch (GameManager::EventTheme) {
    case EventTheme::Halloween:
        return "halloween-decoration";
    case EventTheme::Christmas:
        return "christmas-decoration";
    case EventTheme::stPatrick:
        return "stpatrick-decoration";
    case EventTheme::easter:
    case EventTheme::Spring:
        return "spring-easter-decoration";
    case EventTheme::fourthofjuly:
    case EventTheme::gettysburg:
        return "fourthofjuly-decoration";
    default:
        return {};
    }
}

} // namespace StoreSeason
