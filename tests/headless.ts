import { createCanvas } from '@napi-rs/canvas';
import { hooks } from '#engine/hooks';
import { addTexts } from '#framework/Language';
import { featureTexts } from '#ui/featureTexts';
import { registerFonts } from '../tools/fonts/register';

// PixiJS needs a navigator when it loads, and text measuring needs a canvas. Node.js has neither.
globalThis.navigator ??= { userAgent: 'node', platform: 'node', maxTouchPoints: 0 } as Navigator;
globalThis.document ??= { createElement: () => createCanvas(1, 1) } as unknown as Document;

// Register the game's fonts, so that texts are as wide as in a browser. In Node.js, the font "fz" has no Chinese
// characters: use "hky" for them.
registerFonts();
hooks.fontFamily = (name) => `${name}, hky`;

// Add the features' texts, because feature tests may run without the start-up code that adds them.
addTexts(featureTexts);
