import type { Node, XY } from '#engine/Node';
import { singleton } from '#framework/singleton';
import { MainLittlePeopleAnimation, type StrollCycle } from './MainLittlePeopleAnimation';

export interface Stroll {
  readonly cycle: StrollCycle;
  readonly scale?: number;
  readonly pace?: number;
  /** Whether the figure becomes smaller as it walks up the screen, for perspective. */
  readonly followsHeight?: boolean;
}

/** Creates the figures that stroll on the street, and pauses and resumes all of them together. */
export class MainLittlePeopleAnimationMgr {
  static ins(): MainLittlePeopleAnimationMgr {
    return singleton(this);
  }

  private figures: MainLittlePeopleAnimation[] = [];

  addAnimationToParent(skin: string, parent: Node, { x, y }: XY, stroll: Stroll): MainLittlePeopleAnimation {
    const figure = new MainLittlePeopleAnimation(skin);
    this.figures = [...this.figures.filter((one) => !one.destroyed), figure];
    figure.pace = stroll.pace ?? 1;
    figure.addToParent(parent, x, y, stroll.scale);
    figure.setIsNeedToChangeScale(stroll.followsHeight ?? false);
    figure.play(stroll.cycle);
    return figure;
  }

  pauseAllAni(): void {
    for (const figure of this.figures) if (!figure.destroyed) figure.pause();
  }

  reStartAllAni(): void {
    for (const figure of this.figures) if (!figure.destroyed) figure.start();
  }
}
