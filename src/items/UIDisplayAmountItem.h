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

    const QString &amount() const { return amount_; }
    void setAmount(const QString &amount) { Set(amount_, amount, &UIDisplayAmountItem::amountChanged); }
    const QString &caption() const { return caption_; }
    void setCaption(const QString &caption) { Set(caption_, caption, &UIDisplayAmountItem::captionChanged); }
    const QString &lasting() const { return lasting_; }
    void setLasting(const QString &lasting) { Set(lasting_, lasting, &UIDisplayAmountItem::lastingChanged); }
    const QString &portrait() const { return portrait_; }
    void setPortrait(const QString &portrait) { Set(portrait_, portrait, &UIDisplayAmountItem::portraitChanged); }
    bool chosen() const { return chosen_; }
    void setChosen(bool chosen) { Set(chosen_, chosen, &UIDisplayAmountItem::chosenChanged); }
    bool isNew() const { return isNew_; }
    void setIsNew(bool isNew) { Set(isNew_, isNew, &UIDisplayAmountItem::isNewChanged); }
    bool locked() const { return locked_; }
    void setLocked(bool locked) { Set(locked_, locked, &UIDisplayAmountItem::lockedChanged); }
    bool claimed() const { return claimed_; }
    void setClaimed(bool claimed) { Set(claimed_, claimed, &UIDisplayAmountItem::claimedChanged); }

    // The button kind, and so the tile's frame, shows how rare the item is.
    static Kind KindOf(ItemRarity rarity);
    void SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind = Plain);

    // Shows an item with its amount, or without a number if that is 0.
    void SetData(const Item &item);
    void SetData(const Item &item, std::int64_t amount);
    // Also for an item that only newer versions of the game know: a question mark that tells of the update.
    void SetData(const ItemModel &item);
    // Marks an item that was received recently, until the player has had two seconds to see it.
    void MarkIfNew(int itemId);
    // The text that a tap shows.
    void SetTooltip(const QString &title, const QString &description);
    void Lock(const QString &reason); // a tap shows it, too

    void Click() override;

  signals:
    void lockTapped();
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
    void Explain(const QString &title, QStringList paragraphs);

    QString amount_, caption_, lasting_, portrait_, lockReason_;
    bool chosen_ = false, isNew_ = false, locked_ = false, claimed_ = false;
    FrameLoop::Pending markAsSeenTimer_;
};
