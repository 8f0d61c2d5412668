import { expect, it } from 'vitest';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdPayType } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DAY } from '#world/Clock';
import { setStartLevel } from '#world/testing/past';
import { simulatePayment } from '#world/testing/simulatePayment';

const { world, player } = await startTestGame((world) => setStartLevel(world, 20));

it('still offers a permanent privilege to players who have it for a limited time', async () => {
  await driver.open('RechargeCardView', { data: eOpenRefId.privilegeWeeklyCard });
  simulatePayment(player, 1018, CmdPayType.SystemPrivilege, '21');
  await waitForText('PrivilegeWeeklyCardView/list/0/card/lbNote', '还剩30天');
  expect(await driver.text('PrivilegeWeeklyCardView/list/1')).not.toMatch(/还剩|每日礼/);
  await closeRewardDialog();
  await driver.tap('PrivilegeWeeklyCardView/list/0/boxCard');
  await waitForText('PrivilegeMain/listOffer/1/btnBuy', '¥68 购买');
  expect(await driver.text('PrivilegeMain/listOffer/0')).not.toContain('购买');
  await driver.closeView('PrivilegeMain');
});

it('stops selling a privilege that the player owns permanently', async () => {
  simulatePayment(player, 1068, CmdPayType.SystemPrivilege, '22');
  const button = (row: number): string => `PrivilegeWeeklyCardView/list/${row}/btnBuy`;
  await waitForText(button(0), '已拥有');
  expect([await driver.text(button(1)), await driver.text(button(2))]).toEqual([
    '已拥有',
    expect.stringContaining('购买'),
  ]);
});

it('offers a privilege again in the open view as soon as it has expired', async () => {
  const time = 'PrivilegeWeeklyCardView/list/2/card/lbNote';
  const end = world.clock.now() + 30 * DAY;
  simulatePayment(player, 1030, CmdPayType.SystemPrivilege, '61');
  await skipToMidnight(world, 30);
  await waitForText(time, '还剩1天');
  world.clock.leap(end - world.clock.now());
  await waitForText(time, '有效30天');
});
