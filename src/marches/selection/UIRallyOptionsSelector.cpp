#include "marches/selection/UIRallyOptionsSelector.h"
#include "alliances/AllianceState.h"
#include "bonuses/Bonuses.h"
#include "commanders/Commander.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "marches/Rally.h"
#include "research/Troop.h"
#include "ui/notices/UINotification.h"
#include <cmath>

namespace Texts = ScriptLocalization;

void UIRallyOptionsSelector::Ask(int remainingSeconds, const Commander *commander) {
    remainingSeconds_ = remainingSeconds;
    RallyRecommendedTroops = 0;
    setVisible(true);
    SetCommander(commander);
    ShowTroops();
}

void UIRallyOptionsSelector::SetCommander(const Commander *commander) {
    const float saved = Game::GetAllianceResearchBonus(Bonuses::FasterRallyPreparation)
                        + (commander ? commander->GetBonusValue(Bonuses::FasterRallyPreparation) : 0);
    savedSeconds_ = static_cast<int>(std::nearbyint(saved));
    ShowTimes();
}

void UIRallyOptionsSelector::ShowTimes() {
    _times->Fill<Button>(std::size(Rally::preparations), [this](Button &button, int i) {
        const int minutes = Rally::preparations[i], seconds = minutes * 60 - (i == 0 ? savedSeconds_ : 0);
        const auto counted = [](int number, const QString &singular, const QString &plural) {
            return Utils::WithUnit(number, Utils::PluralFor(number, singular, plural));
        };
        QString text = minutes < 60
                           ? counted(seconds / 60, Texts::Minute(), Texts::Minutes())
                           : counted(minutes / 60, Texts::Hour(), minutes == 60 ? Texts::Hour() : Texts::Hours());
        if (seconds % 60) text += " " + counted(seconds % 60, Texts::Second(), Texts::Seconds());
        button.setText(text);
        button.setDimmed(remainingSeconds_ > 0 && remainingSeconds_ < minutes * 60);
        button.SetButtonActions([this, minutes] { Choose(minutes); },
                                [] {
                                    UINotification::ShowFailure(Texts::RallyTimerTooLongErrorTitle(),
                                                                Texts::RallyTimerTooLongErrorText());
                                });
    });
}

void UIRallyOptionsSelector::ShowTroops() {
    _troops->Fill<Toggle>(4, [this](Toggle &toggle, int i) {
        const int type = i + 1;
        toggle.setText(TroopTypes::names(type));
        toggle.setIcon(TroopTypes::icons(type));
        toggle.setIsOn(RallyRecommendedTroops == type);
        toggle.SetButtonActions([this, type] {
            RallyRecommendedTroops = RallyRecommendedTroops == type ? 0 : type;
            _troops->Refresh();
        });
    });
}

void UIRallyOptionsSelector::Choose(int minutes) {
    setVisible(false);
    OnTimeChosen(minutes);
}

#include "moc_UIRallyOptionsSelector.cpp"
