/*
 * Builds one item for each popularity level, stacks them in a scrolling panel with the highest
 * level on top, and moves the panel to the player's own level. Items shrink towards the top edge
 * as the panel scrolls, which makes the path seem to recede. The items are created once and kept
 * in `steps`, which both the reward refresh and the scaling go through.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { BuildingStarBecomeFamousMainViewUI } from '#ui/buildingStar/BuildingStarBecomeFamousMainView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../BuildingStarRefs';
import { ZI_MING } from '../BuildingStarRules';
import { BuildingStarBecomeFamousMainItem } from './item/BuildingStarBecomeFamousMainItem';

/** Layout of the popularity levels in pixels: alternating horizontal positions, and the vertical gap. */
const [EVEN_X, ODD_X] = [210, 540];
const GAP = 10;
/** `FRAMES` frames after opening, the view scrolls the player's level to `OWN_Y` pixels below its top. */
const OWN_Y = 500;
const FRAMES = 3;

/** All popularity levels with their rewards, drawn as a path that leads up to the highest level. */
export class BuildingStarBecomeFamousMainView extends view(
  BuildingStarBecomeFamousMainViewUI,
  eOpenRefId.BuildingStar,
) {
  private steps: readonly BuildingStarBecomeFamousMainItem[] = [];

  protected override listens(): EventHandlers {
    // Refreshes the existing items instead of building new ones, so the scroll position is kept.
    return onAny([CmdCode.BuildingStarLevelReward], () => {
      for (const step of this.steps) step.refreshData();
    });
  }

  protected override onInitUI(): void {
    const { labName, labWellNum, panel } = this.ui;
    labName.text = GlobalData.player.nickname;
    labWellNum.text = MathUtil.brief(ItemUtils.getResItemNum(ZI_MING));
    const { popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
    let [bottom, own] = [0, 0];
    this.steps = BuildingStarLevelRefMgr.it
      .getBuildingStarLevelRefs()
      .toReversed()
      .map((row, i) => {
        const step = panel.addChild(new BuildingStarBecomeFamousMainItem());
        step.setData(row);
        // `bottom` adds up heights and gaps, with no gap above the first item. Three items of
        // height 100 are placed at 100, 210 and 320.
        bottom += (i ? GAP : 0) + step.height;
        step.pos(i % 2 ? EVEN_X : ODD_X, bottom);
        if (row.refId === popularityLevel) own = bottom;
        return step;
      });
    panel.vScrollBar.on('change', this, this.scale);
    // With the player's level at 1200, the panel scrolls to 700. If no row matches the level,
    // `own` stays 0.
    clock.frameOnce(FRAMES, panel, () => panel.scrollTo(0, own - OWN_Y));
    // Sets the first sizes, because the handler above runs only once the scroll bar changes.
    this.scale();
  }

  /**
   * Sizes each item by its distance from the top of the visible area: half size at or above the
   * top edge, 0.75 halfway down, and full size from the bottom edge on.
   */
  private scale(): void {
    const { height, vScrollBar } = this.ui.panel;
    for (const step of this.steps) {
      const below = Math.max(0, step.y - vScrollBar.value);
      const size = Math.min(1, 0.5 + (below / height) * 0.5);
      step.scale(size);
    }
  }
}
