import type { Plugin } from 'vite';

/** Vite puts a call of it around each `import()`. */
const HELPER = /vite\/preload-helper\.js$/;

/** Lets `bringCode` stand before each `import()`, with the names of all files that it needs. */
export const chunkPreload = (): Plugin => ({
  name: 'sure-code',
  apply: 'build',
  enforce: 'pre',
  config: () => ({
    build: {
      modulePreload: {
        // The page names its own script already.
        resolveDependencies: (file, files, { hostType }) => (files.length > 0 || hostType === 'html' ? files : [file]),
      },
    },
  }),
  load: {
    order: 'pre',
    filter: { id: HELPER },
    handler: () => `export { bringCode as __vitePreload } from '#engine/load/bringCode';`,
  },
});
