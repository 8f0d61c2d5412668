import { expect, it } from 'vitest';
import { clock } from '#engine/Clock';
import { Button } from '#engine/ui/Button';
import { holdRepeat } from './holdRepeat';

it('acts once on a tap, and goes on while the finger stays and there is something to do', () => {
  const button = new Button();
  let done = 0;
  let most = 99;
  holdRepeat(button, () => ++done < most);
  const press = (ms: number): void => {
    button.event('mousedown');
    for (let left = ms; left > 0; left -= 20) clock.step(20);
    button.event('mouseup');
    button.event('click');
    clock.step(1000);
  };
  press(100);
  expect(done).toBe(1);
  press(1000);
  expect(done).toBeGreaterThan(4);
  done = 0;
  most = 2;
  press(2000);
  expect(done).toBe(2);
  button.destroy();
});
