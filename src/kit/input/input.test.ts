import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import { nodeClasses } from '#engine/scene/classes';
import { Image } from '#engine/ui/Image';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { LayerMgr } from '#framework/view/LayerMgr';
import { WidgetJoystickUI } from '#ui/kit/input/WidgetJoystick';
import { ClickEffect } from './ClickEffect';
import { ClickUtils } from './ClickUtils';
import { LockManager } from './EmptyDialog';
import { LeftRightScrollHelper } from './LeftRightScrollHelper';
import { WidgetJoystick } from './WidgetJoystick';

let box: Node;

beforeAll(() => {
  nodeClasses.add({ Image });
});

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  LayerMgr.it.init();
  LayerMgr.it.uiLayer.destroyChildren();
  box = LayerMgr.it.uiLayer.addChild(new Node().size(100, 40).pos(10, 10));
});

function drag(...[start, ...way]: readonly (readonly [x: number, y: number])[]): void {
  stage.pointer('down', ...start!);
  for (const point of way) stage.pointer('move', ...point);
  stage.pointer('up', ...(way.at(-1) ?? start!));
}

const place = ({ x, y, scaleX }: Node): number[] => [x, y, scaleX].map((value) => Math.round(value * 100) / 100);

describe('pressed control', () => {
  it('shrinks a pressed control until the finger leaves the control', () => {
    ClickEffect.register(box);
    stage.pointer('down', 50, 20);
    expect(place(box)).toEqual([15, 12, 0.9]);
    stage.pointer('move', 400, 400);
    expect(place(box)).toEqual([10, 10, 1]);
    stage.pointer('up', 400, 400);
  });

  it('restores the size of a control after repeated taps', () => {
    const other = LayerMgr.it.uiLayer.addChild(new Node().size(10, 10));
    for (let i = 0; i < 3; i++) {
      ClickUtils.onClickScale(box);
      clock.step(60);
    }
    ClickUtils.onClickScale(other);
    expect(place(box)).toEqual([10, 10, 1]);
    for (let i = 0; i < 20; i++) clock.step(16);
    expect(place(other)).toEqual([0, 0, 1]);
  });
});

it('detects swipes to the left and right on a node', () => {
  const turned: string[] = [];
  box.size(700, 300);
  const swipe = new LeftRightScrollHelper(
    box,
    () => turned.push('back'),
    () => turned.push('on'),
  );
  drag([300, 100], [240, 100]);
  drag([300, 100], [260, 100]);
  // Not a swipe: this drag ends outside the node.
  drag([300, 100], [200, 900]);
  drag([100, 100], [160, 100]);
  swipe.dispose();
  drag([300, 100], [240, 100]);
  expect(turned).toEqual(['on', 'back']);
});

it('blocks taps for the whole new duration if taps are already blocked', () => {
  const tapped = vi.fn();
  box.on('click', null, tapped);
  LockManager.it.lockTime(300);
  clock.step(100);
  LockManager.it.lockTime(500);
  clock.step(450);
  drag([20, 20]);
  expect(tapped).not.toHaveBeenCalled();
  clock.step(60);
  drag([20, 20]);
  expect(tapped).toHaveBeenCalledOnce();
});

it("reports the joystick's direction even if the finger leaves the pad", () => {
  const told: unknown[] = [];
  for (const name of [NotifyName.Joystick_Moving, NotifyName.Joystick_Up, NotifyName.Joystick_Click]) {
    EventCenter.ED.on(name, box, (body: unknown) => told.push(typeof body === 'number' ? body : name));
  }
  const pad = LayerMgr.it.uiLayer.addChild(new WidgetJoystickUI());
  pad.addScript(WidgetJoystick);
  const { x, y } = pad;
  drag([x + 100, y + 100], [x + 100, y + 130], [x + 700, y + 100]);
  drag([x + 100, y + 100]);
  EventCenter.eventAll(NotifyName.Joystick_Open, false);
  drag([x + 100, y + 100], [x + 100, y + 130]);
  expect(told).toEqual([Math.PI / 2, 0, 'Joystick_Up', 'Joystick_Click']);
  expect([pad.imgPoint.x, pad.imgPoint.y]).toEqual([100, 100]);
});
