import { ePlotTalent } from '#framework/enums/mainline';
import { PathUtil } from '#framework/util/PathUtil';
import { PlotReviewItemUI } from '#ui/plot/item/PlotReviewItem';
import { PlotUtil } from '../../PlotUtil';
import { insertNameAsMarkup, insertPlayerName } from '../../plotText';
import type { DialogueRow } from '../../tables';

const { left, right, leftExclamation, rightExclamation } = ePlotTalent;
const SPEAKER = '#5a4798';
const PLAYER = '#b9474c';
const HEAD = 78;
const FOOT = 33;
const LEAST = 131;

/** Line of dialogue in `PlotReviewDialog`. */
export class PlotReviewItem extends PlotReviewItemUI {
  show(row: DialogueRow): this {
    const { talentPos, name, desc, iconType, icon } = row;
    const isPlayer = talentPos === right || talentPos === rightExclamation;
    this.txtContent.html = insertNameAsMarkup(desc);
    this.txtName.text = insertPlayerName(name);
    this.txtName.color = isPlayer ? PLAYER : SPEAKER;
    this.txtName.visible = talentPos !== ePlotTalent.not;
    this.imgHead.visible = this.txtName.visible;
    if (isPlayer || iconType === 2) this.imgHead.skin = PathUtil.getHeadImgUrl(0);
    else if (iconType === 1 && icon) this.imgHead.skin = PathUtil.getPaintingHeadBase(icon);
    else if (iconType === 3) this.imgHead.skin = PathUtil.getPaintingHeadBase(PlotUtil.getMaleClothesId(row));
    if (isPlayer || talentPos === left || talentPos === leftExclamation) {
      this.txtContent.y = HEAD;
    }
    this.height = Math.max(LEAST, this.txtContent.y + this.txtContent.contentHeight + FOOT);
    return this;
  }
}
