// Items in a report, as tiles under a heading: what was won, bought or given. Drawn by ReportItems.qml.
//
//     UIReportComponentItems::Tiles tiles;
//     tiles.Add(report.RewardItems);
//     tiles.AddExperience(report.XpEarned, report.XpBonus);
//     _lootItems->Set(ScriptLocalization::Items(), std::move(tiles));
#pragma once
#include "items/ItemModel.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ScrollList.h"
#include "ui/widgets/Rows.h"

class UIReportComponentItems : public Component {
    Q_OBJECT
    QML_ELEMENT
    SCENE_REF(UIComponentListHeader, _header)
    SCENE_REF(RowRepeater, _tiles)

  public:
    class Tiles {
      public:
        using ShowTile = std::function<void(UIDisplayAmountItem &)>;

        void Add(ShowTile show) { tiles_.push_back(std::move(show)); }
        void Add(const std::vector<ItemModel> &items);
        void Add(const QString &name, std::int64_t amount, const QString &icon, Button::Kind kind = Button::Plain);
        void AddExperience(std::int64_t earned, std::int64_t bonus); // the commander's; no tile for 0

        std::size_t size() const { return tiles_.size(); }
        bool empty() const { return tiles_.empty(); }

      private:
        friend UIReportComponentItems;
        std::vector<ShowTile> tiles_;
    };

    void Set(const QString &title, Tiles tiles); // hidden without tiles
    UIComponentListHeader &Header() { return *_header; }
};
