#include "city/buildings/UIViewCastleSkins.h"
#include "bonuses/Bonuses.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "city/ActiveSkin.h"
#include "city/City.h"
#include "city/CityRequests.h"
#include "city/scene/CityMap.h"
#include "city/scene/CityView.h"
#include "items/ItemCommands.h"
#include "items/ItemEvents.h"
#include "items/ItemTime.h"
#include "items/UIDisplayAmountItem.h"
#include "localization/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Tween.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/widgets/Rows.h"

static const BaseItemCastleSkin &SkinOf(const Item &item) { return *item.As<BaseItemCastleSkin>(); }
static bool IsAvailable(const Item &item) { return SkinOf(item).IsDefaultSkin || item.Amount > 0; }
static bool IsWorn(const Item &item) { return Game::ActiveSkin.IsAsItem(SkinOf(item)); }

static QString WornSkin() { return Game::ActiveSkin.IsDefaultSkin() ? QString() : Game::ActiveSkin.SkinItemId; }

static QString NameOf(const Item &item) {
    const BaseItemCastleSkin &skin = SkinOf(item);
    return skin.IsDefaultSkin ? ScriptLocalization::Default()
                              : Localization::Text("CastleSkin" + skin.SkinType + "Name");
}

// The number owned and, if there are any, how long each one lasts.
static QString AmountOf(const Item &item) {
    const BaseItemCastleSkin &skin = SkinOf(item);
    if (skin.IsDefaultSkin) return {};
    const QString amount = Utils::FormatNumber(item.Amount);
    return skin.IsPermanent || item.Amount == 0 ? amount
                                                : QString("%1 × %2").arg(amount, FormatItemTime(skin.Quantity));
}

static QString SpriteOf(const Item &item) {
    const QString sprite = "castle_" + SkinOf(item).SkinType;
    return CityMap::Get().sprites.contains(sprite) ? sprite : "castle_6";
}

// The default look, the skins that the player owns or uses, and all permanent ones.
static std::vector<Item> SkinsOnOffer() {
    const auto ownLook = std::make_shared<BaseItemCastleSkin>();
    ownLook->IsDefaultSkin = ownLook->IsPermanent = true;
    std::vector<Item> skins{Item{ownLook}};
    for (const int id : {612, 613, 614, 701, 761, 762}) {
        const std::optional<Item> item = Game::m_Items.GetItem(id);
        const auto *skin = item ? item->As<BaseItemCastleSkin>() : nullptr;
        if (skin && (item->Amount > 0 || skin->IsPermanent || IsWorn(*item))) skins.push_back(*item);
    }
    return skins;
}

void UIViewCastleSkins::Awake() {
    _applyButton->SetButtonActions([this] { OnApplySkinButton(); });
    _previousButton->SetButtonActions([this] { OnSelectSkin((_selected + _skins.size() - 1) % _skins.size()); });
    _nextButton->SetButtonActions([this] { OnSelectSkin((_selected + 1) % _skins.size()); });
}

void UIViewCastleSkins::OnEnable() {
    ShowWorn();
    // A skin may be won, or bought in the store; the one that the castle wears may run out.
    WhileActive([this] { Refresh(); }, GameManager::OnRefreshPlayerItems, GameManager::OnRefreshCity);
}

void UIViewCastleSkins::Refresh() {
    std::vector<Item> skins = SkinsOnOffer();
    const auto isSame = [](const Item &a, const Item &b) { return a.Id() == b.Id() && a.Amount == b.Amount; };
    if (WornSkin() == worn_ && std::ranges::equal(skins, _skins, isSame)) return;
    Show(std::move(skins), [id = Selected().Id()](const Item &skin) { return skin.Id() == id; });
}

void UIViewCastleSkins::ShowWorn() { Show(SkinsOnOffer(), IsWorn); }

void UIViewCastleSkins::Show(std::vector<Item> skins, const std::function<bool(const Item &)> &isSelected) {
    _skins = std::move(skins);
    worn_ = WornSkin();
    const auto selected = std::ranges::find_if(_skins, isSelected);
    _selected = selected == _skins.end() ? 0 : static_cast<std::size_t>(selected - _skins.begin());
    _skinsGroup->Fill<UIDisplayAmountItem>(_skins.size(), [this](UIDisplayAmountItem &tile, int i) {
        const Item &skin = _skins[static_cast<std::size_t>(i)];
        const bool isSelected = i == static_cast<int>(_selected);
        tile.SetItem(NameOf(skin), skin.Amount, SpriteOf(skin), isSelected ? Button::Gold : Button::Plain);
        tile.setAmount(AmountOf(skin));
        tile.setChosen(IsWorn(skin));
        tile.setDimmed(!IsAvailable(skin) && !IsWorn(skin) && !isSelected);
        const auto select = [this, i] { OnSelectSkin(static_cast<std::size_t>(i)); };
        tile.SetButtonActions(select, select);
    });
    SetCastleSkinInfo();
}

