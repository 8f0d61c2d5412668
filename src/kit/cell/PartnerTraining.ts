import type { Label } from '#engine/ui/Label';
import type { ProgressBar } from '#engine/ui/ProgressBar';
import { PartnerTrainingUI } from '#ui/frame/partnerTraining';

/** Trainable attribute of a partner, with the current training value and its maximum. */
export interface TrainingStat {
  readonly name: string;
  readonly now: number;
  readonly most: number;
}

/** Progress bars that show how far each attribute of a partner is trained. */
export class PartnerTraining extends PartnerTrainingUI {
  show(qualities: readonly TrainingStat[]): void {
    this.listPro.renderHandler = (cell: { bar: ProgressBar; lbPro: Label }, index: number) => {
      const { name, now, most } = qualities[index]!;
      cell.bar.value = most > 0 ? now / most : 0;
      cell.lbPro.text = `${name} ${now}/${most}`;
    };
    this.listPro.array = qualities;
  }
}
