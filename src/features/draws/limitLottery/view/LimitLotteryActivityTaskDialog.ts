import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeGift, normalizeTask } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdPayType } from '#protocol/net';
import { LimitLotteryActivityTaskDialogUI } from '#ui/limitLottery/LimitLotteryActivityTaskDialog';
import { limitLotteryCtrl } from '../badges';
import { type LimitLottery, LimitLotteryProxy, uselessRing } from '../LimitLotteryProxy';

/** Tasks and gift packs that bring rings for the clothes lottery. */
export class LimitLotteryActivityTaskDialog extends view(LimitLotteryActivityTaskDialogUI, 0, ActivityRecordPage) {
  protected readonly records = LimitLotteryProxy.re.records;

  protected override begin(): void {
    const { listGift, listTask, tab } = this.ui;
    const pages = [
      { label: Language.p944p, list: listTask },
      { label: Language.p945p, list: listGift },
    ];
    bindTabs(tab, pages, {
      label: ({ label }) => label,
      badge: (page) => limitLotteryCtrl.path('Gain', pages.indexOf(page)),
      select: (page) => {
        for (const { list } of pages) list.visible = list === page.list;
      },
    });
  }

  protected override show(record: LimitLottery): void {
    const { activity, gift, gifts, quests, tasks, vipExp: charged } = record;
    const { re } = LimitLotteryProxy;
    const { activityId, closeTime, isOver } = activity;
    this.ui.listTask.array = tasks.claims(quests.map(normalizeTask), isOver, (id) =>
      re.sendLimitLotteryTaskReward(activityId, id),
    );
    this.ui.listGift.array = packRows(gifts.map(normalizeGift), {
      charged,
      payType: CmdPayType.LimitLotteryActivityType,
      asks: 'howMany',
      count: gift.of,
      // Lock all gift packs when the activity closes. Lock those that require more payments when the draws end.
      locked: ({ charge }) => (closeTime <= TimerUtils.serverTime || (isOver && charge > charged) ? Language.p510 : ''),
      useless: uselessRing(record),
      buy: (refId, count) => re.sendLimitLotteryBuy(activityId, refId, count),
    });
  }
}
