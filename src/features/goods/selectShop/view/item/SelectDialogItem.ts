import type { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import type { ItemBox } from '#kit/item/ItemBox';
import { CmdItemType } from '#protocol/net';
import { SelectShopDialogItemUI } from '#ui/selectShop/item/SelectShopDialogItem';
import { type CustomPack, getOrderSelectCount, type PackCandidate, type PackGrade } from '../../SelectShopRules';
import { candidateItem } from './SelectViewItem';

/** Selectable items of one grade (group of items) in a pack, with the items that the player has selected. */
export interface GradeChoice {
  readonly grade: PackGrade;
  readonly pack: CustomPack;
  readonly candidates: readonly PackCandidate[];
  readonly picks: readonly PackCandidate[];
  choose(candidate: PackCandidate, box: Node): void;
}

const COLOURS: Readonly<Record<PackGrade, string>> = { 1: '#de576c', 2: '#dc8d48', 3: '#be48dc' };

/** Section of `SelectShopDialog` that lists the selectable items of one grade (group of items). */
export class SelectDialogItem extends SelectShopDialogItemUI {
  override $varName = 'SelectDialogItem';

  setData({ grade, pack, candidates, picks, choose }: GradeChoice): void {
    const { lbDesc, lbName, list } = this;
    lbName.text = Language.selectGrades[grade - 1]!;
    lbDesc.text = StringUtil.format(Language.y171, getOrderSelectCount(pack, grade));
    lbDesc.color = COLOURS[grade];
    list.renderHandler = (box: ItemBox, index: number) => {
      const { vo } = box;
      box.showTipsEnable = false;
      box.isCheck = picks.includes(candidates[index]!);
      box.check.selected = true;
      box.showGive(vo?.itemType === CmdItemType.clothing && vo.getBagCount() > 0);
    };
    list.tapHandler = (_item, cell, index) => choose(candidates[index]!, cell);
    list.array = candidates.map(candidateItem);
  }
}
