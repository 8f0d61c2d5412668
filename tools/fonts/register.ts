import { GlobalFonts } from '@napi-rs/canvas';
import { FREDOKA, NOTO } from './sources';

/** Registers the game's fonts for canvases in Node.js, so that texts are as wide as in a browser. */
export function registerFonts(): void {
  GlobalFonts.registerFromPath(FREDOKA, 'fz');
  GlobalFonts.registerFromPath(NOTO, 'hky');
}
