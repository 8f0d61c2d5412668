import { expect, it } from 'vitest';
import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, closeViewsAbove, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';
import { PayPuzzleProxy } from './PayPuzzleProxy';
import type { PayPuzzleMain } from './view/PayPuzzleMain';

const OPENS = 79;
const [SMALL, DIAMONDS_FOR_6] = [1, 1];

const { world, player } = await startTestGame((one) => {
  advanceToMondayNoon(one, OPENS);
  setStartLevel(one, 30);
});
const { re } = PayPuzzleProxy;
const puzzle = () => re.records.get()!;
const id = (): string => puzzle().activity.activityId;
const hasPuzzleBadge = (): boolean => RPMgr.isShow(getIconRPPath(eOpenRefId.PayPuzzle));

async function pay(): Promise<void> {
  const { tabInfos } = puzzle();
  simulatePayment(player, DIAMONDS_FOR_6);
  await driver.until(() => puzzle().tabInfos !== tabInfos);
  await closeViewsAbove('PayPuzzleMain');
}

it('hides the puzzle badge after the view was opened, until a reward is claimable', async () => {
  await driver.until(hasPuzzleBadge);
  await driver.open('PayPuzzleMain');
  await driver.until(() => !hasPuzzleBadge());
  await pay();
  expect([hasPuzzleBadge(), puzzle().doneIn(SMALL)]).toEqual([true, 1]);
  await driver.tap('listItem/0/btnTake');
  await closeRewardDialog();
  await expect(re.sendPayPuzzleTaskReward(id(), SMALL, 1)).rejects.toBeDefined();
});

it('completes at most one puzzle task per picture and day', async () => {
  await pay();
  expect(puzzle().doneIn(SMALL)).toBe(1);
  await skipToMidnight(world);
  await pay();
  expect(puzzle().doneIn(SMALL)).toBe(2);
  await expect(re.sendPayPuzzleTaskReward(id(), SMALL, 3)).rejects.toBeDefined();
});

it('covers the whole picture of the payment puzzle, for any number of pieces', async () => {
  const { ui } = ViewMgr.it.getMediator('PayPuzzleMain') as PayPuzzleMain;
  const { tasks } = puzzle();
  const six = puzzle().getTaskRefs(SMALL);
  const { boxPieces } = ui;
  for (const pieces of [six.slice(2), [...six, ...six.slice(4)]]) {
    re.records.keep(id(), { tasks: pieces });
    await driver.until(() => boxPieces.numChildren === pieces.length);
    const covered = boxPieces.children.reduce((sum, { height, width }) => sum + height * width, 0);
    expect(covered).toBeCloseTo(boxPieces.height * boxPieces.width);
    expect(Math.max(...boxPieces.children.map(({ height, y }) => y + height))).toBeCloseTo(boxPieces.height);
  }
  re.records.keep(id(), { tasks });
});

it('saves the removal of two puzzle pieces in quick succession', async () => {
  const [first, second] = puzzle().getTaskRefs(SMALL);
  for (const task of [first!, second!, first!]) re.uncover(puzzle(), task);
  await driver.until(() => CommonProxy.re.getValue(`PayPuzzle${id()}`) === '[[1,2],[],[]]');
});

it('grants the big reward once, after all tasks of a picture are done', async () => {
  await expect(re.sendPayPuzzleBigReward(id(), SMALL)).rejects.toBeDefined();
  for (let day = 3; day <= 6; day++) {
    await skipToMidnight(world);
    await pay();
  }
  await driver.tap('btn');
  await closeRewardDialog();
  expect(puzzle().getIsReward(SMALL)).toBe(true);
  // The second task requires only two days with payments, so its progress stops at 2 although the player paid on six
  // days.
  await waitForText('listItem/0/lbProgress', '2/2');
  await expect(re.sendPayPuzzleBigReward(id(), SMALL)).rejects.toBeDefined();
  await skipToMidnight(world, 7);
  // The play phase is over: payments no longer count, but the view stays open until the activity closes.
  await driver.tap('tab/1');
  await waitForText('listItem/0/btnTake', '已结束');
  await skipToMidnight(world);
  await driver.until(() => !driver.views().includes('PayPuzzleMain'));
  expect([re.records.get(), hasPuzzleBadge()]).toEqual([undefined, false]);
});
