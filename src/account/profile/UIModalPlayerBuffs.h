// "Modal - Player Buffs": all of the player's bonuses, by category.
#pragma once
#include "bonuses/Bonuses.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/Rows.h"

// A bonus, or the heading of a category. Drawn by PlayerBuff.qml.
class UIPlayerBuff : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(UIComponentDynamicValuesRow, _row)

  public:
    void SetHeader(const QString &title);
    void Set(Bonuses::Type type);
};

class UIModalPlayerBuffs : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _list)

  protected:
    void OnShow() override;
};
