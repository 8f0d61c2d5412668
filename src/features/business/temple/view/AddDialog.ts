import type { Label } from '#engine/ui/Label';
import { view } from '#framework/view/view';
import { AddDialogUI } from '#ui/temple/AddDialog';
import { TempleProxy } from '../TempleProxy';
import { TempleRefMgr } from '../TempleRefMgr';
import { TempleUtils } from '../TempleUtils';

/** Shows the total attributes that all gods add to the partners. */
export class AddDialog extends view(AddDialogUI) {
  protected override updateUI(): void {
    const { ui } = this;
    for (const god of TempleRefMgr.it.getRefs()) {
      const info = TempleProxy.re.getInfo(god.refId);
      const cell = ui[`item${god.refId}` as 'item1'];
      if (cell) cell.update(god, info?.unlock ?? false, info?.stage ?? 1);
    }
    const lines = TempleUtils.allTemplePropDesc();
    ui.list.renderHandler = (cell: { lblName: Label; lblValue: Label }, index: number) => {
      [cell.lblName.text, cell.lblValue.text] = lines[index]!;
    };
    ui.list.array = lines;
  }
}
