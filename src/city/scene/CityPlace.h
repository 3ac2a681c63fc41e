// What the player can tap in the city: one of its tiles, or a shop. Above its picture hangs a badge while something
// there waits for the player.
#pragma once
#include "city/scene/CityPicture.h"
#include "platform/Component.h"
#include "platform/Json.h"
#include "platform/Later.h"
#include "ui/controls/Label.h"

class CityPlace : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(CityPicture, _buildingImage)
    SCENE_REF(QQuickItem, _marks) // names, levels and badges, which lie above all buildings
    SCENE_REF_LATER(QQuickItem, _badge)
    SCENE_REF_LATER(Label, _buildingName) // seen from near
    Q_PROPERTY(QString notification READ Notification NOTIFY notificationChanged) // the badge's picture

  public:
    virtual void OnTileClick() = 0;

    void PutOn(QPointF plot, QQuickItem *markLayer);
    void ShowName(bool isNear);
    void Press() { StartRoutine(IPress()); } // gives way under the finger

    virtual bool IsHitBy(QPointF point) const; // in the city's picture
    virtual void SetInSight(const QRectF &sight);
    bool IsInSight() const { return isInSight_; }
    // All together or none: half a mark that peeps out from under the overlay is no help.
    void ShowMarksBeside(const std::vector<QRectF> &covered);
    const QString &Notification() const { return notification_; }

  signals:
    void notificationChanged();

  protected:
    void OnDisable() override;  // nothing stays half moved
    virtual void UpdateMarks(); // in sight only: what nobody sees isn't made
    virtual QString Name() const = 0;
    void SetNotification(const QString &sprite); // none: no badge
    void LogOnClick(json::value type);

  private:
    bool isInSight_ = false;
    QString notification_;
    Routine<> IPress();
    Routine<> IPopUp();
};
