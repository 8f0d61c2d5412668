import { beforeEach, describe, expect, it, vi } from 'vitest';
import { buildingRef } from '#features/business/building/tables';
import { shopItemRef } from '#features/goods/shop/tables';
import { maxSkillLevel } from '#features/partners/talent/SkillRules';
import { starStep } from '#features/partners/talent/TalentRules';
import { talentRef } from '#features/partners/talent/tables';
import { unlockFeature } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType, TaskState } from '#protocol/net';
import { DAY } from '#world/Clock';
import { befriend } from '#world/kit/friends';
import { deduct, grant, MONEY, ownedCount, RENOWN, resolveGoods } from '#world/kit/goods';
import { addGuildMember, guildsOnServer, memberCountOf } from '#world/kit/guilds';
import { assignSeat, addPartner as joins, talentOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { mainTaskRef } from '../tables';

const { clothesTarget, dailyType, mainType, talentType } = CmdTaskType;
const DAILY_POINTS = 100010;
const MONEY_CARD = 200011;
const THREAD = 200067;
/** Id of a daily task about money targets, a game feature that unlocks at level 3. */
const EARN = 20106;
const [HIRE, BUILD, GO_ON, SPEND] = [20102, 20103, 20104, 20107];
const USE_NOTICE = 7;
/** Ids of main tasks. `FACTORY` is about the great workshop, a game feature that unlocks at level 13. */
const [FACTORY, EARN_SEVEN_TIMES] = [1406, 1138];
const [TO_LEVEL_12, RENOWN_PER_LEVEL, TO_LEVEL_23] = [7000, 900, 16_900];
const [HATCH_ONE, RAISE_PETS, HATCH_TWENTY, CAT] = [2011, 2012, 2013, 212073];
/** Ids of two main tasks and a story level. Players can't give the likes for `LIKE_FIVE` on Mondays. */
const [LIKE_FIVE, NIGHT_VISIT, VISIT_STAGE] = [1912, 1517, 303];
/** Ids of main tasks. `AUDITION` needs a running theatre season. The first season begins on the server's fifth day. */
const [AUDITION, MORE_SHOPS] = [1901, 1150];
/** Ids of recruiting tasks, which new players get in their first week. */
const [SEAT_TWO, LEARN, LINE_UP_THREE] = [1331, 1324, 1333];
const BUY_CLOTHES = 41205;
/** Id of a dress that only the top 20 players of the last theatre season can buy. */
const STAR_DRESS = 506124;
const [GIVE, HELP] = [2513, 2514];
const TULIP = 200128;

const game = setUpPlayer();

it('claims all completed tasks and the reward boxes that open with their points', async () => {
  recordAction(game.player, 'hire', 3);
  const first = await game.client.send(CmdCode.TaskOnceReward, { type: dailyType });
  // The tasks to log in and to hire bring 25 points: enough for the reward box at 20 points.
  expect([first.taskRefId, first.activeRewardInfo?.activeRewardRefId]).toEqual([[20101, 20102], [1]]);
  expect(first.reward.map(({ itemRefId, count }) => [itemRefId, Number(count)])).toEqual([
    [DAILY_POINTS, 25],
    [MONEY_CARD, 4],
    [THREAD, 20],
  ]);
  const second = await game.client.send(CmdCode.TaskOnceReward, { type: dailyType });
  expect([second.taskRefId, second.reward]).toEqual([[], []]);
});

it('resets daily tasks before the first request of a day', async () => {
  const { client, player, world } = game;
  recordAction(player, 'hire', 3);
  // Midnight passes, but the server's timer hasn't run yet.
  world.clock.ahead += DAY;
  const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [dailyType] });
  expect(taskInfo).toContainEqual(expect.objectContaining({ taskRefId: HIRE, progress: 0 }));
});

it('counts offline income for the daily task of the day on which the player logs in', async () => {
  const { client, clock, player, world } = game;
  grant(player, [{ id: MONEY, count: 100_000 }]);
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  player.connection!.leave();
  clock.leap(DAY);
  world.events.emit('entered', player);
  const { progress } = player.record.features.tasks as { readonly progress: Record<number, number> };
  expect(progress[EARN]).toBe(10_000);
});

