import type { Plugin } from 'vite';
import { NotifyName } from '../../src/framework/facade/NotifyName.ts';

/** Matches destructured constants, such as `const { A, B } = eList;`, which would add the whole list to the bundle. */
const DESTRUCTURING = /const \{([\w\s,:]+)\} =(\s+)(e?[A-Z]\w+);/g;
/**
 * Matches one destructured name, and a comma after the last name. Leaves out line breaks, so that errors are reported
 * on the right lines.
 */
const DESTRUCTURED_NAME = /(\w+)(?:: (\w+))?(?:,(?=\s*$))?/g;
const NOTIFY_NAME = /(?<!typeof )\bNotifyName\.(\w+)\b(?!\.)/g;

/**
 * Vite plugin that inlines enum members and notification names, so that the first screen loads less code. Sets Vite's
 * option `oxc` to false: the bundler then compiles TypeScript itself, and inlines enums.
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
