import type { Plugin } from 'vite';

/** PixiJS brings what draws without WebGL, what plays videos, and what reads its own kind of atlases. The game does none of it. */
const UNUSED = /^(?:Canvas(?!Source)\w+|VideoSource|spritesheetAsset)$/;
const PLUGGED_IN = /extensions\.add\(([\w\s,]+)\)/g;
/** Parts that get a form without `eval`, though nobody uses them. */
const UNUSED_FORMS = /Object\.assign\((?:ParticleBuffer|GpuUboSystem)\.prototype, \{[^{}]*\}\);/g;
/** These read drawings that nobody has. */
const SVG = /\/(SVGParser|parseSVGPath|buildArcToSvg)\.mjs$/;

/** Takes parts of PixiJS that nobody uses off its lists, so that the first screen needn't wait for them. */
export const slimPixi = (): Plugin => ({
  name: 'slim-pixi',
  apply: 'build',
  transform: {
    filter: { id: [/\/pixi\.js\/lib\/.*\/init\.mjs$/, SVG] },
    handler: (code, id) => ({ code: slim(code, SVG.exec(id)?.[1]), map: null }),
  },
});

function slim(code: string, reader: string | undefined): string {
  if (reader) return `export function ${reader}() {}`;
  return code.replace(UNUSED_FORMS, '').replace(PLUGGED_IN, (_, names: string) => `extensions.add(${used(names)})`);
}

const used = (names: string): string =>
  names
    .split(',')
    .map((name) => name.trim())
    .filter((name) => !UNUSED.test(name))
    .join(', ');
