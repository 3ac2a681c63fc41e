#include "alliances/joining/UIWindowAllianceProfile.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceRequests.h"
#include "alliances/members/UIAllianceMembers.h"
#include "alliances/window/AllianceContent.h"
#include "bonuses/BonusEvents.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayerTexts.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

using enum Alliance::AllianceStatus;

static const ScreenAsset asset("Alliance Profile", "Client/Alliances/UIWindowAllianceProfile.qml");

void UIWindowAllianceProfile::Open(int id, bool openMembers) {
    ScreenManager::Instance()->OpenScreen<UIWindowAllianceProfile>(
        "Alliance Profile", [=](UIWindowAllianceProfile &window) { window.Load(id, openMembers); });
}

void GameManager::OpenAllianceProfile(int allianceId, bool openMembers) {
    UIWindowAllianceProfile::Open(allianceId, openMembers);
}

void UIWindowAllianceProfile::Load(int id, bool openMembers) {
    _alliance = {};
    WaitTogether(QString("membership of alliance %1").arg(id), {_joinButton, _applyButton});
    Edit(false);
    _note->SetEmpty(true);
    _note->Ask([id] { return RequestManager::GetAllianceProfileDetails(id); },
               [this, openMembers](Node details) {
                   SetAlliance(Alliance(details));
                   const bool isOpen = std::ranges::count(ScreenManager::Instance()->Breadcrumbs(), this) > 0;
                   if (openMembers && isOpen) OpenMembers();
                   return true;
               });
}

void UIWindowAllianceProfile::Awake() {
    _changeFlagButton->SetButtonActions([] { AccountDoors::ChooseCountry(true); });
    _editDescriptionButton->SetButtonActions([this] {
        Edit(true);
        typed_.Edit(*_inputField, PlayerTexts::WithoutCodes(_alliance.Description));
        _inputField->forceActiveFocus();
    });
    _saveDescriptionButton->SetButtonActions([this] { SaveDescription(); });
    _joinButton->SetButtonActions([this] { GameManager::JoinAlliance(_alliance.ID); }, GameManager::ExplainMembership);
    _applyButton->SetButtonActions([this] { GameManager::PlayerAllianceActions("apply", _alliance.ID); },
                                   GameManager::ExplainMembership);
    _contactLeaderButton->SetButtonActions([this] {
        GameManager::ComposeMessage({_alliance.LeaderId, _alliance.Leader});
    });
    _seeMembersButton->SetButtonActions([this] { OpenMembers(); });
}

void UIWindowAllianceProfile::OpenMembers() {
    UIModalAllianceMembers::Open(AllianceWindowType::Members, _alliance.IsMyAlliance() ? 0 : _alliance.ID);
}

void UIWindowAllianceProfile::OnEnable() {
    WhileActive(GameManager::UpdateAlliance.Subscribe([this](const Alliance *alliance) {
        if (!_alliance.IsMyAlliance()) return;
        alliance ? SetAlliance(*alliance) : Close();
    }));
    WhileActive(GameManager::OnRefreshUser.Subscribe([this] { SetButtons(); })); // the player may have joined one
    WhileActive(GameManager::UpdateBonuses.Subscribe([this] { SetAlliance(_alliance); })); // its capacity
}

void UIWindowAllianceProfile::SetAlliance(const Alliance &alliance) {
    _alliance = alliance;
    _allianceName->setText(alliance.FullName());
    _changeFlagButton->setIcon(FlagOf(alliance.CountryCode));
    _powerLabel->setText(Utils::FormatNumber(alliance.Power));
    _powerRankContainer->setVisible(alliance.Rank != 0);
    _powerRankLabel->setText(Utils::FormatNumber(alliance.Rank));
    _leaderLabel->setText(alliance.Leader);
    _giftLevelLabel->setText(Utils::FormatNumber(alliance.GiftLevel));
    // The capacity of other alliances isn't known.
    _membersCountLabel->setText(alliance.IsMyAlliance() ? Utils::FormatOutOf(alliance.Members, Game::AllianceCapacity())
                                                        : Utils::FormatNumber(alliance.Members));
    const QString description = PlayerTexts::WithoutCodes(alliance.Description);
    _descriptionLabel->setText(description.isEmpty() ? ScriptLocalization::AllianceNoDescriptionPlaceholder()
                                                     : description);
    _idleWordCountLabel->setText(Utils::FormatOutOf(description.size(), _inputField->maximumLength()));
    SetButtons();
}

void UIWindowAllianceProfile::SetButtons() {
    const auto &user = *Game::m_User;
    const bool isOwn = _alliance.IsMyAlliance();
    _joinButton->setVisible(!isOwn && _alliance.Is(open));
    _applyButton->setVisible(!isOwn && _alliance.Is(join));
    _closedLabel->setVisible(!isOwn && _alliance.Is(closed));
    for (Button *button : {_joinButton, _applyButton}) button->setDimmed(user.IsInAlliance());
    _changeFlagButton->setEnabled(isOwn && user.AllianceRank == Alliance::leaderRank);
    _editDescriptionButton->setVisible(isOwn && user.AllianceRank >= Alliance::officerRank);
    _contactLeaderButton->setEnabled(_alliance.LeaderId && user.Id != _alliance.LeaderId);
}

void UIWindowAllianceProfile::Edit(bool isEditing) {
    _idleState->setVisible(!isEditing);
    _editState->setVisible(isEditing);
}

void UIWindowAllianceProfile::SaveDescription() {
    const QString text = PlayerTexts::ToSend(_inputField->text());
    if (text.isEmpty()) UINotification::ShowFailure(ScriptLocalization::Alliance(), ScriptLocalization::FieldsEmpty());
    if (text.isEmpty() || text == _alliance.Description) return Edit(false);
    GameManager::UpdateAllianceDescription(text, [self = QPointer(this), text](bool isSaved) {
        // The input field keeps a text that was refused, or written since.
        if (!self || !isSaved || !self->_alliance.IsMyAlliance()) return;
        self->_alliance.Description = text; // UpdateAlliance comes only if the alliance's menu has been open before
        self->SetAlliance(self->_alliance);
        if (PlayerTexts::ToSend(self->_inputField->text()) == text) self->Edit(false);
    });
}

#include "moc_UIWindowAllianceProfile.cpp"
