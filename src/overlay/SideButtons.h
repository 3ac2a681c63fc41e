// The round buttons at the overlay's edge. Each is there only when it has something to offer, except events and boosts.
#pragma once
#include "platform/Later.h"
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"
#include "ui/widgets/UIComponentRedDot.h"

// Helps all members of the alliance at once; in the city only.
class UIComponentHelpAllButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentRedDot, _notification)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateButtonState();
    void HelpAll();
};

// Warns of armies that head for the city, with the picture of the worst kind.
class UIComponentIncomingMarchesButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT

  public:
    void UpdateView();

  protected:
    void Awake() override;
    void OnEnable() override;
};

// The frame around the screen while armies head for the city: red when one of them is hostile.
class IncomingMarchFrame : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_LATER(QQuickItem, _frame)
    Q_PROPERTY(bool isHostile MEMBER isHostile_ NOTIFY isHostileChanged)

  signals:
    void isHostileChanged();

  protected:
    void OnEnable() override;

  private:
    void UpdateView();
    bool isHostile_ = false;
};

// How many armies are out, of how many that may be.
class UIComponentMarchMenuButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void UpdateButtonState();
};

// From the city to the kingdom and back; closes first what covers them.
class UIComponentSwitchViewButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override; // the screens exist by now

  private:
    void CheckSwitchButtonState();
    void ShowWhereItLeads();
    FrameLoop::Pending check_;
};
