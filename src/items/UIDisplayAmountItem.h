// A tile for something that the player has or gets, with its amount. Drawn by ItemTile.qml. A tap explains it, unless
// the window sets another action:
//
//     tile.SetData(item);
//     tile.SetButtonActions([this, i] { Select(i); });
//
// Tiles are reused: SetData and SetItem clear all that a tile showed before, including its marks and actions.
#pragma once
#include "items/ItemRarity.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Button.h"

class Item;
struct ItemModel;

class UIDisplayAmountItem : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ItemTileControl)
    Q_PROPERTY(QString amount READ amount WRITE setAmount NOTIFY amountChanged)
    // How much one piece gives: 3 H, 50K, 20%.
    Q_PROPERTY(QString caption READ caption WRITE setCaption NOTIFY captionChanged)
    // How long a boost lasts; its caption shows the strength.
    Q_PROPERTY(QString lasting READ lasting WRITE setLasting NOTIFY lastingChanged)
    // For a part of a talent: the commander who has the talent, shown behind the talent's icon.
    Q_PROPERTY(QString portrait READ portrait WRITE setPortrait NOTIFY portraitChanged)
    Q_PROPERTY(bool chosen READ chosen WRITE setChosen NOTIFY chosenChanged)
    Q_PROPERTY(bool isNew READ isNew WRITE setIsNew NOTIFY isNewChanged) // received and not yet looked at
    Q_PROPERTY(bool locked READ locked WRITE setLocked NOTIFY lockedChanged)
    Q_PROPERTY(bool claimed READ claimed WRITE setClaimed NOTIFY claimedChanged)

  public:
    explicit UIDisplayAmountItem(QQuickItem *parent = nullptr) : Button(parent) { setShape("tile-"); }

    const QString &amount() const { return _amount; }
    void setAmount(const QString &amount) { Set(_amount, amount, &UIDisplayAmountItem::amountChanged); }
    const QString &caption() const { return _caption; }
    void setCaption(const QString &caption) { Set(_caption, caption, &UIDisplayAmountItem::captionChanged); }
    const QString &lasting() const { return _lasting; }
    void setLasting(const QString &lasting) { Set(_lasting, lasting, &UIDisplayAmountItem::lastingChanged); }
    const QString &portrait() const { return _portrait; }
    void setPortrait(const QString &portrait) { Set(_portrait, portrait, &UIDisplayAmountItem::portraitChanged); }
    bool chosen() const { return _chosen; }
    void setChosen(bool chosen) { Set(_chosen, chosen, &UIDisplayAmountItem::chosenChanged); }
    bool isNew() const { return _isNew; }
    void setIsNew(bool isNew) { Set(_isNew, isNew, &UIDisplayAmountItem::isNewChanged); }
    bool locked() const { return _locked; }
    void setLocked(bool locked) { Set(_locked, locked, &UIDisplayAmountItem::lockedChanged); }
    bool claimed() const { return _claimed; }
    void setClaimed(bool claimed) { Set(_claimed, claimed, &UIDisplayAmountItem::claimedChanged); }

    // The button kind, and so the tile's frame, shows how rare the item is.
    static Kind KindOf(ItemRarity rarity);
    void SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind = Plain);

    // Shows an item with its amount, or without a number if that is 0.
    void SetData(const Item &item);
    void SetData(const Item &item, std::int64_t amount);
    // Also for an item that the game doesn't know yet; then the tile has no picture.
    void SetData(const ItemModel &item);
    // Marks an item that was received recently, until the player has had two seconds to see it.
    void MarkIfNew(int itemId);
    // The text that a tap shows.
    void SetTooltip(const QString &title, const QString &description);
    void Lock(const QString &reason); // a tap shows it, too

  signals:
    void amountChanged();
    void captionChanged();
    void lastingChanged();
    void portraitChanged();
    void chosenChanged();
    void isNewChanged();
    void lockedChanged();
    void claimedChanged();

  protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;

  private:
    void Clear();

    QString _amount, _caption, _lasting, _portrait, lockReason_;
    bool _chosen = false, _isNew = false, _locked = false, _claimed = false;
    FrameLoop::Pending markAsSeenTimer_;
};
