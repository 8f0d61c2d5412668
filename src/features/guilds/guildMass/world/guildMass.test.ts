import { afterAll, expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { guildMassCtrl } from '#features/guilds/guildMass/badges';
import { GuildMassProxy } from '#features/guilds/guildMass/GuildMassProxy';
import { CmdCode } from '#protocol/codes';
import { TaskState } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { addGuildMember, guildOf, guildsOnServer } from '#world/kit/guilds';
import { Client } from '#world/testing/Client';
import { advanceToMondayNoon, runAllActivities, setStartLevel } from '#world/testing/past';

afterAll(runAllActivities());
const { player, world } = await startTestGame((world) => {
  advanceToMondayNoon(world, 3);
  setStartLevel(world, 24);
});

it('shows the badge when the player joins a guild with a claimable reward', async () => {
  expect(RPMgr.isShow(guildMassCtrl.path)).toBe(false);
  addGuildMember(guildsOnServer(player)[1]!, player);
  await driver.until(() => RPMgr.isShow(guildMassCtrl.path));
});

it('hides the badge when other members have claimed the last rewards', async () => {
  const guild = guildOf(player)!;
  const [friend, member] = await Client.enter(world, 'friend');
  addGuildMember(guild, member);
  await GuildMassProxy.re.sendDyGuildMassTaskInfo();
  const { members } = guild.features['guild mass'] as { readonly members: Record<number, number> };
  for (const task of GuildMassProxy.re.getTaskInfoList()) {
    const { memberRewardCount, refId } = task.getRef();
    members[refId] = memberRewardCount - 1;
    if (task.getTaskState() === TaskState.Achieved) await friend.send(CmdCode.DyGuildMassTaskReward, { refId });
  }
  await driver.until(() => !RPMgr.isShow(guildMassCtrl.path));
});