it('opens a reward box only with enough points from its own type of tasks', async () => {
  const open = (type: CmdTaskType, activeRewardRefId: number) =>
    game.client.send(CmdCode.TaskActiveReward, { type, activeRewardRefId });
  await expect(open(dailyType, 1)).rejects.toBeDefined();
  grant(game.player, [{ id: DAILY_POINTS, count: 20 }]);
  await expect(open(CmdTaskType.achievementType, 1)).rejects.toBeDefined();
  expect((await open(dailyType, 1)).activeRewardInfo?.activeRewardRefId).toEqual([1]);
  await expect(open(dailyType, 1)).rejects.toBeDefined();
});

it('removes the points of daily tasks at midnight', () => {
  grant(game.player, [{ id: DAILY_POINTS, count: 20 }]);
  game.clock.leap(DAY);
  expect(ownedCount(game.player, DAILY_POINTS)).toBe(0);
});

it('offers a main task that an update has inserted before claimed tasks', async () => {
  const due = async () =>
    (await game.client.send(CmdCode.TaskInfoList, { type: [mainType] })).taskInfo.map(({ taskRefId }) => taskRefId);
  game.player.record.features.tasks = { progress: { 2: 3 }, claimed: { 1: true, 3: true } };
  expect(await due()).toEqual([2]);
  const told = game.client.next(CmdCode.TaskInfoVobc);
  await game.client.send(CmdCode.TaskReward, { type: mainType, taskRefId: 2 });
  expect((await told).taskInfo.map(({ taskRefId, state }) => [taskRefId, state])).toEqual([
    [2, TaskState.Finished],
    [4, TaskState.Accepted],
  ]);
  expect(await due()).toEqual([4]);
});

describe('main task that needs a locked game feature', () => {
  const due = async () => (await game.client.send(CmdCode.TaskInfoList, { type: [mainType] })).taskInfo[0]?.taskRefId;
  const rise = (renown: number): void => void grant(game.player, [{ id: RENOWN, count: renown }]);
  beforeEach(() => {
    rise(TO_LEVEL_12);
    const before = loadRows(mainTaskRef).filter(({ sort }) => sort < 13_000);
    const claimed = Object.fromEntries(before.map(({ id }) => [id, true]));
    game.player.record.features.tasks = { progress: {}, claimed };
  });

  it('skips a main task until its game feature is unlocked', async () => {
    expect(await due()).toBe(EARN_SEVEN_TIMES);
    const tell = vi.spyOn(game.player, 'tell');
    rise(RENOWN_PER_LEVEL);
    const taskInfo = expect.arrayContaining([expect.objectContaining({ taskRefId: FACTORY })]);
    await vi.waitFor(() => expect(tell).toHaveBeenCalledWith(CmdCode.TaskInfoVobc, { taskInfo }));
    expect(await due()).toBe(FACTORY);
  });

  it('offers a newly possible main task only after the current one is claimed', async () => {
    recordAction(game.player, 'target', 7);
    rise(RENOWN_PER_LEVEL);
    expect(await due()).toBe(EARN_SEVEN_TIMES);
    await game.client.send(CmdCode.TaskReward, { type: mainType, taskRefId: EARN_SEVEN_TIMES });
    expect(await due()).toBe(FACTORY);
  });
});

it('offers the main task of raising pets as soon as the player has a pet', async () => {
  const before = loadRows(mainTaskRef).filter(({ sort }) => sort < 23_000);
  const claimed = Object.fromEntries([...before.map(({ id }) => id), HATCH_ONE].map((id) => [id, true]));
  grant(game.player, [{ id: RENOWN, count: TO_LEVEL_23 }]);
  game.player.record.features.tasks = { progress: {}, claimed };
  const { taskInfo } = await game.client.send(CmdCode.TaskInfoList, { type: [mainType] });
  expect(taskInfo).toMatchObject([{ taskRefId: HATCH_TWENTY }]);
  const tell = vi.spyOn(game.player, 'tell');
  grant(game.player, [{ id: CAT, count: 1 }]);
  const told = expect.arrayContaining([expect.objectContaining({ taskRefId: RAISE_PETS })]);
  await vi.waitFor(() => expect(tell).toHaveBeenCalledWith(CmdCode.TaskInfoVobc, { taskInfo: told }));
});

