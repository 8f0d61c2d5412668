import { afterAll, beforeAll, expect, it } from 'vitest';
import { warOf } from '#features/trade/invest/world/war/war';
import { Clock, DAY } from '#world/Clock';
import { MONEY } from '#world/kit/goods';
import { addGuildMember, guildsOnServer } from '#world/kit/guilds';
import { setStartLevel } from '#world/testing/past';
import { startWorld, type World } from '#world/world';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

/** Tuesday, 10:00. The game server's clock stands still, so that no bot occupies a point on the map during the test. */
const TEN = Date.UTC(2026, 5, 2, 2);
/** Town in the middle of the map, and the list entry of its largest map point, a place that teams can occupy. */
const [TOWN, LARGEST] = [3, 'vbox/0/list/0'];

let world: World;
let dora: TestPlayer;
let lina: TestPlayer;

beforeAll(async () => {
  world = await startWorld({ port: 0, resources, clock: new Clock(() => TEN) });
  world.store.data.openTime -= 28 * DAY;
  setStartLevel(world, 29);
  let nth = 0;
  world.events.on('created', (player) => {
    player.record.items[MONEY] = 10 ** 12;
    addGuildMember(guildsOnServer(player)[nth++]!, player);
  });
  const arrive = async (name: string): Promise<TestPlayer> => {
    const game = await openGamePage({ address: world.url });
    await game.enters(name);
    return game;
  };
  [dora, lina] = await Promise.all([arrive('dora'), arrive('lina')]);
  // Remove the bots that occupied points on the map before the players logged in.
  warOf(world.played[0]!).holds = {};
});
afterAll(async () => {
  await dora?.close();
  await lina?.close();
  await world?.close();
});

const both = (play: (game: TestPlayer) => Promise<unknown>) => Promise.all([dora, lina].map(play));

it("updates both players' views when one drives out the other's team", async () => {
  await both(async (game) => {
    await game.open('GuildMainView');
    await game.sees('GuildMainView');
    await game.goes(['imgInvest', 'InvestMain'], ['btnAction', 'InvestCityMain']);
    await game.goes(['myTeam/list/0', 'InvestSelectTalent']);
    await game.taps('btnCancel');
    await game.goes(['btnOK', 'InvestCityMain']);
  });
  await dora.goes([`map/${TOWN}`, 'InvestCityMain'], ['btnEnter', 'InvestCityDetails'], [LARGEST, 'InvestOccupy']);
  await dora.goes(['list', 'InvestMyTeamList']);
  await dora.taps('InvestMyTeamList/list/0');
  await dora.goes(['btnSelect', 'InvestOccupy'], ['btnOccupy', 'InvestCityDetails']);
  await dora.closeView('InvestCityDetails');
  const place = '云浦锦云楼';
  await dora.finds('myTeam/list/0', place);

  // Lina sees Dora's team on the map at once, and attacks the map point that this team occupies.
  await lina.reads(`map/${TOWN}/lblAllNum`, '1');
  await lina.goes([`map/${TOWN}`, 'InvestCityMain'], ['btnEnter', 'InvestCityDetails'], [LARGEST, 'InvestRepel']);
  await lina.goes(['list', 'InvestMyTeamList']);
  await lina.taps('InvestMyTeamList/list/0');
  await lina.goes(['btnSelect', 'InvestRepel']);
  await lina.taps('btnMax');
  await lina.goes(['btnRepel', 'InvestFightView'], ['btnSkip', 'InvestFightResultView']);
  await lina.closeView('InvestFightResultView');
  await lina.goes(['btnOccupy', 'InvestCityDetails']);
  await lina.closeView('InvestCityDetails');

  await lina.finds('myTeam/list/0', place);
  await dora.finds('myTeam/list/0', '在家待命');
  const [owner] = Object.values(warOf(world.played[0]!).holds);
  expect(world.players.get(owner!.player)!.record.account).toContain('lina');
  expect([dora.errors, lina.errors]).toEqual([[], []]);
});
