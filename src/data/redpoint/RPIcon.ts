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

/** Its centre lies 8 inside the corner. */
const CORNER: Readonly<Record<ERPIconType, number>> = {
  [ERPIconType.Default]: -9,
  [ERPIconType.Number]: -12,
  [ERPIconType.NewIcon]: -28,
};
const BESIDE_DOT = 28;

/** The badge on a control, centred on its own point near the control's top right corner. */
export class RPIcon extends Image {
  override name = 'RedPointIcon';
  /** Only this place in the tree shows and hides it. */
  owner: RPNode | null = null;
  gone: (() => void) | null = null;

  constructor(readonly type: ERPIconType) {
    super();
    this.anchorX = 0.5;
    this.anchorY = 0.5;
    this.right = CORNER[type];
    this.y = 8;
    this.mouseEnabled = false;
    this.skinType = eRpSkinType.none;
  }

  set skinType(skin: eRpSkinType) {
    const byKind = this.type === ERPIconType.NewIcon ? PathUtil.redPointNewIcon : PathUtil.redPointIcon;
    this.skin = PICTURES[skin] ?? byKind;
  }

  /** How many things wait. A dot keeps it to itself. */
  count(_num: number): void {}

  /** Leaves the corner to a dot. */
  makeRoom(isDotShown: boolean): void {
    this.right = isDotShown ? BESIDE_DOT : CORNER[this.type];
  }

  protected override onDestroy(): void {
    this.gone?.();
    super.onDestroy();
  }
}

export const RPFactory = {
  /** Comes with the features: nothing is counted before. */
  NumIcon: RPIcon,
  createIcon: (type = ERPIconType.Default): RPIcon =>
    new (type === ERPIconType.Number ? RPFactory.NumIcon : RPIcon)(type),
};
