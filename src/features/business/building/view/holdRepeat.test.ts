import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Button } from '#engine/ui/Button';
import { NetRefusal } from '#framework/net/NetRefusal';
import { sendOnce } from '#framework/net/sendOnce';
import { holdRepeat } from './holdRepeat';

it('calls the action once on a tap, and repeatedly while the button is held', () => {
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

it('stops repeating the action of a held button when the server refuses a request', async () => {
  const button = new Button();
  const ask = vi.fn().mockResolvedValueOnce(null).mockRejectedValue(new NetRefusal(1));
  holdRepeat(button, () => {
    void sendOnce(button, ask);
    return true;
  });
  button.event('mousedown');
  for (let i = 0; i < 100; i++) {
    clock.step(20);
    await new Promise(setImmediate);
  }
  expect(ask).toHaveBeenCalledTimes(2);
  button.destroy();
});
