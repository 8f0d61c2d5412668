import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';

const partnerPower = (): number => TalentProxy.re.talentInfoVOs.reduce((sum, { power }) => sum + power, 0);

/** Player's current and highest value as text, for contests that count only new highs. Otherwise empty. */
export function bestValueNote(what: 'power' | 'money' | undefined, best: number | bigint): string {
  if (!what) return '';
  const { p186, p187, p188, p189, p190, p191 } = Language;
  const [now, most, why] = what === 'power' ? [p186, p187, p188] : [p189, p190, p191];
  const value = what === 'power' ? partnerPower() : FightUtil.getBuildingTotalDollarProfit();
  return `${now}:${MathUtil.brief(value)}　${most}:${MathUtil.activityBrief(best)}　${why}`;
}
