import type { Plugin } from 'vite';
import { NotifyName } from '../../src/framework/facade/NotifyName.ts';

/** Destructuring of constants such as `const { A, B } = eList;`, which would put the whole list into the bundle. */
const TAKE = /const \{([\w\s,:]+)\} =(\s+)(e?[A-Z]\w+);/g;
/** Removes the last comma, but keeps line breaks, so that errors are reported with the right line. */
const TAKEN = /(\w+)(?:: (\w+))?(?:,(?=\s*$))?/g;
const NAME = /(?<!typeof )\bNotifyName\.(\w+)\b(?!\.)/g;

/**
 * Replaces enum members and notification names by their values, so that the first screen needn't load the whole lists.
 * The bundler inlines all enums if Vite leaves compiling TypeScript to it: hence `oxc: false`.
 */
export const writeOut = (): Plugin => ({
  name: 'write-out',
  apply: 'build',
  enforce: 'pre',
  config: () => ({ oxc: false }),
  transform: {
    filter: { id: /\/(?:src|\.ui)\/.*\.ts$/, code: [TAKE, NAME] },
    handler: (code) => ({
      code: code
        .replace(TAKE, (_, taken: string, gap: string, list: string) => {
          const values = taken.replace(TAKEN, (_, name: string, own = name) => `${own} = ${list}.${name}`);
          return `const ${values}${gap};`;
        })
        .replace(NAME, (_, name: keyof typeof NotifyName) => `'${NotifyName[name]}'`),
      map: null,
    }),
  },
});
