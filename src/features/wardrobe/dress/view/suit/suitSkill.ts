import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ClothingSuitRefMgr, type SuitStage } from '../../DressRefs';
import { parseSuitSkill } from '../../SuitRules';

const skillStages = (suit: number): SuitStage[] => ClothingSuitRefMgr.it.getStageRefs(suit).filter(({ desc }) => desc);

/** Description of a suit's skill at a stage. Empty if the suit gets its skill at a later stage. */
export const suitSkillAt = (suit: number, stage: number): string =>
  skillStages(suit).findLast((row) => row.stage <= stage)?.desc ?? '';

/** Description of a suit's skill at a stage, with the next improvement in brackets. */
export function suitSkillText(suit: number, stage: number): string {
  const now = suitSkillAt(suit, stage);
  const next = skillStages(suit).find((row) => row.stage > stage);
  if (!next) return now;
  if (!now) return next.desc + StringUtil.format(Language.w208, next.stage);
  return now + StringUtil.format(Language.w209, next.stage, Math.floor(parseSuitSkill(next).ratio / 100));
}
