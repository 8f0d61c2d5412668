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
import {
  addPick,
  arrangePicks,
  type CustomPack,
  PACK_GRADES,
  type PackCandidate,
  type PackGrade,
} from '../SelectShopRules';
import { candidateItem } from './item/SelectViewItem';

type Args = readonly [pack: CustomPack, slots: readonly (PackCandidate | null)[]];

/** Maximum number of slots at full size. If a pack has more, they are scaled down, with five in a row. */
const MAX_LARGE_SLOTS = 6;
const [SMALL_SLOTS_PER_ROW, SMALL_SLOT_SCALE] = [5, 0.8];
/** Height in pixels for the selected items and the lists below them. The lists scroll if they need more. */
const CONTENT_HEIGHT = 890;

/** Lets the player select the items of a pack. */
export class SelectShopDialog extends view(SelectShopDialogUI)<Args> {
  private picks: readonly PackCandidate[] = [];

  protected override onInitUI(): void {
    const [pack, slots] = this.args;
    const { btnConfirm, lbTitle, listSelect } = this.ui;
    if (!bindActivity(this, CmdEnumActivityType.selectShop)) return;
    this.picks = slots.filter((slot) => slot !== null);
    lbTitle.text = pack.name;
    if (slots.length > MAX_LARGE_SLOTS) listSelect.scale(SMALL_SLOT_SCALE).repeatX = SMALL_SLOTS_PER_ROW;
    listSelect.renderHandler = (box: ItemBox) => {
      box.showTipsEnable = false;
    };
    btnConfirm.clickHandler = () => this.confirm(pack);
  }

  protected override updateUI(): void {
    const [pack] = this.args;
    const { picks, ui } = this;
    ui.listSelect.array = arrangePicks(picks, pack).map(candidateItem);
    for (const grade of PACK_GRADES)
      ui[`grade${grade}`].setData({
        grade,
        pack,
        picks,
        candidates: this.candidatesOf(grade),
        choose: (candidate, box) => this.choose(candidate, box),
      });
    ui.panelGrades.height = Math.min(ui.boxGrades.height, CONTENT_HEIGHT - ui.listSelect.displayHeight);
  }

  private candidatesOf(grade: PackGrade): readonly PackCandidate[] {
    const [{ refId }] = this.args;
    return SelectShopProxy.re.getItemRefs().filter(({ order, shopId }) => order === grade && shopId === refId);
  }

  /** Adds the candidate to the selection, and animates it from the list to its slot. */
  private choose(candidate: PackCandidate, box: Node): void {
    const [pack] = this.args;
    const picks = addPick(this.picks, candidate, pack);
    if (picks === this.picks) return;
    const from = topLayerCentre(box);
    this.picks = picks;
    this.updateUI();
    const slot = this.ui.listSelect.getCell(arrangePicks(picks, pack).indexOf(candidate));
    const { itemRefId, count } = candidateItem(candidate) ?? new ItemVO(0);
    if (slot) new ItemCountChangedFlyItem().flyDirectly(itemRefId, count, from, topLayerCentre(slot));
  }

  private async confirm(pack: CustomPack): Promise<void> {
    const chosen = arrangePicks(this.picks, pack).filter((slot) => slot !== null);
    if (arrangePicks(this.picks, pack).includes(null)) {
      gameHooks.showTips(Language.p959);
      return;
    }
    await submit(this.ui.btnConfirm, async () => {
      await SelectShopProxy.re.sendSelectShopConfirm(pack.refId, chosen);
      this.destroy();
    });
  }
}
