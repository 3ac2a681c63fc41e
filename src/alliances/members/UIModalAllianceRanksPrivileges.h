// "Modal - Alliance Ranks Privileges": what the members of a rank may do.
#pragma once
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIModalAllianceRanksPrivileges : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(RowRepeater, _privileges)
    SCENE_REF(QQuickItem, _advice) // shown for the leader's rank
    SCENE_REF(Image, _adviser)

  public:
    static void Open(int rank);
    void SetRank(int rank);
};
