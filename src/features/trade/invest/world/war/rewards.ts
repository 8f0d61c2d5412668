import { type Goods, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { InvestRefMgr } from '../../InvestRefMgr';
import { lastWarRanks } from './ranks';
import { fighterOf, warOf } from './war';

const bandOf = <R extends { readonly min: number; readonly max: number }>(rows: readonly R[], place: number) =>
  rows.find(({ min, max }) => min <= place && place <= max);

export type RankRewardKind = 'player' | 'guild';

/** Reward for last week's rank of the player or the guild in the guild war; empty if already claimed. */
export function unclaimedRankReward(player: Player, kind: RankRewardKind): readonly Goods[] {
  const { result } = warOf(player);
  if (!result || fighterOf(player).paid[kind] === result.week) return [];
  const place = lastWarRanks(player)[kind];
  if (kind === 'player') return resolveGoods(bandOf(InvestRefMgr.it.getRankRefs(), place)?.reward ?? '');
  const band = bandOf(InvestRefMgr.it.getGuildRankRefs(), place);
  const isLeader = result.guilds[place - 1]?.leader === player.id;
  return resolveGoods((isLeader ? band?.leaderReward : band?.commonReward) ?? '');
}

/** Marks a rank reward as claimed, and returns the goods. The caller has to grant them to the player. */
export function takeRankReward(player: Player, kind: RankRewardKind): readonly Goods[] {
  const goods = unclaimedRankReward(player, kind);
  fighterOf(player).paid[kind] = warOf(player).result?.week ?? 0;
  return goods;
}

/** Whether the player has got the rank reward of the last guild war, by a claim or by in-game mail. */
export const hasTakenRankReward = (player: Player, kind: RankRewardKind): boolean =>
  fighterOf(player).paid[kind] === (warOf(player).result?.week ?? -1);
