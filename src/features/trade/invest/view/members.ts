import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import type { PartnerCardData } from '#kit/cell/PartnerCard';
import { InvestProxy } from '../InvestProxy';
import { InvestRefMgr } from '../InvestRefMgr';

/** Card data of a partner. Includes the level if the player has this partner. */
export function partnerWithLevel(talentId: number): PartnerCardData | undefined {
  const own = TalentProxy.re.getTalentInfoVO(talentId);
  return own ? TalentUtil.cardOf(own) : partnerWithoutLevel(talentId);
}

/** Card data of another player's partner. The level is missing, because the server doesn't send it. */
export function partnerWithoutLevel(talentId: number): PartnerCardData | undefined {
  const ref = TalentRefMgr.it.getTalentRefById(talentId);
  return ref ? { talentId, name: ref.name, quality: ref.order + 1 } : undefined;
}

/** Adds empty slots (undefined) to a list of team members, up to the size of a full team. */
export const fillTeamSlots = <T>(members: readonly T[]): (T | undefined)[] =>
  Array.from({ length: Math.max(members.length, InvestRefMgr.it.getConfig().teamLimit) }, (_, i) => members[i]);

/** Money that a team has left on the map point that it holds; 0 if it holds none. */
export const teamMoney = (teamId: number | bigint): number => InvestProxy.re.getPointInfoVOById(teamId)?.coin ?? 0;

export const toPartnerIds = (members: readonly { readonly talentId: number }[] = []): number[] =>
  members.map(({ talentId }) => talentId);
