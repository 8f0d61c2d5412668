import { getAwayRef } from '#data/ref/tables/tables';
import { eMonthSignlnSendState } from '#features/activities/welfare/WelfareRules';
import { industryLevelRef } from '#features/business/building/tables';
import { openShopIds, totalIncome } from '#features/business/building/world/buildings';
import { shopItemRef } from '#features/goods/shop/tables';
import { stageRef } from '#features/story/mainline/tables';
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { mainTaskRef } from '#features/town/task/tables';
import { clothingRef } from '#features/wardrobe/dress/tables';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineEventType } from '#framework/enums/mainline';
import { eShopId } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import {
  CmdPositionVO,
  CmdTalentSkillType,
  type CmdTaskInfoVO,
  CmdTaskType,
  TaskState,
  WishTreeCostType,
} from '#protocol/net';
import type { Req, ReqCode, Rsp } from '#protocol/pairs';
import { SECOND } from '../Clock';
import { Refusal } from '../handlers';
import { BASE_CLOTHES } from '../kit/clothes';
import { MONEY, ownedCount, resolveGoods } from '../kit/goods';
import { scoreOutfit } from '../kit/judge';
import { talentsOf } from '../kit/partners';
import { loadRows } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const { mainType, dailyType, achievementType, identityTask } = CmdTaskType;
/** Id of the server on which the simulated player registers. */
const SERVER = 128;
const FIRST_PARTNER = 101;
/** Time that the simulated player needs for an action: to read, find the button and look at the result. */
const ACT_SECONDS = 6;
/** Time for each tap if the player taps the same button several times. */
const TAP_SECONDS = 1;
const RECRUIT_POOL = 5;
const RECRUIT_TICKET = 200118;
/** Ids of gift boxes and income cards, which the player uses as soon as possible. */
const USABLE_ITEMS = [200011, 200012, 200301, 200302, 211302];
/** Ids of shop items that the player buys when a main task or the story needs them. */
const NEW_DRESS = 6003;
const TEA_PARTY_OUTFIT = [6012, 6011, 6013, 6014];
const [GOLD, ABACUS, BOOKS] = [1003, 2018, 2021];
/** Id of the pattern for the first clothes that the player makes in the workshop. */
const FIRST_PATTERN = 10901;
/** Requests whose response lists bought goods, not rewards. `TOP` and `BOTTOM` are types of clothes. */
const PURCHASES: readonly number[] = [CmdCode.ShopPurchaseItem, CmdCode.BuildingLevelUp];
const [TOP, BOTTOM] = [4, 5];

const tasks = loadRows(mainTaskRef);
const navigationTargets = loadRows(getAwayRef);
const levels = loadRows(industryLevelRef);
const stages = loadRows(stageRef);
const clothes = loadRows(clothingRef);
const shopItems = loadRows(shopItemRef);

/** Result of a simulated player's action: the response, or null if the action isn't possible now. */
export type Attempt = Promise<object | null>;
/** Action of a simulated player in the game feature `fnId`. Resolves to false if there is nothing to do. */
export type FeatureStep = readonly [fnId: number, visit: () => Promise<boolean>];

/** Calls `act` with each value until a call succeeds. Resolves to that call's result, or to null if all fail. */
export async function firstSuccess<T>(all: Iterable<T>, act: (one: T) => Attempt): Attempt {
  for (const one of all) {
    const done = await act(one);
    if (done) return done;
  }
  return null;
}

export const numbersUpTo = (count: number): number[] => Array.from({ length: count }, (_, i) => i + 1);

/** Simulates a new player, who follows the main tasks and uses other game features while no task can continue. */
export class Newcomer {
  /** Times at which the player got a reward, in seconds since the start. */
  readonly rewards: number[] = [];
  /** Ids of main tasks that led to a game feature that was still locked. */
  readonly tooEarly = new Set<number>();
  readonly player: Player;
  private readonly start: number;
  private lastAsked = -1;

  constructor(protected readonly world: World) {
    this.player = world.createRole('a', SERVER);
    world.events.emit('entered', this.player);
    this.start = world.clock.now();
  }

  get now(): number {
    return (this.world.clock.now() - this.start) / SECOND;
  }

  async playUntil(seconds: number): Promise<void> {
    while (this.now < seconds) {
      const main = await this.mainTask();
      if (main && ((await this.claim([main])) || (await this.work(main)))) continue;
      if (await this.useOtherFeatures()) continue;
      await this.spend();
      this.pass(ACT_SECONDS);
    }
  }

  async mainTask(): Promise<CmdTaskInfoVO | undefined> {
    return (await this.tasks(mainType))[0];
  }

  protected pass(seconds: number): void {
    this.world.clock.advance(seconds * SECOND);
  }

