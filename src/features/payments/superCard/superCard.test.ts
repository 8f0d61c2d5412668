import { expect, it } from 'vitest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';

const { world, player } = await startTestGame((world) => setStartLevel(world, 20));

it('offers the weekly card again as soon as the current card expires', async () => {
  await driver.open('RechargeCardView', { data: eOpenRefId.WeeklyCard });
  const price = await driver.text('btnGet');
  simulatePayment(player, 1018, CmdPayType.weeklyCard, '1');
  await waitForText('btnGet', '领取');
  expect(await driver.text('lbTime')).not.toBe('');
  await skipToMidnight(world, 7);
  await waitForText('btnGet', price);
  expect(await driver.text('lbTime')).toBe('');
});
