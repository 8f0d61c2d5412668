/*
 * Turns finger movement on a round pad into events for the rest of the game. A press starts
 * listening on the stage, each move places the knob and sends the angle, and the release centres
 * the knob and sends either `Joystick_Up` or, if the finger never moved, `Joystick_Click`.
 * `Joystick_Open` shows or hides the pad from outside.
 */
import type { XY } from '#engine/Node';
import { type PointerEvent, stage } from '#engine/Stage';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { SMediator } from '#framework/view/SMediator';
import type { WidgetJoystickUI } from '#ui/kit/input/WidgetJoystick';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    [NotifyName.Joystick_Open]: boolean;
    [NotifyName.Joystick_Moving]: readonly [angle: number];
    [NotifyName.Joystick_Click]: PointerEvent;
  }
}

/** Joystick that reports the finger's direction in radians: 0 = right, π/2 = down. */
export class WidgetJoystick extends SMediator {
  static override readonly NAME: string = 'WidgetJoystick';
  private hasMoved = false;

  private get radius(): number {
    return this.pad.imgBg.width / 2;
  }

  private get pad(): WidgetJoystickUI {
    return this.owner as WidgetJoystickUI;
  }

  protected override listens(): EventHandlers {
    return {
      [NotifyName.Joystick_Open]: (isOpen) => {
        this.owner.visible = isOpen;
        if (!isOpen) this.letGo();
      },
    };
  }

  override onMouseDown(): void {
    this.hasMoved = false;
    // Listen on the stage, because the finger may leave the joystick.
    stage.on('mousemove', this, this.move).on('mouseup', this, this.release).on('mousecancel', this, this.release);
  }

  /**
   * The pad's centre is at (radius, radius). The knob follows the finger but stops at the rim:
   * with a radius of 100 and the finger at (100, 250), the angle is π/2, the reach is cut from 150
   * to 100 and the knob lands at (100, 200).
   */
  private move(): void {
    const { radius } = this;
    const at = this.owner.globalToLocal({ x: stage.pointerX, y: stage.pointerY });
    const angle = Math.atan2(at.y - radius, at.x - radius);
    const reach = Math.min(radius, Math.hypot(at.x - radius, at.y - radius));
    this.hasMoved = true;
    this.knob({ x: radius + Math.cos(angle) * reach, y: radius + Math.sin(angle) * reach });
    EventCenter.eventAll(NotifyName.Joystick_Moving, [angle]);
  }

  private release(event: PointerEvent): void {
    this.letGo();
    if (this.hasMoved) EventCenter.eventAll(NotifyName.Joystick_Up);
    else EventCenter.eventAll(NotifyName.Joystick_Click, event);
  }

  /**
   * Also runs when the pad is closed during a drag, so that no stage listener keeps moving a
   * hidden knob.
   */
  private letGo(): void {
    stage.offAllCaller(this);
    this.knob({ x: this.radius, y: this.radius });
  }

  private knob({ x, y }: XY): void {
    this.pad.imgPoint.pos(x, y);
  }

  override onDisable(): void {
    stage.offAllCaller(this);
  }
}
