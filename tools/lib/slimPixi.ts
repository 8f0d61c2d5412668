import type { Plugin } from 'vite';

/** PixiJS brings what draws without WebGL, what plays videos, and what reads its own kind of atlases. The game does none of it. */
const UNUSED = /^(?:Canvas(?!Source)\w+|VideoSource|spritesheetAsset)$/;
const PLUGGED_IN = /extensions\.add\(([\w\s,]+)\)/g;
/** Parts that get a form without `eval`, though nobody uses them. */
const UNUSED_FORMS = /Object\.assign\((?:ParticleBuffer|GpuUboSystem)\.prototype, \{[^{}]*\}\);/g;
/** These read drawings and fill shapes as nobody asks for, and the others are the forms with `eval`. */
const EMPTY =
  /\/(?:FillGradient|FillPattern|SVGParser|parseSVGPath|buildArcToSvg|GenerateShaderSyncCode|generateUniformsSync|createUboSyncSTD40)\.mjs$/;
/** Each shader also comes in the language of WebGPU. */
const WEBGPU = /(?<=gpuProgram = )\w+(?:\.from)?\((?:gpu|\{[\s\S]*?\n {4}\})\)/g;

/** Takes parts of PixiJS that nobody uses off its lists, so that the first screen needn't wait for them. */
export const slimPixi = (): Plugin => ({
  name: 'slim-pixi',
  apply: 'build',
  transform: {
    filter: { id: [/\/pixi\.js\/lib\/.*(?:\/init|Shader|Filter)\.mjs$/, EMPTY] },
    handler: (code, id) => ({ code: EMPTY.test(id) ? emptied(code) : slim(code), map: null }),
  },
});

const emptied = (code: string): string => `export function ${/export \{ (\w+) \}/.exec(code)![1]}() {}`;

const slim = (code: string): string =>
  code
    .replace(UNUSED_FORMS, '')
    .replace(WEBGPU, 'undefined')
    .replace(PLUGGED_IN, (_, names: string) => `extensions.add(${used(names)})`);

const used = (names: string): string =>
  names
    .split(',')
    .map((name) => name.trim())
    .filter((name) => !UNUSED.test(name))
    .join(', ');
