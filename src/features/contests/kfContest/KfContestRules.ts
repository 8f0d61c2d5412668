import { sortRows } from '#data/ref/rows';
import { longToNumber } from '#framework/util/longToNumber';
import type { MessageBody } from '#protocol/message';
import type { CmdRankDataInfo } from '#protocol/net';

/** Configuration with the lowest id. It identifies the contest on the server, even while another one is in force. */
export const firstConfig = <C extends { readonly refId: number }>(configs: readonly C[]): C | undefined =>
  sortRows(configs)[0];

type Scored = Pick<MessageBody<CmdRankDataInfo>, 'extInfo' | 'playerScore' | 'serverId'>;

export interface ServerStanding {
  readonly serverId: number;
  readonly rank: number;
  readonly value: number;
  /** Sum of the best scores that its players ever had. */
  readonly history: number;
}

/** Parses the best score that a player ever had; 0 if the contest doesn't send it. */
export const parseBestScore = (extInfo?: string | null): number => Number.parseInt(extInfo ?? '', 10) || 0;

/** Ranks servers by the total score of their listed players, then by id. */
export function serverStandings(serverIds: readonly number[], people: readonly Scored[]): ServerStanding[] {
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
