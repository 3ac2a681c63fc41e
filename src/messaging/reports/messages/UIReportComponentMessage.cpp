#include "messaging/reports/messages/UIReportComponentMessage.h"
#include "account/Links.h"
#include "bonuses/Booster.h"
#include "commanders/Commander.h"
#include "core/utils/Enums.h"
#include "core/utils/Text.h"
#include "events/GameEvent.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StoreRequests.h"
#include "ui/controls/Label.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include <QTextDocument>

namespace {

namespace Texts = ScriptLocalization;

// What has happened to the player's kingdom and alliance, and what to do now.
QString WriteLetter(const WelcomeBackLetter &letter) {
    const auto isKilling = [](const GameEvent &event) {
        return event.IsKillEvent() && event.State() == GameEvent::EventState::Active;
    };
    const bool isShielded =
        std::ranges::any_of(Game::ActiveBoosts, [](const Booster &boost) { return boost.Is(Booster::peaceShield); });
    const bool hasAlliance = !letter.UserWasNeverInAlliance && !letter.UserCurrentlyNotInAlliance;
    const std::vector<Label::Words> words{
        {"{days}", QString::number(letter.PreviousLogin)},
        {"{kingdom_number}", QString::number(Game::m_Kingdoms.GetDisplayKingdomId(letter.CurrentKingdomId))},
        {"{kingdom_event_date}", letter.KvkLastWon ? Utils::FormatTimeDayMonthYearToLocal(*letter.KvkLastWon) : ""},
        {"{ALLIANCE_ACRONYM}", letter.AllianceAcronym, "b"},
        {"{ALLIANCE_ID}", QString::number(hasAlliance ? letter.AllianceId : 0)},
        {"{rank}", QString::number(letter.LastAllianceEventRank.value_or(0))}};
    const QString news = Texts::WelcomeBackLetterBodyMessageBodyMissedUpdates(), newcomer = Utils::FindIdInString(news);
    const Commander *commander = Game::CommandersHandler.GetCommander(newcomer.toUInt());

    const auto write = [&words](const QString &text) { return Label::Marked(text, words); };
    QStringList lines{write(Texts::WelcomeBackLetterMessageBodyStatusIntro()),
                      write(letter.KvkLastWon ? Texts::WelcomeBackLetterMessageBodyStatusKingdomEventYes()
                                              : Texts::WelcomeBackLetterMessageBodyStatusKingdomEventNo())};
    if (hasAlliance)
        lines += write(letter.LastAllianceEventRank ? Texts::WelcomeBackLetterMessageBodyStatusRankedAlliance()
                                                    : Texts::WelcomeBackLetterMessageBodyStatusUnankedAlliance());
    lines +=
        {"",
         Label::Marked(news, {{"{id=" + newcomer + "}", commander ? commander->Name() : QString(), "b"},
                              {"{side}", Localization::Text("Side" + Extensions::NameOf(Game::m_User->PlayerSide))}}),
         "",
         write(Texts::WelcomeBackLetterMessageBodyActionsTitle()),
         "",
         write(letter.UserWasNeverInAlliance       ? Texts::WelcomeBackLetterMessageBodyActionsNeverAlliance()
               : letter.UserCurrentlyNotInAlliance ? Texts::WelcomeBackLetterMessageBodyActionsNoAlliance()
                                                   : Texts::WelcomeBackLetterMessageBodyActionsYesAlliance()),
         write(std::ranges::any_of(Game::m_GameEvents, isKilling) && !isShielded
                   ? Texts::WelcomeBackLetterMessageBodyActionsNoEvents()
                   : Texts::WelcomeBackLetterMessageBodyActionsYesEvents()),
         write(Texts::WelcomeBackLetterMessageBodyActionsPacks())};
    return lines.join("<br>");
}

// Stored on the device once the player has used the link.
QString UsedLinkKey(const MailThreadSystemMessage &message) {
    return QString("systemMessageLinkClicked_%1_%2").arg(Game::m_User->Id).arg(message.Id);
}

} // namespace

bool UIReportComponentMessage::HasNotification(const MailThreadSystemMessage &message) {
    return !message.Link.isEmpty() && !Preferences::Plain().Has(UsedLinkKey(message));
}

void UIReportComponentMessage::Awake() {
    _copyButton->SetButtonActions([this] {
        QTextDocument words; // removes the markup
        words.setHtml(_text->text());
        StringExtensions::CopyToClipboard(words.toPlainText());
    });
}

void UIReportComponentMessage::Set(std::shared_ptr<MailThreadSystemMessage> message) {
    using Type = MailThreadSystemMessage::SystemMessageType;
    message_ = std::move(message);
    _text->setText(message_->WelcomeBackLetter ? WriteLetter(*message_->WelcomeBackLetter)
                                               : Label::Marked(message_->Body));
    const bool isLink = message_->MessageType == Type::Link;
    _genericButton->setText(message_->ButtonText);
    _genericButton->setVisible(!message_->IsWelcomeBack() && message_->MessageType != Type::Normal);
    _redDot->ToggleVisibility(isLink && HasNotification(*message_), "!", true);
    if (isLink)
        _genericButton->SetButtonActions([this] { OpenLink(); });
    else
        _genericButton->SetButtonActions([pack = message_->PackId] {
            RequestManager::LogMetric("store", {{"systemMessage", 1}, {"pack id", pack}});
            StoreDoors::OpenPack(QString::number(pack));
        });
}

void UIReportComponentMessage::OpenLink() {
    const QString link = message_->Link;
    RequestManager::LogMetric("systemMessageLinkClicked", {{"link", link.toStdString()}});
    const auto open = [this, message = message_](const QString &address) {
        Utils::OpenURL(address);
        Preferences::Plain().Set(UsedLinkKey(*message), QString::number(message->Id));
        Preferences::Plain().Save();
        if (message == message_) _redDot->Hide();
    };
    if (!Utils::WantsToken(link)) return open(link);
    Ask(this, _genericButton, RequestManager::GetWebShopToken(), [open, link](Node reply) {
        open(link + "=" + Utils::GetTokenQuery(ConvertJson::ToString(reply["qornToken"]["token"])));
    });
}

#include "moc_UIReportComponentMessage.cpp"
