import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { KeyedList } from '#framework/util/KeyedList';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import {
  CmdEnumActivityType,
  type CmdTreasureIndexInfo,
  type CmdTreasureShowInfo,
  type TreasureCostType,
} from '#protocol/net';
import { treasureDailyRewardRef, treasureRef, treasureRewardRef } from './tables';

const MAX_RECENT_WINS = 6;

/** Lottery wheel with twelve prizes, and daily rewards for the number of draws. */
export class DynamicTreasureProxy extends RecordsProxy {
  static override readonly NAME: string = 'DynamicTreasureProxy';
  declare static readonly re: DynamicTreasureProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.Treasure,
    tables: { costs: treasureRef, prizes: treasureRewardRef, daily: treasureDailyRewardRef },
    known: () => ({
      /** Server time of the next free draw. */
      freeFrom: 0,
      /** Recent wins of all players, newest first. */
      wins: [] as readonly CmdTreasureShowInfo[],
      countDaily: 0,
      /** Ids of the daily rewards that the player has claimed today. */
      rewardList: [] as readonly number[],
      animateOpen: true,
      /** How often the player can still win each limited prize. */
      indexInfo: new KeyedList<CmdTreasureIndexInfo>(({ index }) => index),
    }),
    ask: (activityId) => this.sendDynamicTreasureInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.DynamicTreasureShowBc, (record, { showInfo }) => {
      record.wins = [...newestFirst(showInfo), ...record.wins].slice(0, MAX_RECENT_WINS);
    });
  }

  sendDynamicTreasureInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.DynamicTreasureInfo, { activityId }, (record, news) => {
      const { animateOpen, countDaily, indexInfo, nextFreeTime, rewardList, showInfo } = news;
      const freeFrom = longToNumber(nextFreeTime);
      Object.assign(record, { animateOpen, countDaily, freeFrom, rewardList, wins: newestFirst(showInfo) });
      record.indexInfo.fill(indexInfo);
    });

  /** Draws once or ten times. Returns the prizes, and the position of the first one on the wheel. */
  async sendDynamicTreasure(
    activityId: string,
    costType: TreasureCostType,
  ): Promise<{ readonly index: number; readonly won: readonly ItemVO[] }> {
    const { index, reward } = await request(CmdCode.DynamicTreasure, { activityId, costType });
    return { index, won: ItemUtils.server2itemList(reward) };
  }

  sendDynamicTreasureBuy = (activityId: string, count: number) =>
    request(CmdCode.DynamicTreasureBuy, { activityId, count });

  sendDynamicTreasureDailyReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.DynamicTreasureDailyReward, { activityId, refId }, (record) => {
      record.rewardList = [...new Set([...record.rewardList, refId])];
    });

  sendDynamicTreasureAnimateButton = (activityId: string, open: boolean) =>
    this.records.send(CmdCode.DynamicTreasureAnimateButton, { activityId, open }, (record, answer) => {
      record.animateOpen = answer.open;
    });

  /** Subscribes to announcements of all players' wins, until `sendDynamicTreasureExit`. */
  sendDynamicTreasureEnter = (activityId: string) => request(CmdCode.DynamicTreasureEnter, { activityId });
  sendDynamicTreasureExit = (activityId: string) => request(CmdCode.DynamicTreasureExit, { activityId });
}

const newestFirst = (wins: readonly CmdTreasureShowInfo[]): CmdTreasureShowInfo[] =>
  wins.slice(-MAX_RECENT_WINS).reverse();

export type Treasure = RecordOf<DynamicTreasureProxy['records']>;

export const hasFreeTreasureDraw = ({ freeFrom }: Treasure): boolean => freeFrom <= TimerUtils.serverTime;

/** Returns the lottery wheel's daily rewards: unclaimed rewards first, then sorted by id. */
export const getDailyTaskListByRound = ({ daily, rewardList }: Treasure): Treasure['daily'] =>
  [...daily].sort(
    (a, b) => Number(rewardList.includes(a.refId)) - Number(rewardList.includes(b.refId)) || a.refId - b.refId,
  );

/** Whether a daily reward can be claimed. */
export const hasTreasureReward = ({ countDaily, daily, rewardList }: Treasure): boolean =>
  daily.some(({ number, refId }) => countDaily >= number && !rewardList.includes(refId));
