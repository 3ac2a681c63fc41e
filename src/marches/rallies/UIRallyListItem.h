// One rally: its leader, its target, how many troops have joined, and its progress. A row of the rally list, and the
// head of the rally's own window. Drawn by RallyRow.qml.
#pragma once
#include "marches/Rally.h"
#include "platform/Component.h"
#include "ui/celebration/RunningNumber.h"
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
    SCENE_REF(Label, _distance)
    SCENE_REF(Button, _goToCoordinates)
    Q_PROPERTY(bool looksLeft MEMBER looksLeft_ NOTIFY looksLeftChanged) // the portrait, as it is painted

  public:
    void SetRallyOwner(const RallySideLeader &leader, int recommendedTroops);
    void SetRallyTarget(const RallyTarget &target);

  signals:
    void looksLeftChanged();

  private:
    void Set(const QString &name, const QString &avatar, const RallySideLeader &leader, bool isPlayer);
    bool looksLeft_ = false;
};

class UIRallyListItem : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIRallyListItemPlayer, _rallyOwner)
    SCENE_REF(UIRallyListItemPlayer, _rallyTarget)
    SCENE_REF(Image, _rallyIcon)
    SCENE_REF(ProgressBar, _army)
    SCENE_REF(QQuickItem, _rallyJoinedContainer)
    SCENE_REF(QQuickItem, _rallyFullContainer)
    SCENE_REF(ProgressBar, _slider)
    SCENE_REF(Button, _button)
    Q_PROPERTY(bool isOffensive MEMBER isOffensive_ NOTIFY isOffensiveChanged) // led by the player's alliance

  public:
    void SetData(const Rally &rally, bool isInRallyDetails);

  signals:
    void isOffensiveChanged();

  protected:
    void OnEnable() override;
    void OnDisable() override;

  private:
    void ShowProgress();
    void ShowArmy(const Rally &rally);
    void ShowButton(const Rally &rally);

    std::uint64_t rally_ = 0;
    bool isOffensive_ = true, isInRallyDetails_ = false, isPreparing_ = false;
    RunningNumber troops_;
    FrameLoop::Ticker ticker_;
};

namespace GameManager {
void JoinRally(const Rally &rally); // in a defensive rally, by reinforcing its target
} // namespace GameManager
