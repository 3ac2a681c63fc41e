// A switch that the player turns on and off.
#pragma once
#include "ui/controls/Button.h"

class Toggle : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToggleControl)
    Q_PROPERTY(bool isOn READ isOn WRITE setIsOn NOTIFY isOnChanged)

  public:
    explicit Toggle(QQuickItem *parent = nullptr);

    bool isOn() const { return _isOn; }
    void setIsOn(bool isOn) { Set(_isOn, isOn, &Toggle::isOnChanged); }

  signals:
    // On every change; clicked() comes only from the player.
    void isOnChanged();

  private:
    bool _isOn = false;
};
