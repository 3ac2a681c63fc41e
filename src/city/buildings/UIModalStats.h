// "Modal - Stats": a table of what each level of a building or research gives, or of a commander's bonuses. Opens at
// the player's own level.
#pragma once
#include "city/City.h"
#include "city/buildings/StatTables.h"
#include "city/construction/UIDemolishBuildingButton.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// One row. Drawn by StatRow.qml.
class UIComponentStat : public Component {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString name READ Name NOTIFY changed)
    Q_PROPERTY(QStringList values READ Values NOTIFY changed)
    Q_PROPERTY(bool isNamed READ IsNamed NOTIFY changed)
    Q_PROPERTY(bool isHeader READ IsHeader NOTIFY changed)
    Q_PROPERTY(bool isCurrent READ IsCurrent NOTIFY changed)
    Q_PROPERTY(bool isStriped READ IsStriped NOTIFY changed)

  public:
    void Set(const StatTable::Row &row) {
        row_ = row;
        emit changed();
    }
    const QString &Name() const { return row_.name; }
    const QStringList &Values() const { return row_.values; }
    bool IsNamed() const { return row_.isNamed; }
    bool IsHeader() const { return row_.isHeader; }
    bool IsCurrent() const { return row_.isCurrent; }
    bool IsStriped() const { return row_.isStriped; }

  signals:
    void changed();

  private:
    StatTable::Row row_;
};

// The table, which opens at the player's own level. Drawn by StatTableView.qml.
class UIStatTable : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _scrollRect)
    SCENE_REF(UIComponentStat, _pinnedHeader) // repeats the last header scrolled out of sight

  public:
    void Show(std::vector<StatTable::Row> rows);
    void Update(std::vector<StatTable::Row> rows); // of the same table: keeps the scroll position

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void PinHeader();
    Routine<> ShowOwnLevel();

    std::vector<StatTable::Row> rows_;
};

// The panel of buildings without one of their own (BuildingContent.h).
class UIBuildingTable : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _description)
    SCENE_REF(UIStatTable, _table)

  protected:
    void OnEnable() override;

  private:
    void Show();
    Building shown_;
};

class UIModalStats : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _subject)
    SCENE_REF(Label, _description)
    SCENE_REF(UIStatTable, _table)
    SCENE_REF(UIDemolishBuildingButton, _demolishButton)

  public:
    void SetForBuildingStats(int buildingType, int tile); // marks the level of the building there
    void SetForCommander(std::uint32_t commanderId, std::optional<int> presetSlot);
    void SetForResearchStats(int research);
    void SetForAllianceResearch(const AllianceResearch &research);
    void SetForAllianceExpertise(const AllianceResearch &research);

  protected:
    void OnEnable() override;

  private:
    void Show(std::function<StatTable()> make);
    std::function<StatTable()> make_;  // the same table, with the news
    std::optional<Building> building_; // as shown; none for other tables
};
