import type { Node } from '#engine/Node';
import { eBUILDING_DIRECTION } from '#framework/enums/buildings';
import { LeftRightScrollHelper } from '#kit/input/LeftRightScrollHelper';
import { TalentUtil } from '../TalentUtil';

interface Page {
  readonly btnLeft: Node;
  readonly btnRight: Node;
  readonly boxSubject: Node;
}

/** Arrows and swipes lead round and round through the partners of the same line-up. */
export function switchPartner(ui: Page, shown: () => number, show: (talent: number) => void): void {
  const go = (direction: eBUILDING_DIRECTION) => (): void => {
    const next = TalentUtil.getSwitchTalent(shown(), direction);
    if (next && next.talentRefId !== shown()) show(next.talentRefId);
  };
  const [back, on] = [go(eBUILDING_DIRECTION.left), go(eBUILDING_DIRECTION.right)];
  ui.btnLeft.on('click', ui, back);
  ui.btnRight.on('click', ui, on);
  new LeftRightScrollHelper(ui.boxSubject, back, on);
}
