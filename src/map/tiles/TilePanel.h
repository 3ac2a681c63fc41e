// Base of the panels in the tile window, each of which shows the window's tile. The window sets a panel's width; the
// panel sets its implicit height. If that exceeds the room, the window scrolls.
#pragma once
#include "map/KingdomTile.h"
#include "map/PlayerMap.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

// The tile's picture, name and coordinates, with buttons to copy and bookmark the place. Drawn by TileHead.qml.
class UITileHead : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _owner)
    SCENE_REF(Image, _picture)
    SCENE_REF(Image, _portrait)
    SCENE_REF(Image, _side)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _coordinates)
    SCENE_REF(Button, _copyCoordinates)
    SCENE_REF(Button, _bookmark)

  public:
    void Set(const WorldTile &tile, const QString &title, const QString &portrait = {});
    void SetOwner(std::function<void()> open); // called on a tap on the picture
    void SetFigure(const QString &sprite);     // who stands there, large, instead of the place on the map
    // Shows the bookmark button, unless the place is a bookmark. Without a free slot, a tap tells the player so or,
    // with offersSlots, offers items for more.
    void SetBookmark(const QString &name, Bookmark::AvatarType label, bool offersSlots);

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void ShowBookmark();

    GridPosition place_;
    std::function<void()> keep_;
};

class TilePanel : public Component {
    Q_OBJECT
    QML_ANONYMOUS
    SCENE_REF(UITileHead, _head)
    Q_PROPERTY(qreal room MEMBER room_ NOTIFY roomChanged) // the greatest height that the window has for it

  signals:
    void roomChanged();

  public:
    void SetTile(const WorldTile &tile); // before it is shown, and on each change
    static void ShowWrongKingdom();      // the notice for what only players of that kingdom can do

  protected:
    void OnEnable() override;
    virtual void Show(const WorldTile &tile) = 0;
    const WorldTile &Tile() const { return *tile_; }

  private:
    std::optional<WorldTile> tile_;
    qreal room_ = 0;
};
