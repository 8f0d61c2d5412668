import { clock } from '#engine/Clock';
import type { Button } from '#engine/ui/Button';
import { pendingOutcome } from '#framework/net/sendOnce';

const FIRST_MS = 400;
const NEXT_MS = 120;

/** Calls `act` on a tap, and repeatedly while the button is held, until it returns false or the server refuses. */
export function holdRepeat(button: Button, act: () => boolean): void {
  let repeated = false;
  const repeat = (): void => {
    repeated = true;
    if (!act()) return;
    clock.once(NEXT_MS, button, repeat);
    void pendingOutcome(button)?.then((granted) => granted || clock.clear(button, repeat));
  };
  button.on('mousedown', button, () => {
    repeated = false;
    clock.once(FIRST_MS, button, repeat);
  });
  for (const end of ['mouseup', 'mouseout', 'mousecancel']) button.on(end, button, () => clock.clear(button, repeat));
  button.clickHandler = () => {
    if (!repeated) act();
  };
}
