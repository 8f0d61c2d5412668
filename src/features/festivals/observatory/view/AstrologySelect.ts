/*
 * Collects a direction and then a time in two boxes that fade one after the other, sends both
 * choices to the server, and passes the same choice string to the next view. `direction` and
 * `isAsked` each accept only the first tap of their step. The second box stays hidden until a
 * direction is set, so the time handlers work with a direction from 1 to 3.
 */
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { AstrologySelectUI } from '#ui/observatory/AstrologySelect';
import { ObservatoryProxy } from '../ObservatoryProxy';
import type { AstrologyGuest } from '../ObservatoryRefMgr';
import { ObservatoryUtils } from '../ObservatoryUtils';
import { ObservatoryPage } from './ObservatoryPage';

const FADE_MS = 300;

/** Lets the player choose a direction, then a time, for an astrology question. Both choices are final. */
export class AstrologySelect extends view(AstrologySelectUI, 0, ObservatoryPage)<
  readonly [guest: AstrologyGuest, activityId: string]
> {
  /**
   * 0 means that no direction has been chosen yet; a choice sets 1 to 3.
   */
  private direction = 0;
  private isAsked = false;

  protected override getActivityId(): string {
    return this.args[1];
  }

  protected override begin({ refMgr }: Parameters<ObservatoryPage['begin']>[0]): void {
    const { ui } = this;
    ObservatoryUtils.setViewSkin(refMgr.getConfigRef().type, ui.imgBg);
    ui.boxSelcet2.visible = false;
    // Indexes start at 0 but choices at 1, so the third picture chooses direction 3.
    for (const [i, card] of [ui.imgDirection1, ui.imgDirection2, ui.imgDirection3].entries())
      card.clickHandler = () => this.chooseDirection(i + 1);
    for (const [i, card] of [ui.imgTime1, ui.imgTime2].entries())
      card.clickHandler = () => this.chooseTime(card, i + 1);
  }

  protected override show(): void {}

  private chooseDirection(direction: number): void {
    if (this.direction > 0) return;
    this.direction = direction;
    const { boxSelcet1, boxSelcet2 } = this.ui;
    this.fadeOut(boxSelcet1, () => {
      boxSelcet2.visible = true;
      boxSelcet2.alpha = 0;
      tween(boxSelcet2, { alpha: 1 }, FADE_MS, { done: () => this.setInputEnabled(true) });
    });
  }

  /** Sends the question. The response arrives while the next view plays its animation. */
  private chooseTime(card: Node, time: number): void {
    if (this.isAsked) return;
    this.isAsked = true;
    const [{ refId }, activityId] = this.args;
    // For refId 12, direction 3 and time 1, this gives "12#3#1".
    const choice = [refId, this.direction, time].join('#');
    // Continue after a refusal, too: the player has already seen the reason.
    ObservatoryProxy.re.sendObservatoryAstrology(activityId, choice).catch(() => {});
    // Waits for the fade only, not for the response.
    this.fadeOut(this.ui.boxSelcet2, () => {
      pushView(card, 'AstrologyAni', choice);
      this.setInputEnabled(true);
    });
  }

  private fadeOut(box: Node, done: () => void): void {
    // Input stays off until the caller's `done` turns it on again, so each new caller must do that
    // too. `chooseDirection` does it only after the second box has faded in.
    this.setInputEnabled(false);
    tween(box, { alpha: 0 }, FADE_MS, {
      done: () => {
        box.visible = false;
        done();
      },
    });
  }

  private setInputEnabled(on: boolean): void {
    this.ui.mouseEnabled = on;
  }
}
