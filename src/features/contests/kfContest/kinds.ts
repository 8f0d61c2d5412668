import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import type { KfContestProxy } from './KfContestProxy';

/** Proxies of all cross-server contests: between players, and between guilds. */
export const kinds = (): readonly KfContestProxy[] => [KFChallengeRankProxy.re, KFChallengeGuildRankProxy.re];

/** Whether the player can view any cross-server contest. */
export const hasFarContests = (): boolean =>
  !gameHooks.functionClosed(eOpenRefId.kfChallengeRank) && kinds().some(({ records }) => records.ids.length > 0);
