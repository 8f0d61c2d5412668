import { Image } from '#engine/ui/Image';
import { PathUtil } from '#framework/util/PathUtil';
import { eRpSkinType, type RPNode } from './RPTree';

export enum ERPIconType {
  Default = 0,
  Number = 1,
  NewIcon = 2,
}

const PICTURES: Readonly<Record<number, string>> = {
  [eRpSkinType.defalut]: PathUtil.redPointIcon,
  [eRpSkinType.newType]: PathUtil.redPointNewIcon,
  [eRpSkinType.upType]: PathUtil.redPointUpIcon,
};

/**
 * Distance in pixels from the icon's right edge to the control's, by icon type. Negative: the icon sticks out of the
 * control. The centre of each icon is 8 pixels inside the control.
 */
const RIGHT_OFFSETS: Readonly<Record<ERPIconType, number>> = {
  [ERPIconType.Default]: -9,
  [ERPIconType.Number]: -12,
  [ERPIconType.NewIcon]: -28,
};
const BESIDE_DOT = 28;

/** Badge icon in the top right corner of a control. */
export class RPIcon extends Image {
  override name = 'RedPointIcon';
  /** Badge path that controls whether the icon is visible; null if `RPMgr.setIcon` does. */
  owner: RPNode | null = null;
  gone: (() => void) | null = null;

  constructor(readonly type: ERPIconType) {
    super();
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.right = RIGHT_OFFSETS[type];
    this.y = 8;
    this.mouseEnabled = false;
    this.skinType = eRpSkinType.none;
  }

  set skinType(skin: eRpSkinType) {
    const byKind = this.type === ERPIconType.NewIcon ? PathUtil.redPointNewIcon : PathUtil.redPointIcon;
    this.skin = PICTURES[skin] ?? byKind;
  }

  /** Shows a number on the icon. Does nothing here: only `RPNumIcon` can show numbers. */
  count(_num: number): void {}

  /** Moves the icon to the left while a dot is in the corner. */
  makeRoom(isDotShown: boolean): void {
    this.right = isDotShown ? BESIDE_DOT : RIGHT_OFFSETS[this.type];
  }

  protected override onDestroy(): void {
    this.gone?.();
    super.onDestroy();
  }
}

export const RPFactory = {
  /** Class of icons with a number. Set to `RPNumIcon` when the features are loaded. */
  NumIcon: RPIcon,
  createIcon: (type = ERPIconType.Default): RPIcon =>
    new (type === ERPIconType.Number ? RPFactory.NumIcon : RPIcon)(type),
};
