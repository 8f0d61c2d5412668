import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import type { KfContestProxy } from './KfContestProxy';

/** Proxies of all cross-server contests: between players, and between guilds. */
export const kfContestProxies = (): readonly KfContestProxy[] => [
  KFChallengeRankProxy.re,
  KFChallengeGuildRankProxy.re,
];

/** Whether the player can view any cross-server contest. */
export const hasKfContests = (): boolean =>
  !gameHooks.functionClosed(eOpenRefId.kfChallengeRank) &&
  kfContestProxies().some(({ records }) => records.ids.length > 0);
