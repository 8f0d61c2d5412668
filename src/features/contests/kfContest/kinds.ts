import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { gameHooks } from '#framework/hooks';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import type { KfContestProxy } from './KfContestProxy';

/** Contests of players, and of guilds. */
export const kinds = (): readonly KfContestProxy[] => [KFChallengeRankProxy.re, KFChallengeGuildRankProxy.re];

/** Some contest between servers can be looked at. */
export const hasFarContests = (): boolean =>
  !gameHooks.functionClosed(eOpenRefId.kfChallengeRank) && kinds().some(({ records }) => records.ids.length > 0);
