import { GlobalFonts } from '@napi-rs/canvas';
import { FREDOKA_FILE, NOTO_FILE } from './sources';

/** Registers the game's fonts for canvases in Node.js, so that texts are as wide as in a browser. */
export function registerFonts(): void {
  GlobalFonts.registerFromPath(FREDOKA_FILE, 'fz');
  GlobalFonts.registerFromPath(NOTO_FILE, 'hky');
}
