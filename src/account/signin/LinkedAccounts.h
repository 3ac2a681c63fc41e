// Signs in with Facebook and Apple accounts, links and unlinks them. For Google Play, see GooglePlayGamesManager.h.
#pragma once
#include "net/Response.h"
#include "platform/SignInService.h"

namespace GameManager {

// Sign in, then start a new session with that account.
Routine<SignInService::Outcome> LogInWithFacebook();
Routine<SignInService::Outcome> LogInWithApple();

// Signs in to Facebook, unless the player is signed in already.
Routine<SignInService::Outcome> CallFBLogin();

// Waits for a session, which may have ended while the player was in the service's own app or answered a question.
// Returns false if it isn't the session of the player who left, or if nobody is signed in to the service any more.
Routine<bool> ReturnToSession(const SignInService &service, int playerId);

// Link the player's account to the person signed in to the service. If the reply describes another account, as
// "facebook" or "appleSignIn", that person is linked to it: nothing changes yet, and the player has to choose.
Routine<Response> FacebookLinkAccount();
Routine<Response> AppleIDLinkAccount();
// Chooses one of the two accounts, and starts a new session.
Routine<Response> ChooseFacebookLinkAccount(bool isOnDevice);

Routine<Response> DisconnectFacebookAccount();

void SaveReferrer(json::object invitation); // the invitation that led to the game. Unused

} // namespace GameManager
