import type { Plugin } from 'vite';

/** Matches Vite's preload helper, which production builds call for each `import()`. */
const VITE_HELPER = /vite\/preload-helper\.js$/;

/** Vite plugin that downloads the files of each `import()` with `bringCode`, which retries failed downloads. */
export const chunkPreload = (): Plugin => ({
  name: 'sure-code',
  apply: 'build',
  enforce: 'pre',
  config: () => ({
    build: {
      modulePreload: {
        // Chunks without dependencies must list themselves: `bringCode` downloads only the listed files. The page's own
        // script needs no entry, because the HTML refers to it.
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
