// Commands of the kingdom map: finding monsters, granting titles, going to places, bookmarks and teleports.
#pragma once
#include "items/ItemsHandler.h"
#include "net/Response.h"
#include "platform/Routine.h"
#include "state/Coordinates.h"
#include "ui/notices/Premise.h"

class Button;

namespace GameManager {

// Sets the position of the nearest monster of that level, if the servers find or create one.
Routine<Response> GetMonster(int level, Coordinates &position);

// Requests who holds the titles of a kingdom's wonder, updates Game's tables of titles and raises UpdateWonderTitles.
Routine<Response> GetWonderTitles(int realKingdomId);
// Doesn't update those tables: call GetWonderTitles again.
void AssignTitle(int kingdomId, int userId, int titleId, std::function<void(bool isAssigned)> callback);
// For players who return: whether they have become king of another kingdom.
json::value KnownCrowns();
void CelebrateMissedCoronation(Node known);

// Shows a place on the map, also from within the city.
void GoToMapCoordinates(DisplayPosition position, int displayK);
void GoToMapCoordinates(GridPosition position);
void SetPlace(Button &button, GridPosition place); // shows the place and leads there; without text for 0, 0
bool CheckKingdom(int displayKingdomId);           // if there is none with that number, tells the player
// Copies the place to the clipboard, in the format that the chat shows as a link.
void CopyCoordinates(GridPosition position);

// Slot 0 adds a bookmark, any other slot is replaced. coordinates: index of the tile in the world's grid. Both report
// failures to the player.
void SaveBookmark(int coordinates, int avatar, const QString &name, int slot, std::function<void()> onSaved = {});
void DeleteBookmark(int slot);

// Moves the player's city there. buyAndUse buys the item first, if there is enough gold.
void StartTeleport(GridPosition place, const Item &itemTeleport, bool buyAndUse);

// false if some resources would stay behind when the city moves to another kingdom with a Beginner Teleport or a
// passport.
bool CanTakeAllResources();
// Warns of that. `limit` is a text with the {AMOUNT} that the player can take. Calls `move` if the player still agrees.
void ShowLimitResourcesConfirmationPopup(QString limit, std::function<void()> move, const Premise &isPossible);

} // namespace GameManager
