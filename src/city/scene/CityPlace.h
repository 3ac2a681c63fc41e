// What the player can tap in the city: a tile or a shop. A badge above it shows that there is something to do.
#pragma once
#include "city/scene/CityPicture.h"
#include "platform/Component.h"
#include "platform/Json.h"
#include "platform/Lazy.h"
#include "ui/controls/Label.h"

class CityPlace : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(CityPicture, _buildingImage)
    SCENE_REF(QQuickItem, _marks) // names, levels and badges, drawn above all buildings
    SCENE_REF_LAZY(QQuickItem, _badge)
    SCENE_REF_LAZY(Label, _buildingName)                                          // visible when zoomed in
    Q_PROPERTY(QString notification READ Notification NOTIFY notificationChanged) // the badge's picture

  public:
    virtual void OnTileClick() = 0;

    void PutOn(QPointF plot, QQuickItem *markLayer);
    void ShowName(bool isNear);
    void Press() { StartRoutine(IPress()); } // short feedback to a tap

    virtual bool IsHitBy(QPointF point) const; // in coordinates of the city's picture
    virtual void SetInSight(const QRectF &sight);
    bool IsInSight() const { return isInSight_; }
    // Hides all marks if the overlay covers a part of them: a half-hidden mark is useless.
    void ShowMarksBeside(const std::vector<QRectF> &covered);
    const QString &Notification() const { return notification_; }

  signals:
    void notificationChanged();

  protected:
    void OnDisable() override;  // resets interrupted animations
    virtual void UpdateMarks(); // called only in sight, to create no hidden marks
    virtual QString Name() const = 0;
    void SetNotification(const QString &sprite); // empty for no badge
    void LogOnClick(json::value type);

  private:
    bool isInSight_ = false;
    QString notification_;
    Routine<> IPress();
    Routine<> IPopUp();
};
