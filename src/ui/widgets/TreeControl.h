// A tree of things to learn step by step: research, a commander's skills. A table sets the place of each entry; lines
// lead to an entry from those that it needs. Drawn by TreeView.qml.
//
//     _tree->SetEntries(places, {.needs = NeedsOf, .describe = EntryOf, .tap = [this](int type) { … }});
//     _tree->Refresh(); // after levels have changed
#pragma once
#include "platform/OrderedMap.h"
#include "ui/celebration/Glory.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/UIComponentRedDot.h"
#include <QVariantList>

struct TreePlace {
    int type;
    double column; // 1.5 is between the second and the third
    int row;
};

// What an entry shows.
struct TreeEntry {
    QString title, icon;
    int level = 0, maxLevel = 0;
    bool isLocked = false;            // something else is needed first
    std::optional<bool> leadsOn = {}; // whether the lines that leave it are lit; by default, if it isn't locked
    bool isInProgress = false, isNew = false, isRecommended = false;
    int count = 0; // for its badge
};

// One entry. Drawn by TreeItem.qml; a window that shows a single one fills it by itself.
class UITreeItemListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _progressText)
    SCENE_REF(Button, _button)
    SCENE_REF(QQuickItem, _statusInProgress)
    SCENE_REF(QQuickItem, _statusNew)
    SCENE_REF(QQuickItem, _statusLocked)
    SCENE_REF(Image, _icon)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(QQuickItem, _recommendedItem)
    SCENE_REF(UIComponentRedDot, _notificationCount)

  public:
    void Set(const TreeEntry &entry);
};

class TreeControl : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _items)
    SCENE_REF(QQuickFlickable, _scrollRect)
    SCENE_REF(Glory, _glory) // around the entry that has just reached a higher level
    Q_PROPERTY(qreal cellWidth MEMBER cellWidth_ NOTIFY cellChanged)
    Q_PROPERTY(qreal cellHeight MEMBER cellHeight_ NOTIFY cellChanged)
    Q_PROPERTY(qreal gap MEMBER gap_ NOTIFY cellChanged) // below a cell, where the lines run
    // As rectangles without thickness.
    Q_PROPERTY(QVariantList darkLines MEMBER darkLines_ NOTIFY linesChanged)
    Q_PROPERTY(QVariantList litLines MEMBER litLines_ NOTIFY linesChanged)
    Q_PROPERTY(int rows READ Rows NOTIFY rowsChanged)

  public:
    struct Callbacks {
        std::function<std::vector<int>(int type)> needs; // may include entries of another tree
        std::function<TreeEntry(int type)> describe;
        std::function<void(int type)> tap;
    };

    void SetEntries(std::vector<TreePlace> places, Callbacks callbacks); // fills the tree and scrolls to its top
    void Refresh();
    UITreeItemListing *Find(int type) const; // null if it isn't in this tree
    void CenterOn(int type);

  signals:
    void cellChanged();
    void linesChanged();
    void rowsChanged();

  protected:
    void Awake() override;
    void updatePolish() override { DrawLines(); } // the height of a name has changed

  private:
    int Rows() const;
    void DrawLines();
    qreal LaneBetween(const TreePlace &from, const TreePlace &to) const;
    QPointF TopOf(const TreePlace &place) const;

    std::vector<TreePlace> places_;
    OrderedMap<int, int> levels_; // by type, as shown
    Callbacks callbacks_;
    qreal cellWidth_ = 0, cellHeight_ = 0, gap_ = 0;
    QVariantList darkLines_, litLines_;
};
