import type { Plugin } from 'vite';

/** Vite's helper, which production builds call around each `import()`. */
const VITE_HELPER = /vite\/preload-helper\.js$/;

/**
 * Replaces Vite's preload helper with `bringCode`, which downloads all files that an `import()` needs before the
 * browser reads them.
 */
export const chunkPreload = (): Plugin => ({
  name: 'sure-code',
  apply: 'build',
  enforce: 'pre',
  config: () => ({
    build: {
      modulePreload: {
        // A chunk without dependencies must still be downloaded itself. The page already names its own script.
        resolveDependencies: (file, files, { hostType }) => (files.length > 0 || hostType === 'html' ? files : [file]),
      },
    },
  }),
  load: {
    order: 'pre',
    filter: { id: VITE_HELPER },
    handler: () => `export { bringCode as __vitePreload } from '#engine/load/bringCode';`,
  },
});
