import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { GuildProxy } from '#features/guilds/guild/GuildProxy';
import { eGuildLog } from '#features/guilds/guild/GuildRules';
import { iconTags } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { syncServerTime } from '#framework/time/syncServerTime';
import { MathUtil } from '#framework/util/MathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { PackRow } from '#kit/cell/PackRow';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { FeastRankRewardUI } from '#ui/feast/FeastRankReward';
import type { FeastShopUI } from '#ui/feast/FeastShop';
import type { SubFeastUI } from '#ui/feast/SubFeast';
import { HOUR, MINUTE } from '#world/Clock';
import { DIAMONDS, deduct, grant, MONEY, ownedCount } from '#world/kit/goods';
import {
  addGuildMember,
  guildOf,
  guildsOnServer,
  isGuildFull,
  memberCountOf,
  membersOf,
  presidentOf,
  removeGuildMember,
  setMemberJob,
} from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { RPFeastCtrl } from './badges';
import { FeastProxy } from './FeastProxy';
import type { FeastMain } from './view/FeastMain';
import { feastStateOf, reception } from './world/receptionKit';
import { createNegotiation, dailyAidOf } from './world/receptionTalks';

const [CAKE, BALL, DUCK] = [212581, 212582, 212583];
const [CHOICE, HELP, TALK] = [1, 2, 3];

const { world, player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 55);
  setStartLevel(world, 30);
});
const { re } = FeastProxy;
const top = (): string | undefined => driver.views().at(-1);
const isLit = (path: string): boolean => RPMgr.isShow(RPFeastCtrl.path(path));
const run = () => reception.runs(player)[0]!;

async function setTimeOfDay(time: number): Promise<void> {
  const { clock } = world;
  clock.leap(clock.startOf(clock.dayOf()) + time - clock.now());
  await syncServerTime();
  await driver.advance(2000);
  await driver.settle();
}

async function skipFight(): Promise<void> {
  await driver.sees('FightView');
  await driver.tap('skipBtn');
}

it('greets the player once a day after the feast has started', async () => {
  expect([re.info, isLit('event')]).toEqual([null, false]);
  addGuildMember(guildsOnServer(player).find((guild) => memberCountOf(guild) > 5)!, player);
  grant(player, [
    { id: DIAMONDS, count: 1000 },
    { id: MONEY, count: 100_000 },
  ]);
  await skipToMidnight(world);
  await driver.until(() => re.records.get()?.isKnown === true);
  await driver.until(() => isLit('event.event'));
  await driver.open('FeastMain');
  await driver.sees('FeastEnterDialog');
  await driver.tap('FeastEnterDialog/btnOK');
  await driver.settle();
  await driver.closeView('FeastMain');
  await driver.open('FeastMain');
  await driver.settle();
  expect(top()).toBe('FeastMain');
});

it("doesn't repeat a refused request for the number of searches every second", async () => {
  const due = vi.spyOn(re, 'getSearchTime').mockReturnValue(1);
  const asked = vi.spyOn(re, 'sendReceptionInfo').mockRejectedValue(new NetRefusal(1));
  for (let second = 0; second < 5; second++) await driver.advance(1000);
  expect(asked).toHaveBeenCalledTimes(1);
  due.mockRestore();
  asked.mockRestore();
});

it('shows a badge on food that the player can buy with gold', async () => {
  await driver.open('FeastShop');
  await driver.settle();
  const { list } = ViewMgr.it.getMediator('FeastShop')!.view as FeastShopUI;
  const rows = list.cells as readonly PackRow[];
  expect(rows.filter(({ price }) => RPMgr.isShowByNode(price.btnBuy)).map(({ lbName }) => lbName.text)).toEqual([
    '桂花甜糕',
  ]);
  await driver.closeView('FeastShop');
});

it('finds all three types of guests at the door', async () => {
  const met = new Set<number>();
  // Refuse the first request for the negotiation list: the client has to retry it.
  vi.spyOn(re, 'sendReceptionNegotiaveList').mockRejectedValueOnce(new NetRefusal(1));
  for (let i = 0; i < 60 && met.size < 3; i++) {
    if (re.getCount() === 0) {
      run().own.search = { count: 10, since: world.clock.now() };
      await re.sendReceptionInfo();
    }
    await driver.tap('btnSearch');
    await driver.until(() => ['EventSelect', 'EventHelp', 'EventBattle'].includes(top() ?? ''));
    await driver.settle();
    const type = { EventSelect: CHOICE, EventHelp: HELP }[top() ?? ''] ?? TALK;
    if (type === TALK || met.has(type)) await driver.tap('btnCancel');
    else {
      if (type === CHOICE) await driver.tap('EventSelect/list/1');
      await driver.tap('btnOK');
      if (type === CHOICE) await closeRewardDialog();
      else {
        await driver.sees('FeastHelpRewardDialog');
        await driver.closeView('FeastHelpRewardDialog');
      }
    }
    met.add(type);
    await driver.sees('FeastMain');
    await driver.settle();
  }
  expect([...met].sort()).toEqual([CHOICE, HELP, TALK]);
  // Postponing a negotiation shares it with the guild, but also keeps it in the player's own list.
  await driver.advance(10_000);
  await driver.until(() => re.getSelf().length > 0 && re.getSelf()[0]!.share);
  expect(isLit('event.info.self')).toBe(true);
});

