import { parseRankRange } from '#framework/util/parseRankRange';
import type { CmdForwardRankPlayerInfo } from '#protocol/net';
import { type Places, placeCount } from '../ActivityRankRules';

export interface PlaceRow extends Pick<Places, 'enterScore' | 'reward'> {
  readonly place: number;
  /** Undefined while the rank is empty. */
  readonly holder: CmdForwardRankPlayerInfo | undefined;
}

/** All ranks of a ranking, including empty ones, with their players and rewards. */
export const placeRows = (places: readonly Places[], infos: readonly CmdForwardRankPlayerInfo[]): PlaceRow[] =>
  Array.from({ length: placeCount(places) }, (_, index) => {
    const place = index + 1;
    const { enterScore = 0, reward = '' } = places.find(({ rank }) => parseRankRange(rank).has(place)) ?? {};
    return { place, enterScore, reward, holder: infos.find(({ rank }) => rank === place) };
  });
