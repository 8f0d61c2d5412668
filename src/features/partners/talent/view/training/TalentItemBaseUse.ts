import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { ask, open } from '#kit/view/tap';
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
    const column = TRAINED.find(([type]) => type === this.attribute)?.[1];
    return (column && this.talent?.getTrainingRef()[column]) || 0;
  }

  /** There is room for one of them. */
  isUse(): boolean {
    return this.trained + trainingPoints(this.item.itemRefId) <= this.most;
  }

  use(tap: PointerEvent): void {
    const { item, talent, most, trained } = this;
    const row = item.getItemConfig();
    if (!row || !talent || (row.funcOpenId && !OpenMgr.checkTipsOpen(row.funcOpenId))) return;
    const button: Node = tap.target;
    const owned = item.getBagCount();
    const room = most - trained;
    if (owned <= 0) ItemUtils.showCustomItemDetailFrom(item, TRAINING_SOURCE, tap);
    else if (room <= 0) this.showTip();
    else if (owned > 1) open(button, 'ItemTrainingUseDialog', [item, talent.talentRefId, room]);
    else if (this.isUse()) {
      void ask(button, () => ItemProxy.re.sendItemUse(item.itemRefId, 1, `{id:${talent.talentRefId}}`));
    }
  }

  showTip(): void {
    const next = TalentTrainingRefMgr.it.nextBand(this.talent?.level ?? 0);
    gameHooks.showTips(next > 0 ? StringUtil.format(Language.p787, next) : Language.p788);
  }
}
