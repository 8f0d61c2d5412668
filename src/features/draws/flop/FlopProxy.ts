import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdFlopRewardVO } from '#protocol/net';
import { CARDS_PER_STAGE } from './FlopRules';
import * as tables from './tables';

/** Card game: the player pays with tickets to turn cards with hidden rewards. Each stage has twenty cards. */
export class FlopProxy extends RecordsProxy {
  static override readonly NAME: string = 'FlopProxy';
  declare static readonly re: FlopProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.Flop,
    tables: {
      stages: tables.flopStageRef,
      rewards: tables.flopRewardRef,
      tasks: tables.flopTaskRef,
      gifts: tables.flopGiftRef,
    },
    known: () => ({
      stageId: 0,
      /** Rewards of the turned cards, by card index. */
      indexMap: new KeyedList<CmdFlopRewardVO>(({ index }) => index),
      taskInfo: new ActivityTasks(),
      giftInfo: new CountsById('refId', 'buyCountDaily'),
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

  /** Turns the card at `index`, or a random card if `index` is -1. Returns the reward. */
  async sendFlopTakeReward(activityId: string, index: number): Promise<readonly ItemVO[]> {
    const { reward } = await request(CmdCode.FlopTakeReward, { activityId, index }, ({ refId, indexMap }) => {
      const record = this.records.get(activityId);
      if (!record) return;
      // If the next stage has begun, all cards are face down again.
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

/** Cost of turning a card in the current stage. Empty if the stage is unknown. */
export const cardTurnCost = ({ stages, stageId }: Flop): ItemVO[] =>
  ItemUtils.design2itemList(stages.find(({ refId }) => refId === stageId)?.cost);

/** Whether the player can turn another card: one is still face down, and the player has enough tickets. */
export function canTurnCard(flop: Flop): boolean {
  const cost = cardTurnCost(flop);
  return flop.indexMap.size < CARDS_PER_STAGE && cost.length > 0 && ItemUtils.isCostEnough(cost);
}

/** Returns the ticket item once all cards are turned. Gift packs with only tickets are then no longer sold. */
export function uselessTicket(flop: Flop): UselessItem | undefined {
  const [ticket] = flop.indexMap.size >= CARDS_PER_STAGE ? cardTurnCost(flop) : [];
  return ticket && { itemId: ticket.itemRefId, why: Language.y123 };
}
