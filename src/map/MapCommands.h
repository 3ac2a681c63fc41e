// What the player's windows ask the servers about the kingdom map, and what a king can do there.
#pragma once
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"
#include "state/Coordinates.h"
#include <QPoint>

namespace GameManager {

// The nearest monster of that level; none when the servers know none, or have not answered in six seconds.
Routine<std::optional<Coordinates>> GetMonster(int level);

// Who holds the titles of a kingdom's wonder. Raises UpdateWonderTitles when Game's tables of titles know.
Routine<Response> GetWonderTitles(int realKingdomId);
// The tables stay as they are: ask again for them.
void AssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool isAssigned)> callback);

// Shows a place of a kingdom on the map, wherever the player is.
void GoToMapCoordinates(int displayX, int displayY, int displayK);
void GoToMapCoordinates(QPointF gridPosition);
// Puts the place on the clipboard, in the form that the chat shows as a link.
void CopyCoordinates(QPointF gridPosition);

// Slot 0 is a new bookmark, any other the one that is edited. The place is its number in the world's grid. The player
// is told what comes of it.
void SaveBookmark(int coordinates, int avatar, const QString &name, int slot);
void DeleteBookmark(int slot);

// Moves the player's city there. One that is bought needs the gold.
void StartTeleport(QPoint place, const Item &itemTeleport, bool buyAndUse);

// The player holds more resources than a beginner's teleport carries: asks before going on with it.
void ShowLimitResourcesConfirmationPopup(std::function<void()> teleport);

} // namespace GameManager
