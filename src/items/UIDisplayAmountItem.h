// Something that the player has or gets, with its amount. Drawn by ItemTile.qml. A tap tells what it is, unless the
// window gives it something else to do:
//
//     tile.SetData(item);
//     tile.SetButtonActions([this, i] { Select(i); });
//
// Rows are recycled: every set-up forgets all that the cell showed before, its marks and actions too.
#pragma once
#include "items/ItemRarity.h"
#include "platform/FrameLoop.h"
#include "ui/controls/Button.h"

class Item;

class UIDisplayAmountItem : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ItemTileControl)
    Q_PROPERTY(QString amount READ amount WRITE setAmount NOTIFY amountChanged)
    // How much one piece gives: 3 H, 50K, 20%.
    Q_PROPERTY(QString caption READ caption WRITE setCaption NOTIFY captionChanged)
    // How long a boost works, beside the strength that its caption tells.
    Q_PROPERTY(QString lasting READ lasting WRITE setLasting NOTIFY lastingChanged)
    // The commander whose talent the part is for, behind the talent's own icon.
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

    // The kind is how rare the thing is.
    static Kind KindOf(ItemRarity rarity);
    void SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind = Plain);

    // An item with so many as there are of it; without a number where there are none.
    void SetData(const Item &item);
    void SetData(const Item &item, std::int64_t amount);
    // Shows that it has come lately, until the player has had two seconds to see it.
    void MarkIfNew(int itemId);
    // What a tap tells.
    void SetTooltip(const QString &title, const QString &description);
    void Lock(const QString &reason); // that a tap tells, too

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
