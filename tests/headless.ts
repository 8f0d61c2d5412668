import { createCanvas } from '@napi-rs/canvas';
import { hooks } from '#engine/hooks';
import { addTexts } from '#framework/Language';
import { featureTexts } from '#ui/featureTexts';
import { registerFonts } from '../tools/fonts/register';

// PixiJS needs a navigator when it loads, and text measuring needs a canvas. Node.js has neither.
globalThis.navigator ??= { userAgent: 'node', platform: 'node', maxTouchPoints: 0 } as Navigator;
globalThis.document ??= { createElement: () => createCanvas(1, 1) } as unknown as Document;

// Register the game's fonts, so that texts are as wide as in a browser. There "fz" has every character; here the
// Chinese ones come from "hky".
registerFonts();
hooks.fontFamily = (name) => `${name}, hky`;

// Feature tests may run without the start-up code that adds these texts.
addTexts(featureTexts);
