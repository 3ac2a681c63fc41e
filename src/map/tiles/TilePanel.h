// What the panels of the tile window have in common: each shows the tile of the window.
// A panel gets the width of the window and says by its implicit height how high it wants to be.
#pragma once
#include "map/KingdomTile.h"
#include "map/PlayerMap.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

// The tile's picture, its name and place, and the buttons that copy and keep the place. Drawn by TileHead.qml.
class UITileHead : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _owner)
    SCENE_REF(Image, _picture)
    SCENE_REF(Image, _portrait)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _coordinates)
    SCENE_REF(Button, _copyCoordinates)
    SCENE_REF(Button, _bookmark)

  public:
    void Set(const WorldTile &tile, const QString &title, const QString &portrait = {});
    void SetOwner(std::function<void()> open); // what a tap on the picture tells
    // Offers to keep the place, if it is not among the bookmarks. Without a free slot the player is told so, or offered
    // more of them.
    void SetBookmark(const QString &name, Bookmark::AvatarType label, bool offersSlots);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowBookmark();

    QPoint place_;
    std::function<void()> keep_;
};

class TilePanel : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(UITileHead, _head)

  public:
    void SetTile(const WorldTile &tile); // before it is seen, and again at all news

  protected:
    void OnEnable() override;
    virtual void Show(const WorldTile &tile) = 0;
    const WorldTile &Tile() const { return *tile_; }

  private:
    std::optional<WorldTile> tile_;
};
