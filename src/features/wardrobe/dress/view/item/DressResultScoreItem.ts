import { EffectHelper } from '#kit/effect/EffectHelper';
import type { CmdClothingScoreInfo } from '#protocol/net';
import { DressResultScoreItemUI } from '#ui/dress/item/DressResultScoreItem';
import { DressUtil } from '../../DressUtil';

/** Bubble that shows an outfit's score in one style. */
export class DressResultScoreItem extends DressResultScoreItemUI {
  setData({ styleRefId, score }: CmdClothingScoreInfo): void {
    this.txtType.text = DressUtil.getStyleRefById([styleRefId])[0]?.name ?? '';
    this.txtScore.text = `${score}`;
  }

  addEffect(): void {
    EffectHelper.putAtlasEffect('dress/score/qipaoliuguang', this);
  }
}
