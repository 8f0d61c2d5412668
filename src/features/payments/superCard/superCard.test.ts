import { expect, it } from 'vitest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { play, reads } from '#tests/driver/play';
import { sleep } from '#tests/driver/sleep';
import { beginAt } from '#world/testing/past';
import { payFor } from '#world/testing/payFor';

const { world, player } = await play((world) => beginAt(world, 20));

it('sells the next card as soon as one is over, on the screen that was left open', async () => {
  await driver.open('RechargeCardView', { data: eOpenRefId.WeeklyCard });
  const price = await driver.text('btnGet');
  payFor(player, 1018, CmdPayType.weeklyCard, '1');
  await reads('btnGet', '领取');
  expect(await driver.text('lbTime')).not.toBe('');
  await sleep(world, 7);
  await reads('btnGet', price);
  expect(await driver.text('lbTime')).toBe('');
});
