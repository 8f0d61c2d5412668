/*
 * Takes the activity points out of a claim's rewards, shows them as their own score and passes the
 * remaining rewards to the shared claim display.
 */
import { PathUtil } from '#framework/util/PathUtil';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { showClaim } from '#kit/view/claim';
import { SevenDayActivityTaskItemUI } from '#ui/sevenDayGoals/item/SevenDayActivityTaskItem';
import { separateGoalPoints } from '../../firstDays';

/** Task with its rewards and the points that it grants. */
export class SevenDayActivityTaskItem extends SevenDayActivityTaskItemUI {
  set dataSource(claim: NamedClaim) {
    const { rewards, score } = separateGoalPoints(claim.rewards);
    this.lbDesc.text = claim.label;
    this.imgIcon.skin = PathUtil.getItem('star-mint');
    this.txtScore.text = `+${score}`;
    // Passes a copy, so the claim keeps its full reward list while the cell lists the rewards
    // without the points.
    showClaim(this, { ...claim, rewards });
  }
}
