// The reports of one group by day: what the player's marches have gathered, or what was traded. Pulling past the end
// loads older ones. Drawn by MailGroup.qml.
#pragma once
#include "messaging/reports/blocks/ReportWithItems.h"
#include "ui/widgets/Rows.h"
#include <set>

// One report. The newest of a day also shows the date above it. Drawn by GroupReportRow.qml.
class UIGroupComponentItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _day)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _textLabel)
    SCENE_REF(Label, _hourLabel)
    SCENE_REF(QQuickItem, _isNewIcon)
    SCENE_REF(Button, _coordsButton)
    SCENE_REF(RowRepeater, _items)

  public:
    void Set(const MailThreadGroup &group, std::size_t index, bool isNew);

  private:
    using Tiles = std::vector<std::function<void(UIDisplayAmountItem &)>>;
    void SetAsGatherResources(Node details);
    void SetAsTradeResources(Node details);
    void ShowTiles(Tiles tiles);
};

class UIMailGroupView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scrollArea)

  public:
    void Show(std::shared_ptr<MailThreadGroup> group);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();

    std::shared_ptr<MailThreadGroup> CurrentGroup;
    std::set<std::uint32_t> new_; // reports that were unread when the group was opened, or have come since
};
