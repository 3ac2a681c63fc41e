// Shortens a running job by items, owned or bought, or ends it: for gold, for a video, or for nothing in a
// construction's last minutes.
#pragma once
#include "items/ItemsHandler.h"
#include "items/speedups/UISpeedUpItem.h"
#include "items/speedups/UISpeedupQueueTimer.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

class UIWindowSpeedup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _uiSpeedUpItemsHelper)
    SCENE_REF(UISpeedupQueueTimer, _timerDisplay)
    SCENE_REF(QQuickItem, _nothing) // says that there are no speed-ups for the job

  public:
    bool IsUninterrupted() const override { return true; }
    void Set(std::shared_ptr<QueueTimer> timer, bool isReinforcement);

  protected:
    void OnEnable() override;
    void OnHide() override { ticker_.Stop(); }

  private:
    struct Row {
        UISpeedUpItem::Kind kind;
        Item item; // for Kind::SpeedUp
    };

    void ShowJob();
    void CheckTimeLeft();
    void SetItems();
    void LeadToFreeButton();
    void SetupMultipleUse();
    void ShowRow(UISpeedUpItem &view, const Row &row);
    void UseItem(const Item &item, int count, Button *tapped);
    void FlyAway(const Item &item);
    Routine<> IFlyAway(QString icon, QPointF from);

    std::shared_ptr<QueueTimer> timer_;
    bool isReinforcement_ = false;
    std::vector<Row> _data;
    int _lastUsedItem = 0, multipleUseCount_ = 0; // how many more of it to offer
    bool isFree_ = false;
    FrameLoop::Pending toFree_;
    FrameLoop::Ticker ticker_;
};
