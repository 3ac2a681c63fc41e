// A button that is on or off: a switch, a check box, a tab.
#pragma once
#include "ui/controls/Button.h"

class Toggle : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToggleControl)
    Q_PROPERTY(bool isOn READ isOn WRITE setIsOn NOTIFY isOnChanged)
    // One of a group, such as a tab: a tap turns it on, and only the screen turns it off.
    Q_PROPERTY(bool oneOfMany READ oneOfMany WRITE setOneOfMany NOTIFY oneOfManyChanged)

  public:
    explicit Toggle(QQuickItem *parent = nullptr);

    bool isOn() const { return isOn_; }
    void setIsOn(bool isOn) { Set(isOn_, isOn, &Toggle::isOnChanged); }

    bool oneOfMany() const { return oneOfMany_; }
    void setOneOfMany(bool one) { Set(oneOfMany_, one, &Toggle::oneOfManyChanged); }

    void Click() override;

  signals:
    // On every change; clicked() comes only from the player.
    void isOnChanged();
    void oneOfManyChanged();

  protected:
    bool HasEffect() const override { return true; }

  private:
    bool isOn_ = false;
    bool oneOfMany_ = false;
};
