import { expect, it } from 'vitest';
import { getAwayRef } from '#data/ref/tables/tables';
import { mainTaskRef } from '#features/task/tables';
import { eUP_AND_DOWN } from '#framework/enums/buildings';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineEventType } from '#framework/enums/mainline';
import { eShopId } from '#framework/enums/shops';
import { CmdCode } from '#protocol/codes';
import { CmdPositionVO, CmdTalentSkillType, type CmdTaskInfoVO, CmdTaskType, TaskState } from '#protocol/net';
import type { Req, ReqCode, Rsp } from '#protocol/pairs';
import { Clock } from './Clock';
import { isFunctionOpen } from './features/levels';
import { Refusal } from './handlers';
import { FIRST_CLOTHES } from './kit/clothes';
import { owned } from './kit/goods';
import { talentOf } from './kit/partners';
import { tableOf } from './kit/tables';
import { createWorld } from './world';

const { mainType, dailyType, achievementType, identityTask } = CmdTaskType;
const { achieve, makeMoney, industryLevel } = eOpenRefId;
const MONEY_CARD = 200011;
/** The first partner. */
const LI = 101;
/** What the clothes shop sells for what she has by then. */
const NEW_DRESS = 6003;
/** To read, to find the button, to look at what happened. */
const ACT_SECONDS = 6;
const TEN_MINUTES = 600;

/** With the new dress, for the story's first contest. */
const OUTFIT = [501012, 506101, 508012];

const rows = tableOf(mainTaskRef);
const ways = tableOf(getAwayRef);

/**
 * Plays as a new player does who follows the main tasks; gives the moments of her rewards, in seconds, and the main
 * tasks that sent her to a place that was still closed.
 */
