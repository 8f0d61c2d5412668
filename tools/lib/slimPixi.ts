import type { Plugin } from 'vite';

/** PixiJS extensions that the game doesn't use: rendering without WebGL, videos, and PixiJS's own atlas format. */
const UNUSED = /^(?:Canvas(?!Source)\w+|VideoSource|spritesheetAsset)$/;
const PLUGGED_IN = /extensions\.add\(([\w\s,]+)\)/g;
/** Versions without `eval` of parts that the game doesn't use. */
const UNUSED_FORMS = /Object\.assign\((?:ParticleBuffer|GpuUboSystem)\.prototype, \{[^{}]*\}\);/g;
/**
 * Modules to be replaced by empty functions: gradients, patterns and SVG paths, which the game doesn't use, and code
 * with `eval`, which has other versions.
 */
const EMPTY =
  /\/(?:FillGradient|FillPattern|SVGParser|parseSVGPath|buildArcToSvg|GenerateShaderSyncCode|generateUniformsSync|createUboSyncSTD40)\.mjs$/;
/** WebGPU version of a shader. */
const WEBGPU = /(?<=gpuProgram = )\w+(?:\.from)?\((?:gpu|\{[\s\S]*?\n {4}\})\)/g;

/** Removes unused parts of PixiJS, so that the first screen loads faster. */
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
