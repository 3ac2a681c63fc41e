#include "map/wonders/UIWindowWonderInfo.h"
#include "bonuses/Bonuses.h"
#include "core/utils/Text.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "map/MapCommands.h"
#include "map/MapEvents.h"
#include "map/PlayerMap.h"
#include "marches/MarchDoors.h"
#include "state/Game.h"
#include "state/Kingdoms.h"
#include "state/PlayerNames.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

static const ScreenAsset asset("Window - Wonder Info", "Client/Map/UIWindowWonderInfo.qml");

namespace Texts = ScriptLocalization;
constexpr int king = 1;

// ---- One title

static QString BonusName(int type) {
    constexpr int allResources = -1;
    return type == allResources ? Localization::Text("HeroSkillAllResources") : Bonuses::GetBonusLocalizedName(type);
}

QString UIComponentWonderTitle::BonusesText(const WonderTitle &title, const QString &separator) {
    QStringList all;
    for (const auto &[type, value] : title.BonusesList)
        if (const QString name = BonusName(type); !name.isEmpty()) // newer versions may know more
            all += QString("%1 %2%3%").arg(name, value > 0 ? "+" : "").arg(value);
    return all.join(separator);
}

static QString HolderName(const WonderTitle::Player &player) {
    return WithAcronym(player.AllianceAcronym, player.UserName);
}

static void AskToAssign(QPointer<QQuickItem> row, int player, int kingdom, int title, bool isSuper,
                        const QString &titleName, const std::optional<WonderTitle::Player> &holder) {
    const auto assign = [=] {
        GameManager::AssignTitle(kingdom, player, title, [row, own = OpenScreens()](bool isAssigned) {
            if (!isAssigned)
                UINotification::ShowFailure(Texts::ActionNotCompleted(), Texts::WonderTitleError());
            else if (row && own.AreLast())
                BaseScreen::CloseAround(*row);
        });
    };
    // Otherwise somebody else than the question says would lose the title.
    const auto isHeldAsBefore = [=, id = holder ? holder->UserId : 0] {
        const WonderTitle *now = Game::GetWonderTitles(isSuper).Find(static_cast<std::uint32_t>(title));
        return now && (now->AssignedPlayer ? now->AssignedPlayer->UserId : 0) == id;
    };
    UIWindowGeneralPopup::Confirm(
        Texts::AssignTitleConfirmationTitle(),
        holder ? Texts::ReassignTitle().replace("{TITLE}", titleName).replace("{PLAYER}", HolderName(*holder))
               : Texts::AssignTitleConfirmationText().replace("{TITLE}", titleName),
        assign, Premise(isHeldAsBefore, GameManager::UpdateWonderTitles));
}

void UIComponentWonderTitle::SetData(int titleKingdomId, int titleId, const WonderTitle &details, bool isSuperWonder,
                                     int player) {
    const QString term = Game::GetWonderTitleTerm(titleId, isSuperWonder), name = Localization::Text(term);
    const bool isDisgrace = !details.BonusesList.empty() && details.BonusesList.front().second < 0;
    _title->setText(name);
    _bonuses->setText(BonusesText(details, "\n"));
    _bonuses->setTone(isDisgrace ? Label::Missing : Label::Ready);
    _image->setSprite(QString(term).replace("The", "the"));
    _player->setText(details.AssignedPlayer
                         ? Texts::WonderTitleAssignedTo() + " " + Utils::Isolated(HolderName(*details.AssignedPlayer))
                         : Texts::Unoccupied());
    _player->setTone(details.AssignedPlayer ? Label::Ink : Label::SoftInk);
    WaitTogether(QString("title %1 of %2").arg(titleId).arg(titleKingdomId), {_button});
    _button->setEnabled(player && (!details.AssignedPlayer || details.AssignedPlayer->UserId != player));
    _button->SetButtonActions([=, this, holder = details.AssignedPlayer] {
        AskToAssign(this, player, titleKingdomId, titleId, isSuperWonder, name, holder);
    });
}

// ---- The window

void UIWindowWonderInfo::Open(ViewType view, const WorldTile &tile) {
    ScreenManager::Instance()->OpenScreen<UIWindowWonderInfo>("Window - Wonder Info",
                                                              [view, tile](UIWindowWonderInfo &window) {
                                                                  window._viewType = view;
                                                                  window.SetTile(tile);
                                                              });
}

void UIWindowWonderInfo::Awake() {
    _locationButton->SetButtonActions([this] {
        if (const auto *wonder = Record<WonderCacheResource>())
            GameManager::GoToMapCoordinates({wonder->KingX, wonder->KingY},
                                            Game::m_Kingdoms.GetDisplayKingdomId(wonder->KingK));
    });
    _reinforcementsButton->SetButtonActions([this] { MarchDoors::OpenWonderReinforcements(*tile_); });
}

