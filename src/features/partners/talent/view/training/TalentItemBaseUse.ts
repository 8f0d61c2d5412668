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
import { TRAINED, trainingPoints } from '../../TalentRules';

/** Who follows a way to more of an item comes from here: screens of one partner make room. */
export const TRAINING_SOURCE = 'TalentTrainingUseItemDialog';

/** A training item for one quality of one partner. */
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

  /** How far it goes at her level. */
  get most(): number {
    const { column } = this;
    return (column && this.talent?.getTrainingRef()[column]) || 0;
  }

  private get column() {
    return TRAINED.find(([type]) => type === this.attribute)?.[1];
  }
  /** Where she would be with one more of them. */
  private get next(): number {
    return this.trained + trainingPoints(this.item.itemRefId);
  }

  /** There is room for one of them. */
  isUse(): boolean {
    return this.next <= this.most;
  }

  use(tap: PointerEvent): void {
    const { item, talent, most, trained } = this;
    const row = item.getItemConfig();
    if (!row || !talent || (row.funcOpenId && !OpenMgr.checkTipsOpen(row.funcOpenId))) return;
    const button: Node = tap.target;
    const owned = item.getBagCount();
    if (owned <= 0) ItemUtils.showCustomItemDetailFrom(item, TRAINING_SOURCE, tap);
    else if (!this.isUse()) this.showTip();
    else if (owned > 1) pushView(button, 'ItemTrainingUseDialog', [item, talent.talentRefId, most - trained]);
    else void submit(button, () => ItemProxy.re.sendItemUse(item.itemRefId, 1, `{id:${talent.talentRefId}}`));
  }

  /** From which level on there is room for it. */
  showTip(): void {
    const { talent, column, next } = this;
    const level = talent && column ? TalentTrainingRefMgr.it.levelFor(talent.ref.qualification, column, next) : 0;
    gameHooks.showTips(level > 0 ? StringUtil.format(Language.p787, level) : Language.p788);
  }
}
