// "Modal - Event How To Get Points": the actions that earn points in an event, and how many.
#pragma once
#include "events/GameEvent.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/BaseScreen.h"

// Drawn by EventPointsRow.qml.
class UIEventPointsListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _requirement)
    SCENE_REF(Label, _points)

  public:
    void Set(const GameEvent &event, const QString &action, float points);
};

class UIModalEventHowToScorePoints : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _description)
    SCENE_REF(QQuickItem, _kvkCompetingStates) // the competing kingdoms, before a war starts
    SCENE_REF(Label, _kvkTitle)
    SCENE_REF(Label, _kvkDescription)
    SCENE_REF(RowRepeater, _kvkKingdomsHolder)
    SCENE_REF(RowRepeater, _pointsList)

  public:
    static void Open(int eventId);
    static bool HasActions(const GameEvent &event); // otherwise, the list would be empty
    void Set(const GameEvent &event);

  protected:
    void OnEnable() override;

  private:
    std::optional<GameEvent> event_;
};
