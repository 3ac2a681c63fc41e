// The player's mail: a tab for each category with its list, and the open thread or message. The buttons at the bottom
// select several threads, or delete, keep, block or leave the open one.
#pragma once
#include "messaging/mail/window/UIMailConversationView.h"
#include "messaging/mail/window/UIMailListingView.h"
#include "messaging/reports/UIMailReportsView.h"
#include "ui/framework/BaseScreen.h"
#include "ui/widgets/TabsControl.h"

class UIWindowMail : public SimpleTweenScreen {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(TabsControl, _tabs)
    SCENE_REF(UIMailListingView, _listingView)
    SCENE_REF(UIMailConversationView, _conversationView)
    SCENE_REF(UIMailReportsView, _reportView)
    SCENE_REF(Button, _backButton)
    SCENE_REF(Button, _selectButton)
    SCENE_REF(Button, _groupButton)
    SCENE_REF(Button, _selectAllButton)
    SCENE_REF(Button, _markAsReadButton)
    SCENE_REF(Button, _deleteButton)
    SCENE_REF(Button, _favoriteButton)
    SCENE_REF(Button, _blockButton)
    SCENE_REF(Button, _leaveButton)

  public:
    bool IsUninterrupted() const override { return true; }
    // Opens the category and, once loaded, the item with this id.
    void OpenWhenLoaded(MailCategory category, std::uint32_t id);

  protected:
    void Awake() override;
    void OnShow() override;
    void OnHide() override;
    void OnClosed() override { ShowListing(); }

  private:
    using Item = std::shared_ptr<MailThreadData>;
    void ShowRequested();
    void SelectCategory(MailCategory category);
    void SetRedDotNotifications();
    Routine<> IOpenRequested();

    void ShowListing();
    void LoadThread(const Item &item);
    std::vector<Item> ListedItems() const;
    void Step(int direction);
    void Back();

    void SetControls();
    void MarkAsRead();
    void Delete();
    void AddToFavorites();
    void BlockOrUnblock();
    void Leave();
    void FinishThreads(const std::vector<std::uint32_t> &ids, const QString &title, const QString &text);

    std::optional<std::pair<MailCategory, std::uint32_t>> requested_; // to be opened once loaded
    Subscription inbox_;
};
