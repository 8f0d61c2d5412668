import { ClaimRowUI } from '#ui/frame/claimRow';
import { type Claim, showClaim } from '../view/claim';

/** Something to reach, with what it is called. */
export interface NamedClaim extends Claim {
  readonly label: string;
}

export class ClaimRow extends ClaimRowUI {
  override $varName = 'ClaimRow';

  set dataSource(claim: NamedClaim | undefined) {
    if (!claim) return;
    this.lbDesc.text = claim.label;
    showClaim(this, claim);
  }
}
