import { AttrSrcParamRefMgr } from '#data/ref/tables/CommonRefs';
import { markup } from '#engine/text/markup';
import { ColorConsts, TALENT_TAG_COLOR } from '#framework/enums/colours';
import type { eAttributeType } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { NumberFormat } from '#framework/util/NumberFormat';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { UIHelper } from '#kit/UIHelper';
import { type AttributeType, attributeGroup, isAttributeType } from './AttributeRules';
import { type FightAttrAdditionalShowVO, FightAttributionValueVO } from './FightAttributionValueVO';
import { FightAttributionVO } from './FightAttributionVO';
import { FightAttrUtil } from './FightAttrUtil';
import { fightSources } from './fightSources';

/** Property of a partner, such as power, as a list entry: label, value and styles. */
export interface TalentProShowVO {
  readonly bgSkin: string;
  readonly lb: string;
  readonly lbColor: string;
  readonly value: string;
  readonly fontSize: number;
}

const line = (picture: string, lb: string, lbColor: string, value: string): TalentProShowVO => ({
  bgSkin: `ui/common/gg_sx_${picture}_1.png`,
  lb,
  lbColor,
  value,
  fontSize: 24,
});

/** Power as the client calculates it: the sum of all attributes, multiplied by their weights. */
function calculatePower(values: FightAttributionValueVO): number {
  const weighed = AttrSrcParamRefMgr.it.listRefs().reduce((sum, { refId, param }) => {
    if (!isAttributeType(refId)) return sum;
    return sum + values.getAttrValue(refId) * (attributeGroup(refId) === 'ratio' ? param : param / 10_000);
  }, 0);
  return Math.floor(weighed);
}

/** Calculates the attributes that a partner has, or would have at another level, including all bonuses. */
function calculateAttributes(
  talent: number,
  level?: number,
  additional?: FightAttrAdditionalShowVO,
): FightAttributionValueVO {
  const base = fightSources.talentBase(talent, level) ?? new FightAttributionVO();
  const bonuses = fightSources.talentBonuses.map((bonus) => bonus.of(talent)).filter((bonus) => bonus !== null);
  return FightAttributionValueVO.parse(base, bonuses, additional);
}

/** Cache of the partners' final attributes. `forgetTalent` removes an entry, so that it is calculated again. */
const attributeCache = new Map<number, FightAttributionValueVO>();

/** Calculates the attributes and power of partners. */
export class TalentFightUtil extends FightAttrUtil {
  /**
   * Final attributes of a partner, including all bonuses. They are cached until `forgetTalent` is called. `additional`
   * contains bonuses on top of the final values, and is ignored if the attributes are already cached.
   */
  static getAllTalentFightAttributionVO(
    talent: number,
    additional?: FightAttrAdditionalShowVO,
  ): FightAttributionValueVO {
    if (!fightSources.partners.owns(talent)) return new FightAttributionValueVO();
    let values = attributeCache.get(talent);
    if (!values) {
      values = calculateAttributes(talent, undefined, additional);
      attributeCache.set(talent, values);
    }
    return values;
  }

  /** Amount that `levels` more levels add to an attribute of a partner. Percentage bonuses raise this amount, too. */
  static levelUpGains(talent: number, level: number, levels: number): (type: AttributeType) => number {
    const [now, next] = [level, level + levels].map((at) => calculateAttributes(talent, at));
    return (type) => Math.floor(next!.getAttrValue(type)) - Math.floor(now!.getAttrValue(type));
  }

  /** Removes a partner's attributes from the cache. Call this after every change that affects them. */
  static forgetTalent(talent: number): void {
    attributeCache.delete(talent);
  }

  static dispose(): void {
    attributeCache.clear();
  }

  static getTalentFightValue(talent: number, type: eAttributeType): number {
    return fightSources.partners.owns(talent) ? fightSources.partners.attribute(talent, type) : 0;
  }

  static getTalentFightShowValue(talent: number, type: eAttributeType): number {
    return Math.floor(TalentFightUtil.getTalentFightValue(talent, type));
  }

  static getTalentFightValueWithBrief(talent: number, type: eAttributeType): string {
    return NumberFormat.brief(TalentFightUtil.getTalentFightValue(talent, type), 2);
  }

  /** List entries with a partner's power and attributes (business, attack, hit points), calculated by the client. */
  static getTalentNormalProShow(talent: number): TalentProShowVO[] {
    const values = TalentFightUtil.getAllTalentFightAttributionVO(talent);
    const { operate, minAtk, maxAtk, minHp, maxHp } = values;
    return [
      line('sl', Language.p411, TALENT_TAG_COLOR.BLUE, `${calculatePower(values)}`),
      line('jy', Language.p404, TALENT_TAG_COLOR.YELLOW, `${operate}`),
      line('kc', Language.p405, TALENT_TAG_COLOR.ORANGE, `${minAtk}-${maxAtk}`),
      line('sq', Language.p406, TALENT_TAG_COLOR.RED1, `${minHp}-${maxHp}`),
    ];
  }

  static getServerTalentPower(talent: number): number {
    return fightSources.partners.power(talent);
  }

  static getTalentPower(talent: number): number {
    return fightSources.partners.power(talent);
  }

  /** Total power of the partners in the battle line-up, or of all other partners if `onBattle` is false. */
  static getTotalTalentPower(onBattle = true): number {
    return fightSources.partners.lineUp(onBattle).reduce((sum, id) => sum + TalentFightUtil.getTalentPower(id), 0);
  }

  static alertRaisePower(before: number, after: number): void {
    if (before === after) return;
    const change = `${after > before ? '+' : '-'}${Math.abs(after - before)}`;
    const colour = after > before ? ColorConsts.QUALITY_GREEN : ColorConsts.RED;
    UIHelper.showTips(markup`${Language.p411}${HtmlTextUtil.color(change, colour)}`);
  }
}
