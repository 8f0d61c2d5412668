import { getAwayRef } from '#data/ref/tables/tables';
import { industryLevelRef } from '#features/building/tables';
import { clothingRef } from '#features/dress/tables';
import { stageRef } from '#features/mainline/tables';
import { mainTaskRef } from '#features/task/tables';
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
import { openShops, totalIncome } from '../features/buildings';
import { isFunctionOpen } from '../features/levels';
import { Refusal } from '../handlers';
import { FIRST_CLOTHES } from '../kit/clothes';
import { goodsOf, MONEY, owned } from '../kit/goods';
import { scoreIn } from '../kit/judge';
import { talentsOf } from '../kit/partners';
import { tableOf } from '../kit/tables';
import type { Player } from '../Player';
import type { World } from '../world';

const { mainType, dailyType, achievementType, identityTask } = CmdTaskType;
/** The first partner. */
const LI = 101;
/** To read, to find the button, to look at what happened. */
const ACT_SECONDS = 6;
/** For what is tapped several times in a row. */
const TAP_SECONDS = 1;
const RECRUITING = 5;
/** Tickets for recruiting. */
const TICKET = 200118;
/** Gifts and income cards, which she opens as they come. */
const TO_USE = [200011, 200012, 200301, 200302, 211302];
/** What is for sale: a first dress, an outfit for the tea party, gold, and what partners train and learn with. */
const NEW_DRESS = 6003;
const FOR_TEA = [6012, 6011, 6013, 6014];
const [GOLD, ABACUS, BOOKS] = [1003, 2018, 2021];
/** What she pays for is no reward. */
const PURCHASES: readonly number[] = [CmdCode.ShopPurchaseItem, CmdCode.BuildingLevelUp];
const [TOP, BOTTOM] = [4, 5];

const tasks = tableOf(mainTaskRef);
const ways = tableOf(getAwayRef);
const levels = tableOf(industryLevelRef);
const stages = tableOf(stageRef);
const clothes = tableOf(clothingRef);

type Done = Promise<object | null>;

/** Plays as somebody new does who follows the main tasks, and takes and does what else there is while she waits. */
export class Newcomer {
  /** When she got something, in seconds. */
  readonly rewards: number[] = [];
  /** Main tasks that sent her to a place that was still closed. */
  readonly tooEarly = new Set<number>();
  private readonly player: Player;
  private readonly start: number;

  constructor(private readonly world: World) {
    this.player = world.createRole('a', 1);
    world.events.emit('entered', this.player);
    this.start = world.clock.now();
  }

  private get now(): number {
    return (this.world.clock.now() - this.start) / 1000;
  }

  async playUntil(seconds: number): Promise<void> {
    while (this.now < seconds) {
      const main = await this.mainTask();
      if (main && ((await this.claim([main])) || (await this.work(main)))) continue;
      if (await this.lookAround()) continue;
      await this.spend();
      this.pass(ACT_SECONDS);
    }
  }

  async mainTask(): Promise<CmdTaskInfoVO | undefined> {
    return (await this.tasks(mainType))[0];
  }

  private pass(seconds: number): void {
    this.world.clock.advance(seconds * 1000);
  }

  private has(fnId: number): boolean {
    return isFunctionOpen(this.player, fnId);
  }

