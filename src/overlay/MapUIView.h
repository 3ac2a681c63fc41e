// The part of the overlay that only the kingdom map has: buttons that lead to other places, and the compass.
#pragma once
#include "core/Singleton.h"
#include "events/GameEvent.h"
#include "platform/Lazy.h"
#include "ui/controls/Button.h"
#include "ui/controls/Label.h"

// The compass, shown while the player's city is out of sight. A tap leads back.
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
    Q_PROPERTY(bool isFullScreen READ IsFullScreen NOTIFY layoutChanged) // without the main overlay

  public:
    void SetButtonStates(); // shows the buttons for the player's kingdom and the current events
    void CenterOnCastle();
    void JumpToKvk();
    void JumpToWarZone();
    void JumpToLandmark(); // the next one at every call
    void OpenMiniMap(bool notUserOriginalKingdom);
    void OpenAvAMiniMap();
    void ToggleFullscreen();
    Q_INVOKABLE static void MakeRoom(double height);          // for the battlefield's score
    int GetMiniMapKingdom(bool notUserOriginalKingdom) const; // returns the display number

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

// Contains the MapUIView in the main scene, and creates it when the map is first opened.
class MapLayer : public Component {
    Q_OBJECT
    QML_ELEMENT

  protected:
    void Awake() override;

  private:
    Lazy<MapUIView> overlay_{this, "Client/Overlay/MapOverlay.qml"};
};
