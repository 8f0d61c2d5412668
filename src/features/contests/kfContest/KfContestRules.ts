import { sortRows } from '#data/ref/rows';
import { longToNumber } from '#framework/util/longToNumber';
import type { Body } from '#protocol/message';
import type { CmdRankDataInfo } from '#protocol/net';

/** What a contest keeps of her has the name of this row, the first of all, whichever is in force. */
export const firstConfig = <C extends { readonly refId: number }>(configs: readonly C[]): C | undefined =>
  sortRows(configs)[0];

type Scored = Pick<Body<CmdRankDataInfo>, 'extInfo' | 'playerScore' | 'serverId'>;

export interface ServerStanding {
  readonly serverId: number;
  readonly rank: number;
  readonly value: number;
  /** The sum of the best that its people ever had. */
  readonly history: number;
}

/** The best that somebody ever had, where the contest tells it. */
export const historyOf = (extInfo?: string | null): number => Number.parseInt(extInfo ?? '', 10) || 0;

/** How servers stand by what their people on the board have together. Those without anybody come last. */
export function serverStandings(serverIds: readonly number[], people: readonly Scored[]): ServerStanding[] {
  const sum = (serverId: number, of: (one: Scored) => number): number =>
    people.filter((one) => one.serverId === serverId).reduce((all, one) => all + of(one), 0);
  return [...new Set(serverIds)]
    .map((serverId) => ({
      serverId,
      value: sum(serverId, ({ playerScore }) => longToNumber(playerScore)),
      history: sum(serverId, ({ extInfo }) => historyOf(extInfo)),
    }))
    .sort((a, b) => b.value - a.value || a.serverId - b.serverId)
    .map((standing, index) => ({ ...standing, rank: index + 1 }));
}
