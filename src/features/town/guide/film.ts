import { type AniFile, picturesOf } from '#engine/ani/frames';
import { load } from '#framework/util/load';
import { loadView } from '#framework/view/viewSources';
import { preloadPictures } from '#kit/assets/preloadPictures';

/** File of the opening animation, which new players see first. */
export const OPENING_ANIMATION = 'ani/OpenningAnimation2.ani';

/** Loads the opening animation with its view and all of its pictures. */
export async function loadOpeningAnimation(): Promise<void> {
  const [film] = await Promise.all([load<AniFile>(OPENING_ANIMATION), loadView('OpeningView2', true)]);
  if (!film) return;
  const pictures = picturesOf(film);
  preloadPictures(pictures);
  await load(pictures);
}
