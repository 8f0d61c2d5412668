import type { Plugin } from 'vite';
import { NotifyName } from '../../src/framework/facade/NotifyName.ts';

/** Matches destructured constants, such as `const { A, B } = eList;`, which would add the whole list to the bundle. */
const DESTRUCTURING = /const \{([\w\s,:]+)\} =(\s+)(e?[A-Z]\w+);/g;
/**
 * Matches one destructured name, and a trailing comma after the last name. Line breaks stay, so that errors are
 * reported on the right lines.
 */
const DESTRUCTURED_NAME = /(\w+)(?:: (\w+))?(?:,(?=\s*$))?/g;
const NOTIFY_NAME = /(?<!typeof )\bNotifyName\.(\w+)\b(?!\.)/g;

/**
 * Vite plugin that replaces enum members and notification names by their values, so that the first screen doesn't load
 * the complete lists. `oxc: false` leaves compiling TypeScript to the bundler, which then inlines all enums.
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
