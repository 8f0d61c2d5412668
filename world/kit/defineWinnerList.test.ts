import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { MINUTE } from '../Clock';
import { setUpPlayer } from '../testing/setUpPlayer';

const game = setUpPlayer();
/** Last day of one season of the blind box lottery, and first day of the next, counted from the world's opening. */
const [LAST_DAY, NEXT] = [79, 152];

it('clears the list of lottery winners when a new season begins', async () => {
  const { client, clock, player } = game;
  const opened = clock.dayOf();
  const names = async () => (await client.send(CmdCode.PuckyInfo, {})).history.map(({ playerName }) => playerName);
  clock.leap(clock.startOf(opened + LAST_DAY) - MINUTE - clock.now());
  await client.send(CmdCode.PuckySummon, { index: 0 });
  expect(await names()).toContain(player.record.nickname);
  clock.leap(clock.startOf(opened + NEXT - 1) + MINUTE - clock.now());
  expect(await names()).not.toContain(player.record.nickname);
});
