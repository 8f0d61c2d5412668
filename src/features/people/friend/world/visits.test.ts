import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { powerOf } from '#world/kit/partners';
import { botsOf } from '#world/kit/people';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();

it('returns the outfits, shops and partners of players on any server', async () => {
  const [near] = botsOf(game.player);
  const far = [...game.world.players.values()].find(({ record }) => record.serverId !== near!.record.serverId)!;
  const { client } = game;
  for (const [{ id: playerId, record }, isFar] of [
    [near!, false],
    [far, true],
  ] as const) {
    const target = { playerId, serverId: record.serverId };
    const { info } = await client.send(isFar ? CmdCode.RemoteOtherPlayerDesc : CmdCode.OtherPlayerDesc, target);
    const shops = await client.send(isFar ? CmdCode.RemoteOtherBuildInfo : CmdCode.OtherBuildInfo, target);
    const team = await client.send(isFar ? CmdCode.RemoteOtherBattleTalent : CmdCode.OtherBattleTalent, target);
    const { look } = await client.send(CmdCode.OtherPlayerModel, target);
    expect([info!.nickname, info!.power]).toEqual([record.nickname, team.power]);
    expect(info!.customizeInfo.map((outfit) => outfit.look!.clothingRefId)).toContainEqual(look!.clothingRefId);
    expect(team.talent.reduce((sum, { power }) => sum + Number(power), 0)).toBe(
      powerOf(game.world.players.get(playerId)!),
    );
    const [{ talentInfo }] = shops.industry as [(typeof shops.industry)[0]];
    expect(talentInfo[0]!.skillInfos.length).toBeGreaterThan(0);
  }
});
