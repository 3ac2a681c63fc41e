#include "alliances/centre/UIModalResourceCenterMembers.h"
#include "account/AccountDoors.h"
#include "alliances/AllianceDoors.h"
#include "alliances/AllianceRequests.h"
#include "alliances/UIComponentUserDisplay.h"
#include "core/ServerClock.h"
#include "items/ItemDoors.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "localization/Units.h"
#include "map/CellSubscriptionManager.h"
#include "map/MapObjects.h"
#include "marches/MarchCommands.h"
#include "marches/MarchEvents.h"
#include "marches/OwnMarches.h"
#include "marches/own/GatheredLoad.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - Resource Center Members", "Client/Alliances/UIModalResourceCenterMembers.qml");

void AllianceDoors::OpenResourceCenter(const WorldTile &centre) {
    ScreenManager::Instance()->OpenScreen<UIModalResourceCenterMembers>(
        "Modal - Resource Center Members", [centre](UIModalResourceCenterMembers &modal) { modal.SetTile(centre); });
}

static void ShowTryAgainLater() { UINotification::ShowFailure(Texts::Error(), Texts::PleaseTryAgainLater()); }

static bool IsPlayer(const ResourceCenterMember &member) { return std::cmp_equal(member.UserId, Game::m_User->Id); }

static bool IsOver(const ResourceCenterCacheResource &center) {
    return Utils::GetRemainingTimeFromUInt(center.ExpireAt) < 1;
}

static int SecondsOfWay(const ResourceCenterMember &member) {
    if (!member.MarchId) return 0;
    const MarchingArmy *own = Game::Marches.FindArmy(member.MarchId); // may have been sped up since the list was loaded
    return static_cast<int>(own ? std::ceil(std::max(0., own->Timer->SecondsLeft()))
                                : Utils::GetRemainingTimeFromUInt(member.FinishAt));
}

static void SpeedUp(std::uint32_t marchId) {
    const MarchingArmy *army = Game::Marches.FindArmy(marchId);
    if (!army) return ShowTryAgainLater();
    ItemDoors::OpenSpeedups(army->Timer);
}

void UIModalResourceCenterMembers::OnEnable() {
    ShowMembers({});
    _actionButton->setVisible(false); // until the members are loaded, as the player may be one of them
    const auto *center = tile_ ? tile_->As<ResourceCenterCacheResource>() : nullptr;
    if (!center) {
        Close();
        return ShowTryAgainLater();
    }
    WhileActive(CellSubscriptionManager::CellChanged.Subscribe([this](QPoint cell) {
        if (!tile_->UpdateFrom(cell)) return;
        ShowExpiration();
        _note->AskAgainSoon(); // others come and go
    }));
    WhileActive(GameManager::UpdateActiveMarchesViews.Subscribe([this] { _note->AskAgainSoon(); })); // the player's own
    _title->setText(tile_->GetTileDisplayLocalizedNameString().replace("{RESOURCE_BUILDING_NAME}",
                                                                       ResourcesTypes::names(center->ResourceId)));
    _description->setText(Texts::ResourcePointInfo());
    _icon->setSprite(center->GetMapSpriteName());
    _quantity->SetName(Texts::ResourcePointReserves());
    _membersCount->SetName(Texts::Members());
    ShowExpiration();
    timer_ = FrameLoop::Ticker(1, [this] { UpdateTimer(); });
    _note->Ask(RequestManager::GetAllianceGatherings, [this](Node message) {
        std::vector<ResourceCenterMember> members;
        for (const char *list : {"allianceGatherings", "incomingMarches"}) // those who gather come first
            ForEach(message[list], [&members](Node member) { members.emplace_back().Read(member); });
        ShowMembers(std::move(members));
        SetButton();
        return !members_.empty();
    });
}

// A centre that runs empty closes before its time.
void UIModalResourceCenterMembers::ShowExpiration() {
    const auto showEnd = [this] {
        _expiration->Stop(Texts::ExpiredAllianceGift());
        SetButton();
    };
    const auto *center = tile_->As<ResourceCenterCacheResource>();
    if (!center || IsOver(*center)) return showEnd();
    _expiration->CountTo(Utils::FromUnixTime(center->ExpireAt), showEnd,
                         [](int seconds) { return Texts::ExpiresIn() + ": " + Utils::FormatTime(seconds); });
}