async function play(seconds: number): Promise<{ claims: readonly number[]; tooEarly: ReadonlySet<number> }> {
  const clock = new Clock(() => Date.UTC(2026, 5, 1, 4));
  const world = await createWorld({ clock });
  const player = world.createRole('a', 1);
  world.events.emit('entered', player);
  const start = clock.now();
  const now = (): number => (clock.now() - start) / 1000;
  const pass = (time: number): void => clock.advance(time * 1000);
  const claims: number[] = [];
  const tooEarly = new Set<number>();

  async function act<C extends ReqCode>(code: C, body: Partial<Req<C>> = {}): Promise<Rsp<C> | null> {
    world.events.emit('asked', player);
    try {
      return ((await world.handlerOf(code)!(player, body as never)) ?? {}) as Rsp<C>;
    } catch (error) {
      if (error instanceof Refusal) return null;
      throw error;
    }
  }
  const has = (fnId: number): boolean => isFunctionOpen(player, fnId);
  const tasks = async (...type: CmdTaskType[]): Promise<CmdTaskInfoVO[]> =>
    (await act(CmdCode.TaskInfoList, { type }))!.taskInfo;
  const take = async (ready: Promise<object | null>): Promise<boolean> => {
    if (!(await ready)) return false;
    pass(ACT_SECONDS);
    claims.push(now());
    return true;
  };
  const claim = async (list: readonly CmdTaskInfoVO[]): Promise<boolean> => {
    const ready = list.find(({ state }) => state === TaskState.Achieved);
    return !!ready && take(act(CmdCode.TaskReward, { type: ready.type, taskRefId: ready.taskRefId }));
  };
  const hire = async (shop: number): Promise<object | null> => {
    const shops = shop ? [shop] : [1, 2, 3, 4, 5, 6, 7, 8];
    for (const buildingRefId of shops) {
      const hired = await act(CmdCode.IndustryRecruitment, { buildingRefId, count: 1 });
      if (hired) return hired;
    }
    return null;
  };

  /** One thing more in the story: what waits there, or the next step. */
  async function tellStory(): Promise<object | null> {
    const { stageId, step, eventType } = (await act(CmdCode.MainGetCurrentStage))!;
    if (eventType === MainlineEventType.DECISION) return act(CmdCode.MainOptSelect, { select: 1 });
    if (eventType === MainlineEventType.DISPATCH) return act(CmdCode.MainTalentSelect, { talentRefId: [LI] });
    if (eventType === MainlineEventType.BOSS) return act(CmdCode.MainBossBattle, { stageId, step });
    return (
      (await act(CmdCode.MainForward)) ??
      (await act(CmdCode.MainDialogStage, { stageRefId: stageId })) ??
      act(CmdCode.MainClothingBattle, { clothingRefId: OUTFIT })
    );
  }

  /** One step towards the main task. */
  async function work({ taskRefId }: CmdTaskInfoVO): Promise<boolean> {
    const { type, condition } = rows.get(taskRefId)!.finishCondition;
    const steps: Readonly<Record<string, () => Promise<object | null>>> = {
      unlock: () => act(CmdCode.UnlockIndustry, { buildingRefId: condition }),
      level: () => act(CmdCode.BuildingLevelUp, { buildingRefId: condition }),
      hire: () => hire(condition),
      useItem: () => act(CmdCode.ItemUse, { itemRefId: condition, useCount: 1, extParams: '' }),
      talentLevel: () =>
        act(CmdCode.TalentLevelUp, { talentRefId: LI, targetLevel: (talentOf(player, LI)?.level ?? 0) + 1 }),
      lineUp: () => act(CmdCode.TalentOnBattle, { talentRefId: LI, onBattle: true }),
      talentStar: () => act(CmdCode.TalentStarUp, { talentRefId: LI }),
      talentSkill: () =>
        act(CmdCode.TalentSkillLevelUp, { talentRefId: LI, skillType: CmdTalentSkillType.buildingSkill }),
      clothes: () => act(CmdCode.ShopPurchaseItem, { shopId: eShopId.ClothesShop, shopItemRefId: NEW_DRESS, count: 1 }),
      outfit: () => act(CmdCode.ClothingSaveCustomizeInfo, { index: 1, clothingRefId: [...FIRST_CLOTHES] }),
      stage: tellStory,
      seat: () =>
        act(CmdCode.IndustryTalentOpera, {
          buildingRefId: condition,
          talentInfo: new CmdPositionVO({ index: 0, refId: LI }),
          type: eUP_AND_DOWN.up,
        }),
    };
    const step = await steps[type]?.();
    if (step) pass(['hire', 'talentLevel'].includes(type) ? 1 : ACT_SECONDS);
    return !!step;
  }

  while (now() < seconds) {
    const [main] = await tasks(mainType);
    const place = ways.get(rows.get(main!.taskRefId)!.targetLocation)!;
    if (!has(place.jumpClass)) tooEarly.add(main!.taskRefId);
    if ((await claim([main!])) || (await work(main!))) continue;
    if (has(achieve) && (await claim(await tasks(dailyType, achievementType)))) continue;
    if (has(makeMoney) && (await take(act(CmdCode.DollarRewardTake)))) continue;
    if (has(industryLevel)) {
      if (await claim(await tasks(identityTask))) continue;
      if (await take(act(CmdCode.IdentityUp))) continue;
      if (await take(act(CmdCode.IdentityDailyReward))) continue;
    }
    const useCount = owned(player, MONEY_CARD);
    if (useCount > 0) await act(CmdCode.ItemUse, { itemRefId: MONEY_CARD, useCount, extParams: '' });
    pass(1);
  }
  await world.close();
  return { claims, tooEarly };
}

it('has something to claim every twenty seconds or so, for the first ten minutes', async () => {
  const { claims, tooEarly } = await play(TEN_MINUTES);
  const waits = claims.map((time, i) => time - (claims[i - 1] ?? 0));
  expect(TEN_MINUTES / claims.length).toBeLessThan(20);
  expect(Math.max(...waits)).toBeLessThan(60);
  expect([...tooEarly]).toEqual([]);
});
