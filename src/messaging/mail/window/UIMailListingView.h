// The list of the mail window: system messages, then threads, the newest first. Reports can be grouped under four
// headings, of which one at a time is expanded. Drawn by MailListing.qml.
#pragma once
#include "messaging/mail/SystemMessages.h"
#include "platform/Component.h"
#include "ui/controls/Button.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/UILoadingNote.h"

class MailThreadHeader : public MailThreadData {
  public:
    enum class HeaderTypeDefinition : std::int32_t { PvP, PvE, Scout, Other };
    MailThreadHeader(HeaderTypeDefinition type, bool isExpanded) : HeaderType(type), IsExpanded(isExpanded) {}

    const HeaderTypeDefinition HeaderType;
    const bool IsExpanded;

    QString GetTitle() const;
    static HeaderTypeDefinition TypeOf(const MailThread &report);
};

// A hint under an expanded heading that has no threads.
class MailThreadInfo : public MailThreadData {};

// A row. Drawn by MailRow.qml.
class UIMailListing : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(Button, _button)
    SCENE_REF(Image, _icon)
    SCENE_REF(Label, _title)
    SCENE_REF(Label, _subtitle)
    SCENE_REF(Label, _date)
    SCENE_REF(Label, _count)
    Q_PROPERTY(bool isThread MEMBER isThread_ NOTIFY changed) // false for a heading, which can be expanded
    Q_PROPERTY(bool isExpanded MEMBER isExpanded_ NOTIFY changed)
    Q_PROPERTY(bool isRead MEMBER isRead_ NOTIFY changed)
    Q_PROPERTY(bool isSelecting MEMBER isSelecting_ NOTIFY changed)
    Q_PROPERTY(bool isSelected MEMBER isSelected_ NOTIFY changed)
    Q_PROPERTY(bool hasGift MEMBER hasGift_ NOTIFY changed)
    Q_PROPERTY(bool hasNotification MEMBER hasNotification_ NOTIFY changed)

  public:
    void Set(const MailThreadData &data, bool isSelecting, std::function<void()> onClick);

  signals:
    void changed();

  private:
    void SetAsThread(const MailThread &thread);
    void SetAsSystemMessage(const MailThreadSystemMessage &message);

    bool isThread_ = true, isExpanded_ = false, isRead_ = false, isSelecting_ = false, isSelected_ = false;
    bool hasGift_ = false, hasNotification_ = false;
};

class UIMailListingView : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(ScrollList, _list)
    SCENE_REF(UILoadingNote, _note)

  public:
    using Row = std::shared_ptr<MailThreadData>;

    Event<const Row &> OnOpen; // the player tapped it
    Event<> OnChange;          // the list or the selection changed

    const std::vector<Row> &Rows() const { return ThreadListData; }
    void Ask(); // requests the threads of the selected category
    void AskAgainSoon() { _note->AskAgainSoon(); }
    void LoadView();
    // Under an expanded heading, goes on until there are new rows, since the next reports may all belong to others.
    // After "select all", loads and selects the next hundred threads.
    Routine<> LoadOlder();
    void Reset(); // to the state when a category is opened

    bool IsGrouped() const { return isGrouped_; }
    void SetGrouped(bool isGrouped);

    // While selecting, a tap on a thread selects it instead of opening it.
    bool IsSelecting() const { return isSelecting_; }
    void SetSelecting(bool isSelecting);
    void SelectAllThreads(bool selected);
    std::vector<std::uint32_t> GetAllSelectedThreads() const; // their ThreadIds
    bool IsEveryThreadSelected() const;

  protected:
    void Awake() override;
    void OnEnable() override;

  private:
    using HeaderType = MailThreadHeader::HeaderTypeDefinition;
    void OnClick(const Row &row);
    void Expand(std::optional<HeaderType> type);
    void Deselect();

    std::vector<Row> ThreadListData;
    bool isGrouped_ = false, isSelecting_ = false;
    bool selectsOlder_ = false; // selects older threads, too, as they load: after "select all", until a row is tapped
    std::optional<HeaderType> expanded_;
};
