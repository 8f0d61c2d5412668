import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { DressHelper, DressModelType } from '#features/wardrobe/dress/DressHelper';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { trackTap } from '#kit/dialog/trackTap';
import type { OutfitEventUI } from '#ui/frame/outfitEvent';

/** The main view of an event that brings an outfit: she wears it already, before its own backdrop. */
export abstract class OutfitPage<U extends Node & OutfitEventUI = Node & OutfitEventUI> extends ActivityRecordPage<U> {
  private suit = 0;
  /** Else her clothes bring their own. */
  protected hasOwnGround = false;

  /** News of her tokens is no reason to dress her anew. */
  protected wear(suit: number, scale = 1): void {
    if (suit === this.suit) return;
    this.suit = suit;
    const { boxCharacter, boxName, itemStar, lbSuit } = this.ui;
    const row = ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    boxName.visible = !!row;
    lbSuit.text = row?.name ?? '';
    itemStar.showStars(row?.star ?? 0);
    enlarge(boxCharacter, scale || 1);
    const clothes = row?.clothingRefIds ?? [];
    DressHelper.putModelWithClothes(boxCharacter, clothes);
    if (!this.hasOwnGround) this.setFemaleBg(clothes);
    boxName.clickHandler = () => this.introduce(suit, boxName);
    boxCharacter.clickHandler = () => this.look(suit);
  }

  /** A tap on her. */
  protected look(suit: number): void {
    this.introduce(suit, this.ui.boxCharacter);
  }

  private introduce(suit: number, tapped: Node): void {
    trackTap(tapped, 'DressSuitUpgradeView');
    DressUtil.openDressSuitDetailView(suit, this.mediatorName);
  }
}

/** Free above her head. Where a larger figure needs more, the panel covers her shoes, but the time never her face. */
const HEADROOM = 40;

const enlarge = (box: Node, scale: number): void =>
  DressHelper.putModelCallback(box, (model) => {
    DressHelper.setModelMiddle(model, DressModelType.Female);
    const { displayHeight, displayWidth, scaleX, x } = model;
    const growth = scale - 1;
    model.scale(scaleX * scale).pos(x - (displayWidth * growth) / 2, Math.max(-HEADROOM, -displayHeight * growth));
  });