it("updates a guest's patience in the open list after a guild member negotiates", async () => {
  const hall = feastStateOf(run());
  hall.talks = hall.talks.slice(0, 1);
  const [talk] = hall.talks;
  await driver.tap('btnInfo');
  await driver.settle();
  await driver.tap('InfoDialog/tab/1');
  await driver.settle();
  const shown = (): Promise<string> => driver.text('InfoDialog/list');
  expect(await shown()).toContain(`耐心 ${MathUtil.brief(talk!.hpMax)}`);
  for (let hour = 1; hour < 8 && talk!.hp === talk!.hpMax; hour++) await setTimeOfDay(hour * HOUR);
  expect(talk!.hp).toBeLessThan(talk!.hpMax);
  await driver.until(() => re.getGuilds().some(({ id, hp }) => id === talk!.id && hp === talk!.hp));
  await driver.settle();
  expect(await shown()).toContain(talk!.hp > 0 ? `耐心 ${MathUtil.brief(talk!.hp)}` : '谈成了');
  await driver.closeView('InfoDialog');
});

it('shows the badge for guild negotiations only while the player can help', async () => {
  const guild = guildOf(player)!;
  const member = membersOf(world, guild).find((one) => one !== player);
  const hall = feastStateOf(run());
  hall.talks = [];
  const createTime = world.clock.now() - 8 * HOUR + 2 * MINUTE;
  Object.assign(createNegotiation(run(), 6, member, guild.id), { createTime });
  await re.sendReceptionNegotiaveList();
  await driver.until(() => isLit('event.info.guild'));
  expect(await driver.text('lbWaiting')).toBe('1');
  // Use up the player's help for today in negotiations of guild members: the badge has to disappear.
  const aid = dailyAidOf(run());
  const { left } = aid;
  aid.left = 0;
  await re.sendReceptionInfo();
  await driver.until(() => !isLit('event.info.guild'));
  aid.left = left;
  await re.sendReceptionInfo();
  await driver.until(() => isLit('event.info.guild'));
  world.clock.leap(2 * MINUTE);
  await syncServerTime();
  await driver.until(() => !isLit('event.info.guild'));
  expect([re.getGuilds().length, isLit('event.info')]).toEqual([1, false]);
});

it('updates the list of guild negotiations when members leave the guild', async () => {
  const guild = guildOf(player)!;
  const [other, finder] = await Client.enter(world, 'b');
  addGuildMember(guild, finder);
  feastStateOf(run()).talks = [];
  const [ended, open] = [createNegotiation(run(), 6, finder, guild.id), createNegotiation(run(), 6, finder, guild.id)];
  ended.hp = 1;
  await driver.tap('btnInfo');
  await driver.settle();
  await driver.tap('InfoDialog/tab/1');
  removeGuildMember(guild, finder);
  await other.send(CmdCode.ReceptionNegotiaveBattle, { activityId: run().activityId, id: ended.id });
  await driver.settle();
  expect(await driver.text('InfoDialog/list/1')).toContain(`${finder.record.nickname}谈成了`);
  removeGuildMember(guild, player);
  await driver.tap('InfoDialog/list/0/btnFight');
  await driver.until(() => re.getGuilds().length === 0);
  expect([open.hp, await driver.text('InfoDialog/list')]).toEqual([open.hpMax, '']);
  // Joining a guild adds the guild's negotiations to the list, leaving the guild removes them.
  addGuildMember(guild, player);
  await driver.until(() => isLit('event.info.guild'));
  removeGuildMember(guild, player, eGuildLog.expelled);
  await driver.until(() => re.getGuilds().length === 0 && !isLit('event.info.guild'));
  addGuildMember(guild, player);
  await driver.closeView('InfoDialog');
  await driver.sees('GuildMainView');
  await driver.closeView('GuildMainView');
});

