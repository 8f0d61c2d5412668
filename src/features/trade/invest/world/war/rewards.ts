import { type Goods, resolveGoods } from '#world/kit/goods';
import type { Player } from '#world/Player';
import { InvestRefMgr } from '../../InvestRefMgr';
import { lastPlaces } from './ranks';
import { fighterOf, warOf } from './war';

const bandOf = <R extends { readonly min: number; readonly max: number }>(rows: readonly R[], place: number) =>
  rows.find(({ min, max }) => min <= place && place <= max);

export type Prize = 'player' | 'guild';

/** Reward for last week's rank of the player or the player's guild. Empty once it was claimed. */
export function prizeOf(player: Player, kind: Prize): readonly Goods[] {
  const { result } = warOf(player);
  if (!result || fighterOf(player).paid[kind] === result.week) return [];
  const place = lastPlaces(player)[kind];
  if (kind === 'player') return resolveGoods(bandOf(InvestRefMgr.it.getRankRefs(), place)?.reward ?? '');
  const band = bandOf(InvestRefMgr.it.getGuildRankRefs(), place);
  const isLeader = result.guilds[place - 1]?.leader === player.id;
  return resolveGoods((isLeader ? band?.leaderReward : band?.commonReward) ?? '');
}

/** Marks the reward as claimed and returns it. The caller has to grant it. */
export function takePrize(player: Player, kind: Prize): readonly Goods[] {
  const goods = prizeOf(player, kind);
  fighterOf(player).paid[kind] = warOf(player).result?.week ?? 0;
  return goods;
}

export const hasPrize = (player: Player, kind: Prize): boolean =>
  fighterOf(player).paid[kind] === (warOf(player).result?.week ?? -1);
