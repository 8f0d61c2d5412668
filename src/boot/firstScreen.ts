import { clock } from '#engine/Clock';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';
import { redrawTexts } from '#engine/text/redraw';
import { Second } from '#framework/constants';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';

/** Over such a line she would rather read without frames than wait. */
const PATIENCE = 30 * Second;

/** Ends when the first view stands there with its pictures and letters. */
export async function firstScreen(): Promise<void> {
  await EventCenter.wait(NotifyName.OpenView, loader, () => true);
  const wait = {};
  const late = new Promise<void>((resolve) => clock.real.once(PATIENCE, wait, resolve));
  await Promise.race([complete(), late]);
  clock.real.clearAll(wait);
}

async function complete(): Promise<void> {
  await loader.idle();
  // Texts ask for their letters when they are drawn, which nobody does below the page's bar.
  redrawTexts();
  await fonts.idle();
}
