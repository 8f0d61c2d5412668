import { type Markup, markup, type TextLike } from '#engine/text/markup';
import { FightAttributionVO } from '#features/partners/fight/FightAttributionVO';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { Country } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { ZodiacMgr } from '../ZodiacMgr';
import type { ZodiacPointRef } from '../ZodiacRefs';

const GAIN = '#1ebd2d';

/** Formats the bonuses of a star, with the increase at the next level in green. */
export function starBonusText({ refId, effectId }: ZodiacPointRef, level: number): Markup {
  const { it } = ZodiacMgr;
  const nowRow = it.getZodiacPointEffectRef(effectId, level);
  const nextRow = it.getZodiacPointEffectRef(effectId, level + 1);
  const now = FightAttributionVO.parseByArr(nowRow?.effect);
  const next = FightAttributionVO.parseByArr((nextRow ?? nowRow)?.effect);
  const gain = (more: string): TextLike =>
    nextRow ? HtmlTextUtil.blankFront(HtmlTextUtil.color(StringUtil.format(Language.y183, more), GAIN)) : '';
  const country = Country[it.getZodiacCountryRef(refId)?.country ?? 0] ?? '';
  return next.lines.reduce((text, { attrRefId, attrNum, tenThousand }) => {
    const name = FightUtil.type2ChineseName(attrRefId);
    const { attrNum: value, tenThousand: ratio } = now.getAttrVOByType(attrRefId);
    if (attrNum > 0) return markup`${text}${name}+${value}${gain(`${attrNum - value}`)}`;
    return markup`${text}${name}+${ratio / 100}%${gain(`${(tenThousand - ratio) / 100}%`)}`;
  }, markup`${country}${Language.c66}`);
}
