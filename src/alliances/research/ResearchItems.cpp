#include "alliances/research/ResearchItems.h"
#include "alliances/AllianceState.h"
#include "alliances/research/AllianceResearchCommands.h"
#include "bonuses/Bonuses.h"
#include "city/CityDoors.h"
#include "core/utils/Constants.h"
#include "items/Payment.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"

namespace Texts = ScriptLocalization;

// ---- An amount

void UIAllianceResearchItemListing::SetTooltip(const QString &title, const QString &description) {
    _button->SetButtonActions([this, title, description] { UITooltip::Show(*_button, title, description); });
}

void UIAllianceResearchItemListing::Set(const QString &icon, std::int64_t amount, const QString &title,
                                        const QString &description) {
    _icon->setSprite(icon);
    _amount->setText(Utils::FormatNumber(amount));
    _amount->setTone(Label::Ink);
    _needed->setVisible(false);
    SetTooltip(title, description);
}

void UIAllianceResearchItemListing::Set(const QString &resourceId, int neededAmount) {
    bool isResource = false;
    const int type = resourceId.toInt(&isResource);
    const std::int64_t needed = std::max(neededAmount, 0);
    const std::int64_t stored = Game::OwnAlliance.AllianceResearchCurrentResources.Get(resourceId);
    const bool hasEnough = stored >= needed;
    _icon->setSprite(isResource ? GameManager::IconOf(static_cast<GameManager::Currency>(type))
                                : "alliance_loyalty_points");
    _amount->setText(Utils::FormatNumberKilo(hasEnough ? needed : stored));
    _amount->setTone(hasEnough ? Label::Ready : Label::Missing);
    _needed->setVisible(!hasEnough);
    _needed->setText("/ " + Utils::FormatNumberKilo(needed));
    SetTooltip(isResource ? ResourcesTypes::GetLocalizedResourceName(type) : Texts::AllianceLoyaltyPoints(),
               Utils::FormatOutOfKilo(stored, needed));
}

// ---- The bonus

void UIComponentAllianceResearchBonuses::Set(const AllianceResearch &research) {
    using enum AllianceResearchType;
    const AllianceResearchLevel &next = *research.GetResearchNextLevel();
    const AllianceResearchPlayer &player = research.Player;
    _levels->Set(Texts::Level() + " " + QString::number(player.CurrentLevel + 1));
    _infoButton->SetButtonActions([type = static_cast<int>(research.Config.Type)] {
        CityDoors::OpenAllianceResearchStats(*Game::AllianceResearchDefinitions.Find(type));
    });

    const QString name = next.HasBenefit() ? research.GetResearchTitle() : Bonuses::GetBonusLocalizedName(next.BonusId);
    const auto show = [&](int now, int more, const char *unit, const QString &unitOfMore) {
        _bonus->Show(name, Utils::FormatNumber(now) + unit, "+" + Utils::FormatNumber(more) + unitOfMore);
    };
    if (research.HasExpertise())
        return _bonus->Show(research.GetResearchTitle(), Utils::FormatNumber(player.CurrentExpertiseLevel),
                            Utils::FormatNumber(player.CurrentExpertiseLevel + 1));
    if (next.HasBenefit()) return show(research.CurrentLevelBenefit(), next.Benefit, "", {});
    switch (research.Config.Type) {
    case AllianceHelp:
    case GreaterAlliance:
    case GreaterAlliance2:
    case AllRallyCapacity:
        return show(research.CurrentLevelBonus(), next.Bonus, "", {});
    case FasterRallyPreparation:
        return show(research.CurrentLevelBonus(), next.Bonus, "",
                    Utils::WithUnit(QString(), Utils::PluralFor(next.Bonus, Texts::Second(), Texts::Seconds())));
    default:
        return show(research.CurrentLevelBonus(), next.Bonus, "%", "%");
    }
}

// ---- The costs

void UIComponentAllianceResearchResources::SetResources(const AllianceResearch &research) {
    type_ = research.Config.Type;
    const AllianceResearchLevel &next = *research.GetResearchNextLevel();
    const OrderedMap<QString, int> &costs = next.LevelRequirements.ResourceRequirements;
    _listings->Fill<UIAllianceResearchItemListing>(costs.size(), [costs](UIAllianceResearchItemListing &item, int i) {
        const auto &[resource, amount] = costs.begin()[i];
        item.Set(resource, amount);
    });
    const bool hasEnough = Game::HasStoredFor(research);
    const bool isOfficer = Game::m_User->AllianceRank >= Constants::MIN_RANK_TO_ALLIANCE_RESEARCH;
    _neededRank->setVisible(!isOfficer);
    _researchTime->setText(Utils::FormatTime(next.TimeToComplete));
    _researchButton->setDimmed(!Game::CanBegin(research));
    _researchButton->SetButtonActions([this] { StartResearch(); },
                                      [hasEnough, isOfficer] {
                                          UINotification::ShowFailure(
                                              Texts::Warning(), !isOfficer   ? Texts::AllianceResearchNeedsRank()
                                                                : !hasEnough ? Texts::DonateNotEnoughResources()
                                                                             : Texts::AllianceResearchInProgress());
                                      });
}

void UIComponentAllianceResearchResources::StartResearch() {
    Ask(this, _researchButton, GameManager::StartResearch(type_));
}

#include "moc_ResearchItems.cpp"
