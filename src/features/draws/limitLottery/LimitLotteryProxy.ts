import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { createActivityRecords, type RecordOf } from '#features/activities/activity/ActivityRecords';
import { ActivityTasks } from '#features/activities/activity/ActivityTasks';
import { CountsById } from '#features/activities/activity/CountsById';
import { drawCost } from '#features/activities/activity/DrawRules';
import type { UselessItem } from '#features/activities/activity/goodsRows';
import { RecordsProxy } from '#features/activities/activity/RecordsProxy';
import { Language } from '#framework/Language';
import { request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdLimitLotteryPlayerInfo, type DynamicLotteryTimes } from '#protocol/net';
import {
  limitLotteryConfigRef,
  limitLotteryExchangeRef,
  limitLotteryGiftRef,
  limitLotteryRewardRef,
  limitLotteryTaskRef,
} from './tables';

/** Clothes lottery. Each draw costs a ring and also brings a ribbon, which the player can exchange for goods. */
export class LimitLotteryProxy extends RecordsProxy {
  static override readonly NAME: string = 'LimitLotteryProxy';
  declare static readonly re: LimitLotteryProxy;

  readonly records = createActivityRecords({
    type: CmdEnumActivityType.LimitLottery,
    tables: {
      config: limitLotteryConfigRef,
      prizes: limitLotteryRewardRef,
      quests: limitLotteryTaskRef,
      gifts: limitLotteryGiftRef,
      exchanges: limitLotteryExchangeRef,
    },
    known: () => ({
      playerInfo: null as CmdLimitLotteryPlayerInfo | null,
      tasks: new ActivityTasks(),
      exchangeInfo: new CountsById('refId', 'buyCountDaily'),
      gift: new CountsById('refId', 'buyCountDaily'),
      /** VIP experience that the player has gained by payments during this activity. Unlocks gift packs. */
      vipExp: 0,
    }),
    ask: (activityId) => this.sendFarmActivityInfo(activityId),
  });

  override onRegister(): void {
    this.records.hear(CmdCode.LimitLotteryTaskBc);
    this.records.hear(CmdCode.LimitLotteryBuyBc);
    this.records.hear(CmdCode.LimitLotteryVipExpChangeBc);
  }

  /** Whether the next single draw is free: the first one of each day. */
  isFree({ activity, isKnown, playerInfo }: LimitLottery): boolean {
    return !activity.isOver && isKnown && !playerInfo?.dailyFreeTimes;
  }

  /** Current cost of `times` draws: the player's rings, and diamonds for the missing ones. */
  costOf({ config: [rules] }: LimitLottery, times: number): ItemVO[] {
    const [price] = ItemUtils.design2itemList(rules?.oncePrice);
    if (!rules || !price) return [];
    const { itemRefId: id, count } = price;
    const owned = ItemUtils.getResItemNum(rules.lotteryItem);
    return ItemUtils.goods2itemList(drawCost(rules.lotteryItem, { id, count }, owned, times));
  }

  sendFarmActivityInfo = (activityId: string): Promise<unknown> =>
    this.records.fetch(CmdCode.LimitLotteryInfo, { activityId });

  /** Draws once or ten times, and returns the prizes. */
  async sendLimitLottery(activityId: string, times: DynamicLotteryTimes): Promise<readonly ItemVO[]> {
    const { reward } = await request(CmdCode.LimitLottery, { activityId, times }, ({ playerInfo }) =>
      this.records.keep(activityId, { playerInfo }),
    );
    return ItemUtils.server2itemList(reward);
  }

  sendLimitLotteryExchange = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.LimitLotteryExchange, { activityId, refId, count });

  sendLimitLotteryTaskReward = (activityId: string, refId: number) =>
    this.records.send(CmdCode.LimitLotteryTaskReward, { activityId, refId }, ({ tasks }, { task }) =>
      tasks.patch(task),
    );

  sendLimitLotteryBuy = (activityId: string, refId: number, count: number) =>
    this.records.send(CmdCode.LimitLotteryBuy, { activityId, refId, count });
}

export type LimitLottery = RecordOf<LimitLotteryProxy['records']>;

/** Returns the ring item once the draws have ended. Gift packs with only rings are then no longer sold. */
export const uselessRing = ({ activity, config }: LimitLottery): UselessItem | undefined =>
  activity.isOver ? { itemId: config[0]?.lotteryItem ?? 0, why: Language.p510 } : undefined;

/** Item id of the ribbons, which the player gets for each draw and exchanges for goods. */
export const ribbonIdOf = ({ exchanges: [first] }: LimitLottery): number =>
  ItemUtils.design2itemList(first?.cost)[0]?.itemRefId ?? 0;
