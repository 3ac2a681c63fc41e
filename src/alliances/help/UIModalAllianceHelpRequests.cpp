#include "alliances/help/UIModalAllianceHelpRequests.h"
#include "alliances/AllianceEvents.h"
#include "alliances/AllianceState.h"
#include "alliances/help/HelpedJob.h"
#include "alliances/window/AllianceContent.h"
#include "city/City.h"
#include "core/ChangeEvents.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "research/ResearchEvents.h"
#include "ui/notices/Ask.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::HelpRequests,
                                     "Client/Alliances/UIModalAllianceHelpRequests.qml");

void UIComponentAllianceHelp::Set(const HelpRequest &request) {
    const auto [icon, description] = JobOf(request);
    _icon->setSprite(icon);
    _playerName->setText(request.PlayerName);
    _description->setText(description);
    _helpCount->setText(QString("%1: %2/%3").arg(Texts::HelpReceived()).arg(request.Received).arg(request.Requested));
    _helpCount->setFillAmount(request.Requested > 0 ? double(request.Received) / request.Requested : 0);
    _helpButton->setVisible(!request.IsOwn());
    _helpButton->SetButtonActions([this, request] { Ask(_helpButton, GameManager::HelpUsers({request})); });
    WaitTogether(QString("help %1 of %2").arg(request.Type).arg(request.UserId), {_helpButton});
}

void UIModalAllianceHelpRequests::Awake() {
    _helpAllButton->SetButtonActions(
        [this] { Ask(_helpAllButton, GameManager::HelpUsers(Game::AllianceHelpRequests)); });
}

void UIModalAllianceHelpRequests::OnEnable() {
    ReturnToStart(*_scroller);
    // The player's own requests end with their jobs.
    KeepFresh([this] { Set(); }, GameManager::UpdateHelpRequestsView, Game::HelpRequests,
              GameManager::UpdateSpeedupWindow, GameManager::UpdateHealTroopsTimer, GameManager::OnRefreshCity);
    KeepFresh([this] { SetAlliancePoints(); }, GameManager::UpdateAlliancePoints);
}

void UIModalAllianceHelpRequests::Set() {
    requests_ = Game::m_UserHelpRequests;
    // The servers don't report when a request ends.
    std::erase_if(requests_, [](const HelpRequest &own) { return !FindHelpedJob(own.Type); });
    requests_.insert(requests_.end(), Game::AllianceHelpRequests.begin(), Game::AllianceHelpRequests.end());
    _helpAllButton->setVisible(Game::CanHelpAlliance());
    _nobodyToHelp->setVisible(!Game::CanHelpAlliance());
    const auto jobOf = [](const HelpRequest &request) { return std::pair(request.UserId, request.Type); };
    _scroller->Fill<UIComponentAllianceHelp>(KeysOf(requests_, jobOf), [this](UIComponentAllianceHelp &row, int i) {
        row.Set(requests_[static_cast<std::size_t>(i)]);
    });
}

void UIModalAllianceHelpRequests::SetAlliancePoints() {
    // The servers keep counting beyond the limit.
    const auto points = std::min(Game::OwnAlliance.m_HelpAlliancePoints, alliancePointsLimit);
    _pointsSlider->setText(Utils::FormatOutOf(points, alliancePointsLimit));
    _pointsSlider->setFillAmount(double(points) / alliancePointsLimit);
}

#include "moc_UIModalAllianceHelpRequests.cpp"
