#include "account/profile/UITabContentCommandersLineUp.h"
#include "account/AccountRequests.h"
#include "account/profile/PlayerProfileSection.h"
#include "commanders/CommanderEvents.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const ProfileTabContent content(PlayerProfileTab::LineUp, "Client/Account/UITabContentCommandersLineUp.qml");

using LineUp = OrderedMap<int, uint>; // commander ids by place, from 1

static Routine<Response> IChangeCommanderLineUp(LineUp lineUp) {
    const Response response = co_await RequestManager::ChangeCommanderLineUp(lineUp);
    if (response.IsOk())
        for (Commander &commander : Game::CommandersHandler.commanders) {
            commander.playerData.LineUpPosition = 0;
            for (const auto &[place, id] : lineUp)
                if (id == commander.CommanderID) commander.playerData.LineUpPosition = place;
        }
    co_return response;
}

void UILineUpCommander::SetLineUpCommander(const Commander *commander, CommanderPopupButton::Shown shown) {
    _portrait->setVisible(commander);
    _empty->setVisible(!commander);
    _rarity->setText(commander ? commander->RarityName() : QString());
    if (commander) _portrait->SetupForceEnabled(*commander, shown);
}

void UITabContentCommandersLineUp::Awake() {
    _actionButton->SetButtonActions([this] { OnAction(); });
    _cancelButton->SetButtonActions([this] { LoadLineUp(); });
}

void UITabContentCommandersLineUp::OnEnable() {
    LoadLineUp();
    const auto refresh = [this] { // levels, ranks and new commanders
        ShowSlots();
        if (isEditing_) SetEditing(true);
    };
    KeepFresh(refresh, GameManager::CommandersRefreshed, GameManager::CommanderRefreshed);
}

void UITabContentCommandersLineUp::LoadLineUp() {
    const PlayerProfileSection &section = PlayerProfileSection::Containing(*this);
    slots_ = {};
    SetEditing(false);
    _actionButton->setVisible(!section.IsGuest());
    _note->SetEmpty(section.IsGuest());
    if (section.IsGuest()) {
        _note->Ask([id = section.Shown().Id] { return RequestManager::GetCommanderLineUp(id); },
                   [this](Node list) {
                       SetGuestCommandersLineUp(list);
                       return CountChosen() > 0;
                   });
    } else {
        for (const Commander &commander : Game::CommandersHandler.commanders)
            if (const auto place = static_cast<std::size_t>(commander.playerData.LineUpPosition); place - 1 < most)
                slots_[place - 1] = {commander.CommanderID};
    }
    ShowSlots();
}

void UITabContentCommandersLineUp::SetGuestCommandersLineUp(Node list) {
    const PlayerSide side = PlayerProfileSection::Containing(*this).Shown().PlayerSide;
    ForEach(list, [&](Node entry) {
        const auto place = static_cast<std::size_t>(ConvertJson::ToInt32(entry["favorite"]));
        if (place - 1 >= most || slots_[place - 1].CommanderId) return;
        const int rank = ConvertJson::ToInt32(entry["rank"]);
        slots_[place - 1] = {
            ConvertJson::ToUInt32(entry["commanderId"]),
            {.level = ConvertJson::ToInt32(entry["level"]), .side = side, .stars = rank > 0, .rank = rank}};
    });
    ShowSlots();
}

void UITabContentCommandersLineUp::SetEditing(bool isEditing) {
    isEditing_ = isEditing;
    _actionButton->setText(isEditing ? Texts::Save() : Localization::Text("preset-edit"));
    _actionButton->setKind(isEditing ? Button::Green : Button::Plain);
    _cancelButton->setVisible(isEditing);
    _commandersPopup->setVisible(isEditing);
    if (!isEditing) return;
    commanders_ = Game::CommandersHandler.Sorted([](const Commander &commander) { return commander.IsUnlocked(); });
    _commandersPopup->Fill<CommanderPopupButton>(commanders_.size(), [this](CommanderPopupButton &tile, int i) {
        const std::uint32_t id = commanders_[static_cast<std::size_t>(i)];
        const Commander *commander = Game::CommandersHandler.GetCommander(id);
        if (!commander) return; // a new session is loading
        tile.Setup(*commander);
        tile.SetAsSelected(std::ranges::count(slots_, id, &Slot::CommanderId) > 0);
        tile.SetButtonActions([this, id] { OnCommanderSelected(id); });
    });
}

void UITabContentCommandersLineUp::ShowSlots() {
    _commanderSlots->Fill<UILineUpCommander>(most, [this](UILineUpCommander &row, int i) {
        const Slot &slot = slots_[static_cast<std::size_t>(i)];
        row.SetLineUpCommander(Game::CommandersHandler.GetCommander(slot.CommanderId), slot.Shown);
        row._portrait->SetButtonActions([this, slot, portrait = row._portrait] {
            if (isEditing_) return OnCommanderSelected(slot.CommanderId);
            const Commander &shown = *Game::CommandersHandler.GetCommander(slot.CommanderId);
            UITooltip::Show(*portrait, shown.NameWithSide(slot.Shown.side), shown.Description());
        });
    });
}

std::size_t UITabContentCommandersLineUp::CountChosen() const {
    return most - static_cast<std::size_t>(std::ranges::count(slots_, 0u, &Slot::CommanderId));
}

// A second tap takes the commander out again.
void UITabContentCommandersLineUp::OnCommanderSelected(std::uint32_t commanderId) {
    auto slot = std::ranges::find(slots_, commanderId, &Slot::CommanderId);
    if (slot != slots_.end()) {
        *slot = {};
    } else {
        slot = std::ranges::find(slots_, 0u, &Slot::CommanderId);
        if (slot == slots_.end()) return UINotification::ShowFailure({}, Texts::UserProfileSaveLineUpTooMany());
        *slot = {commanderId};
    }
    ShowSlots();
    _commandersPopup->Refresh();
}

void UITabContentCommandersLineUp::OnAction() {
    if (!isEditing_) return SetEditing(true);
    if (CountChosen() == most) return Save();
    UIWindowGeneralPopup::Confirm(Texts::UserProfileSaveLineUpIncompleteTitle(),
                                  Texts::UserProfileSaveLineUpIncomplete(), [this] { Save(); });
}

void UITabContentCommandersLineUp::Save() {
    LineUp lineUp; // without gaps
    for (const Slot &slot : slots_)
        if (slot.CommanderId) lineUp.Add(static_cast<int>(lineUp.size()) + 1) = slot.CommanderId;
    const auto show = [this, saved = slots_](Node) {
        const bool isChangedAgain = !std::ranges::equal(slots_, saved, {}, &Slot::CommanderId, &Slot::CommanderId);
        if (!isEditing_ || !isChangedAgain) LoadLineUp(); // else the player goes on
    };
    Ask(this, _actionButton, IChangeCommanderLineUp(std::move(lineUp)), show);
}

#include "moc_UITabContentCommandersLineUp.cpp"
