import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { activityFiles } from '#world/kit/activity/files';
import { mergeGoods, resolveGoods } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { simulatePayment } from '#world/testing/simulatePayment';

const game = setUpPlayer();

it('mails rewards for consecutive payment days even if the player missed a later day', async () => {
  const { clock, client, player } = game;
  const { info, tables } = activityFiles.get('chargeDays')!;
  const rows = tables.signInRechargeCountRef as { reward: string }[];
  clock.leap(6 * DAY);
  simulatePayment(player, 1);
  clock.leap(DAY);
  simulatePayment(player, 1);
  clock.leap(DAY);
  clock.leap(DAY);
  const { email } = await client.send(CmdCode.EmailList, {});
  const letter = email.find(({ title }) => title === info.title);
  const reached = rows.slice(0, 2).flatMap(({ reward }) => resolveGoods(reward));
  expect(resolveGoods(letter?.attachment ?? '')).toEqual(mergeGoods(reached));
});
