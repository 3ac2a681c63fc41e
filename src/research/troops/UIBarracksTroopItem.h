// One kind of troops: its picture, its name and how many of it stand in the city. Drawn by TroopTile.qml.
#pragma once
#include "research/Troop.h"
#include "ui/controls/Button.h"

class UIBarracksTroopItem : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString count READ Count NOTIFY troopChanged)
    Q_PROPERTY(bool isLocked READ IsLocked NOTIFY troopChanged)
    Q_PROPERTY(bool canRise READ CanRise NOTIFY troopChanged)

  public:
    using Button::Button;

    void Setup(const Troop &troop, bool showUpgradeArrow = false);
    const Troop &AttachedTroop() const { return _troop; }

    QString Count() const;
    bool IsLocked() const { return !_troop.CanTrain(); }
    bool CanRise() const;

  signals:
    void troopChanged();

  private:
    std::int64_t TroopCount() const;

    Troop _troop;
    bool _showUpgradeArrow = false;
};
