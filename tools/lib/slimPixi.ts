import type { Plugin } from 'vite';

/** PixiJS extensions that the game doesn't use: rendering without WebGL, videos, and PixiJS's own atlas format. */
const UNUSED_EXTENSION = /^(?:Canvas(?!Source)\w+|VideoSource|spritesheetAsset)$/;
const ADD_EXTENSIONS = /extensions\.add\(([\w\s,]+)\)/g;
/** Matches statements that replace `eval` in parts of PixiJS that the game doesn't use. */
const UNUSED_VERSIONS = /Object\.assign\((?:ParticleBuffer|GpuUboSystem)\.prototype, \{[^{}]*\}\);/g;
/**
 * Modules whose function is replaced by an empty one. The game doesn't use gradients, patterns and SVG paths, and it
 * loads replacements for the modules that need `eval`.
 */
const EMPTIED_MODULE =
  /\/(?:FillGradient|FillPattern|SVGParser|parseSVGPath|buildArcToSvg|GenerateShaderSyncCode|generateUniformsSync|createUboSyncSTD40)\.mjs$/;
/** Matches the WebGPU version of a shader. The game only renders with WebGL. */
const WEBGPU = /(?<=gpuProgram = )\w+(?:\.from)?\((?:gpu|\{[\s\S]*?\n {4}\})\)/g;

/** Removes unused parts of PixiJS, so that the first screen loads faster. */
export const slimPixi = (): Plugin => ({
  name: 'slim-pixi',
  apply: 'build',
  transform: {
    filter: { id: [/\/pixi\.js\/lib\/.*(?:\/init|Shader|Filter)\.mjs$/, EMPTIED_MODULE] },
    handler: (code, id) => ({ code: EMPTIED_MODULE.test(id) ? emptyModule(code) : removeUnused(code), map: null }),
  },
});

const emptyModule = (code: string): string => `export function ${/export \{ (\w+) \}/.exec(code)![1]}() {}`;

const removeUnused = (code: string): string =>
  code
    .replace(UNUSED_VERSIONS, '')
    .replace(WEBGPU, 'undefined')
    .replace(ADD_EXTENSIONS, (_, names: string) => `extensions.add(${usedExtensions(names)})`);

const usedExtensions = (names: string): string =>
  names
    .split(',')
    .map((name) => name.trim())
    .filter((name) => !UNUSED_EXTENSION.test(name))
    .join(', ');
