import { parseRankRange } from '#framework/util/parseRankRange';
import type { CmdForwardRankPlayerInfo } from '#protocol/net';
import { type ForwardRankBand, rankCount } from '../ActivityRankRules';

/** Single rank in a ranking of the spending contest, with its reward, minimum score and current holder. */
export interface ForwardRankRow extends Pick<ForwardRankBand, 'enterScore' | 'reward'> {
  readonly place: number;
  /** Player who has this rank; undefined while the rank is empty. */
  readonly holder: CmdForwardRankPlayerInfo | undefined;
}

/** Lists all ranks of a ranking, including empty ones, with the player and the reward of each rank. */
export const forwardRankRows = (
  places: readonly ForwardRankBand[],
  infos: readonly CmdForwardRankPlayerInfo[],
): ForwardRankRow[] =>
  Array.from({ length: rankCount(places) }, (_, index) => {
    const place = index + 1;
    const { enterScore = 0, reward = '' } = places.find(({ rank }) => parseRankRange(rank).has(place)) ?? {};
    return { place, enterScore, reward, holder: infos.find(({ rank }) => rank === place) };
  });
