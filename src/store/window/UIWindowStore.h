// The store: its tabs, of which only those are there that have something for the player.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIWindowStore : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _storeTabs)
    SCENE_REF(TabsControl, _subTabs)
    SCENE_REF(QQuickItem, _storeSections)

  public:
    // Opens it at a section, and there at a pack if one is named.
    static void Open(StoreSection section, const QString &packId = {});
    static void OpenPack(const QString &packId); // wherever it is sold
    void ShowTab(StoreTab tab);
    void SetTab(StoreSection section, const QString &packId); // also before it is shown

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;

  private:
    struct Wish {
        StoreSection section;
        QString packId;
    };
    void GoTo(const Wish &wish);
    void SetupTabs();
    void ShowSections();
    void ShowSection(int place);
    void ShowBadges();

    std::vector<StoreTab> _tabs;
    std::vector<StoreSectionAsset> _sections; // of the open tab
    std::optional<Wish> _wish;                // where it is to open
    Panels _panels;
    Subscription _refresh;
};
