// One player's troops that stand somewhere or are on their way there: in a rally, a garrison or a wonder. A tap shows
// them kind by kind. Drawn by TroopsRow.qml.
#pragma once
#include "marches/IncomingMarch.h"
#include "platform/Component.h"
#include "research/TroopsData.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Countdown.h"

struct ExpandableListItemData {
    QString Title;
    std::int64_t TroopAmount = 0;
    std::vector<TroopsData::TroopData> Troops;
    std::optional<BaseIncomingMarch> March; // none once they have arrived
    bool OpenExpanded = false;
    bool IsInRally = false; // marks who has arrived

    // Sends them home, or calls them back. None when the player may do neither.
    QString SendHomeText;
    std::function<void()> SendHome;
};

class UIExpandableTroopsItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _troopsAmount)
    SCENE_REF(Countdown, _timer)
    SCENE_REF(QQuickItem, _ralliedIndicator)
    SCENE_REF(Button, _toggleButton)
    SCENE_REF(RowRepeater, _troops)
    SCENE_REF(Button, _sendHomeButton)
    SCENE_REF(Button, _speedUpButton)
    Q_PROPERTY(bool expanded MEMBER isExpanded_ NOTIFY expandedChanged)

  public:
    void SetData(const ExpandableListItemData &data);

  signals:
    void expandedChanged();

  protected:
    void Awake() override;

  private:
    void Expand(bool isExpanded);
    ExpandableListItemData data_;
    bool isExpanded_ = false;
};