  /** Null when the world refuses. */
  private async act<C extends ReqCode>(code: C, body: Partial<Req<C>> = {}): Promise<Rsp<C> | null> {
    this.world.events.emit('asked', this.player);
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

  private buy = (shopId: number, shopItemRefId: number): Done =>
    this.act(CmdCode.ShopPurchaseItem, { shopId, shopItemRefId, count: 1 });

  private async tasks(...type: CmdTaskType[]): Promise<CmdTaskInfoVO[]> {
    return (await this.act(CmdCode.TaskInfoList, { type }))!.taskInfo;
  }

  private async claim(list: readonly CmdTaskInfoVO[]): Promise<boolean> {
    const ready = list.find(({ state }) => state === TaskState.Achieved);
    const { type, taskRefId } = ready ?? {};
    return !!ready && this.did(this.act(CmdCode.TaskReward, { type, taskRefId }));
  }

  private async did(deed: Done): Promise<boolean> {
    if (!(await deed)) return false;
    this.pass(ACT_SECONDS);
    return true;
  }

  // The main task

  /** One step towards it. */
  private async work({ taskRefId }: CmdTaskInfoVO): Promise<boolean> {
    const { finishCondition, targetLocation } = tasks.get(taskRefId)!;
    const { type, condition } = finishCondition;
    if (!this.has(ways.get(targetLocation)!.jumpClass)) this.tooEarly.add(taskRefId);
    const step = await this.steps[type]?.(condition);
    if (step) this.pass(['hire', 'talentLevel'].includes(type) ? TAP_SECONDS : ACT_SECONDS);
    return !!step;
  }

  /** By what the task counts; the subject is 0 for any. */
  private readonly steps: Readonly<Record<string, (subject: number) => Done>> = {
    unlock: (buildingRefId) => this.act(CmdCode.UnlockIndustry, { buildingRefId }),
    level: (shop) => (shop ? this.act(CmdCode.BuildingLevelUp, { buildingRefId: shop }) : this.extendCheapest()),
    hire: (shop) => this.hire(shop),
    useItem: (item) => this.use(item),
    talentLevel: async () => (await this.train()) ?? this.buy(eShopId.HundredGoodsShop, GOLD),
    lineUp: () => this.act(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: true }),
    talentStar: () => this.act(CmdCode.TalentStarUp, { talentRefId: LI }),
    talentBook: () => this.act(CmdCode.TalentBookLevelUp, { talentRefId: LI }),
    talentSkill: async () =>
      (await this.act(CmdCode.TalentSkillLevelUp, {
        talentRefId: LI,
        skillType: CmdTalentSkillType.buildingSkill,
      })) ?? this.buy(eShopId.TalentRandomShop, BOOKS),
    training: async () => (await this.exercise()) ?? this.buy(eShopId.TalentRandomShop, ABACUS),
    clothes: () => this.buy(eShopId.ClothesShop, NEW_DRESS),
    outfit: () => this.act(CmdCode.ClothingSaveCustomizeInfo, { index: 1, clothingRefId: [...FIRST_CLOTHES] }),
    stage: () => this.goOnInStory(),
    seat: (shop) => this.seat(shop),
    recruit: async () => (await this.recruit()) ?? this.draw(WishTreeCostType.OnceSummon),
    grade: () => this.act(CmdCode.IdentityUp),
    event: () => this.settleMatter(),
    bargain: () => this.bargain(),
    celebrate: () => this.act(CmdCode.StartActivity),
  };

  private use(itemRefId: number, useCount = 1): Done {
    return this.act(CmdCode.ItemUse, { itemRefId, useCount, extParams: '' });
  }

  private async hire(shop: number): Done {
    for (const buildingRefId of shop ? [shop] : openShops(this.player)) {
      const hired = await this.act(CmdCode.IndustryRecruitment, { buildingRefId, count: 1 });
      if (hired) return hired;
    }
    return null;
  }

  private async extendCheapest(most = Number.POSITIVE_INFINITY): Done {
    const { industry } = (await this.act(CmdCode.BuildingInfoList))!;
    const offers = industry.flatMap(({ baseInfo }) => {
      const [money] = goodsOf(levels.get(baseInfo?.level ?? 0)?.cost ?? '');
      return money && money.count <= most ? { shop: baseInfo!.refId, price: money.count } : [];
    });
    const [cheapest] = offers.sort((a, b) => a.price - b.price);
    return cheapest ? this.act(CmdCode.BuildingLevelUp, { buildingRefId: cheapest.shop }) : null;
  }

  /** Everybody by a level, as far as the gold goes. */
  private async train(): Done {
    let trained: object | null = null;
    for (const { talentRefId, level } of talentsOf(this.player)) {
      const targetLevel = level! + 1;
      trained = (await this.act(CmdCode.TalentLevelUp, { talentRefId: talentRefId!, targetLevel })) ?? trained;
    }
    return trained;
  }

  private async exercise(): Done {
    for (const { talentRefId } of talentsOf(this.player)) {
      const done = await this.act(CmdCode.TalentOnceTraining, { talentRefId });
      if (done) return done;
    }
    return null;
  }

  private seat(shop: number): Done {
    const idle = talentsOf(this.player).find(({ talentRefId, buildingRefId }) => talentRefId !== LI && !buildingRefId);
    return this.act(CmdCode.IndustryTalentOpera, {
      buildingRefId: shop || 2,
      talentInfo: new CmdPositionVO({ index: 0, refId: shop ? LI : (idle?.talentRefId ?? LI) }),
      type: eUP_AND_DOWN.up,
    });
  }

  // The story

  /** Where nothing moves on, her partners have to grow first. */
  private async goOnInStory(): Done {
    const place = async (): Promise<string> => {
      const { stageId, step, eventType } = (await this.act(CmdCode.MainGetCurrentStage))!;
      return `${stageId} ${step} ${eventType}`;
    };
    const before = await place();
    await this.tellStory();
    return before === (await place()) ? this.steps.talentLevel!(0) : {};
  }

  /** What waits there, or the next step. */
  private async tellStory(): Done {
    const { stageId, step, eventType } = (await this.act(CmdCode.MainGetCurrentStage))!;
    if (eventType === MainlineEventType.DECISION) return this.act(CmdCode.MainOptSelect, { select: 1 });
    if (eventType === MainlineEventType.DISPATCH) return this.act(CmdCode.MainTalentSelect, { talentRefId: [LI] });
    if (eventType === MainlineEventType.BOSS) return this.act(CmdCode.MainBossBattle, { stageId, step });
    return (
      (await this.act(CmdCode.MainForward)) ??
      (await this.act(CmdCode.MainDialogStage, { stageRefId: stageId })) ??
      this.dressFor(stages.get(stageId)!.clothingStageRefId)
    );
  }

