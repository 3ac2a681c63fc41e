// The list of running jobs, which also has a row for each idle queue. If there are more than three rows, it shows two
// or all of them.
#pragma once
#include "overlay/UIComponentQueueDisplayItem.h"
#include <QQmlComponent>

class UIComponentQueueDisplay : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQmlComponent, _item)
    SCENE_REF(QQuickItem, _verticalLayoutGroup) // shows its children one below the other, in their order
    SCENE_REF(Button, _toggleCollapseButton)
    Q_PROPERTY(int rows READ ActiveTimers NOTIFY rowsChanged)
    Q_PROPERTY(bool isOpen MEMBER isOpen_ NOTIFY rowsChanged) // shows all rows

  public:
    using Row = UIComponentQueueDisplayItem;

    void Init(); // clears the list for a new session, whose jobs are added one by one
    void DisplayTimer(const std::shared_ptr<QueueTimer> &timer);
    void ToggleCollapse();
    void ForceToggleCollapse(bool isCollapsed); // true collapses the list; not in use
    int ActiveTimers() const { return static_cast<int>(rows_.size()); }
    const std::vector<Row *> &Rows() const { return rows_; } // as shown, from the top

  signals:
    void rowsChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    Row *TakeRow();
    void FreeRow(std::size_t index);
    void RemoveIdle(Row::Idle queue);
    void AddIfIdle(Row::Idle queue);
    void ShowSecondBuilder();
    void RefreshIdleRows();
    void AddIdleRows();
    void CheckVideoAdsIndicator();
    void Tick();
    void SortQueueDisplay();
    void Fold(); // shows two rows only

    std::vector<Row *> rows_, pool_;
    FrameLoop::Pending refresh_;
    bool isOpen_ = false;
};