describe('main task that is impossible on some days', () => {
  const due = async () => (await game.client.send(CmdCode.TaskInfoList, { type: [mainType] })).taskInfo[0]?.taskRefId;
  function comeTo(task: number, level: number): void {
    grant(game.player, [{ id: RENOWN, count: TO_LEVEL_12 + (level - 12) * RENOWN_PER_LEVEL }]);
    const { sort: place } = loadRows(mainTaskRef).get(task)!;
    const before = loadRows(mainTaskRef).filter(({ sort }) => sort < place);
    game.player.record.features.tasks = {
      progress: {},
      claimed: Object.fromEntries(before.map(({ id }) => [id, true])),
    };
  }

  it("skips the main task about likes while players can't give likes", async () => {
    const { client, clock, player } = game;
    comeTo(LIKE_FIVE, 15);
    expect(await due()).toBe(NIGHT_VISIT);
    clock.advance(DAY);
    expect(await due()).toBe(NIGHT_VISIT);
    recordAction(player, 'stage', 1, VISIT_STAGE);
    await client.send(CmdCode.TaskReward, { type: mainType, taskRefId: NIGHT_VISIT });
    expect(await due()).toBe(LIKE_FIVE);
  });

  it('skips the main task about auditions until a theatre season begins', async () => {
    comeTo(AUDITION, 25);
    expect(await due()).toBe(MORE_SHOPS);
    game.clock.leap(4 * DAY);
    expect(await due()).toBe(AUDITION);
  });
});

it('counts all spent money for the daily task to spend money', async () => {
  Object.assign(game.player.record.items, { [MONEY]: 5000 });
  deduct(game.player, [{ id: MONEY, count: 5000 }]);
  await expect(game.client.send(CmdCode.TaskReward, { type: dailyType, taskRefId: SPEND })).resolves.toBeDefined();
});

it('sends a daily task when its game feature is unlocked', async () => {
  const asked = async () =>
    (await game.client.send(CmdCode.TaskInfoList, { type: [dailyType] })).taskInfo.some(
      ({ taskRefId }) => taskRefId === EARN,
    );
  expect(await asked()).toBe(false);
  const tell = vi.spyOn(game.player, 'tell');
  grant(game.player, [{ id: RENOWN, count: 140 }]);
  const taskInfo = expect.arrayContaining([expect.objectContaining({ taskRefId: EARN })]);
  await vi.waitFor(() => expect(tell).toHaveBeenCalledWith(CmdCode.TaskInfoVobc, { taskInfo }));
  expect(await asked()).toBe(true);
});

it('completes daily tasks that have become impossible', async () => {
  const { player, client } = game;
  const shops = Object.fromEntries(loadRows(buildingRef).map(({ refId }) => [refId, { level: 30, workers: 10 }]));
  const claimed = Object.fromEntries(loadRows(mainTaskRef).map(({ id }) => [id, true as const]));
  delete claimed[USE_NOTICE];
  await client.send(CmdCode.BuildingInfoList, {});
  Object.assign(player.record.features.street!, { shops });
  player.record.features.tasks = { progress: {}, claimed };
  await client.send(CmdCode.TaskReward, { type: mainType, taskRefId: USE_NOTICE });
  const { taskRefId } = await client.send(CmdCode.TaskOnceReward, { type: dailyType });
  expect(taskRefId).toEqual([HIRE, BUILD, GO_ON]);
});

it('completes the task about employing partners once all partners have a job', async () => {
  const { player, client } = game;
  const asked = async () => {
    const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [talentType] });
    return taskInfo.find(({ taskRefId }) => taskRefId === SEAT_TWO)?.state;
  };
  await client.send(CmdCode.BuildingInfoList, {});
  Object.assign(player.record.features.street!, { shops: { 1: { level: 15, workers: 0 } } });
  unlockFeature(player, eOpenRefId.talentRecruitTask);
  for (const id of [101, 102]) joins(player, id);
  assignSeat(player, 101, 1, 0);
  expect(await asked()).toBe(TaskState.Accepted);
  assignSeat(player, 102, 1, 1);
  expect(await asked()).toBe(TaskState.Achieved);
});

it("mails unclaimed rewards when a new player's recruiting tasks end", async () => {
  const { client, clock, player } = game;
  player.record.level = 6;
  recordAction(player, 'recruit', 30);
  clock.leap(7 * DAY);
  await client.send(CmdCode.TaskInfoList, { type: [talentType] });
  clock.leap(DAY);
  const { email } = await client.send(CmdCode.EmailList, {});
  // The rewards of two completed tasks and of a reward box, in a single mail.
  const letters = email.filter(({ title }) => title === '招募任务').map(({ attachment }) => attachment);
  expect(letters).toEqual(['1_200118_4,1_202001_5']);
});

