// The panel of buildings that only store or produce: what a storehouse protects, or what a farm, mine or house earns.
#pragma once
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIBuildingStats : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _title)
    SCENE_REF(RowRepeater, _statsGroup)

  protected:
    void OnEnable() override;

  private:
    struct Stat {
        QString text, value, icon = {};
    };
    void Show();
    void Set(const QString &title, std::vector<Stat> stats);
};
