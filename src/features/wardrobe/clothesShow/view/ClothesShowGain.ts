import { sortRows } from '#data/ref/rows';
import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeGift, normalizeTask } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdPayType } from '#protocol/net';
import { ClothesShowGainUI } from '#ui/clothesShow/ClothesShowGain';
import { RPClothesShowCtrl } from '../badges';
import { type ClothesShow, ClothesShowProxy } from '../ClothesShowProxy';

/** View with the gift packs and tasks of the clothes show, a lottery activity. */
export class ClothesShowGain extends view(ClothesShowGainUI, 0, ActivityRecordPage) {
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

  protected override show({ activity, gift, gifts, playerInfo, quests, tasks }: ClothesShow): void {
    const { re } = ClothesShowProxy;
    const { activityId, isOver } = activity;
    const take = (id: number) => re.sendClothesShowTakeTaskReward(activityId, id);
    this.ui.list0.array = packRows(sortRows(gifts.map(normalizeGift)), {
      charged: playerInfo?.vipExp ?? 0,
      payType: CmdPayType.Clothes_Show,
      asksForMoney: true,
      count: gift.of,
      // After the activity ends, lock the gift packs: the lottery tickets in them would be useless.
      locked: () => (isOver ? Language.p510 : ''),
      buy: (refId, count) => re.sendClothesShowBuy(activityId, refId, count),
    });
    this.ui.list1.array = tasks.claims(sortRows(quests.map(normalizeTask)), isOver, take);
  }
}
