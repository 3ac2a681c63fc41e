// What a storehouse protects, or what a farm, mine or house earns: the panel of the buildings that are not used in any
// other way.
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
