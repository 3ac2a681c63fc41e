#include "messaging/mail/SystemMessages.h"
#include "account/Links.h"
#include "core/GameSwitcher.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include <QVersionNumber>

// For some members, only their presence matters.
void WelcomeBackLetter::Read(Node details) {
    Fields{details}("previousLogin", PreviousLogin);
    Fields{details["kingdom"]}("id", CurrentKingdomId)("lastWon", KvkLastWon);
    const Node alliance = details["alliance"], past = alliance["past"];
    UserWasNeverInAlliance = !alliance;
    UserCurrentlyNotInAlliance = static_cast<bool>(past);
    if (past) {
        AllianceAcronym = ConvertJson::ToString(past);
    } else {
        Fields{alliance}("id", AllianceId)("acronym", AllianceAcronym);
        if (const Node won = alliance["lastWon"]) {
            LastAllianceEventRank = ConvertJson::ToInt32(won["rank"]);
            Fields{won}("type", LastAllianceEventType);
        }
    }
    const Node superWonder = details["superWonderEvent"];
    IsSuperWonderCurrentlyActive = superWonder["finishAt"] && !superWonder["pastRun"];
    Fields{superWonder}("finishAt", SuperWonderEventDate)("pastRun", SuperWonderEventDate);
}

MailThreadSystemMessage::MailThreadSystemMessage(Node entry) {
    const auto moment = [entry](const char *key) { return Utils::FromUnixTime(ConvertJson::ToInt64(entry[key])); };
    QString button, link, version;
    Fields{entry}("id", Id)("read", IsRead)("claimed", IsRewardClaimed)("subject", Subject)("body", Body)(
        "buttonText", button)("items", Items)("link", link)("clientVersionClaimRewards", version);
    Timestamp = moment("timestamp");
    IsExpired = moment(entry["expire_at"] ? "expire_at" : "expireAt") < Timestamp;
    if (ConvertJson::ToUtf8(entry["details"]["type"]) == "welcomeBackLetter")
        WelcomeBackLetter.emplace().Read(entry["details"]);

    CanClaimReward = QVersionNumber::fromString(GameSwitcherSettings::Instance().ActiveGameData().Version)
                     >= QVersionNumber::fromString(version);
    ButtonText = button == "AdminMessageType2Button" && CanClaimReward
                     ? ScriptLocalization::AdminMessageHasLatestVersion()
                     : Localization::Text(button);
    if (ButtonText.isEmpty()) ButtonText = ScriptLocalization::CrossPromoButton();

    static const QString pack = "pack id:";
    link = link.trimmed();
    if ((link.contains("http:") || link.contains("https:")) && Utils::CanOpen(link)) {
        MessageType = SystemMessageType::Link;
        Link = link;
    } else if (link.contains(pack, Qt::CaseInsensitive)) {
        bool isNumber = false;
        PackId = link.toLower().remove(pack).trimmed().toInt(&isNumber);
        if (isNumber) MessageType = SystemMessageType::Promotion;
    }
}

QString MailThreadSystemMessage::GetTitle() const {
    return IsWelcomeBack() ? ScriptLocalization::WelcomeBackLetterMessageTitle() : Subject;
}
