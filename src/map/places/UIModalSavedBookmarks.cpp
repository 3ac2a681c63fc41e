#include "map/places/UIModalSavedBookmarks.h"
#include "core/utils/Enums.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapDefinitions.h"
#include "map/MapDoors.h"
#include "map/MapEvents.h"
#include "map/places/UIModalBookmarks.h"
#include "state/Kingdoms.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"
#include "ui/widgets/ResourcesWindow.h"

static const ScreenAsset asset("Modal - Saved Bookmarks", "Client/Map/UIModalSavedBookmarks.qml");

void MapDoors::OpenBookmarks() { ScreenManager::Instance()->OpenScreen("Modal - Saved Bookmarks"); }

using Kind = Bookmark::AvatarType;

QString UIBookmarkItem::IconOf(Bookmark::AvatarType label) {
    return "icon_bookmarks_category_" + Extensions::NameOf(label).toLower();
}

void UIBookmarkItem::Set(const Bookmark &bookmark) {
    const GridPosition place = KingdomsHandler::GetGridPostionAsVector2(bookmark.Coordinates1D);
    _avatar->setSprite(IconOf(bookmark.Avatar));
    _name->setText(bookmark.Name);
    _coordinates->setText(Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place));
    _goToLocation->SetButtonActions([place] { GameManager::GoToMapCoordinates(place); });
    _copyCoordinates->SetButtonActions([place] { GameManager::CopyCoordinates(place); });
    _edit->SetButtonActions([bookmark, place] {
        ScreenManager::Instance()->OpenScreen<UIModalBookmarks>("Modal - Bookmark", [=](UIModalBookmarks &window) {
            window.SetBookmarkModal(place, bookmark.Name, bookmark.Avatar, bookmark.Slot);
        });
    });
    WaitTogether(QString("bookmark %1").arg(bookmark.Slot), {_delete});
    _delete->SetButtonActions([slot = bookmark.Slot, name = bookmark.Name, place] {
        const auto isThere = [=] {
            const Bookmark *known = Game::FindBookmark(place);
            return known && known->Slot == slot;
        };
        UIWindowGeneralPopup::Confirm(
            ScriptLocalization::BookmarkWindowTitle(),
            ScriptLocalization::DeleteBookmarkConfirmation().replace("{NAME}", name),
            [slot] { GameManager::DeleteBookmark(slot); }, Premise(isThere, GameManager::OnUpdateSavedBookmarks));
    });
}

void UIModalSavedBookmarks::Awake() {
    for (const auto &[tab, kind] : {std::pair(_allTab, Kind::None), std::pair(_favouriteTab, Kind::Favorites),
                                    std::pair(_friendTab, Kind::Friend), std::pair(_enemyTab, Kind::Enemy)})
        tab->SetButtonActions([this, label = kind] {
            _selectedTab = label;
            Set();
            ReturnToStart(*_scrollRect);
        });
    _addBookmarks->SetButtonActions([] { ResourcesWindow::Open("bookmarkSlots", 0); });
}

void UIModalSavedBookmarks::OnEnable() {
    KeepFresh([this] { Set(); }, GameManager::OnUpdateSavedBookmarks, GameManager::OnSavedBookmarks);
}

void UIModalSavedBookmarks::Set() {
    _allTab->setText(QString("%1 (%2/%3)")
                         .arg(ScriptLocalization::BookmarkLabelAll())
                         .arg(Game::Places.m_Bookmarks.size())
                         .arg(Game::Places.m_BookmarksCapacity));
    _allTab->setIsOn(_selectedTab == Kind::None);
    _favouriteTab->setIsOn(_selectedTab == Kind::Favorites);
    _friendTab->setIsOn(_selectedTab == Kind::Friend);
    _enemyTab->setIsOn(_selectedTab == Kind::Enemy);
    _addBookmarks->setVisible(Game::Places.m_BookmarksCapacity < Game::m_MaxBookmarksCapacity);

    shown_.clear();
    std::copy_if(Game::Places.m_Bookmarks.begin(), Game::Places.m_Bookmarks.end(), std::back_inserter(shown_),
                 [this](const Bookmark &known) { return _selectedTab == Kind::None || known.Avatar == _selectedTab; });
    std::stable_sort(shown_.begin(), shown_.end(),
                     [](const Bookmark &a, const Bookmark &b) { return a.Avatar < b.Avatar; });
    _noBookmarks->setVisible(shown_.empty());
    const auto keys = KeysOf(shown_, &Bookmark::Slot);
    _scrollRect->Fill<UIBookmarkItem>(
        keys, [this](UIBookmarkItem &row, int i) { row.Set(shown_[static_cast<std::size_t>(i)]); });
}

#include "moc_UIModalSavedBookmarks.cpp"
