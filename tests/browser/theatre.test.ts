import { afterAll, beforeAll, expect, it } from 'vitest';
import { Second } from '#framework/constants';
import { launchChromium } from '../../tools/browser/chromium';
import { clientFiles } from '../../tools/lib/client';
import { grant } from '../../world/kit/goods';
import { beginAt, beginAtNoon } from '../../world/testing/past';
import { startWorld, type World } from '../../world/world';
import { BrowserDriver } from '../driver/browser';
import { comeBack, enter } from '../driver/enter';
import { toCity } from '../driver/toCity';

const NAME = 'hua';
/** The whole suit, and what she wears to a tea party. */
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];

let world: World;
let game: BrowserDriver;
beforeAll(async () => {
  world = await startWorld({ port: 0, resources: await clientFiles() });
  // On the first day of a season.
  beginAtNoon(world, 4);
  beginAt(world, 25);
  world.events.on('created', (player) => {
    grant(
      player,
      [...LANTERNS, ...TEA].map((id) => ({ id, count: 1 })),
    );
  });
  const page = await (await launchChromium()).newPage({ viewport: { width: 375, height: 667 }, hasTouch: true });
  game = await BrowserDriver.on(page, world.url);
});
afterAll(async () => {
  await game?.close();
  await world?.close();
});

const PATIENCE = { timeout: 60_000 };
const sees = (view: string): Promise<void> => expect.poll(async () => (await game.views()).at(-1), PATIENCE).toBe(view);

/** One after the other, each when it stands still. */
async function tap(...controls: string[]): Promise<void> {
  for (const control of controls) {
    await game.settle();
    await game.place(control);
    await game.tap(control);
  }
}

/** Puts on what the jury would like to see, and hears what it says. */
async function perform(): Promise<void> {
  await sees('DressMainView');
  await tap('btnTips');
  await sees('DressCollocationTipsVIew');
  for (const piece of [0, 1, 2, 3, 4]) {
    // The last one lies below the edge.
    if (piece === 4) await game.scroll('list/1', 0, -200);
    if ((await game.text(`list/${piece}/btnAction`)) === '穿上') await tap(`list/${piece}/btnAction`);
  }
  await game.closeView('DressCollocationTipsVIew');
  await tap('btnSave');
  await sees('DressResultView');
  await game.advance(15 * Second);
  await tap('btnNext');
}

async function hearStory(): Promise<void> {
  await sees('NewPlotDialog');
  await tap('NewPlotDialog/btnBack');
}

const act = (number: number): string => `listOrchardShow/${number - 1}/btnStartShow`;

/** Along the canal to the theatre, and through it. */
async function goBackstage(): Promise<void> {
  await tap('btnMainCity');
  await game.settle();
  await game.scroll('boxAcquisition', -300, 0);
  await game.settle();
  // The first pull may have brought her far enough.
  await game.scroll('boxInvestment', -300, 0).catch(() => {});
  await tap('boxBanquet', 'view2');
  await sees('BuildingStarTheatreMainView');
  await tap('viewProject2');
  await sees('BuildingStarPearOrchardView');
}

it('auditions for a role, and signs for it', async () => {
  await enter(game, NAME);
  await toCity(game);
  await goBackstage();
  await tap('viewProject5');
  await sees('BuildingStarPearOrchardAuditionView');
  await tap('listAudition/0/view1/btnStartShow');
  await perform();
  await sees('BuildingStarPearOrchardAuditionSucAndFailDialog');
  expect(await game.text('labScore')).toBe('1782');
  await game.closeView('BuildingStarPearOrchardAuditionSucAndFailDialog');
  world.clock.leap(11 * Second);
  await sees('BuildingStarPearOrchardAuditionSucDialog');
  await tap('btnStart', 'btnAutograph');
  await sees('BuildingStarPearOrchardShowView');
});

it('plays three acts, with a break in the second, and takes her bow', async () => {
  await tap(act(1));
  await hearStory();
  await perform();
  await sees('BuildingStarPearOrchardShowView');
  await tap(act(2));
  await hearStory();
  await sees('DressMainView');

  await game.page.reload();
  await game.page.waitForFunction(() => window.driver);
  await comeBack(game, NAME);
  await toCity(game);
  await goBackstage();
  await tap('viewProject6');
  await sees('BuildingStarPearOrchardShowView');
  // Its story was told, and its price is paid.
  await tap(act(2));
  await perform();
  await sees('BuildingStarPearOrchardShowView');
  await tap(act(3));
  await hearStory();
  await perform();

  await sees('BuildingStarPearOrchardDramaEndDialog');
  await game.settle();
  expect([await game.text('labPlaygroupName'), Number(await game.text('labIntegral')) > 3 * 800]).toEqual([
    '灯下奇缘',
    true,
  ]);
  await tap('lbGoOn');
  await sees('BuildingStarPearOrchardView');
  expect(game.errors).toEqual([]);
});
