import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ClothingSuitRefMgr, type SuitStage } from '../../DressRefs';
import { skillOf } from '../../SuitRules';

const skilled = (suit: number): SuitStage[] => ClothingSuitRefMgr.it.getStageRefs(suit).filter(({ desc }) => desc);

/** Description of a suit's skill at a stage; empty if it has none yet. */
export const skillAt = (suit: number, stage: number): string =>
  skilled(suit).findLast((row) => row.stage <= stage)?.desc ?? '';

/** Description of a suit's skill at a stage, with the next improvement in brackets. */
export function skillText(suit: number, stage: number): string {
  const now = skillAt(suit, stage);
  const next = skilled(suit).find((row) => row.stage > stage);
  if (!next) return now;
  if (!now) return next.desc + StringUtil.format(Language.w208, next.stage);
  return now + StringUtil.format(Language.w209, next.stage, Math.floor(skillOf(next).ratio / 100));
}