it('completes the line-up task once all partners are in the line-up', async () => {
  const { player, client } = game;
  const asked = async () => {
    const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [talentType] });
    return taskInfo.find(({ taskRefId }) => taskRefId === LINE_UP_THREE)?.state;
  };
  unlockFeature(player, eOpenRefId.talentRecruitTask);
  for (const id of [101, 102, 103]) joins(player, id);
  for (const id of [101, 102]) talentOf(player, id)!.onBattle = true;
  expect(await asked()).toBe(TaskState.Accepted);
  talentOf(player, 103)!.onBattle = true;
  expect(await asked()).toBe(TaskState.Achieved);
});

it('completes tasks about clothes or skills if nothing is left to buy or learn', async () => {
  const { player, client } = game;
  const asked = async () => {
    const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [talentType, clothesTarget] });
    return [LEARN, BUY_CLOTHES].map((id) => taskInfo.find(({ taskRefId }) => taskRefId === id)?.state);
  };
  for (const fnId of [eOpenRefId.talentRecruitTask, eOpenRefId.clothesTarget]) unlockFeature(player, fnId);
  joins(player, 101);
  const talent = talentOf(player, 101)!;
  expect(await asked()).toEqual([TaskState.Accepted, TaskState.Accepted]);
  for (const { item } of loadRows(shopItemRef)) for (const { id } of resolveGoods(item)) player.record.items[id] = 1;
  player.record.items[STAR_DRESS] = 0;
  const { starLvId } = loadRows(talentRef).get(101)!;
  for (let next = starStep(starLvId, 1); next; next = starStep(starLvId, next.lv + 1))
    Object.assign(talent, { star: next.star, starRefId: next.lv });
  for (const skill of talent.skillInfos!) skill.level = maxSkillLevel(talent, skill.skillType!);
  expect(await asked()).toEqual([TaskState.Achieved, TaskState.Achieved]);
});

it('counts giving flowers and helping to build the guild as task progress', async () => {
  const { player, client } = game;
  const [friend] = botsOf(player);
  befriend(player, friend!);
  addGuildMember(guildsOnServer(player).find((guild) => memberCountOf(guild) < 14)!, player);
  grant(player, [{ id: TULIP, count: 3 }]);
  unlockFeature(player, eOpenRefId.interactTarget);
  await client.send(CmdCode.ItemUse, { itemRefId: TULIP, useCount: 3, extParams: `{id:${friend!.id}}` });
  await client.send(CmdCode.GuildConstruct, { refId: 1 });
  const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [CmdTaskType.interactTarget] });
  expect(taskInfo.flatMap(({ taskRefId, progress }) => (progress ? taskRefId : []))).toEqual([GIVE, HELP]);
});

it('keeps a new hiring task open if full shops have room for workers again', async () => {
  const { player, client } = game;
  await client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  const shop = (player.record.features.street as { shops: Record<number, { workers: number }> }).shops[1]!;
  shop.workers = 10;
  recordAction(player, 'hire', 10, 1);
  shop.workers = 0;
  for (const { id } of loadRows(mainTaskRef)) {
    if (id !== USE_NOTICE) Object.assign((player.record.features.tasks as { claimed: object }).claimed, { [id]: true });
  }
  const { taskInfo } = await client.send(CmdCode.TaskInfoList, { type: [mainType] });
  expect(taskInfo).toMatchObject([{ taskRefId: USE_NOTICE, state: TaskState.Accepted }]);
});

it('offers all main tasks one after another', async () => {
  const line = loadRows(mainTaskRef);
  const told = new Set<number>();
  for (;;) {
    const { taskInfo } = await game.client.send(CmdCode.TaskInfoList, { type: [mainType] });
    const [task] = taskInfo;
    if (!task) break;
    const { type, target, condition } = line.get(task.taskRefId)!.finishCondition;
    recordAction(game.player, type, target, condition);
    await game.client.send(CmdCode.TaskReward, { type: mainType, taskRefId: task.taskRefId });
    told.add(task.taskRefId);
  }
  expect(told.size).toBe(line.length);
});
