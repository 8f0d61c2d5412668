import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

const progress = async () => {
  const { appends } = await game.client.send(CmdCode.PlayerAppendInfo, {});
  return JSON.parse(appends.find(({ key }) => key === 'GuideKey')?.value ?? 'null');
};

it('marks the guide as completed for players who already have a shop', async () => {
  const comeIn = (): unknown => game.player.world.events.emit('entered', game.player);
  comeIn();
  expect(await progress()).toBeNull();
  await game.client.send(CmdCode.UnlockIndustry, { buildingRefId: 1 });
  comeIn();
  expect(await progress()).toContainEqual({ groupId: 2, guideId: 203 });
});
