// Commands for the battlefield of two alliances, from registration to its hospital, and for the arena.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation RegisterAllianceToAvA("city.allianceHandler.registerAllianceToAvA",
                                                 List<int>("registeredPlayers"), Number<uint>("slot"),
                                                 Optional(Number<uint>("allianceId")));
inline constexpr Operation UnRegisterAllianceFromAvA("city.allianceHandler.unregisterAllianceFromAvA",
                                                     Number<uint>("allianceId"));
inline constexpr Operation SetAvATimeSlot("city.avaRegistrationHandler.chooseAvATimeSlot", Number<uint>("slot"));
inline constexpr Operation SetUserAvailableSlot("city.avaRegistrationHandler.makeMeAvailable", Number<uint>("slot"),
                                                TrueWhen("toDelete"));

inline constexpr Operation EnterBattlefield("city.battlefieldHandler.enterBattlefield");
inline constexpr Operation LeaveBattlefield("city.battlefieldHandler.leaveBattlefield");
inline constexpr Operation StartAvAHeal("city.battlefieldHandler.startHeal", JsonText("troops"), Flag("instant"));
inline constexpr Query GetMinimapBuildings("city.battlefieldHandler.getMiniMap", Number<int>("kingdomId"));

inline constexpr Operation UnlockArenaPreset("city.arenaHandler.unlockPreset", Digits<int>("slot"));
inline constexpr Operation CancelJoinArena("city.eventHandler.leaveQueue");
inline constexpr Operation ExitArena("city.eventHandler.leaveArena");

} // namespace RequestManager
