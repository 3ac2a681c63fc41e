#include "map/MapCommands.h"
#include "account/AttributionManager.h"
#include "bonuses/Booster.h"
#include "events/GlobalBuffs.h"
#include "events/KingdomEvents.h"
#include "items/ItemRequests.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "map/KingdomTile.h"
#include "map/MapDefinitions.h"
#include "map/MapEvents.h"
#include "map/MapRequests.h"
#include "map/PlayerMap.h"
#include "map/scene/KingdomGridHandler.h"
#include "platform/Log.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/Spending.h"
#include "ui/controls/Button.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/UIWindow.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace {

void SetHolders(Node titles) {
    for (auto *table : {&Game::wonderTitles, &Game::superWonderTitles})
        for (auto &[id, title] : *table) title.AssignedPlayer.reset();
    ForEach(titles, [](Node json) {
        const bool isSuper =
            json["kingdomId"] && ConvertJson::ToInt32(json["kingdomId"]) == Game::SuperKingdom.RealKingdomID;
        const std::uint32_t id = ConvertJson::ToUInt32(json["titleId"]);
        WonderTitle::Player holder;
        holder.Read(json);
        if (WonderTitle *title = Game::GetWonderTitles(isSuper).Find(id); !title)
            Log::Error(QString("Title not found! Title id:%1").arg(id));
        else if (holder.UserId || !holder.UserName.isEmpty()) // otherwise the title is free
            title->AssignedPlayer = holder;
    });
}

Routine<> IAssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool)> callback) {
    const Waiting waiting;
    const Response response = co_await RequestManager::AssignWonderTitle(kingdomId, userId, titleId);
    if (response.Code() == 0) co_return ShowFailure(response);
    if (callback) callback(response.IsOk());
}

} // namespace

// Tells the player why the servers refused a teleport.
static void ShowTeleportRefusal(const QString &reason, bool isInEvent) {
    namespace Texts = ScriptLocalization;
    using GameManager::ShowGeneralModal;
    if (reason == "JoinAllianceDifferentKingdomErrorTitle")
        return UINotification::ShowFailure(Texts::JoinAllianceDifferentKingdomErrorTitle(),
                                           Texts::JoinAllianceDifferentKingdomErrorText());
    if (reason == "LeaveAllianceDifferentKingdomErrorTitle")
        return UINotification::ShowFailure(Texts::LeaveAllianceDifferentKingdomErrorTitle(),
                                           Texts::LeaveAllianceDifferentKingdomErrorText());
    if (reason == "TeleportWithOngoingMarchesException")
        return ShowGeneralModal(Texts::Teleport(), isInEvent && Game::EventGlobalBuff.HasTeleportBuff()
                                                       ? Texts::OngoingMarchesTeleportPopUp()
                                                       : Texts::ActiveMarchesTeleportPopUp());
    const bool hasMarches = reason.contains("active marches"),
               isElsewhere = reason.contains("Destination is not in the same kingdom");
    if (hasMarches) ShowGeneralModal(Texts::Teleport(), Texts::ActiveMarchesTeleportPopUp());
    if (isElsewhere)
        ShowGeneralModal(Texts::TeleportToWrongKingdomErrorTitle(), Texts::TeleportToWrongKingdomErrorText());
    if (!hasMarches && !isElsewhere) ShowNotCompleted();
}

static Routine<> IStartTeleport(GridPosition to, QString itemId, bool buyAndUse) {
    const User &user = *Game::m_User;
    const bool isInEvent = Game::UserIsLocatedInSuperWonderKingdom() || KvKGameEvent::IsInvolvedInKvK(user.KingdomId)
                           || KvKGameEvent::IsInvolvedInKvK(user.OriginalKingdomId);
    const Response response =
        co_await GameManager::WithInputBlocked(RequestManager::UseItemTeleport(itemId, to.x, to.y, buyAndUse));
    if (!response.IsOk()) {
        ShowFailure(response, [&] { ShowTeleportRefusal(ReasonOf(response.Message()), isInEvent); });
        co_return;
    }
    const auto item = Game::m_Items.GetItem(itemId.toInt());
    const auto *teleport = item ? item->As<BaseItemTeleport>() : nullptr;
    if (teleport && teleport->TeleportType == BaseItemTeleport::Type::Beginner)
        AttributionManager::TrackEvent(AttributionEvent::EventName::freeTeleport);
    if (WarZone::IsTileInForest(to)) Game::RemoveActiveBooster(Booster::peaceShield);
    if (KingdomGridHandler *map = KingdomGridHandler::IfAny()) map->CenterGridPosition(to);
}

static Routine<> ISaveBookmark(Bookmark bookmark, std::function<void()> onSaved) {
    namespace Texts = ScriptLocalization;
    const Response response = co_await SendCommand(RequestManager::SaveBookmark(
        bookmark.Coordinates1D, static_cast<int>(bookmark.Avatar), bookmark.Name, bookmark.Slot));
    if (!response.IsOk()) co_return;
    const bool isNew = bookmark.Slot == 0;
    if (isNew)
        bookmark.Slot = ConvertJson::ToInt32(response.Message()["slot"]);
    else
        std::erase_if(Game::Places.m_Bookmarks, [&](const Bookmark &known) { return known.Slot == bookmark.Slot; });
    Game::Places.m_Bookmarks.push_back(bookmark);
    isNew ? GameManager::OnSavedBookmarks() : GameManager::OnUpdateSavedBookmarks();
    UINotification::Show(Texts::ConfirmationGetItemTitle(), Texts::BookmarkSavedSuccess(), "map_bookmarks");
    if (onSaved) onSaved();
}

