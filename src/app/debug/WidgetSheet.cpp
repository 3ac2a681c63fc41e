#include "app/debug/WidgetSheet.h"
#include "account/AccountRequests.h"
#include "account/UIModalTextInputConfirmation.h"
#include "alliances/AllianceMember.h"
#include "bonuses/Bonuses.h"
#include "bonuses/UIComponentDynamicValuesRow.h"
#include "commanders/CommanderPopupButton.h"
#include "core/ServerClock.h"
#include "items/ItemDoors.h"
#include "items/UIDisplayAmountItem.h"
#include "items/UIWindowRewards.h"
#include "localization/Format.h"
#include "research/UIExpandableTroopsItem.h"
#include "state/QueueTimer.h"
#include "store/Spending.h"
#include "ui/celebration/UITriumph.h"
#include "ui/framework/InputBlocker.h"
#include "ui/framework/ScreenManager.h"
#include "ui/framework/UIManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Banners.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UITooltip.h"
#include "ui/notices/UIWindowGeneralPopupTimer.h"
#include "ui/notices/UIWindowGeneralPopupToggle.h"

static const ScreenAsset asset("Widgets", "Client/App/WidgetSheet.qml");

using Row = UIComponentDynamicValuesRow;

static std::shared_ptr<UpgradeRequirementRowData> Requirement(const char *icon, const char *text, bool isMet,
                                                              int resource = 0, int value = 0) {
    auto data = std::make_shared<UpgradeRequirementRowData>();
    data->IconName = icon;
    data->Text = text;
    data->Status = isMet;
    if (value) data->Resource = {resource, value};
    return data;
}

void WidgetSheet::Awake() {
    _tabs->SetTabs({"Rows", "List", "Items", "People", "Notices", "Controls"});
    _tabs->SetBadge(1, "3");
    FillValues();
    FillNotices();
    FillPeople();

    FillPlayers();
    LoadOnPull(
        *_players, ScrollEnd::Top, [] { return true; }, [this] { return ILoadEarlier(); });
    static const char *const icons[] = {"chest", "time", "gold", "food", "wood", "shield", "attack"};
    _items->Fill<UIDisplayAmountItem>(500, [](UIDisplayAmountItem &tile, int i) {
        tile.SetItem("Item " + QString::number(i + 1), (i * 37) % 1500, icons[i % 7], Button::Kind((i + 5) % 6));
        tile.SetTooltip(tile.text(), "What it is good for.");
        tile.setCaption(i % 3 ? "" : "3 H");
        tile.setChosen(i == 2);
        tile.setIsNew(i == 4);
        tile.setLocked(i == 6);
        tile.setClaimed(i == 7);
        tile.setPortrait(i == 8 ? "commander_1_avatar" : "");
        tile.setDimmed(i == 9);
    });
}

// Troops, commanders and the members of an alliance.
void WidgetSheet::FillPeople() {
    _troops->Fill<UIExpandableTroopsItem>(2, [](UIExpandableTroopsItem &row, int i) {
        ExpandableListItemData data;
        data.UserId = i + 1;
        data.Title = i ? "Ragnar" : "Sigrid of the Northern Isles";
        data.TroopAmount = 12500;
        data.TroopsData = {{1, 1, 9000}, {3, 2, 2500}, {3, 1, 1000}};
        data.OpenExpanded = data.IsRallied = i == 1;
        data.SendHomeText = "Send home";
        data.SendHome = [] {};
        if (i == 0) data.ArrivesAt = Game::ServerNow() + std::chrono::minutes(5);
        if (i == 0) data.March = std::make_shared<QueueTimer>();
        row.SetData(data);
    });
    const auto &commanders = Game::CommandersHandler.commanders;
    _commanders->Fill<CommanderPopupButton>(std::min<std::size_t>(commanders.size(), 8),
                                            [](CommanderPopupButton &tile, int i) {
                                                tile.Setup(Game::CommandersHandler.commanders[i], true);
                                                tile.SetAsSelected(i == 1);
                                            });
    AllianceMember member;
    member.Name = "Sigrid of the Northern Isles";
    member.AllianceAcronym = "OAK";
    member.Value = 1204300;
    member.UserId = -1;
    members_ = {UserDisplayData::Heading("Leader", "Manage", [] {}), UserDisplayData::Player(member, 1)};
    members_.back().IsHighlighted = members_.back().IsOnline = true;
    member.Name = "Ragnar";
    for (int i = 2; i <= 5; ++i) members_.push_back(UserDisplayData::Player(member, i));
    members_[2].ActionText = "Manage";
    members_[2].Action = [] {};
    members_[2].Note = UserDisplayData::FormatLastSeen(4);
    members_[3].IsRemoved = true;
    members_[4].Registration = UserDisplayData::Switch{true, true, [this](bool on) {
                                                           members_[4].Registration->IsOn = on;
                                                           _members->Refresh();
                                                       }};
    _members->Fill<UIComponentUserDisplay>(members_.size(), [this](UIComponentUserDisplay &row, int i) {
        row.Set(members_[static_cast<std::size_t>(i)]);
    });
}