  protected has(fnId: number): boolean {
    return isFeatureOpen(this.player, fnId);
  }

  /** Sends a request. Resolves to null if the server refuses it. */
  protected async act<C extends ReqCode>(code: C, body: Partial<Req<C>> = {}): Promise<Rsp<C> | null> {
    // Let the features update income and other values that grow with time. Not necessary if no time has passed.
    if (this.lastAsked < this.now) this.world.events.emit('asked', this.player);
    this.lastAsked = this.now;
    try {
      const answer = ((await this.world.handlerOf(code)!(this.player, body as never)) ?? {}) as Rsp<C>;
      const { reward } = answer as { reward?: readonly unknown[] };
      if (reward?.length && !PURCHASES.includes(code)) this.rewards.push(this.now);
      return answer;
    } catch (error) {
      if (error instanceof Refusal) return null;
      throw error;
    }
  }

  protected buy = (shopId: number, shopItemRefId: number): Attempt =>
    this.act(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count: 1 });

  protected async tasks(...type: CmdTaskType[]): Promise<CmdTaskInfoVO[]> {
    return (await this.act(CmdCode.TaskInfoList, { type }))!.taskInfo;
  }

  protected async claim(list: readonly CmdTaskInfoVO[]): Promise<boolean> {
    const ready = list.find(({ state }) => state === TaskState.Achieved);
    const { type, taskRefId } = ready ?? {};
    return !!ready && this.did(this.act(CmdCode.TaskReward, { type, taskRefId }));
  }

  protected async did(deed: Attempt, seconds = ACT_SECONDS): Promise<boolean> {
    if (!(await deed)) return false;
    this.pass(seconds);
    return true;
  }

  /** Takes one step towards the goal of a main task. */
  protected async work({ taskRefId }: CmdTaskInfoVO): Promise<boolean> {
    const { finishCondition, targetLocation } = tasks.get(taskRefId)!;
    const { type, condition = 0 } = finishCondition;
    if (!this.has(navigationTargets.get(targetLocation)!.jumpClass)) this.tooEarly.add(taskRefId);
    const step = await this.taskSteps[type]?.(condition);
    if (step) this.pass(['hire', 'talentLevel'].includes(type) ? TAP_SECONDS : ACT_SECONDS);
    return !!step;
  }

  /**
   * Requests that advance a main task, by the action that the task counts. `subject` is the id of the shop, item or
   * piece of clothing; 0 for any.
   */
  private readonly taskSteps: Readonly<Record<string, (subject: number) => Attempt>> = {
    unlock: (buildingRefId) => this.act(CmdCode.UnlockIndustry, { buildingRefId }),
    level: (shop) => (shop ? this.act(CmdCode.BuildingLevelUp, { buildingRefId: shop }) : this.extendCheapest()),
    hire: (shop) => this.hire(shop),
    useItem: (item) => this.use(item),
    talentLevel: async () => (await this.trainPartners()) ?? this.buy(eShopId.HundredGoodsShop, GOLD),
    lineUp: () => this.act(CmdCode.TalentOnBattle, { talentRefId: FIRST_PARTNER, onBattle: true }),
    talentStar: () => this.act(CmdCode.TalentStarUp, { talentRefId: FIRST_PARTNER }),
    talentBook: () => this.act(CmdCode.TalentBookLevelUp, { talentRefId: FIRST_PARTNER }),
    talentSkill: async () =>
      (await this.act(CmdCode.TalentSkillLevelUp, {
        talentRefId: FIRST_PARTNER,
        skillType: CmdTalentSkillType.buildingSkill,
      })) ?? this.buy(eShopId.TalentRandomShop, BOOKS),
    training: async () => (await this.exercise()) ?? this.buy(eShopId.TalentRandomShop, ABACUS),
    clothes: (piece) =>
      piece
        ? this.act(CmdCode.DesignWorkShopMakeClothes, { refId: FIRST_PATTERN })
        : this.buy(eShopId.ClothesShop, NEW_DRESS),
    outfit: () => this.act(CmdCode.ClothingSaveCustomizeInfo, { index: 1, clothingRefId: [...BASE_CLOTHES] }),
    stage: async () => (await this.goOnInStory()) ?? this.taskSteps.talentLevel!(0),
    seat: (shop) => this.seat(shop),
    recruit: async () => (await this.recruit()) ?? this.draw(WishTreeCostType.OnceSummon),
    grade: () => this.act(CmdCode.IdentityUp),
    event: () => this.handleRandomEvent(),
    bargain: () => this.bargain(),
    celebrate: () => this.act(CmdCode.StartActivity),
  };

  protected use(itemRefId: number, useCount = 1): Attempt {
    return this.act(CmdCode.ItemUse, { itemRefId, useCount, extParams: '' });
  }

  private async hire(shop: number): Attempt {
    for (const buildingRefId of shop ? [shop] : openShopIds(this.player)) {
      const hired = await this.act(CmdCode.IndustryRecruitment, { buildingRefId, count: 1 });
      if (hired) return hired;
    }
    return null;
  }

  protected async extendCheapest(most = Number.POSITIVE_INFINITY): Attempt {
    const { industry } = (await this.act(CmdCode.BuildingInfoList))!;
    const offers = industry.flatMap(({ baseInfo }) => {
      const [money] = resolveGoods(levels.get(baseInfo?.level ?? 0)?.cost ?? '');
      return money && money.count <= most ? { shop: baseInfo!.refId, price: money.count } : [];
    });
    const [cheapest] = offers.sort((a, b) => a.price - b.price);
    return cheapest ? this.act(CmdCode.BuildingLevelUp, { buildingRefId: cheapest.shop }) : null;
  }

  /** Upgrades each partner by one level, as long as there are enough gold ingots. */
  private async trainPartners(): Attempt {
    let trained: object | null = null;
    for (const { talentRefId, level } of talentsOf(this.player)) {
      const targetLevel = level! + 1;
      trained = (await this.act(CmdCode.TalentLevelUp, { talentRefId: talentRefId!, targetLevel })) ?? trained;
    }
    return trained;
  }

  private async exercise(): Attempt {
    for (const { talentRefId } of talentsOf(this.player)) {
      const done = await this.act(CmdCode.TalentOnceTraining, { talentRefId });
      if (done) return done;
    }
    return null;
  }

  private seat(shop: number): Attempt {
    const idle = talentsOf(this.player).find(
      ({ talentRefId, buildingRefId }) => talentRefId !== FIRST_PARTNER && !buildingRefId,
    );
    return this.act(CmdCode.IndustryTalentOpera, {
      buildingRefId: shop || 2,
      talentInfo: new CmdPositionVO({ index: 0, refId: shop ? FIRST_PARTNER : (idle?.talentRefId ?? FIRST_PARTNER) }),
      type: eUP_AND_DOWN.up,
    });
  }

  /**
   * Takes a step in the story. Resolves to null if the story doesn't advance, because the partners are still too weak.
   */
  protected async goOnInStory(): Attempt {
    const place = async (): Promise<string> => {
      const { stageId, step, eventType } = (await this.act(CmdCode.MainGetCurrentStage))!;
      return `${stageId} ${step} ${eventType}`;
    };
    const before = await place();
    await this.playStoryStep();
    return before === (await place()) ? null : {};
  }

  /** Handles the event of the current story step, or goes on to the next step. */
  private async playStoryStep(): Attempt {
    const { stageId, step, eventType } = (await this.act(CmdCode.MainGetCurrentStage))!;
    if (eventType === MainlineEventType.DECISION) return this.act(CmdCode.MainOptSelect, { select: 1 });
    if (eventType === MainlineEventType.DISPATCH)
      return this.act(CmdCode.MainTalentSelect, { talentRefId: [FIRST_PARTNER] });
    if (eventType === MainlineEventType.BOSS) return this.act(CmdCode.MainBossBattle, { stageId, step });
    return (
      (await this.act(CmdCode.MainForward)) ??
      (await this.act(CmdCode.MainDialogStage, { stageRefId: stageId })) ??
      this.playContest(stages.get(stageId)!.clothingStageRefId)
    );
  }

  /** Plays a contest in the best outfit. After a defeat, buys a better piece for the next attempt. */
  private async playContest(stage: number): Attempt {
    const verdict = await this.act(CmdCode.MainClothingBattle, { clothingRefId: this.bestFor(stage) });
    const missing = TEA_PARTY_OUTFIT.filter((id) =>
      resolveGoods(shopItems.get(id)!.item).every((piece) => !ownedCount(this.player, piece.id)),
    );
    if (verdict && !verdict.info?.star) await firstSuccess(missing, (id) => this.buy(eShopId.ClothesShop, id));
    return verdict;
  }

  protected bestFor(stage: number): number[] {
    const worth = (piece: number): number => scoreOutfit([piece], stage);
    const best = new Map<number, number>();
    for (const { refId, typeRefId } of clothes) {
      if (ownedCount(this.player, refId) === 0 || [TOP, BOTTOM].includes(typeRefId)) continue;
      if (worth(refId) > worth(best.get(typeRefId) ?? 0)) best.set(typeRefId, refId);
    }
    return [...best.values()];
  }

  /**
   * Does one thing in the first unlocked game feature that offers something. Resolves to false if there is nothing to
   * do.
   */
  private async useOtherFeatures(): Promise<boolean> {
    for (const [fnId, visit] of this.places) if (this.has(fnId) && (await visit())) return true;
    return false;
  }

  /** Actions besides the main tasks, each with the id of the game feature that must be unlocked. */
  protected readonly places: readonly FeatureStep[] = [
    [eOpenRefId.achieve, async () => this.claim(await this.tasks(dailyType, achievementType))],
    [eOpenRefId.achieve, () => this.openBoxes()],
    [eOpenRefId.makeMoney, () => this.did(this.act(CmdCode.DollarRewardTake))],
    [eOpenRefId.industryLevel, async () => this.claim(await this.tasks(identityTask))],
    [eOpenRefId.industryLevel, () => this.did(this.act(CmdCode.IdentityUp))],
    [eOpenRefId.industryLevel, () => this.did(this.act(CmdCode.IdentityDailyReward))],
    [eOpenRefId.foreshow, () => this.claimPreviewReward()],
    [eOpenRefId.main, () => this.openStoryBoxes()],
    [eOpenRefId.welfare, () => this.did(this.act(CmdCode.MonthSignIn, { type: eMonthSignlnSendState.FREE_CHECK_IN }))],
    [
      eOpenRefId.sevenDaySign,
      () => this.did(firstSuccess(numbersUpTo(7), (refId) => this.act(CmdCode.SevenDaySign, { refId }))),
    ],
    [eOpenRefId.boxEvent, () => this.did(this.handleRandomEvent())],
    [eOpenRefId.talentRecruit, () => this.did(this.recruit())],
    [eOpenRefId.marketing, () => this.did(this.act(CmdCode.StartActivity))],
    [eOpenRefId.acquisition, () => this.did(this.bargain())],
  ];

  private async openBoxes(): Promise<boolean> {
    const boxes = [
      ...[1, 2, 3, 4, 5].map((id) => [dailyType, id] as const),
      ...[101, 102, 103, 104, 105, 106, 107].map((id) => [achievementType, id] as const),
    ];
    for (const [type, activeRewardRefId] of boxes)
      if (await this.did(this.act(CmdCode.TaskActiveReward, { type, activeRewardRefId }))) return true;
    return false;
  }

  private async openStoryBoxes(): Promise<boolean> {
    const { unRewardStages } = (await this.act(CmdCode.MainGetCurrentStage))!;
    return unRewardStages.length > 0 && this.did(this.act(CmdCode.MainTakePassRewardOneKey));
  }

  private async claimPreviewReward(): Promise<boolean> {
    const { infos } = (await this.act(CmdCode.FuncForeShowInfo))!;
    const ready = infos.find(({ state }) => state === TaskState.Achieved);
    return !!ready && this.did(this.act(CmdCode.FuncForeShowReward, { refId: ready.refId }));
  }

  /** Completes a random event: chooses the free option, or sends the first partner if the event needs a partner. */
  private async handleRandomEvent(): Attempt {
    const { info } = (await this.act(CmdCode.BuildingRandomEventInfo))!;
    const eventRefId = info.find(({ buildingRefId }) => !buildingRefId)?.eventRefId;
    if (!eventRefId) return null;
    const settle = (chooseRefId: number): Attempt =>
      this.act(CmdCode.BuildingRandomEventComplete, { eventRefId, chooseRefId });
    return (await settle(2)) ?? settle(FIRST_PARTNER);
  }

  protected draw(costType: WishTreeCostType): Attempt {
    return this.act(CmdCode.WishTree, { refId: RECRUIT_POOL, costType });
  }

  private async recruit(): Attempt {
    const free = await this.draw(WishTreeCostType.FreeSummon);
    return free ?? (ownedCount(this.player, RECRUIT_TICKET) > 0 ? this.draw(WishTreeCostType.OnceSummon) : null);
  }

  protected async bargain(): Attempt {
    const { stage } = (await this.act(CmdCode.BargainStageList))!;
    let talk = await this.act(CmdCode.BargainIntoStage, { stageRefId: stage.at(-1)!.stageRefId });
    while (talk?.stageInfo) {
      this.pass(ACT_SECONDS);
      talk = await this.act(CmdCode.BargainSelectTrick, { trickRefId: talk.stageInfo.trickRefId[0] });
    }
    const fought = await this.act(CmdCode.BargainFinish, { attackBoss: true });
    return fought?.result?.isVictory ? fought : this.act(CmdCode.BargainFinish, { attackBoss: false });
  }

  /** Uses up items and invests in partners, shops and workers when there is nothing else to do. */
  private async spend(): Promise<void> {
    for (const item of USABLE_ITEMS)
      if (ownedCount(this.player, item) > 0) await this.use(item, ownedCount(this.player, item));
    const minute = totalIncome(this.player);
    const isRich = ownedCount(this.player, MONEY) > 3 * minute;
    (await this.trainPartners()) ?? (await this.extendCheapest(1.5 * minute)) ?? (isRich && (await this.hire(0)));
  }
}