void UIModalResourceCenterMembers::ShowMembers(std::vector<ResourceCenterMember> members) {
    members_ = std::move(members);
    _note->SetEmpty(members_.empty());
    _membersCount->Set(members_.empty() ? QString() : Utils::FormatNumber(members_.size()));
    const auto troopsOf = [](const ResourceCenterMember &member) { return std::pair(member.UserId, member.MarchId); };
    _list->Fill<UIComponentUserDisplay>(KeysOf(members_, troopsOf), [this](UIComponentUserDisplay &row, int i) {
        ShowMember(row, members_[static_cast<std::size_t>(i)], i + 1);
    });
}

void UIModalResourceCenterMembers::ShowMember(UIComponentUserDisplay &row, const ResourceCenterMember &member,
                                              int place) const {
    const int left = SecondsOfWay(member);
    UserDisplayData data;
    data.Rank = Utils::FormatNumber(place);
    data.Name = member.UserName;
    data.Flag = member.CountryCode;
    data.Points = Utils::FormatTroops(Utils::FormatNumberKilo(member.TroopCount));
    data.Note = left > 0 ? Texts::Marching() + " <b>" + Utils::FormatTime(left) + "</b>" : Texts::Gathering();
    data.NoteTone = left > 0 ? Label::SoftInk : Label::Ready;
    data.IsHighlighted = IsPlayer(member);
    data.OnTap = [id = static_cast<int>(member.UserId)] { AccountDoors::OpenUserMenu(id); };
    if (data.IsHighlighted && left > 0) {
        data.ActionText = Texts::SpeedUp();
        data.Action = [id = member.MarchId] { SpeedUp(id); };
    }
    row.Set(data);
}

void UIModalResourceCenterMembers::SetButton() {
    const auto own = std::ranges::find_if(members_, IsPlayer);
    const auto *center = tile_->As<ResourceCenterCacheResource>();
    // After the centre has expired, the button is only for players with troops there, who can recall them.
    _actionButton->setVisible(own != members_.end() || (center && !IsOver(*center)));
    if (own == members_.end()) {
        _actionButton->setText(Texts::Join());
        _actionButton->SetButtonActions(
            [this] { GameManager::ShowSelectMarchTroopsWindowUIButton(March::Type::Gather, *tile_, true); });
    } else if (SecondsOfWay(*own) > 0) {
        _actionButton->setText(Texts::SpeedUp());
        _actionButton->SetButtonActions([id = own->MarchId] { SpeedUp(id); });
    } else {
        _actionButton->setText(Texts::RecallTroops());
        _actionButton->SetButtonActions([this] {
            ::Ask(this, _actionButton, RequestManager::StartAllianceGatheringRecall(),
                  [this, own = OpenScreens()](Node) { own.Close(*this); });
        });
    }
}

// Runs every second: gathering reduces what is left, and marches arrive.
void UIModalResourceCenterMembers::UpdateTimer() {
    const auto *center = tile_->As<ResourceCenterCacheResource>();
    _quantity->Set(Utils::FormatNumber(center ? center->GetQuantity() : 0));
    const PlayerGathering *own = center ? Game::Marches.FindGathering(tile_->Coordinates, true) : nullptr;
    const bool haveLeft = !own && _progress->isVisible();
    _progress->setVisible(own);
    if (haveLeft && std::erase_if(members_, IsPlayer)) {
        ShowMembers(std::move(members_));
        SetButton();
    }
    if (own) {
        const std::int64_t most = std::min<std::int64_t>(own->TotalAmount, center->AmountLeft);
        const std::int64_t gathered = std::min(most, GatheredLoad(*own));
        _progress->setText(Utils::FormatOutOf(gathered, most));
        _progress->setFillAmount(most > 0 ? static_cast<double>(gathered) / static_cast<double>(most) : 0);
    }
    if (std::ranges::none_of(members_, &ResourceCenterMember::MarchId)) return;
    for (ResourceCenterMember &member : members_)
        if (member.MarchId && (SecondsOfWay(member) == 0 || (own && IsPlayer(member)))) {
            member.MarchId = 0;
            if (IsPlayer(member)) SetButton();
        }
    _list->Refresh();
}

#include "moc_UIModalResourceCenterMembers.cpp"
