// Resources that were seen, won, lost or paid. Drawn by ReportResources.qml.
#pragma once
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIReportComponentResources : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(RowRepeater, _resources)

  public:
    void Set(const OrderedMap<int, std::int64_t> &amounts, bool areLost = false); // by type; hidden without any
};
