// The resources in the alliance's storage, with their capacity, and its loyalty points.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

// Drawn by StockRow.qml.
class UIAllianceStock : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _amount)
    SCENE_REF(ProgressBar, _room)

  public:
    void Set(const QString &icon, const QString &name, std::int64_t amount, std::int64_t capacity); // 0: no limit
};

class UIModalAllianceWarehouse : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _stocks)
    SCENE_REF(Button, _infoButton)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetData();
    void ShowTooltip();
};
