// The content of a tab of the store. Each section is registered by one line:
//
//     static const RegisteredSection section(StoreTab::Event, 0, "Event", "NewShopTabEventRecharge",
//                                            "Client/Store/UIEventStoreSection.qml");
//
// If a tab has several sections, they have a second row of tabs, sorted by `place`.
#pragma once
#include "store/StoreDefinitions.h"
#include "ui/controls/Button.h"
#include "ui/controls/ScrollList.h"
#include "ui/framework/Panels.h"

struct RegisteredSection {
    RegisteredSection(StoreTab t, int p, const char *n, const char *l, const char *f);

    StoreTab tab;
    int place;
    const char *name;  // its id: in metrics, badges and preferences
    const char *label; // a text term
    const char *qmlFile;

    static std::vector<RegisteredSection> Of(StoreTab tab);
};

// Base of the sections. Refreshed when it is opened, and whenever the packs on sale change.
class UIStorePackSection : public Component {
    Q_OBJECT
    QML_ANONYMOUS

  public:
    // For classes with several sections; called before one is shown.
    virtual void SetSection(const RegisteredSection &) {}
    virtual void ScrollToPack(const QString & /*packId*/) {}
    // true if it shows offers that have run out or moved to another section while the player was looking. They stay
    // until another section is opened, so that no other offer takes their place below the finger.
    virtual bool KeepsOffer() const { return false; }

  protected:
    virtual void RefreshPacks() = 0;
    void OnEnable() override;
};

// A card in a list: a pack that is bought once, or a subscription. Drawn by StoreCard.qml.
class UIStoreCard : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(QQuickItem, _card)
    Q_PROPERTY(bool isSubscription MEMBER isSubscription_ NOTIFY isSubscriptionChanged)

  public:
    void SetProduct(const IAPStoreProductAssetBundle &pack, bool isLarge);
    Button *BuyButton() const; // another one after a change from a pack to a subscription

  signals:
    void isSubscriptionChanged();

  private:
    bool isSubscription_ = false;
};

// The packs of one section of the store, in a list or a grid.
class UIPackListSection : public UIStorePackSection {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF_OPTIONAL(ScrollList, _packScroller)
    SCENE_REF_OPTIONAL(ScrollGrid, _packGrid) // only one of the two is set
    SCENE_REF_OPTIONAL(QQuickItem, _dailyRewards)

  public:
    struct List; // which packs a section shows, and how
    void SetSection(const RegisteredSection &section) override;
    void ScrollToPack(const QString &packId) override;
    bool KeepsOffer() const override;

  protected:
    void RefreshPacks() override;

  private:
    void ReturnToStart();

    const List *_list = nullptr;
    std::vector<IAPStoreProductAssetBundle> _packs;
    bool keepsOffers_ = false; // from the first refresh until another section is opened
};
