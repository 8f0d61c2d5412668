import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { getConstantRefNumber } from '#data/ref/constants';
import { PoolInfoRefMgr, PoolRefMgr } from '#data/ref/tables/CommonRefs';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { NEVER_FREE } from '#data/ref/tables/LotteryRules';
import { DyTalentTaskActivityProxy } from '#features/activities/talentTask/DyTalentTaskActivityProxy';
import { TASK_POINTS } from '#features/activities/talentTask/TalentTaskRules';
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
import { prizesIn } from './RecruitRefs';

interface Recruitable {
  readonly partners: readonly number[];
  readonly tokens: readonly number[];
}

interface Recruiting {
  readonly pools: DrawPools;
  /** Whom the player wishes for, by place. */
  readonly wishes: CmdWishListItem[];
  /** The partners who were there before the last draw, and those who were announced since. */
  known: Set<number>;
  recruitable?: Recruitable;
}

/** What a draw brought. */
export interface Outcome {
  readonly type: number;
  readonly kind: WishTreeCostType;
  /** Comes with every draw of the pool. */
  readonly fixed: readonly ItemVO[];
  /** The best first. */
  readonly won: readonly ItemVO[];
}

const TICKETS_FOR_TEN = 10;
const { talentType } = CmdTaskType;

const poolOf = (type: number): number => TalentRecruitProxy.lotteryIds[type]!;
const cameToday = ({ status, time }: CmdWishListItem): boolean => status > 0 && TimerUtils.isToday(longToNumber(time));

/** Draws that bring partners: two pools, wishes, and the tasks that go with them. */
export class TalentRecruitProxy extends StateProxy<Recruiting> {
  static override readonly NAME: string = 'TalentRecruitProxy';
  declare static readonly re: TalentRecruitProxy;
  static readonly TypeTicket = 0;
  static readonly TypePoint = 1;
  /** By type. */
  static readonly lotteryIds: readonly number[] = [5, 6];
  static readonly TicketId = 200118;
  static readonly PointId = 100067;
  /** The class of a pool whose draws lead to the partner who is promised. */
  static readonly lotteryPoolId = 506;
  static readonly taskPointId = TASK_POINTS;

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

  // Requests

  requestLotteryInfo = (type: number) => this.state.pools.ask(poolOf(type));

  requestLottery(type: number, costType: WishTreeCostType): Promise<CmdWishTreeRspMsg> {
    this.state.known = new Set(TalentProxy.re.getTalentRefIds());
    return this.state.pools.draw(poolOf(type), costType);
  }

  requestWishListInfo = () => request(CmdCode.WishListInfo, null, ({ items }) => this.keepWishes(items));

  requestWishListChange = (ids: readonly number[]) =>
    request(CmdCode.WishListChange, { items: ids.map((refId, index) => ({ index, refId })) }, ({ items }) =>
      this.keepWishes(items),
    );

  private keepWishes(items: readonly CmdWishListItem[]): void {
    for (const item of items) this.state.wishes[item.index] = item;
  }

  // Pools

  static typeOf = (pool: number): number => TalentRecruitProxy.lotteryIds.indexOf(pool);

  /** Not free until the server said so. */
  getLotteryFreeTime(type: number): number {
    const isNever = PoolInfoRefMgr.it.getPoolInfoRefById(poolOf(type))?.freeDuration === NEVER_FREE;
    return (isNever ? null : this.state.pools.freeTime(poolOf(type))) ?? Number.MAX_SAFE_INTEGER;
  }
  hasFreeLotteryByType = (type: number): boolean => this.getLotteryFreeTime(type) < TimerUtils.serverTime;
  hasFreeLottery = (): boolean => TalentRecruitProxy.lotteryIds.some((_, type) => this.hasFreeLotteryByType(type));

  getLotteryCount = (type: number): number => this.state.pools.countOf(poolOf(type), TalentRecruitProxy.lotteryPoolId);
  getTotalCount = (type: number): number => this.state.pools.total(poolOf(type));

  /** With how many more draws the promised partner comes. */
  getDrawsToSure = (type: number): number =>
    this.state.pools.drawsToSure(poolOf(type), PoolRefMgr.it.getPoolRefById(TalentRecruitProxy.lotteryPoolId));

  outcomeOf({ refId, costType, reward }: CmdWishTreeRspMsg): Outcome {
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

  /** Only for the first of several who look the same. */
  isNewTalent(id: number): boolean {
    const { known } = this.state;
    const isNew = !known.has(id);
    known.add(id);
    return isNew;
  }

  // Wishes

  /** By place, 0 for nobody: a wish that came true leaves its place with the next day. */
  getWishIds = (): number[] => this.state.wishes.map((wish) => (wish.status === 0 || cameToday(wish) ? wish.refId : 0));
  isRecruited = (id: number): boolean => this.state.wishes.some((wish) => wish.refId === id && cameToday(wish));
  /** Also when there is nothing to wish for yet. */
  isSetAllWishList = (): boolean =>
    !OpenMgr.checkOpenId(eOpenRefId.talentRecruitWish) || this.getWishIds().every((id) => id > 0);
  getWishListUnlockCount = (): number => getConstantRefNumber('WISH_LIST_UNLOCK_RECRUIT_COUNT');

  // Who can come

  getAllRecruitIds = (): number[] => [...this.recruitable.partners];
  getAllRecruitFragmentIds = (): number[] => [...this.recruitable.tokens];

  private get recruitable(): Recruitable {
    this.state.recruitable ??= {
      partners: this.idsIn(TalentRecruitProxy.lotteryIds, eITEM_TYPE.talent),
      tokens: this.idsIn(TalentRecruitProxy.lotteryIds, eITEM_TYPE.talentFragment),
    };
    return this.state.recruitable;
  }

  /** The partners of one pool, the rarest first. */
  partnersIn = (type: number): number[] => this.idsIn([poolOf(type)], eITEM_TYPE.talent);

  private idsIn(pools: readonly number[], itemType: number): number[] {
    const ids = prizesIn(pools)
      .filter(({ type }) => type === itemType)
      .map(({ itemRefId }) => itemRefId);
    const order = (id: number): number => ItemRefMgr.it.getItemRef(id)?.order ?? 0;
    return [...new Set(ids)].sort((a, b) => order(b) - order(a));
  }

  // Ten draws at once

  hasTenTicket = (): boolean => ItemUtils.getResItemNum(TalentRecruitProxy.TicketId) >= TICKETS_FOR_TEN;
  hasTenPoint = (): boolean => ItemUtils.getResItemNum(TalentRecruitProxy.PointId) >= this.pointsForTen;

  private get pointsForTen(): number {
    const row = PoolInfoRefMgr.it.getPoolInfoRefById(poolOf(TalentRecruitProxy.TypePoint));
    return ItemUtils.design2itemList(row?.tenPrice)[0]?.count ?? Number.POSITIVE_INFINITY;
  }

  // Tasks

  /** Those of the first days. An activity that opens the same function later has its own. */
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
