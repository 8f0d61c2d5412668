import { clock } from '#engine/Clock';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { StepItemUI } from '#ui/investment/item/StepItem';
import { animationOf, effectFile, pictureFile } from '../../comic';
import { InvestmentStepRefMgr } from '../../InvestmentRefs';

/** Times as fast as it is drawn. */
const RATE = 5;
/** Whatever happens to its file: nobody waits longer for a panel. */
const LONGEST_MS = 4000;

/** A panel of the comic. */
export class StepItem extends StepItemUI {
  /** The trade, and the page. */
  type = 0;
  comic = 0;
  private main: Skeleton | null = null;

  /** The picture alone; without a panel, nothing. */
  setDesc(process: number): void {
    this.boxAni.visible = process > 0;
    this.imgBg.skin = process > 0 ? pictureFile(this.type, this.comic, process) : '';
  }

  /** Ends when the panel came to rest, at once for one that doesn't move. */
  play(process: number): Promise<void> {
    const { type, comic } = this;
    const row = InvestmentStepRefMgr.it.getInvestmentStepRef(type, comic, process);
    this.setDesc(process);
    if (!row?.progressEffectName) {
      this.clear();
      return Promise.resolve();
    }
    const file = effectFile(type, row.progressEffectName);
    if (this.main?.url !== file) {
      this.clear();
      for (const name of row.effect.split(',').filter(Boolean)) this.add(effectFile(type, name), row.effectMode);
      this.main = this.add(file, row.mode);
    }
    return this.ended(this.main.play(animationOf(type, comic, process)));
  }

  private add(file: string, isLight: number): Skeleton {
    const skeleton = this.boxAni.addChild(new Skeleton()).load(file);
    skeleton.rate = RATE;
    skeleton.blend = isLight ? 'lighter' : '';
    return skeleton;
  }

  private ended(skeleton: Skeleton): Promise<void> {
    return new Promise((resolve) => {
      const end = (): void => {
        clock.clear(this, end);
        skeleton.off('stopped', this, end);
        resolve();
      };
      skeleton.on('stopped', this, end);
      clock.once(LONGEST_MS, this, end);
    });
  }

  clear(): void {
    this.boxAni.destroyChildren();
    this.main = null;
  }
}
