// One rally: its leader, its target, how many troops have joined, and its progress. A row of the rally list, and the
// head of the rally's own window. Drawn by RallyRow.qml.
#pragma once
#include "marches/Rally.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"

// One side of a rally. Drawn by RallySide.qml.
class UIRallyListItemPlayer : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Label, _name)
    SCENE_REF(Button, _playerButton)
    SCENE_REF(Image, _avatar)
    SCENE_REF(Image, _recommendedTroop)
    SCENE_REF(Label, _coordinates)
    SCENE_REF(Label, _distance)
    SCENE_REF(Button, _goToCoordinates)

  public:
    void SetRallyOwner(const RallySideLeader &leader, int recommendedTroops);
    void SetRallyTarget(const RallyTarget &target);

  private:
    void Set(const QString &name, const QString &avatar, const RallySideLeader &leader, bool isPlayer);
};

class UIRallyListItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIRallyListItemPlayer, _rallyOwner)
    SCENE_REF(UIRallyListItemPlayer, _rallyTarget)
    SCENE_REF(Image, _rallyIcon)
    SCENE_REF(Label, _ralliedTroops)
    SCENE_REF(QQuickItem, _rallyJoinedContainer)
    SCENE_REF(QQuickItem, _rallyFullContainer)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Button, _button)

  public:
    void SetData(const Rally &rally, bool isInRallyDetails);

  protected:
    void OnEnable() override;
    void OnDisable() override { ticker_.Stop(); }

  private:
    void ShowProgress();
    void ShowButton(const Rally &rally);

    std::uint64_t rally_ = 0;
    bool isInRallyDetails_ = false, isPreparing_ = false;
    FrameLoop::Ticker ticker_;
};

namespace GameManager {
void JoinRally(const Rally &rally); // in a defensive rally, by reinforcing its target
} // namespace GameManager
