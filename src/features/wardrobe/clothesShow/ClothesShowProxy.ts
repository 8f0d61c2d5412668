import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import {
  type CmdClothesShowLotteryRecord,
  type CmdClothesShowPlayerInfo,
  CmdEnumActivityType,
  type DynamicLotteryTimes,
} from '#protocol/net';
import { arrangeWheel } from './ClothesShowRules';
import {
  clothesShowConfigRef,
  clothesShowExchangeRef,
  clothesShowGiftRef,
  clothesShowLotteryRef,
  clothesShowTaskRef,
} from './tables';

/** State and requests of the clothes show: a lottery wheel with gifts, tasks and an exchange shop. */
export class ClothesShowProxy extends RecordsProxy {
  static override readonly NAME: string = 'ClothesShowProxy';
  declare static readonly re: ClothesShowProxy;

  readonly records = createActivityRecords({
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
      /** Latest prizes of all players on the server. */
      records: [] as readonly CmdClothesShowLotteryRecord[],
      tasks: new ActivityTasks(),
      exchangeInfo: new CountsById('refId', 'buyCountDaily'),
      gift: new CountsById('refId', 'buyCountDaily'),
      /** Whether the player has opened the clothes show since the login. */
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

  /** Prize ids in the order of the wheel. Empty until the server has answered. */
  getDisplayIds(): number[] {
    const { playerInfo, lottery = [] } = this.records.get() ?? {};
    const isGrand = (id: number): boolean => lottery.some(({ refId, isBigReward }) => refId === id && isBigReward > 0);
    return arrangeWheel(playerInfo?.displayIds ?? [], isGrand);
  }

  /** Whether the player can still use today's free draw of the lottery wheel. */
  isFree = (): boolean => this.records.get()?.playerInfo?.dailyFreeTimes === 0;

  sendClothesShowInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.ClothesShowInfo, { activityId });

  /** Draws prizes. Stores only the player's points and free draws: the view shows the prizes after its animation. */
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
