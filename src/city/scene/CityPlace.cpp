#include "city/scene/CityPlace.h"
#include "net/RequestManager.h"
#include "platform/QtInternals.h"
#include "platform/Tween.h"
#include <cmath>

void CityPlace::PutOn(QPointF plot, QQuickItem *markLayer) {
    setPosition(plot);
    setZ(plot.y()); // nearer places cover those behind them
    _marks->setParentItem(markLayer);
    _marks->setPosition(plot);
    _marks->setZ(-plot.y()); // the badge of a nearer building must not cover a level
}

void CityPlace::ShowName(bool isNear) {
    if (isNear) _buildingName->setText(Name());
    _buildingName.SetVisible(isNear);
}

Routine<> CityPlace::IPress() {
    co_await Tween(0.22, QEasingCurve::Linear, [this](double t) { setScale(1 + 0.07 * std::sin(t * M_PI)); });
}

void CityPlace::OnDisable() {
    setScale(1);
    if (QQuickItem *badge = _badge.IfCreated()) badge->setScale(1);
}

// Tests the building without its shadow, and the badge.
bool CityPlace::IsHitBy(QPointF point) const {
    const QPointF at = point - position(), corner = _buildingImage->position();
    const QQuickItem *badge = _badge.IfCreated();
    constexpr qreal front = 33; // how far the plot reaches to the front
    return (std::abs(at.x()) < -0.7 * corner.x() && at.y() < front && at.y() > 0.9 * corner.y())
           || (badge && badge->isVisible() && QRectF(badge->position(), badge->size()).contains(at / _marks->scale()));
}

void CityPlace::SetInSight(const QRectF &sight) {
    const QRectF picture(position() + _buildingImage->position(), _buildingImage->size());
    const bool wasInSight = std::exchange(isInSight_, sight.intersects(picture));
    _buildingImage->SetInSight(isInSight_ && !_buildingImage->sprite().isEmpty());
    if (isInSight_ && !wasInSight) UpdateMarks();
}

void CityPlace::ShowMarksBeside(const std::vector<QRectF> &covered) {
    const auto isCovered = [&](const QQuickItem *mark) {
        const QRectF place(mark->position() * _marks->scale(), mark->size() * _marks->scale());
        return mark->isVisible()
               && std::ranges::any_of(
                   covered, [at = place.translated(position())](const QRectF &area) { return area.intersects(at); });
    };
    const bool shown = isInSight_ && std::ranges::none_of(_marks->childItems(), isCovered);
    if (QtInternals::IsCulled(*_marks) == shown) QtInternals::SetCulled(*_marks, !shown);
}

void CityPlace::SetNotification(const QString &sprite) {
    if (sprite == notification_) return;
    const bool isNew = std::exchange(notification_, sprite).isEmpty();
    emit notificationChanged();
    if (!isInSight_) return;
    UpdateMarks();
    if (isNew && IsActive()) StartRoutine(IPopUp());
}

void CityPlace::UpdateMarks() { _badge.SetVisible(!notification_.isEmpty()); }

Routine<> CityPlace::IPopUp() {
    co_await Tween(0.35, QEasingCurve::OutBack, [this](double t) { _badge->setScale(t); });
}

void CityPlace::LogOnClick(json::value type) { RequestManager::LogMetric("tapOnTile", {{"type", std::move(type)}}); }

#include "moc_CityPlace.cpp"
