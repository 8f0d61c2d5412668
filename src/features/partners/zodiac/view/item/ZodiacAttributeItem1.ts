import type { Label } from '#engine/ui/Label';
import { attributeGroup } from '#features/partners/fight/AttributeRules';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { Country } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { ZodiacAttributeItem1UI } from '#ui/zodiac/item/ZodiacAttributeItem1';
import { ZodiacMgr } from '../../ZodiacMgr';

const RIMS: Readonly<Record<number, string>> = { 1: '#71d094', 2: '#e1a168', 3: '#d37ed0', 4: '#789ee8' };

type Row = readonly [name: string, value: string];

/** List cell with the total star bonus of one country. Also lists attributes that no star has raised yet. */
export class ZodiacAttributeItem1 extends ZodiacAttributeItem1UI {
  set dataSource(country: number) {
    if (!country) return;
    this.imgBg.skin = `ui/noCompress/scale9/scale9_com_sxsh_0${country}.png`;
    this.lblName.text = [...(Country[country] ?? '')].join('\n');
    this.lblName.strokeColor = RIMS[country] ?? '';
    this.listAttr.renderHandler = (cell: { lblAttrName: Label; lblAttrValue: Label }, index: number) => {
      [cell.lblAttrName.text, cell.lblAttrValue.text] = this.listAttr.getItem(index) as Row;
    };
    this.listAttr.array = rowsOf(country);
  }
}

function rowsOf(country: number): Row[] {
  const now = ZodiacMgr.it.getAttribute(country);
  return ZodiacMgr.it.getTenAttribute(country).lines.flatMap(({ attrRefId, attrNum, tenThousand }) => {
    const name = FightUtil.type2ChineseName(attrRefId);
    const value = now.getAttrVOByType(attrRefId);
    const rows: Row[] = [];
    if (attrNum > 0) rows.push([`${name}:`, `+${value.attrNum}`]);
    if (tenThousand > 0)
      rows.push([
        `${name}${attributeGroup(attrRefId) === 'ratio' ? '' : Language.t38}:`,
        `+${value.tenThousand / 100}%`,
      ]);
    return rows;
  });
}
