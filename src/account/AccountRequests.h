// Commands for the player's record and settings, linked accounts and the public profile.
#pragma once
#include "net/RequestManager.h"
#include "state/PlayerSide.h"

namespace RequestManager {

inline constexpr Operation ChangePlayerAvatar("city.cityHandler.changePlayerAvatar", Number<int>("avatarId"));
inline constexpr Operation SetPlayerSide("city.cityHandler.setSide", Number<PlayerSide>("side"));
inline constexpr Operation SetUserName("city.cityHandler.changePlayerName", Text("name"));
inline constexpr Operation UseVanityChatBubble("city.cityHandler.useVanityChatBubble", Number<int>("itemId"));
// Only the changed settings, by item id: "off", "textOnly" or "on".
inline constexpr Operation ChangePushNotificationSettings("city.cityHandler.changePushNotificationSettings",
                                                          Object("pushNotificationSettings"));
inline constexpr Query GetFrequentlyAskedQuestions("city.cityHandler.getFaq");

// The sign-in form waits for these alone. After an unreadable reply, the player can send them again.
inline constexpr Query CreateNewAccount("auth.authHandler.register", Text("email"), Text("password"));
inline constexpr Query ForgotAccountPassword("connector.accountHandler.resetPassword", Text("email"));
inline constexpr Operation LogOutAccount("auth.authHandler.logOut");
inline constexpr Operation DeleteAccount("auth.authHandler.deleteAccount");

Routine<Response> LinkFacebookAccount(const QString &facebookUserId, const QString &facebookAccessToken,
                                      bool useAppTransparencyTracking);
inline constexpr Operation DisconnectFacebookAccount("city.facebookHandler.disconnect");
inline constexpr Operation ChooseFacebookLinkAccount("city.facebookHandler.selectAccount", Text("account"));
inline constexpr Operation SetReferrer("city.facebookHandler.setReferrer", Text("referralCode"));
inline constexpr Query GetReferrals("city.facebookHandler.getReferrals");
inline constexpr Operation SetFBReferrer("city.facebookHandler.logInviteRequest", WholeBody());
inline constexpr Query RequestGoldSent("city.facebookHandler.getGoldSent");
inline constexpr Operation SendGold("city.facebookHandler.sendGold", List<QString>("fbUsers"), Text("fbName"));
inline constexpr Operation CollectGoldReceived("city.facebookHandler.collectGoldReceived");

inline constexpr Operation LinkGooglePlayAccount("city.googlePlayHandler.connect", Text("googlePlayUserId"),
                                                 Text("googlePlayAccessToken"));
inline constexpr Operation DisconnectGooglePlayAccount("city.googlePlayHandler.disconnect");
inline constexpr Operation ChooseGooglePlayLinkAccount("city.googlePlayHandler.selectAccount", Text("account"));
inline constexpr Operation SwitchGooglePlayAccount("city.googlePlayHandler.switchAccount");
Routine<Response> StartGoogleQuest(const QString &questId, const QString &eventId, DateTime startDate, DateTime endDate,
                                   int milestone);
inline constexpr Operation ClaimGoogleQuestReward("city.googleQuestsHandler.collect", Text("questId"));
inline constexpr Query GetCompletedQuests("city.googleQuestsHandler.getCompletedQuests");
inline constexpr Query SendGooglePlayerStats("city.trackingHandler.logGooglePlayServices", WholeBody());
inline constexpr Operation LinkAppleID("city.appleSignInHandler.connect", Text("appleSignInUserId"),
                                       Text("appleSignInAccessToken"));
inline constexpr Operation ClaimSocialLinkReward("city.trackingHandler.socialLink", Text("linkId"));

Routine<Response> GetPublicProfile(int userId); // NOT_FOUND for a player who no longer exists
inline constexpr Query GetPlayerRankings("city.profileHandler.getPlayerRankings", Number<int>("userId"));
inline constexpr Query GetCommanderLineUp("city.profileHandler.getFavoritesCommanders", Number<int>("userId"));
inline constexpr Operation ChangePublicProfileDescription("city.profileHandler.changeDescription", Text("description"));
inline constexpr Operation ChangeCommanderLineUp("city.profileHandler.changeFavoritesCommanders",
                                                 Numbers<uint>("commanders")); // by place, from 1

} // namespace RequestManager
