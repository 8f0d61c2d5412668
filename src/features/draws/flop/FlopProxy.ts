import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import type { Useless } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { Keyed } from '#framework/util/Keyed';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdFlopRewardVO } from '#protocol/net';
import { CARDS } from './FlopRules';
import * as tables from './tables';

/** Stages of twenty cards, which are turned for tickets from tasks and gifts. */
export class FlopProxy extends RecordsProxy {
  static override readonly NAME: string = 'FlopProxy';
  declare static readonly re: FlopProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.Flop,
    tables: {
      stages: tables.flopStageRef,
      rewards: tables.flopRewardRef,
      tasks: tables.flopTaskRef,
      gifts: tables.flopGiftRef,
    },
    known: () => ({
      stageId: 0,
      /** What lies under each card that was turned. */
      indexMap: new Keyed<CmdFlopRewardVO>(({ index }) => index),
      taskInfo: new ActivityTasks(),
      giftInfo: new Counts('refId', 'buyCountDaily'),
    }),
    ask: (activityId) => this.sendFlopInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.FlopTaskUpdateBc, ({ taskInfo }, { taskInfos }) => taskInfo.patch(taskInfos));
    this.records.hear(CmdCode.FlopChargeBc);
  }

  sendFlopInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.FlopInfo, { activityId }, (record, { refId, indexMap, taskInfo, giftInfo }) => {
      record.stageId = refId;
      record.indexMap.fill(indexMap);
      record.taskInfo.fill(taskInfo);
      record.giftInfo.fill(giftInfo);
    });

  /** A card by its place, or -1 for any. Gives what was under it. */
  async sendFlopTakeReward(activityId: string, index: number): Promise<readonly ItemVO[]> {
    const { reward } = await request(CmdCode.FlopTakeReward, { activityId, index }, ({ refId, indexMap }) => {
      const record = this.records.get(activityId);
      if (!record) return;
      // A new stage begins with all cards face down.
      if (refId === record.stageId) record.indexMap.patch(indexMap);
      else record.indexMap.fill([]);
      this.records.keep(activityId, { stageId: refId });
    });
    return ItemUtils.server2itemList(reward);
  }

  sendFlopTakeGiftReward = (activityId: string, giftRefId: number, count = 1) =>
    this.records.send(CmdCode.FlopTakeGiftReward, { activityId, giftRefId, count });

  sendFlopTakeTaskReward = (activityId: string, taskId: number) =>
    this.records.send(CmdCode.FlopTakeTaskReward, { activityId, taskId });
}

export type Flop = RecordOf<FlopProxy['records']>;

/** What it costs to turn a card now; nothing without a stage. */
export const flopCost = ({ stages, stageId }: Flop): ItemVO[] =>
  ItemUtils.design2itemList(stages.find(({ refId }) => refId === stageId)?.cost);

/** Some cards lie face down, and she has what one costs. */
export function canFlop(flop: Flop): boolean {
  const cost = flopCost(flop);
  return flop.indexMap.size < CARDS && cost.length > 0 && ItemUtils.isCostEnough(cost);
}

/** Once all cards of the last stage are turned she needs no more tickets. */
export function uselessTicket(flop: Flop): Useless | undefined {
  const [ticket] = flop.indexMap.size >= CARDS ? flopCost(flop) : [];
  return ticket && { itemId: ticket.itemRefId, why: Language.y123 };
}
