import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import type { Partner } from '#kit/cell/PartnerCard';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';

/** Somebody in a team of hers. */
export function partnerOf(talentId: number): Partner | undefined {
  const own = TalentProxy.re.getTalentInfoVO(talentId);
  return own ? TalentUtil.cardOf(own) : strangerOf(talentId);
}

/** Somebody in anybody else's team, whose level nobody tells. */
export function strangerOf(talentId: number): Partner | undefined {
  const ref = TalentRefMgr.it.getTalentRefById(talentId);
  return ref ? { talentId, name: ref.name, quality: ref.order + 1 } : undefined;
}

/** With empty places up to a whole team. */
export const padded = <T>(members: readonly T[]): (T | undefined)[] =>
  Array.from({ length: Math.max(members.length, InvestRefMgr.it.getConfig().teamLimit) }, (_, i) => members[i]);

/** The money that a team has with it, where it stands. */
export const coinOf = (teamId: number | bigint): number => InvestProxy.re.getPointInfoVOById(teamId)?.coin ?? 0;

export const idsOf = (members: readonly { readonly talentId: number }[] = []): number[] =>
  members.map(({ talentId }) => talentId);
