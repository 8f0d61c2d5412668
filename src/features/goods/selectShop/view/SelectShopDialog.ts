import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { ItemBox } from '#kit/item/ItemBox';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { submit } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { SelectShopDialogUI } from '#ui/selectShop/SelectShopDialog';
import { SelectShopProxy } from '../SelectShopProxy';
import { type Candidate, type ChosenPack, GRADES, type Grade, pick, slotsOf } from '../SelectShopRules';
import { itemOf } from './item/SelectViewItem';

type Args = readonly [pack: ChosenPack, slots: readonly (Candidate | null)[]];

/** Maximum number of slots at full size. More are scaled down, five in a row. */
const FEW = 6;
const [PER_LONG_LINE, CLOSER] = [5, 0.8];
/** Height in pixels for the slots and the grades together. The grades scroll if they need more. */
const ROOM = 890;

/** Lets the player select the items of a pack. */
export class SelectShopDialog extends view(SelectShopDialogUI)<Args> {
  private picks: readonly Candidate[] = [];

  protected override onInitUI(): void {
    const [pack, slots] = this.args;
    const { btnConfirm, lbTitle, listSelect } = this.ui;
    if (!bindActivity(this, CmdEnumActivityType.selectShop)) return;
    this.picks = slots.filter((slot) => slot !== null);
    lbTitle.text = pack.name;
    if (slots.length > FEW) listSelect.scale(CLOSER).repeatX = PER_LONG_LINE;
    listSelect.renderHandler = (box: ItemBox) => {
      box.showTipsEnable = false;
    };
    btnConfirm.clickHandler = () => this.confirm(pack);
  }

  protected override updateUI(): void {
    const [pack] = this.args;
    const { picks, ui } = this;
    ui.listSelect.array = slotsOf(picks, pack).map(itemOf);
    for (const grade of GRADES)
      ui[`grade${grade}`].setData({
        grade,
        pack,
        picks,
        candidates: this.candidatesOf(grade),
        choose: (candidate, box) => this.choose(candidate, box),
      });
    ui.panelGrades.height = Math.min(ui.boxGrades.height, ROOM - ui.listSelect.displayHeight);
  }

  private candidatesOf(grade: Grade): readonly Candidate[] {
    const [{ refId }] = this.args;
    return SelectShopProxy.re.getItemRefs().filter(({ order, shopId }) => order === grade && shopId === refId);
  }

  /** Adds the candidate to the selection, and animates it from the list to its slot. */
  private choose(candidate: Candidate, box: Node): void {
    const [pack] = this.args;
    const picks = pick(this.picks, candidate, pack);
    if (picks === this.picks) return;
    const from = topLayerCentre(box);
    this.picks = picks;
    this.updateUI();
    const slot = this.ui.listSelect.getCell(slotsOf(picks, pack).indexOf(candidate));
    const { itemRefId, count } = itemOf(candidate) ?? new ItemVO(0);
    if (slot) new ItemCountChangedFlyItem().flyDirectly(itemRefId, count, from, topLayerCentre(slot));
  }

  private async confirm(pack: ChosenPack): Promise<void> {
    const chosen = slotsOf(this.picks, pack).filter((slot) => slot !== null);
    if (slotsOf(this.picks, pack).includes(null)) {
      gameHooks.showTips(Language.p959);
      return;
    }
    await submit(this.ui.btnConfirm, async () => {
      await SelectShopProxy.re.sendSelectShopConfirm(pack.refId, chosen);
      this.destroy();
    });
  }
}
