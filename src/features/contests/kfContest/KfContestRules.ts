import { sortRows } from '#data/ref/rows';
import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
import type { CmdRankDataInfo } from '#protocol/net';

/** Returns the configuration with the lowest `refId`, which identifies the contest in requests. */
export const firstConfig = <C extends { readonly refId: number }>(configs: readonly C[]): C | undefined =>
  sortRows(configs)[0];

type Scored = Pick<MessageBody<CmdRankDataInfo>, 'extInfo' | 'playerScore' | 'serverId'>;

/** Rank of a server in a cross-server contest. `value` is the total score of its players. */
export interface ServerStanding {
  readonly serverId: number;
  readonly rank: number;
  readonly value: number;
  /** Sum of the best scores that the server's players have ever reached. */
  readonly history: number;
}

/** Parses a player's best score ever from `extInfo`. Returns 0 if the server sent none. */
export const parseBestScore = (extInfo?: string | null): number => Number.parseInt(extInfo ?? '', 10) || 0;

/** Ranks servers by the total score of their players in `people`. Servers with equal scores are sorted by id. */
export function rankServers(serverIds: readonly number[], people: readonly Scored[]): ServerStanding[] {
  const sum = (serverId: number, of: (one: Scored) => number): number =>
    people.filter((one) => one.serverId === serverId).reduce((all, one) => all + of(one), 0);
  return [...new Set(serverIds)]
    .map((serverId) => ({
      serverId,
      value: sum(serverId, ({ playerScore }) => longToNumber(playerScore)),
      history: sum(serverId, ({ extInfo }) => parseBestScore(extInfo)),
    }))
    .sort((a, b) => b.value - a.value || a.serverId - b.serverId)
    .map((standing, index) => ({ ...standing, rank: index + 1 }));
}
