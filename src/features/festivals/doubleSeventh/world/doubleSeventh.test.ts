import { expect, it } from 'vitest';
import { CmdRedPointType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { serverBadgesOf } from '#world/kit/redPoints';
import { setUpPlayer } from '#world/testing/setUpPlayer';

/** Ages of the server in days: on the last day with a login gift, and one day later. The festival lasts longer. */
const [SEVENTH_DAY, EIGHTH_DAY] = [76, 77];
const game = setUpPlayer();

it.each([
  [SEVENTH_DAY, true],
  [EIGHTH_DAY, false],
])('shows the badge for login gifts only on days with a gift (server age: %i days)', (age, isLit) => {
  const { clock, player, world } = game;
  world.store.data.openTime = clock.now() - age * DAY;
  world.events.emit('entered', player);
  const badge = serverBadgesOf(player).find(({ type }) => type === CmdRedPointType.DyDoubleSeventhFestival);
  expect(badge).toMatchObject({ extInfo: expect.arrayContaining([{ id: 'login', show: isLit }]) });
});
