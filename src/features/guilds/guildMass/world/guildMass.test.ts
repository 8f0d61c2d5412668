import { afterAll, expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { guildMassCtrl } from '#features/guilds/guildMass/badges';
import { driver } from '#tests/driver/headless';
import { play } from '#tests/driver/play';
import { guildsOf, join } from '#world/kit/guilds';
import { beginAt, beginAtNoon, runAllActivities } from '#world/testing/past';

afterAll(runAllActivities());
const { player } = await play((world) => {
  beginAtNoon(world, 3);
  beginAt(world, 24);
});

it('tells whoever joins a guild that a reward waits there', async () => {
  expect(RPMgr.isShow(guildMassCtrl.path)).toBe(false);
  join(guildsOf(player)[1]!, player);
  await driver.until(() => RPMgr.isShow(guildMassCtrl.path));
});
