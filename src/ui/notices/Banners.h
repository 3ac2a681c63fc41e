// One line at the top of the screen that slides in, can be read and is gone.
#pragma once
#include "core/Singleton.h"
#include "platform/Later.h"
#include "ui/controls/Frame.h"
#include "ui/controls/Label.h"

class BriefBanner : public Frame {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, label)
};

// Where the map has jumped to.
class UIComponentCoordinatesNotification : public Component, public Singleton<UIComponentCoordinatesNotification> {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void ShowCoordinatesNotification(const QString &k, const QString &x, const QString &y);

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Later<BriefBanner> _banner{this, "Client/Ui/BriefBanner.qml"};
    routine::Owner display_;
};

// A notice of the device itself, such as one that arrived while the game runs.
class ErrorDisplay : public Component, public Singleton<ErrorDisplay> {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Display(const QString &message);

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Later<BriefBanner> _banner{this, "Client/Ui/BriefBanner.qml"};
    routine::Owner display_;
};
