import { ItemVO } from '#data/item/ItemVO';
import { Markup, markup } from '#engine/text/markup';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { IndustryRefMgr } from '#features/business/building/IndustryRefs';
import { ItemColor } from '#framework/enums/colours';
import { MathUtil } from '#framework/util/MathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { CmdChangeLogType, type CmdChangeLogVO } from '#protocol/net';
import { ChangeItemUI } from '#ui/change/item/ChangeItem';
import { ChangeRefMgr } from '../../ChangeRefs';

/** Entry in the log of power and income gains, as shown in a list row. `isNew`: not read yet. */
export interface GainLogEntry {
  readonly log: CmdChangeLogVO;
  readonly type: CmdChangeLogType;
  readonly time: number;
  readonly isNew: boolean;
}

const GAIN = '#e04545';

/** Formats the coloured name of furniture or of an item. Partners, clothes, pets and vehicles are items, too. */
const itemMarkup = (id: string): Markup => {
  const furniture = IndustryRefMgr.it.getFurnitureRef(Number(id));
  if (furniture) return HtmlTextUtil.color(furniture.name, ItemColor[furniture.order]!);
  const { itemName, orderColor } = new ItemVO(Number(id));
  return HtmlTextUtil.color(itemName, orderColor);
};
const itemListMarkup = (ids: string): Markup =>
  ids
    .split('#')
    .map(itemMarkup)
    .reduce((all, one) => markup`${all},${one}`);

/** Formats the gained amount of a log entry, unless the server has already done so. */
const amountMarkup = (amount = ''): Markup =>
  HtmlTextUtil.color(Number(amount) > 0 ? MathUtil.brief(Number(amount)) : amount, GAIN);

/**
 * Returns the values for the placeholders in the text of a log entry. Its `fields` are `[item ids, amount]` for power
 * and `[unused, shop id, item id, amount]` for income.
 */
function textValues({ type, log: { fields } }: GainLogEntry) {
  if (type === CmdChangeLogType.PowerType) {
    const [whom = '', amount, ...others] = fields;
    return [itemListMarkup(whom), amountMarkup(amount), ...others];
  }
  const [first = '', shop = '', id = '', amount, ...others] = fields;
  const shopName = BuildingRefMgr.it.getBuildingRefById(Number(shop))?.name ?? '';
  return [first, shopName, id && itemMarkup(id), amountMarkup(amount), ...others];
}

/** List row that shows a past gain of power or income. */
export class ChangeItem extends ChangeItemUI {
  set dataSource(line: GainLogEntry) {
    const ref = ChangeRefMgr.it.getRefById(line.log.refId);
    this.imgIcon.skin = `ui/kit/icon/${line.type === CmdChangeLogType.PowerType ? 'power' : 'money'}.png`;
    this.lblName.text = ref?.name ?? '';
    this.imgNew.visible = line.isNew;
    this.lblTime.text = TimerUtils.format(line.time);
    this.html.html = HtmlTextUtil.format(Markup.ours(ref?.desc ?? ''), ...textValues(line));
  }
}
