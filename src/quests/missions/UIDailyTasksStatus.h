// A bar with the day's points, and along it the chests that they open. Drawn by DailyTasksPanel.qml.
#pragma once
#include "platform/Component.h"
#include "ui/celebration/RunningNumber.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/ChestButton.h"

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
    RunningNumber points_;
};
