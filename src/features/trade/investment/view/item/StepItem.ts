import { clock } from '#engine/Clock';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { StepItemUI } from '#ui/investment/item/StepItem';
import { comicAnimationOf, comicEffectFile, comicPictureFile } from '../../comic';
import { InvestmentStepRefMgr } from '../../InvestmentRefs';

/** Playback speed of the comic's animations, as a factor. */
const PLAYBACK_RATE = 5;
/** Maximum duration of a comic panel's animation, in case the animation file fails to load. */
const LONGEST_MS = 4000;

/** Comic panel that illustrates a step of the payments for a project. Each trade has its own comic. */
export class StepItem extends StepItemUI {
  /** Id of the trade, such as glassmaking, whose comic is shown. `comic` is the number of the comic's page. */
  type = 0;
  comic = 0;
  private main: Skeleton | null = null;

  /** Shows the still picture of a panel, or nothing for panel 0. */
  setDesc(process: number): void {
    this.boxAni.visible = process > 0;
    this.imgBg.skin = process > 0 ? comicPictureFile(this.type, this.comic, process) : '';
  }

  /** Shows a panel and plays its animation. Resolves at the end of the animation; at once for a still picture. */
  play(process: number): Promise<void> {
    const { type, comic } = this;
    const row = InvestmentStepRefMgr.it.getInvestmentStepRef(type, comic, process);
    this.setDesc(process);
    if (!row?.progressEffectName) {
      this.clear();
      return Promise.resolve();
    }
    const file = comicEffectFile(type, row.progressEffectName);
    if (this.main?.url !== file) {
      this.clear();
      for (const name of row.effect.split(',').filter(Boolean)) this.add(comicEffectFile(type, name), row.effectMode);
      this.main = this.add(file, row.mode);
    }
    return this.ended(this.main.play(comicAnimationOf(type, comic, process)));
  }

  private add(file: string, isLight: number): Skeleton {
    const skeleton = this.boxAni.addChild(new Skeleton()).load(file);
    skeleton.rate = PLAYBACK_RATE;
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
