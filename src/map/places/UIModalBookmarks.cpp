#include "map/places/UIModalBookmarks.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "state/Kingdoms.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

static const ScreenAsset asset("Modal - Bookmark", "Client/Map/UIModalBookmarks.qml");

using Kind = Bookmark::AvatarType;

void UIModalBookmarks::Awake() {
    for (const auto &[toggle, kind] :
         {std::pair(_favourite, Kind::Favorites), std::pair(_friend, Kind::Friend), std::pair(_enemy, Kind::Enemy)})
        toggle->SetButtonActions([this, label = kind] { Choose(label); });
    connect(nameInput, &InputField::textChanged, this, [this] { CheckForValidInput(); });
    confirmButton->SetButtonActions(
        [this] {
            bookmark_.Name = nameInput->text().trimmed();
            GameManager::SaveBookmark(bookmark_.Coordinates1D, static_cast<int>(bookmark_.Avatar), bookmark_.Name,
                                      bookmark_.Slot, [self = QPointer(this), own = OpenScreens()] {
                                          if (self) own.Close(*self);
                                      });
        },
        [] {
            UINotification::ShowFailure(ScriptLocalization::BookmarkWindowTitle(), ScriptLocalization::TextTooShort());
        });
}

constexpr int shortest = 3; // that the servers accept

// Many Chinese and Japanese names are too short by themselves.
static QString ProposalFrom(const QString &name, GridPosition place, int longest) {
    if (name.size() > longest) return StringExtensions::UnicodeSafeSubstring(name, 0, longest - 1).trimmed() + "…";
    if (name.isEmpty() || name.size() >= shortest) return name;
    const DisplayPosition shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    return QString("%1 %2:%3").arg(name).arg(shown.x).arg(shown.y);
}

void UIModalBookmarks::SetBookmarkModal(GridPosition place, const QString &name, Kind label, int slot) {
    bookmark_ = {slot, label, KingdomsHandler::GetGridPositionAsInt(place), name};
    WaitTogether(QString("bookmark of place %1").arg(bookmark_.Coordinates1D), {confirmButton});
    modalTitle->setText(slot ? ScriptLocalization::EditBookmarkPopupTitle()
                             : ScriptLocalization::CreateBookmarkPopupTitle());
    coordinatesLabel->setText(ScriptLocalization::CreateBookmarkPopupLocation() + " "
                              + Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place));
    nameInput->setText(ProposalFrom(name, place, nameInput->maximumLength()));
    Choose(label);
    CheckForValidInput();
}

void UIModalBookmarks::Choose(Kind label) {
    bookmark_.Avatar = label;
    _favourite->setIsOn(label == Kind::Favorites);
    _friend->setIsOn(label == Kind::Friend);
    _enemy->setIsOn(label == Kind::Enemy);
}

void UIModalBookmarks::CheckForValidInput() {
    const QString name = nameInput->text();
    const bool isValid =
        name.trimmed().size() >= shortest && name != ScriptLocalization::BookmarkModalInputPlaceholder();
    statusIcon->setSprite(isValid ? "check_dropshadow" : "x_dropshadow");
    confirmButton->setDimmed(!isValid);
    charsLeftLabel->setText(
        QString("%1: %2/%3").arg(ScriptLocalization::CharsLeft()).arg(name.size()).arg(nameInput->maximumLength()));
}

void UIModalBookmarks::OpenFor(GridPosition place, const QString &name, Kind label, bool offersSlots) {
    if (Game::Places.m_Bookmarks.size() < Game::Places.m_BookmarksCapacity)
        return ScreenManager::Instance()->OpenScreen<UIModalBookmarks>(
            "Modal - Bookmark", [=](UIModalBookmarks &window) { window.SetBookmarkModal(place, name, label, 0); });
    if (Game::Places.m_BookmarksCapacity >= Game::m_MaxBookmarksCapacity)
        GameManager::ShowGeneralModal(ScriptLocalization::BookmarkWindowTitle(),
                                      ScriptLocalization::MaximumBookmarkSlotsNotificationDescription());
    else if (offersSlots)
        UIWindowGeneralPopup::Confirm(ScriptLocalization::BookmarkWindowTitle(),
                                      ScriptLocalization::NoBookmarkItemAvailableInformation(),
                                      [] { ResourcesWindow::Open("bookmarkSlots", 0); });
    else
        GameManager::ShowGeneralModal(ScriptLocalization::BookmarkWindowTitle(),
                                      ScriptLocalization::BookmarkCapacityReached());
}

#include "moc_UIModalBookmarks.cpp"
