import { Language } from '#framework/Language';
import { FeastProxy } from '../FeastProxy';

type Own = ReturnType<FeastProxy['getSelfRanks'] | FeastProxy['getGuildRanks']>;

/** Texts and requests for the player ranking and the guild ranking, shared by the views that show ranks or rewards. */
export const FEAST_RANKINGS = {
  self: {
    label: () => Language.w118,
    note: () => Language.feastPeople,
    own: (): Own => FeastProxy.re.getSelfRanks(),
    load: () => FeastProxy.re.sendReceptionFeastRank(),
    take: () => FeastProxy.re.sendReceptionRankReward(),
  },
  guild: {
    label: () => Language.w119,
    note: () => Language.feastGuilds,
    own: (): Own => FeastProxy.re.getGuildRanks(),
    load: () => FeastProxy.re.sendReceptionFeastGuildRank(),
    take: () => FeastProxy.re.sendReceptionGuildRankReward(),
  },
} as const;
export type FeastRankingKind = keyof typeof FEAST_RANKINGS;
export const feastRankingKinds: readonly FeastRankingKind[] = ['self', 'guild'];

export const ownFeastRankText = (own: Own): string =>
  `${Language.p183}:${own && own.rank > 0 ? own.rank : Language.p174}`;
