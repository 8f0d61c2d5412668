import { clock } from '#engine/Clock';
import type { Button } from '#engine/ui/Button';

const FIRST_MS = 400;
const NEXT_MS = 120;

/** Acts on a tap, and again and again while the finger stays, until `act` says that there is nothing more to do. */
export function holdRepeat(button: Button, act: () => boolean): void {
  let repeated = false;
  const repeat = (): void => {
    repeated = true;
    if (act()) clock.once(NEXT_MS, button, repeat);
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
