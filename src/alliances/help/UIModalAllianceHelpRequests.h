// The alliance's help requests, the player's own first, and the player's points for helping.
#pragma once
#include "alliances/AllianceHelp.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/controls/ScrollList.h"

// Drawn by HelpRow.qml.
class UIComponentAllianceHelp : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _playerName)
    SCENE_REF(Label, _description)
    SCENE_REF(ProgressBar, _helpCount)
    SCENE_REF(Button, _helpButton)

  public:
    void Set(const HelpRequest &request);
};

class UIModalAllianceHelpRequests : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ProgressBar, _pointsSlider)
    SCENE_REF(ScrollList, _scroller)
    SCENE_REF(QQuickItem, _nobodyToHelp)
    SCENE_REF(Button, _helpAllButton)
    Q_PROPERTY(int alliancePointsLimit MEMBER alliancePointsLimit NOTIFY alliancePointsLimitChanged)

  public:
    int alliancePointsLimit = 10000;

  signals:
    void alliancePointsLimitChanged();

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    void Set();
    void SetAlliancePoints();

    std::vector<HelpRequest> requests_;
};
