// The titles of a kingdom's wonder: who holds them and what they bring. For a king who looks at another player's city:
// the titles that the king can grant to that player.
#pragma once
#include "map/MapDefinitions.h"
#include "map/MapEvents.h"
#include "map/MapObjects.h"
#include "map/TileScreen.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

// One title. Drawn by WonderTitleRow.qml.
class UIComponentWonderTitle : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _bonuses)
    SCENE_REF(Label, _player)
    SCENE_REF(Image, _image)
    SCENE_REF(Button, _button)

  public:
    // A tap offers to grant the title to the player with that id, unless they hold it already; 0 for nobody.
    void SetData(int titleKingdomId, int titleId, const WonderTitle &details, bool isSuperWonder, int player);
    static QString BonusesText(const WonderTitle &title, const QString &separator);
};

class UIWindowWonderInfo : public TileScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _tip)
    SCENE_REF(QQuickItem, _kingContainer)
    SCENE_REF(Label, _noKing)
    SCENE_REF(Label, _kingName)
    SCENE_REF(Label, _bonus)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Button, _locationButton)
    SCENE_REF(Button, _reinforcementsButton)
    SCENE_REF(ScrollList, _scrollRect)
    SCENE_REF(UILoadingNote, _note)

  public:
    enum class ViewType { WonderInfo, AssignTitles };
    static void Open(ViewType view, const WorldTile &tile); // tile: of a wonder or of a player's city

  protected:
    void Awake() override;
    void OnEnable() override;
    void OnShow() override;
    void OnTileChanged() override;

  private:
    struct Row {
        int kingdom, id;
        bool isSuper;
    };
    void LoadTitles();
    void UpdateWonderTitles();
    void AddTitles(int kingdom, bool isSuper);
    void ShowKing(const WonderCacheResource &wonder);

    ViewType _viewType = ViewType::WonderInfo;
    int _kingdomId = 0;
    bool _isSuperWonder = false;
    std::vector<Row> rows_;
};