it("lets the player claim the finder's reward once the guest has left", async () => {
  const talk = createNegotiation(run(), 6);
  Object.assign(talk, { lastAttacker: player.id, joins: { [player.id]: 1 } });
  await re.sendReceptionNegotiaveList();
  await driver.advance(1000);
  expect(isLit('event.info.self')).toBe(false);
  Object.assign(talk, { createTime: 0 });
  await re.sendReceptionNegotiaveList();
  await driver.until(() => isLit('event.info.self'));
  await driver.tap('btnInfo');
  await driver.settle();
  expect(await driver.text('InfoDialog/list')).toContain(`${player.record.nickname}劝到最后，客人还是走了`);
  // Refuse the first request for the updated list: only a retry can show that the reward was claimed.
  const owed = (): boolean => re.getSelf().some(({ id, reward }) => id === talk.id && !reward);
  expect(owed()).toBe(true);
  vi.spyOn(re, 'sendReceptionNegotiaveList').mockRejectedValueOnce(new NetRefusal(1));
  await re.sendReceptionNegotiaveGetReward(talk.id);
  await closeRewardDialog();
  await driver.until(() => !owed());
  await driver.closeView('InfoDialog');
});

it('announces each boss of the day and lights the badge when the visit begins', async () => {
  const tag = (): string => iconTags.get(eOpenRefId.Feast)!();
  const seen: unknown[] = [];
  for (const hour of [8, 12, 18, 21]) {
    await setTimeOfDay(hour * HOUR - MINUTE);
    expect([tag(), isLit('boss.battle'), await driver.text('lbBoss')]).toEqual([
      '',
      false,
      expect.stringMatching(/^下一位来闹场的还有 00:00:5\d 到$/),
    ]);
    await setTimeOfDay(hour * HOUR + MINUTE);
    await driver.until(() => isLit('boss.battle'));
    expect(await driver.text('lbBoss')).toMatch(/^有人闹场！01:58:\d\d 后离席$/);
    expect(tag()).not.toBe('');
    seen.push(re.getBoss()?.refId);
  }
  expect(seen).toEqual([1, 2, 3, 4]);
});

it('enforces a cooldown after a boss fight', async () => {
  await driver.tap('tab/2');
  await driver.settle();
  await driver.tap('btnFight');
  await skipFight();
  await driver.sees('FeastWinBoss');
  expect(await driver.text('FeastWinBoss/lbScore')).toBe('+100');
  await driver.closeView('FeastWinBoss');
  await driver.sees('FeastMain');
  await driver.until(() => !isLit('boss.battle'));
  expect([re.getBoss()!.score, await driver.text('lbScore')]).toEqual([100, '100']);
  await driver.tap('btnFight');
  await driver.settle();
  expect([top(), re.getBoss()!.score]).toEqual(['FeastMain', 100]);
});

it("doesn't charge for skipping a cooldown that ends before the confirmation", async () => {
  // Skipping the cooldown between boss fights is free the first time.
  await driver.tap('btnRest');
  await driver.until(() => isLit('boss.battle'));
  await driver.tap('btnFight');
  await skipFight();
  await driver.sees('FeastWinBoss');
  await driver.closeView('FeastWinBoss');
  const before = ownedCount(player, DIAMONDS);
  await driver.tap('btnRest');
  await driver.sees('CommonAlertDialog');
  await setTimeOfDay(21.25 * HOUR);
  await driver.tap('btnConfirm');
  await driver.settle();
  expect(ownedCount(player, DIAMONDS)).toBe(before);
});

it('lets the player avenge a plunder only once', async () => {
  await setTimeOfDay(21.5 * HOUR);
  await driver.until(() => (re.getBoss()?.scores.length ?? 0) > 1);
  const robber = re.getBoss()!.scores.find(({ playerId }) => playerId !== player.id)!;
  const sitting = Object.values(feastStateOf(run()).sittings).find(({ end }) => end > world.clock.now())!;
  const plunder = { type: 2, atkId: robber.playerId, atkName: robber.playerName, defId: player.id, logTime: 1 };
  sitting.logs.push({ ...plunder, uuid: 'wrong', srcUuid: '', score: 5 });
  await re.sendReceptionBossInfo(4);
  await driver.until(() => isLit('boss.revenge'));
  await driver.tap('boxRevenge');
  await driver.sees('PlunderDialog');
  // Simulate that other players have already plundered the robber three times.
  sitting.looted[robber.playerId] = 3;
  await re.sendReceptionBossInfo(4);
  await driver.settle();
  expect(await driver.text('PlunderDialog/lbLooted')).toContain('3/');
  await driver.tap('btnPlunder');
  await skipFight();
  await driver.until(() => ['FeastWinPlunder', 'FightLoseView'].includes(top() ?? ''));
  await driver.closeView(top()!);
  await driver.until(() => !isLit('boss.revenge'));
  // Each player can be plundered only five times per boss visit. The dialog closes after the fifth time.
  await driver.open('PlunderDialog', [robber, '']);
  sitting.looted[robber.playerId] = 5;
  await re.sendReceptionBossInfo(4);
  await driver.sees('FeastMain');
  await driver.tap('btnRevenge');
  await driver.settle();
  expect(await driver.text('RevengeDialog/list')).toContain('讨回公道');
  expect(await driver.text('RevengeDialog/list')).not.toContain('讨回来');
  await driver.closeView('RevengeDialog');
});

