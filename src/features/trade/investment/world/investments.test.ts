import { expect, it } from 'vitest';
import { unlockFeature } from '#features/town/funcOpen/world/levels';
import { elistType, eState } from '#framework/enums/investment';
import { CmdCode } from '#protocol/codes';
import { ChatChannel, CmdInvestmentQuickResultType } from '#protocol/net';
import { DAY, HOUR, MINUTE } from '#world/Clock';
import { chatLinesOf } from '#world/kit/chat';
import { befriend } from '#world/kit/friends';
import { grant, MONEY, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { privilegesOf } from '#world/kit/privileges';
import type { Player } from '#world/Player';
import { Client } from '#world/testing/Client';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { type Investor, investorOf, type Project, projectsInState } from './projects';

const game = setUpPlayer();
const [INVESTOR, AUTOMATIC, QUICK] = [501, 5005, 5089];
const [COUNT, CARD, GOLD, RENOWN, INCOME_CARD, BROCADE] = [100014, 100016, 100005, 100004, 200011, 200068];
const { notAccepted, endOfProject, listing } = eState;
const { Friend, server } = elistType;
const GLASS = 2;

function openAll(player: Player): Investor {
  player.record.identityRefId = 6;
  for (const id of [INVESTOR, AUTOMATIC, QUICK]) unlockFeature(player, id);
  grant(player, [
    { id: COUNT, count: 20 },
    { id: CARD, count: 5 },
    { id: MONEY, count: 10_000_000_000 },
  ]);
  return investorOf(player);
}

/** Changes the first available project to this quality and trade, such as glassmaking, and returns it. */
async function offered(client: Client, player: Player, order: number, kind = GLASS): Promise<Project> {
  await client.send(CmdCode.InvestmentList, { state: [notAccepted] });
  return Object.assign(projectsInState(player, notAccepted)[0]!, { order, kind });
}

/** Accepts a project, pays for it and finishes it. */
async function finished(client: Client, player: Player, order: number, kind = GLASS): Promise<Project> {
  const project = await offered(client, player, order, kind);
  const uniqueId = project.id;
  await client.send(CmdCode.InvestmentBegin, { uniqueId });
  while (project.paid < project.payments) await client.send(CmdCode.InvestmentInjection, { uniqueId });
  await client.send(CmdCode.InvestmentEnd, { uniqueId });
  return project;
}

const counts = (list: readonly { itemRefId: number; count: number | bigint }[]): Record<number, number> =>
  Object.fromEntries(list.map(({ itemRefId, count }) => [itemRefId, Number(count)]));

it('grants 9,600 gold for the ten payments of a quality 3 project', async () => {
  const { client, player } = game;
  const own = openAll(player);
  own.hasEnded = true;
  const before = {
    money: ownedCount(player, MONEY),
    gold: ownedCount(player, GOLD),
    counts: ownedCount(player, COUNT),
  };
  const project = await finished(client, player, 3);
  expect(project.payments).toBe(10);
  expect(before.money - ownedCount(player, MONEY)).toBe(10 * 24_000_000);
  expect(ownedCount(player, GOLD) - before.gold).toBe(9600);
  expect(before.counts - ownedCount(player, COUNT)).toBe(1);
  const again = client.send(CmdCode.InvestmentInjection, { uniqueId: project.id });
  await expect(again).rejects.toBeDefined();
});

it('refuses to start a project while another is in progress or the capacity is full', async () => {
  const { client, player } = game;
  const own = openAll(player);
  const { id: uniqueId } = await offered(client, player, 1);
  const [, other] = projectsInState(player, notAccepted);
  await client.send(CmdCode.InvestmentBegin, { uniqueId });
  const left = ownedCount(player, COUNT);
  await expect(client.send(CmdCode.InvestmentBegin, { uniqueId: other!.id })).rejects.toBeDefined();
  await expect(client.send(CmdCode.InvestmentEnd, { uniqueId })).rejects.toBeDefined();
  own.projects = [...projectsInState(player, notAccepted), ...Array(10).fill({ ...other, state: endOfProject })];
  await expect(client.send(CmdCode.InvestmentBegin, { uniqueId: other!.id })).rejects.toBeDefined();
  expect(ownedCount(player, COUNT)).toBe(left);
});

it("lists an offered project together with a bot's project within five minutes", async () => {
  const { client, player, clock } = game;
  openAll(player);
  const { id: uniqueId } = await finished(client, player, 4);
  const publish = () => client.send(CmdCode.InvestmentSendInvitation, { type: server, uniqueId });
  expect((await publish()).endingInfo).toMatchObject({ worldFlag: true, guildFlag: false });
  await expect(publish()).rejects.toBeDefined();
  const line = chatLinesOf(player, ChatChannel.World).findLast(({ sender }) => sender?.playerId === player.id);
  expect(JSON.parse(line!.data!)).toMatchObject({ type: 101, uniqueId: `${uniqueId}`, order: 4, level: 6 });

  const news = client.next(CmdCode.InvestmentInfoBc);
  clock.advance(5 * MINUTE);
  expect((await news).info).toMatchObject({ state: listing });
  const { reward, specialReward, targetReward, extReward } = await client.send(CmdCode.InvestmentReward, {
    myUniqueId: uniqueId,
  });
  expect([counts(reward), counts(specialReward)]).toEqual([{ [INCOME_CARD]: 20, [BROCADE]: 2 }, { [RENOWN]: 80 }]);
  expect([targetReward.length > 0, extReward]).toEqual([true, []]);
  await expect(client.send(CmdCode.InvestmentReward, { myUniqueId: uniqueId })).rejects.toBeDefined();
  expect(
    (await client.send(CmdCode.InvestmentHistory, {})).info.find((one) => one.investmentRefId === GLASS)?.count,
  ).toBe(1);
});

it('adds 20 percent to the rewards of a joint market listing with a friend', async () => {
  const { client, player, world } = game;
  const [other, friend] = await Client.enter(world, 'b');
  for (const one of [player, friend]) openAll(one);
  befriend(player, friend);
  const mine = await finished(client, player, 1);
  const hers = await finished(other, friend, 2);
  const invitation = client.next(CmdCode.InvestmentInvitedBc);
  await other.send(CmdCode.InvestmentSendInvitation, { type: Friend, uniqueId: hers.id, friendId: player.id });
  expect((await invitation).invited).toMatchObject({ playerId: friend.id, friend: true });

  const told = other.next(CmdCode.InvestmentInfoBc);
  const together = { myUniqueId: mine.id, targetPlayerId: friend.id, targetUniqueId: hers.id, cooperation: true };
  const answer = await client.send(CmdCode.InvestmentListingTogether, together);
  expect([counts(answer.reward), counts(answer.targetReward), counts(answer.extReward)]).toEqual([
    { [INCOME_CARD]: 5 },
    { [INCOME_CARD]: 5 },
    { [INCOME_CARD]: 1, [RENOWN]: 4 },
  ]);
  await expect(client.send(CmdCode.InvestmentListingTogether, together)).rejects.toBeDefined();
  expect((await told).info).toMatchObject({ state: listing });
  const reward = await other.send(CmdCode.InvestmentReward, { myUniqueId: hers.id });
  expect([counts(reward.reward), reward.targetInfo?.playerId]).toEqual([{ [INCOME_CARD]: 10 }, player.id]);
});

it('removes expired and declined invitations to joint market listings', async () => {
  const { client, player, clock } = game;
  openAll(player);
  for (const neighbour of botsOf(player).slice(0, 5)) befriend(player, neighbour);
  const invited = async () => (await client.send(CmdCode.InvestmentPersonalInvited, {})).inviteds;
  for (let hour = 0; hour < 12 && (await invited()).length === 0; hour++) clock.advance(HOUR);
  const [one] = await invited();
  expect(Number(one!.invitedTime)).toBeGreaterThan(clock.now() - HOUR);
  const { playerId: targetPlayerId, baseInfo } = one!;
  const targetUniqueId = baseInfo!.uniqueId;
  await client.send(CmdCode.InvestmentListingTogether, { targetPlayerId, targetUniqueId, cooperation: false });
  expect(await invited()).toEqual([]);
  // Bots have sent more invitations since. Expired ones must not accumulate, even if no client requests the list.
  clock.leap(3 * DAY);
  expect(investorOf(player).invitations.length).toBeLessThan(3);
});

const Result = CmdInvestmentQuickResultType;
const CONFIG = { autoChooseOrder: 5, autoRefresh: false, autoNotFit: false, publishOrder: 1 };

it.each([
  ['no offered project has the required quality', {}, Result.Quick_Result_Type_Not_ChooseAuto],
  ['the offered projects can be replaced', { autoRefresh: true }, Result.Quick_Result_Type_Not_Project],
  ['any quality is accepted', { autoNotFit: true }, Result.Quick_Result_Type_Success],
  [
    'joint market listings are allowed',
    { autoNotFit: true, coopType: [server] },
    Result.Quick_Result_Type_Success_Coop,
  ],
])('reports how a round of automatic investment ended if %s', async (_, wishes, result) => {
  const { client, player } = game;
  openAll(player);
  await client.send(CmdCode.InvestmentList, { state: [notAccepted] });
  for (const project of projectsInState(player, notAccepted)) Object.assign(project, { order: 2 });
  const quickConfig = { ...CONFIG, coopType: [], publishType: [], ...wishes };
  await client.send(CmdCode.InvestmentQuickConfigSave, { quickConfig });
  const gold = ownedCount(player, GOLD);
  const { results, info } = await client.send(CmdCode.InvestmentQuickStart, {});
  expect(results.map(({ resultType }) => resultType)).toEqual([result]);
  expect(info).toHaveLength(3);
  // Payments grant gold, and so does listing a soap project on the market. The response must contain the sum.
  const told = results[0]!.reward.filter(({ itemRefId }) => itemRefId === GOLD).map(({ count }) => Number(count));
  expect(told.reduce((a, b) => a + b, 0)).toBe(ownedCount(player, GOLD) - gold);
});

it("charges nothing if the player can't afford the whole project", async () => {
  const { client, player } = game;
  openAll(player);
  player.record.items[MONEY] = 239_999_999;
  const quickConfig = { ...CONFIG, autoNotFit: true, coopType: [], publishType: [] };
  await client.send(CmdCode.InvestmentQuickConfigSave, { quickConfig });
  const { results } = await client.send(CmdCode.InvestmentQuickStart, {});
  expect(results[0]?.resultType).toBe(Result.Quick_Result_Type_Not_Enough_Money);
  expect([ownedCount(player, MONEY), ownedCount(player, COUNT)]).toEqual([239_999_999, 20]);
  for (const wrong of [{ autoChooseOrder: 6 }, { coopType: [4] }, { publishType: [server, server] }]) {
    const saved = client.send(CmdCode.InvestmentQuickConfigSave, { quickConfig: { ...quickConfig, ...wrong } });
    await expect(saved).rejects.toBeDefined();
  }
});

it.each([
  [0, 5],
  [5, 10],
])('restores investment attempts daily, with %i more for an expired privilege', async (more, most) => {
  const { player, clock } = game;
  unlockFeature(player, INVESTOR);
  if (more) privilegesOf(player)[1] = { expireTime: 1, given: 0 };
  clock.advance(2 * DAY);
  expect(ownedCount(player, COUNT)).toBe(most);
});