void UIViewCastleSkins::OnSelectSkin(std::size_t index) {
    if (index == _selected) return;
    _selected = index;
    SetCastleSkinInfo();
}

void UIViewCastleSkins::SetCastleSkinInfo() {
    _skinsGroup->Refresh();
    _skinsGroup->CenterOnItem(static_cast<int>(_selected), 0.2);
    _title->setText(NameOf(Selected()));
    _applyButton->setEnabled(!IsWorn(Selected()) && IsAvailable(Selected()));
    _sequence.StopAll();
    _sequence.Start(AnimateImage());
    PopulateBonuses();
    SetDuration();
}

// The selected skin slides in from the side.
Routine<> UIViewCastleSkins::AnimateImage() {
    _castleImage->setSprite(SpriteOf(Selected()));
    co_await Tween(0.5, QEasingCurve::OutBack, [this](double t) {
        _castleImage->setOpacity(std::min(1.0, t));
        _castleImage->setProperty("shift", 40 * (t - 1));
    });
}

void UIViewCastleSkins::PopulateBonuses() {
    const BaseItemCastleSkin &skin = SkinOf(Selected());
    const QString value = Utils::FormatNumber(skin.BonusValue);
    std::vector<std::tuple<QString, QString, Label::Tone>> rows{{ScriptLocalization::NoBonuses(), "", Label::SoftInk}};
    if (skin.BonusValue) {
        rows = {{Bonuses::GetBonusLocalizedName(skin.BonusType), "+" + value, Label::Ready}};
        if (skin.CounterBonusType)
            rows.push_back({Bonuses::GetBonusLocalizedName(skin.CounterBonusType), "-" + value, Label::Missing});
    }
    const std::size_t count = rows.size();
    _bonusesGroup->Fill<UIComponentDynamicValuesRow>(
        count, [rows = std::move(rows)](UIComponentDynamicValuesRow &row, int i) {
            const auto &[name, percent, tone] = rows[static_cast<std::size_t>(i)];
            if (percent.isEmpty())
                row.SetForDarkText(name, "");
            else
                row.SetForCastleBonus(name, percent, tone);
        });
}

void UIViewCastleSkins::SetDuration() {
    const BaseItemCastleSkin &skin = SkinOf(Selected());
    const bool isWorn = IsWorn(Selected());
    if (isWorn && !Game::ActiveSkin.IsPermanent())
        _duration->CountTo(
            *Game::ActiveSkin.ExpireDate, [this] { Refresh(); },
            [](int left) { return ScriptLocalization::TimeLeft() + " : " + Utils::FormatTime(left); });
    else if (!isWorn && !IsAvailable(Selected()))
        _duration->Stop(ScriptLocalization::OwnItems() + ": 0");
    else if (isWorn || skin.IsPermanent)
        _duration->Stop(ScriptLocalization::CastleSkinPermanent());
    else
        _duration->Stop(ScriptLocalization::Duration() + " : " + Utils::FormatTimeFriendly(skin.Quantity));
}

void UIViewCastleSkins::OnApplySkinButton() {
    const auto apply = [self = QPointer(this), id = SkinOf(Selected()).IsDefaultSkin ? QString() : Selected().Id()] {
        if (self) ::StartRoutine(self->IUseCastleSkin(id));
    };
    if (Game::ActiveSkin.IsPermanent()) return apply();
    const Premise isSame = Premise::Unchanged(WornSkin, GameManager::OnRefreshCity);
    UIWindowGeneralPopup::Confirm(ScriptLocalization::Warning(),
                                  ScriptLocalization::CastleSkinReplaceWarning() + "\n\n"
                                      + ScriptLocalization::CastleSkinReplaceWarning2(),
                                  apply, isSame && GameManager::UntilFirstOrLast(Selected()));
}

// Applies the skin that was requested: the player may have selected another one meanwhile, or closed the window.
Routine<> UIViewCastleSkins::IUseCastleSkin(QString itemId) {
    const QPointer self(this);
    const int id = itemId.toInt(), owned = Game::m_Items.GetItemsNoOwned(id);
    const Waiting waiting;
    const Response response = co_await RequestManager::UseCastleSkin(itemId);
    if (!response.IsOk()) co_return ShowFailure(response, ShowNotCompleted);
    UINotification::Show(ScriptLocalization::Success(), ScriptLocalization::ChangeSkinConfirmationDescription(),
                         "_empty");
    Game::ActiveSkin.ChangeSkin(itemId);
    // The servers may have sent the new number already.
    const std::optional<Item> item = Game::m_Items.GetItem(id);
    if (item && item->Amount == owned && !SkinOf(*item).IsPermanent) Game::m_Items.RefreshOwnedItem(id, owned - 1);
    GameManager::OnRefreshCity();
    if (CityView *city = CityView::Instance()) city->GetCityTileScript(CityPlots::castle)->_buildingAnimator->Finish();
    if (!self || !self->IsActive()) co_return;
    self->ShowWorn();
    self->_glory->Shine();
}

#include "moc_UIViewCastleSkins.cpp"
