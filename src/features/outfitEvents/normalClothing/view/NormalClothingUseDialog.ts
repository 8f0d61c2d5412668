import { Markup } from '#engine/text/markup';
import { openableWareRows } from '#features/outfitEvents/clothingActivity/pieceRows';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { NormalClothingUseDialogUI } from '#ui/normalClothing/NormalClothingUseDialog';
import { type NormalClothing, NormalClothingProxy } from '../NormalClothingProxy';
import { toNormalClothingWare } from '../NormalClothingRules';
import { NormalClothingDialog } from './NormalClothingDialog';

/** Lets the player open the boxes of an outfit event, one kind at a time or all at once. */
export class NormalClothingUseDialog extends view(NormalClothingUseDialogUI, 0, NormalClothingDialog)<string> {
  protected override begin({ activity: { activityId }, config: [words] }: NormalClothing): void {
    const { btnAllUse, htmlDesc, imgReward } = this.ui;
    htmlDesc.html = Markup.ours(words?.desc3 ?? '');
    imgReward.clickHandler = () => pushView(imgReward, 'NormalClothingGiftDialog', activityId);
    btnAllUse.clickHandler = () =>
      submit(btnAllUse, () => NormalClothingProxy.re.requestNormalClothingUse(activityId, 0, 0, true));
  }

  protected override show({ activity, wares }: NormalClothing): void {
    const rows = openableWareRows(wares.filter(({ useReward }) => useReward !== '').map(toNormalClothingWare), {
      use: (refId, count) => NormalClothingProxy.re.requestNormalClothingUse(activity.activityId, refId, count),
    });
    this.ui.list.array = rows;
    this.ui.btnAllUse.disabled = rows.every(({ left }) => !left);
  }
}