it("lists the player's donated dishes in the feast log", async () => {
  // Remove all dishes except the cakes: the badge stays lit while the player has any dish to donate.
  deduct(
    player,
    [BALL, DUCK].map((id) => ({ id, count: ownedCount(player, id) })),
  );
  grant(player, [{ id: CAKE, count: 3 }]);
  await driver.tap('tab/1');
  await driver.settle();
  await driver.until(() => isLit('item'));
  const count = ownedCount(player, CAKE);
  await driver.tap('listDish/0/btnGive');
  await driver.until(() => re.getLogs().some(({ playerName }) => playerName === player.record.nickname));
  await driver.settle();
  expect(await driver.text('listLog')).toContain(`${player.record.nickname}\n端来 ${count} 份桂花甜糕\n+${10 * count}`);
  await driver.until(() => !isLit('item'));
});

it('scrolls the dish list if not all dishes fit', async () => {
  const dishes = re.getItemRefs();
  re.records.keep(undefined, { dishes: [...dishes, ...dishes] });
  await driver.settle();
  const { listDish } = (ViewMgr.it.getMediator('FeastMain') as FeastMain).getCurMediator()!.view as SubFeastUI;
  listDish.scrollTo(5);
  await driver.settle();
  expect(listDish.getCell(5)).not.toBeNull();
  re.records.keep(undefined, { dishes });
});

it('pays the rank reward after the feast has ended', async () => {
  re.records.keep(undefined, { eventRefId: 4 });
  await driver.open('EventHelp');
  await skipToMidnight(world, 12);
  // The dialog of the waiting guest closes, because the server refuses all answers after the feast.
  await driver.until(() => !driver.views().includes('EventHelp'));
  await driver.until(() => isLit('event.rankReward.self'));
  expect([isLit('event.event'), isLit('boss'), re.getTime()]).toEqual([false, false, -1]);
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('listDish/0/btnGive');
  expect(tips.mock.lastCall?.[0]).toBe('活动已经结束');
  // After the feast, goals that the player hasn't reached are marked as over.
  await driver.open('ScoreRewardDialog');
  await waitForText('ScoreRewardDialog/list/4/btnTake', '已结束');
  await driver.closeView('ScoreRewardDialog');
  await driver.open('FeastRankReward');
  await driver.settle();
  await driver.tap('FeastRankReward/list/btnTake');
  await closeRewardDialog();
  expect(re.getSelfRanks()?.reward).toBe(true);
  // Become president of another guild. The reward still depends on the player's role in the former guild, which was
  // ranked.
  const before = guildOf(player)!;
  const next = guildsOnServer(player).find((guild) => guild !== before && !isGuildFull(guild))!;
  removeGuildMember(before, player, eGuildLog.expelled);
  addGuildMember(next, player);
  setMemberJob(next, presidentOf(world, next), CmdMemberType.MEMBER);
  setMemberJob(next, player, CmdMemberType.PRESIDENT);
  await driver.until(() => GuildProxy.re.powerType === CmdMemberType.PRESIDENT);
  await closeViewsAbove('FeastRankReward');
  await driver.tap('FeastRankReward/tab/1');
  await driver.settle();
  const { list } = ViewMgr.it.getMediator('FeastRankReward')!.view as FeastRankRewardUI;
  expect(list.array.filter(({ claim }) => claim).map(({ note }) => note)).toEqual([Language.members]);
  // `reward` in this response is a flag, not a list of items, so no reward dialog opens.
  await re.sendReceptionFeastRank();
  await skipToMidnight(world);
  await driver.until(() => !driver.views().includes('FeastRankReward'));
  expect([re.info, isLit('event')]).toEqual([null, false]);
  // Wait until the announcements of the skipped days have scrolled across the screen.
  await driver.advance(45_000);
});