static Routine<> IDeleteBookmark(int slot) {
    const Response response = co_await SendCommand(RequestManager::DeleteBookmark(slot));
    if (!response.IsOk()) co_return;
    std::erase_if(Game::Places.m_Bookmarks, [slot](const Bookmark &known) { return known.Slot == slot; });
    GameManager::OnUpdateSavedBookmarks();
}

namespace GameManager {

void SaveBookmark(int coordinates, int avatar, const QString &name, int slot, std::function<void()> onSaved) {
    StartRoutine(
        ISaveBookmark({slot, static_cast<Bookmark::AvatarType>(avatar), coordinates, name}, std::move(onSaved)));
}

void DeleteBookmark(int slot) { StartRoutine(IDeleteBookmark(slot)); }

void StartTeleport(GridPosition place, const Item &itemTeleport, bool buyAndUse) {
    if (buyAndUse && !CheckIfEnoughGoldAvailable(itemTeleport.GoldCost)) return;
    StartRoutine(IStartTeleport(place, itemTeleport.Id(), buyAndUse));
}

void CopyCoordinates(GridPosition position) {
    StringExtensions::CopyToClipboard(Game::m_Kingdoms.Get3DCoordinatesForChat(position),
                                      ScriptLocalization::CoordinatesCopiedConfirmationText());
}

Routine<Response> GetMonster(int level, Coordinates &position) {
    const Response response = co_await RequestManager::GetMonster(level);
    if (response.IsOk()) position.Read(response.Message());
    co_return response;
}

Routine<Response> GetWonderTitles(int realKingdomId) {
    const Response response = co_await RequestManager::RequestGetAssignableWonderTitles(realKingdomId);
    if (!response.IsOk()) co_return response;
    if (const Node titles = response.Message()["titles"]) {
        SetHolders(titles);
        UpdateWonderTitles();
    } else {
        Log::Error("Error receiving titles");
    }
    co_return response;
}

void AssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool isAssigned)> callback) {
    StartRoutine(IAssignTitle(kingdomId, userId, titleId, std::move(callback)));
}

static void ShowNoSuchKingdom(int displayKingdomId) {
    ShowGeneralModal(
        ScriptLocalization::KvkGoToKingdomButton().replace("{KINGDOM_NUMBER}", QString::number(displayKingdomId)),
        ScriptLocalization::TeleportToNonExistentKingdomErrorMessage());
}

bool CheckKingdom(int displayKingdomId) {
    const bool exists = Game::m_Kingdoms.GetRealKingdomId(displayKingdomId) >= 0;
    if (!exists) ShowNoSuchKingdom(displayKingdomId);
    return exists;
}

static Routine<> IGoToMapCoordinates(GridPosition position) {
    co_await EndOfFrame();
    if (inCityView)
        OpenKingdomView();
    else
        UIWindow::ShowClean();
    co_await Until([] { return !inCityView && KingdomGridHandler::IfAny(); });
    KingdomGridHandler::Instance()->CenterGridPosition(position);
}

void GoToMapCoordinates(DisplayPosition position, int displayK) {
    if (CheckKingdom(displayK)) StartRoutine(IGoToMapCoordinates(Game::m_Kingdoms.GetGridPosition(position, displayK)));
}

void GoToMapCoordinates(GridPosition position) {
    const int kingdom = Game::m_Kingdoms.GetRealKingdomId(position);
    if (Game::m_Kingdoms.IsKingdomDefined(kingdom))
        StartRoutine(IGoToMapCoordinates(position));
    else
        ShowNoSuchKingdom(Game::m_Kingdoms.GetDisplayKingdomId(kingdom));
}

void SetPlace(Button &button, GridPosition place) {
    button.setText(place.IsNull() ? QString() : Game::m_Kingdoms.GetDisplayCoordinatesWithKingdomString(place));
    button.SetButtonActions([place] { GoToMapCoordinates(place); });
}

bool CanTakeAllResources() {
    return std::ranges::all_of(ResourcesTypes::OrderedResources,
                               [](int type) { return Game::ResourceAmount(type) <= Game::m_LimitJumpersResources; });
}

void ShowLimitResourcesConfirmationPopup(QString limit, std::function<void()> move, const Premise &isPossible) {
    namespace Texts = ScriptLocalization;
    limit.replace("{AMOUNT}", Utils::FormatNumber(Game::m_LimitJumpersResources));
    UIWindowGeneralPopup::Confirm(Texts::BeginnerTeleportResourcesErrorTitle(),
                                  limit + "\n\n" + Texts::BeginnerTeleportResourcesErrorText2Bold(), std::move(move),
                                  isPossible, Texts::BeginnerTeleportResourcesErrorButtonContinue());
}

} // namespace GameManager
