import { createCanvas } from '@napi-rs/canvas';
import { hooks } from '#engine/hooks';
import { addTexts } from '#framework/Language';
import { featureTexts } from '#ui/featureTexts';
import { registerFonts } from '../tools/fonts/register';

// What PixiJS and the text painter ask of a page, for Node.js: a navigator while loading, and canvases that measure.
globalThis.navigator ??= { userAgent: 'node', platform: 'node', maxTouchPoints: 0 } as Navigator;
globalThis.document ??= { createElement: () => createCanvas(1, 1) } as unknown as Document;

// Texts are as wide as in a browser. There "fz" has every character; here the Chinese ones come from "hky".
registerFonts();
hooks.fontFamily = (name) => `${name}, hky`;

// Features may be tested without the start that brings their texts.
addTexts(featureTexts);
