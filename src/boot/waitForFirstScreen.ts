import { clock } from '#engine/Clock';
import { fonts } from '#engine/load/fonts';
import { loader } from '#engine/load/Loader';
import { redrawTexts } from '#engine/text/redraw';
import { Second } from '#framework/constants';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';

/** Maximum waiting time for the first screen. After that, the game is shown even if pictures are still missing. */
const MAX_WAIT = 30 * Second;

/** Resolves when the first view is open and its pictures and fonts are loaded. */
export async function waitForFirstScreen(): Promise<void> {
  await EventCenter.wait(NotifyName.OpenView, loader, () => true);
  const wait = {};
  const late = new Promise<void>((resolve) => clock.real.once(MAX_WAIT, wait, resolve));
  await Promise.race([loadCompletely(), late]);
  clock.real.clearAll(wait);
}

async function loadCompletely(): Promise<void> {
  await loader.idle();
  // Redraw the texts, so that they request their fonts: nothing has been rendered yet, because the loading bar covers
  // the canvas.
  redrawTexts();
  await fonts.idle();
}
