import { activityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { Counts } from '#features/activities/activity/Counts';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import {
  type CmdClothesShowLotteryRecord,
  type CmdClothesShowPlayerInfo,
  CmdEnumActivityType,
  type DynamicLotteryTimes,
} from '#protocol/net';
import { aroundTheWheel } from './ClothesShowRules';
import {
  clothesShowConfigRef,
  clothesShowExchangeRef,
  clothesShowGiftRef,
  clothesShowLotteryRef,
  clothesShowTaskRef,
} from './tables';

/** A wheel of clothes, with gifts, tasks, and goods for its points. */
export class ClothesShowProxy extends RecordsProxy {
  static override readonly NAME: string = 'ClothesShowProxy';
  declare static readonly re: ClothesShowProxy;

  readonly records = activityRecords({
    type: CmdEnumActivityType.ClothesShow,
    tables: {
      config: clothesShowConfigRef,
      lottery: clothesShowLotteryRef,
      quests: clothesShowTaskRef,
      gifts: clothesShowGiftRef,
      exchanges: clothesShowExchangeRef,
    },
    known: () => ({
      playerInfo: null as CmdClothesShowPlayerInfo | null,
      /** What was won last, by anybody. */
      records: [] as readonly CmdClothesShowLotteryRecord[],
      tasks: new ActivityTasks(),
      exchangeInfo: new Counts('refId', 'buyCountDaily'),
      gift: new Counts('refId', 'buyCountDaily'),
      /** She has been there in this visit. */
      isSeen: false,
    }),
    ask: (activityId) => this.sendClothesShowInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.ClothesShowTaskBc);
    this.records.hear(CmdCode.ClothesShowBuyBc);
    this.records.hear(CmdCode.ClothesShowRecordBc);
    this.records.hear(CmdCode.ClothesShowVipExpChangeBc, ({ playerInfo }, { vipExp }) => {
      if (playerInfo) playerInfo.vipExp = vipExp;
    });
  }

  /** What lies on the wheel, from the top on; nothing before the server told. */
  getDisplayIds(): number[] {
    const { playerInfo, lottery = [] } = this.records.get() ?? {};
    const isGrand = (id: number): boolean => lottery.some(({ refId, isBigReward }) => refId === id && isBigReward > 0);
    return aroundTheWheel(playerInfo?.displayIds ?? [], isGrand);
  }

  /** The first single draw of a day. */
  isFree = (): boolean => this.records.get()?.playerInfo?.dailyFreeTimes === 0;

  sendClothesShowInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.ClothesShowInfo, { activityId });

  /** What it brings is shown once the wheel stands still. */
  sendClothesShowLottery = (activityId: string, times: DynamicLotteryTimes) =>
    request(CmdCode.ClothesShowLottery, { activityId, times }, ({ playerInfo }) =>
      this.records.keep(activityId, { playerInfo }),
    );

  sendClothesShowExchange = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.ClothesShowExchange, { activityId, refId, count });

  sendClothesShowBuy = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.ClothesShowBuy, { activityId, refId, count });

  sendClothesShowTakeTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.ClothesShowTakeTaskReward, { activityId, refId }, ({ tasks }, { task }) =>
      tasks.patch(task),
    );
}

export type ClothesShow = RecordOf<ClothesShowProxy['records']>;
