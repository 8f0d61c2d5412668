import type { Node } from '#engine/Node';
import { eBUILDING_DIRECTION } from '#framework/enums/buildings';
import { LeftRightScrollHelper } from '#kit/input/LeftRightScrollHelper';
import type { TalentInfoVO } from '../TalentInfoVO';
import { TalentProxy } from '../TalentProxy';
import { TalentUtil } from '../TalentUtil';

interface Page {
  readonly btnLeft: Node;
  readonly btnRight: Node;
  readonly boxSubject: Node;
}

/** Arrows and swipes lead round and round through the partners of the same line-up, past those who don't fit. */
export function switchPartner(
  ui: Page,
  shown: () => number,
  show: (talent: number) => void,
  fits: (talent: TalentInfoVO) => boolean = () => true,
): void {
  // The strongest stands first. Who is raised meanwhile keeps her place, or the player would meet somebody twice.
  let order: readonly number[] = [];
  const go = (direction: eBUILDING_DIRECTION) => (): void => {
    const id = shown();
    if (!order.includes(id)) {
      const isFighting = TalentProxy.re.getTalentInfoVO(id)?.onBattle ?? false;
      const all = TalentProxy.re.getTypeTalentInfoVOs(isFighting);
      order = all.filter((one) => one.talentRefId === id || fits(one)).map(({ talentRefId }) => talentRefId);
    }
    const next = TalentUtil.getSwitchTalent(id, direction, order);
    if (next !== id) show(next);
  };
  const [back, on] = [go(eBUILDING_DIRECTION.left), go(eBUILDING_DIRECTION.right)];
  ui.btnLeft.on('click', ui, back);
  ui.btnRight.on('click', ui, on);
  new LeftRightScrollHelper(ui.boxSubject, back, on);
}
