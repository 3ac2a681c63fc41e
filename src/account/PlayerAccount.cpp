#include "account/PlayerAccount.h"
#include "account/AccountDefinitions.h"
#include "account/AccountManager.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"

namespace AccountManager {
Value<bool> IsFbAuthenticated, IsGpAuthenticated, IsAppleAuthenticated;
Value<QString> AccountEmail;
bool HasLinkedFacebook = false;

bool IsLoggedIn() {
    return IsFbAuthenticated || IsGpAuthenticated || IsAppleAuthenticated
           || !static_cast<const QString &>(AccountEmail).isEmpty();
}

void ResetData(const std::optional<LoginParams> &loginParams) {
    const LoginParams login = loginParams.value_or(LoginParams());
    AccountEmail = QString();
    IsFbAuthenticated = login.forceFbSignUp;
    IsGpAuthenticated = login.forceGooglePlay;
    IsAppleAuthenticated = login.forceAppleSignIn;
}

} // namespace AccountManager

void FBGoldReceived::Read(Node json) {
    Fields{json}("senderId", SenderId);
    IsCollected = ConvertJson::ToUtf8(json["collected"]) == "yes";
    if (const auto sentOn = Utils::GetDateValue(json["sentOn"])) ExpireTime = *sentOn + std::chrono::hours(24);
}

namespace Game {

PlayerAccount Account;
Observable<QString> FacebookUserName;

std::uint32_t GetReferalGoldForLevel(std::uint32_t level) {
    const auto distance = [level](const auto &entry) {
        return std::abs(static_cast<std::int64_t>(entry.first) - static_cast<std::int64_t>(level));
    };
    const auto nearest = std::min_element(ReferralRewards.begin(), ReferralRewards.end(),
                                          [&](const auto &a, const auto &b) { return distance(a) < distance(b); });
    return nearest == ReferralRewards.end() ? 0 : ConvertJson::ToUInt32(Node(nearest->second)["gold"]);
}

void ResetAccount() { Account = {}; }

} // namespace Game

namespace GameManager {

QString AdviserName() {
    return Game::m_User->PlayerSide == PlayerSide::South ? ScriptLocalization::SouthSideAdviserName()
                                                         : ScriptLocalization::NorthSideAdviserName();
}
} // namespace GameManager
