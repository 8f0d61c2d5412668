import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { type AttributeTriple, sumTriples } from '#features/partners/fight/AttributeRules';
import { eAttributeType as type } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { ListedAttribute } from '#kit/cell/AttributeRow';
import { submit } from '#kit/view/tap';
import { TalentAureoleItemUI } from '#ui/talent/aureole/TalentAureoleItem';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { type TalentAureoleRef, TalentAureoleRefMgr } from '../../TalentRefs';

const ICONS = ['sun', 'cloud', 'star'];

/** List cell for an aureole, an upgradeable set of attribute bonuses for a partner. */
export class TalentAureoleItem extends TalentAureoleItemUI {
  set dataSource(row: readonly [aureole: number, talent: TalentInfoVO]) {
    this.setData(...row);
  }

  setData(aureole: number, talent: TalentInfoVO): void {
    const rowOf = (id: number, at: number): TalentAureoleRef | null =>
      TalentAureoleRefMgr.it.getRefById(talent.ref.order, id, at);
    const own = talent.getData().aureole?.findLast(({ refId }) => refId === aureole);
    const level = own?.level ?? 0;
    const next = rowOf(aureole, level + 1);
    const price = own && next ? ItemUtils.design2itemList(rowOf(aureole, level)?.cost) : [];
    const [cost] = price;
    const before = rowOf(aureole - 1, 1);
    this.imgIcon.skin = `ui/kit/icon/${ICONS[(aureole - 1) % ICONS.length]}.png`;
    this.imgIcon.gray = !own;
    this.lbName.text = (next ?? rowOf(aureole, level))?.name ?? '';
    this.lbLv.text = `LV.${level}`;
    this.listGain.array = aureoleGains(talent.ref.order, aureole, level, next !== null);
    this.boxCost.visible = !!cost;
    this.imgMax.visible = !!own && !next;
    this.lbLock.text = !own && before ? StringUtil.format(Language.y108, before.name) : '';
    this.imgLock.visible = !own;
    if (!cost) return;
    this.cost.show(cost);
    RPMgr.setIcon(ItemUtils.isCostEnough(price), this.btnGet);
    this.btnGet.clickHandler = () => {
      if (!ItemUtils.checkAndShowConsumeEnough(price)) return;
      void submit(this.btnGet, () => TalentProxy.re.sendTalentAureoleLevelUp(talent.talentRefId, aureole));
    };
  }
}

/**
 * Lists the bonuses of an aureole at `level`, and at the next level if `grows` is true. An aureole is an upgradeable
 * set of attribute bonuses for a partner. Attributes that only a higher level raises are listed, too.
 */
function aureoleGains(order: number, aureole: number, level: number, grows: boolean): ListedAttribute[] {
  const rows = TalentAureoleRefMgr.it.rowsOf(order).filter(({ refId }) => refId === aureole);
  const upTo = (most: number): AttributeTriple[] =>
    rows.flatMap((row) => (row.level <= most ? (row.effect as AttributeTriple[]) : []));
  const [now, next, whole] = [upTo(level), upTo(level + 1), upTo(Number.POSITIVE_INFINITY)];
  const { p144, p145, p146, m30, p147, p148 } = Language;
  return (
    [
      [type.operate, type.operate, p144, m30],
      [type.minAtk, type.maxAtk, p146, p148],
      [type.minHp, type.maxHp, p145, p147],
    ] as const
  ).flatMap(([least, most, name, ratioName]) => {
    const value = (effects: readonly AttributeTriple[]): string => {
      const [from, to] = [sumTriples(effects, least).attrNum, sumTriples(effects, most).attrNum];
      return least === most ? `${to}` : `${from}-${to}`;
    };
    const ratio = (effects: readonly AttributeTriple[]): string => `${sumTriples(effects, most).tenThousand / 100}%`;
    const { attrNum, tenThousand } = sumTriples(whole, most);
    const lines = [
      ...(attrNum > 0 ? [[name, value] as const] : []),
      ...(tenThousand > 0 ? [[ratioName, ratio] as const] : []),
    ];
    return lines.map(([label, text]) => ({ name: label, now: text(now), ...(grows && { next: text(next) }) }));
  });
}
