import type { Plugin } from 'vite';

/** PixiJS brings what draws without WebGL and what reads its own kind of atlases. The game does neither. */
const UNUSED = /^(?:Canvas(?!Source)\w+|spritesheetAsset)$/;
const PLUGGED_IN = /extensions\.add\(([\w\s,]+)\)/g;

/** Takes parts of PixiJS that nobody uses off its lists, so that the first screen needn't wait for them. */
export const slimPixi = (): Plugin => ({
  name: 'slim-pixi',
  apply: 'build',
  transform: {
    filter: { id: /\/pixi\.js\/lib\/.*\/init\.mjs$/ },
    handler: (code) => ({
      code: code.replace(PLUGGED_IN, (_, names: string) => `extensions.add(${used(names)})`),
      map: null,
    }),
  },
});

const used = (names: string): string =>
  names
    .split(',')
    .map((name) => name.trim())
    .filter((name) => !UNUSED.test(name))
    .join(', ');
