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
    // Opens it at a pack, or at least at its section. An empty id is no pack.
    static void Open(StoreSection section, const QString &packId = {});
    void ShowTab(StoreTab tab);
    void SetTab(StoreSection section, const QString &packId);

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;

  private:
    void SetupTabs();
    void ShowSections();
    void ShowSection(int place);
    void ShowBadges();

    std::vector<StoreTab> _tabs;
    std::vector<StoreSectionAsset> _sections; // of the open tab
    Panels _panels;
    Subscription _refresh;
};
