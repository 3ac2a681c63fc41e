#include "events/kingdoms/UIImmigrationActions.h"
#include "events/kingdoms/UIModalImmigration.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"

static const EventContent content(EventType::Immigrate, "Client/Events/UIImmigrationActions.qml");

void UIEventImmigrationListing::Set(const ImmigrationKingdom &kingdom, bool isOpen) {
    static constexpr QString (*states[])() = {ScriptLocalization::ImmigrateEventNewKingdom,
                                              ScriptLocalization::ImmigrateEventDevelopedKingdom,
                                              ScriptLocalization::ImmigrateEventTopKingdom};
    const auto state = static_cast<std::size_t>(kingdom.Status);
    _kingdomName->setText(UIModalImmigration::NameOf(kingdom));
    _kingdomStatus->setText(state < std::size(states) ? states[state]() : QString());
    _topKingdomIndicator->setVisible(kingdom.Status == ImmigrationKingdom::ImmigrationKingdomStatus::TopKingdom);
    _immigrateButton->setDimmed(!isOpen);
    _immigrateButton->SetButtonActions([kingdom] { UIModalImmigration::Open(kingdom); }, UIModalImmigration::ShowOver);
}

void UIImmigrationActions::Set(const GameEvent &event) {
    kingdoms_ = event.ImmigrationKingdoms;
    std::erase_if(kingdoms_, [&user = *Game::m_User](const ImmigrationKingdom &kingdom) {
        return kingdom.Id == user.KingdomId || kingdom.Id == user.MyOrOriginalRealKingdom();
    });
    _kingdoms->Fill<UIEventImmigrationListing>(
        kingdoms_.size(), [this, isOpen = event.IsRunning()](UIEventImmigrationListing &row, int i) {
            row.Set(kingdoms_[static_cast<std::size_t>(i)], isOpen);
        });
}

#include "moc_UIImmigrationActions.cpp"
