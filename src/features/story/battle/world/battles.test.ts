import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { enemyTeam, fightBattle } from '#world/kit/battles';
import { addPartner, talentsOf } from '#world/kit/partners';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const game = setUpPlayer();
const HU = 103;

it('returns the reports of the last 20 battles, but no older ones', async () => {
  const { client, player } = game;
  addPartner(player, 101);
  talentsOf(player)[0]!.onBattle = true;
  const results = Array.from({ length: 21 }, () => fightBattle(player, enemyTeam(HU)));
  const replay = (battleId: number) => client.send(CmdCode.BattleReport, { battleId });
  await expect(replay(1)).rejects.toBeDefined();
  await expect(replay(22)).rejects.toBeDefined();
  const { result } = await replay(2);
  expect(result!.reportInfo).toHaveLength(results[1]!.reportInfo!.length);
  expect([result!.selfLineup!.player!.playerId, result!.enemyLineup!.talent[0]!.hp]).toEqual([player.id, 600]);
});
