import { afterAll, beforeAll, expect, it } from 'vitest';
import { Second } from '#framework/constants';
import { grant } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel, startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import type { TestPlayer } from './TestPlayer';
import { openGamePage, resources } from './visit';

/** Clothes for the theatre's contests: the lantern suit, and an outfit for tea parties. */
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];

let world: World;
let hua: TestPlayer;
beforeAll(async () => {
  world = await startTestWorld({ resources });
  // First day of a theatre season.
  advanceToMondayNoon(world, 4);
  setStartLevel(world, 25);
  world.events.on('created', (player) => {
    grant(
      player,
      [...LANTERNS, ...TEA].map((id) => ({ id, count: 1 })),
    );
  });
  hua = await openGamePage({ address: world.url });
});
afterAll(async () => {
  await hua?.close();
  await world?.close();
});

/** Puts on the clothes that the contest's tips recommend, and waits for the jury's result. */
async function perform(): Promise<void> {
  await hua.sees('DressMainView');
  await hua.taps('btnTips');
  await hua.sees('DressCollocationTipsVIew');
  for (const piece of [0, 1, 2, 3, 4]) {
    // The last entry is below the visible part of the list.
    if (piece === 4) await hua.scroll('list/1', 0, -200);
    if ((await hua.text(`list/${piece}/btnAction`)) === '穿上') await hua.taps(`list/${piece}/btnAction`);
  }
  await hua.closeView('DressCollocationTipsVIew');
  await hua.taps('btnSave');
  await hua.sees('DressResultView');
  await hua.advance(15 * Second);
  await hua.taps('btnNext');
}

async function skipStory(): Promise<void> {
  await hua.sees('NewPlotDialog');
  await hua.taps('NewPlotDialog/btnBack');
}

const act = (number: number): string => `listOrchardShow/${number - 1}/btnStartShow`;

/** Opens the theatre's backstage view, which leads to auditions and plays. */
async function goBackstage(): Promise<void> {
  await hua.taps('btnMainCity');
  await hua.settle();
  await hua.scroll('mainPanel', -300, 0);
  await hua.scroll('mainPanel', -300, 0);
  await hua.taps('boxBanquet', 'view2');
  await hua.sees('BuildingStarTheatreMainView');
  await hua.taps('viewProject2');
  await hua.sees('BuildingStarPearOrchardView');
}

it('gets a theatre role after a successful audition', async () => {
  await hua.enters('hua');
  await goBackstage();
  await hua.taps('viewProject5');
  await hua.sees('BuildingStarPearOrchardAuditionView');
  await hua.taps('listAudition/0/view1/btnStartShow');
  await perform();
  await hua.sees('BuildingStarPearOrchardAuditionSucAndFailDialog');
  expect(await hua.text('labScore')).toBe('1782');
  await hua.closeView('BuildingStarPearOrchardAuditionSucAndFailDialog');
  world.clock.leap(11 * Second);
  await hua.sees('BuildingStarPearOrchardAuditionSucDialog');
  await hua.taps('btnStart', 'btnAutograph');
  await hua.sees('BuildingStarPearOrchardShowView');
});

it('continues a theatre play in its second act after a reload', async () => {
  await hua.taps(act(1));
  await skipStory();
  await perform();
  await hua.sees('BuildingStarPearOrchardShowView');
  await hua.taps(act(2));
  await skipStory();
  await hua.sees('DressMainView');

  await hua.returns();
  await goBackstage();
  await hua.taps('viewProject6');
  await hua.sees('BuildingStarPearOrchardShowView');
  // After the reload, the second act continues without repeating its story scene and its payment.
  await hua.taps(act(2));
  await perform();
  await hua.sees('BuildingStarPearOrchardShowView');
  await hua.taps(act(3));
  await skipStory();
  await perform();

  await hua.sees('BuildingStarPearOrchardDramaEndDialog');
  await hua.settle();
  expect([await hua.text('labPlaygroupName'), Number(await hua.text('labIntegral')) > 3 * 800]).toEqual([
    '灯下奇缘',
    true,
  ]);
  await hua.taps('lbGoOn');
  await hua.sees('BuildingStarPearOrchardView');
  expect(hua.errors).toEqual([]);
});
