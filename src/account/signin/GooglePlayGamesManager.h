// The device's game service: sign-in, achievements and leaderboards.
#pragma once
#include "account/AccountDefinitions.h"
#include "net/Response.h"
#include "platform/SignInService.h"

namespace GooglePlayGamesManager {

// Called when a session has loaded. Links the account if the device is signed in, and sends the service's statistics to
// the servers. Their settings decide whether the player is asked to sign in.
void ActivateGooglePlayPlatform();

// Signs in to the service and links the player's account. If that person has another account, the player chooses.
// Returns true if an account was linked or changed.
Routine<bool> AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken,
                                     bool manuallyAuthenticate);

Routine<SignInService::Outcome> LogIn(); // starts a session with the account of the person who signs in

} // namespace GooglePlayGamesManager

namespace GameManager {

inline bool isSocialAuthenticated() { return SignIn::GooglePlay.person.has_value(); }
void SocialSignOut();
// Chooses between two accounts linked to the same person. Unused: the game can only switch to the other one.
Routine<Response> ChooseGooglePlayLinkAccount(QString account);
void InviteToGooglePlay(int questId); // after one quest, offers to sign in

// For players signed in to the service.
void UnlockAchievement(const char *name); // sent once per run of the game
void PostToLeaderboard(const char *name, std::int64_t score);
void ShowAchievementsUI();
void ShowLeaderboardUI();

} // namespace GameManager
