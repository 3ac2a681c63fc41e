#include "city/scene/CityFeast.h"
#include "city/scene/CityMap.h"
#include "core/GameSwitcher.h"
#include "events/EventTheme.h"

CityFeast::CityFeast(QQuickItem *ground) : picture_(new CityPicture(this)) {
    setParent(ground);
    setParentItem(ground);
    setPosition(CityMap::Get().square);
    setZ(y()); // like the buildings
    picture_->setZ(-1);
}

QString CityFeast::Sprite() {
    switch (GameManager::EventTheme) {
    case EventTheme::Halloween:
        return "feast_halloween";
    case EventTheme::Christmas:
        return "feast_christmas";
    case EventTheme::Chinese:
        return "feast_new_year";
    case EventTheme::stPatrick:
        return "feast_luck";
    case EventTheme::easter:
    case EventTheme::Spring:
        return "feast_spring";
    case EventTheme::fourthofjuly:
    case EventTheme::gettysburg:
        return "feast_summer";
    default:
        return {};
    }
}

bool CityFeast::Refresh() {
    const QString sprite = Sprite();
    if (sprite == picture_->sprite()) return false;
    picture_->setSprite(sprite);
    picture_->LoadAhead(); // it is small
    // Its lights flicker only in the game in which all buildings are animated.
    SetPictures(GameSwitcherSettings::IsZeph() && !sprite.isEmpty() ? QStringList(sprite) : QStringList());
    return true;
}

void CityFeast::SetInSight(const QRectF &sight) {
    const QRectF place(position() + picture_->position(), picture_->size());
    isInSight_ = !picture_->sprite().isEmpty() && sight.intersects(place);
    picture_->SetInSight(isInSight_);
}
