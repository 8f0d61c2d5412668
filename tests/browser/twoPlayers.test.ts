import { afterAll, afterEach, beforeAll, expect, it } from 'vitest';
import { arenaRanking, swapArenaRanks } from '#features/contests/arena/world/arenaKit';
import { wealthState } from '#features/contests/spokesman/world/wealth';
import { CmdCode } from '#protocol/codes';
import { Clock, DAY } from '#world/Clock';
import { suitRows } from '#world/kit/clothes';
import { DIAMONDS } from '#world/kit/goods';
import { lineUpOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { startWorld, type World } from '#world/world';
import { returnToCity } from '../driver/returnToCity';
import { skipFight } from './skipFight';
import type { TestPlayer } from './TestPlayer';
import { connectToBrowser, openGamePage, resources, SMALL_SCREEN } from './visit';

const TULIP = 200128;
/** A suit that matches the first theme of the clothing show. */
const FIREFLIES = 106;
/** Noon of a day with a guild bargain, which takes place every other day. */
const NOON = Date.UTC(2026, 5, 2, 4);
/** Chat message that would trigger a request if the chat rendered it as markup. */
const HOSTILE = '<img/src="http://x.test/a.png">';

let world: World;
let dora: TestPlayer;
let lina: TestPlayer;
const strayed: string[] = [];

beforeAll(async () => {
  // The clock stands still, so that no bot writes or acts during the test.
  world = await startWorld({ port: 0, resources, clock: new Clock(() => NOON) });
  // Start during a theatre season: one test invites a friend to a rest break, which exists only then.
  world.store.data.openTime = NOON - 4 * DAY;
  setStartLevel(world, 26);
  world.events.on('created', ({ record }) => {
    record.vipLevel = 1;
    Object.assign(record.items, { [TULIP]: 3, [DIAMONDS]: 1000 });
  });
  const browser = await connectToBrowser();
  const arrive = async (name: string): Promise<TestPlayer> => {
    const page = await browser.newPage(SMALL_SCREEN);
    page.on('request', (request) => request.url().startsWith(world.url) || strayed.push(request.url()));
    const game = await openGamePage({ page, address: world.url });
    await game.enters(name);
    return game;
  };
  [dora, lina] = await Promise.all([arrive('dora'), arrive('lina')]);
});
afterEach(async () => {
  await both(returnToCity);
  expect([strayed, dora.errors, lina.errors]).toEqual([[], [], []]);
});
afterAll(async () => {
  await dora?.close();
  await world?.close();
});

const both = (play: (game: TestPlayer) => Promise<unknown>) => Promise.all([dora, lina].map(play));

it('shows chat messages with markup as plain text to both players', async () => {
  // Type one after the other: a browser has only one keyboard focus.
  for (const game of [dora, lina]) {
    await game.taps('boxChatPreview');
    await game.type('input', HOSTILE);
    await game.taps('btnSend');
  }
  await both((game) => expect.poll(() => game.text('listChat')).toMatch(new RegExp(`(${HOSTILE}[^]*){2}`)));
});

it('updates charm and friendship of both players after a gift', async () => {
  await both((game) => game.open('FriendAddView'));
  await dora.taps('pageAdd/list/0/btnFirst');
  await lina.taps('btnApply', 'pageApply/list/0/btnFirst');
  await dora.reads('lbFriend', '好友:1/50');
  await dora.taps('pageAdd/list/0/head', 'btnFlower', 'listGift/1', 'uiCount/btnAdd', 'uiCount/btnAdd', 'btnUse');
  await dora.finds('factCharm', '15');
  await lina.open('IdentityInfoView');
  await lina.finds('lbCharm1', '15');
  await both((game) => game.open('FriendView'));
  await both((game) => game.finds('FriendView/list/0/lbFriend', '友谊 15'));
});

it('increases the mood gained from a rest break when an invited friend joins', async () => {
  await dora.open('BuildingStarTangquanDialog', [2]);
  await dora.reads('BuildingStarTangquanDialog/labGain', '心情+15');
  await dora.taps('boxInvitation', 'listTitle/1', 'listFriend/0/btnFirst');
  await dora.reads('listFriend/0/btnFirst', '撤回');
  await lina.open('BuildingStarTangquanFriendDialog', [2]);
  await lina.taps('listFriend/0/btnFirst', 'CommonAlertDialog/btnConfirm');
  await dora.reads('BuildingStarTangquanDialog/labGain', '心情+16');
  await dora.taps('btnStart');
  await dora.reads('BuildingStarTangquanDialog/listNum/0/labNum', '76');
});

it('lets a player join a guild through a recruitment message in the chat', async () => {
  await dora.open('GuildListDialog', []);
  await dora.taps('btnCreateGuild');
  await dora.type('inputName', '两页商会');
  await dora.taps('btnCreate', 'btnHall', 'tab/1', 'btnRecruit', 'CommonAlertDialog/btnConfirm');
  await lina.taps('boxChatPreview');
  await lina.finds('listChat', '两页商会');
  await lina.taps('listChat/html');
  await lina.type('input', '写到一半');
  await dora.taps('tab/2', 'listApply/0/btnFirst');
  await lina.sees('GuildMainView');
  // The HTML input is removed while another view covers the chat. Its text is restored later.
  expect(await lina.page.locator('input').count()).toBe(0);

  await dora.closeView('GuildHallDialog');
  await both((game) => game.taps('boxGuildBargain1'));
  await lina.reads('lbCurPrice', '300');
  await dora.taps('imgBuy');
  await lina.finds('lbCurPrice', /^2\d\d$/);

  await dora.sees('GuildBargainDialog');
  for (const view of ['GuildBargainDialog', 'LocalGuildBargainView']) await dora.closeView(view);
  await dora.taps('btnHall', 'btnExitGuild');
  // Wait until the confirm button is enabled, which takes a few seconds.
  await dora.advance(10_000);
  await dora.taps('btnConfirm');
  await lina.sees('ChatDialogView');
  await lina.finds('input', '写到一半');
});

it('mutes a player in the public chat until the mute is lifted', async () => {
  const [owner, other] = ['dora', 'lina'].map(
    (name) => world.played.find(({ record }) => record.account.endsWith(name))!,
  );
  const { terms } = wealthState(owner!);
  terms.push({ ...terms.pop()!, places: [{ id: owner!.id, score: 200 }] });
  for (const player of [owner!, other!]) player.tell(CmdCode.SpokesmanSettlementBc, {});
  await lina.taps('boxChatPreview');
  await dora.open('OtherPlayerDescDialog', [other!.id]);
  const turn = () => dora.taps('btnBanned', 'CommonAlertDialog/btnConfirm');
  await dora.taps('boxSpokesmanPrivilege');
  await turn();
  await lina.finds('lbBanTime', /^0[01]:/);
  await turn();
  // Wait for the minimum interval between two chat messages.
  world.clock.leap(5000);
  await lina.type('input', '我又能说话了');
  await lina.taps('btnSend');
  await lina.finds('listChat', '我又能说话了');
});

it("shows a borrowed suit in the clothing show with its owner's name", async () => {
  const owner = world.played.find(({ record }) => record.account.endsWith('dora'))!;
  for (const piece of suitRows.get(FIREFLIES)!.clothingRefIds) owner.record.items[piece] = 1;
  await lina.open('ClothingSuitShowView');
  await lina.taps('boxAssist');
  await lina.reads('listItem/0/labNote', owner.record.nickname);
  await lina.taps('listItem/0/btnAgree');
  await dora.open('ClothingSuitShowHelpDialog');
  await dora.taps('ClothingSuitShowHelpDialog/tab/1', 'listItem/0/btnAgree');
  await lina.reads('listItem/0/btnAgree', '已借到');
  await lina.closeView('ClothingSuitShowHelpDialog');
  await lina.taps('btnGointobattle');
  await lina.reads('v1/lbOwner', `${owner.record.nickname}的衣裳`);
});

it("updates the loser's arena view when a battle swaps the players' ranks", async () => {
  await both((game) => game.open('ArenaMainDialog'));
  await both((game) => game.finds('lbMyRank', /^第\d+名$/));
  const [first, second] = ['dora', 'lina'].map(
    (name) => world.played.find((one) => one.record.account.endsWith(name))!,
  );
  // Near rank 1, all players with a better rank are offered as opponents: rank Dora 4th and Lina 5th, so that Lina can
  // attack Dora. Leave only one partner in Dora's line-up, so that Lina wins the battle.
  for (const [one, place] of [
    [first!, 4],
    [second!, 5],
  ] as const)
    swapArenaRanks(one, one.id, arenaRanking(one)[place - 1]!);
  for (const partner of lineUpOf(first!)) partner.onBattle = partner === lineUpOf(first!)[0];
  await both((game) => game.closeView('ArenaMainDialog'));
  await both((game) => game.open('ArenaMainDialog'));
  await dora.reads('lbMyRank', '第4名');
  await dora.tap('btnWarReport');
  await lina.tap('imgRefresh');
  await lina.reads('listEnemy/0/lbName', first!.record.nickname);
  await lina.settle();
  await lina.tap('listEnemy/0/imgBattle');
  await dora.reads('lbMyRank', '第5名');
  await dora.finds('listResult/0', second!.record.nickname);
  await skipFight(lina, 'ArenaSucDialog');
  await lina.tap('btnOK');
  await lina.reads('lbMyRank', '第4名');
});

it("shows an invited soulmate to visitors of the player's home", async () => {
  const meet = async (): Promise<void> => {
    await dora.open('GlobalTalentCityView', 1);
    await dora.tap('btnSoulmate');
    await dora.sees('SoulmatePlayerMainDialog');
  };
  await meet();
  await dora.tap('btnInvite');
  await dora.reads('boxInvite', '他在你家里');
  await dora.returns();
  await meet();
  await dora.reads('boxInvite', '他在你家里');

  const { id: playerId } = world.played.find(({ record }) => record.account.endsWith('dora'))!;
  await lina.open('OtherHomeView', { playerId, serverId: 0, makeMoneySpeed: 0 });
  await lina.tap('boxSoulmate');
  await lina.reads('lbName', '林听雨');
});
