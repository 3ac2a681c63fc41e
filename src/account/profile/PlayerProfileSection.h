// The leaves of a profile. Others than the player see only what is meant for them.
#pragma once
#include "account/profile/ProfileContent.h"
#include "platform/Component.h"
#include "ui/widgets/TabsControl.h"

class PlayerProfileSection : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(QQuickItem, _tabHolder)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowTabs();
    void SetActiveTab(int tab);

    Panels _panels;
    std::vector<PlayerProfileTab> _visibleTabs;
};
