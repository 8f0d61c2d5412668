import { GlobalData } from '#data/player/GlobalData';
import type { Label } from '#engine/ui/Label';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { view } from '#framework/view/view';
import { GmMemoryViewUI } from '#ui/gm/GmMemoryView';

/** What the start-up does, one after the other. */
export interface StartSteps {
  versions(): Promise<void>;
  index(): Promise<void>;
  /** Leads on to the login. */
  open(): void;
  scenes(): Promise<void>;
  tables(): Promise<void>;
}

/** Takes the steps of the start-up by hand, to see how long each lasts. */
export class GmMemoryView extends view(GmMemoryViewUI)<StartSteps> {
  protected override onInitUI(): void {
    const { ui, args: steps } = this;
    this.step(ui.txt1, steps.versions);
    this.step(ui.txt2, steps.index);
    this.step(ui.txt4, steps.scenes);
    this.step(ui.txt5, steps.tables);
    this.once(ui.txt3, steps.open);
    ui.txt6.on('click', this, () => {
      if (ui.input.text) GetWayMgr.it.pushMediatorOfId(ui.input.text);
    });
  }

  /** Nothing of it is for who plays already. */
  private once(label: Label, run: () => void): void {
    label.on('click', this, () => {
      if (!GlobalData.isNew) return;
      label.mouseEnabled = false;
      run();
    });
  }

  private step(label: Label, run: () => Promise<void>): void {
    this.once(label, async () => {
      const start = performance.now();
      await run();
      if (!label.destroyed) label.text += `(+${Math.round(performance.now() - start)}ms)`;
    });
  }
}
