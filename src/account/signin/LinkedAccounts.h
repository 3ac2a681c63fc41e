// The player's account and those at Facebook and Apple: signing in with them, linking, and letting go. Google Play has
// a place of its own, GooglePlayGamesManager.h.
#pragma once
#include "net/Response.h"
#include "platform/SignInService.h"

namespace GameManager {

// Once signed in, a new session with that account begins.
Routine<SignInService::Outcome> LogInWithFacebook();
Routine<SignInService::Outcome> LogInWithApple();

// Nothing is asked of who is signed in already.
Routine<SignInService::Outcome> CallFBLogin();

// These link the player's account with whom the service has signed in. A reply that holds "facebook" or "appleSignIn"
// tells of another account that they belong to: nothing is linked then, and the player has to choose.
Routine<Response> FacebookLinkAccount();
Routine<Response> AppleIDLinkAccount();
// Which of the two goes on; a new session begins.
Routine<Response> ChooseFacebookLinkAccount(bool isOnDevice);

Routine<Response> DisconnectFacebookAccount();

void SaveReferrer(json::object invitation); // that led to the game. Not in use

} // namespace GameManager
