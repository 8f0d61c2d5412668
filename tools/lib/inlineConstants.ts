import type { Plugin } from 'vite';
import { NotifyName } from '../../src/framework/facade/NotifyName.ts';

/** Destructuring of constants such as `const { A, B } = eList;`, which would put the whole list into the bundle. */
const DESTRUCTURING = /const \{([\w\s,:]+)\} =(\s+)(e?[A-Z]\w+);/g;
/** Removes the last comma, but keeps line breaks, so that errors are reported with the right line. */
const DESTRUCTURED_NAME = /(\w+)(?:: (\w+))?(?:,(?=\s*$))?/g;
const NOTIFY_NAME = /(?<!typeof )\bNotifyName\.(\w+)\b(?!\.)/g;

/**
 * Replaces enum members and notification names by their values, so that the first screen needn't load the whole lists.
 * The bundler inlines all enums if Vite leaves compiling TypeScript to it: hence `oxc: false`.
 */
export const inlineConstants = (): Plugin => ({
  name: 'write-out',
  apply: 'build',
  enforce: 'pre',
  config: () => ({ oxc: false }),
  transform: {
    filter: { id: /\/(?:src|\.ui)\/.*\.ts$/, code: [DESTRUCTURING, NOTIFY_NAME] },
    handler: (code) => ({
      code: code
        .replace(DESTRUCTURING, (_, taken: string, gap: string, list: string) => {
          const values = taken.replace(DESTRUCTURED_NAME, (_, name: string, own = name) => `${own} = ${list}.${name}`);
          return `const ${values}${gap};`;
        })
        .replace(NOTIFY_NAME, (_, name: keyof typeof NotifyName) => `'${NotifyName[name]}'`),
      map: null,
    }),
  },
});
