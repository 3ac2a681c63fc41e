// A commander as a tile: portrait, rank, specialization, level, and the parts that recruiting takes. The frame tells
// how rare it is. Drawn by CommanderTile.qml. Lists recycle their tiles, so each of the set-ups sets everything.
#pragma once
#include "commanders/Commander.h"
#include "state/PlayerSide.h"
#include "ui/controls/Button.h"

class CommanderPopupButton : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(CommanderTileControl)
    Q_PROPERTY(QString specialization READ Specialization NOTIFY lookChanged) // a sprite
    Q_PROPERTY(int level READ Level NOTIFY lookChanged)                       // 0 shows none
    Q_PROPERTY(int stars READ Stars NOTIFY lookChanged)
    Q_PROPERTY(bool locked READ IsLocked NOTIFY lookChanged)
    Q_PROPERTY(QString parts READ Parts NOTIFY lookChanged) // 12/30, while it is locked
    Q_PROPERTY(bool hasParts READ HasParts NOTIFY lookChanged)
    Q_PROPERTY(int badge READ Badge NOTIFY lookChanged)
    Q_PROPERTY(bool isNew READ IsNew NOTIFY lookChanged) // recruited, and not yet looked at
    Q_PROPERTY(bool chosen READ IsChosen NOTIFY lookChanged)

  public:
    explicit CommanderPopupButton(QQuickItem *parent = nullptr) : Button(parent) { setShape("tile-"); }

    // One of the player's own, recruited or not; with a badge, the number of things to do for it.
    void Setup(const Commander &commander, bool withBadge = false);
    // Somebody's in a march or a report: at that level, in the portrait of that side (None: the player's). Without a
    // rank it has the player's own commander's.
    struct Shown {
        int level = 0; // 0: the player's own
        PlayerSide side = PlayerSide::None;
        bool stars = true;
        int rank = 0;
    };
    void SetupForceEnabled(const Commander &commander, Shown shown);
    void SetupCommanderAvatar(const Commander &commander); // the portrait alone
    void SetupAsPrize(const Commander &commander);         // of an event: a tap tells who it is
    void SetAsSelected(bool selected);

    // Things that the player can do for the commander.
    static int CountNotifications(const Commander &commander);

    const QString &Specialization() const { return look_.specialization; }
    int Level() const { return look_.level; }
    int Stars() const { return look_.stars; }
    bool IsLocked() const { return look_.isLocked; }
    const QString &Parts() const { return look_.parts; }
    bool HasParts() const { return look_.hasParts; }
    int Badge() const { return look_.badge; }
    bool IsNew() const { return look_.isNew; }
    bool IsChosen() const { return isChosen_; }

  signals:
    void lookChanged();

  private:
    struct Look {
        QString specialization, parts;
        int level = 0, stars = 0, badge = 0;
        bool isLocked = false, hasParts = false, isNew = false;
    };
    void Show(const Commander &commander, PlayerSide side, Look look);

    Look look_;
    bool isChosen_ = false;
};
