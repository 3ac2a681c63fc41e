// The tile of a commander: portrait, rank, specialization, level, and the parts needed for recruiting. The frame shows
// the rarity. Drawn by CommanderTile.qml. Lists recycle their tiles, so each Setup function sets everything.
#pragma once
#include "commanders/Commander.h"
#include "state/PlayerSide.h"
#include "ui/controls/Button.h"

class CommanderPopupButton : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(CommanderTileControl)
    Q_PROPERTY(QString specialization READ Specialization NOTIFY contentChanged) // a sprite
    Q_PROPERTY(int level READ Level NOTIFY contentChanged)                       // 0 shows none
    Q_PROPERTY(int stars READ Stars NOTIFY contentChanged)
    Q_PROPERTY(bool locked READ IsLocked NOTIFY contentChanged)
    Q_PROPERTY(QString parts READ Parts NOTIFY contentChanged) // 12/30, while it is locked
    Q_PROPERTY(bool hasParts READ HasParts NOTIFY contentChanged)
    Q_PROPERTY(int badge READ Badge NOTIFY contentChanged)
    Q_PROPERTY(bool isNew READ IsNew NOTIFY contentChanged) // recruited, and not yet looked at
    Q_PROPERTY(bool chosen READ IsChosen NOTIFY contentChanged)

  public:
    explicit CommanderPopupButton(QQuickItem *parent = nullptr) : Button(parent) { setShape("tile-"); }

    // One of the player's own, recruited or not. The badge shows CountNotifications.
    void Setup(const Commander &commander, bool withBadge = false);
    // Any player's commander, for example in a march or a report, with that level and the portrait of that side (None:
    // the player's). Without a rank, that of the player's own commander is shown.
    struct Shown {
        int level = 0; // 0: the player's own
        PlayerSide side = PlayerSide::None;
        bool stars = true;
        int rank = 0;
    };
    void SetupForceEnabled(const Commander &commander, Shown shown);
    void SetupCommanderAvatar(const Commander &commander, PlayerSide side = PlayerSide::None); // the portrait alone
    void SetupAsPrize(const Commander &commander); // of an event: a tap shows who it is
    void SetAsSelected(bool selected);

    // The number of things that the player can do for the commander.
    static int CountNotifications(const Commander &commander);

    const QString &Specialization() const { return content_.specialization; }
    int Level() const { return content_.level; }
    int Stars() const { return content_.stars; }
    bool IsLocked() const { return content_.isLocked; }
    const QString &Parts() const { return content_.parts; }
    bool HasParts() const { return content_.hasParts; }
    int Badge() const { return content_.badge; }
    bool IsNew() const { return content_.isNew; }
    bool IsChosen() const { return isChosen_; }

  signals:
    void contentChanged();

  private:
    struct Content {
        QString specialization, parts;
        int level = 0, stars = 0, badge = 0;
        bool isLocked = false, hasParts = false, isNew = false;
    };
    void Show(const Commander &commander, PlayerSide side, Content content);

    Content content_;
    bool isChosen_ = false;
};
