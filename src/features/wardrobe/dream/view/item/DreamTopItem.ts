import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { DreamTopItemUI } from '#ui/dream/item/DreamTopItem';
import { DreamRefMgr, type DreamSuit } from '../../DreamRefMgr';
import { pieceGoodsIds } from '../../DreamRules';

const [COMPLETE_COLOUR, INCOMPLETE_COLOUR] = ['#22904a', '#ea4d49'] as const;

/** Tab for a suit that is sold piece by piece. Shows the number of owned pieces, or how to unlock the suit. */
export class DreamTopItem extends DreamTopItemUI {
  set dataSource(suit: DreamSuit) {
    const { suitId, suitIdNum, type } = suit;
    const [have, bought, total] = [
      DreamRefMgr.it.getHaveSuitNum(type),
      DreamRefMgr.it.purNum(suitId),
      pieceGoodsIds(suit).length,
    ];
    const isOpen = have >= suitIdNum;
    this.boxUnlock.visible = isOpen;
    this.boxNotUnlock.visible = !isOpen;
    this.labNeed.text = StringUtil.format(Language.x131, have, suitIdNum);
    this.labName.text = ClothingSuitRefMgr.it.getClothingSuitRefById(suitId)?.name ?? '';
    this.imgPlayer.skin = PathUtil.getItem(DressUtil.suitItem(suitId));
    this.labCurNum.text = bought;
    this.labCurNum.color = bought >= total ? COMPLETE_COLOUR : INCOMPLETE_COLOUR;
    this.labTotalNum.text = `/${total}`;
  }

  set selected(on: boolean) {
    this.imgBg.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
  }
}
