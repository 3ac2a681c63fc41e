#include "store/window/UIConversionPathStoreSection.h"
#include "commanders/Commander.h"
#include "core/utils/Enums.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Tween.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/window/UIComponentStoreProductListing.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

static const RegisteredSection section(StoreTab::ConversionPath, 0, "ConversionPath", "Rewards",
                                       "Client/Store/UIConversionPathStoreSection.qml");

namespace Texts = ScriptLocalization;
using StepType = ConversionPathStep::ConversionPathStepType;

namespace {

// By step, from 1; further steps look like the last. The player's side is appended to names that end in "_".
constexpr const char *pictures[] = {"commander_1_", "equipmentChest3",  "stamina",
                                    "commander_2_", "instantUpgrade20", "promo_crown"};

bool DependsOnSide(const QString &name) { return name.endsWith('_'); }

QString TextOf(const char *kind, int step) {
    const bool dependsOnSide = DependsOnSide(pictures[step - 1]);
    return Localization::Text(QString("ConversionPath%1Stage%2%3")
                                  .arg(kind)
                                  .arg(step)
                                  .arg(dependsOnSide ? Extensions::NameOf(Game::m_User->GetPlayerSide()) : QString()));
}

void LogMetric(json::object parameters) { RequestManager::LogMetric("conversionPathPack", std::move(parameters)); }

void Claim(Button *button) {
    static constexpr auto claim = []() -> Routine<Response> {
        const Response response = co_await RequestManager::ICollectConversionPathRewards();
        LogMetric({{"action", "claim"}, {"actionStatus", response.Code()}});
        if (response.IsOk())
            UINotification::ShowFeat({.title = Texts::Success(),
                                      .description = Texts::AdminMessageRewardsCollected(),
                                      .iconName = "advisor_circle"});
        co_return response;
    };
    Ask(button, claim()); // a push brings the next step
}

// Opens a store tab whose packs count for the step.
void ShowPacks() {
    LogMetric({{"action", "recharge"}});
    const auto sells = [](StoreSection section) { return !Game::StorePackData(section).empty(); };
    const auto featured = Game::FeaturedProduct();
    if (featured)
        StoreDoors::OpenPack(featured->ProductBackEndId);
    else
        StoreDoors::OpenSection(sells(StoreSection::Promos)       ? StoreSection::Promos
                                : sells(StoreSection::DailyDeals) ? StoreSection::DailyDeals
                                                                  : StoreSection::GoldPacks);
    // For the first step, a small purchase is enough.
    if (Game::Store.CurrentConversionPathStep->Step == 1 && Game::VipTreasure(1)) StoreDoors::OpenVip(1);
}

} // namespace

void UIConversionPathStoreSection::Awake() {
    _claimButton->SetButtonActions([this] { Claim(_claimButton); });
    _infoButton->SetButtonActions([] {
        NativeDialog::Show({Texts::Information(),
                            Texts::ConversionPathInfo1() + "\n\n" + Texts::ConversionPathInfo2(),
                            Texts::Ok(),
                            {}});
    });
    _rechargeButton->SetButtonActions(ShowPacks);
}

void UIConversionPathStoreSection::OnEnable() {
    UIStorePackSection::OnEnable();
    WhileActive(GameManager::OnRefreshConversionPath.Subscribe([this] {
        RefreshPacks();
        StartRoutine(IAnimate());
    }));
}

void UIConversionPathStoreSection::RefreshPacks() {
    const auto &current = Game::Store.CurrentConversionPathStep;
    const auto step = current ? std::ranges::find(Game::ConversionPathSteps, current->Step, &ConversionPathStep::Step)
                              : Game::ConversionPathSteps.end();
    const bool isShown = step != Game::ConversionPathSteps.end() && !current->Completed;
    for (QQuickItem *part : childItems()) part->setVisible(isShown);
    if (!isShown) return;

    const int missing = std::max(0, step->Amount - current->Amount);
    const int number = std::clamp(int{step->Step}, 1, static_cast<int>(std::size(pictures)));
    const QString picture = pictures[number - 1];
    const bool isOfSide = DependsOnSide(picture);
    _featuredImage->setSprite(isOfSide ? picture + Extensions::NameOf(Game::m_User->GetPlayerSide()) : picture);
    _featuredFlag->setSprite(isOfSide ? Commander::CountryFlagSprite() : QString());
    _rewardTitle->setText(TextOf("Title", number).replace("{GOLD_REWARD}", Utils::FormatNumber(step->GoldValue)));
    _taskDescription->setText(missing ? TextOf("Description", number) : QString());
    _taskTitle->setVisible(missing);
    _taskTitle->setText(step->StepType == StepType::Purchase ? Texts::ConversionPathCounterAnyPurchase()
                                                             : Texts::ConversionPathCounterGoldAmount().replace(
                                                                 "{GOLD_RECHARGE}", Utils::FormatNumber(missing)));
    if (step->StepType == StepType::Purchase && step->Amount > 1) // one pack isn't enough
        _taskTitle->setText(QString("%1 (%2/%3)").arg(_taskTitle->text()).arg(current->Amount).arg(step->Amount));
    _rechargeButton->setVisible(missing);
    _claimButton->setVisible(!missing);
    _infoButton->setVisible(step->StepType == StepType::BuyGold);
    UIComponentStoreProductListing::Show(*_rewards, IAPStoreProductFormatter::ParseItems(step->Rewards));
}

Routine<> UIConversionPathStoreSection::IAnimate() {
    co_await Tween(0.5, QEasingCurve::OutBack, [this](double t) { _featuredImage->setScale(0.8 + 0.2 * t); });
    for (int i = 0; i < _rewards->count(); ++i)
        co_await Tween(0.2, QEasingCurve::OutBack, [this, i](double t) {
            if (QQuickItem *reward = _rewards->itemAt(i)) reward->setScale(0.8 + 0.2 * t);
        });
}

#include "moc_UIConversionPathStoreSection.cpp"
