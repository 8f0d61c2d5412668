import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import * as tables from './tables';

/** Lottery in a pagoda of six storeys. The next storey opens when all rewards of the current one are won. */
export class GlazedPagodaProxy extends RecordsProxy {
  static override readonly NAME: string = 'GlazedPagodaProxy';
  declare static readonly re: GlazedPagodaProxy;
  /** Item id of the bells that pay for draws. */
  static readonly itemId = 200117;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.GlazedPagoda,
    tables: {
      rewards: tables.glazedPagodaRewardRef,
      costs: tables.glazedPagodaCostRef,
      tasks: tables.glazedPagodaTaskRef,
      gifts: tables.glazedPagodaGiftRef,
    },
    known: () => ({
      /** Current storey, from 1; 0 until the server has answered. */
      layer: 0,
      /** Ids of the rewards that the player has won, on all storeys. */
      rewardRefId: [] as readonly number[],
      taskInfo: new ActivityTasks(),
      giftInfo: new CountsById('giftRefId', 'count'),
    }),
    ask: (activityId) => this.sendInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.GlazedPagodaTaskUpdateBc, ({ taskInfo }, { taskInfos }) => taskInfo.patch(taskInfos));
  }

  sendInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.GlazedPagodaInfo, { activityId }, (record, { layer, rewardRefId, task, gifts }) => {
      Object.assign(record, { layer, rewardRefId });
      record.taskInfo.fill(task);
      record.giftInfo.fill(gifts);
    });

  /** Draws once. Returns the id of the reward and its items. */
  async sendSummon(activityId: string): Promise<{ readonly refId: number; readonly won: readonly ItemVO[] }> {
    const { summonRefId, reward } = await request(
      CmdCode.GlazedPagodaSummon,
      { activityId },
      ({ layer, rewardRefId }) => this.records.keep(activityId, { layer, rewardRefId }),
    );
    return { refId: summonRefId, won: ItemUtils.server2itemList(reward) };
  }

  sendBuyGift = (activityId: string, refId: number, count = 1) =>
    this.records.send(CmdCode.GlazedPagodaBuyGift, { activityId, refId, count }, ({ giftInfo }, { gifts }) =>
      giftInfo.patch(gifts),
    );

  sendTakeTask = (activityId: string, refId: number) =>
    this.records.send(CmdCode.GlazedPagodaTakeTaskReward, { activityId, refId }, ({ taskInfo }, { task }) =>
      taskInfo.patch(task),
    );
}

/** The pagoda lottery's data on the client: activity, design tables and the player's progress. */
export type Pagoda = RecordOf<GlazedPagodaProxy['records']>;

export const hasAllPagodaRewards = ({ rewardRefId, rewards }: Pagoda): boolean => rewardRefId.length >= rewards.length;
/** Returns the bell item once all rewards are won. Gift packs with only bells are then no longer sold. */
export const uselessBell = (pagoda: Pagoda): UselessItem | undefined =>
  hasAllPagodaRewards(pagoda) ? { itemId: GlazedPagodaProxy.itemId, why: Language.pagodaTop } : undefined;

export const getRewardRefsByLayer = ({ rewards }: Pagoda, layer: number): Pagoda['rewards'] =>
  rewards.filter((row) => row.layer === layer).sort((a, b) => a.sort - b.sort);
