// The device's game service: a way to sign in, and a place that remembers what the player achieves.
#pragma once
#include "account/AccountDefinitions.h"
#include "net/Response.h"
#include "platform/SignInService.h"

namespace GooglePlayGamesManager {

// At the start: links the account with whom the device is signed in as anyway, and tells the servers how they play.
void ActivateGooglePlayPlatform();

// Signs in to the service and links the player's account, unless another one has the same person: then the player
// chooses. True when something came of it.
Routine<bool> AuthenticateGooglePlay(PlayGamesConnectionType connectionType, bool forceRefreshToken,
                                     bool manuallyAuthenticate);

Routine<SignInService::Outcome> LogIn(); // a new session begins, with the account of who has signed in

} // namespace GooglePlayGamesManager

namespace GameManager {

inline bool isSocialAuthenticated() { return SignIn::GooglePlay.person.has_value(); }
void SocialSignOut();
// Which of two accounts with the same person goes on. Not in use: here the player only switches to the other one.
Routine<Response> ChooseGooglePlayLinkAccount(QString account);
void InviteToGooglePlay(int questId); // one quest leads there

// Of who is signed in there.
void UnlockAchievement(const char *name); // told once in a process
void PostToLeaderboard(const char *name, std::int64_t score);
void ShowAchievementsUI();
void ShowLeaderboardUI();

} // namespace GameManager
