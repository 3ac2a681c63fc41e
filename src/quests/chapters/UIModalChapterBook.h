// "Modal - Chapter Book": the tasks of the current chapter, and the chest at its end.
#pragma once
#include "items/UIDisplayAmountItem.h"
#include "quests/chapters/ChapterBook.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// One task. Drawn by ChapterTaskRow.qml.
class UIChapterBookMissionListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Button, _goButton)
    SCENE_REF(Button, _claimButton)
    SCENE_REF(QQuickItem, _claimedMark)
    SCENE_REF(RowRepeater, _rewards)
    Q_PROPERTY(bool isReady MEMBER isReady_ NOTIFY changed)

  public:
    void Set(const ChapterBookTask &task, int chapterId);

  signals:
    void changed();

  private:
    bool isReady_ = false;
};

class UIModalChapterBook : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _chapterTitle)
    SCENE_REF(Label, _chapterNumber)
    SCENE_REF(Image, _header)
    SCENE_REF(Image, _adviser)
    SCENE_REF(Button, _chestButton)
    SCENE_REF(Label, _chestTitle)
    SCENE_REF(ScrollList, _scroller)
    Q_PROPERTY(bool canOpenChest MEMBER canOpenChest_ NOTIFY changed)

  signals:
    void changed();
    void turned(); // to the next chapter

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void SetData();
    void ShowWhatIsNext();
    void OnChestClick();

    ChapterBook chapter_; // as shown
    bool canOpenChest_ = false;
};
