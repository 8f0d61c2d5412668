import { parseIds } from '#features/wardrobe/dress/DressRules';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import type { DressCollocationTipsItem } from '#features/wardrobe/dress/view/item/DressCollocationTipsItem';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { FashionCompetitionRecommendDialogUI } from '#ui/fashionCompetition/FashionCompetitionRecommendDialog';

/** Lists the clothes that a round recommends. The player can put on owned pieces from here. */
export class FashionCompetitionRecommendDialog extends view(FashionCompetitionRecommendDialogUI)<
  readonly [recommend: string]
> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ItemBc, NotifyName.DRESS_SUIT_ON_REFRESH], () => this.ui.list.refresh());
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    const pieces = DressUtil.getClothesRefById(parseIds(this.args[0]));
    list.renderHandler = (cell: DressCollocationTipsItem) => cell.setData(true);
    list.array = pieces;
    if (pieces.length === 0) this.destroy();
  }
}
