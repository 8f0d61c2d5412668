import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { VipPrivilegeViewUI } from '#ui/vip/VipPrivilegeView';
import { VipProxy } from '../VipProxy';
import type { VipLevelRef } from '../VipRefs';

const UNROLL_MS = 500;
/** Vertical positions of the upper and lower end of the unrolled paper scroll, in pixels. */
const [TOP, BOTTOM] = [0, 857];

/** Paper scroll that unrolls and lists the privileges of each VIP level. */
export class VipPrivilegeView extends view(VipPrivilegeViewUI, eOpenRefId.vip) {
  protected override onInitUI(): void {
    const { list } = this.ui;
    const levels = VipProxy.re.getAllShowVipRefs();
    list.selectHandler = (index: number) => levels[index] && this.showLevel(levels[index]);
    list.array = levels;
    list.selectedIndex = GlobalData.player.vipLevel;
    list.scrollTo(list.selectedIndex);
    this.unroll();
  }

  private showLevel({ refId, dec }: VipLevelRef): void {
    const { panel, htmlContent, imgLevel } = this.ui;
    imgLevel.skin = PathUtil.getVipName(refId);
    htmlContent.html = Markup.ours(dec);
    panel.scrollTo(0, 0);
  }

  private unroll(): void {
    const { boxContent, boxClose, imgTop, imgBottom, panel } = this.ui;
    const paper = new Node();
    boxContent.mask = paper;
    const step = (): void => {
      const top = imgTop.y + imgTop.height / 2 - boxContent.y;
      paper.draw
        .clear()
        .rect(0, top, boxContent.width, imgBottom.y - imgTop.y)
        .fill(0xffffff);
    };
    step();
    panel.visible = false;
    tween(imgTop, { y: TOP }, UNROLL_MS);
    tween(imgBottom, { y: BOTTOM }, UNROLL_MS, { step });
    clock.once(UNROLL_MS, this, () => {
      panel.visible = true;
      boxClose.visible = true;
    });
  }
}
