import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { ClothesShowGainUI } from '#ui/clothesShow/ClothesShowGain';
import { RecordPage } from '../../activity/view/RecordPage';
import { RPClothesShowCtrl } from '../badges';
import { type ClothesShow, ClothesShowProxy } from '../ClothesShowProxy';
import { giftRows, questOf } from '../showRows';

/** What the show gives besides its wheel. */
export class ClothesShowGain extends view(ClothesShowGainUI, 0, RecordPage) {
  protected readonly records = ClothesShowProxy.re.records;

  protected override begin(): void {
    const { list0, list1, tab } = this.ui;
    const pages = [
      { label: Language.giftsOfShow, list: list0 },
      { label: Language.tasksOfShow, list: list1 },
    ];
    bindTabs(tab, pages, {
      label: ({ label }) => label,
      badge: (page) => RPClothesShowCtrl.path('btnGain', pages.indexOf(page)),
      select: (page) => {
        for (const { list } of pages) list.visible = list === page.list;
      },
    });
  }

  protected override show(record: ClothesShow): void {
    const { activityId, isOver } = record.activity;
    const take = (id: number) => ClothesShowProxy.re.sendClothesShowTakeTaskReward(activityId, id);
    this.ui.list0.array = giftRows(record);
    this.ui.list1.array = record.tasks.claims(record.quests.map(questOf), isOver, take);
  }
}
