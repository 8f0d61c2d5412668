import { beforeEach, expect, it, vi } from 'vitest';
import { MainlineEventType, MainlineLevelType } from '#framework/enums/mainline';
import { CmdCode } from '#protocol/codes';
import { grant, MONEY, ownedCount, RENOWN } from '#world/kit/goods';
import { addPartner, recalculatePower, talentOf } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { parseStepIds } from '../MainlineRules';
import { stageRef } from '../tables';

const LI = 101;
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const FESTIVE: Readonly<Record<number, number[]>> = {
  104: LANTERNS,
  204: [501103, 506103, 508103, 509103, 511103],
  304: [501104, 502104, 506104, 508104, 510104],
};

/** Ids and levels of partners who are strong enough for the battles of a chapter, by chapter. */
const PARTNERS: Readonly<Record<number, readonly (readonly [id: number, level: number])[]>> = {
  1: [[LI, 20]],
  2: [
    [LI, 30],
    [109, 25],
  ],
  3: [LI, 107, 108, 104, 111, 115].map((id) => [id, 300]),
};

const stages = loadRows(stageRef);
const game = setUpPlayer();
const ask = (code: Parameters<typeof game.client.send>[0], body: object = {}) =>
  game.client.send(code, body as never) as Promise<any>;
const position = () => ask(CmdCode.MainGetCurrentStage);
const rich = (money = 1_000_000_000): void => void (game.player.record.items[MONEY] = money);

function ally(level: number, id = LI): void {
  addPartner(game.player, id);
  Object.assign(talentOf(game.player, id)!, { level, onBattle: true });
  recalculatePower(game.player);
}

/** Completes the event at the current step. Returns false if a battle was lost. */
async function meet(type: number): Promise<boolean> {
  if (type === MainlineEventType.DECISION) await ask(CmdCode.MainOptSelect, { select: 1 });
  if (type === MainlineEventType.DISPATCH) await ask(CmdCode.MainTalentSelect, { talentRefId: [LI] });
  if (type !== MainlineEventType.BOSS) return true;
  return (await ask(CmdCode.MainBossBattle, { stageId: 0, step: 0 })).result.isVictory;
}

async function passLevel(id: number): Promise<void> {
  const { type, stepIds } = stages.get(id)!;
  if (type === MainlineLevelType.Dialog) await ask(CmdCode.MainDialogStage, { stageRefId: id });
  if (type === MainlineLevelType.Clothes) {
    const clothingRefId = FESTIVE[id]!;
    grant(
      game.player,
      clothingRefId.map((piece) => ({ id: piece, count: 1 })),
    );
    expect((await ask(CmdCode.MainClothingBattle, { clothingRefId })).info.star).toBeGreaterThan(0);
  }
  for (const _ of parseStepIds({ stepIds })) {
    const { eventType } = await ask(CmdCode.MainForward);
    expect(await meet(eventType)).toBe(true);
  }
}

beforeEach(() => rich());

it('charges 400 gold for each step of the second story level', async () => {
  await passLevel(101);
  rich(1_600);
  const money = [];
  for (let step = 1; step <= 4; step++) {
    const before = ownedCount(game.player, MONEY);
    vi.spyOn(Math, 'random').mockReturnValue(0.99);
    const { eventType, reward } = await ask(CmdCode.MainForward);
    const won = reward.find(({ itemRefId }: { itemRefId: number }) => itemRefId === MONEY)?.count ?? 0;
    money.push(before + Number(won) - ownedCount(game.player, MONEY));
    expect(await position()).toMatchObject(
      eventType === MainlineEventType.BOX ? { step, eventType: 0 } : { step, eventType, eventId: 1020 + step },
    );
    if (eventType !== MainlineEventType.BOX) await expect(ask(CmdCode.MainForward)).rejects.toBeDefined();
    await meet(eventType);
    vi.restoreAllMocks();
  }
  expect(money).toEqual([400, 400, 400, 400]);
  expect(await position()).toMatchObject({ stageId: 103, step: 0, unRewardStages: [101, 102] });
});

it('gives the first partner when renown from story levels leads to player level 3', async () => {
  grant(game.player, [{ id: RENOWN, count: 100 }]);
  await passLevel(101);
  await passLevel(102);
  expect([game.player.record.level, !!talentOf(game.player, LI)]).toEqual([3, true]);
});

it('lets the player repeat a lost battle until it is won', async () => {
  for (const id of [101, 102]) await passLevel(id);
  ally(1);
  for (let step = 1; step < 4; step++) await meet((await ask(CmdCode.MainForward)).eventType);
  expect((await ask(CmdCode.MainForward)).eventType).toBe(MainlineEventType.BOSS);
  const money = ownedCount(game.player, MONEY);
  expect(await meet(MainlineEventType.BOSS)).toBe(false);
  expect(await position()).toMatchObject({ stageId: 103, step: 4, eventType: MainlineEventType.BOSS });
  expect(ownedCount(game.player, MONEY)).toBe(money);
  ally(10);
  expect(await meet(MainlineEventType.BOSS)).toBe(true);
  await expect(meet(MainlineEventType.BOSS)).rejects.toBeDefined();
  expect((await position()).stageId).toBe(104);
});

it('lets the player complete all eighteen levels of the story', async () => {
  const told: number[] = [];
  for (const { stageRefId, chapterRefId } of stages) {
    for (const [id, level] of PARTNERS[chapterRefId]!) ally(level, id);
    const { level } = game.player.record;
    game.player.record.level = 1;
    if (chapterRefId > 1) await expect(ask(CmdCode.MainBeginStage, { stageRefId })).rejects.toBeDefined();
    game.player.record.level = Math.max(level, 15);
    await ask(CmdCode.MainBeginStage, { stageRefId });
    const done = game.client.next(CmdCode.MainStageCompleteBc);
    await passLevel(stageRefId);
    told.push((await done).stageRefId);
  }
  expect(told).toEqual(stages.map(({ stageRefId }) => stageRefId));
  expect(await position()).toMatchObject({ stageId: 306, step: 7, eventType: 0, unRewardStages: told });
  await expect(ask(CmdCode.MainForward)).rejects.toBeDefined();
  expect((await ask(CmdCode.MainTakePassReward, { stageRefId: 101 })).reward).toHaveLength(1);
  await expect(ask(CmdCode.MainTakePassReward, { stageRefId: 101 })).rejects.toBeDefined();
  expect((await ask(CmdCode.MainTakePassRewardOneKey)).stageRefIds).toEqual(told.slice(1));
  expect((await ask(CmdCode.MainTakePassRewardOneKey)).stageRefIds).toEqual([]);
});
