// What lies over the kingdom map only: the ways to other places of it, and the compass that points home.
#pragma once
#include "core/Singleton.h"
#include "events/GameEvent.h"
#include "platform/Later.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

// Shown once the player's city is out of sight; a tap leads back to it.
class UIComponentMapHomeIndicator : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _label)
    SCENE_REF(QQuickItem, _arrow)
    SCENE_REF(Button, _button)

  public:
    void GoToCastle();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Point();
};

class MapUIView : public Component, public Qorn::Singleton<MapUIView> {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _jumpToKvKButton)
    SCENE_REF(Button, _openMiniMapKvKButton)
    SCENE_REF(Button, _openMiniMapAvAButton)
    SCENE_REF(Button, _openMiniMapOriginalKingdomButton)
    SCENE_REF(Button, _jumpToWarzoneButton)
    SCENE_REF(Button, _jumpToLandmarksButton)
    SCENE_REF(Button, _bookmarksButton)
    SCENE_REF(Button, _fullscreenToggleButton)
    SCENE_REF(Button, _searchCoordinates)
    SCENE_REF(Button, _searchMapButton)
    SCENE_REF(Button, _homeButton)
    Q_PROPERTY(bool isOnBattlefield MEMBER _isAvAMiniMap NOTIFY layoutChanged)
    Q_PROPERTY(bool isFullScreen READ IsFullScreen NOTIFY layoutChanged) // without what frames the map

  public:
    void SetButtonStates(); // when the map is shown, and when the player has moved to another kingdom
    void CenterOnCastle();
    void JumpToKvk();
    void JumpToWarZone();
    void JumpToLandmark(); // the next one at every call
    void OpenMiniMap(bool notUserOriginalKingdom);
    void OpenAvAMiniMap();
    void ToggleFullscreen();
    Q_INVOKABLE static void MakeRoom(double height);          // that the battlefield's score takes
    int GetMiniMapKingdom(bool notUserOriginalKingdom) const; // the number that players know

  signals:
    void layoutChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    static bool IsFullScreen();
    bool _isAvAMiniMap = false;
    std::size_t _focusedLandmarkIndex = 0;
    FrameLoop::Pending _check; // whether a window covers the map
};

// Where it lies in the main scene, once the player has been on the map.
class MapLayer : public Component {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;

  private:
    Later<MapUIView> overlay_{this, "Client/Overlay/MapOverlay.qml"};
};
