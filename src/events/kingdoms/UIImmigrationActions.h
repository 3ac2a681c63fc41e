// The kingdoms to which the player can move permanently. Drawn by UIImmigrationActions.qml.
#pragma once
#include "events/EventContent.h"
#include "events/kingdoms/ImmigrationKingdom.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class ScrollList;

class UIEventImmigrationListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _kingdomName)
    SCENE_REF(Label, _kingdomStatus)
    SCENE_REF(QQuickItem, _topKingdomIndicator)
    SCENE_REF(Button, _immigrateButton)

  public:
    void Set(const ImmigrationKingdom &kingdom, bool isOpen);
};

class UIImmigrationActions : public EventPanel {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _kingdoms)

  public:
    void Set(const GameEvent &event) override;

  private:
    std::vector<ImmigrationKingdom> kingdoms_;
};
