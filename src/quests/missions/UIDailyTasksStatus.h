// The day's points on a bar, and the chests that they open along it. Drawn by DailyTasksPanel.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

class UIDailyTaskChest : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int threshold MEMBER threshold_ NOTIFY changed)
    Q_PROPERTY(bool canCollect MEMBER canCollect_ NOTIFY changed)
    Q_PROPERTY(bool isCollected MEMBER isCollected_ NOTIFY changed)

  public:
    using Button::Button;
    void Set(int threshold);

  signals:
    void changed();

  private:
    void ShowTooltip() const;

    int threshold_ = 0;
    bool canCollect_ = false, isCollected_ = false;
};

class UIDailyTasksStatus : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Label, _description)
    SCENE_REF(RowRepeater, _chests)

  protected:
    void OnEnable() override;

  private:
    void Set();
};
