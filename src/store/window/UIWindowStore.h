// The store. Tabs that have nothing for the player are hidden.
#pragma once
#include "store/window/UIStorePackSection.h"
#include "ui/controls/Image.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIWindowStore : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Image, _storeBackground) // for the season
    SCENE_REF(TabsControl, _storeTabs)
    SCENE_REF(TabsControl, _subTabs)
    SCENE_REF(QQuickItem, _storeSections)

  public:
    bool IsUninterrupted() const override { return true; }
    // Opens a section and, if given, scrolls to a pack in it. Can be called before the store is shown.
    void SetTab(StoreSection section, const QString &packId);
    void SetTab(StoreTab tab) { SetDestination({tab}); }

    void ShowTab(StoreTab id, int section = 0); // does nothing if the tab is hidden

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;
    void OnClosed() override { panels_.Hide(); } // not in OnHide: the panel stays visible until the window is gone

  private:
    struct Tab {
        StoreTab id;
        std::vector<RegisteredSection> sections; // never empty
    };
    struct Destination {
        StoreTab tab;
        int section = 0;
        QString packId = {};
    };
    void SetDestination(const Destination &destination);
    void GoTo(const Destination &destination);
    void Refresh();
    bool IsKept(const RegisteredSection &section) const;
    void SetupTabs();
    const Tab &OpenTab() const;
    void SetupSections();
    void ShowSections(int place = 0);
    void ShowSection(int place);
    void ShowBadges();

    std::vector<Tab> tabs_;
    std::vector<std::string_view> visited_;  // names of the sections opened so far; the last one is open
    std::optional<Destination> destination_; // where to open
    Panels panels_;
    UIStorePackSection *openSection_ = nullptr;
    std::vector<Subscription> changes_;
    FrameLoop::Pending cleanUp_;
};
