import type { NamedClaim } from '#kit/cell/ClaimRow';
import { showClaim } from '#kit/view/claim';
import { DiamondConsumeItemUI } from '#ui/chargeGoals/item/DiamondConsumeItem';

const REACHED_COLOUR = '#57a74f';
const UNREACHED_COLOUR = '#ea4d49';

/** List cell for a goal of an activity that rewards spending diamonds. */
export class DiamondConsumeItem extends DiamondConsumeItemUI {
  set dataSource(claim: NamedClaim) {
    const { goal, label, now } = claim;
    this.lbDesc.text = label;
    this.lbCount.text = `(${Math.min(now, goal)}/${goal})`;
    this.lbCount.color = now >= goal ? REACHED_COLOUR : UNREACHED_COLOUR;
    showClaim(this, claim);
  }
}
