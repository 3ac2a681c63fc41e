// Lets the player choose when a rally starts and which troops it wants, before the selection of troops. Drawn by
// RallyOptions.qml.
#pragma once
#include "platform/Component.h"
#include "ui/controls/FilledRows.h"
#include "ui/controls/ScrollList.h"
#include "ui/controls/Toggle.h"

class Commander;

class UIRallyOptionsSelector : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(RowRepeater, _times)
    SCENE_REF(RowRepeater, _troops)
    SCENE_REF(QQuickItem, _recommendedTroops)

  public:
    int RallyRecommendedTroops = 0; // a type; 0 for any
    std::function<void(int minutes)> OnTimeChosen;

    // remainingSeconds: until the target disappears or the battle ends, or 0 if neither will. The commander may shorten
    // the preparation.
    void Ask(int remainingSeconds, const Commander *commander);
    void SetCommander(const Commander *commander);

  private:
    void ShowTimes();
    void ShowTroops();
    void Choose(int minutes);
    int remainingSeconds_ = 0;
    int savedSeconds_ = 0;
};
