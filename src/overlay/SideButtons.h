// The round buttons at the overlay's edge. Most are only visible while they have something to offer.
#pragma once
#include "platform/Lazy.h"
#include "ui/controls/Label.h"
#include "ui/widgets/SideButton.h"
#include "ui/widgets/UIComponentRedDot.h"

// Helps all members of the alliance at once. Only visible in the city.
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

// Warns of armies on their way to the city, with the icon of the most dangerous one and the time until it arrives.
class UIComponentIncomingMarchesButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)

  public:
    void UpdateView();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTimeLeft();
    std::optional<double> arrival_; // by FrameLoop::Now()
};

// The frame around the screen while armies are on their way to the city: red if one of them is hostile, else blue.
class IncomingMarchFrame : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_LAZY(QQuickItem, _frame)
    Q_PROPERTY(bool isHostile MEMBER isHostile_ NOTIFY isHostileChanged)

  signals:
    void isHostileChanged();

  protected:
    void OnEnable() override;

  private:
    void UpdateView();
    bool isHostile_ = false;
};

// Shows the number of the player's marches and their maximum.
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

// Switches between the city and the kingdom map. While a window covers them, a tap only closes it.
class UIComponentSwitchViewButton : public SideButton {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isMapLoading MEMBER isMapLoading_ NOTIFY isMapLoadingChanged) // shows a spinner

  signals:
    void isMapLoadingChanged();

  protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override; // when the screens exist

  private:
    void CheckSwitchButtonState();
    void ShowWhereItLeads();
    FrameLoop::Pending check_;
    bool isMapLoading_ = false;
};
