// The player's bookmarks by label: to go to the place, copy its coordinates, edit or delete it.
#pragma once
#include "map/PlayerMap.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"

// Drawn by BookmarkRow.qml.
class UIBookmarkItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _avatar)
    SCENE_REF(Label, _name)
    SCENE_REF(Label, _coordinates)
    SCENE_REF(Button, _delete)
    SCENE_REF(Button, _edit)
    SCENE_REF(Button, _goToLocation)
    SCENE_REF(Button, _copyCoordinates)

  public:
    void Set(const Bookmark &bookmark);
    static QString IconOf(Bookmark::AvatarType label);
};

class UIModalSavedBookmarks : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Toggle, _allTab)
    SCENE_REF(Toggle, _favouriteTab)
    SCENE_REF(Toggle, _friendTab)
    SCENE_REF(Toggle, _enemyTab)
    SCENE_REF(ScrollList, _scrollRect)
    SCENE_REF(QQuickItem, _noBookmarks)
    SCENE_REF(Button, _addBookmarks)

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();

    Bookmark::AvatarType _selectedTab = Bookmark::AvatarType::None; // None shows all
    std::vector<Bookmark> shown_;
};
