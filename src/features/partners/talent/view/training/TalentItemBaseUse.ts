import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView, submit } from '#kit/view/tap';
import type { TalentInfoVO } from '../../TalentInfoVO';
import { TalentProxy } from '../../TalentProxy';
import { TalentTrainingRefMgr } from '../../TalentRefs';
import { TRAINABLE_ATTRIBUTES, trainingItemPoints } from '../../TalentRules';

/** Passed to the item details, so that the partner's dialogs close when the player leaves to get the item. */
export const TRAINING_OPENER = 'TalentTrainingUseItemDialog';

/** Logic of a button that trains a partner's attribute with an item, or shows why that isn't possible. */
export class TalentItemBaseUse {
  private item = new ItemVO();
  private talent: TalentInfoVO | null = null;
  private attribute = 0;

  setData(item: number, talent: number, attribute: number): this {
    this.item = new ItemVO(item);
    this.talent = TalentProxy.re.getTalentInfoVO(talent);
    this.attribute = attribute;
    return this;
  }

  get trained(): number {
    return this.talent?.getValueOfAttr(this.attribute) ?? 0;
  }

  /** Maximum training value of this attribute at the partner's current level. */
  get most(): number {
    const { column } = this;
    return (column && this.talent?.getTrainingRef()[column]) || 0;
  }

  private get column() {
    return TRAINABLE_ATTRIBUTES.find(([type]) => type === this.attribute)?.[1];
  }
  /** Training value of the attribute after using one more item. */
  private get next(): number {
    return this.trained + trainingItemPoints(this.item.itemRefId);
  }

  /** Whether the item can be used once more without exceeding the partner's training limit. */
  isUse(): boolean {
    return this.next <= this.most;
  }

  use(tap: PointerEvent): void {
    const { item, talent, most, trained } = this;
    const row = item.getItemConfig();
    if (!row || !talent || (row.funcOpenId && !OpenMgr.checkTipsOpen(row.funcOpenId))) return;
    const button: Node = tap.target;
    const owned = item.getBagCount();
    if (owned <= 0) ItemUtils.showCustomItemDetailFrom(item, TRAINING_OPENER, tap);
    else if (!this.isUse()) this.showTip();
    else if (owned > 1) pushView(button, 'ItemTrainingUseDialog', [item, talent.talentRefId, most - trained]);
    else void submit(button, () => ItemProxy.re.sendItemUse(item.itemRefId, 1, `{id:${talent.talentRefId}}`));
  }

  /** Shows the partner level at which this item can be used again, or that the attribute is fully trained. */
  showTip(): void {
    const { talent, column, next } = this;
    const level = talent && column ? TalentTrainingRefMgr.it.levelFor(talent.ref.qualification, column, next) : 0;
    gameHooks.showTips(level > 0 ? StringUtil.format(Language.p787, level) : Language.p788);
  }
}
