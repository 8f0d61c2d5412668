import { afterAll, beforeAll, expect, it } from 'vitest';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { Clock, DAY } from '../../world/Clock';
import { MONEY } from '../../world/kit/goods';
import { guildsOf, join } from '../../world/kit/guilds';
import { warOf } from '../../world/kit/war/war';
import { beginAt } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

/** A Tuesday at ten. Time stands still, so that nobody else takes a point in between. */
const TEN = Date.UTC(2026, 5, 2, 2);
/** The town in the middle of the river, and its largest point, which stands first. */
const [TOWN, LARGEST] = [3, 'vbox/0/list/0'];

let world: World;
let dora: BrowserDriver;
let lina: BrowserDriver;

beforeAll(async () => {
  world = await startWorld({ port: 0, resources: await clientFiles(), clock: new Clock(() => TEN) });
  world.store.data.openTime -= 28 * DAY;
  beginAt(world, 29);
  let nth = 0;
  world.events.on('created', (player) => {
    player.record.items[MONEY] = 10 ** 12;
    join(guildsOf(player)[nth++]!, player);
  });
  const browser = await launchChromium();
  const arrive = async (name: string): Promise<BrowserDriver> => {
    const page = await browser.newPage({ viewport: { width: 188, height: 334 }, hasTouch: true });
    const game = await BrowserDriver.on(page, world.url);
    await enter(game, name);
    return game;
  };
  [dora, lina] = await Promise.all([arrive('dora'), arrive('lina')]);
  // Whoever came before them has gone home.
  warOf(world.played[0]!).holds = {};
});
afterAll(async () => {
  await dora?.close();
  await world?.close();
});

const both = (play: (game: BrowserDriver) => Promise<unknown>) => Promise.all([dora, lina].map(play));

async function sees(game: BrowserDriver, view: string): Promise<void> {
  await expect.poll(async () => (await game.views()).at(-1), { timeout: 20_000 }).toBe(view);
  await game.settle();
}

const reads = (game: BrowserDriver, control: string, text: string) =>
  expect.poll(() => game.text(control), { timeout: 20_000 }).toContain(text);

/** Each tap leads on to a view. */
async function go(game: BrowserDriver, ...steps: readonly (readonly [control: string, view: string])[]): Promise<void> {
  for (const [control, view] of steps) {
    await game.tap(control);
    await sees(game, view);
  }
}

it('two players fight for a point, and both maps show whose it is', async () => {
  await both(toCity);
  await both(async (game) => {
    await game.open('GuildMainView');
    await sees(game, 'GuildMainView');
    await go(game, ['imgInvest', 'InvestMain'], ['btnAction', 'InvestCityMain']);
    await go(game, ['myTeam/list/0', 'InvestSelectTalent']);
    await game.tap('btnCancel');
    await go(game, ['btnOK', 'InvestCityMain']);
  });
  await go(dora, [`map/${TOWN}`, 'InvestCityMain'], ['btnEnter', 'InvestCityDetails'], [LARGEST, 'InvestOccupy']);
  await go(dora, ['list', 'InvestMyTeamList']);
  await dora.tap('InvestMyTeamList/list/0');
  await go(dora, ['btnSelect', 'InvestOccupy'], ['btnOccupy', 'InvestCityDetails']);
  await dora.closeView('InvestCityDetails');
  const place = '云浦锦云楼';
  await reads(dora, 'myTeam/list/0', place);

  // The other one sees it at once, and wants it, too.
  await reads(lina, `map/${TOWN}/lblAllNum`, '1');
  await go(lina, [`map/${TOWN}`, 'InvestCityMain'], ['btnEnter', 'InvestCityDetails'], [LARGEST, 'InvestRepel']);
  await go(lina, ['list', 'InvestMyTeamList']);
  await lina.tap('InvestMyTeamList/list/0');
  await go(lina, ['btnSelect', 'InvestRepel']);
  await lina.tap('btnMax');
  await go(lina, ['btnRepel', 'InvestFightView'], ['btnSkip', 'InvestFightResultView']);
  await lina.closeView('InvestFightResultView');
  await go(lina, ['btnOccupy', 'InvestCityDetails']);
  await lina.closeView('InvestCityDetails');

  await reads(lina, 'myTeam/list/0', place);
  await reads(dora, 'myTeam/list/0', '在家待命');
  const [owner] = Object.values(warOf(world.played[0]!).holds);
  expect(world.players.get(owner!.player)!.record.account).toContain('lina');
  expect([dora.errors, lina.errors]).toEqual([[], []]);
});
