import { GlobalFonts } from '@napi-rs/canvas';
import { FREDOKA, NOTO } from './sources';

/** Gives the canvases of Node.js the game's fonts, so that texts are as wide as in a browser. */
export function registerFonts(): void {
  GlobalFonts.registerFromPath(FREDOKA, 'fz');
  GlobalFonts.registerFromPath(NOTO, 'hky');
}
