// Something that the player has or gets, with its amount. Drawn by ItemTile.qml, which can be tapped.
#pragma once
#include "items/BaseItem.h"
#include "ui/controls/Button.h"

class UIDisplayAmountItem : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ItemTileControl)
    Q_PROPERTY(QString amount READ amount WRITE setAmount NOTIFY amountChanged)
    Q_PROPERTY(bool chosen READ chosen WRITE setChosen NOTIFY chosenChanged)

  public:
    explicit UIDisplayAmountItem(QQuickItem *parent = nullptr) : Button(parent) { setShape("tile-"); }

    const QString &amount() const { return _amount; }
    void setAmount(const QString &amount) { Set(_amount, amount, &UIDisplayAmountItem::amountChanged); }
    bool chosen() const { return _chosen; }
    void setChosen(bool chosen) { Set(_chosen, chosen, &UIDisplayAmountItem::chosenChanged); }

    // The kind is how rare the thing is.
    static Kind KindOf(ItemRarity rarity);
    void SetItem(const QString &name, std::int64_t quantity, const QString &icon, Kind kind = Plain);

  signals:
    void amountChanged();
    void chosenChanged();

  private:
    QString _amount;
    bool _chosen = false;
};
