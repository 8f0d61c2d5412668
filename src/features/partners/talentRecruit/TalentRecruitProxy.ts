import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { PoolInfoRefMgr, PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { NO_FREE_DRAWS } from '#data/ref/tables/LotteryRules';
import { DyTalentTaskActivityProxy } from '#features/activities/talentTask/DyTalentTaskActivityProxy';
import { PARTNER_TASK_POINTS } from '#features/activities/talentTask/TalentTaskRules';
import { DrawPools } from '#features/draws/wishTree/DrawPools';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { FuncOpenProxy } from '#features/town/funcOpen/FuncOpenProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { TaskProxy } from '#features/town/task/TaskProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_TYPE } from '#framework/enums/items';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, type CmdWishListItem, type CmdWishTreeRspMsg, type WishTreeCostType } from '#protocol/net';
import { poolPrizes } from './RecruitRefs';

interface Recruitable {
  readonly partners: readonly number[];
  readonly tokens: readonly number[];
}

interface Recruiting {
  readonly pools: DrawPools;
  /** Wish list, by position: the chosen partners, and when the player recruited them. */
  readonly wishes: CmdWishListItem[];
  /** Ids of partners that aren't marked as new: the player had them before the draw, or they were marked already. */
  known: Set<number>;
  recruitable?: Recruitable;
}

/** Result of recruiting partners with one draw or ten draws. */
export interface RecruitResult {
  readonly type: number;
  readonly kind: WishTreeCostType;
  /** Items that every draw grants in addition to a prize. */
  readonly fixed: readonly ItemVO[];
  /** Prizes, the best first. */
  readonly won: readonly ItemVO[];
}

const TICKETS_FOR_TEN = 10;
const { talentType } = CmdTaskType;

const poolIdOf = (type: number): number => TalentRecruitProxy.lotteryIds[type]!;
const isFulfilledToday = ({ status, time }: CmdWishListItem): boolean =>
  status > 0 && TimerUtils.isToday(longToNumber(time));

/** Lottery pools for recruiting partners, the wish list, and the recruiting tasks of a new player's first week. */
export class TalentRecruitProxy extends StateProxy<Recruiting> {
  static override readonly NAME: string = 'TalentRecruitProxy';
  declare static readonly re: TalentRecruitProxy;
  static readonly TypeTicket = 0;
  static readonly TypePoint = 1;
  /** Pool ids, indexed by `TypeTicket` and `TypePoint`. */
  static readonly lotteryIds: readonly number[] = [5, 6];
  static readonly TicketId = 200118;
  static readonly PointId = 100067;
  /** Id of the rarest partners' row in `PoolRef`. After some draws, one of these partners is guaranteed. */
  static readonly lotteryPoolId = 506;
  static readonly taskPointId = PARTNER_TASK_POINTS;

  protected fresh(): Recruiting {
    return {
      pools: new DrawPools(),
      wishes: [],
      known: new Set(),
    };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.WishListBc, this, ({ items }) => this.keepWishes(items));
  }

  requestLotteryInfo = (type: number) => this.state.pools.ask(poolIdOf(type));

  requestLottery(type: number, costType: WishTreeCostType): Promise<CmdWishTreeRspMsg> {
    this.state.known = new Set(TalentProxy.re.getTalentRefIds());
    return this.state.pools.draw(poolIdOf(type), costType);
  }

  requestWishListInfo = () => request(CmdCode.WishListInfo, null, ({ items }) => this.keepWishes(items));

  requestWishListChange = (ids: readonly number[]) =>
    request(CmdCode.WishListChange, { items: ids.map((refId, index) => ({ index, refId })) }, ({ items }) =>
      this.keepWishes(items),
    );

  private keepWishes(items: readonly CmdWishListItem[]): void {
    for (const item of items) this.state.wishes[item.index] = item;
  }

  // Lottery pools

  static typeOf = (pool: number): number => TalentRecruitProxy.lotteryIds.indexOf(pool);

  /** Server time in milliseconds from which a draw is free; `MAX_SAFE_INTEGER` if never, or still unknown. */
  getLotteryFreeTime(type: number): number {
    const isNever = PoolInfoRefMgr.it.getPoolInfoRefById(poolIdOf(type))?.freeDuration === NO_FREE_DRAWS;
    return (isNever ? null : this.state.pools.freeTime(poolIdOf(type))) ?? Number.MAX_SAFE_INTEGER;
  }
  hasFreeLotteryByType = (type: number): boolean => this.getLotteryFreeTime(type) < TimerUtils.serverTime;
  hasFreeLottery = (): boolean => TalentRecruitProxy.lotteryIds.some((_, type) => this.hasFreeLotteryByType(type));

  getLotteryCount = (type: number): number =>
    this.state.pools.countOf(poolIdOf(type), TalentRecruitProxy.lotteryPoolId);
  getTotalCount = (type: number): number => this.state.pools.total(poolIdOf(type));

  /** Number of draws until a rare partner is guaranteed, including the draw that brings the partner. */
  getDrawsToSure = (type: number): number =>
    this.state.pools.drawsToSure(poolIdOf(type), PoolRefMgr.it.getPoolRefById(TalentRecruitProxy.lotteryPoolId));

  outcomeOf({ refId, costType, reward }: CmdWishTreeRspMsg): RecruitResult {
    const point = ItemUtils.design2itemList(PoolInfoRefMgr.it.getPoolInfoRefById(refId)?.point);
    const isFixed = ({ itemRefId }: ItemVO): boolean => point.some((one) => one.itemRefId === itemRefId);
    const items = ItemUtils.server2itemList(reward);
    return {
      type: TalentRecruitProxy.typeOf(refId),
      kind: costType,
      fixed: items.filter(isFixed),
      won: items.filter((item) => !isFixed(item)).sort((a, b) => b.type - a.type || b.order - a.order),
    };
  }

  /**
   * Whether a drawn partner is new. Returns true only once for each partner, since ten draws can bring the same one
   * repeatedly.
   */
  isNewTalent(id: number): boolean {
    const { known } = this.state;
    const isNew = !known.has(id);
    known.add(id);
    return isNew;
  }

  // Wish list

  /**
   * Ids of the partners on the wish list, by position; 0 if the position is vacant. A fulfilled wish stays on the list
   * until the next day.
   */
  getWishIds = (): number[] =>
    this.state.wishes.map((wish) => (wish.status === 0 || isFulfilledToday(wish) ? wish.refId : 0));
  isRecruited = (id: number): boolean => this.state.wishes.some((wish) => wish.refId === id && isFulfilledToday(wish));
  /** Whether all positions of the wish list are filled. Also true while the wish list is locked. */
  isSetAllWishList = (): boolean =>
    !OpenMgr.checkOpenId(eOpenRefId.talentRecruitWish) || this.getWishIds().every((id) => id > 0);
  getWishListUnlockCount = (): number => getConstantRefNumber('WISH_LIST_UNLOCK_RECRUIT_COUNT');

  // Partners and tokens in the pools

  getAllRecruitIds = (): number[] => [...this.recruitable.partners];
  getAllRecruitFragmentIds = (): number[] => [...this.recruitable.tokens];

  private get recruitable(): Recruitable {
    this.state.recruitable ??= {
      partners: this.idsIn(TalentRecruitProxy.lotteryIds, eITEM_TYPE.talent),
      tokens: this.idsIn(TalentRecruitProxy.lotteryIds, eITEM_TYPE.talentFragment),
    };
    return this.state.recruitable;
  }

  /** Partners in a pool, the rarest first. */
  partnersIn = (type: number): number[] => this.idsIn([poolIdOf(type)], eITEM_TYPE.talent);

  private idsIn(pools: readonly number[], itemType: number): number[] {
    const ids = poolPrizes(pools)
      .filter(({ type }) => type === itemType)
      .map(({ itemRefId }) => itemRefId);
    const order = (id: number): number => ItemRefMgr.it.getItemRef(id)?.order ?? 0;
    return [...new Set(ids)].sort((a, b) => order(b) - order(a));
  }

  // Payment for ten draws at once

  hasTenTicket = (): boolean => ItemUtils.getResItemNum(TalentRecruitProxy.TicketId) >= TICKETS_FOR_TEN;
  hasTenPoint = (): boolean => ItemUtils.getResItemNum(TalentRecruitProxy.PointId) >= this.pointsForTen;

  private get pointsForTen(): number {
    const row = PoolInfoRefMgr.it.getPoolInfoRefById(poolIdOf(TalentRecruitProxy.TypePoint));
    return ItemUtils.design2itemList(row?.tenPrice)[0]?.count ?? Number.POSITIVE_INFINITY;
  }

  // Recruiting tasks

  /** Whether a new player's recruiting tasks are available. False while an activity offers other recruiting tasks. */
  private get hasTasks(): boolean {
    const { talentRecruitTask } = eOpenRefId;
    const isOpen = OpenMgr.checkOpenId(talentRecruitTask) && FuncOpenProxy.re.isFuncOpen(talentRecruitTask);
    return isOpen && !DyTalentTaskActivityProxy.re.findFirstOpenActivity();
  }
  getTalentRecruitTaskHasReward = (): boolean => this.hasTasks && TaskProxy.re.hasTaskReward(talentType);
  getTalentRecruitTaskHasBoxReward = (): boolean =>
    this.hasTasks &&
    TaskProxy.re
      .getPhaseRewardRefs(talentType)
      .some(
        ({ activeRewardRefId: id, needActive }) =>
          !TaskProxy.re.isTakePhaseReward(talentType, id) && ItemUtils.isCostEnough(needActive),
      );
}
