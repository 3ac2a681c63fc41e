// A row of the speed-up window: an item that shortens the job, or one of the other ways to end it. Drawn by
// SpeedUpRow.qml.
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/widgets/Rows.h"

class UISpeedUpItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIDisplayAmountItem, _itemDisplay)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(Button, _multipleUseButton)
    SCENE_REF(Button, _button)

  public:
    enum class Kind { FreeSpeedup, InstantComplete, VideoAd, SpeedUp };

    using Action = std::function<void(int count, Button *tapped)>;

    void SetItem(const Item &item, int multipleUseCount, Action use);
    void SetFreeSpeedup(int secondsToWait, Action use);
    void SetInstantComplete(int goldCost, Action use);
    void SetVideoAd(int timeLeft, Action watch);

  private:
    void Show(const QString &icon, const QString &title, const QString &description);
    void SetButton(const QString &text, Button::Kind kind, const QString &icon, Action action);
};
