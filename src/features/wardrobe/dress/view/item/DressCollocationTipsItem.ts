import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { UIHelper } from '#kit/UIHelper';
import { DressCollocationTipsItemUI } from '#ui/dress/item/DressCollocationTipsItem';
import { DressProxy } from '../../DressProxy';
import type { Piece } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Puts these pieces on the figure in the dressing room. */
    [NotifyName.DRESS_PUT_ON_CLOTHES]: readonly number[];
    /** Sent after the figure has put on these pieces, so that lists of clothes refresh. */
    [NotifyName.DRESS_SUIT_ON_REFRESH]: readonly number[];
  }
}

export enum TipState {
  Missing,
  Owned,
  Worn,
}

const LABELS = { [TipState.Missing]: 'p314', [TipState.Owned]: 'p313', [TipState.Worn]: 'p312' } as const;

/** Piece of clothing that is recommended for a contest. A button puts the piece on or shows its details. */
export class DressCollocationTipsItem extends DressCollocationTipsItemUI {
  private state = TipState.Missing;
  private piece: Piece | null = null;

  constructor() {
    super();
    this.boxItem.on('click', this, () => this.showDetail(this.boxItem));
    this.btnAction.clickHandler = () => this.act();
  }

  set dataSource(piece: Piece) {
    this.piece = piece;
  }

  getButtonState(): TipState {
    return this.state;
  }

  setData(inContest: boolean): void {
    const { piece, btnAction } = this;
    if (!piece) return;
    const { refId, name } = piece;
    const count = ItemUtils.getResItemNum(refId);
    this.txtName.text = name;
    this.txtNum.text = `${count}`;
    this.item.setData(new ItemVO(refId, count));
    this.state = inContest ? stateOf(refId) : TipState.Missing;
    btnAction.visible = inContest;
    btnAction.gray = this.state === TipState.Worn;
    btnAction.label = Language[LABELS[this.state]];
    btnAction.skin = this.state === TipState.Missing ? 'ui/kit/smallPlain.png' : 'ui/kit/smallGreen.png';
  }

  private act(): void {
    if (this.state === TipState.Missing) this.showDetail(this.btnAction);
    else if (this.state === TipState.Worn) UIHelper.showTips(Language.p315);
    else {
      const pieces = [this.piece!.refId];
      AppFacade.it.sendNotification(NotifyName.DRESS_PUT_ON_CLOTHES, pieces);
      AppFacade.it.sendNotification(NotifyName.DRESS_SUIT_ON_REFRESH, pieces);
    }
  }

  private showDetail(tapped: Node): void {
    DressUtil.openDressDetailView(this.piece!.refId, tapped);
  }
}

function stateOf(piece: number): TipState {
  if (ItemProxy.re.getCount(piece) === 0) return TipState.Missing;
  return DressProxy.re.isDressClothes(piece) ? TipState.Worn : TipState.Owned;
}
