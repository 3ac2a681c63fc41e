// The panel of the alliance window for players without an alliance, to join or found one.
#pragma once
#include "alliances/joining/UIViewCreateAlliance.h"
#include "ui/widgets/TabsControl.h"

class UIWindowChooseAlliance : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _gift) // for the player's first alliance
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(QQuickItem, _alliancesList)
    SCENE_REF(UIViewCreateAlliance, _createAlliance)

  public:
    enum ChooseAllianceTab { Join, Create };

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Show(int tab);
};
