import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdTaskType } from '#protocol/net';
import { recordAction } from '#world/kit/recordAction';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

it('promotes the player only after the rewards of all promotion tasks are claimed', async () => {
  const { client, player } = game;
  const rise = () => client.send(CmdCode.IdentityUp, {});
  for (const what of ['level', 'hire', 'claim'] as const) recordAction(player, what, 1000);
  await expect(rise()).rejects.toBeDefined();
  await client.send(CmdCode.TaskOnceReward, { type: CmdTaskType.identityTask });
  const told = client.next(CmdCode.PlayerBc);
  expect((await rise()).newIdentityRefId).toBe(2);
  expect((await told).attr[0]).toMatchObject({ key: 'identityRefId', int64Value: 2 });
  await expect(rise()).rejects.toBeDefined();
});
