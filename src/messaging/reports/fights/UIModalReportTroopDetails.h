// "Modal - Report Troop Details": the participants of each side, with the losses of each kind of troop.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "messaging/reports/blocks/UIReportComponentCommander.h"
#include "messaging/reports/fights/FightReports.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIModalReportTroopDetails : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(ScrollList, _members)

  public:
    // A battle between players, or a rally against a fort, which has one side only.
    static void Open(std::shared_ptr<const ReportFight> report);
    void Set(std::shared_ptr<const ReportFight> report);

  protected:
    void Awake() override;

  private:
    void SetTroops();

    std::shared_ptr<const ReportFight> report_;
    std::set<std::uint32_t> expanded_; // ids of members
};

// A participant, which can be expanded. Drawn by ReportMember.qml.
class UIReportTroopDetailsInfoListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _toggleButton)
    SCENE_REF(Label, _nameLabel)
    SCENE_REF(Label, _troopCountLabel)
    SCENE_REF(Label, _killedByLabel)
    SCENE_REF(Label, _injuredByLabel)
    SCENE_REF(QQuickItem, _commanderArea)
    SCENE_REF(UIReportComponentCommander, _commander)
    SCENE_REF(Button, _deadHeader)
    SCENE_REF(Button, _injuredHeader)
    SCENE_REF(Button, _imprisonedHeader)
    SCENE_REF(Button, _survivedHeader)
    SCENE_REF(RowRepeater, _troops)
    Q_PROPERTY(bool expanded MEMBER expanded_ NOTIFY expandedChanged)
    Q_PROPERTY(bool hasTroops MEMBER hasTroops_ NOTIFY expandedChanged)

  public:
    struct Shown {
        std::shared_ptr<const RallyMemberReport> member;
        std::optional<ScoutReportCommander> commander; // of the side's leader
        QString side;                                  // names a member without a name, as a wonder's own troops
        bool withPrisoners = true;                     // only shown to the side that lost them
    };
    void Set(const Shown &shown, bool isExpanded, std::function<void()> toggle);

  signals:
    void expandedChanged();

  protected:
    void Awake() override;

  private:
    bool expanded_ = false, hasTroops_ = false;
};

// The participant's losses of one kind of troop. Drawn by ReportMember.qml.
class UIReportTroopDetailsRowListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _troop)
    SCENE_REF(Label, _deadLabel)
    SCENE_REF(Label, _injuredLabel)
    SCENE_REF(Label, _imprisonedLabel)
    SCENE_REF(Label, _survivedLabel)
    SCENE_REF(QQuickItem, _separator)

  public:
    void Set(const TroopsData::TroopData &entry, const RallyMemberReport &member, bool isLast, bool withPrisoners);
};