void UIWindowWonderInfo::OnEnable() {
    TileScreen::OnEnable();
    WhileActive(GameManager::UpdateWonderTitles.Subscribe([this] { UpdateWonderTitles(); }));
    WhileActive(GameManager::OnTitleGranted.Subscribe([this] { LoadTitles(); }));
}

void UIWindowWonderInfo::OnShow() {
    if (!tile_) return Close();
    _kingdomId = Game::m_Kingdoms.GetRealKingdomId(tile_->Coordinates);
    if (IsBattlefieldKingdom(_kingdomId)) _kingdomId = Game::m_User->OriginalKingdomId;
    _isSuperWonder = _kingdomId == Game::SuperKingdom.RealKingdomID;
    const bool isInfo = _viewType == ViewType::WonderInfo;
    _tip->setText(!isInfo          ? QString()
                  : _isSuperWonder ? Texts::SuperWonderWonderDialogTip()
                                   : Texts::WonderDialogTip());
    if (isInfo) _title->setText(_isSuperWonder ? Texts::SuperWonderWonderName() : Texts::WonderName());
    _kingContainer->setVisible(false);
    _noKing->setText({});
    OnTileChanged();
    rows_.clear();
    _scrollRect->Fill(0, {});
    _note->SetEmpty(true);
    LoadTitles();
}

// The reply raises UpdateWonderTitles.
void UIWindowWonderInfo::LoadTitles() {
    _note->Ask([id = _kingdomId] { return GameManager::GetWonderTitles(id); }, [this](Node) { return !rows_.empty(); });
}

void UIWindowWonderInfo::OnTileChanged() { // another alliance may have won the wonder
    if (const auto *wonder = Record<WonderCacheResource>()) return ShowKing(*wonder);
    const bool isKing = Game::m_User->IsKing(_kingdomId) || Game::m_User->IsSuperKing();
    if (_viewType == ViewType::AssignTitles) {
        const auto *castle = Record<CastleCacheResource>();
        if (!castle || !isKing) return Close(); // the player may have moved away
        _title->setText(
            Texts::AssignTitleTarget().replace("{NAME}", WithAcronym(castle->AllianceAcronym, castle->OwnerName)));
    }
    if (_note->shown() == UILoadingNote::Content) UpdateWonderTitles();
}

void UIWindowWonderInfo::AddTitles(int kingdom, bool isSuper) {
    for (const auto &[id, title] : Game::GetWonderTitles(isSuper))
        if (id != king) rows_.push_back({kingdom, static_cast<int>(id), isSuper});
}

void UIWindowWonderInfo::UpdateWonderTitles() {
    rows_.clear();
    if (_viewType == ViewType::WonderInfo) {
        AddTitles(_kingdomId, _isSuperWonder);
    } else {
        if (!_isSuperWonder && Game::m_User->IsKing(_kingdomId)) AddTitles(_kingdomId, false);
        if (Game::m_User->IsSuperKing()) AddTitles(Game::SuperKingdom.RealKingdomID, true);
    }
    const auto *castle = _viewType == ViewType::AssignTitles ? Record<CastleCacheResource>() : nullptr;
    const int player = castle ? castle->OwnerID : 0;
    _scrollRect->Fill<UIComponentWonderTitle>(rows_.size(), [this, player](UIComponentWonderTitle &row, int i) {
        const Row &title = rows_[static_cast<std::size_t>(i)];
        if (const WonderTitle *details =
                Game::GetWonderTitles(title.isSuper).Find(static_cast<std::uint32_t>(title.id)))
            row.SetData(title.kingdom, title.id, *details, title.isSuper, player);
    });
}

void UIWindowWonderInfo::ShowKing(const WonderCacheResource &wonder) {
    _kingContainer->setVisible(wonder.KingId);
    _noKing->setText(wonder.KingId ? QString()
                                   : Texts::WonderNotOccupied().replace("{BUILDING_NAME}", wonder.GetName()));
    _locationButton->setVisible(wonder.KingK);
    _reinforcementsButton->setVisible(wonder.IsHeldByAllies());
    _avatar->setSprite(User::AvatarSprite(Game::m_User->GetPlayerSide(), wonder.AvatarId));
    const QString text = _isSuperWonder ? Texts::SuperWonderWonderKing() : Texts::WonderKing();
    _kingName->setText(QString(text).replace("{NAME}", WithAcronym(wonder.AllianceAcronym, wonder.KingName)));
    const WonderTitle *title = Game::GetWonderTitles(_isSuperWonder).Find(king);
    _bonus->setText(title ? UIComponentWonderTitle::BonusesText(*title, Texts::ListSeparator()) : QString());
}

#include "moc_UIWindowWonderInfo.cpp"
