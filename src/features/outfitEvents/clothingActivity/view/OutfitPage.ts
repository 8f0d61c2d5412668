import type { Node } from '#engine/Node';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { DressHelper, DressModelType } from '#features/wardrobe/dress/DressHelper';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressUtil } from '#features/wardrobe/dress/DressUtil';
import { trackTap } from '#kit/dialog/trackTap';
import type { OutfitEventUI } from '#ui/frame/outfitEvent';

/** Base class for the main view of an outfit event. Shows a figure that wears the outfit. */
export abstract class OutfitPage<U extends Node & OutfitEventUI = Node & OutfitEventUI> extends ActivityRecordPage<U> {
  private suit = 0;
  /** Whether the view has its own background. If not, it shows the background that belongs to the outfit. */
  protected hasOwnGround = false;

  /**
   * Dresses the figure in a suit, and shows the suit's name and stars. Does nothing if the figure already wears this
   * suit.
   */
  protected wear(suit: number, scale = 1): void {
    if (suit === this.suit) return;
    this.suit = suit;
    const { boxCharacter, boxName, itemStar, lbSuit } = this.ui;
    const row = ClothingSuitRefMgr.it.getClothingSuitRefById(suit);
    boxName.visible = !!row;
    lbSuit.text = row?.name ?? '';
    itemStar.showStars(row?.star ?? 0);
    scaleFigure(boxCharacter, scale || 1);
    const clothes = row?.clothingRefIds ?? [];
    DressHelper.putModelWithClothes(boxCharacter, clothes);
    if (!this.hasOwnGround) this.setFemaleBg(clothes);
    boxName.clickHandler = () => this.openSuitDetails(suit, boxName);
    boxCharacter.clickHandler = () => this.look(suit);
  }

  /** Called when the player taps the figure. Opens the details of the suit. */
  protected look(suit: number): void {
    this.openSuitDetails(suit, this.ui.boxCharacter);
  }

  private openSuitDetails(suit: number, tapped: Node): void {
    trackTap(tapped, 'DressSuitUpgradeView');
    DressUtil.openDressSuitDetailView(suit, this.mediatorName);
  }
}

/**
 * Maximum number of pixels that an enlarged figure grows upwards, so that the countdown doesn't cover the face. Beyond
 * this limit, the figure grows downwards, behind the panel.
 */
const HEADROOM = 40;

const scaleFigure = (box: Node, scale: number): void =>
  DressHelper.putModelCallback(box, (model) => {
    DressHelper.setModelMiddle(model, DressModelType.Female);
    const { displayHeight, displayWidth, scaleX, x } = model;
    const growth = scale - 1;
    model.scale(scaleX * scale).pos(x - (displayWidth * growth) / 2, Math.max(-HEADROOM, -displayHeight * growth));
  });
