import { serverName } from '#features/contests/rank/serverName';
import { longToNumber } from '#framework/util/longToNumber';
import { FeastProxy } from '../FeastProxy';
import type { FeastRankRow } from './item/FeastRankItem';

/** Adds the server's name to a player's or guild's name if several servers share the feast. */
export const withServerName = (serverId: number, name: string): string =>
  FeastProxy.re.getServerIds().length > 1 ? `${serverName(serverId)}.${name}` : name;

interface Ranked {
  readonly rank: number;
  readonly serverId: number;
  readonly score: number | bigint;
}

/** Converts ranking entries to list rows, sorted by rank. `more` returns additional properties for a row. */
export const feastRankRows = <R extends Ranked>(
  rows: readonly R[],
  nameOf: (row: R) => string,
  more?: (row: R) => Partial<FeastRankRow>,
): FeastRankRow[] =>
  [...rows]
    .sort((a, b) => a.rank - b.rank)
    .map((row) => ({
      place: row.rank,
      name: withServerName(row.serverId, nameOf(row)),
      score: longToNumber(row.score),
      ...more?.(row),
    }));
