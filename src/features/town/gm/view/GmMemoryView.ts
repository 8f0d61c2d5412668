import { GlobalData } from '#data/player/GlobalData';
import type { Label } from '#engine/ui/Label';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { view } from '#framework/view/view';
import { GmMemoryViewUI } from '#ui/gm/GmMemoryView';

/** Steps of the game's start-up, which a tester can run one by one. */
export interface StartSteps {
  versions(): Promise<void>;
  index(): Promise<void>;
  /** Opens the login screen. */
  open(): void;
  scenes(): Promise<void>;
  tables(): Promise<void>;
}

/** Lets testers start the game step by step, and shows how long each step takes. */
export class GmMemoryView extends view(GmMemoryViewUI)<StartSteps> {
  protected override onInitUI(): void {
    const { ui, args: steps } = this;
    this.bindStep(ui.txt1, steps.versions);
    this.bindStep(ui.txt2, steps.index);
    this.bindStep(ui.txt4, steps.scenes);
    this.bindStep(ui.txt5, steps.tables);
    this.bindOnce(ui.txt3, steps.open);
    ui.txt6.on('click', this, () => {
      if (ui.input.text) GetWayMgr.it.pushMediatorOfId(ui.input.text);
    });
  }

  /** Calls `run` at the first tap on a label. Ignores taps after login, when the game has already started. */
  private bindOnce(label: Label, run: () => void): void {
    label.on('click', this, () => {
      if (!GlobalData.isNew) return;
      label.mouseEnabled = false;
      run();
    });
  }

  private bindStep(label: Label, run: () => Promise<void>): void {
    this.bindOnce(label, async () => {
      const start = performance.now();
      await run();
      if (!label.destroyed) label.text += `(+${Math.round(performance.now() - start)}ms)`;
    });
  }
}
