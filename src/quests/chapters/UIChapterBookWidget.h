// The current chapter, shown above the city: its progress, and the button that opens the book. Guides beginners there.
// Drawn by ChapterBookWidget.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

class UIChapterBookWidget : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _adviserButton) // with the adviser's picture
    SCENE_REF(Button, _button)
    SCENE_REF(Label, _chapterNumberLabel)
    SCENE_REF(Label, _chapterTitleLabel)
    SCENE_REF(QQuickItem, _rewardDot) // a task's reward or the chest can be collected

  public:
    void RefreshWidget();

  signals:
    void progressed(); // another task is done

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void PointAtBook();
    void PointAtReward(); // at the book, if it has one for a beginner
    Routine<> IPointAtBook();

    FrameLoop::Pending check_;
    std::pair<int, std::ptrdiff_t> shown_; // the chapter, and how many of its tasks are done
};
