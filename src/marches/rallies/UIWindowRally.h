// The panel of the hall of war: the rallies of the player's alliance, and those against it.
#pragma once
#include "marches/Rally.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/TabsControl.h"

class UIWindowRally : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _toggleGroup)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(QQuickItem, _emptyScreen)
    SCENE_REF(Label, _emptyTitle)
    SCENE_REF(Label, _emptySubTitle)
    SCENE_REF(Button, _joinButton)

  public:
    enum Tab { Offensive, Defensive };
    void ShowTab(Tab tab);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void LoadView();
    std::vector<std::uint64_t> data_; // ids
};
