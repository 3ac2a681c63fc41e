#include "alliances/joining/UIViewAlliancesList.h"
#include "alliances/AllianceCommands.h"
#include "alliances/AllianceEvents.h"
#include "alliances/window/AllianceContent.h"
#include "core/utils/Text.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const AllianceContent content(AllianceWindowType::OtherAlliances, "Client/Alliances/AlliancesList.qml");

constexpr qsizetype shortestKey = 3;

void UIComponentAllianceItem::Set(const Alliance &alliance) {
    _flag->setSprite(FlagOf(alliance.CountryCode));
    _allianceName->setText(alliance.FullName());
    _allianceLeader->setText(Texts::AllianceLeader() + ": " + Utils::Isolated(alliance.Leader));
    _power->setText(Utils::FormatNumber(alliance.Power));
    _members->setText(Utils::FormatNumber(alliance.Members));
    _giftLevel->setText(Utils::FormatNumber(alliance.GiftLevel));

    const int id = alliance.ID;
    const bool isOpen = alliance.Is(Alliance::AllianceStatus::open);
    _button->setVisible(!alliance.Is(Alliance::AllianceStatus::closed));
    _button->setText(isOpen ? Texts::Join() : Texts::AllianceApplyButton());
    _button->setKind(isOpen ? Button::Green : Button::Gold);
    _button->setDimmed(Game::m_User->IsInAlliance());
    WaitTogether(QString("membership of alliance %1").arg(id), {_button});
    _button->SetButtonActions(
        [id, isOpen] { isOpen ? GameManager::JoinAlliance(id) : GameManager::PlayerAllianceActions("apply", id); },
        GameManager::ExplainMembership);
    _fullButton->SetButtonActions([id] { GameManager::OpenAllianceProfile(id, false); });
}

void UIViewAlliancesList::Awake() {
    connect(_inputField, &InputField::textChanged, this, &UIViewAlliancesList::UpdateButtons);
    _searchButton->SetButtonActions([this] { Search(_inputField->text().trimmed()); },
                                    [] { UINotification::ShowFailure(Texts::Alliance(), Texts::TextTooShort()); });
    _cancelSearchButton->SetButtonActions([this] {
        _inputField->setText({});
        Search({});
    });
}

void UIViewAlliancesList::OnEnable() {
    WhileActive(GameManager::UpdateJoinAlliances.Subscribe(
        [this](const std::vector<Alliance> &alliances) { LoadAlliances(alliances); }));
    _inputField->setText({});
    UpdateButtons();
    Search({});
}

void UIViewAlliancesList::UpdateButtons() {
    _searchButton->setDimmed(_inputField->text().trimmed().size() < shortestKey);
    _cancelSearchButton->setVisible(!_inputField->text().isEmpty());
}

void UIViewAlliancesList::Search(const QString &key) {
    LoadAlliances({});
    ReturnToStart(*_scroller);
    _note->Ask([key] { return GameManager::GetJoinAlliances(key); }, [this](Node) { return !_data.empty(); });
}

void UIViewAlliancesList::LoadAlliances(const std::vector<Alliance> &alliances) {
    _data = alliances;
    std::erase_if(_data, std::mem_fn(&Alliance::IsMyAlliance));
    _note->SetEmpty(_data.empty());
    _scroller->Fill<UIComponentAllianceItem>(
        _data.size(), [this](UIComponentAllianceItem &row, int i) { row.Set(_data[static_cast<std::size_t>(i)]); });
}

#include "moc_UIViewAlliancesList.cpp"
