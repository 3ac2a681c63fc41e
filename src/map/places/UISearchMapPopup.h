// Finds the nearest monster, fort or resource field of a level on the map; each further tap shows the next one. The
// sheet lies at the bottom, so that the map stays visible and usable.
//
// - It begins at the level that the player has chosen last, or at one that suits the player. All fields share one, and
//   a quest's is forgotten when the sheet closes.
// - It leaves out places that other armies will reach first. Nearly emptied fields come last.
// - It stays open for the next army, as long as one can leave (marches/selection/Departure.cpp).
#pragma once
#include "map/MapCacheResource.h"
#include "map/places/UIComponentGoToCoordinates.h"
#include "ui/controls/Toggle.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/AmountControl.h"

// One kind of thing to search for.
class UISearchMapElement : public Toggle {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int resource MEMBER resource) // a MapCacheResource::ResourceType; Arena stands for coordinates
    Q_PROPERTY(QString description MEMBER description)

  public:
    using Toggle::Toggle;
    MapCacheResource::ResourceType Type() const { return static_cast<MapCacheResource::ResourceType>(resource); }

    int resource = 0;
    QString description;
};

class UISearchMapPopup : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _elements)
    SCENE_REF(Label, _searchElementDescription)
    SCENE_REF(Label, _sliderValue)
    SCENE_REF(QQuickItem, _searchResource)
    SCENE_REF(UIComponentGoToCoordinates, _searchOnMap)
    SCENE_REF(AmountControl, _level)
    SCENE_REF(Button, _search)

  public:
    using ResourceType = MapCacheResource::ResourceType;

    void Select(ResourceType type, int level = 0);

  protected:
    void Awake() override;
    void OnShow() override;
    void OnEnable() override;
    void OnHide() override;

  private:
    void BeginAt(int level); // drops what the last search has found; 0 stands for the player's own level
    void ShowLevel();
    void OnClickedSearch();
    Routine<> ISearch();
    Routine<> IFind(); // once everything in view has arrived and no window covers the map
    void Find();
    void LogResult() const; // also if nothing was found
    void ShowResult();
    void ShowNotification() const;

    ResourceType selectedResourceType = ResourceType::Monster;
    int CurrentLevel = 0;
    OrderedMap<ResourceType, int> chosenLevels_; // by the player, for each kind
    std::vector<MapRecord> resourcesOnMap;       // the first is shown
    routine::Owner search_;
};