void WidgetSheet::FillPlayers() {
    const auto fill = [this](Row &row, int i) {
        static const char *const names[] = {"Ragnar the Red", "سلطان الشمال", "Prinzessin Kunigunde von Hohenstaufen",
                                            "北の王", "Ярослав"};
        row.SetForDarkTextAndIcon(names[i % 5], Utils::FormatNumber(10'000 + earlier_ - i), "shield");
    };
    // Counted from the last row, as earlier ones are added above.
    FilledRows::Keys numbers(static_cast<std::size_t>(10'000 + earlier_));
    std::ranges::reverse(numbers);
    _players->Fill<Row>(numbers, fill);
}

Routine<> WidgetSheet::ILoadEarlier() {
    co_await Seconds(1);
    earlier_ += 20;
    FillPlayers();
}

void WidgetSheet::FillValues() {
    static void (*const rows[])(Row &) = {
        [](Row &row) {
            row.SetForUpgradeStat({"power", "Power", 300, 1500, false, false});
        },
        [](Row &row) { row.SetForCommanderItemUpgrade(Bonuses::MarchSpeed, 12, 15, false); },
        [](Row &row) { row.SetForUpgradeRequirement(Row::Building, Requirement("city", "Castle Level 12", true)); },
        [](Row &row) { row.SetForUpgradeRequirement(Row::Resource, Requirement("wood", "", false, 2, 125000)); },
        [](Row &row) {
            row.SetForUpgradeRequirement(Row::TimerInProgress, Requirement("time", "Builder is busy", false, 0, 4000));
        },
        [](Row &row) { row.SetForRankPrivileges("Invite players to the alliance", false); },
        [](Row &row) { row.SetForReportAllianceResearchDonation(1, "Ragnar <b>the</b> Red", 48250, false); },
        [](Row &row) { row.SetForUserDisplay("Sigrid of the Northern Isles", "Invite", "alliance", [] {}); },
        [](Row &row) { row.SetForMonsterReport("Troops lost", "1,204", true); },
    };
    _values->Fill<Row>(std::size(rows), [](Row &row, int i) { rows[i](row); });
    _bonuses->Fill<BonusItem>(2, [](BonusItem &row, int i) {
        i ? row.Setup("March size", 12500, 0) : row.SetupForPercentage("Research speed", 12, 3);
    });
    _comparison->Set("Infantry attack", 0.22, 0.28, ReportBattleSide::Attacker);
    _header->Set("Requirements", "Claim", [] {});
    _amount->SetRange(0, 25000);
    _amount->SetValue(8000);
    _countdown->CountTo(Game::ServerNow() + std::chrono::minutes(2), [this] { _countdown->Stop("It is over."); });
}

// A button for each kind of notice.
void WidgetSheet::FillNotices() {
    using Popup = UIWindowGeneralPopup;
    static const QString text = "All troops that are in it march home at once, and what they carry comes with them.";
    static const UINotification::Rewards two{{"gold", "250"}, {"speedup_l", "3 x3600"}},
        six{{"gold", "250"}, {"food", "12,000"}, {"wood", "8,000"},
            {"iron", "900"}, {"chest", "2"},     {"speedup_l", "900"}};
    static const auto showRewards = [](std::size_t count) {
        std::vector<ItemModel> rewards(count, {"101", 2, 0});
        rewards[0] = ItemModel::Gold(1500);
        ItemDoors::ShowRewards(rewards, ItemDoors::RewardSource::Event);
    };
    static const auto nothing = [] {};
    struct Notice {
        const char *name;
        void (*show)(Button &button);
    };
    static constexpr Notice notices[] = {
        {"Notice",
         [](Button &) { UINotification::Show("Castle is ready", "It has reached level 12.", "advisor_circle"); }},
        {"Failure", [](Button &) { UINotification::ShowFailure("No march is free", text); }},
        {"Gifts", [](Button &) { UINotification::ShowWithRewards("You have collected", two, "chest"); }},
        {"Many gifts", [](Button &) { UINotification::ShowWithRewards("You have collected", six, "chest"); }},
        {"Device", [](Button &) { ErrorDisplay::Display("Your wounded are healed and wait for you."); }},
        {"Message", [](Button &) { Popup::ShowGeneral({}, {}, "Rally disbanded", text); }},
        {"Question", [](Button &) { Popup::ShowGeneral(nothing, nothing, "Disband the rally?", text); }},
        {"No gold",
         [](Button &) { GameManager::CheckIfEnoughGoldAvailable(std::numeric_limits<std::int64_t>::max()); }},
        {"New day",
         [](Button &) { UIWindowGeneralPopupTimer::ShowGeneralTimer(nothing, {}, "Come back tomorrow", text); }},
        {"Ask again",
         [](Button &) { UIWindowGeneralPopupToggle::ShowGeneralToggle(nothing, nothing, "Disband?", text, {}); }},
        {"Consent",
         [](Button &) {
             UIWindowGeneralPopupToggle::ShowInverseGeneralToggle(nothing, nothing, "Delete the account?", text, {},
                                                                  "DeleteAccountPopupCheckBox", true);
         }},
        {"Own name",
         [](Button &) {
             ScreenManager::Instance()->OpenScreen<UIModalTextInputConfirmation>(
                 "Modal - Input Confirmation",
                 [](UIModalTextInputConfirmation &popup) { popup.Set(nothing, "Delete the account?", text); });
         }},
        {"Ask servers",
         [](Button &button) {
             Ask(&button, &button, RequestManager::GetFrequentlyAskedQuestions(),
                 [](Node) { UINotification::Show("The servers have answered", text, "advisor_circle"); });
         }},
        {"Triumph",
         [](Button &) {
             UITriumph::Show({"Castle", "Level 12", "castle_3"});
         }},
        {"Rewards", [](Button &) { showRewards(7); }},
        {"60 rewards", [](Button &) { showRewards(60); }},
        {"Copy", [](Button &) { StringExtensions::CopyToClipboard(text, "Paste it wherever you need it."); }},
        {"Tooltip", [](Button &button) { UITooltip::Show(button, "Wall", text); }},
        {"Chest", [](Button &button) { UITooltip::Show(button, "Daily chest", {}, two); }},
        {"Guide", [](Button &button) { UIManager::AddGuideArrow(&button); }},
        {"Busy",
         [](Button &) {
             GameManager::BlockUI("");
             static FrameLoop::Pending end;
             end = FrameLoop::After(2, [] { GameManager::UnBlockUI(""); });
         }},
    };
    _notices->Fill<Button>(std::size(notices), [](Button &button, int i) {
        button.setText(notices[i].name);
        button.SetButtonActions([&button, i] { notices[i].show(button); });
    });
}

#include "moc_WidgetSheet.cpp"
