// Stands before the choice of troops for a rally: when it starts, and which troops are wanted. Drawn by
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
    static constexpr int timeOptions[] = {5, 15, 30, 60, 480}; // minutes

    int RallyRecommendedTroops = 0; // a type; 0 for any
    std::function<void(int minutes)> OnTimeChosen;

    // What the rally is against may be gone in so many seconds; 0 when it stays. The commander saves some time.
    void Ask(int remainingSeconds, const Commander *commander);
    void SetCommander(const Commander *commander);

  private:
    void ShowTimes();
    void ShowTroops();
    void Choose(int minutes);
    int remainingSeconds_ = 0;
    int savedSeconds_ = 0;
};
