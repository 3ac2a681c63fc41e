// One player's troops at a place, or on their way there: a row that expands to show them all. Drawn by TroopsRow.qml,
// in a column or a list. The window decides whether they can be sent home or sped up, and sets that in the row's data.
#pragma once
#include "platform/Component.h"
#include "research/TroopsData.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

class QueueTimer;

struct ExpandableListItemData {
    int UserId = 0; // the owner; a refresh for the same one keeps the row expanded or collapsed
    QString Title;  // the player's name
    int TroopAmount = 0;
    std::vector<::TroopsData::TroopData> TroopsData;
    bool AreEstimated = false;
    std::optional<DateTime> ArrivesAt; // while they march
    bool IsRallied = false;            // has arrived where a rally gathers
    bool OpenExpanded = false;

    QString SendHomeText;
    std::function<void()> SendHome;    // shows its button, if set
    std::shared_ptr<QueueTimer> March; // shows a button to speed it up, if set

    std::pair<int, QString> Key() const { return {UserId, Title}; }
};

class UIExpandableTroopsItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _troopsAmount)
    SCENE_REF(Countdown, _timer)
    SCENE_REF(QQuickItem, _ralliedIndicator)
    SCENE_REF(Button, _toggleButton)
    SCENE_REF(Button, _sendHomeButton)
    SCENE_REF(Button, _speedUpButton)
    SCENE_REF(RowRepeater, _grid)
    Q_PROPERTY(bool expanded READ IsExpanded NOTIFY expandedChanged)

  public:
    void SetData(ExpandableListItemData data);
    bool IsExpanded() const { return _isExpanded; }

  signals:
    void expandedChanged();

  protected:
    void Awake() override;

  private:
    void SetExpanded(bool isExpanded);

    ExpandableListItemData _data;
    bool _isExpanded = false;
};

// Troops of one tier and type.
class UIGarrisonTroopItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _troopName)
    SCENE_REF(Label, _troopCount)
    SCENE_REF(Image, _troopImage)

  public:
    void Setup(const TroopsData::TroopData &troops, bool areEstimated);
};
