// A line at the top of the screen that appears for a few seconds.
#pragma once
#include "core/Singleton.h"
#include "platform/Lazy.h"
#include "ui/controls/Frame.h"
#include "ui/controls/Label.h"

class BriefBanner : public Frame {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, label)
};

// The coordinates that the map has jumped to.
class UIComponentCoordinatesNotification : public Component, public Singleton<UIComponentCoordinatesNotification> {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void ShowCoordinatesNotification(const QString &k, const QString &x, const QString &y);

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Lazy<BriefBanner> banner_{this, "Client/Ui/BriefBanner.qml"};
    routine::Owner display_;
};

// Any message. Not in use.
class ErrorDisplay : public Component, public Singleton<ErrorDisplay> {
    Q_OBJECT
    QML_ELEMENT

  public:
    static void Display(const QString &message);

  protected:
    void Awake() override { BecomeInstance(); }

  private:
    Lazy<BriefBanner> banner_{this, "Client/Ui/BriefBanner.qml"};
    routine::Owner display_;
};
