#include "account/settings/UIModalReferral.h"
#include "account/AccountDefinitions.h"
#include "account/AccountDoors.h"
#include "account/AccountRequests.h"
#include "account/Links.h"
#include "account/PlayerAccount.h"
#include "account/profile/ProfileContent.h"
#include "city/City.h"
#include "events/EventDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "messaging/mail/MailConversation.h"
#include "state/PlayerNames.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ProfileContent content(PlayerProfileModal::Referral, "Client/Account/UIModalReferral.qml");

static std::uint32_t OwnReward() {
    return Game::GetReferalGoldForLevel(Game::GetBuildingLevel(BuildingsTypes::CASTLE));
}

static QString CastleLevel(Node level) {
    return Texts::CastleRewardsTitle().replace("{LEVEL}", ConvertJson::ToString(level));
}

static UserDisplayData Friend(Node player, Node castleLevel) {
    UserDisplayData row;
    row.Name = WithAcronym(ConvertJson::ToString(player["allianceAcronym"]), ConvertJson::ToString(player["name"]));
    row.Note = CastleLevel(castleLevel);
    row.OnTap = [id = ConvertJson::ToInt32(player["id"])] { AccountDoors::OpenUserMenu(id); };
    row.ActionText = Texts::SendMessagePlayerProfileCastlePopUP();
    row.Action = [id = ConvertJson::ToInt32(player["id"]), name = row.Name] {
        GameManager::ComposeMessage({id, name});
    };
    return row;
}

// Tells the result by itself, because the player may have left the panel before the reply.
static Routine<Response> ISetReferrer(QString code, QPointer<InputField> field) {
    const Response response = co_await RequestManager::SetReferrer(code);
    if (response.IsOk()) {
        const Node referrer = response.Message()["referrer"];
        Game::Account.ReferrerDetails = referrer.IsObject() ? Copy(referrer) : nullptr;
        UINotification::Show(Texts::Success(), Texts::ReferralIDVerified(), "gold_l");
        co_return response;
    }
    const QString reason = ReasonOf(response.Message());
    if (reason.isEmpty()) co_return response;
    if (field && field->text().trimmed() == code) field->setWrong(true); // the player may have typed another one
    UINotification::ShowFailure(Texts::Error(), reason == "max number of referrals reached"
                                                    ? Texts::MaxReferralsReachedError()
                                                : reason == "User cannot refer himself" ? Texts::HimselfReferralError()
                                                                                        : Texts::ReferralIDError());
    co_return Response::Repeated(); // the player has been told already
}

void UIModalReferral::Awake() {
    connect(_tabs, &TabsControl::chosen, this, &UIModalReferral::SetTabs);
    _copyButton->SetButtonActions([] { StringExtensions::CopyToClipboard(Game::Account.ReferralCode); });
    _shareButton->SetButtonActions([] {
        const std::uint32_t gold = Game::GoldRewardInvite;
        Utils::ShareText((gold ? Texts::InviteMessage() : Texts::InviteMessageWithoutGold())
                             .replace("{REFERRAL_CODE}", Game::Account.ReferralCode)
                             .replace("{GOLD_AMOUNT}", Utils::FormatGold(gold)));
    });
    _verifyButton->SetButtonActions([this] { SetReferrer(); },
                                    [] { UINotification::ShowFailure(Texts::Error(), Texts::FieldsEmpty()); });
    _rewardsButton->SetButtonActions(EventDoors::OpenReferralRewards);
    connect(_verifyReferralId, &InputField::textChanged, this, [this] {
        _verifyReferralId->setWrong(false);
        _verifyButton->setDimmed(_verifyReferralId->text().trimmed().isEmpty());
    });
}

void UIModalReferral::OnEnable() {
    _tabs->SetTabs({Texts::InviteFriends(), Texts::ReferralFriends()});
    SetTabs(Info);
    ReturnToStart(*_infoContent);
    SetData();
    KeepFresh([this] { ShowReward(); }, GameManager::OnRefreshCity);
}

void UIModalReferral::SetTabs(int tab) {
    _tabs->SetCurrent(tab);
    _infoContent->setVisible(tab == Info);
    _referralsContent->setVisible(tab == Referrals);
    if (tab == Info) return;
    _note->Ask([] { return RequestManager::GetReferrals(); },
               [this](Node message) {
                   ShowReferrals(message["referrals"]);
                   return !referrals_.empty();
               });
}

void UIModalReferral::ShowReward() {
    const std::uint32_t gold = OwnReward();
    invitation_ =
        gold ? Texts::NoReferralsText().replace("{GOLD_AMOUNT}", Utils::FormatNumber(gold)) : Texts::InventoryEmpty();
    emit invitationChanged();
    _verifyDescription->setVisible(gold > 0);
    _verifyDescription->setText(Texts::FriendIDSubtitle().replace("{GOLD_AMOUNT}", Utils::FormatGold(gold)));
}

void UIModalReferral::SetData() {
    _personalReferralId->setText(Game::Account.ReferralCode);
    _verifyReferralId->setText({});
    _verifyButton->setDimmed(true);

    const Node referrer(Game::Account.ReferrerDetails);
    _verifyFriendReferIdObject->setVisible(!referrer);
    _referrerListing->setVisible(static_cast<bool>(referrer));
    if (referrer) _referrerListing->Set(Friend(referrer, referrer["castle"]["level"]));
}

void UIModalReferral::SetReferrer() {
    Ask(this, _verifyButton, ISetReferrer(_verifyReferralId->text().trimmed(), _verifyReferralId),
        [this](Node) { SetData(); });
}

void UIModalReferral::ShowReferrals(Node referrals) {
    referrals_.clear();
    ForEach(referrals, [this](Node player) { referrals_.push_back(Friend(player, player["castleLevel"])); });
    _referralsContentListing->Fill<UIComponentUserDisplay>(
        referrals_.size(),
        [this](UIComponentUserDisplay &row, int i) { row.Set(referrals_[static_cast<std::size_t>(i)]); });
}

#include "moc_UIModalReferral.cpp"