  /** In the best that she has; who loses looks for something better. */
  private async dressFor(stage: number): Done {
    const worth = (piece: number): number => scoreIn([piece], stage);
    const best = new Map<number, number>();
    for (const { refId, typeRefId } of clothes) {
      if (owned(this.player, refId) === 0 || [TOP, BOTTOM].includes(typeRefId)) continue;
      if (worth(refId) > worth(best.get(typeRefId) ?? 0)) best.set(typeRefId, refId);
    }
    const verdict = await this.act(CmdCode.MainClothingBattle, { clothingRefId: [...best.values()] });
    if (!verdict?.info?.star) for (const piece of FOR_TEA) if (await this.buy(eShopId.ClothesShop, piece)) break;
    return verdict;
  }

  // What else there is

  /** One thing that waits for her. */
  private async lookAround(): Promise<boolean> {
    const { achieve, makeMoney, industryLevel, foreshow, welfare, sevenDaySign, main } = eOpenRefId;
    const visits: readonly (readonly [fnId: number, visit: () => Promise<boolean>])[] = [
      [achieve, async () => this.claim(await this.tasks(dailyType, achievementType))],
      [achieve, () => this.openBoxes()],
      [makeMoney, () => this.did(this.act(CmdCode.DollarRewardTake))],
      [industryLevel, async () => this.claim(await this.tasks(identityTask))],
      [industryLevel, () => this.did(this.act(CmdCode.IdentityUp))],
      [industryLevel, () => this.did(this.act(CmdCode.IdentityDailyReward))],
      [foreshow, () => this.greetNews()],
      [main, () => this.openStoryBoxes()],
      [welfare, () => this.did(this.act(CmdCode.MonthSignIn, { type: 0 }))],
      [sevenDaySign, () => this.did(this.act(CmdCode.SevenDaySign, { refId: 1 }))],
      [eOpenRefId.boxEvent, () => this.did(this.settleMatter())],
      [eOpenRefId.talentRecruit, () => this.did(this.recruit())],
      [eOpenRefId.marketing, () => this.did(this.act(CmdCode.StartActivity))],
      [eOpenRefId.acquisition, () => this.did(this.bargain())],
    ];
    for (const [fnId, visit] of visits) if (this.has(fnId) && (await visit())) return true;
    return false;
  }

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

  private async greetNews(): Promise<boolean> {
    const { infos } = (await this.act(CmdCode.FuncForeShowInfo))!;
    const ready = infos.find(({ state }) => state === TaskState.Achieved);
    return !!ready && this.did(this.act(CmdCode.FuncForeShowReward, { refId: ready.refId }));
  }

  /** With no money, or else with her first partner. */
  private async settleMatter(): Done {
    const { info } = (await this.act(CmdCode.BuildingRandomEventInfo))!;
    const eventRefId = info.find(({ buildingRefId }) => !buildingRefId)?.eventRefId;
    if (!eventRefId) return null;
    const settle = (chooseRefId: number): Done =>
      this.act(CmdCode.BuildingRandomEventComplete, { eventRefId, chooseRefId });
    return (await settle(2)) ?? settle(LI);
  }

  private draw(costType: WishTreeCostType): Done {
    return this.act(CmdCode.WishTree, { refId: RECRUITING, costType });
  }

  private async recruit(): Done {
    const free = await this.draw(WishTreeCostType.FreeSummon);
    return free ?? (owned(this.player, TICKET) > 0 ? this.draw(WishTreeCostType.OnceSummon) : null);
  }

  private async bargain(): Done {
    const { stage } = (await this.act(CmdCode.BargainStageList))!;
    let talk = await this.act(CmdCode.BargainIntoStage, { stageRefId: stage.at(-1)!.stageRefId });
    while (talk?.stageInfo) {
      this.pass(ACT_SECONDS);
      talk = await this.act(CmdCode.BargainSelectTrick, { trickRefId: talk.stageInfo.trickRefId[0] });
    }
    const fought = await this.act(CmdCode.BargainFinish, { attackBoss: true });
    return fought?.result?.isVictory ? fought : this.act(CmdCode.BargainFinish, { attackBoss: false });
  }

  /** Nothing waits: what she has shall earn more. */
  private async spend(): Promise<void> {
    for (const item of TO_USE) if (owned(this.player, item) > 0) await this.use(item, owned(this.player, item));
    const minute = totalIncome(this.player);
    const isRich = owned(this.player, MONEY) > 3 * minute;
    (await this.train()) ?? (await this.extendCheapest(1.5 * minute)) ?? (isRich && (await this.hire(0)));
  }
}
