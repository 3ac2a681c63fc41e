// The boosts that the player has or can have: those of the town, of the troops, of a running event and of the alliance.
#pragma once
#include "bonuses/Booster.h"
#include "items/BoosterItems.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Countdown.h"
#include "ui/widgets/TabsControl.h"

struct BoosterUiData {
    BoosterItemData Definition;
    std::optional<Booster> ActiveBooster; // none when it does not run
};

// One boost. Drawn by BoosterRow.qml.
class UIBoosterItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Countdown, _timeLeft)
    SCENE_REF(Button, _getButton)
    Q_PROPERTY(bool isRunning MEMBER isRunning NOTIFY isRunningChanged)

  public:
    bool isRunning = false;

    void SetData(const BoosterUiData &data, std::function<void()> atEnd);

  signals:
    void isRunningChanged();

  private:
    void SetText(const QString &icon, const QString &title, const QString &description);
    void SetGetButton(std::function<void()> get); // none hides the button
};

class UIWindowBoosters : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(Label, _globalBuffTabLabel)
    SCENE_REF(Label, _customDescription)
    SCENE_REF(Button, _goToSwButton)

  public:
    using BoosterType = BoosterItemData::BoosterType;

    void LoadView();
    const std::vector<BoosterUiData> &Boosters() const { return _data; }

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnHide() override { _viewType = BoosterType::Town; }

  private:
    void ShowTabs();

    std::vector<BoosterType> _tabs;
    std::vector<BoosterUiData> _data;
    BoosterType _viewType = BoosterType::Town;
};
