// One of the city's resources with its amount; a tap opens the window where the player gets more of it. Drawn by
// ResourcePlate.qml.
#pragma once
#include "ui/controls/Button.h"

class ResourceButton : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ResourceType resourceType READ resourceType WRITE setResourceType NOTIFY resourceTypeChanged)
    Q_PROPERTY(bool isRunningOut READ isRunningOut NOTIFY isRunningOutChanged)

  public:
    enum ResourceType { None, Food, Iron, Silver, Stone, Wood };
    Q_ENUM(ResourceType)

    explicit ResourceButton(QQuickItem *parent = nullptr);

    ResourceType resourceType() const { return resourceType_; }
    void setResourceType(ResourceType type);
    bool isRunningOut() const { return isRunningOut_; }
    void SetRunningOut(bool isRunningOut) { Set(isRunningOut_, isRunningOut, &ResourceButton::isRunningOutChanged); }

  signals:
    void resourceTypeChanged();
    void isRunningOutChanged();

  private:
    void Open() const;

    ResourceType resourceType_ = None;
    bool isRunningOut_ = false;
};
