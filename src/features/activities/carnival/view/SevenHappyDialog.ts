import { GlobalData } from '#data/player/GlobalData';
import { sortRows } from '#data/ref/rows';
import { goalClaims } from '#features/activities/activity/goalClaims';
import { packRows } from '#features/activities/activity/goodsRows';
import { normalizeDayTask } from '#features/activities/activity/RowRules';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { activityDay, bindDaysFrame } from '#features/activities/activity/view/bindDaysFrame';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eGetWayType } from '#framework/jump/eGetWayType';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { pushView } from '#kit/view/tap';
import { SevenHappyDialogUI } from '#ui/carnival/SevenHappyDialog';
import { normalizeCarnivalCharge, normalizeCarnivalPack } from '../CarnivalRules';
import { type CarnivalRecord, SevenHappyProxy } from '../SevenHappyProxy';

/**
 * Default banners: the first for payment rewards and packs, the second for tasks. Operators can set other banners in
 * the activity's `icon`.
 */
const BANNERS = [PathUtil.getSevenHappy('banner1'), PathUtil.getSevenHappy('banner2')];

/** Second and third tab of each day: they contain tasks. A task's `type` is the number of its tab. */
const TASK_TYPES = [2, 3];

/** Main view of the carnival. Each day has a tab for payment rewards, two for tasks, and one for packs. */
export class SevenHappyDialog extends view(SevenHappyDialogUI, eOpenRefId.sevenHappy, ActivityRecordPage) {
  protected readonly records = SevenHappyProxy.re.records;
  protected show = (_: CarnivalRecord): void => {};

  protected override begin(record: CarnivalRecord): void {
    const { btnChange, lbStartDay } = this.ui;
    const { endTime, startTime, title } = record.activity;
    this.setTitle(title);
    lbStartDay.text = formatDateRange(startTime, endTime);
    btnChange.clickHandler = () => pushView(btnChange, 'SevenHappyChangeDialog');
    this.show = bindDaysFrame(this.ui, record, (day) => createDayTabs(record, day));
  }
}

function createDayTabs({ activity, ...record }: CarnivalRecord, day: number) {
  const { re } = SevenHappyProxy;
  const { activityId, icon } = activity;
  const ofDay = <R extends { readonly days: number }>(rows: readonly R[]): R[] =>
    rows.filter(({ days }) => days === day);
  const [charges, goods] = [ofDay(record.charges), ofDay(record.goods)];
  const [gifts, others = gifts] = icon ? icon.split(',').map(PathUtil.getSevenHappy) : BANNERS;
  const goals = charges.map((row) => ({
    ...normalizeCarnivalCharge(row),
    label: row.targetCharge ? StringUtil.format(Language.y154, row.targetChargeShow) : Language.giftOfDay,
  }));
  const lockOf = ({ vipLevel }: { readonly vipLevel: number }): string =>
    GlobalData.player.vipLevel < vipLevel ? StringUtil.format(Language.w22, vipLevel) : '';
  return [
    {
      name: charges[0]?.typeName,
      banner: gifts,
      claims: goalClaims(goals, {
        now: record.accumulativeChargeInfos.of(day),
        today: activityDay(activity),
        taken: record.receivedChargeReward,
        isOver: activity.isOver,
        openLabel: Language.p202,
        way: eGetWayType.RECHARGE_DIAMOND,
        take: (refId) => re.sendCmdSevenHappyTakeChargeRewardReqMsg(activityId, refId),
      }),
    },
    ...TASK_TYPES.map((kind) => {
      const tasks = sortRows(
        ofDay(record.tasks)
          .filter(({ type }) => type === kind)
          .map(normalizeDayTask),
      );
      const take = (id: number) => re.sendCmdSevenHappyTakeTaskRewardReqMsg(activityId, id);
      const claims = record.taskInfos.claims(tasks, activity.isOver, take);
      return { name: tasks[0]?.typeName, banner: others, claims };
    }),
    {
      name: goods[0]?.typeName,
      banner: gifts,
      packs: packRows(goods.map(normalizeCarnivalPack), {
        count: record.shopItemInfos.of,
        locked: (pack) => (activity.isOver ? Language.p181 : lockOf(pack)),
        buy: (refId, count) => re.sendCmdSevenHappyBuyShopItemReqMsg(activityId, refId, count),
      }),
    },
  ];
}
