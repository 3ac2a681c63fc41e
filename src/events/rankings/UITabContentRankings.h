// A player's places in the kingdom's leaderboards: a tab of "Window - Player Profile".
#pragma once
#include "events/rankings/UIRankingsTypeButton.h"
#include "ui/notices/UILoadingNote.h"

class UITabContentRankings : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIRankingsTypeButton, _power)
    SCENE_REF(UIRankingsTypeButton, _resources)
    SCENE_REF(UIRankingsTypeButton, _troops)
    SCENE_REF(UIRankingsTypeButton, _monsters)
    SCENE_REF(UILoadingNote, _note)

  protected:
    void Awake() override;
    void OnEnable() override;
};
