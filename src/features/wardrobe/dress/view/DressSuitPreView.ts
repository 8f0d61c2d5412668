import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import type { CmdChatPlayer } from '#protocol/net';
import { DressSuitPreViewUI } from '#ui/dress/DressSuitPreView';
import { DressHelper } from '../DressHelper';
import { ClothingSuitRefMgr, ClothingSuitTypeRefMgr, type Suit } from '../DressRefs';
import { DressUtil } from '../DressUtil';

type Args = readonly [
  sender: CmdChatPlayer,
  suit?: Suit | null,
  clothes?: readonly number[] | null,
  bg?: string | null,
];

/** Shows an outfit or suit that was shared in the chat, its sender, and how many of the pieces the player owns. */
export class DressSuitPreView extends view(DressSuitPreViewUI)<Args> {
  protected override updateUI(): void {
    const { ui } = this;
    const [sender, suit, clothes, bg] = this.args;
    const pieces = DressUtil.receivedClothes(suit?.clothingRefIds ?? clothes ?? []);
    const isKnown = pieces.length > 0;
    this.showTitle(suit ?? ClothingSuitRefMgr.it.toSuitRef(pieces));
    ui.viewPlayer.visible = isKnown;
    ui.viewClothes.visible = isKnown;
    if (!isKnown) {
      UIHelper.showTips(Language.m203);
      return;
    }
    ui.imgBg2.skin = DressUtil.receivedBackdrop(bg);
    DressHelper.showDressed(this, ui.boxAvatar, pieces);
    ui.viewPlayer.setData(sender);
    ui.viewClothes.setData(sender.playerId, pieces);
  }

  /** Shows the suit's name, type and stars. Hidden if the shared pieces aren't a complete suit. */
  private showTitle(suit: Suit | undefined): void {
    const { boxTop, lblName, lblType, listStar } = this.ui;
    boxTop.visible = suit !== undefined;
    if (!suit) return;
    lblName.text = suit.name;
    lblType.text = ClothingSuitTypeRefMgr.it.getClothingSuitTypeRefById(suit.suitTypeRefId)?.name ?? '';
    DressUtil.setStarByCount(listStar, suit.star);
  }
}
